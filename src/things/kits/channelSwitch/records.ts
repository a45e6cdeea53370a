import { isRecord, readNumber, toList } from '../../../core/util/outside'

/** The records of devices with several channels, the same for all connections. Channels count from 0. */
export interface Channel {
  outlet: number
  switch: string
}
/** Reads a list of channels. Leaves out invalid entries, and accepts numbers as text. */
export const readEntries = <E extends { outlet: number }>(stored: unknown): E[] =>
  toList<E>(stored)
    .filter(isRecord)
    .flatMap((one) => {
      if (typeof one.outlet !== 'string') return one
      const outlet = readNumber(one.outlet)
      return outlet === undefined ? [] : { ...one, outlet }
    })
export const toChannels = readEntries<Channel>
/** Inching: how long a channel stays on when it is turned on for a moment. */
export interface Pulse {
  outlet: number
  pulse: string
  /** Milliseconds. */
  width: number
  switch?: string
}
/** What a channel does after a power cut. */
export interface PowerOn {
  outlet: number
  startup: string
  /** Milliseconds until the channel goes on, if `enableDelay` is 1. */
  width?: number
  enableDelay?: number
}
/** Channels that may not be on together. */
export interface LockGroup {
  enabled: boolean
  outlets: number[]
}
/** The locks of a device: they keep channels from being on together. */
export interface LockRecord {
  /** 1: only one of all channels may be on. */
  lock: number
  /** A field of the record that this app doesn't use. */
  zyx_clear_timers: boolean
  locks?: LockGroup[]
  /** The channels of all groups that are turned on. */
  readonly hasLockedChannels: number[]
  readonly hasEnableLock: boolean
}

/**
 * Four channels that are off, shown until the device reports its own. Don't use them in settings, which would write them back
 * to the device as the user's choice.
 */
export const createSwitches = (): Channel[] => [0, 1, 2, 3].map((outlet) => ({ outlet, switch: 'off' }))
/** The state after a power cut of a device with one channel, as a list. */
export const toFirstPowerOn = (startup: string): PowerOn[] => [{ outlet: 0, startup }]
