import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** What counts down by itself tells nobody, so that the app writes it down. */
export const delayRow: SettingItem = {
  section: 'device',
  label: 'DELAY_SETTING_RECORD',
  when: ({ protocol, groupThing }) => Boolean(protocol.getDelayParams) && !groupThing,
  ...opens('BLEDelaySettingRecordScreen'),
}
