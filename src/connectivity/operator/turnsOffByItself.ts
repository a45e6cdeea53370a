import { isRecord, toList } from '../../core/util/outside'
import type { Device, DeviceGroup, Params } from '../device'

/**
 * Whether a relay switches off by itself, such as one that presses a gate's key: a repeated command is a second press. Newer
 * settings than those of the list stand in its state object, for some types in keys of their own.
 */
export function turnsOffByItself(thing: Device): boolean {
  const { params, protocol } = thing
  const state: Params = protocol ?? {}
  const told: unknown[] = [params, state, state['getInchingData']?.()]
  const isSet = told
    .flatMap((one) => (isRecord(one) ? [one, ...toList(one['pulses'])] : []))
    .some((one) => isRecord(one) && one['pulse'] === 'on')
  return isSet || ((thing as DeviceGroup).deviceList ?? []).some(turnsOffByItself)
}
