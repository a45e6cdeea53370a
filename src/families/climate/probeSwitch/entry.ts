import { isRecord, toNumbers } from '../../../core/util/outside'
import type { Action } from '../autoControl/AutoMode'
import type { RelayState } from '../autoControl/limits'
import type { EffectiveTime } from '../autoControl/window'

// What the device's state needs of its entries: it is loaded with every device type, `entries` with the pages alone.

/** The relay that an entry leaves behind when its time ends. */
export const FinalStateOfRelay = { ON: 'on', OFF: 'off', STAY: 'stay' } as const

/** One entry of automatic control as the device keeps it; its times are in UTC. */
export interface AutoControlEntry extends Action {
  effTime: EffectiveTime
  /** Missing: it is on. */
  enable?: boolean
  finalStateOfRelay?: RelayState | 'stay'
}
/** What nobody can read stays in the list, and is left alone. */
export const isReadable = (entry: unknown): entry is AutoControlEntry =>
  isRecord(entry) && isRecord(entry['effTime']) && Array.isArray(entry['effTime']['days'])
/** An entry as the device reports it. */
export const readEntry = (entry: unknown): unknown =>
  isReadable(entry) ? { ...entry, effTime: { ...entry.effTime, days: toNumbers(entry.effTime.days) } } : entry
export const isEnabled = ({ enable }: AutoControlEntry): boolean => enable !== false
