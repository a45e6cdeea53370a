import { I18n } from '../../../core/texts/I18n'
import { motorOf } from '../../../things/kits/motor/drive'
import type { Thing } from '../../../things/model/Thing'

/** Why a motor can't be sent to a position; undefined if it can. */
export function getPlaceTip(thing: Thing): string | undefined {
  const motor = motorOf(thing)
  if (!motor?.canPercentControl()) return I18n.t('SET_LIMIT_POSITION_FIRST')
  return motor.canSlide() ? undefined : I18n.t('MOTOR_STEP_MODE')
}
