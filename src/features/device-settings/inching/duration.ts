/*
 * Splits a time into hours, minutes and seconds and joins the parts that aren't zero with their
 * translated units.
 */
import { I18n } from '../../../core/texts/I18n'

/**
 * Largest first: each pass leaves its remainder to the next, smaller unit.
 */
const units = [
  ['HOUR', 3_600_000],
  ['MINUTE', 60_000],
  ['INCHING_SETTING_SECOND', 1000],
] as const

/** Milliseconds in words: 0.5s, 1min 30s. */
export function describeDuration(time: number): string {
  const parts: string[] = []
  let rest = time
  for (const [unit, size] of units) {
    // Seconds keep their fraction, so 90_500 gives 1 minute and 30.5 seconds. A time of 0 still
    // gives "0" with its unit, as no other part was added.
    const count = size === 1000 ? rest / size : Math.floor(rest / size)
    if (count || (size === 1000 && !parts.length)) parts.push(`${count}${I18n.t(unit)}`)
    rest %= size
  }
  return parts.join(' ')
}
