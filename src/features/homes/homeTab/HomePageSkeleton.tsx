import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { SkeletonView } from '../../../ui/small/SkeletonView'

const blocks = (count: number, style: object) =>
  Array.from({ length: count }, (_, index) => <View key={index} style={style} />)

/** The shape of the home tab while its first things are on their way. */
export function HomePageSkeleton() {
  const styles = skeletonStyles.use()
  const scheme = useQXColorScheme()
  const { top } = useSafeAreaInsets()
  return (
    <SkeletonView context={scheme} style={[styles.page, { paddingTop: top }]}>
      <View style={styles.header}>
        <View style={styles.title} />
        <View style={styles.add} />
      </View>
      {blocks(2, styles.banner)}
      <View style={styles.row}>{blocks(4, styles.tab)}</View>
      <View style={styles.cards}>{blocks(8, styles.card)}</View>
    </SkeletonView>
  )
}

const skeletonStyles = createStyles((colors) => {
  const block = { backgroundColor: colors.skeletonViewBackgroundColor, borderRadius: HorizontalSize(20) }
  const cell = HorizontalSize(345)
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
    banner: { ...block, height: HorizontalSize(84), marginHorizontal: HorizontalSize(20) },
    row: { flexDirection: 'row', gap: HorizontalSize(28), paddingHorizontal: HorizontalSize(28) },
    tab: { ...block, width: HorizontalSize(110), height: HorizontalSize(40) },
    cards: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20), paddingHorizontal: HorizontalSize(20) },
    card: { ...block, width: cell, height: HorizontalSize(286), borderRadius: HorizontalSize(36) },
  }
})
