import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import type { SplitThing } from '../../../things/split/SplitThing'
import { ChevronRight } from '../../../ui/icons'
import { createDropDownList } from '../../../ui/lists/createDropDownList'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { Card, Page, useHeader } from '../management/layout'
import { getRooms, moveChannels } from './roomActions'

const ChannelRow = observer(function ChannelRow({ channel }: { channel: SplitThing }) {
  const row = useRef<View>(null)
  const rooms = [...getRooms(homeStore.currentHome), { id: '', name: I18n.t('ROOM_NO_ROOM') }]
  const { roomid = '' } = channel.family
  const choose = () =>
    createDropDownList(
      row.current,
      rooms.map(({ id, name }) => ({
        title: name,
        isSelected: id === roomid,
        onPress: () => void moveChannels([channel], id),
      })),
    )
  return (
    <View ref={row}>
      <QXTouchableItem
        name={channel.name}
        value={(rooms.find(({ id }) => id === roomid) ?? rooms.at(-1)!).name}
        rightImage={ChevronRight}
        rightImageProps={{ needRTL: true }}
        onPress={choose}
      />
    </View>
  )
})

/** Channels that are shown by themselves may stand in different rooms. */
export default observer(function MutileChannelRoomDevicePositionScreen({
  navigation,
  route,
}: ScreenProps<'MutileChannelRoomDevicePositionScreen'>) {
  useHeader(navigation, I18n.t('ROOM_OF_CHANNELS'))
  return (
    <Page>
      <Card title={homeStore.currentHome.name}>
        {SplitChannelStore.getSplitChannelThingList(route.params.thing).map((channel) => (
          <ChannelRow key={channel.outlet} channel={channel} />
        ))}
      </Card>
    </Page>
  )
})
