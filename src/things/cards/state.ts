import { type SensorState, sensorStates } from '../kits/readings/states'
import { DeviceHelper } from '../model/DeviceHelper'
import { isHeard } from '../model/hearing'
import type { Thing } from '../model/Thing'

/** Reached by Bluetooth advertisements alone: it hears, but never says how it stands. */
export const hearsOnly = ({ template: { device }, protocol }: Thing): boolean =>
  (String(device.wave) === 'bleRemote' && !device.isRemoteSubDevice) || Boolean(protocol?.advertising)

/** Not drawn as gone: somebody hears it, or it hears the phone. */
export const isReached = (thing: Thing): boolean => isHeard(thing) || hearsOnly(thing)

/** Whether a thing, or one channel of it, is on. Nothing for what has no such state or can't be read. */
export function readOn({ protocol }: Thing, outlet?: number): boolean | undefined {
  try {
    return outlet === undefined ? protocol.isOn?.() : protocol.indexOnSwitches?.(outlet + 1)[outlet]
  } catch {
    return undefined
  }
}

/** On as far as anybody knows. While the phone hears nobody, switches stand as they stood, drawn pale. */
export const isSetOn = (thing: Thing, outlet?: number): boolean =>
  !hearsOnly(thing) && DeviceHelper.isOnline(thing) && readOn(thing, outlet) === true

/** On, and not just as it was heard last. */
export const isLit = (thing: Thing, outlet?: number): boolean => isHeard(thing) && isSetOn(thing, outlet)

/** A sensor that has noticed something at which somebody has to act. */
export function isAlarmed(thing: Thing): boolean {
  const { sensor } = thing.template
  const state: SensorState | undefined = sensor && sensorStates[sensor]
  return Boolean(state?.isAlarm) && isLit(thing)
}
