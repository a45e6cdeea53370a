import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

/** The row for the countdowns of a Bluetooth device, which doesn't report them itself. */
export const delayRow: SettingItem = {
  section: 'device',
  label: 'DELAY_SETTING_RECORD',
  when: ({ protocol, groupThing }) => Boolean(protocol.getDelayParams) && !groupThing,
  ...opens('BLEDelaySettingRecordScreen'),
}
