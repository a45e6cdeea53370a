import type { LegendListRef } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { GA_eventTrackClick } from '../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { homeStore } from '../../things/model/HomeStore'
import { ThingsStore } from '../../things/model/ThingsStore'
import { onBackKey } from '../../ui/overlays/backKey'
import { SearchField } from '../../ui/rows/SearchField'
import { EmptyState, ErrorState } from '../../ui/small/EmptyState'
import { QXText } from '../../ui/text/QXText'
import { getWaysToAdd, goAddDevice, mayAdd } from './homeTab/addDevice'
import { HomeBanners } from './homeTab/HomeBanners'
import { HomeHeader } from './homeTab/HomeHeader'
import { HomePageGuide } from './homeTab/HomePageGuide'
import { HomePageSkeleton } from './homeTab/HomePageSkeleton'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { getRoomTabs, getThingsOf, readThingOrder } from './homeTab/homeThings'
import { initData, refreshHome } from './homeTab/refresh'
import { RoomBar } from './homeTab/RoomBar'
import { startHome } from './homeTab/startHome'
import { ThingList } from './homeTab/ThingList'

type Props = ScreenProps<'HomePageScreen'>
type Navigation = Props['navigation']

const Rooms = observer(function Rooms({ navigation }: { navigation: Navigation }) {
  const list = useRef<LegendListRef>(null)
  const tabs = getRoomTabs(I18n.t('ALL_THING'))
  const page = Math.max(
    0,
    tabs.findIndex(({ roomId }) => roomId === homeStore.getCurrentRoom()),
  )
  const turn = (next: number) => {
    if (next !== page) GA_eventTrackClick('RoomSwitchClick', { RoomNumber: tabs.length - 1 })
    void homeStore.saveSelectRoomToLocal(tabs[next]!.roomId)
    void list.current?.scrollToOffset({ offset: 0, animated: false })
  }
  const canAdd = getWaysToAdd(navigation).length > 0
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
          {...(canAdd && { buttonText: I18n.t('ADD'), onPress: () => mayAdd() && void goAddDevice(navigation) })}
        />
      }
      onRefresh={refreshHome}
    />
  )
})

function LoadingMore() {
  const styles = homeStyles.use()
  return (
    <View style={styles.more}>
      <ActivityIndicator color={styles.moreText.color} />
      <QXText style={styles.moreText}>{I18n.t('LOADING')}</QXText>
    </View>
  )
}

const HomeSearch = observer(function HomeSearch({ navigation }: { navigation: Navigation }) {
  const styles = homeStyles.use()
  const { top } = useSafeAreaInsets()
  const [text, setText] = useState('')
  const change = (next: string) => {
    setText(next)
    homeSearchStore.search(next)
  }
  const close = () => homeSearchStore.setHomeSearchDevice(false)
  useEffect(() => onBackKey(close), [])
  const field = (
    <SearchField
      autoFocus
      value={text}
      onChangeText={change}
      placeholder={I18n.t('HOME_SEARCH_CURRENTFAMILY_DEVICES')}
      onCancel={close}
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
        footer={homeSearchStore.hasMore && <LoadingMore />}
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
  const isWaiting = state === 'loading' && !hasThings
  return (
    <View style={styles.screen}>
      {/* The list knows its size by the time the things arrive. */}
      <View aria-hidden={isWaiting} style={styles.page}>
        <HomeHeader navigation={navigation} />
        {state === 'failed' && !hasThings ? (
          <ErrorState onRetry={() => void load()} />
        ) : (
          <Rooms navigation={navigation} />
        )}
      </View>
      {isWaiting ? (
        <View style={styles.cover}>
          <HomePageSkeleton />
        </View>
      ) : (
        <HomePageGuide />
      )}
    </View>
  )
})

const homeStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  page: { flex: 1 },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  search: { paddingHorizontal: HorizontalSize(28), paddingVertical: HorizontalSize(16) },
  more: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(16), padding: HorizontalSize(24) },
  moreText: { color: colors.descColor, fontSize: Size(26) },
}))
