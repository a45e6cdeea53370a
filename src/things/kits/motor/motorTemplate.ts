import type { DeviceTemplate } from '../../templates/template'
import type { DeviceType } from '../deviceType'
import { motorOf } from './drive'
import { moving, type MovingKind } from './moving'
import { toClosed } from './place'

/** The small picture in the lists moves like the large one. */
export const getClosed: DeviceTemplate['getClosed'] = (thing) => {
  const motor = motorOf(thing)
  return motor?.place === undefined || !motor.canPercentControl() ? undefined : toClosed(motor.place, motor.isForward())
}

/** The pictures of a type. */
export const motorTemplate = (kind: MovingKind) =>
  ({ icon: moving[kind], more: { getClosed } }) satisfies Pick<DeviceType, 'icon' | 'more'>
