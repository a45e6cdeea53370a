import { isRecord, toNumbers } from '../../../core/util/outside'
import type { Action } from '../autoControl/AutoMode'
import type { RelayState } from '../autoControl/limits'
import type { EffectiveTime } from '../autoControl/window'

// In a file of its own, because device types load it at the start; `entries` is loaded only with the pages.

/** The relay that an entry leaves behind when its time ends. */
export const FinalStateOfRelay = { ON: 'on', OFF: 'off', STAY: 'stay' } as const

/** One entry of automatic control as the device keeps it; its times are in UTC. */
export interface AutoControlEntry extends Action {
  effTime: EffectiveTime
  /** Missing: it is on. */
  enable?: boolean
  finalStateOfRelay?: RelayState | 'stay'
}
/** Unreadable entries stay in the list unchanged. */
export const isReadable = (entry: unknown): entry is AutoControlEntry =>
  isRecord(entry) && isRecord(entry['effTime']) && Array.isArray(entry['effTime']['days'])
/** An entry as the device reports it. */
export const readEntry = (entry: unknown): unknown =>
  isReadable(entry) ? { ...entry, effTime: { ...entry.effTime, days: toNumbers(entry.effTime.days) } } : entry
export const isEnabled = ({ enable }: AutoControlEntry): boolean => enable !== false
/** Without an entry that is on, nothing controls the relay. */
export const canControl = (entries: readonly AutoControlEntry[]): boolean =>
  entries.some((entry) => isReadable(entry) && isEnabled(entry))
