import type { ViewStyle } from 'react-native'
import { isUnitFirst, writeNumber } from '../../core/texts/I18n'

// For a figure and its unit in two texts of their own; `writeReading` writes both as one.

/** How they stand in an `LtrView`: read from the left, the unit on the side where the language has it. */
export const amountRow = (unit?: string): ViewStyle => ({
  alignItems: 'baseline',
  ...(isUnitFirst(unit) ? { flexDirection: 'row-reverse', justifyContent: 'flex-end' } : { flexDirection: 'row' }),
})

/** The same for screen readers. */
export function sayAmount(value: string | number, unit?: string): string {
  const text = writeNumber(value)
  return (isUnitFirst(unit) ? [unit, text] : [text, unit]).filter(Boolean).join(' ')
}
