import { createShareErrors, NETWORK_DISABLE } from '../../connectivity/operator/shareErrors'
import type { WsError } from '../../connectivity/socket/wsErrors'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../model/Thing'
import { OVERTAKEN } from './timerTypes'

export const SHARE_EXPIRED_ERROR_CONFIG = createShareErrors('TIMER_SHARE_ENDED')

const tell = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => ToastUtil.showToast(I18n.t(text)),
})
const overtaken = { GONE: tell(OVERTAKEN.GONE, 'TIMER_GONE'), HAS_CYCLE: tell(OVERTAKEN.HAS_CYCLE, 'TIMER_HAS_CYCLE') }

/** The user's own devices are never lost that way. */
export const getTimerErrors = (thing: Thing): Record<string, WsError> => ({
  ...(thing.belongToCurrentUser() ? { NETWORK_DISABLE } : SHARE_EXPIRED_ERROR_CONFIG),
  ...overtaken,
})
