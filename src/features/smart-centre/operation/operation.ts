import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { nativeSleep } from '../../../native/timers'
import { isSetOn } from '../../../things/cards/state'
import { whileBusy } from '../../../things/command/onItsWay'
import { isHeard } from '../../../things/model/hearing'
import type { Thing } from '../../../things/model/Thing'
import { wholeHome } from '../../../things/model/wholeHome'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'
import { smartCenterStore } from '../core/smartCenterStore'

const getDevices = (): readonly Thing[] =>
  smartCenterStore.operableDevices.filter(({ deviceid }) => !smartCenterStore.home.hiddenDevices.includes(deviceid))

/** What is on at home, apart from what the user has left out. */
export const getDevicesOn = (): readonly Thing[] => getDevices().filter((thing) => isSetOn(thing))

/** What to say while nothing is on. Of devices that nobody hears, or that haven't come yet, nobody knows. */
export function describeAllOff(): { title: string; desc: string } {
  const all = wholeHome()
  if (!all?.length) return { title: I18n.t(all ? 'NOT_HAVE_THING' : 'HOME_PARTLY_LOADED'), desc: '' }
  const count = getDevices().filter((thing) => !isHeard(thing)).length
  return count
    ? { title: I18n.t('SMART_CENTER_ALL_OFF_KNOWN'), desc: I18n.t('SMART_CENTER_UNHEARD', { count }) }
    : { title: I18n.t('SMART_CENTER_ALL_OFF'), desc: I18n.t('SMART_CENTER_ALL_OFF_DESC') }
}

/** Switches off all that a device has. Nothing for what can't be switched. */
export async function handleSwitchOff(thing: Thing): Promise<Result | null> {
  const info = getDeviceSwitchInfo(thing)
  if (!info) return null
  const params = info.getParams(false)
  const { api } = info
  return whileBusy(thing, undefined, () =>
    thing.template.device.matterSupport
      ? RequestQueueOperator.handleWithoutVibrate(thing, params)
      : OperatorUtils.handle(thing, params, api, Boolean(api)),
  )
}

/** States come by the hundred: who shows them all follows with a moment's pause. */
export const followPause = 200

/** So many commands go out in one go; then it is somebody else's turn, the user's above all. */
const atOnce = 10
/** Nobody waits for the one before; answers those that are still on. */
export async function switchAllOff(things: readonly Thing[]): Promise<Thing[]> {
  const sending: Promise<Result | null>[] = []
  for (const thing of things) {
    if (sending.length && sending.length % atOnce === 0) await nativeSleep(0)
    sending.push(handleSwitchOff(thing).catch(() => null))
  }
  const results = await Promise.all(sending)
  return things.filter((_, index) => results[index]?.error !== 0)
}
