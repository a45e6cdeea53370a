import type { Thing } from '../../../things/model/Thing'

export const displayUnits = [
  { id: 0, name: 'UNIT_CELSIUS' },
  { id: 1, name: 'UNIT_FAHRENHEIT' },
] as const
/** The unit in which the device's display shows temperatures, as an `id` of `displayUnits`. */
export const readDisplayUnit = ({ protocol }: Thing): 0 | 1 => (Number(protocol.getReported('tempUnit')) === 1 ? 1 : 0)

/** The units as thermostats name them. */
export const scales = [
  { id: 'c', name: 'UNIT_CELSIUS' },
  { id: 'f', name: 'UNIT_FAHRENHEIT' },
] as const
/** The unit in which a thermostat shows temperatures, as an `id` of `scales`. */
export const readScale = ({ protocol }: Thing): 'c' | 'f' => (protocol.getReported('tempScale') === 'f' ? 'f' : 'c')
