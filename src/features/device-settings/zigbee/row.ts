/*
 * Describes the settings row that opens the page of further hub settings.
 */
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

export const zigbeeRow: SettingItem = {
  section: 'device',
  label: 'MORE_SETTINGS',
  // Shown for single Zigbee devices, not for groups.
  when: (thing) => !thing.groupThing && Boolean(thing.template.device.isZigbee),
  ...opens('ChannelMoreSettingScreen', {
    params: ({ protocol }) => ({ did: protocol.did, model: protocol.model }),
  }),
}
