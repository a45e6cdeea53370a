import { has, opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** The settings of a door's Bluetooth receiver. */
export default [
  {
    section: 'device',
    label: 'ADVANCED_SETTING',
    when: has('bleRemoteAdvancedSetting'),
    ...opens('AdvancedSettingScreen'),
  },
  {
    section: 'device',
    label: 'DOOR_RUNNING_TIME',
    when: has('deviceRunningTimeSetting'),
    ...opens('DeviceRunningTimeScreen'),
  },
  {
    section: 'device',
    label: 'DOOR_PAIR',
    when: has('bleRemoteDeviceParingSetting'),
    ...opens('BleRemoteDevicePairScreen'),
  },
  {
    section: 'device',
    label: 'CLEAR_REMOTES',
    when: has('clearAllRemoteControlDeviceSetting'),
    ...opens('ClearAllRemoteControlScreen'),
  },
] satisfies SettingItem[]
