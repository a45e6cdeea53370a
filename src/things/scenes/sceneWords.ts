import dayjs from 'dayjs'
import { I18n } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { TimeUtil } from '../../core/util/TimeUtil'
import { writeLength } from '../../core/util/words'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from '../timers/DateTimeInfo'
import { SCENE_SUN_INFO_TYPE, type SceneSunType } from './SceneSunInfo'

// What scenes say of times, in the user's language.

const two = (value: number) => String(value).padStart(2, '0')
export const formatClock = (hour: number, minute: number): string => `${two(hour)}:${two(minute)}`

/** "Fri, 12 Dec 2025", with the figures that times are written in. */
const dateParts = {
  weekday: 'short',
  day: 'numeric',
  month: 'short',
  year: 'numeric',
  numberingSystem: 'latn',
} as const
export const formatDate = (time: number): string =>
  new Intl.DateTimeFormat(LanguageManager.getLanguageTag(), dateParts).format(time)

const workdays = '2,3,4,5,6'
const weekend = '1,7'

/** Days of the week, 1 is Sunday. */
export function createWeeksStr(days: readonly number[] = []): string {
  const sorted = [...days].map(Number).sort((a, b) => a - b)
  if (sorted.length === 7) return I18n.t('EVERY_DAY')
  if (String(sorted) === workdays) return I18n.t('SCENE_WORKDAYS')
  if (String(sorted) === weekend) return I18n.t('SCENE_WEEKEND')
  return sorted.map((day) => TimeUtil.getWeekName(day - 1)).join(LanguageManager.IsChinese() ? '、' : ', ')
}

/** "30 min before sunset" */
export function getSunDescText(type: SceneSunType, offsetMinutes = 0): string {
  const event = type === SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE ? 'SUNRISE' : 'SUNSET'
  if (!offsetMinutes) return I18n.t(`SCENE_${event}`)
  const span = writeLength(Math.abs(offsetMinutes) * 60)
  return I18n.t(`SCENE_${offsetMinutes < 0 ? 'BEFORE' : 'AFTER'}_${event}`, { span })
}

/** "Every day at 18:00" */
export function describeTime(info: DateTimeInfo): string {
  const { type, oneShotTimestamp, specifyDateTimestamp, dayOfWeek } = info
  if (type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK)
    return I18n.t('SCENE_DAYS_AT', {
      days: createWeeksStr(dayOfWeek.days),
      time: formatClock(dayOfWeek.hour, dayOfWeek.minute),
    })
  const isDate = type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_SPECIFY_DATE
  const moment = dayjs(isDate ? specifyDateTimestamp : oneShotTimestamp)
  return I18n.t('SCENE_DAYS_AT', { days: formatDate(moment.valueOf()), time: moment.format('HH:mm') })
}

/** A pause. Some texts that are read from right to left mark its places the other way round. */
export function describeDelay(seconds: number): string {
  const hours = Math.trunc(seconds / 3600)
  const parts = [hours, Math.trunc((seconds - 3600 * hours) / 60), seconds % 60]
  const text = I18n.t('HOUR_TYPE_DELAY_TIME_DESC')
  const marks = [/%h|h%/, /%m|m%/, /%s|s%/]
  return marks.reduce((all, mark, index) => all.replace(mark, String(parts[index])), text)
}
