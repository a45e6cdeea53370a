import { findAsked } from '../../../connectivity/operator/presses'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** What a bed can do, by the params that switch it on and off. */
export const bedFunctions = ['massage', 'vibrate', 'upDown', 'angle', 'position'] as const
export type BedFunction = (typeof bedFunctions)[number]

/** A bed with moving parts that are switched separately. */
export class ELECTRIC_BED_PROTOCOL extends SWITCHED_PROTOCOL {
  @reported accessor massage = 'off'
  @reported accessor upDown = 'off'
  @reported accessor vibrate = 'off'
  @reported accessor angle = 'off'
  @reported accessor position = 'off'

  /** The command that turns a function on if it is off, and the other way round. */
  toggleFunction(name: BedFunction): Params {
    const last = findAsked(this.thing, name) ?? this[name]
    return { [name]: last === 'on' ? 'off' : 'on' }
  }
}
