import { isRecord, toList, toRecord } from '../../core/util/outside'
import type { Device } from '../device'

/** A relay that turns off again by itself presses somebody's key, such as a gate's. Who tells it twice has pressed twice. */
export function goesBack(thing: Device): boolean {
  const params = toRecord(thing.params)
  return [params, ...toList(params['pulses'])].some((one) => isRecord(one) && one['pulse'] === 'on')
}
