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

export const SHARE_EXPIRED_ERROR_CONFIG = createShareErrors('TIMER_SHARE_ENDED')

const { ERROR_CODE_SHARE_EXPIRED_406: forbidden } = SHARE_EXPIRED_MAP

const tell = (error: number, text: TextKey): WsError => ({
  error,
  defaultHandler: () => toast(text),
})
const overtaken = {
  GONE: tell(OVERTAKEN.GONE, 'TIMER_GONE'),
  HAS_CYCLE: tell(OVERTAKEN.HAS_CYCLE, 'TIMER_HAS_CYCLE'),
  OTHER_WORK: tell(OVERTAKEN.OTHER_WORK, 'TIMER_OTHER_WORK'),
}

/** Either the share has ended, or its owner has only taken back the right to the timers: the device's record tells which. */
async function tellRefusal({ deviceid }: Thing): Promise<void> {
  const asked = ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] }).catch(() => undefined)
  const isShared = Boolean((await asked)?.thingList[0]?.itemData['sharedBy'])
  toast(isShared ? 'TIMER_NOT_ALLOWED' : 'TIMER_SHARE_ENDED')
  reloadHome()
}

/** Failures with words of their own. Those of a share can't come from the user's own devices. */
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
