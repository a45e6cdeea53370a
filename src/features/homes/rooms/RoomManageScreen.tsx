import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { ChevronRight, Sofa } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { Card, Page, useHeader, WideButton } from '../management/layout'
import { addRoom, getRooms, sortRooms } from './roomActions'
import { getThingsIn } from './roomThings'

/** The rooms of a home, in the order of its tabs. */
export default observer(function RoomManageScreen({ navigation, route }: ScreenProps<'RoomManageScreen'>) {
  const isCurrent = route.params?.current
  useEffect(() => {
    if (isCurrent) homeStore.tmpHome = homeStore.currentHome
  }, [isCurrent])
  const home = isCurrent ? homeStore.currentHome : homeStore.tmpHome!
  const rooms = getRooms(home)
  useHeader(navigation, I18n.t('HOME_ROOMS'), rooms.length > 1 ? I18n.t('ROOM_SORT') : undefined, () =>
    sortRooms(navigation, home),
  )
  return (
    <Page bottom={<WideButton name={I18n.t('ROOM_ADD')} onPress={() => addRoom(navigation, home)} />}>
      {rooms.length === 0 && <EmptyState title={I18n.t('ROOM_NONE')} icon={Sofa} />}
      <Card>
        {rooms.map((room) => (
          <QXTouchableItem
            key={room.id}
            name={room.name}
            value={home.id === homeStore.currentHome.id ? getThingsIn(room.id).length : undefined}
            rightImage={ChevronRight}
            rightImageProps={{ needRTL: true }}
            onPress={() => navigation.push('RoomEditScreen', { roomId: room.id })}
          />
        ))}
      </Card>
    </Page>
  )
})
