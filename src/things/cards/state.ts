import { type SensorState, sensorStates } from '../kits/readings/states'
import { DeviceHelper } from '../model/DeviceHelper'
import { isHeard } from '../model/hearing'
import type { Thing } from '../model/Thing'

/** Reached by Bluetooth advertisements alone: it takes commands but never reports its state. */
export const neverReports = ({ template: { device }, protocol }: Thing): boolean =>
  (String(device.wave) === 'bleRemote' && !device.isRemoteSubDevice) || Boolean(protocol?.advertising)

/** Whether it can be operated: it is heard, or it takes commands without an answer. */
export const canOperate = (thing: Thing): boolean => isHeard(thing) || neverReports(thing)

/** Whether a thing, or one channel of it, is on. Nothing for what has no such state or can't be read. */
export function readOn({ protocol }: Thing, outlet?: number): boolean | undefined {
  try {
    return outlet === undefined ? protocol.isOn?.() : protocol.indexOnSwitches?.(outlet + 1)[outlet]
  } catch {
    return undefined
  }
}

/** Was on when it was last heard. Without a connection switches stay as they were, drawn pale. */
export const wasOn = (thing: Thing, outlet?: number): boolean =>
  !neverReports(thing) && DeviceHelper.isOnline(thing) && readOn(thing, outlet) === true

/** Is on now, not just when it was last heard. */
export const isLit = (thing: Thing, outlet?: number): boolean => isHeard(thing) && wasOn(thing, outlet)

/** A sensor that has noticed something at which the user has to act. */
export function isAlarmed(thing: Thing): boolean {
  const { sensor } = thing.template
  const state: SensorState | undefined = sensor && sensorStates[sensor]
  return Boolean(state?.isAlarm) && isLit(thing)
}
