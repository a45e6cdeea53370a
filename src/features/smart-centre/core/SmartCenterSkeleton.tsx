/*
 * Draws four blank blocks where the cards will be. A screen reader meets a single progress bar
 * that says it is loading, not the blocks.
 */
import { View } from 'react-native'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { SkeletonView } from '../../../ui/small/SkeletonView'

/** Placeholders while the cards are loading. */
export function SmartCenterSkeleton() {
  const styles = skeletonStyles.use()
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={I18n.t('LOADING')} style={styles.fill}>
      <SkeletonView context={useQXColorScheme()} style={styles.blocks}>
        {[0, 1, 2, 3].map((block) => (
          <View key={block} style={styles.block} />
        ))}
      </SkeletonView>
    </View>
  )
}

/**
 * Four blocks of 23% take 92% of the height, and `space-evenly` shares the other 8% among five
 * gaps of 1.6% each. The side padding equals that of the cards on the tab, so the edges don't
 * shift when they replace the blocks.
 */
const skeletonStyles = createStyles((colors) => ({
  fill: { flex: 1 },
  blocks: {
    justifyContent: 'space-evenly',
    paddingHorizontal: HorizontalSize(28),
    backgroundColor: colors.skeletonContainerBackgroundColor,
  },
  block: { height: '23%', borderRadius: radius.card, backgroundColor: colors.skeletonViewBackgroundColor },
}))
