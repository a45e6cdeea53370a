/*
 * Shows the smart tab in one of three states: a page for users without a home, a skeleton during
 * the first load, or the scrolling cards. A `SmartTab` made by the screen does the loading and
 * writes to `smartCenterStore`; the cards are picked from that store, so the observers here redraw
 * when it changes. Reloads come from the tab's own reactions, from the screen getting the focus
 * and from a pull.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { HomeSelector } from '../../../things/cards/HomeSelector'
import { hasNoHome, NoHome } from '../../../things/cards/NoHome'
import { freshness } from '../../../things/model/freshness'
import { mayChangeHome } from '../../../things/model/homeRights'
import { Settings2 } from '../../../ui/icons'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { cards } from './cards'
import { ConnectionNotice } from './ConnectionNotice'
import { ownersOnly } from './modules'
import { SmartCenterSkeleton } from './SmartCenterSkeleton'
import { smartCenterStore } from './smartCenterStore'
import { SmartTab } from './SmartTab'

const Header = observer(function Header({ navigation }: { navigation: ScreenNavigation }) {
  const styles = tabStyles.use()
  const { top } = useSafeAreaInsets()
  // The inset is added to the minimum height as well, because that height includes the padding.
  // With an inset of 40 the row below it still has its full `HorizontalSize(116)`.
  return (
    <View style={[styles.header, { paddingTop: top, minHeight: HorizontalSize(116) + top }]}>
      <View style={styles.place}>
        <HomeSelector navigation={navigation} />
      </View>
      {mayChangeHome() && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SMART_CENTER_SETTING_TITLE')}
          style={styles.settings}
          onPress={() => navigation.navigate('SmartCenterSettingScreen')}
        >
          <Settings2 size={HorizontalSize(44)} color={styles.icon.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
})

/** The cards of the modules that the tab shows. */
const Cards = observer(function Cards({ navigation }: { navigation: ScreenNavigation }) {
  const isGuest = !mayChangeHome()
  // Filtering keeps the store's order, which is the order of the cards. A guest also loses the
  // modules in `ownersOnly`, even those that aren't hidden, so the list can be empty for a guest
  // while the owner sees cards.
  const shown = smartCenterStore.modules.filter(({ id, hidden }) => !hidden && !(isGuest && ownersOnly.includes(id)))
  if (!shown.length)
    return (
      <EmptyState
        title={I18n.t('SMART_CENTER_NOTHING_SHOWN')}
        {...(!isGuest && {
          buttonText: I18n.t('SMART_CENTER_SETTING_TITLE'),
          // A guest gets the text without this button, in line with the header, which leaves out
          // the way to the settings for the same right.
          onPress: () => navigation.navigate('SmartCenterSettingScreen'),
        })}
      />
    )
  return shown.map(({ id }) => {
    const Card = cards[id]
    return <Card key={id} navigation={navigation} />
  })
})

/** The smart tab: the whole home at a glance. */
export default observer(function SmartCenterScreen({ navigation }: ScreenProps<'SmartCenterScreen'>) {
  const styles = tabStyles.use()
  // The initializer runs once, so the same `SmartTab` serves the screen until it unmounts. A new
  // one at each render would lose `hasLoaded` and restart the effects below.
  const [tab] = useState(() => new SmartTab())
  // `start` returns the function that stops its reactions, and React calls it as the cleanup. The
  // focus is asked for at the time of each reconnect, not once at the start.
  useEffect(() => tab.start(() => navigation.isFocused()), [navigation, tab])
  // `void` drops the result, since an effect may return only a cleanup function.
  useEffect(() => void freshness.ensure(), [])
  // `addListener` returns its own unsubscriber, which serves as the cleanup. Until the first load
  // has ended, `refreshIfOld` does nothing, so an early focus doesn't load twice.
  useEffect(() => navigation.addListener('focus', () => void tab.refreshIfOld()), [navigation, tab])
  // `refresh` is an arrow function in a field, so it keeps its `this` when passed on like this.
  const { indicator, list, around } = usePullToRefresh(tab.refresh)
  // The check for a home comes first: without a home id nothing is loaded, so `isReady` could stay
  // false and the skeleton would never go.
  return (
    <View style={styles.page}>
      <Header navigation={navigation} />
      {hasNoHome() ? (
        <NoHome navigation={navigation} />
      ) : tab.isReady ? (
        <View style={styles.fill} {...around}>
          {indicator}
          <ScrollView
            {...list}
            scrollEventThrottle={16}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.cards}
          >
            <ConnectionNotice />
            <Cards navigation={navigation} />
          </ScrollView>
        </View>
      ) : (
        <SmartCenterSkeleton />
      )}
    </View>
  )
})

/**
 * `flexGrow` lets short content fill the scroll view, and longer content can still scroll. `icon`
 * holds just a colour, which the header reads for a prop.
 */
const tabStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: HorizontalSize(20) },
  place: { flex: 1, minWidth: 0, flexDirection: 'row' },
  settings: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.textColor },
  cards: {
    flexGrow: 1,
    gap: VerticalSize(24),
    paddingTop: VerticalSize(8),
    paddingHorizontal: HorizontalSize(28),
    paddingBottom: VerticalSize(40),
  },
}))
