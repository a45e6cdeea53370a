import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import type { Thing } from '../../../things/model/Thing'

interface ArmDelay {
  enable: 0 | 1
  /** In seconds. */
  time: number
}
const usual: ArmDelay = { enable: 0, time: 60 }

export const readArmDelay = ({ protocol }: Thing): ArmDelay => ({ ...usual, ...protocol.getReported('setArmDelay') })
export function describeArmDelay(thing: Thing): string {
  const { enable, time } = readArmDelay(thing)
  return enable ? writeLength(time) : I18n.t('OFF')
}
