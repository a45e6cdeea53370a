import { mergeEdits } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { sendSetting } from '../../../things/settings/sendSetting'
import {
  type Effective,
  getDefaultEffective,
  MODE,
  type ModeChange,
  type ModeObject,
  type RadarMode,
  radarOf,
} from './protocol'

export const getPhoneZone = (): number => -new Date().getTimezoneOffset() / 60
/** By whose clock the ranges of all channels count. Those in force keep theirs; the first one brings the phone's. */
export const getZone = ({ effectives = [], timeZone }: ModeObject): number =>
  timeZone !== undefined && effectives.some(({ enabled }) => enabled) ? timeZone : getPhoneZone()

/** Ranges are told together with the zone in which they hold. */
export const withEffectives = (change: ModeChange, effectives: readonly Effective[], held: ModeObject): ModeChange =>
  effectives.length ? { ...change, effectives: [...effectives], timeZone: getZone(held) } : change

const always = (record: Effective): Effective => ({ ...record, enabled: 0 })

/** Turned on or off, the mode holds all day again. */
export const turnMode = (mode: RadarMode, isOn: boolean, held: ModeObject): ModeChange =>
  withEffectives({ enabled: Number(isOn) }, mode === MODE.INDUCTIVE ? (held.effectives ?? []).map(always) : [], held)

/** Channels that are left out lose their ranges: they would come back as a surprise. */
export function chooseOutlets(outlets: number[], edited: readonly Effective[], held: ModeObject): ModeChange {
  const records = edited.map((record) => {
    if (outlets.includes(record.outlet)) return record
    const before = held.effectives?.find(({ outlet }) => outlet === record.outlet)
    return before ? always(before) : record
  })
  return withEffectives({ outlets }, records, held)
}

/** What was changed here, from `opened` to `mine`, in the record as the switch has it by now. */
export function mergeEffective(opened: Effective, mine: Effective, { effectives }: ModeObject): Effective {
  const fresh = effectives?.find(({ outlet }) => outlet === mine.outlet) ?? getDefaultEffective(mine.outlet)
  const withIds = (record: Effective) => ({
    ...record,
    effIndex: record.effIndex.map((range) => ({ ...range, id: range.index })),
  })
  const merged = mergeEdits(withIds(opened), withIds(mine), withIds(fresh))
  return { ...merged, effIndex: merged.effIndex.map(({ id: _, ...range }) => range) }
}

/** Each change begins with what the switch has now. */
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
      send: (now, params) => sendSetting(now, params, { isQuiet }),
    },
  ).change((held) => radarOf(thing)!.getSetModeParams(mode, toChange(held), held)[mode])
