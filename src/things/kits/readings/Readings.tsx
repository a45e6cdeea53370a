/*
 * Draws temperature and humidity in two sizes: large cells side by side, and small pairs of icon
 * and value that wrap within a line. Both take icon and colour from the quantity and share one set
 * of styles. The line first passes its readings through `inUnitOfHome`, whereas the large cells
 * show value and unit exactly as they are handed in, so their caller has to convert beforehand.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { writeNumber } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { Droplet, Thermometer } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { amountRow, sayAmount } from '../../../ui/text/amount'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type Quantity, readingColors } from './format'
import { inUnitOfHome } from './unitOfHome'

/**
 * Looked up by `Quantity`: another kind of reading needs an entry here and one in `readingColors`.
 */
const icons = { temperature: Thermometer, humidity: Droplet }

/** A temperature or humidity, ready to be shown. */
export interface Reading {
  /**
   * Also the React key in both layouts, so a list may hold only one reading of each quantity.
   */
  quantity: Quantity
  /** As it is shown: "21.5". */
  value: string
  unit: string
  /** The device's own judgement ("dry"), beside the value on pages. */
  mark?: string
  /** Stands above the value, on pages. */
  name?: string
  /** A press changes the unit. */
  onPress?(): void
  /** What a press does, for screen readers. */
  pressLabel?: string
}

export const ReadingIcon = ({ quantity, size = 32 }: { quantity: Quantity; size?: number }) => {
  const colors = getThemeColor(useQXColorScheme())
  const Icon = icons[quantity]
  // `readingColors` gives the name of a theme colour, not the colour itself, so the icon follows
  // the colour scheme.
  return <Icon size={HorizontalSize(size)} color={colors[readingColors[quantity]]} />
}

/** One large reading with its icon and unit. */
function Cell({ quantity, value, unit, mark, name, onPress, pressLabel }: Reading) {
  const styles = readingStyles.use()
  // The whole cell as one phrase: the name, the spoken amount, then the mark, as in "Bedroom",
  // 21.5 with its unit, ", dry". Without a name the text would begin with a space, which `trim`
  // removes.
  const text = `${name ?? ''} ${sayAmount(value, unit)}${mark ? `, ${mark}` : ''}`.trim()
  const content = (
    <>
      <View style={styles.name}>
        <ReadingIcon quantity={quantity} />
        <QXText role="note" numberOfLines={1} style={styles.nameText}>
          {name}
        </QXText>
      </View>
      <LtrView style={[styles.amount, amountRow(unit)]}>
        <QXText role="display" digits numberOfLines={1}>
          {writeNumber(value)}
        </QXText>
        <QXText role="value">{unit}</QXText>
      </LtrView>
      {!!mark && (
        <QXText role="small" style={styles.mark}>
          {mark}
        </QXText>
      )}
    </>
  )
  // Either way a screen reader meets one element with one label instead of separate texts. Only a
  // cell that can be pressed adds `pressLabel`, and `filter` drops it when missing so that no
  // comma is left at the end.
  return onPress ? (
    <QXTouchableOpacity
      accessibilityLabel={[text, pressLabel].filter(Boolean).join(', ')}
      timeOutInterval={-1}
      onPress={onPress}
      style={styles.cell}
    >
      {content}
    </QXTouchableOpacity>
  ) : (
    <View accessible accessibilityLabel={text} style={styles.cell}>
      {content}
    </View>
  )
}

/** What a device measures, large, side by side on its page. */
export function Readings({ readings }: { readings: readonly Reading[] }) {
  const styles = readingStyles.use()
  // Each half gets the same share of the width. The separator belongs to the half on its right, so
  // two readings have one line between them and a single reading has none.
  return (
    <View style={styles.readings}>
      {readings.map((reading, index) => (
        <View key={reading.quantity} style={styles.half}>
          {index > 0 && <View style={styles.line} />}
          <Cell {...reading} />
        </View>
      ))}
    </View>
  )
}

/** What a device measures in one line, for cards and rows of lists. */
export const ReadingLine = observer(function ReadingLine({ readings }: { readings: readonly Reading[] }) {
  const styles = readingStyles.use()
  // The conversion runs while the observer renders, so a change of observable state that it reads
  // there redraws the line. Name, mark and press are left out here.
  return (
    <View style={styles.inLine}>
      {readings.map(inUnitOfHome).map(({ quantity, value, unit }) => (
        <LtrView key={quantity} style={styles.small}>
          <ReadingIcon quantity={quantity} size={28} />
          <QXText role="small" digits numberOfLines={1}>
            {writeReading(value, unit)}
          </QXText>
        </LtrView>
      ))}
    </View>
  )
})

/**
 * `cell` starts at the top of its half, so the amounts stay level when only one of two readings
 * has a mark. `nameText` may shrink, which cuts a long name short instead of pushing it out of the
 * cell.
 */
const readingStyles = createStyles((colors) => ({
  readings: { flexDirection: 'row', paddingVertical: HorizontalSize(24) },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  line: { width: 1, height: HorizontalSize(84), backgroundColor: colors.separatorColor },
  cell: { flex: 1, alignSelf: 'flex-start', alignItems: 'center', gap: HorizontalSize(8), minHeight: 44 },
  name: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8), maxWidth: '90%' },
  nameText: { flexShrink: 1 },
  amount: { gap: HorizontalSize(6) },
  mark: {
    paddingVertical: HorizontalSize(4),
    paddingHorizontal: HorizontalSize(18),
    borderRadius: radius.round,
    overflow: 'hidden',
    backgroundColor: colors.veilColor,
    color: colors.textColor,
  },
  inLine: { flexDirection: 'row', flexWrap: 'wrap', columnGap: HorizontalSize(20) },
  small: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(4) },
}))
