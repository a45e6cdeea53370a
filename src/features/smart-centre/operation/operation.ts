import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { isReplaced } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { isExpected } from '../../../core/util/isExpected'
import { nativeSleep } from '../../../native/timers'
import { wasOn } from '../../../things/cards/state'
import { whileBusy } from '../../../things/command/onItsWay'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { wholeHome } from '../../../things/model/wholeHome'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'
import { smartCenterStore } from '../core/smartCenterStore'

/** The home's devices that can be switched, without those that the user has left out of the smart centre. */
export const getSwitchableDevices = (): readonly Thing[] =>
  smartCenterStore.operableDevices.filter(({ deviceid }) => !smartCenterStore.home.hiddenDevices.includes(deviceid))

/** The home's devices that are on, without those that the user has left out. */
export const getDevicesOn = (): readonly Thing[] => getSwitchableDevices().filter((thing) => wasOn(thing))

/** The text while no device seems to be on. It says if some devices are offline, or haven't been loaded yet. */
export function describeAllOff(): { title: string; desc: string } {
  const all = wholeHome()
  if (!all?.length) return { title: I18n.t(all ? 'NOT_HAVE_THING' : 'HOME_PARTLY_LOADED'), desc: '' }
  const count = getSwitchableDevices().filter((thing) => !isStateCurrent(thing)).length
  return count
    ? { title: I18n.t('SMART_CENTER_ALL_OFF_KNOWN'), desc: I18n.t('SMART_CENTER_UNHEARD', { count }) }
    : { title: I18n.t('SMART_CENTER_ALL_OFF'), desc: '' }
}

/** Switches off a device with all its channels. Returns null for one that can't be switched. */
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

/** How long pages about all devices wait before they are rendered again, as a large home reports hundreds of states at once. */
export const renderDelay = 200

/** How many commands are sent without a break, so that the app still reacts to the user. */
const batchSize = 10
/** Switches off many devices at the same time. Returns those that have failed. */
export async function switchAllOff(things: readonly Thing[]): Promise<Thing[]> {
  const sending: Promise<Result | null>[] = []
  for (const thing of things) {
    if (sending.length && sending.length % batchSize === 0) {
      const pausedAt = Date.now()
      await nativeSleep(0)
      if (!isExpected(pausedAt)) break // the phone has slept: the rest stays on, and counts as failed
    }
    sending.push(handleSwitchOff(thing).catch(() => null))
  }
  const results = await Promise.all(sending)
  return things.filter((_, index) => {
    const result = results[index]
    return !result || (result.error !== 0 && !isReplaced(result)) // the user may have turned one on again meanwhile
  })
}
