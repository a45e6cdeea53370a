import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { maxFontScale } from '../../ui/text/inPlace'
import { QXText } from '../../ui/text/QXText'
import { Ring } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { DetailBarEntry } from './DetailBarEntry'

const maxInRow = 5

interface EntryProps extends DetailBarEntry {
  /** How many entries the bar has. A single one is rendered as a wide row with icon and word side by side. */
  count: number
}
/** One button of the bar. */
function Entry(props: EntryProps) {
  const { source: Icon, text, badge = 0, chosen, busy, resting, count, onPress } = props
  const styles = barStyles.use()
  const isAlone = count === 1
  const isLow = useIsLow() || isAlone
  // two rows of equal length, without a single entry in the second one
  const half = count > maxInRow && !isLow && ({ minWidth: `${100 / Math.ceil(count / 2)}%` } as const)
  const size = HorizontalSize(isAlone ? 40 : 48)
  const color = (chosen ? styles.chosen : styles.icon).color as string
  return (
    <QXTouchableOpacity
      accessibilityLabel={badge ? `${text}, ${badge}` : text}
      aria-busy={busy}
      aria-pressed={chosen}
      aria-disabled={resting}
      timeOutInterval={chosen === undefined ? undefined : -1}
      style={[styles.entry, half, isLow && styles.low, resting && styles.resting]}
      onPress={onPress}
    >
      <View>
        {busy ? <Ring size={size} color={color} /> : <Icon size={size} color={color} strokeWidth={1.8} />}
        {badge > 0 && (
          <View style={styles.badge}>
            <QXText role="small" digits maxFontSizeMultiplier={maxFontScale} style={styles.count}>
              {badge}
            </QXText>
          </View>
        )}
      </View>
      <QXText
        role={isAlone ? 'value' : 'small'}
        numberOfLines={2}
        maxFontSizeMultiplier={isAlone ? undefined : maxFontScale}
        style={[styles.text, chosen && styles.chosen]}
      >
        {text}
      </QXText>
      {chosen && <View style={styles.line} />}
    </QXTouchableOpacity>
  )
}

interface Props {
  actionArray: readonly DetailBarEntry[]
  /** Gives the bar an opaque background, for pages in a bright colour on which the words would be hard to read. */
  isSolid?: boolean
}
/** The bar at the foot of a device's page, with buttons for timers and whatever else the device offers. */
export function DetailActionBar({ actionArray, isSolid }: Props) {
  const styles = barStyles.use()
  const { bottom } = useSafeAreaInsets()
  if (!actionArray.length) return null
  return (
    <View
      accessibilityRole="toolbar"
      style={[styles.bar, isSolid && styles.solid, { marginBottom: bottom + HorizontalSize(30) }]}
    >
      {actionArray.map((entry) => (
        <Entry key={entry.text} {...entry} count={actionArray.length} />
      ))}
    </View>
  )
}

const barStyles = createStyles((colors) => ({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-evenly',
    marginTop: HorizontalSize(16),
    marginHorizontal: HorizontalSize(30),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  solid: { backgroundColor: colors.itemBackgroundColor },
  entry: {
    minWidth: HorizontalSize(124),
    alignItems: 'center',
    gap: HorizontalSize(12),
    minHeight: HorizontalSize(148),
    paddingTop: HorizontalSize(30),
    paddingBottom: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(8),
  },
  /** In landscape the text is beside the icon. */
  low: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: HorizontalSize(20), // leaves room for a count
    minHeight: 48,
    paddingTop: 0,
    paddingBottom: 0,
  },
  resting: pale,
  icon: { color: colors.textColor },
  chosen: { color: colors.highLightTextColor },
  /** Two words stand below each other; a word isn't broken. */
  text: { flexShrink: 1, maxWidth: HorizontalSize(200), textAlign: 'center', color: colors.textColor },
  /** A line marks the chosen entry, too: colour-blind users can't see the colour. */
  line: {
    position: 'absolute',
    bottom: HorizontalSize(8),
    width: HorizontalSize(32),
    height: 3,
    borderRadius: radius.round,
    backgroundColor: colors.highLightTextColor,
  },
  badge: {
    position: 'absolute',
    top: -HorizontalSize(14),
    end: -HorizontalSize(18),
    minWidth: HorizontalSize(34),
    height: HorizontalSize(34),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonBackgroundColor,
  },
  count: { color: colors.buttonTitleColor },
}))
