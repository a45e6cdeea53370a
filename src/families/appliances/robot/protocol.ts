import { toNumber } from '../../../core/util/outside'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

export const working = 1
export const poweredOff = 2
export type Direction = 'forward' | 'back' | 'left' | 'right' | 'stop'

export class SWEEPING_ROBOT_PROTOCOL extends APPLIANCE_PROTOCOL {
  /** 0 waits, 1 cleans, 2 is off. */
  @reported accessor status = 0
  /** 0 is none. */
  @reported accessor errorStatus = 0
  /** 0 is a pause. */
  @reported accessor mode = 0
  @reported accessor voice = 0
  @reported accessor color = 0
  @reported accessor recharge = 0
  /** In percent; nothing before it has told. */
  @reported accessor battery: number | undefined = undefined

  /** Numbers come as texts, too; what is none changes nothing. */
  protected override updateParam(key: string, value: unknown, params: Params): void {
    const isNumber = this.reportedKeys.has(key)
    super.updateParam(key, isNumber ? toNumber(value, this.getReported(key) ?? Number.NaN) : value, params)
  }
  getChangeModeParams(mode: number): Params {
    return { mode }
  }
}
