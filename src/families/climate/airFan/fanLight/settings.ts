import type { SettingItem } from '../../../../things/settings/SettingItem'
import { opens } from '../../../../things/settings/rows'

/** Light and fan each come back in their own way after a power cut. */
export const fanLightRows: SettingItem[] = [
  {
    section: 'device',
    at: 640,
    label: 'FAN_LIGHT_POWER_ON',
    when: ({ uiid, groupThing }) => uiid === 34 && !groupThing,
    ...opens('FanLightDevicePowerOnMainScreen'),
  },
]
