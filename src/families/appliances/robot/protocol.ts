import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'
import { reportedAs, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** Values of `status`. */
export const working = 1
export const poweredOff = 2
export type Direction = 'forward' | 'back' | 'left' | 'right' | 'stop'

/** The state of a sweeping robot. */
export class SWEEPING_ROBOT_PROTOCOL extends SWITCHED_PROTOCOL {
  /** 0 waits, 1 cleans, 2 is off. */
  @reportedNumber accessor status: number | undefined
  @reportedAs(readFault) accessor errorStatus: FaultCode | undefined
  /** The cleaning mode, see `modes`; 0 is a pause. */
  @reportedNumber accessor mode: number | undefined
  /** `voice`, `color` and `recharge` are numbers of `choices.ts`. */
  @reportedNumber accessor voice: number | undefined
  @reportedNumber accessor color: number | undefined
  @reportedNumber accessor recharge: number | undefined
  /** In percent; undefined until the robot has reported it. */
  @reportedNumber accessor battery: number | undefined

  getChangeModeParams(mode: number): Params {
    return { mode }
  }
}
