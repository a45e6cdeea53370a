/*
 * Builds the templates for channels that are listed as things, one for sockets and one for
 * switches. Card and Row draw the channel they are given and put ChannelToggle in as their
 * control. Toggling and opening are both handed on to parentThing, the device the channel belongs
 * to.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { openThing } from '../../../things/cards/openThing'
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { ToggleControl } from '../../../things/cards/ToggleControl'
import { listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { splitTypes } from '../../../things/split/SplitChannelStore'
import type { SplitThing } from '../../../things/split/SplitThing'
import { SocketPicture, SwitchPicture } from '../../../things/templates/pictures'
import type { DeviceTemplate, Picture, TemplateRow } from '../../../things/templates/template'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}

/** Toggles one channel, with a command to the whole device, which knows its connections. */
const ChannelToggle = observer(function ChannelToggle({ thing }: { thing: Thing }) {
  // The cast holds because these templates are meant for split channels only. The fields are read
  // inside the observer, so a change to an observable one draws the toggle again.
  const { parentThing, outlet, name, uiid } = thing as SplitThing
  // The device goes in as thing, so outlet is what tells its channels apart, while countedAs keeps
  // the uiid of the channel.
  return <ToggleControl thing={parentThing} outlet={outlet} name={name} countedAs={uiid} />
})
const Card = (props: Props) => <QXDeviceCard {...props} control={<ChannelToggle thing={props.thing} />} />
const Row = (props: Props) => (
  <StandaloneRowListItemComponent {...props} control={<ChannelToggle thing={props.thing} />} />
)

/** A channel with a card of its own. Page, settings, timers and scenes are those of the whole device. */
const channelOf = (uiid: number, name: string, icon: Picture): TemplateRow => ({
  uiid,
  // Without this, a row turned into a string would read [object Object].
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
    // Opens the device in place of the channel, and returns true as the sign that the opening has
    // been dealt with.
    open(navigation, thing) {
      openThing(navigation, (thing as SplitThing).parentThing)
      return true
    },
  } as Partial<DeviceTemplate> as DeviceTemplate,
})

/** Channels that have cards of their own. */
export default [
  channelOf(splitTypes.socket, '多通道拆分-插座', SocketPicture),
  channelOf(splitTypes.switch, '多通道拆分-开关', SwitchPicture),
]
