/*
 * Shows the devices of the current home, as tabs of rooms or as a search that takes the place of
 * the whole page. The stores hold the state that matters: the selected room, the search and its
 * results, and how fresh the devices are. Components observe these, so a tap on a tab or a search
 * only writes to a store and the page follows. On opening, the page makes sure that the home is
 * loaded; on each later return it looks for changes. Until a home is known, a skeleton covers the
 * page, which is laid out beneath it already.
 */
import { observer } from 'mobx-react-lite'
import { type Ref, useEffect, useRef, useState } from 'react'
import { ActivityIndicator, type TextInput, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { GA_eventTrackClick } from '../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { getSlot } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { freshness } from '../../things/model/freshness'
import { ThingsStore } from '../../things/model/ThingsStore'
import { homeStore } from '../../things/model/HomeStore'
import type { LongListRef } from '../../ui/lists/longListProps'
import { onBackKey } from '../../ui/overlays/backKey'
import { SearchField } from '../../ui/rows/SearchField'
import { EmptyState } from '../../ui/small/EmptyState'
import { QXText } from '../../ui/text/QXText'
import { HomeEmpty } from './homeTab/HomeEmpty'
import { HomeHeader } from './homeTab/HomeHeader'
import { HomeNoticeBar, HomeOffers } from './homeTab/HomeNotices'
import { HomePageSkeleton } from './homeTab/HomePageSkeleton'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { allThingsTab, getRoomTabs, getThingsOf, readThingOrder } from './homeTab/homeThings'
import { refreshHome } from './homeTab/refresh'
import { RoomBar } from './homeTab/RoomBar'
import { HomeGuide } from './homeTab/Spotlight'
import { startHome } from './homeTab/startHome'
import { ThingList } from './homeTab/ThingList'

type Props = ScreenProps<'HomePageScreen'>
type Navigation = Props['navigation']

interface RoomProps {
  ref?: Ref<LongListRef>
  roomId: string
  navigation: Navigation
}

/**
 * What stands above the devices and scrolls with them: a notice and, on the tab of all devices, rows that features
 * add. They appear together with the first devices: later they would push these down.
 */
const ListHeader = observer(function ListHeader({ roomId, navigation }: RoomProps) {
  // An empty list counts as loaded too if its state is "fresh" or "old", so a home without devices
  // still gets the rows.
  const hasList = ThingsStore.thingsList.length > 0 || ['fresh', 'old'].includes(freshness.state)
  return (
    <>
      <HomeNoticeBar navigation={navigation} />
      {roomId === allThingsTab &&
        hasList &&
        getSlot('homeRows').map((Row, index) => <Row key={index} navigation={navigation} />)}
    </>
  )
})

/** The devices of a room. A component of its own, so that the tabs aren't rendered again with each change of a device. */
const RoomThings = observer(function RoomThings({ ref, roomId, navigation }: RoomProps) {
  // Used twice below: under the message of an empty room and at the foot of a filled one.
  const offers = <HomeOffers navigation={navigation} isWhole={roomId === allThingsTab} />
  return (
    <ThingList
      ref={ref}
      things={getThingsOf(roomId)}
      navigation={navigation}
      header={<ListHeader roomId={roomId} navigation={navigation} />}
      empty={
        <>
          <HomeEmpty roomId={roomId} navigation={navigation} />
          {offers}
        </>
      }
      footer={offers}
      onRefresh={refreshHome}
    />
  )
})

/**
 * The open tab isn't kept here but derived from the stored room at each rendering, so it also
 * follows changes made elsewhere.
 */
const Rooms = observer(function Rooms({ navigation }: { navigation: Navigation }) {
  const list = useRef<LongListRef>(null)
  const tabs = getRoomTabs(I18n.t('ALL_THING'))
  // A stored room that isn't among the tabs gives -1, which becomes 0, the first tab. The `!`
  // below therefore relies on `getRoomTabs` returning at least one tab.
  const page = Math.max(
    0,
    tabs.findIndex(({ roomId }) => roomId === homeStore.getCurrentRoom()),
  )
  const { roomId } = tabs[page]!
  // Tapping the open tab isn't counted as a switch but still scrolls the list to its top. The
  // number reported is one less than that of the tabs: 4 tabs give 3.
  const choose = (next: number) => {
    if (next !== page) GA_eventTrackClick('RoomSwitchClick', { RoomNumber: tabs.length - 1 })
    void homeStore.saveSelectRoomToLocal(tabs[next]!.roomId)
    list.current?.toTop()
  }
  return (
    <View style={{ flex: 1 }}>
      <RoomBar {...{ tabs, page, navigation }} onPress={choose} />
      <RoomThings ref={list} roomId={roomId} navigation={navigation} />
    </View>
  )
})

/**
 * Foot of the search results while the store has more of them to show.
 */
function LoadingMore() {
  const styles = homeStyles.use()
  return (
    <View style={styles.more}>
      <ActivityIndicator color={styles.ring.color} />
      <QXText role="note">{I18n.t('LOADING')}</QXText>
    </View>
  )
}

/**
 * The field's text lives here, the results in `homeSearchStore`. Closing just clears the store's
 * flag, upon which `HomePageScreen` renders the rooms again and this component goes away with its
 * text.
 */
const HomeSearch = observer(function HomeSearch({ navigation }: { navigation: Navigation }) {
  const styles = homeStyles.use()
  const { top } = useSafeAreaInsets()
  const field = useRef<TextInput>(null)
  const [text, setText] = useState('')
  const change = (next: string) => {
    setText(next)
    homeSearchStore.search(next)
  }
  const close = () => homeSearchStore.setHomeSearchDevice(false)
  // The page stays mounted beneath a device's page opened from the results; without the check for
  // focus, the back key there would close the search. The effect returns what `onBackKey` gives,
  // to undo it on unmounting.
  useEffect(() => onBackKey(() => navigation.isFocused() && close()), [navigation])
  useEffect(() => field.current?.focus(), []) // not `autoFocus`: the menu that opens the search still has the focus then
  return (
    <View style={{ flex: 1, paddingTop: top }}>
      <SearchField
        ref={field}
        value={text}
        onChangeText={change}
        placeholder={I18n.t('HOME_SEARCH_CURRENTFAMILY_DEVICES')}
        onCancel={close}
        style={styles.search}
      />
      <ThingList
        things={homeSearchStore.shown}
        navigation={navigation}
        empty={
          <EmptyState
            drawing="nothingFound"
            title={I18n.t(ThingsStore.isShownWhole ? 'HOME_NO_SEARCH_DEVICES' : 'HOME_PARTLY_LOADED')}
          />
        }
        footer={homeSearchStore.hasMore && <LoadingMore />}
        onEndReached={() => homeSearchStore.loadMore()}
        onRefresh={refreshHome}
      />
    </View>
  )
})

/** Reads the home again whenever the user returns to the page. Returns the function that stops this. */
function followReturns({ addListener }: Props['navigation']): () => void {
  // The first focus belongs to opening the page, where `freshness.ensure` does the loading, so it
  // is skipped. The flag stays true after the first blur, and each later focus looks again.
  let wasAway = false
  const stops = [
    addListener?.('blur', () => (wasAway = true)),
    addListener?.('focus', () => void (wasAway && freshness.lookAround())),
  ]
  return () => stops.forEach((stop) => stop?.())
}

/** The first tab: the devices of the current home. */
export default observer(function HomePageScreen({ navigation }: Props) {
  const styles = homeStyles.use()
  const homeId = homeStore.currentHome.id
  // What `startHome` returns is the effect's cleanup, so it has to be a function or undefined.
  useEffect(() => startHome(navigation), [navigation])
  useEffect(() => void freshness.ensure(), [])
  useEffect(() => followReturns(navigation), [navigation])
  // `homeId` isn't passed on; it is listed so that the order is read again when the home changes.
  useEffect(() => void readThingOrder(), [homeId])
  // Comes after the effects, so they keep running during a search. The rooms are unmounted
  // meanwhile.
  if (homeSearchStore.showHomeSearchDevice)
    return (
      <View style={styles.screen}>
        <HomeSearch navigation={navigation} />
      </View>
    )
  // Both conditions are needed: with a home already known, its page shows at once even while it
  // loads, and without one the skeleton goes as soon as loading ends, also if it failed.
  const isWaiting = !homeId && freshness.state === 'loading'
  return (
    <View style={styles.screen}>
      {/* the list knows its size by the time the things arrive */}
      <View aria-hidden={isWaiting} style={styles.page}>
        <HomeHeader navigation={navigation} />
        <Rooms navigation={navigation} />
      </View>
      {isWaiting ? (
        <View style={styles.cover}>
          <HomePageSkeleton />
        </View>
      ) : (
        <HomeGuide />
      )}
    </View>
  )
})

/**
 * `start` and `end` instead of left and right follow the direction of the language. `ring` is no
 * style of a view; it just carries a colour that `ActivityIndicator` takes as a property.
 */
const homeStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  page: { flex: 1 },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  search: { paddingHorizontal: HorizontalSize(28), paddingVertical: HorizontalSize(16) },
  more: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(16), padding: HorizontalSize(24) },
  ring: { color: colors.descColor },
}))
