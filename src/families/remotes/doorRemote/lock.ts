import type { Thing } from '../../../things/model/Thing'
import { rememberedSetting } from './rememberedSetting'

// The door itself can't be locked: the app locks its keys on all phones.

const lockOf = (thing: Thing) => rememberedSetting<boolean>(thing, 'isLock', `isLock_213_${thing.deviceid}`)

export const isDoorLocked = (thing: Thing): boolean => Boolean(lockOf(thing).getKnown())
export const setDoorLock = (thing: Thing, value: boolean): void => lockOf(thing).set(value)
/** Reads whether another phone has locked the keys. */
export const getLatestRunning = (door: Thing): Promise<void> => lockOf(door).refresh()
