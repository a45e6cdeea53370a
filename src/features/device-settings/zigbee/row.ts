import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { isDevice, isOwn } from '../rows/facts'

export const zigbeeRow: SettingItem = {
  section: 'device',
  at: 920,
  label: 'MORE_SETTINGS',
  when: (thing) => isDevice(thing) && isOwn(thing) && Boolean(thing.template.device.isZigbee),
  ...opens('ChannelMoreSettingScreen', {
    params: ({ protocol }) => ({ did: protocol.did, model: protocol.model }),
  }),
}
