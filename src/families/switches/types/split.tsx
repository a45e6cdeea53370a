import { QXDeviceCard } from '../../../things/cards/cards'
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { splitTypes } from '../../../things/split/SplitChannelStore'
import { SocketPicture, SwitchPicture } from '../../../things/templates/pictures'
import type { DeviceTemplate, Picture, TemplateRow } from '../../../things/templates/template'
import { listItems } from '../parts'

/** Has no page, settings, timers or scenes of its own: the device it belongs to has them. */
const channelOf = (uiid: number, name: string, icon: Picture): TemplateRow => ({
  uiid,
  toString: () => `uiid_${uiid}_template`,
  default: {
    name,
    device: { size: 1, wave: [] },
    icon,
    vibrate: true,
    listItemTemplate: listItems(
      (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble />,
      (thing, navigation) => <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble />,
    ),
  } as Partial<DeviceTemplate> as DeviceTemplate,
})

/** Channels that are shown as things of their own. */
export const split = [
  channelOf(splitTypes.socket, '多通道拆分-插座', SocketPicture),
  channelOf(splitTypes.switch, '多通道拆分-开关', SwitchPicture),
]
