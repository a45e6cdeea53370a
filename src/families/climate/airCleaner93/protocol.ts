import { findAsked } from '../../../connectivity/operator/presses'
import { reportedAs, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'

const MANUAL = 0
const AUTOMATIC = 1
const SLEEP = 2

/** An air cleaner that also makes ions and active oxygen. */
export class AIR_CLEANER_93_PROTOCOL extends SWITCHED_PROTOCOL {
  @reportedNumber accessor speed: number | undefined
  /** In percent. */
  @reportedNumber accessor oxygen: number | undefined
  @reportedNumber accessor lock: number | undefined
  /** 1 while it makes ions. */
  @reportedNumber accessor negaions: number | undefined
  @reportedNumber accessor mode: number | undefined
  /** 1 is the best air. */
  @reportedNumber accessor air: number | undefined
  /** In mg/m³. */
  @reportedNumber accessor tvoc: number | undefined
  /** The sum of one bit for each broken part. */
  @reportedAs(readFault) accessor fault: FaultCode | undefined

  /** Whether the keys on the device are locked. */
  isLock(): boolean {
    return this.lock === 1
  }
  isOnAnion(): boolean {
    return this.negaions === 1
  }
  isAutomatic(): boolean {
    return this.mode === AUTOMATIC
  }
  isSleep(): boolean {
    return this.mode === SLEEP
  }
  /** The command that turns a mode on, or back to manual if the mode is on. */
  private toggleMode(mode: number): Params {
    return { mode: (findAsked(this.thing, 'mode') ?? this.mode) === mode ? MANUAL : mode }
  }
  toggleAutoMode(): Params {
    return this.toggleMode(AUTOMATIC)
  }
  toggleSleepMode(): Params {
    return this.toggleMode(SLEEP)
  }
}
