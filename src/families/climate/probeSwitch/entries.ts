import { isSame } from '../../../things/changes/mergeEdits'
import type { Check } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import {
  type EffectiveTime,
  fromWindow,
  overlap,
  toLocalTime,
  toUTCTime,
  toWindow,
} from '../../../things/timers/window'
import { areCrossed, AutoMode, type Change, limitNames, mergeAction, readTargets } from '../autoControl/AutoMode'
import { type AutoControlEntry, isEnabled, isReadable } from './entry'

export type Entries = readonly AutoControlEntry[]
export const maxEntries = 8
/** The index of an entry in the newest list. Entries never overlap, so a changed one is recognised by its hours. */
export function findPlace(list: Entries, entry: AutoControlEntry | undefined): number {
  const exact = list.findIndex((one) => isSame(one, entry))
  return exact < 0 ? list.findIndex((one) => isReadable(one) && isSame(one.effTime, entry?.effTime)) : exact
}

/** Prepares a stored entry, or a new one, for the editor. */
export function toAutoMode(thing: Thing, isFahrenheit: boolean, index: number, entry?: AutoControlEntry): AutoMode {
  const { isSupportAutoControlFinalState } = DeviceFunctionCreator
  const hasTemperature = thing.protocol.currentTemperature !== 'unavailable'
  const time = entry ? toLocalTime(entry.effTime) : { spanType: 'any', days: [], from: '', to: '' }
  const mode = new AutoMode({
    isFahrenheit,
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

/** When the rule applies, by the phone's clock. Devices store "all day" as the first hour of the day. */
function getLocalTime({ effectiveDateTime }: AutoMode): EffectiveTime {
  const time = fromWindow(effectiveDateTime)
  return time.spanType === 'any' ? { ...time, from: '00:00', to: '01:00' } : time
}
/** The entry to store: the changes of this editor on top of its newest record. */
function toEntry(mode: AutoMode, thing: Thing, isFahrenheit: boolean, fresh?: AutoControlEntry): AutoControlEntry {
  const { opened, enable, finalStateOfRelay } = mode
  const isNew = (key: 'enable' | 'finalStateOfRelay') => !fresh || mode[key] !== opened?.[key]
  return {
    ...fresh,
    ...mergeAction(mode, isFahrenheit, limitNames.newer, fresh),
    effTime: fresh && !mode.hasNewTime ? fresh.effTime : toUTCTime(getLocalTime(mode)),
    ...(DeviceFunctionCreator.isSupportAutoControlEnable(thing) && isNew('enable') && { enable }),
    ...(finalStateOfRelay && isNew('finalStateOfRelay') && { finalStateOfRelay }),
  }
}

/** Whether the list has the entry as it was edited: the device has stored it, but its answer was lost. */
export const isStored = (list: Entries, mode: AutoMode, thing: Thing, isFahrenheit: boolean): boolean =>
  list.some((one) => isSame(one, toEntry(mode, thing, isFahrenheit)))

/** The list after the edited entry was added, replaced or deleted. */
export function changeEntries(
  list: Entries,
  mode: AutoMode,
  kind: Change,
  thing: Thing,
  isFahrenheit: boolean,
): AutoControlEntry[] {
  if (kind === 'delete') return list.filter((_, place) => place !== mode.index)
  if (kind === 'add') return [...list, toEntry(mode, thing, isFahrenheit)]
  return list.map((one, place) => (place === mode.index ? toEntry(mode, thing, isFahrenheit, one) : one))
}

/** Whether another entry is active at the same time. An edited entry that keeps its time needs no check. */
export const judgeEffTime = (list: Entries, mode: AutoMode): boolean =>
  (!mode.edit || mode.hasNewTime) &&
  list.some(
    (one, place) =>
      isReadable(one) && !(mode.edit && place === mode.index) && overlap(one.effTime, toUTCTime(getLocalTime(mode))),
  )

/** Checks the whole list before it is written, as other phones may have changed it, too. */
export const checkEntries: Check<Entries> = (next, fresh) => {
  if (next.length > maxEntries && next.length > fresh.length) return 'CAN_ADD_LIMIT'
  /** Finds the rules whose limits, or whose hours, are new: more rules have them now than before. */
  const findNew = (key: 'targets' | 'effTime') =>
    next.filter((entry) => {
      const count = (list: Entries) => list.filter((one) => isSame(one?.[key], entry?.[key])).length
      return isReadable(entry) && count(next) > count(fresh)
    })
  if (findNew('targets').some(areCrossed)) return 'first_larger_second'
  const others = next.filter(isReadable)
  const isShared = findNew('effTime').some((entry) =>
    others.some((one) => one !== entry && overlap(one.effTime, entry.effTime)),
  )
  return isShared ? 'UJM8_REPEAT_EFF_TIME' : undefined
}
