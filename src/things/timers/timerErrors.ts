import { createShareErrors, NETWORK_DISABLE } from '../../connectivity/operator/shareErrors'
import type { WsError } from '../../connectivity/socket/wsErrors'
import type { Thing } from '../model/Thing'

export const SHARE_EXPIRED_ERROR_CONFIG = createShareErrors('TIMER_SHARE_ENDED')

/** The user's own devices are never lost that way. */
export const getTimerErrors = (thing: Thing): Record<string, WsError> =>
  thing.belongToCurrentUser() ? { NETWORK_DISABLE } : SHARE_EXPIRED_ERROR_CONFIG
