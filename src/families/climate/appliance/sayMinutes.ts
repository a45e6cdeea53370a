/*
 * Writes a duration in hours and minutes, leaving out a part that is zero.
 */
import { I18n } from '../../../core/texts/I18n'

/** "30 min", "1 h", "1 h 30 min". */
export function sayMinutes(minutes: number): string {
  const hours = Math.floor(minutes / 60)
  const rest = minutes % 60
  // Without hours the minutes stay, so 0 gives "0 min".
  const parts = [hours && `${hours} ${I18n.t('HOUR')}`, (rest || !hours) && `${rest} ${I18n.t('MINUTE')}`]
  return parts.filter(Boolean).join(' ')
}
