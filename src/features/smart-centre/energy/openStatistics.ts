import type { RankedMeter } from '../../../connectivity/http/requests/energy'
import { meterOf } from '../../../families/switches/metering/isMeter'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import type { ScreenNavigation } from '../../../core/module'
import { toDevices } from '../../../things/model/toDevices'
import { isZigbee } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { httpResponseErrorHandler } from '../core/report'

/** Finds a meter in any of the user's homes; nothing if it was deleted. */
async function findMeter(deviceid: string): Promise<Thing | undefined> {
  const here = ThingsStore.findDeviceEntityById(deviceid)
  if (here) return here
  const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] })
  return (await toDevices(thingList))[0]
}

/** How to open the page of a meter. Those behind a hub have none here, as the cloud doesn't rank them. */
const findStatistics = (thing: Thing) => (isZigbee(thing) ? undefined : meterOf(thing))

/** Whether the meter has a page to open. Assumed for meters of other homes, which aren't loaded. */
export function mayOpenStatistics({ deviceid }: RankedMeter): boolean {
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  return !thing || Boolean(findStatistics(thing))
}

/** Opens the meter's own page with its consumption. */
export async function openStatistics(
  navigation: ScreenNavigation,
  { deviceid, outlet = 0 }: RankedMeter,
): Promise<void> {
  const finding = findMeter(deviceid)
  if (!(await LoadingUtil.during(finding))) return
  try {
    const thing = await finding
    if (!thing) return toast('SCENE_DEVICE_IS_ALREADY_DELETED')
    if (!thing.online) return toast('DEVICE_OFFLINE_TEXT')
    const { statistics, isPerChannel } = findStatistics(thing) ?? {}
    const which = thing.protocol.work === 'motor' ? { workMode: WorkMode.asMotor } : { outlet }
    if (statistics && navigation.isFocused()) navigation.navigate(statistics, { thing, ...(isPerChannel && which) })
  } catch (error) {
    httpResponseErrorHandler(error)
  }
}
