import type { Thing } from '../../../things/model/Thing'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { FUNCTION_TYPE, hasFeature } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { getNetwork, isOnlyNear } from './moveToWifi'

/** Whether a device can change its Wi-Fi, by its type, its firmware or the settings that its plug-in lists. */
const canMove = (thing: Thing): boolean =>
  hasFeature(thing, FUNCTION_TYPE.SWITCH_WIFI) ||
  FirmWareFunctionConfig.getDeviceSupportSwitchWiFi(thing.deviceid) ||
  Boolean(thing.dynamicDeviceJSON?.['funcsForSetting']?.includes('SwitchWIFI'))

const wifi = { section: 'device', label: 'SWITCH_WIFI' } as const
export const wifiRow: SettingItem = {
  ...wifi,
  when: (thing) => !thing.groupThing && !isOnlyNear(thing) && canMove(thing),
  ...opens('SwitchWIFISettingScreen', { value: getNetwork }),
}
/** The row for devices that only Bluetooth reaches, also if they were never on a Wi-Fi: these report an empty name. */
export const nearWifiRow: SettingItem = {
  ...wifi,
  when: (thing) => !thing.groupThing && isOnlyNear(thing) && (canMove(thing) || 'ssid' in thing.params),
  ...opens('ChooseBluetoothWIFISettingScreen', { value: getNetwork }),
}
