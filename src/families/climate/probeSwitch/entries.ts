import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { type Action, AutoMode, type Change, getLimits, readTargets, type RelayState } from '../autoControl/AutoMode'
import { type EffectiveTime, fromWindow, overlap, toLocalTime, toUTCTime, toWindow } from '../autoControl/window'

/** The relay that an entry leaves behind when its time ends. */
export const FinalStateOfRelay = { ON: 'on', OFF: 'off', STAY: 'stay' } as const

/** One entry of automatic control as the device keeps it; its times are in UTC. */
export interface AutoControlEntry extends Action {
  effTime: EffectiveTime
  /** Missing: it is on. */
  enable?: boolean
  finalStateOfRelay?: RelayState | 'stay'
}
export const mostEntries = 8
export const isEnabled = ({ enable }: AutoControlEntry): boolean => enable !== false

/** What the editor begins with; without an entry it is a new one. */
export function toAutoMode(thing: Thing, isFahrenheit: boolean, index: number, entry?: AutoControlEntry): AutoMode {
  const { isSupportAutoControlFinalState } = DeviceFunctionCreator
  const hasTemperature = thing.protocol['currentTemperature'] !== 'unavailable'
  const time = entry ? toLocalTime(entry.effTime) : { spanType: 'any', days: [], from: '', to: '' }
  const mode = new AutoMode({
    index,
    edit: Boolean(entry),
    controlType: entry?.deviceType ?? (hasTemperature ? 'temperature' : 'humidity'),
    enable: entry ? isEnabled(entry) : true,
    finalStateOfRelay: isSupportAutoControlFinalState(thing) ? (entry?.finalStateOfRelay ?? 'stay') : undefined,
    effectiveDateTime: toWindow(time),
  })
  readTargets(mode, entry?.targets, isFahrenheit)
  return mode
}

/** All day is kept as the first hour of the day. */
function getLocalTime({ effectiveDateTime }: AutoMode): EffectiveTime {
  const time = fromWindow(effectiveDateTime)
  return time.spanType === 'any' ? { ...time, from: '00:00', to: '01:00' } : time
}
export function toEntry(mode: AutoMode, thing: Thing, isFahrenheit: boolean): AutoControlEntry {
  const { high, low } = getLimits(mode, isFahrenheit)
  return {
    deviceType: mode.controlType,
    targets: [
      { high, reaction: { switch: mode.highOperate } },
      { low, reaction: { switch: mode.lowOperate } },
    ],
    effTime: toUTCTime(getLocalTime(mode)),
    ...(DeviceFunctionCreator.isSupportAutoControlEnable(thing) && { enable: mode.enable }),
    ...(mode.finalStateOfRelay && { finalStateOfRelay: mode.finalStateOfRelay }),
  }
}

export function changeEntries(
  list: readonly AutoControlEntry[],
  index: number,
  kind: Change,
  entry: AutoControlEntry,
): AutoControlEntry[] {
  if (kind === 'add') return [...list, entry]
  if (kind === 'delete') return list.filter((_, place) => place !== index)
  // What the app doesn't know of an entry stays with it.
  return list.map((one, place) => (place === index ? { ...one, ...entry } : one))
}

/** Another entry holds at the same time of the week. */
export const judgeEffTime = (list: readonly AutoControlEntry[], mode: AutoMode): boolean =>
  list.some(
    ({ effTime }, place) => !(mode.edit && place === mode.index) && overlap(toLocalTime(effTime), getLocalTime(mode)),
  )
