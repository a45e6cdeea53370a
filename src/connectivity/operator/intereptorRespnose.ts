import type { Result } from '../../core/result'
import { toast } from '../../ui/toasts/ToastUtil'
import { isReplaced, type WsError, WsErrors } from '../socket/wsErrors'

type ErrorTable = Record<string, WsError>
type Outcome = Partial<Result> & { success?: unknown }

/** Whether a command, or each one of several, has succeeded. */
const succeeded = (result: Outcome | Outcome[] | undefined): boolean =>
  Array.isArray(result)
    ? result.every((one) => 'success' in one || one.error === 0)
    : Boolean(result) && result!.error === 0

/** Shows the user how a command has ended. */
export function intereptorRespnose(
  result: Outcome | Outcome[] | undefined,
  onSuccess?: (() => void) | null,
  errors?: ErrorTable | null,
  /** Returns true if it has shown a message itself. */
  onFailure?: ((result: any) => unknown) | null,
): void {
  if (succeeded(result)) return onSuccess ? onSuccess() : toast('SUCCED')
  const code = Array.isArray(result) ? undefined : result?.error
  if (isReplaced({ error: code }) || onFailure?.(result) === true) return
  const known = Object.values(errors ?? WsErrors).find(({ error }) => error === code)
  if (known?.defaultHandler) known.defaultHandler(result as Result)
  else toast('OPERATE_FAIL')
}
