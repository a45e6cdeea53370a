import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'

/** Reached by Bluetooth advertisements alone: it hears, but never says how it stands. */
export const hearsOnly = ({ template, protocol }: Thing): boolean =>
  String(template.device.wave) === 'bleRemote' || Boolean(protocol?.['advertising'])

/** Whether a thing, or one channel of it, is on. Nothing for what has no such state or can't be read. */
export function readOn({ protocol }: Thing, outlet?: number): boolean | undefined {
  try {
    const on = outlet === undefined ? protocol['isOn']() : protocol['indexOnSwitches'](outlet + 1)[outlet]
    return Boolean(on)
  } catch {
    return undefined
  }
}

/** On, and not just as it was heard last. */
export const isLit = (thing: Thing, outlet?: number): boolean =>
  !hearsOnly(thing) && DeviceHelper.isOnline(thing) && readOn(thing, outlet) === true
