import { has, opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** What a receiver can be told. */
export default [
  {
    section: 'device',
    at: 435,
    label: 'ADVANCED_SETTING',
    when: has('bleRemoteAdvancedSetting'),
    ...opens('AdvancedSettingScreen'),
  },
  {
    section: 'device',
    at: 437,
    label: 'DOOR_RUNNING_TIME',
    when: has('deviceRunningTimeSetting'),
    ...opens('DeviceRunningTimeScreen'),
  },
  {
    section: 'device',
    at: 440,
    label: 'DOOR_PAIR',
    when: has('bleRemoteDeviceParingSetting'),
    ...opens('BleRemoteDevicePairScreen'),
  },
  {
    section: 'device',
    at: 450,
    label: 'CLEAR_REMOTES',
    when: has('clearAllRemoteControlDeviceSetting'),
    ...opens('ClearAllRemoteControlScreen'),
  },
] satisfies SettingItem[]
