import { type SensorState, sensorStates } from '../kits/readings/states'
import { DeviceHelper } from '../model/DeviceHelper'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'

/** Whether the thing takes commands but never reports its state, as it only receives Bluetooth broadcasts. */
export const neverReports = ({ template: { device }, protocol }: Thing): boolean =>
  (String(device.wave) === 'bleRemote' && !device.isRemoteSubDevice) || Boolean(protocol?.advertising)

/** Whether the thing can be operated: its state is current, or it never reports one. */
export const canOperate = (thing: Thing): boolean => isStateCurrent(thing) || neverReports(thing)

/** Whether a thing, or one channel of it, is on. Nothing for what has no such state or can't be read. */
export function readOn({ protocol }: Thing, outlet?: number): boolean | undefined {
  try {
    return outlet === undefined ? protocol.isOn?.() : protocol.indexOnSwitches?.(outlet + 1)[outlet]
  } catch {
    return undefined
  }
}

/** Whether the thing was on by its last report. Without a connection switches keep that state, but look pale. */
export const wasOn = (thing: Thing, outlet?: number): boolean =>
  !neverReports(thing) && DeviceHelper.isOnline(thing) && readOn(thing, outlet) === true

/** Whether the thing is on now, not just by an old report. */
export const isLit = (thing: Thing, outlet?: number): boolean => isStateCurrent(thing) && wasOn(thing, outlet)

/** Whether the thing is a sensor that warns of something now, such as smoke. */
export function isAlarmed(thing: Thing): boolean {
  const { sensor } = thing.template
  const state: SensorState | undefined = sensor && sensorStates[sensor]
  return Boolean(state?.isAlarm) && isLit(thing)
}
