import { isRecord, toList } from '../../core/util/outside'
import type { Device, DeviceGroup, Params } from '../device'

/**
 * Whether a relay switches off by itself after a moment, such as one that opens a gate. Looks also into `protocol`, which
 * may have newer settings than `params`.
 */
export function turnsOffByItself(thing: Device): boolean {
  const { params, protocol } = thing
  const state: Params = protocol ?? {}
  const states: unknown[] = [params, state, state['getInchingData']?.()]
  const isSet = states
    .flatMap((one) => (isRecord(one) ? [one, ...toList(one['pulses'])] : []))
    .some((one) => isRecord(one) && one['pulse'] === 'on')
  return isSet || ((thing as DeviceGroup).deviceList ?? []).some(turnsOffByItself)
}
