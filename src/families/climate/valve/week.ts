import { LogUtil } from '../../../core/log/LogUtil'
import { toList, toRecord } from '../../../core/util/outside'
import { putTags } from '../../../things/changes/changeTag'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf, readItem } from '../../../things/changes/ofThing'
import { type Stored, stored } from '../../../things/changes/stored'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { type DayId, dayIds } from '../programs/days'
import { mostNodes, type ScheduleMap, type ScheduleNode, sortNodes, toMinutes, writeNodes } from './model'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'

/** Its time tells a node from the others of its day. */
interface Entry extends ScheduleNode {
  id: number
}
/** Days that the valve hasn't told, or that nobody can read, are missing. */
export type Week = Partial<Record<DayId, readonly Entry[]>>
export const toDay = (nodes: readonly ScheduleNode[]): readonly Entry[] =>
  sortNodes(nodes).map((node) => ({ ...node, id: toMinutes(node) }))

/** For each day the pictures of its nodes, in their order. */
type IconIds = Partial<Record<DayId, readonly string[]>>
export const getIconIds = (week: Week): IconIds =>
  Object.fromEntries(Object.entries(week).map(([day, nodes]) => [day, nodes.map(({ iconId = '' }) => iconId)]))

/** The pictures are kept beside a valve. Without them its week still holds, so a failure is only noted. */
export async function saveIcons(thing: Thing, iconIds: IconIds): Promise<void> {
  const current = () => findCurrent(thing) ?? thing
  await stored<IconIds>({
    key: `scheduleIconIds of ${thing.deviceid}`,
    known: () => current().tags.scheduleIconIds,
    read: async () => toRecord((await readItem(thing))['tags']?.scheduleIconIds),
    write: (scheduleIconIds) => putTags(thing, { scheduleIconIds }),
    keep: (scheduleIconIds) => current().tags.setScheduleIconIds(scheduleIconIds),
    tell: ({ error }) => LogUtil.warn('SmartSchedulerScreen ', 'pictures ', error),
  }).change((fresh) => ({ ...fresh, ...iconIds }))
}

const getProtocol = (thing: Thing) => (findCurrent(thing) ?? thing).protocol as THERMOSTAT_7017_PROTOCOL

function readWeek({ tags }: Thing, protocol: THERMOSTAT_7017_PROTOCOL): Week {
  const icons = toRecord(tags.scheduleIconIds)
  const readDay = (day: DayId) =>
    protocol
      .stringToSchedule(protocol[day])
      ?.map((node, place) => ({ ...node, iconId: toList<string>(icons[day])[place] || undefined }))
  return Object.fromEntries(
    dayIds.flatMap((day) => {
      const nodes = readDay(day)
      return nodes ? [[day, toDay(nodes)]] : []
    }),
  )
}

/** A valve takes its week as a whole: what nobody has changed goes back as it came, also what nobody can read. */
async function send(thing: Thing, { scheduleIconIds, ...days }: Params): Promise<boolean> {
  const protocol = getProtocol(thing)
  const told = Object.fromEntries(dayIds.flatMap((day) => (protocol[day] === undefined ? [] : [[day, protocol[day]]])))
  const isNew = Object.keys(days).length > 0
  if (isNew && !(await sendSetting(thing, { ...told, ...days }, { isQuiet: true, onSuccess: () => undefined })))
    return false
  const before = toRecord(thing.tags.scheduleIconIds)
  const icons = Object.entries(scheduleIconIds as IconIds).filter(([day, ids]) => !isSame(ids, before[day]))
  if (icons.length) void saveIcons(thing, Object.fromEntries(icons))
  return true
}

/** The week of a valve, with its pictures. */
export const weekOf = (thing: Thing): Stored<Week> =>
  paramsOf<Week>(
    thing,
    dayIds,
    (now) => readWeek(now, getProtocol(now)),
    (week) => ({
      ...Object.fromEntries(Object.entries(week).map(([day, nodes]) => [day, writeNodes(nodes)])),
      scheduleIconIds: getIconIds(week),
    }),
    {
      check: (next, fresh) =>
        dayIds.some((day) => (next[day]?.length ?? 0) > Math.max(mostNodes, fresh[day]?.length ?? 0))
          ? 'SCHEDULE_FULL'
          : undefined,
      send,
    },
  )

/** All of it; nothing while a day is missing, as another valve would lose that one. */
export const getMap = (week: Week): ScheduleMap | undefined =>
  dayIds.every((day) => week[day])
    ? (Object.fromEntries(dayIds.map((day) => [day, week[day]!.map(({ id: _, ...node }) => node)])) as ScheduleMap)
    : undefined
