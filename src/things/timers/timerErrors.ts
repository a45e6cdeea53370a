import type { WsError } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP, SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import type { TextKey } from '../../core/texts/I18n'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../model/Thing'

const tell = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => ToastUtil.showToast(I18n.t(text)),
})

/** What a write answers while the phone is offline. */
export const NETWORK_DISABLE: WsError = tell(ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK, 'NETWORK_DISABLE')

/** For devices of other people: the cloud refuses them once the share has ended. */
export const SHARE_EXPIRED_ERROR_CONFIG: Record<string, WsError> = {
  NETWORK_DISABLE,
  ...Object.fromEntries(
    Object.entries(SHARE_EXPIRED_MAP).map(([name, code]) => [name, tell(code, 'TIMER_SHARE_ENDED')]),
  ),
}

/** The user's own devices are never lost that way. */
export const getTimerErrors = (thing: Thing): Record<string, WsError> =>
  thing.belongToCurrentUser() ? { NETWORK_DISABLE } : SHARE_EXPIRED_ERROR_CONFIG
