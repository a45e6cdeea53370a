import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

const MANUAL = 0
const AUTOMATIC = 1
const SLEEP = 2

/** An air cleaner that also makes ions and active oxygen. */
export class AIR_CLEANER_93_PROTOCOL extends APPLIANCE_PROTOCOL {
  @reported accessor speed = 1
  /** In percent. */
  @reported accessor oxygen = 0
  @reported accessor lock = 0
  @reported accessor negaions = 0
  @reported accessor mode = MANUAL
  /** 1 is the best air. */
  @reported accessor air = 1
  /** In mg/m³. */
  @reported accessor tvoc: number | undefined = undefined
  /** A sum of what is wrong. */
  @reported accessor fault = 0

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
  toggleAutoMode(): Params {
    return { mode: this.isAutomatic() ? MANUAL : AUTOMATIC }
  }
  toggleSleepMode(): Params {
    return { mode: this.isSleep() ? MANUAL : SLEEP }
  }
}
