import type { Thing } from '../../../things/model/Thing'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { isDevice, isOwn } from '../rows/facts'
import { getNetwork } from './moveToWifi'

/** Devices of a plug-in name their settings themselves. */
const canMove = (thing: Thing): boolean =>
  checkUIIDTemplate(thing, FUNCTION_TYPE.SWITCH_WIFI) ||
  FirmWareFunctionConfig.getDeviceSupportSwitchWiFi(thing.deviceid) ||
  Boolean(thing.dynamicDeviceJSON?.['funcsForSetting']?.includes('SwitchWIFI'))

export const wifiRow: SettingItem = {
  section: 'device',
  at: 910,
  label: 'SWITCH_WIFI',
  when: (thing) => isDevice(thing) && isOwn(thing) && canMove(thing),
  ...opens('SwitchWIFISettingScreen', { value: getNetwork }),
}
