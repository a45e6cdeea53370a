import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { reportedAs, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { clamp } from '../../../ui/sliders/steps'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'

/** The range of the target temperature, in degrees Celsius. */
export const lowestTarget = 16
export const highestTarget = 30
/** Modes by number. */
export const VENTILATE = 3
export const DRY = 4

const toTargetParams = (setTemp: number) => ({ setTemp: clamp(setTemp, lowestTarget, highestTarget) })

/** An air conditioner with numbered modes and speeds. The methods return commands. */
export class AIR_CONDITIONER_PROTOCOL extends SWITCHED_PROTOCOL {
  @reportedAs(readFault) accessor errorCode: FaultCode | undefined
  /** The temperature of the room. */
  @reportedNumber accessor temp: number | undefined
  @reportedNumber accessor hum: number | undefined
  /** The target temperature. */
  @reportedNumber accessor setTemp: number | undefined
  /** The keys on the device are locked; the app can still change everything. */
  @reportedNumber accessor lock: number | undefined
  /** 1 while the air outlet swings. */
  @reportedNumber accessor wind: number | undefined
  @reportedNumber accessor mode: number | undefined
  @reportedNumber accessor speed: number | undefined

  get switchStatus(): string | undefined {
    return this.getReported(this.switchKey)
  }
  get hasFault(): boolean {
    return this.errorCode !== undefined
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
  protocolSelectMode(mode: number): Params {
    return { mode }
  }
  protocolSelectSpeed(speed: number): Params {
    return { speed }
  }
  /** The command for a target that is one degree above this one. */
  protocolAddSetTemp(setTemp: number) {
    return toTargetParams(setTemp + 1)
  }
  /** The command for a target that is one degree below this one. */
  protocolSubSetTemp(setTemp: number) {
    return toTargetParams(setTemp - 1)
  }
  /** Locks or unlocks the keys; `lock` is the present state. */
  protocolLockToggle(lock: number): Params {
    return { lock: lock === 1 ? 0 : 1 }
  }
  /** Lets the air outlet swing, or stops it; `wind` is the present state. */
  protocolSwingToggle(wind: number): Params {
    return { wind: wind === 1 ? 0 : 1 }
  }
}
