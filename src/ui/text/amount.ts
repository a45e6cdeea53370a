import type { ViewStyle } from 'react-native'
import { isUnitFirst, writeNumber } from '../../core/texts/I18n'
import { writeUnit } from '../../core/util/words'

// For a number and its unit in two separate texts; `writeReading` writes both as one text.

/** Style of an `LtrView` with a number and its unit. The unit is on the side that the language demands. */
export const amountRow = (unit?: string): ViewStyle => ({
  alignItems: 'baseline',
  ...(isUnitFirst(unit) ? { flexDirection: 'row-reverse', justifyContent: 'flex-end' } : { flexDirection: 'row' }),
})

/** A number with its unit, for screen readers. */
export function sayAmount(value: string | number, unit?: string): string {
  const parts = [writeNumber(value), unit && writeUnit(unit)]
  return (isUnitFirst(unit) ? parts.reverse() : parts).filter(Boolean).join(' ')
}
