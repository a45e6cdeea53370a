import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { breadthInPlace, largestInPlace } from '../../ui/text/inPlace'
import { QXText } from '../../ui/text/QXText'
import { Ring } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { DetailBarEntry } from './DetailBarEntry'

const pressGuard = 500
/** More than these stand in two rows. */
const mostInRow = 6
/** So do longer words, by their letters; two words stand below each other. */
const mostLetters = 46
const mostAtEase = 4
const countLetters = (text: string): number => Math.max(...text.split(' ').map(breadthInPlace))

/** Takes a word without breaking it. */
const widthOf = (text: string): number => countLetters(text) * HorizontalSize(13.4) + 4
const usualWidth = () => HorizontalSize(124)
const isRoomy = (row: readonly DetailBarEntry[]): boolean =>
  row.reduce((sum, { text }) => sum + Math.max(usualWidth(), widthOf(text)), 0) <= HorizontalSize(674)
/** On a phone that lies, a word stands beside its icon. */
const lowWidthOf = (text: string): number => widthOf(text) + HorizontalSize(72)
const hasRoomBeside = (row: readonly DetailBarEntry[]): boolean =>
  row.reduce((sum, { text }) => sum + lowWidthOf(text), 0) <= HorizontalSize(674)

interface EntryProps extends DetailBarEntry {
  /** A long word may take room from its neighbours. */
  isRoomy: boolean
  /** So many stand beside it that each gets only what its word takes. */
  isTight: boolean
  /** There is no room for the words beside their icons. */
  isStacked: boolean
  /** The only one: a row, not a bar. */
  isAlone: boolean
}
function Entry(props: EntryProps) {
  const { source: Icon, text, badge = 0, chosen, busy, resting, isTight, isStacked, isAlone, onPress } = props
  const styles = barStyles.use()
  const isLow = useIsLow() || isAlone
  const size = HorizontalSize(isAlone ? 40 : 48)
  const color = (chosen ? styles.chosen : styles.icon).color as string
  const minWidth = widthOf(text)
  const own = props.isRoomy && { minWidth: Math.max(usualWidth(), minWidth) }
  const isWhole = isTight && !text.includes(' ') // a word isn't broken
  const low = isStacked ? [styles.lowStacked, isWhole && styles.whole] : [styles.low, { minWidth: lowWidthOf(text) }]
  const tight = isTight && [styles.tight, text.includes(' ') && [styles.yielding, { minWidth }]]
  return (
    <QXTouchableOpacity
      accessibilityLabel={badge ? `${text}, ${badge}` : text}
      aria-busy={busy}
      aria-pressed={chosen}
      aria-disabled={resting}
      timeOutInterval={pressGuard}
      style={[styles.entry, own, tight, isLow && low, resting && styles.resting]}
      onPress={onPress}
    >
      <View>
        {busy ? <Ring size={size} color={color} /> : <Icon size={size} color={color} strokeWidth={1.8} />}
        {badge > 0 && (
          <View style={styles.badge}>
            <QXText role="small" digits maxFontSizeMultiplier={largestInPlace} style={styles.count}>
              {badge}
            </QXText>
          </View>
        )}
      </View>
      <QXText
        role={isAlone ? 'value' : 'small'}
        numberOfLines={2}
        maxFontSizeMultiplier={isAlone ? undefined : largestInPlace}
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
  /** On pages that shine in a colour of their own, a veil would leave the words hard to read. */
  isSolid?: boolean
}
/** What else a device offers, at the foot of its page. */
export function DetailActionBar({ actionArray, isSolid }: Props) {
  const styles = barStyles.use()
  const { bottom } = useSafeAreaInsets()
  if (!actionArray.length) return null
  const { length } = actionArray
  const letters = actionArray.map(({ text }) => countLetters(text))
  const isFull = length > mostInRow || letters.reduce((sum, count) => sum + count, 0) > mostLetters
  const inRow = isFull ? Math.ceil(length / 2) : length
  const rows = [actionArray.slice(0, inRow), actionArray.slice(inRow)].filter((row) => row.length > 0)
  const isTight = rows.length === 1 && length > mostAtEase
  return (
    <View
      accessibilityRole="toolbar"
      style={[styles.bar, isSolid && styles.solid, { marginBottom: bottom + HorizontalSize(30) }]}
    >
      {rows.map((row) => (
        <View key={row[0]!.text} style={styles.row}>
          {row.map((entry) => (
            <Entry
              key={entry.text}
              {...entry}
              isRoomy={isRoomy(row)}
              isTight={isTight}
              isStacked={isTight || !hasRoomBeside(row)}
              isAlone={length === 1}
            />
          ))}
          {row.length < inRow && <View style={styles.entry} />}
        </View>
      ))}
    </View>
  )
}

const barStyles = createStyles((colors) => ({
  bar: {
    marginTop: HorizontalSize(16),
    marginHorizontal: HorizontalSize(30),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  solid: { backgroundColor: colors.itemBackgroundColor },
  row: { flexDirection: 'row' },
  entry: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: usualWidth(),
    alignItems: 'center',
    gap: HorizontalSize(12),
    minHeight: HorizontalSize(148),
    paddingTop: HorizontalSize(30),
    paddingBottom: HorizontalSize(20),
  },
  /** With less between them, the words of neighbours read like one. */
  tight: { flexBasis: 'auto', minWidth: 0, paddingHorizontal: HorizontalSize(8) },
  /** Two words stand below each other before they take the room of others. */
  yielding: { flexShrink: 1, maxWidth: HorizontalSize(150) },
  /** Each as wide as its word asks: four of the same width would run into each other. */
  low: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: HorizontalSize(20), // leaves room for a count
    flexShrink: 1,
    flexBasis: 'auto',
    minHeight: 48,
    paddingTop: 0,
    paddingBottom: 0,
  },
  /** Beside their icons, the words of many would need more than the screen is wide. */
  lowStacked: { flexShrink: 1, gap: 2, minHeight: 48, paddingTop: 6, paddingBottom: 6 },
  whole: { flexShrink: 0 },
  resting: pale,
  icon: { color: colors.textColor },
  chosen: { color: colors.highLightTextColor },
  text: { flexShrink: 1, textAlign: 'center', color: colors.textColor },
  /** As below a tab: not everybody sees the colour. */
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
