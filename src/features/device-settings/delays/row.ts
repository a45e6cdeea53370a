import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** Bluetooth devices don't report countdowns, so the app keeps the list. */
export const delayRow: SettingItem = {
  section: 'device',
  label: 'DELAY_SETTING_RECORD',
  when: ({ protocol, groupThing }) => Boolean(protocol.getDelayParams) && !groupThing,
  ...opens('BLEDelaySettingRecordScreen'),
}
