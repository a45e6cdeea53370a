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
  OpenDays,
  putTime,
  readDay,
  removeTime,
  type Time,
  toPlaces,
  toTimes,
  writeDay,
} from '../programs/dayProgram'
import type { Program } from '../programs/ProgramPage'
import { getThermostat, wsTimeOut } from './kinds'
import { THERMOSTAT_PROTOCOL } from './protocol'

const getWifi = (thing: Thing) => stateOf(toCurrent(thing), THERMOSTAT_PROTOCOL)
const getPlaces = (thing: Thing, day: DayId) => readDay(getThermostat(toCurrent(thing))?.[day])

function send(thing: Thing, params: Params): Promise<boolean> {
  void LoadingUtil.loading()
  const options = { wsTimeOut: getWifi(thing) ? undefined : wsTimeOut }
  return commandThing(toCurrent(thing), params, options).finally(() => LoadingUtil.hiddenLoading())
}

/** One day as the device keeps it; nothing for a day that it hasn't told. What is deleted leaves its place. */
const dayOf = (thing: Thing, day: DayId, open?: OpenDays): Stored<Day | undefined> =>
  paramsOf(
    thing,
    [day],
    () => {
      const places = getPlaces(thing, day)
      const times = places && toTimes(places)
      return times && (open?.follow(day, times) ?? times)
    },
    (times) => ({ [day]: writeDay(toPlaces(times, getPlaces(thing, day) ?? [], true)) }),
    { send, check: () => refusePlan(thing) },
  )

interface Edit {
  thing: Thing
  day: DayId
  open: OpenDays | undefined
  edit(fresh: Day): Day
  refuse(fresh: Day): TextKey | undefined
}
/** Who comes later has the last word: a phone that mended its own change would undo somebody's wish. */
const changeDay = ({ thing, day, open, edit, refuse }: Edit): Promise<boolean> =>
  dayOf(thing, day, open).change(edit, refuse)

/** Each room of a group has a day of its own, and gets the change alone. */
const getRooms = (thing: Thing): readonly Thing[] =>
  thing.groupThing ? (toCurrent(thing) as GroupEntity).deviceList : [thing]

/** Each change goes out at once. */
export function createProgram(thing: Thing): Program {
  const hasWifi = Boolean(getWifi(thing))
  // rooms of a group have the start of a time in common, and nothing else
  const open = thing.groupThing ? undefined : new OpenDays()
  const read = (day: DayId) => dayOf(thing, day, open).known()
  /** True when all rooms have it. Not every room need have the old time. */
  const changeRooms = async (
    day: DayId,
    old: Time | undefined,
    toEdit: (old?: Time) => Pick<Edit, 'edit' | 'refuse'>,
  ) => {
    const answers = getRooms(thing).map((room) => {
      const isThere = !thing.groupThing || findTime(dayOf(room, day, open).known() ?? [], old)
      return changeDay({ thing: room, day, open, ...toEdit(isThere ? old : undefined) })
    })
    return (await Promise.all(answers)).every(Boolean)
  }
  return {
    mayAdd: (day) => hasWifi || (getPlaces(thing, day)?.length ?? 0) > (read(day)?.length ?? 0),
    isFahrenheit: () => getWifi(thing)?.tempScale === 'f',
    getTimes: read,
    put: (day, next, opened) =>
      changeRooms(day, opened, (old) => ({
        edit: (fresh) => putTime(fresh, next, old),
        refuse(fresh) {
          if (old && !findTime(fresh, old)) return 'AUTO_CTL_CHANGED'
          if (hasWifi) return undefined
          if (isTaken(fresh, next, old)) return 'SCHEDULE_SAME_TIME'
          return !old && fresh.length >= getPlaces(thing, day)!.length ? 'CAN_ADD_LIMIT' : undefined
        },
      })),
    remove: (day, old) =>
      changeRooms(day, old, () => ({ edit: (fresh) => removeTime(fresh, old), refuse: () => undefined })),
    ...(hasWifi && {
      onShow: (day: DayId) => void (!read(day) && send(thing, { getProgram: day })),
    }),
  }
}
