import dayjs from 'dayjs'
import { writeClock } from '../../../core/util/words'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { type EffectiveTime, fromWindow, overlap } from '../../../things/timers/window'

// The cloud runs no scene that starts outside its active times, and says nothing. Each of the two moves by itself.

const minutesOfDay = 24 * 60
/** The minute at which it starts, on each of its days. */
function getStarts({ type, oneShotTimestamp, dayOfWeek }: DateTimeInfo): EffectiveTime[] {
  const isWeekly = type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK
  const once = dayjs(oneShotTimestamp)
  const { hour, minute } = isWeekly ? dayOfWeek : { hour: once.hour(), minute: once.minute() }
  const days = isWeekly ? dayOfWeek.days.map((day) => Number(day) - 1) : [once.day()]
  const end = (hour * 60 + minute + 1) % minutesOfDay
  const [from, to] = [writeClock(hour, minute), writeClock(Math.floor(end / 60), end % 60)]
  return days.map((day) => ({ spanType: 'range', days: [day], from, to }))
}
/** Where the sun decides, nobody knows. */
const mayCover = (window: SceneEffectiveDateTime, start: EffectiveTime): boolean =>
  !['any', 'range'].includes(window.type) || overlap(start, fromWindow(window))

/** Scenes of which some start does nothing. */
export const findSilent = (ids: readonly string[]): string[] =>
  SceneStore.sceneList
    .filter(({ id, condition }) => {
      const { triggers = [], effectiveDateTimes: windows = [] } = condition ?? {}
      const starts = triggers.flatMap(({ timeInfo }) => (timeInfo ? getStarts(timeInfo) : []))
      const isHeard = (start: EffectiveTime) => windows.some((window) => mayCover(window, start))
      return ids.includes(id!) && windows.length > 0 && !starts.every(isHeard)
    })
    .map(({ id }) => id!)
