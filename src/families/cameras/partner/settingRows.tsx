/*
 * Adds the settings row that opens the list of a partner camera's alarms.
 */
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

export default [
  {
    section: 'device',
    label: 'CAMERA_ALARMS',
    // Both camera types in `types.tsx` set the alarm ability, so the check of `cameraType` keeps
    // the row away from `ezviz_device`.
    when: ({ template }) =>
      template.cameraType === 'meari_device' && Boolean(template.settingTemplate.ezvizAndMeariAlarmAbility),
    ...opens('MeariAlarmListScreen'),
  },
] satisfies SettingItem[]
