import type { Thing } from '../../../things/model/Thing'
import { newestOf } from './stamped'

// The door itself knows no lock: the phones agree that its keys are locked.

const lockOf = (thing: Thing) => newestOf<boolean>(thing, 'isLock', `isLock_213_${thing.deviceid}`)

export const isDoorLocked = (thing: Thing): boolean => Boolean(lockOf(thing).known())
export const setDoorLock = (thing: Thing, value: boolean): void => lockOf(thing).keep(value)
/** Reads whether another phone has locked the keys. */
export const getLatestRunning = (door: Thing): Promise<void> => lockOf(door).refresh()
