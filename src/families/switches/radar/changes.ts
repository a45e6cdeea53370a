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

/** The time zone for a mode's ranges. Active ranges keep theirs; without any, the phone's zone is used. */
export const getZone = ({ effectives = [], timeZone }: ModeObject): number =>
  timeZone !== undefined && effectives.some(({ enabled }) => enabled) ? timeZone : getPhoneZone()

/** Adds ranges to a change, together with their time zone. */
export const withEffectives = (change: ModeChange, effectives: readonly Effective[], current: ModeObject): ModeChange =>
  effectives.length ? { ...change, effectives: [...effectives], timeZone: getZone(current) } : change

/** The record without ranges, so that the channel always follows the radar. */
const withoutRanges = (record: Effective): Effective => ({ ...record, enabled: 0 })

/** The change that turns a mode on or off. It also resets the mode to all day. */
export const turnMode = (mode: RadarMode, isOn: boolean, current: ModeObject): ModeChange =>
  withEffectives(
    { enabled: Number(isOn) },
    mode === MODE.INDUCTIVE ? (current.effectives ?? []).map(withoutRanges) : [],
    current,
  )

/** The change that makes only these channels follow the radar. Others lose their ranges, which mustn't return later. */
export function chooseOutlets(outlets: number[], current: ModeObject): ModeChange {
  const records = (current.effectives ?? []).map((record) =>
    outlets.includes(record.outlet) ? record : withoutRanges(record),
  )
  return withEffectives({ outlets }, records, current)
}

const findEffective = ({ effectives }: ModeObject, outlet: number): Effective =>
  effectives?.find((record) => record.outlet === outlet) ?? getDefaultEffective(outlet)

/** Applies the user's changes, from `opened` to `mine`, to the switch's current record. */
export function mergeEffective(opened: Effective, mine: Effective, current: ModeObject): Effective {
  const fresh = findEffective(current, mine.outlet)
  const withIds = (record: Effective) => ({
    ...record,
    effIndex: record.effIndex.map((range) => ({ ...range, id: range.index })),
  })
  const merged = mergeEdits(withIds(opened), withIds(mine), withIds(fresh))
  return { ...merged, effIndex: merged.effIndex.map(({ id: _, ...range }) => range) }
}

/**
 * The change that sets when one channel follows the radar. The records of all channels are sent, as the switch identifies
 * them by position.
 */
export function changeEffective(opened: Effective, mine: Effective, current: ModeObject, size: number): ModeChange {
  const records = Array.from({ length: size }, (_, outlet) =>
    outlet === mine.outlet ? mergeEffective(opened, mine, current) : findEffective(current, outlet),
  )
  return withEffectives(size > 1 ? {} : { outlets: [0] }, records, current)
}

/** Sends a change of a mode, which `toChange` creates from the current settings. Needs the right to change timers. */
export const changeMode = (
  thing: Thing,
  mode: RadarMode,
  toChange: (current: ModeObject) => ModeChange,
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
  ).change((current) => radarOf(thing)!.getSetModeParams(mode, toChange(current), current)[mode])
