import { startOfMinute } from '../../../../core/util/today'
import { I18n } from '../../../../core/texts/I18n'
import { toNumber, toNumbers } from '../../../../core/util/outside'
import { SceneEffectiveDateTime } from '../../../../things/scenes/SceneEffectiveDateTime'
import { createWeeksStr } from '../../../../things/scenes/sceneWords'
import type { Params } from '../../../../things/templates/template'
import { coversMoment, dayLength, toSpans, type WeekHours, weekLength } from '../../switchPanel/periods'
import { type AutoPlan, getPlans, TempControlTriggerType, type Thermostat } from './record'

const everyDay = [1, 2, 3, 4, 5, 6, 7]

/** When a plan is in force, in the form of scenes. */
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
/** The hours of a plan by the phone's clock. */
export const readWindow = (plan: AutoPlan): SceneEffectiveDateTime =>
  SceneEffectiveDateTime.createFromServer(transAutoPlanToSceneEffectiveTime(plan))!
/** The fields of a plan for these hours. */
export const writeWindow = ({ type, weeks, startTime, stopTime, zone }: SceneEffectiveDateTime) => ({
  dayOfWeeks: [...weeks],
  startTime: { hour: startTime.startHour, minute: startTime.startMin },
  endTime: { hour: stopTime.endHour, minute: stopTime.endMin },
  allDay: type === 'any',
  zone,
})
/** Reads a plan from the hours and the target of its scenes. */
export const readPlan = (id: string, temperature: number, range: Params = {}): AutoPlan => ({
  id,
  temperature: toNumber(temperature),
  dayOfWeeks: toNumbers(range['week'] ?? everyDay),
  startTime: { hour: range['startHour'] ?? 0, minute: range['startMin'] ?? 0 },
  endTime: { hour: range['endHour'] ?? 0, minute: range['endMin'] ?? 0 },
  allDay: range['optTime'] === 'any',
  zone: range['zone'],
})

/** Converts the hours of a plan into the form of a wall switch's periods. */
export const toHours = (window: SceneEffectiveDateTime): WeekHours => ({
  week: [...window.weeks],
  allDay: window.type === 'any',
  from: window.getStartTimeStr(),
  to: window.getEndTimeStr(),
})

/** The last minute of a plan and the days on which it ends; undefined if it never ends. */
export function findLastMinute(window: SceneEffectiveDateTime) {
  const spans = toSpans(toHours(window))
  const ends = spans.map(({ start, length }) => (start + length) % weekLength)
  const last = ends.filter((end) => !spans.some(({ start }) => start === end)).map((end) => (end || weekLength) - 1)
  const [first] = last
  if (first === undefined) return undefined
  return {
    days: last.map((minute) => Math.floor(minute / dayLength) + 1),
    hour: Math.floor((first % dayLength) / 60),
    minute: first % 60,
  }
}

/** The target of the plan in force, in °C. Plans for some hours come before those for whole days. */
export function getAutoTargetTemp(plans: readonly AutoPlan[], at = new Date(startOfMinute())): number | undefined {
  const inForce = plans.filter((plan) => coversMoment(toHours(readWindow(plan)), at))
  const winner = inForce.find(({ allDay }) => !allDay) ?? inForce[0]
  return winner?.temperature
}
const isAuto = ({ triggerType }: Thermostat): boolean => triggerType === TempControlTriggerType.TempControlTypeAuto
/** The target in °C, set by hand or by a plan; undefined while no plan is in force, or no target is set. */
export const getTarget = (thermostat: Thermostat): number | undefined =>
  isAuto(thermostat) ? getAutoTargetTemp(getPlans(thermostat)) : thermostat.manualTemplate
/** Whether the thermostat heats or cools at this moment if it is on: by hand always, else while a plan is in force. */
export const isInForce = (thermostat: Thermostat): boolean =>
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
