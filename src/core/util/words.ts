import dayjs, { type ConfigType } from 'dayjs'
import { I18n, writeNumber, writePercent } from '../texts/I18n'
import { LanguageManager } from '../texts/LanguageManager'
import { twoDigits } from './digits'
import { joinList, joinTwo } from './joinList'
import { toLatinFigures } from './plainFigures'
import { startOfToday } from './today'

export { joinList } from './joinList'

// How the app writes times, readings and lists: one way for each, on every page.

/** Shown in place of an invalid time. */
const noTime = '--'

const formats = new Map<string, Intl.DateTimeFormat>()
/** A date format in the current language. Kept for later, as phones take long to create one. */
function getFormat(parts: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const tag = LanguageManager.getLanguageTag()
  const key = [tag, ...Object.entries(parts).flat()].join(' ')
  const known = formats.get(key)
  if (known) return known
  // the day stands before the month
  const format = new Intl.DateTimeFormat(tag === 'en' ? 'en-GB' : tag, { ...parts, timeZone: 'UTC' })
  formats.set(key, format)
  return format
}

/** A date in the current language. Without `hasYear` it has a year unless that is the present one. */
function writeParts(time: ConfigType, parts: Intl.DateTimeFormatOptions, hasYear?: boolean): string {
  const at = dayjs(time)
  if (!at.isValid()) return noTime
  const year = (hasYear ?? !at.isSame(dayjs(), 'year')) ? ({ year: 'numeric' } as const) : {}
  const day = Date.UTC(at.year(), at.month(), at.date())
  return toLatinFigures(getFormat({ ...parts, ...year }).format(day)) // the same figures as in times
}

/** "07:05" */
export const writeTime = (time: ConfigType): string => (dayjs(time).isValid() ? dayjs(time).format('HH:mm') : noTime)
/** "07:05" from hour and minute. */
export const writeClock = (hour: number, minute: number): string => `${twoDigits(hour)}:${twoDigits(minute)}`
/** "24 Dec", and the year where it is another one: "24 Dec 2025". */
export const writeDate = (time: ConfigType): string => writeParts(time, { day: 'numeric', month: 'short' })
/** "December" or, in another year, "December 2025"; where there is little room, always "Dec". */
export function writeMonth(time: ConfigType, isShort = false): string {
  if (isShort) return writeParts(time, { month: 'short' }, false)
  if (LanguageManager.getLanguageTag() !== 'el') return writeParts(time, { month: 'long' })
  // without a year beside it, a Greek month would come as "of December"
  const named = writeParts(time, { month: 'long' }, true)
  return dayjs(time).isSame(dayjs(), 'year') ? named.replace(/\s\d+$/, '') : named
}

const nearDays = { '-1': 'DAY_YESTERDAY', '0': 'DAY_TODAY', '1': 'DAY_TOMORROW' } as const
/** "Today", "Tomorrow", "Thu 24 Dec" */
export function writeDay(time: ConfigType): string {
  const distance = dayjs(time).startOf('day').diff(startOfToday(), 'day', true) // a day may have 23 hours
  const near = nearDays[String(Math.round(distance)) as keyof typeof nearDays]
  return near ? I18n.t(near) : writeParts(time, { weekday: 'short', day: 'numeric', month: 'short' })
}
/** What the current language writes between a day and a time. */
function getComma(): string {
  const language = I18n.getCurrentLang()
  if (language === 'ar') return '،'
  return /^(ja|ko|th|zh)/.test(language) ? '' : ','
}
/** "Today, 07:05", from both parts. */
export const joinMoment = (day: string, time: string): string => `${day}${getComma()} ${time}`
/** "Today, 07:05" */
export const writeMoment = (time: ConfigType): string =>
  dayjs(time).isValid() ? joinMoment(writeDay(time), writeTime(time)) : noTime

/** "1 h 30 min", "1.5 s"; 0 is "0 min". */
export function writeLength(seconds: number): string {
  const parts = [
    [Math.floor(seconds / 3600), 'HOUR'],
    [Math.floor((seconds % 3600) / 60), 'MINUTE'],
    [Math.round((seconds % 60) * 1000) / 1000, 'INCHING_SETTING_SECOND'],
  ] as const
  const shown = parts.filter(([count]) => count > 0)
  return (shown.length ? shown : [parts[1]]).map(([count, unit]) => `${writeNumber(count)} ${I18n.t(unit)}`).join(' ')
}

/** Languages that write the units of electricity and radio in their own letters. */
const ownUnits: Record<string, Record<string, string>> = {
  ru: { kWh: 'кВт·ч', kW: 'кВт', W: 'Вт', V: 'В', A: 'А', VA: 'В·А', Var: 'вар', Hz: 'Гц', GHz: 'ГГц' },
  uk: { kWh: 'кВт·год', kW: 'кВт', W: 'Вт', V: 'В', A: 'А', VA: 'В·А', Var: 'вар', Hz: 'Гц', GHz: 'ГГц' },
}
/** "kWh" as the language writes it. */
export const writeUnit = (unit: string): string => ownUnits[I18n.getCurrentLang()]?.[unit] ?? unit

/** "21.5 ℃", "45%", and "--" without a reading. Figures and units keep this order in every language. */
export function writeReading(value: number | string | null | undefined, unit: string): string {
  if (value === undefined || value === null || value === '' || Number.isNaN(value)) return '--'
  const text =
    unit === '%' ? writePercent(value) : `${writeNumber(value)}${/^[%％]/.test(unit) ? '' : ' '}${writeUnit(unit)}`
  return I18n.isRTL() ? `\u2066${text}\u2069` : text
}

/** "Hall, Kitchen and Porch" */
export function writeList(names: readonly string[]): string {
  if (names.length < 2) return names[0] ?? ''
  return joinTwo('LIST_AND', joinList(names.slice(0, -1)), names.at(-1)!)
}
