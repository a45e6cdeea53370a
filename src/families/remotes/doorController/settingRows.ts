/*
 * Adds the row for the time zone, shown for device types that set `deviceTimezone`.
 */
import { has, opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

export default [
  {
    section: 'device',
    label: 'DEVICE_TIME_ZONE',
    when: has('deviceTimezone'),
    ...opens('DeviceTimezoneScreen'),
  },
] satisfies SettingItem[]
