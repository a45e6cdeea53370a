import type { ViewStyle } from 'react-native'
import { isUnitFirst, writeNumber } from '../../core/texts/I18n'
import { writeUnit } from '../../core/util/words'

// For a figure and its unit in two texts of their own; `writeReading` writes both as one.

/** How they stand in an `LtrView`: read from the left, the unit on the side where the language has it. */
export const amountRow = (unit?: string): ViewStyle => ({
  alignItems: 'baseline',
  ...(isUnitFirst(unit) ? { flexDirection: 'row-reverse', justifyContent: 'flex-end' } : { flexDirection: 'row' }),
})

/** The same for screen readers. */
export function sayAmount(value: string | number, unit?: string): string {
  const parts = [writeNumber(value), unit && writeUnit(unit)]
  return (isUnitFirst(unit) ? parts.reverse() : parts).filter(Boolean).join(' ')
}
