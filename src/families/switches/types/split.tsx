/*
 * Builds the templates for single channels that appear as things of their own, one shown as a
 * socket and one as a switch. Both come from channelOf, which pairs a Card for the tile list with
 * a Row for the line list. Card and Row draw their on/off control through the same ChannelToggle.
 * That control acts on the parent device and the outlet, while name, picture and online state come
 * from the channel's own thing.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { getListItemHeightStyle } from '../../../things/cards/metrics'
import { DeviceOfflineLabel, DeviceOnOffStatusText } from '../../../things/cards/parts'
import { QXDeviceInfoCard } from '../../../things/cards/rows'
import { ToggleControl } from '../../../things/cards/ToggleControl'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { splitTypes } from '../../../things/split/SplitChannelStore'
import type { SplitThing } from '../../../things/split/SplitThing'
import { SocketPicture, SwitchPicture } from '../../../things/templates/pictures'
import type { DeviceTemplate, Picture, TemplateRow } from '../../../things/templates/template'
import { listItems } from '../parts'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}
/**
 * Handed to the toggle as its guard, so cards and rows hold back presses alike.
 */
const pressGuard = 500

/** The command is the device's: it knows the roads that lead there, and whether its hub is busy. */
const ChannelToggle = observer(function ChannelToggle({ thing }: { thing: Thing }) {
  // The cast holds because these templates are registered just for the split uiids, whose things
  // carry parentThing and outlet. Another kind of thing would hand the toggle an undefined device.
  const { parentThing, outlet, name } = thing as SplitThing
  return <ToggleControl thing={parentThing} outlet={outlet} name={name} guard={pressGuard} />
})
/**
 * The toggle is laid over the card as a sibling, drawn after it and so on top. It is placed with
 * "end" instead of "right", so it changes sides in right-to-left languages.
 */
const Card = (props: Props) => (
  <View style={{ flex: 1 }}>
    <QXDeviceCard {...props} />
    <View style={{ position: 'absolute', top: HorizontalSize(28), end: HorizontalSize(28) }}>
      <ChannelToggle thing={props.thing} />
    </View>
  </View>
)
const Row = observer((props: Props) => (
  <QXDeviceInfoCard
    {...props}
    heightStyle={getListItemHeightStyle({ thing: props.thing })}
    control={<ChannelToggle thing={props.thing} />}
  >
    {DeviceHelper.isOnline(props.thing) ? <DeviceOnOffStatusText thing={props.thing} /> : <DeviceOfflineLabel />}
  </QXDeviceInfoCard>
))

/** Has no page, settings, timers or scenes of its own: the device it belongs to has them. */
const channelOf = (uiid: number, name: string, icon: Picture): TemplateRow => ({
  uiid,
  // Makes the row readable as text, for instance "uiid_7_template" for a uiid of 7.
  toString: () => `uiid_${uiid}_template`,
  default: {
    name,
    device: { size: 1, wave: [] },
    icon,
    vibrate: true,
    listItemTemplate: listItems(
      (thing, navigation) => <Card {...{ thing, navigation }} />,
      (thing, navigation) => <Row {...{ thing, navigation }} />,
    ),
  } as Partial<DeviceTemplate> as DeviceTemplate,
})

/** Channels that are shown as things of their own. */
export const split = [
  channelOf(splitTypes.socket, '多通道拆分-插座', SocketPicture),
  channelOf(splitTypes.switch, '多通道拆分-开关', SwitchPicture),
]
