/*
 * Translates a heater's fault code into a short name and a description in the user's language. The
 * code is first normalised by readFault, then looked up with its type intact, and the
 * description's key is resolved by I18n on each call. Codes without an entry get a fallback, so
 * there is always a result.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'

type Fault = readonly [type: string, text: TextKey]

/** Fault codes are numbers on heaters with a tank and texts on the others, so 4 and "E4" are different faults. */
const faults = new Map<FaultCode | undefined, Fault>([
  [1, ['E1', 'EARTH_LEAKAGE_PROTECTION']],
  [2, ['E2', 'DRY_COMBUSTION_PROTECTION']],
  [4, ['E3', 'OVERHEAT_PROTECTION']],
  [8, ['E4', 'SENSOR_FAILURE_PROTECTION']],
  ['E0', ['E0', 'SENSOR_FAILURE']],
  ['E1', ['E1', 'FLAME_EXTINCTION']],
  ['E2', ['E2', 'FALSE_FLAME_DETECTED']],
  ['E3', ['E3', 'THERMOSTAT_CONTROL_FAILURE']],
  ['E4', ['E4', 'OVER_TEMPERATURE_WARNING']],
  ['E5', ['E5', 'WIND_PRESSURE_FAULT']],
  ['E6', ['E6', 'SWITCH_VALUE_FAULT']],
  ['E8', ['E8', 'WATER_PUMP_FAULT']],
  ['EA', ['EA', 'CO_SENSOR_PROBLEM']],
  ['EE', ['EE', 'TIMEOUT_FAILURE']],
  ['F2', ['F2', 'INLET_WATER_TEMPERATURE_SENSOR_FAULT']],
  ['C0', ['C0', 'IGNITION_FAILURE']],
  ['C1', ['C1', 'RESIDUAL_FIRE_FAILURE']],
  ['C2', ['C2', 'SENSOR_FAULTY_CONNECTION']],
  ['C3', ['C3', 'SENSOR_MISCONNECTED_FAULT']],
  ['C4', ['C4', 'WIND_BLOCKAGE_FAULT']],
  ['C5', ['C5', 'WATER_BLOCKAGE_FAULT']],
  ['C6', ['C6', 'WATER_FLOW_SENSOR_FAULT']],
  ['C7', ['C7', 'HEAT_LOAD_ABNORMALITY']],
  ['C8', ['C8', 'THERMOSTAT_FAULT']],
  ['EH', ['EH', 'CH4_ABNORMALITY']],
])
/**
 * It shares the name "E0" with a listed sensor fault, so only the description tells the two apart.
 */
const unknown: Fault = ['E0', 'GROUNDING_WITH_ELECTRICITY']

/** The name of a fault, such as "E3", and its description. */
export function getWaterHeaterFault(code: unknown): { type: string; describe: string } {
  // A code that readFault turns into undefined gets the fallback too. The result therefore can't
  // say that there is no fault; callers check `isError` first.
  const [type, text] = faults.get(readFault(code)) ?? unknown
  return { type, describe: I18n.t(text) }
}
