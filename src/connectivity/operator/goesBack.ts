import { isRecord, toList } from '../../core/util/outside'
import type { Device, Params } from '../device'

/**
 * A relay that turns off again by itself presses somebody's key, such as a gate's. Who tells it twice has pressed twice. What
 * has been set since the home was loaded stands in its state object, for some types in keys of their own.
 */
export function goesBack({ params, protocol }: Device): boolean {
  const state: Params = protocol ?? {}
  const told: unknown[] = [params, state, state['getInchingData']?.()]
  return told
    .flatMap((one) => (isRecord(one) ? [one, ...toList(one['pulses'])] : []))
    .some((one) => isRecord(one) && one['pulse'] === 'on')
}
