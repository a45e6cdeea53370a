/*
 * Words a timer's day and time for the user, counting calendar days in the phone's time zone and
 * leaving names and order to the app's language.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { I18n } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'

/** "Today", "Tomorrow", "Thu 24 Dec", and the year only where it is another one. */
export function describeDay(day: Dayjs): string {
  const today = dayjs().startOf('day')
  // Both sides start at midnight: at 23:50, a timer for 00:10 is one day away, not zero.
  const distance = day.startOf('day').diff(today, 'day')
  if (distance === 0) return I18n.t('TIMER_TODAY')
  if (distance === 1) return I18n.t('TIMER_TOMORROW')
  const tag = LanguageManager.getLanguageTag()
  const parts = { weekday: 'short', day: 'numeric', month: 'short', numberingSystem: 'latn' } as const
  const year = day.year() === today.year() ? {} : ({ year: 'numeric' } as const)
  // Plain "en" would put the month first.
  return new Intl.DateTimeFormat(tag === 'en' ? 'en-GB' : tag, { ...parts, ...year }).format(day.toDate())
}
/** "Today, 07:30" */
export const describeMoment = (moment: Dayjs): string => `${describeDay(moment)}, ${moment.format('HH:mm')}`
