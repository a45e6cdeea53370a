import type { DeviceTemplate } from '../../templates/template'
import type { DeviceType } from '../deviceType'
import { motorOf } from './drive'
import { moving, type MovingKind } from './moving'
import { toClosed } from './place'

/** How far the picture in lists is drawn closed, in percent; undefined if the position is unknown. */
export const getClosed: DeviceTemplate['getClosed'] = (thing) => {
  const motor = motorOf(thing)
  return motor?.place === undefined || !motor.canPercentControl() ? undefined : toClosed(motor.place, motor.isForward())
}

/** The template fields for the picture of a type, which shows the motor's position. */
export const motorTemplate = (kind: MovingKind) =>
  ({ icon: moving[kind], more: { getClosed } }) satisfies Pick<DeviceType, 'icon' | 'more'>
