/*
 * Shows one room with its name and its devices, and leads to renaming it, choosing its devices or
 * deleting it. The devices come from what is already known of the home, while a fresh reading runs
 * beside it; the actions themselves are in roomActions. An undefined list means that the devices
 * aren't known yet, which is kept apart from an empty room.
 */
import { View } from 'react-native'
import { VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { useLoaded } from '../../../ui/page/useLoaded'
import { ErrorState } from '../../../ui/small/EmptyState'
import { getThingId } from '../homeTab/homeThings'
import { roomScreen } from '../shared/homeScreen'
import { deleteRoom, renameRoom } from './roomActions'
import { _readTmpHomeThingList, getThingsIn } from './roomThings'

/** A room's name and devices, and the button that deletes it. */
export default roomScreen<'RoomEditScreen'>(function RoomEditScreen({ navigation, home, room }) {
  const params = { homeId: home.id, roomId: room.id }
  // Undefined until the home's things are known; an empty array is a known room without devices.
  const things = getThingsIn(home.id, room.id)
  // A result of false means that reading has failed. It matters only while nothing is known:
  // devices from an earlier reading stay on the page instead of the error.
  const { value: isKnown, retry } = useLoaded(home.id, () => _readTmpHomeThingList(home.id))
  useHeader(navigation, room.name)
  // The first of these rows carries the section's title, so an empty room shows none.
  const rows = (things ?? []).map((thing) => ({
    id: getThingId(thing),
    icon: getThingPicture(thing),
    name: thing.name,
  }))
  // The row for moving devices depends on the list being known, not on its length: a room with 0
  // devices still shows it, as that is how the first one gets in.
  return (
    <Page
      scrolls={false}
      bottom={<DangerButton name={I18n.t('ROOM_DELETE')} onPress={() => void deleteRoom(navigation, home, room)} />}
    >
      <RowList
        data={rows}
        getKey={({ id }) => id}
        getTitle={(row) => (row === rows[0] ? I18n.t('ROOM_DEVICES') : undefined)}
        renderRow={({ id, ...row }) => <Row {...row} />}
        empty={!things && isKnown === false ? <ErrorState onRetry={retry} /> : undefined}
        header={
          <View style={{ paddingBottom: VerticalSize(36) }}>
            <Group>
              <Row name={I18n.t('ROOM_NAME')} value={room.name} onPress={() => renameRoom(navigation, home, room)} />
              {things && (
                <Row
                  name={I18n.t('MOVE_DEVICE')}
                  value={things.length}
                  onPress={() => navigation.push('RoomDeviceManageScreen', params)}
                />
              )}
            </Group>
          </View>
        }
      />
    </Page>
  )
})
