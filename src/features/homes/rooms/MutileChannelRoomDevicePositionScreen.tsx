/*
 * Shows the home of a device and, below it, one row for each of its channels with that channel's
 * room. A channel's row opens a sheet of rooms and passes the choice to `moveChannels`, while the
 * home's row moves the whole device through `moveThing`. Homes, rooms and channels are read from
 * the stores while drawing, so the page follows their changes.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { readHomes } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import type { SplitThing } from '../../../things/split/SplitThing'
import { House } from '../../../ui/icons'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { chooseHome, mayLeaveHome, moveThing } from '../position/moveThing'
import { getRooms } from '../../../things/model/homes'
import { moveChannels } from './roomActions'

const ChannelRow = observer(function ChannelRow({ channel }: { channel: SplitThing }) {
  // The empty id means no room, as it does in the request that moves things.
  const rooms = [...getRooms(homeStore.currentHome), { id: '', name: I18n.t('ROOM_NO_ROOM') }]
  // A channel without a room, or whose room has been deleted, falls back to the last entry, “no
  // room”.
  const room = rooms.find(({ id }) => id === channel.family.roomid) ?? rooms.at(-1)!
  const choose = async () => {
    const choices = rooms.map(({ id, name }) => ({ id, name }))
    const id = await chooseInSheet({ title: channel.name, choices, picked: room.id })
    // Compared with undefined because '' is a valid choice. For a channel shown as “no room”,
    // picking that again sends nothing.
    if (id !== undefined && id !== room.id) void moveChannels(homeStore.currentHome.id, id, [channel])
  }
  return <Row name={channel.name} value={room.name} onPress={() => void choose()} />
})

/** Moves the channels of a device to rooms of their own, or the whole device to another home. */
export default observer(function MutileChannelRoomDevicePositionScreen({
  navigation,
  route,
}: ScreenProps<'MutileChannelRoomDevicePositionScreen'>) {
  useHeader(navigation, I18n.t('ROOM_OF_CHANNELS'))
  useFresh(readHomes)
  const { thing } = route.params
  // The store's own entry is preferred over the one from the route, which remains as a fallback
  // once the device has left the store.
  const device = ThingsStore.findDeviceEntityById(thing.deviceid) ?? thing
  const { id: homeId, name: homeName } = homeStore.currentHome
  const leave = async () => {
    const next = await chooseHome(homeId)
    // The empty room id lets the device arrive in no room, as the rooms of this home don't exist
    // in the next one.
    if (next && next !== homeId) await moveThing(device, next, '', navigation) // its channels go along
  }
  return (
    <Page>
      <Group>
        <Row
          icon={House}
          name={I18n.t('POSITION_HOME')}
          value={homeName}
          onPress={mayLeaveHome(device) ? () => void leave() : undefined}
        />
      </Group>
      <Group title={I18n.t('POSITION_ROOM')}>
        {SplitChannelStore.getSplitChannelThingList(device).map((channel) => (
          <ChannelRow key={channel.outlet} channel={channel} />
        ))}
      </Group>
    </Page>
  )
})
