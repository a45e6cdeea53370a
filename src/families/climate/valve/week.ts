import { LogUtil } from '../../../core/log/LogUtil'
import { toList, toRecord } from '../../../core/util/outside'
import { putTags } from '../../../things/changes/changeTag'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import { readItem } from '../../../things/changes/readItem'
import { type Stored, stored } from '../../../things/changes/stored'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { refusePlan } from '../../../things/timers/PlanPage'
import { checkStarts, mergeWeek, readDay, type Time, toTimes, type Week } from '../programs/dayProgram'
import { type DayId, dayIds } from '../programs/days'
import { mostNodes, type ScheduleMap, toNode, writeTimes } from './model'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

/** For each day the pictures of its times, in their order. */
type IconIds = Partial<Record<DayId, readonly string[]>>
export const getIconIds = (week: Week): IconIds =>
  Object.fromEntries(Object.entries(week).map(([day, times]) => [day, times.map(({ iconId = '' }) => iconId)]))

/**
 * The pictures stand in a tag of the valve. Without them its week still holds, so a failure is told only if it `isAsked`.
 */
export function saveIcons(thing: Thing, iconIds: IconIds, isAsked = false): Promise<boolean> {
  const current = () => toCurrent(thing)
  return stored<IconIds>({
    key: `scheduleIconIds of ${thing.deviceid}`,
    known: () => current().tags.scheduleIconIds,
    read: async () => toRecord((await readItem(thing, 'tags.scheduleIconIds'))['tags'].scheduleIconIds),
    write: (scheduleIconIds) => putTags(thing, { scheduleIconIds }),
    show: (scheduleIconIds) => current().tags.setScheduleIconIds(scheduleIconIds),
    tell: isAsked ? undefined : ({ error }) => LogUtil.warn('SmartSchedulerScreen ', 'pictures ', error),
  }).change((fresh) => ({ ...fresh, ...iconIds }))
}

const getState = (thing: Thing) => stateOf(toCurrent(thing), THERMOSTAT_7017_PROTOCOL)

function readWeek(thing: Thing): Week {
  const state = getState(thing)
  const icons = toRecord(thing.tags.scheduleIconIds)
  return Object.fromEntries(
    dayIds.flatMap((day) => {
      const places = readDay(state?.[day])
      const toPictured = (time: Time, place: number): Time => ({
        ...time,
        iconId: toList<string>(icons[day])[place] || undefined,
      })
      return places ? [[day, toTimes(places).map(toPictured)]] : []
    }),
  )
}

/** A valve takes its week as a whole: days without a change go back as they came, also unreadable ones. */
async function send(thing: Thing, { scheduleIconIds, ...days }: Params): Promise<boolean> {
  const state = getState(thing)
  const told = Object.fromEntries(dayIds.flatMap((day) => (state?.[day] === undefined ? [] : [[day, state[day]]])))
  const isNew = Object.keys(days).length > 0
  if (isNew && !(await sendSetting(thing, { ...told, ...days }, { isQuiet: true, onSuccess: () => undefined })))
    return false
  const before = toRecord(thing.tags.scheduleIconIds)
  const icons = Object.entries(scheduleIconIds as IconIds).filter(([day, ids]) => !isSame(ids, before[day]))
  if (!icons.length) return true
  const saving = saveIcons(thing, Object.fromEntries(icons), !isNew)
  return isNew || saving
}

/** The week of a valve, with its pictures. */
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
        (dayIds.some((day) => (next[day]?.length ?? 0) > Math.max(mostNodes, fresh[day]?.length ?? 0))
          ? 'SCHEDULE_FULL'
          : checkStarts(next, fresh)),
      send,
    },
  )
  return { ...week, merge: mergeWeek }
}

/** The whole week, to copy it to other valves; undefined while a day is missing, because they would lose that day. */
export const getMap = (week: Week): ScheduleMap | undefined =>
  dayIds.every((day) => week[day])
    ? (Object.fromEntries(dayIds.map((day) => [day, week[day]!.map(toNode)])) as ScheduleMap)
    : undefined
