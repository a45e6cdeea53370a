import { startOfMinute } from '../../../../core/util/today'
import { I18n } from '../../../../core/texts/I18n'
import { toNumber, toNumbers } from '../../../../core/util/outside'
import { SceneEffectiveDateTime } from '../../../../things/scenes/SceneEffectiveDateTime'
import { createWeeksStr } from '../../../../things/scenes/sceneWords'
import type { Params } from '../../../../things/templates/template'
import { type AutoPlan, getPlans, TempControlTriggerType, type Thermostat } from './record'

const everyDay = [1, 2, 3, 4, 5, 6, 7]

/** When a plan holds, as its scenes have it. */
export const transAutoPlanToSceneEffectiveTime = ({
  dayOfWeeks,
  startTime,
  endTime,
  allDay,
  zone,
}: AutoPlan): Params => ({
  optTime: allDay ? 'any' : 'range',
  startHour: startTime?.hour ?? 0,
  startMin: startTime?.minute ?? 0,
  endHour: endTime?.hour ?? 0,
  endMin: endTime?.minute ?? 0,
  week: dayOfWeeks?.length ? dayOfWeeks : everyDay,
  zone,
})
/** The same by the phone's clock. */
export const readWindow = (plan: AutoPlan): SceneEffectiveDateTime =>
  SceneEffectiveDateTime.createFromServer(transAutoPlanToSceneEffectiveTime(plan))!
export const writeWindow = ({ type, weeks, startTime, stopTime, zone }: SceneEffectiveDateTime) => ({
  dayOfWeeks: [...weeks],
  startTime: { hour: startTime.startHour, minute: startTime.startMin },
  endTime: { hour: stopTime.endHour, minute: stopTime.endMin },
  allDay: type === 'any',
  zone,
})
/** A plan as its scenes tell it. */
export const readPlan = (id: string, temperature: number, range: Params = {}): AutoPlan => ({
  id,
  temperature: toNumber(temperature),
  dayOfWeeks: toNumbers(range['week'] ?? everyDay),
  startTime: { hour: range['startHour'] ?? 0, minute: range['startMin'] ?? 0 },
  endTime: { hour: range['endHour'] ?? 0, minute: range['endMin'] ?? 0 },
  allDay: range['optTime'] === 'any',
  zone: range['zone'],
})

const dayLength = 24 * 60
const getNextDay = (day: number): number => (day % 7) + 1
/** The last minute of a window, on the days on which it ends; nothing where another day goes on with it. */
export function findLastMinute({ type, weeks, startTime, stopTime }: SceneEffectiveDateTime) {
  const isRange = type === 'range'
  const start = isRange ? startTime.startHour * 60 + startTime.startMin : 0
  const end = isRange ? stopTime.endHour * 60 + stopTime.endMin : 0
  const last = end - 1 + (end <= start ? dayLength : 0)
  const begins = weeks.filter((day) => start !== end || !weeks.includes(getNextDay(day)))
  const days = last < dayLength ? begins : begins.map(getNextDay)
  return days.length ? { days, hour: Math.floor((last % dayLength) / 60), minute: last % 60 } : undefined
}

/** Both ends count. What runs past midnight belongs to the day on which it began. */
function holds(plan: AutoPlan, at: Date): boolean {
  const { weeks, startTime, stopTime } = readWindow(plan)
  const today = at.getDay() + 1
  const isOn = (day: number) => weeks.includes(day)
  if (plan.allDay) return isOn(today)
  const minutes = at.getHours() * 60 + at.getMinutes()
  const start = startTime.startHour * 60 + startTime.startMin
  const end = stopTime.endHour * 60 + stopTime.endMin
  if (start < end) return isOn(today) && minutes >= start && minutes <= end
  return (isOn(today) && minutes >= start) || (isOn(today === 1 ? 7 : today - 1) && minutes <= end)
}

/** In °C, of the plan in force; nothing without one. Times of the day come before whole days. */
export function getAutoTargetTemp(plans: readonly AutoPlan[], at = new Date(startOfMinute())): number | undefined {
  const held = plans.filter((plan) => holds(plan, at))
  const winner = held.find(({ allDay }) => !allDay) ?? held[0]
  return winner?.temperature
}
const isAuto = ({ triggerType }: Thermostat): boolean => triggerType === TempControlTriggerType.TempControlTypeAuto
/** In °C, by hand or by plan; nothing while nobody wants one, or none is known. */
export const getTarget = (thermostat: Thermostat): number | undefined =>
  isAuto(thermostat) ? getAutoTargetTemp(getPlans(thermostat)) : thermostat.manualTemplate
/** Whether its scenes may switch at this moment, if it is on. */
export const holdsNow = (thermostat: Thermostat): boolean =>
  !isAuto(thermostat) || getAutoTargetTemp(getPlans(thermostat)) !== undefined

export function getAutoPlanTimeDesc(plan: AutoPlan): { timeDec: string; weekDesc: string } {
  const window = readWindow(plan)
  const ends = [window.getStartTimeStr(), window.getEndTimeStr()]
  const isWholeDay = plan.allDay || ends.every((end) => end === '00:00')
  return {
    timeDec: isWholeDay ? I18n.t('SCENE_TIME_ALL_DAY') : window.getDescStr(),
    weekDesc: createWeeksStr(window.weeks),
  }
}
