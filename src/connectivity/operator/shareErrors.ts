import { ERROR_CODE_APP_MAP, SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import type { WsError } from '../socket/wsErrors'

const tell = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => toast(text),
})

/** What an operation answers while the phone is offline. */
export const NETWORK_DISABLE: WsError = tell(ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK, 'NETWORK_DISABLE')

/** For what belongs to other people: the cloud refuses it once the share has ended, and the text says so. */
export const createShareErrors = (text: TextKey): Record<string, WsError> => ({
  NETWORK_DISABLE,
  ...Object.fromEntries(Object.entries(SHARE_EXPIRED_MAP).map(([name, code]) => [name, tell(code, text)])),
})
