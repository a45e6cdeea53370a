import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { toList, toRecord, toText } from '../../../core/util/outside'
import { putTags } from '../../../things/changes/changeTag'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import { readItem } from '../../../things/changes/readItem'
import { type Stored, stored } from '../../../things/changes/stored'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { refusePlan } from '../../../things/timers/PlanPage'
import { checkStarts, mergeWeek, readDay, type Time, toTimes, type Week } from '../programs/dayProgram'
import { type DayId, dayIds } from '../programs/days'
import { maxNodes, type ScheduleMap, toNode, writeTimes } from './model'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

/** The pictures of each day's times, in their order. */
type IconIds = Partial<Record<DayId, readonly string[]>>
export const getIconIds = (week: Week): IconIds =>
  Object.fromEntries(Object.entries(week).map(([day, times]) => [day, times.map(({ iconId = '' }) => iconId)]))

/** The pictures of a valve's schedule, which are stored in one of its tags. */
const iconsOf = (thing: Thing, tell?: (failure: Result) => void): Stored<IconIds> =>
  stored<IconIds>({
    key: `scheduleIconIds of ${thing.deviceid}`,
    getKnown: () => toCurrent(thing).tags.scheduleIconIds,
    read: async () => toRecord((await readItem(thing, 'tags.scheduleIconIds'))['tags'].scheduleIconIds),
    write: (scheduleIconIds) => putTags(thing, { scheduleIconIds }),
    show: (scheduleIconIds) => toCurrent(thing).tags.setScheduleIconIds(scheduleIconIds),
    tell,
  })
/** Saves the pictures of a week. A failure is shown only if the user has changed nothing else. */
export function saveIcons(thing: Thing, iconIds: IconIds, isOnlyChange = false): Promise<boolean> {
  const logFailure = ({ error }: Result) => LogUtil.warn('SmartSchedulerScreen ', 'pictures ', error)
  return iconsOf(thing, isOnlyChange ? undefined : logFailure).change((fresh) => ({ ...fresh, ...iconIds }))
}

const getState = (thing: Thing) => stateOf(toCurrent(thing), THERMOSTAT_7017_PROTOCOL)

/** A day as the valve has reported it. A missing day is empty once the valve has reported its state; before, it isn't known. */
const getDay = (state: THERMOSTAT_7017_PROTOCOL | undefined, day: DayId): string | undefined =>
  state?.[day] ?? (state?.workMode === undefined ? undefined : '')

/** The schedule that the valve has reported, with the pictures from its tag. */
function readWeek(thing: Thing): Week {
  const state = getState(thing)
  const icons = toRecord(thing.tags.scheduleIconIds)
  return Object.fromEntries(
    dayIds.flatMap((day) => {
      const slots = readDay(getDay(state, day))
      const toPictured = (time: Time, index: number): Time => ({
        ...time,
        iconId: toText(toList(icons[day])[index]) || undefined,
      })
      return slots ? [[day, toTimes(slots).map(toPictured)]] : []
    }),
  )
}

/**
 * Sends a changed week. A valve needs all days, so unchanged ones are sent as it reported them, also unreadable ones. Only days
 * that aren't known are left out, as they would be erased.
 */
async function send(thing: Thing, { scheduleIconIds, ...days }: Params): Promise<boolean> {
  const state = getState(thing)
  const before = getIconIds(readWeek(thing))
  const all = dayIds.map((day) => [day, getDay(state, day)] as const)
  const reported = Object.fromEntries(all.filter(([, text]) => text !== undefined))
  const isNew = Object.keys(days).length > 0
  if (isNew && !(await sendSetting(thing, { ...reported, ...days }, quietOptions))) return false
  const icons = Object.entries(scheduleIconIds as IconIds).filter(([day, ids]) => !isSame(ids, before[day as DayId]))
  if (!icons.length) return true
  const saving = saveIcons(thing, Object.fromEntries(icons), !isNew)
  return isNew || saving
}

/** The weekly schedule of a valve, with its pictures. */
export function weekOf(thing: Thing): Stored<Week> {
  const week = paramsOf<Week>(
    thing,
    dayIds,
    readWeek,
    (week) => ({
      ...Object.fromEntries(
        Object.entries(week).map(([day, times]) => [day, writeTimes(times, getState(thing)?.[day as DayId])]),
      ),
      scheduleIconIds: getIconIds(week),
    }),
    {
      check: (next, fresh) =>
        refusePlan(thing) ??
        (dayIds.some((day) => (next[day]?.length ?? 0) > Math.max(maxNodes, fresh[day]?.length ?? 0))
          ? 'SCHEDULE_FULL'
          : checkStarts(next, fresh)),
      send,
    },
  )
  return { ...week, merge: mergeWeek, refresh: iconsOf(thing).refresh } // the valve reports its times, but no pictures
}

/** The whole week, to copy it to other valves; undefined while a day is missing, because they would lose that day. */
export const getWholeWeek = (week: Week): ScheduleMap | undefined =>
  dayIds.every((day) => week[day])
    ? (Object.fromEntries(dayIds.map((day) => [day, week[day]!.map(toNode)])) as ScheduleMap)
    : undefined
