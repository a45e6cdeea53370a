/*
 * Lists the rooms of a home with the number of things in each, and leads to adding, sorting or
 * editing them. The homes and the things of this home are read again when the page opens, and rows
 * are drawn from what is known meanwhile.
 */
import { useEffect } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { readHomes } from '../../../things/model/homepage'
import { Sofa } from '../../../ui/icons'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { ownersScreen } from '../shared/homeScreen'
import { getRooms } from '../../../things/model/homes'
import { addRoom, sortRooms } from './roomActions'
import { _readTmpHomeThingList, getThingsIn } from './roomThings'

export default ownersScreen<'RoomManageScreen'>(function RoomManageScreen({ navigation, home }) {
  const rooms = getRooms(home)
  useFresh(readHomes)
  // Needed for the counts, which stay blank until the things are known. `void` keeps the promise
  // from being returned to React, which would take it for a cleanup function.
  useEffect(() => void _readTmpHomeThingList(home.id), [home.id])
  // Sorting is offered from two rooms on, as a single one has no order to change.
  useHeader(navigation, I18n.t('HOME_ROOMS'), rooms.length > 1 ? I18n.t('ROOM_SORT') : undefined, () =>
    sortRooms(navigation, home),
  )
  return (
    <Page bottom={<AddButton name={I18n.t('ROOM_ADD')} onPress={() => addRoom(navigation, home)} />}>
      {rooms.length === 0 && <EmptyState title={I18n.t('ROOM_NONE')} desc={I18n.t('ROOM_NONE_TEXT')} icon={Sofa} />}
      <Group>
        {rooms.map((room) => (
          <Row
            key={room.id}
            name={room.name}
            value={getThingsIn(home.id, room.id)?.length}
            onPress={() => navigation.push('RoomEditScreen', { homeId: home.id, roomId: room.id })}
          />
        ))}
      </Group>
    </Page>
  )
})
