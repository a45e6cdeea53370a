/*
 * Draws a placeholder page of two bars and a grid of blank cards, colored by the app's current
 * scheme.
 */
import { View } from 'react-native'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { SkeletonView } from '../../../ui/small/SkeletonView'

/**
 * The list is built once and never reordered, so an index can serve as the key of its card.
 */
const cards = Array.from({ length: 20 }, (_, index) => index)

export function SceneHomeSkeleton() {
  const styles = skeletonStyles.use()
  return (
    <SkeletonView context={useQXColorScheme()} style={styles.page}>
      <View style={styles.banner}>
        <View style={[styles.bar, { flex: 2 }]} />
        <View style={[styles.bar, { flex: 3 }]} />
      </View>
      <View style={styles.cards}>
        {cards.map((card) => (
          <View key={card} style={styles.card} />
        ))}
      </View>
    </SkeletonView>
  )
}

const skeletonStyles = createStyles((colors) => {
  // In units of `HorizontalSize`, two cards and their gap take 2 × 335 + 20 = 690, or 750 with the
  // padding on both sides; a third card would need 1105. Where just two fit, the 20 cards make ten
  // rows.
  const block = { backgroundColor: colors.skeletonViewBackgroundColor, borderRadius: radius.card }
  return {
    page: {
      gap: HorizontalSize(20),
      padding: HorizontalSize(30),
      backgroundColor: colors.skeletonContainerBackgroundColor,
    },
    banner: { flexDirection: 'row', gap: HorizontalSize(20) },
    bar: { ...block, height: HorizontalSize(60) },
    cards: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
    card: { ...block, width: HorizontalSize(335), height: HorizontalSize(251) },
  }
})
