import { I18n, writeNumber } from '../../core/texts/I18n'
import { TimeUtil } from '../../core/util/TimeUtil'
import { writeClock, writeDay, writeLength, writeTime } from '../../core/util/words'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from '../timers/DateTimeInfo'
import { SCENE_SUN_INFO_TYPE, type SceneSunType } from './SceneSunInfo'

// Times of scenes in the user's language.

/** Writes days of the week, where 1 is Sunday: "Mon, Tue". */
export const createWeeksStr = (days: readonly number[] = []): string => TimeUtil.describeDays(days)

/** Writes when a scene starts that follows the sun: "30 min before sunset". */
export function getSunDescText(type: SceneSunType, offsetMinutes = 0): string {
  const event = type === SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE ? 'SUNRISE' : 'SUNSET'
  if (!offsetMinutes) return I18n.t(`SCENE_${event}`)
  const span = writeLength(Math.abs(offsetMinutes) * 60)
  return I18n.t(`SCENE_${offsetMinutes < 0 ? 'BEFORE' : 'AFTER'}_${event}`, { span })
}

/** Writes when a scene starts that follows the clock: "Every day at 18:00". */
export function describeTime(info: DateTimeInfo): string {
  const { type, oneShotTimestamp, specifyDateTimestamp, dayOfWeek } = info
  if (type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK)
    return I18n.t('SCENE_DAYS_AT', {
      days: createWeeksStr(dayOfWeek.days),
      time: writeClock(dayOfWeek.hour, dayOfWeek.minute),
    })
  const isDate = type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_SPECIFY_DATE
  const moment = isDate ? specifyDateTimestamp : oneShotTimestamp
  return I18n.t('SCENE_DAYS_AT', { days: writeDay(moment), time: writeTime(moment) })
}

/** "1 h 2 min 5 s". The text has marks such as "%h"; some languages write them as "h%". */
export function describeDelay(seconds: number): string {
  const hours = Math.trunc(seconds / 3600)
  const parts = [hours, Math.trunc((seconds - 3600 * hours) / 60), seconds % 60]
  const text = I18n.t('HOUR_TYPE_DELAY_TIME_DESC')
  const marks = [/%h|h%/, /%m|m%/, /%s|s%/]
  return marks.reduce((all, mark, index) => all.replace(mark, writeNumber(parts[index]!)), text)
}
