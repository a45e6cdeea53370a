import { has, opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** The row for the time zone of a door controller. */
export default [
  {
    section: 'device',
    label: 'DEVICE_TIME_ZONE',
    when: has('deviceTimezone'),
    ...opens('DeviceTimezoneScreen'),
  },
] satisfies SettingItem[]
