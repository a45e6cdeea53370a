import type { LegendListRef } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { homeStore } from '../../things/model/HomeStore'
import { ThingsStore } from '../../things/model/ThingsStore'
import { SearchField } from '../../ui/rows/SearchField'
import { EmptyState, ErrorState } from '../../ui/small/EmptyState'
import { QXText } from '../../ui/text/QXText'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { HomeBanners } from './homeTab/HomeBanners'
import { HomeHeader } from './homeTab/HomeHeader'
import { HomePageSkeleton } from './homeTab/HomePageSkeleton'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { getRoomTabs, getThingsOf, readThingOrder } from './homeTab/homeThings'
import { initData, refreshHome } from './homeTab/refresh'
import { RoomBar } from './homeTab/RoomBar'
import { startHome } from './homeTab/startHome'
import { ThingList } from './homeTab/ThingList'

type Props = ScreenProps<'HomePageScreen'>
type Navigation = Props['navigation']

function addDevice(navigation: Navigation): void {
  if (homeStore.isCurrentHomeMember()) ToastUtil.showToast(I18n.t('HOME_ADD_DEVICE_TIP'))
  else navigation.navigate('AddDeviceScreen')
}

const Rooms = observer(function Rooms({ navigation }: { navigation: Navigation }) {
  const list = useRef<LegendListRef>(null)
  const tabs = getRoomTabs(I18n.t('ALL_THING'))
  const page = Math.max(
    0,
    tabs.findIndex(({ roomId }) => roomId === homeStore.getCurrentRoom()),
  )
  const turn = (next: number) => {
    void homeStore.saveSelectRoomToLocal(tabs[next]!.roomId)
    void list.current?.scrollToOffset({ offset: 0, animated: false })
  }
  const canAdd = hasRoute('AddDeviceScreen')
  return (
    <ThingList
      ref={list}
      things={getThingsOf(tabs[page]!.roomId)}
      navigation={navigation}
      header={<HomeBanners navigation={navigation} />}
      bar={<RoomBar {...{ tabs, page, navigation }} onPress={turn} />}
      empty={
        <EmptyState
          title={I18n.t('NOT_HAVE_THING')}
          {...(canAdd && { buttonText: I18n.t('ADD'), onPress: () => addDevice(navigation) })}
        />
      }
      onRefresh={refreshHome}
    />
  )
})

const HomeSearch = observer(function HomeSearch({ navigation }: { navigation: Navigation }) {
  const styles = homeStyles.use()
  const { top } = useSafeAreaInsets()
  const [text, setText] = useState('')
  const change = (next: string) => {
    setText(next)
    homeSearchStore.search(next)
  }
  const field = (
    <SearchField
      autoFocus
      value={text}
      onChangeText={change}
      placeholder={I18n.t('HOME_SEARCH_CURRENTFAMILY_DEVICES')}
      onCancel={() => homeSearchStore.setHomeSearchDevice(false)}
      style={styles.search}
    />
  )
  return (
    <View style={{ flex: 1, paddingTop: top }}>
      {field}
      <ThingList
        things={homeSearchStore.shown}
        navigation={navigation}
        bar={null}
        empty={<EmptyState title={I18n.t('HOME_NO_SEARCH_DEVICES')} />}
        footer={homeSearchStore.hasMore && <QXText style={styles.more}>{I18n.t('LOADING')}</QXText>}
        onEndReached={() => homeSearchStore.loadMore()}
        onRefresh={refreshHome}
      />
    </View>
  )
})

/** The first tab: everything at home at a glance, one touch away. */
export default observer(function HomePageScreen({ navigation }: Props) {
  const styles = homeStyles.use()
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading')
  const load = async () => {
    setState('loading')
    setState((await initData()) ? 'ready' : 'failed')
  }
  useEffect(() => startHome(navigation), [navigation])
  useEffect(() => void load(), [])
  const homeId = homeStore.currentHome.id
  useEffect(() => void readThingOrder(), [homeId])

  const hasThings = ThingsStore.thingsList.length > 0
  if (homeSearchStore.showHomeSearchDevice)
    return (
      <View style={styles.screen}>
        <HomeSearch navigation={navigation} />
      </View>
    )
  if (state === 'loading' && !hasThings) return <HomePageSkeleton />
  return (
    <View style={styles.screen}>
      <HomeHeader navigation={navigation} />
      {state === 'failed' && !hasThings ? (
        <ErrorState onRetry={() => void load()} />
      ) : (
        <Rooms navigation={navigation} />
      )}
    </View>
  )
})

const homeStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  search: { paddingHorizontal: HorizontalSize(28), paddingVertical: HorizontalSize(16) },
  more: { color: colors.descColor, textAlign: 'center', padding: HorizontalSize(24) },
}))
