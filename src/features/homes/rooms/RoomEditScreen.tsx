import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { homeStore } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronRight } from '../../../ui/icons'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { getThingId } from '../homeTab/homeThings'
import { Card, Page, useHeader, WideButton } from '../management/layout'
import { deleteRoom, getRooms, renameRoom } from './roomActions'
import { getThingsIn } from './roomThings'

/** One room: its name, what stands in it, and its end. */
export default observer(function RoomEditScreen({ navigation, route }: ScreenProps<'RoomEditScreen'>) {
  const home = homeStore.tmpHome!
  const room = getRooms(home).find(({ id }) => id === route.params.roomId)
  useHeader(navigation, room?.name ?? '')
  if (!room) return null
  const arrow = { rightImage: ChevronRight, rightImageProps: { needRTL: true } }
  const rename = () =>
    navigation.push('EditNameScreen', {
      defaultValue: room.name,
      navOptions: {
        centerText: I18n.t('ROOM_NAME'),
        onRightComponentPress: async ({ value }: { value: string }) => {
          if (await renameRoom(home, room, value.trim())) navigation.goBack()
        },
      },
    })
  const remove = async () => {
    const confirmed = await DialogUtil.askWarnDialog({
      title: I18n.t('ROOM_DELETE_TIP'),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('DELETE'),
    })
    if (confirmed && (await deleteRoom(home, room))) navigation.goBack()
  }
  const isCurrent = home.id === homeStore.currentHome.id
  const things = isCurrent ? getThingsIn(room.id) : []
  return (
    <Page bottom={<WideButton danger name={I18n.t('ROOM_DELETE')} onPress={() => void remove()} />}>
      <Card>
        <QXTouchableItem name={I18n.t('ROOM_NAME')} value={room.name} {...arrow} onPress={rename} />
        {isCurrent && (
          <QXTouchableItem
            name={I18n.t('MOVE_DEVICE')}
            value={things.length}
            {...arrow}
            onPress={() => navigation.push('RoomDeviceManageScreen', { roomId: room.id })}
          />
        )}
      </Card>
      <Card title={I18n.t('ROOM_DEVICES')}>
        {things.map((thing) => (
          <QXTouchableItem key={getThingId(thing)} leftImage={getThingPicture(thing)} name={thing.name} />
        ))}
      </Card>
    </Page>
  )
})
