import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { getCandidates, getThingId } from '../homeTab/homeThings'
import { useHeader } from '../management/layout'
import { getRooms, moveThings } from './roomActions'
import { getThingsIn } from './roomThings'

/** Ticks what stands in the room. Each opening begins with what stands there now. */
export default observer(function RoomDeviceManageScreen({ navigation, route }: ScreenProps<'RoomDeviceManageScreen'>) {
  const styles = listStyles.use()
  const home = homeStore.tmpHome!
  const rooms = getRooms(home)
  const room = rooms.find(({ id }) => id === route.params.roomId)!
  const [before] = useState(() => getThingsIn(room.id))
  const [chosen, setChosen] = useState<readonly Thing[]>(before)
  const save = async () => {
    const confirmed = await DialogUtil.askWarnDialog({
      title: `${I18n.t('AFTER_SAVE_SELECTED_DEVICES_WILL_MOVE_TO')} ${room.name}`,
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('ok'),
    })
    if (confirmed && (await moveThings(home, room, before, chosen))) navigation.goBack()
  }
  useHeader(navigation, I18n.t('MOVE_DEVICE'), I18n.t('SAVE'), save)
  const toggle = (thing: Thing) =>
    setChosen(chosen.includes(thing) ? chosen.filter((one) => one !== thing) : [...chosen, thing])
  const things = getCandidates()
  const getRoomName = ({ family }: Thing) => rooms.find(({ id }) => id === family.roomid)?.name
  const row = ({ item: thing }: { item: Thing }) => (
    <QXTouchableItem
      leftImage={getThingPicture(thing)}
      name={thing.name}
      description={getRoomName(thing)}
      iconType="selector"
      iconStateOn={chosen.includes(thing)}
      timeOutInterval={-1}
      onPress={() => toggle(thing)}
    />
  )
  return (
    <LegendList
      data={things}
      extraData={chosen}
      keyExtractor={getThingId}
      renderItem={row}
      recycleItems={false}
      estimatedItemSize={HorizontalSize(136)}
      ItemSeparatorComponent={() => <View style={styles.line} />}
      ListEmptyComponent={<EmptyState title={I18n.t('NOT_HAVE_THING')} />}
      style={styles.list}
    />
  )
})

const listStyles = createStyles((colors) => ({
  list: { flex: 1, backgroundColor: colors.appBackgroundColor },
  line: { height: 1, backgroundColor: colors.separatorColor },
}))
