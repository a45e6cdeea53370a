import { isRecord, toNumbers } from '../../../core/util/outside'
import type { EffectiveTime } from '../../../things/timers/window'
import type { Action } from '../autoControl/AutoMode'
import { isQuantity, type RelayState } from '../autoControl/limits'

// In a file of its own, because device types load it at the start; `entries` is loaded only with the pages.

/** What an entry does with the relay when its time ends. */
export const FinalStateOfRelay = { ON: 'on', OFF: 'off', STAY: 'stay' } as const

/** One entry of automatic control as the device keeps it; its times are in UTC. */
export interface AutoControlEntry extends Action {
  effTime: EffectiveTime
  /** The entry is also on if this is missing. */
  enable?: boolean
  finalStateOfRelay?: RelayState | 'stay'
}
/** Whether the app understands an entry. Others stay in the list unchanged. */
export const isReadable = (entry: unknown): entry is AutoControlEntry =>
  isRecord(entry) &&
  isQuantity(entry['deviceType']) &&
  isRecord(entry['effTime']) &&
  Array.isArray(entry['effTime']['days'])
/** Turns the days of a reported entry into numbers. */
export const readEntry = (entry: unknown): unknown =>
  isReadable(entry) ? { ...entry, effTime: { ...entry.effTime, days: toNumbers(entry.effTime.days) } } : entry
export const isEnabled = ({ enable }: AutoControlEntry): boolean => enable !== false
/** Whether automatic control can do anything: at least one of its entries must be on. */
export const canControl = (entries: readonly AutoControlEntry[]): boolean =>
  entries.some((entry) => isReadable(entry) && isEnabled(entry))
