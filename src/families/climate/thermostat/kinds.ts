import type { TextKey } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { formatReading, temperatureSign } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { THERMOSTAT_1769_PROTOCOL, THERMOSTAT_PROTOCOL } from './protocol'

export type Thermostat = THERMOSTAT_PROTOCOL | THERMOSTAT_1769_PROTOCOL

/** Time-out for thermostats behind a hub, which answer slowly. */
export const wsTimeOut = 25_000

/** The `workMode` in which a thermostat follows its weekly schedule. */
export const programMode = 2

export const getThermostat = (thing: Thing): Thermostat | undefined =>
  stateOf(thing, THERMOSTAT_PROTOCOL, THERMOSTAT_1769_PROTOCOL)
/** Whether this is the thermostat with Wi-Fi; the others are behind a hub. */
export const isWifi = (protocol: unknown): protocol is THERMOSTAT_PROTOCOL => protocol instanceof THERMOSTAT_PROTOCOL

/** Value and unit of a reported temperature: devices report whole degrees in their own unit, or tenths. */
export function describeTemperature(protocol: Thermostat, value: number | undefined) {
  if (isWifi(protocol)) return { value: String(value ?? '--'), unit: temperatureSign(protocol.tempScale === 'f') }
  return { value: value === undefined ? '--' : formatReading(value / 10, 'temperature'), unit: '℃' }
}

const off = 'SWEEPING_ROBOT_MODE_POWER_OFF'
const wifiStates: Record<number, TextKey> = { 1: 'heating', 2: 'THERMOSTAT_AUTO' }
const zigbeeStates: Record<number, TextKey> = { 0: 'THERMOSTAT_AUTO', 1: 'heating', 2: 'WINDOW_OPENED' }

/** The status on the thermostat's page: a text, or a fault code; undefined until it has reported. */
export function getStatus(protocol: Thermostat): TextKey | 'E1' | 'E2' | 'E3' | undefined {
  const { fault, workState } = protocol
  if (fault) return isWifi(protocol) && [1, 2, 3].includes(Number(fault)) ? (`E${fault}` as 'E1') : 'DEVICE_MALFUNCTION'
  if (!protocol.isOn()) return protocol.isReported ? off : undefined
  if (workState === undefined) return undefined
  if (isWifi(protocol)) return lookUp(wifiStates, String(workState)) ?? 'NOISE_normal'
  return lookUp(zigbeeStates, String(workState)) ?? 'DEVICE_MALFUNCTION'
}
/** The status on the thermostat's card. */
export function getCurrentStatus(thing: Thing): TextKey | undefined {
  const protocol = getThermostat(thing)
  if (!protocol) return undefined
  const { fault, workState, isReported } = protocol
  if (fault) return 'DEVICE_MALFUNCTION'
  if (!protocol.isOn()) return isReported ? off : undefined
  return workState === undefined ? undefined : (lookUp(wifiStates, String(workState)) ?? 'NOISE_normal')
}
