import { useEffect } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getThingId } from '../homeTab/homeThings'
import { roomScreen } from '../shared/homeScreen'
import { deleteRoom, renameRoom } from './roomActions'
import { _readTmpHomeThingList, getThingsIn } from './roomThings'

/** One room: its name, what stands in it, and its end. */
export default roomScreen<'RoomEditScreen'>(function RoomEditScreen({ navigation, home, room }) {
  const params = { homeId: home.id, roomId: room.id }
  const things = getThingsIn(home.id, room.id)
  useEffect(() => void _readTmpHomeThingList(home.id), [home.id])
  useHeader(navigation, room.name)
  return (
    <Page
      bottom={<DangerButton name={I18n.t('ROOM_DELETE')} onPress={() => void deleteRoom(navigation, home, room)} />}
    >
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
      <Group title={I18n.t('ROOM_DEVICES')}>
        {things?.map((thing) => (
          <Row key={getThingId(thing)} icon={getThingPicture(thing)} name={thing.name} />
        ))}
      </Group>
    </Page>
  )
})
