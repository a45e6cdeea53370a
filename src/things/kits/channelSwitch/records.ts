/** Records that multi-channel devices speak, over every road. Channels are counted from 0. */
export interface Channel {
  outlet: number
  switch: string
}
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

const outlets = [0, 1, 2, 3]
export const createDefaults = () => ({
  switches: outlets.map((outlet): Channel => ({ outlet, switch: 'off' })),
  pulses: outlets.map((outlet): Pulse => ({ outlet, pulse: 'off', width: 1000 })),
  powerOnOffParams: outlets.map((outlet): PowerOn => ({ outlet, startup: 'off' })),
})

/** What a device with one channel says in a word, as a list. */
export const toFirstPowerOn = (startup: string): PowerOn[] =>
  outlets.map((outlet) => ({ outlet, startup: outlet === 0 ? startup : 'off' }))
