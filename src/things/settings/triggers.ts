import type { TextKey } from '../../core/texts/I18n'
import { toNumber } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import { FirmWareFunctionConfig } from '../templates/FirmWareFunctionConfig'

/** How a wall switch that is wired to the device drives its relay. */
export const triggerModes = [
  { id: 1, name: 'FOLLOWING_MODE', description: 'FOLLOWING_MODE_DESC' },
  { id: 2, name: 'EDGE_MODE', description: 'EDGE_MODE_DESC' },
  { id: 3, name: 'PULSE_MODE', description: 'PULSE_MODE_DESC' },
] as const satisfies readonly { id: number; name: TextKey; description: TextKey }[]
const defaultMode = 3

/** The `id` of the device's mode in `triggerModes`. */
export const getTriggerMode = (thing: Thing): number => toNumber(thing.protocol.getReported('swMode'), defaultMode)
export function getTriggerModeName(thing: Thing): TextKey | undefined {
  const mode = getTriggerMode(thing)
  return triggerModes.find(({ id }) => id === mode)?.name
}

/** Whether users can choose how a wall switch that is wired to the device drives its relay. */
export const hasTriggerMode = (thing: Thing): boolean =>
  thing.protocol.getReported('swMode') !== undefined ||
  FirmWareFunctionConfig.getDeviceSupportTriggerMode(thing.deviceid)
/** Whether the device can separate the wall switch from its relay; the switch then only starts scenes. */
export const hasRelaySeparation = (thing: Thing): boolean => thing.protocol.getReported('relaySeparation') !== undefined
/** Whether the wall switch is separated from the relay now. */
export const isSeparated = (thing: Thing): boolean => Number(thing.protocol.getReported('relaySeparation') ?? 0) !== 0
