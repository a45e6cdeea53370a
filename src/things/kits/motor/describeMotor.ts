import { I18n } from '../../../core/texts/I18n'
import type { Motion } from './drive'
import { describePlace } from './place'

/** A motor's action in a timer or scene: one of these, never both. */
export interface MotorAction {
  motion?: Motion
  place?: number
}

const words = { open: 'rolling_door_pull_up', pause: 'rolling_door_stop', close: 'rolling_door_pull_down' } as const
export const describeMotion = (motion: Motion): string => I18n.t(words[motion])

const actionTexts = { open: 'MOTOR_DOES_OPEN', pause: 'MOTOR_DOES_STOP', close: 'MOTOR_DOES_CLOSE' } as const
const conditionTexts = { open: 'MOTOR_SEES_OPEN', pause: 'MOTOR_SEES_STOP', close: 'MOTOR_SEES_CLOSE' } as const

/** "Close Garage", or "Garage closes" for what starts a scene. `isForward`: positions count from open to closed. */
export function describeMotor(name: string, { motion, place }: MotorAction, isCondition = false, isForward = false) {
  if (motion) return I18n.t((isCondition ? conditionTexts : actionTexts)[motion], { name })
  return I18n.t('MOTOR_DOES_GO', { name, place: describePlace(place, isForward) })
}
