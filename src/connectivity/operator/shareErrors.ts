import { ERROR_CODE_APP_MAP, SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import type { WsError } from '../socket/wsErrors'

const withMessage = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => toast(text),
})

/** The error of an operation while the phone is offline. */
export const NETWORK_DISABLE: WsError = withMessage(
  ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK,
  'NETWORK_DISABLE',
)

/** The errors of operations on something shared, with the text that the user sees when the share has ended. */
export const createShareErrors = (text: TextKey): Record<string, WsError> => ({
  NETWORK_DISABLE,
  ...Object.fromEntries(Object.entries(SHARE_EXPIRED_MAP).map(([name, code]) => [name, withMessage(code, text)])),
})
