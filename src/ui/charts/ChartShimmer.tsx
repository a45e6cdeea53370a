import { View } from 'react-native'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { SkeletonView } from '../small/SkeletonView'
import { QXText } from '../text/QXText'

const heights = [0.35, 0.5, 0.42, 0.66, 0.58, 0.8, 0.62, 0.45, 0.7, 0.9, 0.55, 0.4]

/** Keeps the chart's place while its history is on the way, and says so when there is none. */
export function ChartShimmer({ isLoading, height = Size(440) }: { isLoading?: boolean; height?: number }) {
  const styles = shimmerStyles.use()
  const scheme = useQXColorScheme()
  if (!isLoading)
    return (
      <View style={[{ height }, styles.empty]}>
        <QXText role="note">{I18n.t('CHART_EMPTY')}</QXText>
      </View>
    )
  return (
    <View accessibilityRole="progressbar" accessibilityLabel={I18n.t('LOADING')} style={{ height }}>
      <SkeletonView context={scheme}>
        <View style={styles.columns}>
          {heights.map((height, index) => (
            <View key={index} style={[styles.column, { height: `${height * 100}%` }]} />
          ))}
        </View>
      </SkeletonView>
    </View>
  )
}

const shimmerStyles = createStyles((colors) => ({
  empty: { alignItems: 'center', justifyContent: 'center' },
  columns: { flex: 1, flexDirection: 'row', alignItems: 'flex-end', gap: HorizontalSize(24) },
  column: { flex: 1, borderRadius: radius.mark, backgroundColor: colors.skeletonViewBackgroundColor },
}))
