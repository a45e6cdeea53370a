/*
 * Draws a round button for each weekday and reports the new choice when one is pressed. Two
 * numberings meet here: names and order use an index from 0 for Sunday, while the chosen days
 * count from 1. `DayChips` adds 1 wherever it compares or reports a day, and `toggleDay` works
 * with the higher numbers alone. The choice itself belongs to the parent.
 */
import { Text, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { dayNames, TimeUtil } from '../../core/util/TimeUtil'
import { getWeekOrder } from '../../core/util/weekOrder'
import { maxFontScale } from '../text/inPlace'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

/**
 * A name for a day (0 is Sunday) that fits into a small circle. Arabic names have no short form but their first letter.
 */
export const getChipName = (index: number): string =>
  I18n.isRTL()
    ? new Intl.DateTimeFormat(LanguageManager.getLanguageTag(), { weekday: 'narrow' }).format(
        new Date(2023, 0, 1 + index),
      )
    : TimeUtil.getWeekName(index)

/** The chosen day numbers (1 is Sunday) after a press on one. */
export const toggleDay = (days: readonly number[], day: number): number[] =>
  days.includes(day) ? days.filter((other) => other !== day) : [...days, day].sort((a, b) => a - b)

/**
 * `days` holds 1 for Sunday to 7 for Saturday. `onChange` gets a new array and `days` is left as
 * it is; the chips change once the parent passes the new one back. With [2, 4], a press on Tuesday
 * (index 2, day 3) gives [2, 3, 4], and a second press gives [2, 4] again.
 */
interface Props {
  days: readonly number[]
  onChange(days: number[]): void
}

/** The days of the week as a row of buttons. */
export function DayChips({ days, onChange }: Props) {
  const styles = chipStyles.use()
  return (
    <View style={styles.row}>
      {getWeekOrder().map((index) => {
        // The key of the full name, which a screen reader gets as the label because the chip shows
        // just a short form.
        const name = dayNames[index]!
        // Wednesday has index 3, so it is chosen if `days` contains 4. The place in the row
        // doesn't matter, as `getWeekOrder` may start the week on another day.
        const chosen = days.includes(index + 1)
        return (
          <QXTouchableOpacity
            key={name}
            timeOutInterval={-1}
            hitSlop={{ top: 4, bottom: 4 }}
            accessibilityRole="checkbox"
            accessibilityState={{ checked: chosen }}
            accessibilityLabel={I18n.t(name)}
            onPress={() => onChange(toggleDay(days, index + 1))}
            style={[styles.chip, chosen && styles.chosenChip]}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={maxFontScale}
              style={[styles.name, chosen && styles.chosenName]}
            >
              {getChipName(index)}
            </Text>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

/**
 * The chips share the width equally up to 44 points each; `aspectRatio` keeps them round when they
 * get narrower, and `space-between` spreads the room left on wide screens.
 */
const chipStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: Size(8) },
  chip: {
    flex: 1,
    maxWidth: 44, // less on the narrowest phones
    aspectRatio: 1,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonUnselectColor,
  },
  chosenChip: { backgroundColor: colors.buttonBackgroundColor },
  name: { ...typeStyle('small'), color: colors.buttonUnselectTextColor },
  chosenName: { color: colors.buttonTitleColor, fontWeight: '600' },
}))
