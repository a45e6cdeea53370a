import { isRecord, readNumber, toList } from '../../../core/util/outside'

/** Records that multi-channel devices speak, over every road. Channels are counted from 0. */
export interface Channel {
  outlet: number
  switch: string
}
/** Entries for channels, from a device or a client that may have written anything, the channel's number as a text, too. */
export const readEntries = <E extends { outlet: number }>(stored: unknown): E[] =>
  toList<E>(stored)
    .filter(isRecord)
    .flatMap((one) => {
      if (typeof one.outlet !== 'string') return one
      const outlet = readNumber(one.outlet)
      return outlet === undefined ? [] : { ...one, outlet }
    })
export const toChannels = readEntries<Channel>
export interface Pulse {
  outlet: number
  pulse: string
  /** Milliseconds. */
  width: number
  switch?: string
}
export interface PowerOn {
  outlet: number
  startup: string
  width?: number
  enableDelay?: number
}
/** Channels that may not be on together. */
export interface LockGroup {
  enabled: boolean
  outlets: number[]
}
export interface LockRecord {
  /** 1 while the device's own keys are locked. */
  lock: number
  zyx_clear_timers: boolean
  locks?: LockGroup[]
  readonly hasLockedChannels: number[]
  readonly hasEnableLock: boolean
}

/** Until a device says more. Settings have no such state: it would go back to the device as if somebody had chosen it. */
export const createSwitches = (): Channel[] => [0, 1, 2, 3].map((outlet) => ({ outlet, switch: 'off' }))
/** What a device with one channel says in a word, as a list. */
export const toFirstPowerOn = (startup: string): PowerOn[] => [{ outlet: 0, startup }]
