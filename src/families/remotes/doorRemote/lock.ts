import type { Thing } from '../../../things/model/Thing'
import { stampedOf } from './stamped'

// The door itself knows no lock: that its keys are dead is agreed between the phones.

const lockOf = (thing: Thing) => stampedOf<boolean>(thing, 'isLock', `isLock_213_${thing.deviceid}`)

export const isDoorLocked = (thing: Thing): boolean => Boolean(lockOf(thing).known())
export const setDoorLock = (thing: Thing, value: boolean): void => lockOf(thing).keep(value)
export const getLatestRunning = (door: Thing): Promise<void> => lockOf(door).refresh()
