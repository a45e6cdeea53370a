import { I18n } from '../../../core/texts/I18n'
import { toNumber, toRecord } from '../../../core/util/outside'
import { writeLength } from '../../../core/util/words'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'

/** How long a hub waits before it arms itself. */
interface ArmDelay {
  enable: 0 | 1
  /** In seconds. */
  time: number
}
const defaultTime = 60

/** Reads how long the hub waits. */
export function readArmDelay({ protocol }: Thing): ArmDelay {
  const { enable, time, ...rest } = toRecord(protocol.getReported('setArmDelay'))
  return { ...rest, enable: readNoticed(enable) ? 1 : 0, time: toNumber(time, defaultTime) }
}
/** The delay in words, or "Off". */
export function describeArmDelay(thing: Thing): string {
  const { enable, time } = readArmDelay(thing)
  return enable ? writeLength(time) : I18n.t('OFF')
}
