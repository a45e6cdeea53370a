import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** The row in a camera's settings that opens its alarms. */
export default [
  {
    section: 'device',
    label: 'CAMERA_ALARMS',
    when: ({ template }) =>
      template.cameraType === 'meari_device' && Boolean(template.settingTemplate.ezvizAndMeariAlarmAbility),
    ...opens('MeariAlarmListScreen'),
  },
] satisfies SettingItem[]
