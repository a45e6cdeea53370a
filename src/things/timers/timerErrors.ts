import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { createShareErrors, NETWORK_DISABLE } from '../../connectivity/operator/shareErrors'
import type { WsError } from '../../connectivity/socket/wsErrors'
import { SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { tellCloudFailure } from '../changes/stored'
import { tellFailure } from '../command/tellFailure'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import type { Changed } from './timerSync'
import { OVERTAKEN } from './timerTypes'

/** Errors of devices that are no longer shared with the user. */
export const SHARE_EXPIRED_ERROR_CONFIG = createShareErrors('TIMER_SHARE_ENDED')

const { ERROR_CODE_SHARE_EXPIRED_406: forbidden } = SHARE_EXPIRED_MAP

const toError = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => toast(text),
})
/** Another phone has changed something meanwhile, see `OVERTAKEN`. */
const overtaken = {
  GONE: toError(OVERTAKEN.GONE, 'TIMER_GONE'),
  HAS_CYCLE: toError(OVERTAKEN.HAS_CYCLE, 'TIMER_HAS_CYCLE'),
  OTHER_WORK: toError(OVERTAKEN.OTHER_WORK, 'TIMER_OTHER_WORK'),
}

/**
 * Tells the user whether the device is no longer shared with them, or only its timers may no longer be changed. Without an answer
 * at least the latter is true.
 */
async function tellRefusal({ deviceid }: Thing): Promise<void> {
  const answer = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] }).catch(() => undefined)
  const hasEnded = answer && !answer.thingList[0]?.itemData['sharedBy']
  toast(hasEnded ? 'TIMER_SHARE_ENDED' : 'TIMER_NOT_ALLOWED')
  reloadHome()
}

/** Errors that have a text of their own here. Those of shared devices are left out for the user's own. */
const getErrors = (thing: Thing): Record<string, WsError> => ({
  ...(thing.belongToCurrentUser()
    ? { NETWORK_DISABLE }
    : {
        ...SHARE_EXPIRED_ERROR_CONFIG,
        ERROR_CODE_SHARE_EXPIRED_406: { error: forbidden, defaultHandler: () => void tellRefusal(thing) },
      }),
  ...overtaken,
})

/** Tells the user why a change of the timers has failed. A failed request to the cloud isn't blamed on the device. */
export function tellTimerFailure(thing: Thing, failure: Changed): void {
  const ofCloud = failure.isOfCloud && { ofCloud: { error: failure.error, defaultHandler: tellCloudFailure } }
  tellFailure(thing, failure, { ...getErrors(thing), ...ofCloud })
}
