import { mergeEdits } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import { sendSetting } from '../../../things/settings/sendSetting'
import { refusePlan } from '../../../things/timers/PlanPage'
import {
  type Effective,
  getDefaultEffective,
  MODE,
  type ModeChange,
  type ModeObject,
  type RadarMode,
  radarOf,
} from './protocol'

/** The time zone of all ranges. Active ranges keep theirs; without any, the phone's zone is used. */
export const getZone = ({ effectives = [], timeZone }: ModeObject): number =>
  timeZone !== undefined && effectives.some(({ enabled }) => enabled) ? timeZone : getPhoneZone()

/** Ranges are sent together with their time zone. */
export const withEffectives = (change: ModeChange, effectives: readonly Effective[], held: ModeObject): ModeChange =>
  effectives.length ? { ...change, effectives: [...effectives], timeZone: getZone(held) } : change

const always = (record: Effective): Effective => ({ ...record, enabled: 0 })

/** Turning a mode on or off resets it to all day. */
export const turnMode = (mode: RadarMode, isOn: boolean, held: ModeObject): ModeChange =>
  withEffectives({ enabled: Number(isOn) }, mode === MODE.INDUCTIVE ? (held.effectives ?? []).map(always) : [], held)

/** Deletes the ranges of channels that are removed, so that they don't come back later. */
export function chooseOutlets(outlets: number[], held: ModeObject): ModeChange {
  const records = (held.effectives ?? []).map((record) => (outlets.includes(record.outlet) ? record : always(record)))
  return withEffectives({ outlets }, records, held)
}

const findEffective = ({ effectives }: ModeObject, outlet: number): Effective =>
  effectives?.find((record) => record.outlet === outlet) ?? getDefaultEffective(outlet)

/** Applies the user's changes, from `opened` to `mine`, to the switch's current record. */
export function mergeEffective(opened: Effective, mine: Effective, held: ModeObject): Effective {
  const fresh = findEffective(held, mine.outlet)
  const withIds = (record: Effective) => ({
    ...record,
    effIndex: record.effIndex.map((range) => ({ ...range, id: range.index })),
  })
  const merged = mergeEdits(withIds(opened), withIds(mine), withIds(fresh))
  return { ...merged, effIndex: merged.effIndex.map(({ id: _, ...range }) => range) }
}

/** When one channel follows the radar. Keeps all records, as the switch knows them by their position. */
export function changeEffective(opened: Effective, mine: Effective, held: ModeObject, size: number): ModeChange {
  const records = Array.from({ length: size }, (_, outlet) =>
    outlet === mine.outlet ? mergeEffective(opened, mine, held) : findEffective(held, outlet),
  )
  return withEffectives(size > 1 ? {} : { outlets: [0] }, records, held)
}

/** Changes the switch's current record. Needs the right to change timers. */
export const changeMode = (
  thing: Thing,
  mode: RadarMode,
  toChange: (held: ModeObject) => ModeChange,
  isQuiet = false,
): Promise<boolean> =>
  paramsOf(
    thing,
    [mode],
    (now) => radarOf(now)?.getModeObject(mode),
    (next) => ({ [mode]: next }),
    {
      check: () => refusePlan(thing),
      send: (now, params) => sendSetting(now, params, { isQuiet }),
    },
  ).change((held) => radarOf(thing)!.getSetModeParams(mode, toChange(held), held)[mode])
