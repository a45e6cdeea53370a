import type { DeviceTimer } from './DeviceTimer'

/** All timers of a device: those that will run, and those that are off or have run out. */
export interface TimerLists {
  enabled: DeviceTimer[]
  disabled: DeviceTimer[]
}
type Timers = readonly DeviceTimer[]

/** All timers of a device, enabled or not. */
export const getAllTimers = ({ enabled, disabled }: TimerLists): DeviceTimer[] => [...enabled, ...disabled]
/** Finds a timer by its id, so that a copy counts as the same timer. */
export const findTimer = (timers: Timers, { mId }: DeviceTimer): DeviceTimer | undefined =>
  timers.find((timer) => timer.mId === mId)
/** Leaves out timers by their ids, so that copies count as the same timer. */
export const without = (timers: Timers, gone: Timers): DeviceTimer[] =>
  timers.filter((timer) => !findTimer(gone, timer))
/** Leaves out timers that switch one of these channels. */
export const withoutChannels = (timers: Timers, channels: readonly number[]): DeviceTimer[] =>
  timers.filter((timer) => !timer.getOutletIndexs().some((outlet) => channels.includes(outlet)))
