import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { isSetOn } from '../../../things/cards/state'
import { whileBusy } from '../../../things/command/onItsWay'
import { isHeard } from '../../../things/model/hearing'
import type { Thing } from '../../../things/model/Thing'
import { getDeviceSwitchInfo } from '../core/facts'
import { smartCenterStore } from '../core/smartCenterStore'

const getDevices = (): readonly Thing[] =>
  smartCenterStore.operableDevices.filter(({ deviceid }) => !smartCenterStore.home.hiddenDevices.includes(deviceid))

/** What is on at home, apart from what the user has left out. */
export const getDevicesOn = (): readonly Thing[] => getDevices().filter((thing) => isSetOn(thing))

/** What to say while nothing is on. Of devices that nobody hears nobody knows. */
export function describeAllOff(): { title: string; desc: string } {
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

/** All at the same time; answers those that are still on. */
export async function switchAllOff(things: readonly Thing[]): Promise<Thing[]> {
  const results = await Promise.all(things.map((thing) => handleSwitchOff(thing).catch(() => null)))
  return things.filter((_, index) => results[index]?.error !== 0)
}
