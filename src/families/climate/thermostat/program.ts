import type { TextKey } from '../../../core/texts/I18n'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { commandThing } from '../../../things/command/commandThing'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { refusePlan } from '../../../things/timers/PlanPage'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import type { DayId } from '../programs/days'
import {
  type Day,
  findTime,
  isTaken,
  putTime,
  readDay,
  removeTime,
  type Time,
  toSlots,
  toTimes,
  writeDay,
} from '../programs/dayProgram'
import type { Program } from '../programs/ProgramPage'
import { getThermostat, wsTimeOut } from './kinds'
import { THERMOSTAT_PROTOCOL } from './protocol'

/** The state object of a thermostat with Wi-Fi; undefined for those behind a hub. */
const getWifi = (thing: Thing) => stateOf(toCurrent(thing), THERMOSTAT_PROTOCOL)
const getSlots = (thing: Thing, day: DayId) => readDay(getThermostat(toCurrent(thing))?.[day])

const send = (thing: Thing, params: Params): Promise<boolean> =>
  commandThing(toCurrent(thing), params, { wsTimeOut: getWifi(thing) ? undefined : wsTimeOut })
/** Covers the page until all thermostats have answered. If that takes long, the user may go on. */
function cover<T>(answers: Promise<T>): Promise<T> {
  void LoadingUtil.during(answers)
  return answers
}

/** One day as the device stores it; undefined for a day that it hasn't reported. A deleted time leaves its slot free. */
const dayOf = (thing: Thing, day: DayId): Stored<Day | undefined> =>
  paramsOf(
    thing,
    [day],
    () => {
      const slots = getSlots(thing, day)
      return slots && toTimes(slots)
    },
    (times) => ({ [day]: writeDay(toSlots(times, getSlots(thing, day) ?? [], true)) }),
    { send, check: () => refusePlan(thing) },
  )

/** Changes a day, or says why that isn't possible. */
interface Edit {
  edit(fresh: Day): Day
  refuse(fresh: Day): TextKey | undefined
}

/** The thermostats that get a change: of a group all members, because each stores its own schedule. */
const findThermostats = (thing: Thing): readonly Thing[] =>
  thing.groupThing ? (toCurrent(thing) as GroupEntity).deviceList : [thing]

/** The weekly schedule of a thermostat or a group. Each change is sent at once. */
export function createProgram(thing: Thing): Program {
  const hasWifi = Boolean(getWifi(thing))
  const readTimes = (day: DayId) => dayOf(thing, day).getKnown()
  /** Changes a day in all thermostats; true when all have accepted. Some of a group may lack the old time. */
  const changeAll = async (day: DayId, old: Time | undefined, toEdit: (old?: Time) => Edit) => {
    const answers = findThermostats(thing).map((thermostat) => {
      const hasOld = !thing.groupThing || findTime(dayOf(thermostat, day).getKnown() ?? [], old)
      const { edit, refuse } = toEdit(hasOld ? old : undefined)
      return dayOf(thermostat, day).change(edit, refuse)
    })
    return (await cover(Promise.all(answers))).every(Boolean)
  }
  return {
    mayAdd: (day) => hasWifi || (getSlots(thing, day)?.length ?? 0) > (readTimes(day)?.length ?? 0),
    isFahrenheit: () => getWifi(thing)?.tempScale === 'f',
    getTimes: readTimes,
    put(day, next, opened) {
      // another time with this start is replaced if the page shows it; in a group always, as the page shows only one room's times
      const mayReplace = hasWifi && (thing.groupThing || isTaken(readTimes(day) ?? [], next, opened))
      return changeAll(day, opened, (old) => ({
        edit: (fresh) => putTime(fresh, next, old),
        refuse(fresh) {
          const isThere = fresh.some(({ start, target }) => start === next.start && target === next.target)
          if (isThere && !findTime(fresh, old)) return undefined // the device's answer was lost: nothing is left to send
          if (old && !findTime(fresh, old)) return 'AUTO_CTL_CHANGED'
          if (isTaken(fresh, next, old) && !mayReplace) return 'SCHEDULE_SAME_TIME'
          return !hasWifi && !old && fresh.length >= getSlots(thing, day)!.length ? 'CAN_ADD_LIMIT' : undefined
        },
      }))
    },
    remove: (day, old) =>
      changeAll(day, old, () => ({ edit: (fresh) => removeTime(fresh, old), refuse: () => undefined })),
    ...(hasWifi && {
      onShow(day: DayId) {
        // of a group, only the rooms that can be reached
        const thermostats = thing.groupThing ? (toCurrent(thing) as GroupEntity).countedMembers : [thing]
        const unknown = thermostats.filter((thermostat) => !getSlots(thermostat, day))
        if (unknown.length) void cover(Promise.all(unknown.map((thermostat) => send(thermostat, { getProgram: day }))))
      },
    }),
  }
}
