/*
 * Draws grey blocks where content will appear, so that the page keeps its shape while it loads.
 * `Things` stands in for the devices and is used by both skeletons: alone when the real header is
 * already there, and under a drawn header and tabs when nothing is known yet. The measures imitate
 * the real page, so a change of layout there needs the same change here.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { homeStore } from '../../../things/model/HomeStore'
import { SkeletonView } from '../../../ui/small/SkeletonView'

/** Renders this many blocks of one style. */
const blocks = (count: number, style: object) =>
  Array.from({ length: count }, (_, index) => <View key={index} style={style} />)

/** Blocks in place of the devices, as rows or cards like these. */
const Things = observer(function Things() {
  const styles = skeletonStyles.use()
  // Observes the user's choice between rows and cards, so that the eight blocks have the form in
  // which the devices will appear.
  return <View style={styles.things}>{blocks(8, homeStore.isSwitchToListStyle ? styles.item : styles.card)}</View>
})

/** The skeleton of the list, for a home whose name and rooms are known already. */
export const HomeListSkeleton = () => (
  <SkeletonView context={useQXColorScheme()}>
    <Things />
  </SkeletonView>
)

/** The skeleton of the whole home tab, while the first home loads. */
export function HomePageSkeleton() {
  const styles = skeletonStyles.use()
  const scheme = useQXColorScheme()
  // The same inset as in `HomeHeader`, whose row is also `HorizontalSize(116)` high, so the title
  // doesn't jump when the real header takes over.
  const { top } = useSafeAreaInsets()
  return (
    <SkeletonView context={scheme} style={[styles.page, { paddingTop: top }]}>
      <View style={styles.header}>
        <View style={styles.title} />
        <View style={styles.add} />
      </View>
      <View style={styles.tabs}>{blocks(4, styles.tab)}</View>
      <Things />
    </SkeletonView>
  )
}

/**
 * Two cards with the gap and the side padding take 345 + 345 + 20 + 20 + 20 = 750 units of
 * `HorizontalSize`. Widening any of them can push the second card onto a new line. An `item` takes
 * the full width, so rows stand one below the other.
 */
const skeletonStyles = createStyles((colors) => {
  // Spread first in each style, so that `card` and `item` can replace its radius with their own.
  const block = { backgroundColor: colors.skeletonViewBackgroundColor, borderRadius: radius.field }
  return {
    page: { backgroundColor: colors.skeletonContainerBackgroundColor, gap: HorizontalSize(20) },
    header: {
      height: HorizontalSize(116),
      paddingHorizontal: HorizontalSize(28),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    title: { ...block, width: HorizontalSize(260), height: HorizontalSize(48) },
    add: { ...block, width: HorizontalSize(48), height: HorizontalSize(48) },
    tabs: { flexDirection: 'row', gap: HorizontalSize(28), paddingHorizontal: HorizontalSize(28) },
    tab: { ...block, width: HorizontalSize(110), height: HorizontalSize(40) },
    things: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20), paddingHorizontal: HorizontalSize(20) },
    card: { ...block, width: HorizontalSize(345), height: HorizontalSize(252), borderRadius: radius.card },
    item: { ...block, width: '100%', height: HorizontalSize(132), borderRadius: radius.card },
  }
})
