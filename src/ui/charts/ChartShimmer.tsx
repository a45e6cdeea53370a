/*
 * Fills a chart's space while there is no chart to draw. Loading gives a skeleton of grey columns;
 * otherwise a centred note appears, with a retry button if the caller passed a handler. Both forms
 * take the same height, so the layout around them doesn't jump when one replaces the other.
 */
import { View } from 'react-native'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { SkeletonView } from '../small/SkeletonView'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

/** Heights of the grey columns, as parts of the chart's height. */
const heights = [0.35, 0.5, 0.42, 0.66, 0.58, 0.8, 0.62, 0.45, 0.7, 0.9, 0.55, 0.4]

interface Props {
  isLoading?: boolean
  /**
   * Its presence alone tells a failure from an empty history: it picks the text and adds the
   * button.
   */
  onRetry?(): void
  height?: number
}

/** Shown in place of a chart while it is loading, when loading has failed, and when nothing was recorded. */
export function ChartShimmer({ isLoading, onRetry, height = Size(440) }: Props) {
  const styles = shimmerStyles.use()
  // Read before the early return, because hooks must run in the same order when `isLoading`
  // changes.
  const scheme = useQXColorScheme()
  // Loading wins over `onRetry`, so during a new attempt the skeleton replaces the button.
  if (!isLoading)
    return (
      <View style={[{ height }, styles.empty]}>
        <QXText role="note">{I18n.t(onRetry ? 'LOAD_FAILED' : 'NOTHING_RECORDED')}</QXText>
        {onRetry && (
          <QXTouchableOpacity accessibilityLabel={I18n.t('RETRY')} onPress={onRetry} style={styles.retry}>
            <QXText role="heading" style={styles.retryText}>
              {I18n.t('RETRY')}
            </QXText>
          </QXTouchableOpacity>
        )}
      </View>
    )
  // Inside the map, `height` is a column's share and hides the prop: 0.35 becomes 35%.
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={I18n.t('LOADING')} style={{ height }}>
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
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: HorizontalSize(32) },
  retryText: { color: colors.highLightTextColor },
  columns: { flex: 1, flexDirection: 'row', alignItems: 'flex-end', gap: HorizontalSize(24) },
  column: { flex: 1, borderRadius: radius.mark, backgroundColor: colors.skeletonViewBackgroundColor },
}))
