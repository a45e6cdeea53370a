import { isRecord, toList } from '../../core/util/outside'
import type { Device, DeviceGroup, Params } from '../device'

/**
 * Whether a relay switches off by itself, as one that presses a gate's key: a repeated command is a second press. What has
 * been set since the home was loaded stands in its state object, for some types in keys of their own.
 */
export function goesBack(thing: Device): boolean {
  const { params, protocol } = thing
  const state: Params = protocol ?? {}
  const told: unknown[] = [params, state, state['getInchingData']?.()]
  const isSet = told
    .flatMap((one) => (isRecord(one) ? [one, ...toList(one['pulses'])] : []))
    .some((one) => isRecord(one) && one['pulse'] === 'on')
  return isSet || ((thing as DeviceGroup).deviceList ?? []).some(goesBack)
}
