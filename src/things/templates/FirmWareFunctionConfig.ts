import { knownDevices } from '../model/knownDevices'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from './DeviceFunctionCreator'
import * as tables from './firmwareTables'

interface DeviceParams {
  uiid: number
  brandName: string
  productModel: string
  model: string
  fwVersion: string
  online: boolean
}
type Test = (device: DeviceParams) => boolean

/** Whether the firmware is new enough. The tables need a comparison as texts: 3.10.0 counts as lower than 3.5.0. */
const passes = (
  versions: tables.Versions,
  { model, fwVersion }: Pick<DeviceParams, 'model' | 'fwVersion'>,
): boolean => {
  const lowest = versions[model]
  return lowest !== undefined && fwVersion >= lowest
}
const isExcluded = (byUiid: Record<number, string[]>, { uiid, productModel }: DeviceParams): boolean =>
  byUiid[uiid]?.includes(productModel) ?? false

/** For each feature, whether a device has it by its module and firmware. */
const records = {
  /** The lock by which only one of several channels can be on. */
  device_inner_lock: (device) =>
    !tables.innerLock.exceptUIID.includes(device.uiid) &&
    !isExcluded(tables.innerLock.exceptUIIDAndProductModel, device) &&
    passes(tables.innerLock.supportModelAndVersion, device),
  device_net_light: (device) =>
    !tables.netLight.exceptUIID.includes(device.uiid) &&
    !tables.netLight.exceptBrandNameAndProductMode[device.brandName]?.includes(device.productModel) &&
    passes(tables.netLight.supportModelAndVersion, device),
  /** Modules that keep one setting over a power cut keep the last state too. */
  device_on_off_stay: (device) => passes(tables.netLight.supportModelAndVersion, device),
  /** Inching: the device switches back by itself after a set time. */
  device_inching: (device) =>
    (passes(tables.inching.supportModelAndVersion, device) ||
      passes(tables.inching.useMultipleChannelProtocol, device)) &&
    !isExcluded(tables.inching.exceptUIIDAndProductModel, device) &&
    !tables.inching.exceptUIID.includes(device.uiid),
  device_push_notify: ({ model, uiid }) =>
    Boolean(tables.pushNotify.byModel[model]?.includes(uiid)) || tables.pushNotify.uiids.includes(uiid),
  device_support_timezone: ({ uiid, brandName, productModel }) =>
    tables.timeZone.supportUIID.includes(uiid) ||
    Boolean(tables.timeZone.supportBrandNameAndProductMode[brandName]?.includes(productModel)),
  device_all_on: (device) => !isExcluded(tables.allOn.exceptUIIDAndProductModel, device),
  device_short_click: (device) => !isExcluded(tables.shortClick.exceptUIIDAndProductModel, device),
  /** Cycles: timers that repeat an action again and again. */
  device_duration_timer: (device) =>
    passes(tables.durationTimer.supportModelAndVersion, device) &&
    !tables.durationTimer.exceptUIID.includes(device.uiid),
  /** The user can choose how a wired wall switch drives the relay. */
  device_trigger_mode: ({ model, productModel }) =>
    model === tables.triggerMode.model && tables.triggerMode.productModels.includes(productModel),
  device_switch_wifi({ model, fwVersion }) {
    const { min, max } = tables.switchWifi.supportModelAndVersion[model] ?? {}
    return Boolean(min && fwVersion && min <= fwVersion && (!max || max >= fwVersion))
  },
} satisfies Record<string, Test>
export type FirmwareRecord = keyof typeof records

const getParams = (deviceid: string): DeviceParams | undefined => {
  const thing = knownDevices.find(deviceid)
  if (!thing) return undefined
  const { uiid, brandName, productModel, extra, fwVersion, online } = thing
  return { uiid, brandName, productModel, model: extra.model ?? '', fwVersion, online }
}
/** Makes the test of a feature for a device's id; false for an unknown device. */
const createTest = (record: FirmwareRecord) => (deviceid: string) => {
  const device = getParams(deviceid)
  return device ? records[record](device) : false
}

/** Whether a device has a feature that depends on its module and firmware. Most functions take the device's id. */
export const FirmWareFunctionConfig = {
  getConfig: (name: FirmwareRecord): Test => records[name],
  getCurrentDeviceParams: getParams,
  getDeviceInnerLock: createTest('device_inner_lock'),
  getDeviceShortClick: createTest('device_short_click'),
  getDeviceNetLightOff: createTest('device_net_light'),
  getDevicePowerOnOffStay: createTest('device_on_off_stay'),
  getDeviceInching: createTest('device_inching'),
  getDeviceDurationTimer: createTest('device_duration_timer'),
  getDevicePushNotify: createTest('device_push_notify'),
  getDeviceTimezoneSupport: createTest('device_support_timezone'),
  getDeviceSupportAllOnOff: createTest('device_all_on'),
  getDeviceSupportTriggerMode: createTest('device_trigger_mode'),
  getDeviceSupportSwitchWiFi: createTest('device_switch_wifi'),
  /** Whether the module uses the inching screen for one channel, although it has several. */
  getIsDynamicInching: (model: string, version: string): boolean =>
    ['ZGW-K76-JN', 'ZGW-V76-JN'].includes(model) && version > '2.6.0' && version < '3.0.0',
  /** Whether the device needs messages while the app is in use, see `UiActiveManager`. */
  getDeviceSupportUiActive: (thing: Thing): boolean =>
    DeviceFunctionCreator.isSupportUiActive(thing) && thing.online && Boolean(knownDevices.find(thing.deviceid)),
}

type Module = { model: string; modelVersion: string; brand?: string; product?: string }
const filterLan = ({ model, modelVersion }: Module): boolean =>
  passes(tables.localNetwork, { model, fwVersion: modelVersion })

/** Which settings a module accepts over the local network, by its firmware. */
export const MdnsCapabilityFilter = {
  supportMdns: (_module: Module) => ({ starup: true, switch: false }),
  filterMdns: filterLan,
  filterStartUp: filterLan,
  /** Whether the module accepts the setting for the indicator light. */
  filterSledOn: filterLan,
  filterInching: filterLan,
  filterSwitchWifi: (_module: Module): boolean => false,
}
