import { I18n } from '../../core/texts/I18n'
import { type SensorState, sensorStates } from '../kits/readings/states'
import { DeviceHelper } from '../model/DeviceHelper'
import { describeSilence, isStateCurrent } from '../model/stateAge'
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

/** What a sensor warned of with its last report, such as "Smoke"; empty for all other things. */
export function describeAlarm(thing: Thing): string {
  const { sensor } = thing.template
  const state: SensorState | undefined = sensor && sensorStates[sensor]
  return state?.isAlarm && readOn(thing) ? I18n.t(state.words[0]) : ''
}
export const isAlarmed = (thing: Thing): boolean => describeAlarm(thing) !== ''

/** "Offline since 14:05", or "Smoke · Offline since 14:05": fire and water may have taken the power or the hub. */
export const describeOffline = (thing: Thing): string =>
  [describeAlarm(thing), describeSilence(thing) || I18n.t('OFFLINE')].filter(Boolean).join(' · ')
