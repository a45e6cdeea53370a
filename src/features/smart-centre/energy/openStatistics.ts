import type { RankedMeter } from '../../../connectivity/http/requests/energy'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DeviceEntity } from '../../../things/model/DeviceEntity'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { storeWorld } from '../../../things/model/storeWorld'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { stateOf } from '../../../things/protocol/stateOf'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { httpResponseErrorHandler } from '../core/report'

const motor = 2

/** A meter may be in any of the user's homes; nothing when it has been deleted. */
async function findMeter(deviceid: string): Promise<Thing | undefined> {
  const here = ThingsStore.findDeviceEntityById(deviceid)
  if (here) return here
  const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] })
  await storeWorld.loadTypes(thingList)
  return thingList[0] && new DeviceEntity(thingList[0])
}

/** Each type has a page of its own, or none. */
function getPage(thing: Thing, outlet = 0): [route: string, params?: object] | undefined {
  switch (thing.uiid) {
    case 5:
    case 32:
    case 182:
      return ['PowerStatisticsAndHundredHistoryScreen', { title: I18n.t('POWER_STATISTICS') }]
    case 126: {
      const isMotor = stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE === motor
      return ['PowerStatisticsMainScreen', isMotor ? { workMode: motor } : { outlet }]
    }
    case 130:
      return ['AmmeterPowerStatisticsMainScreen', { outlet }]
    case 190:
      return ['ElectricityStatisticsScreen']
    default:
      return undefined
  }
}

/** Whether a press leads anywhere, as far as that is known: a meter of another home isn't at hand. */
export function mayOpenStatistics({ deviceid }: RankedMeter): boolean {
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  return !thing || Boolean(getPage(thing))
}

/** What a ranked meter has used, on its own page. */
export async function openStatistics(navigation: ScreenNavigation, { deviceid, outlet }: RankedMeter): Promise<void> {
  const tell = (key: TextKey) => ToastUtil.showToast(I18n.t(key))
  const finding = findMeter(deviceid)
  if (!(await LoadingUtil.during(finding))) return
  try {
    const thing = await finding
    if (!thing) return tell('SCENE_DEVICE_IS_ALREADY_DELETED')
    if (!thing.online) return tell('DEVICE_OFFLINE_TEXT')
    const [route, params] = getPage(thing, outlet) ?? []
    if (route && navigation.isFocused()) navigation.navigate(route, { thing, ...params })
  } catch (error) {
    httpResponseErrorHandler(error)
  }
}
