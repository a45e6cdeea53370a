import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { clamp } from '../../../ui/sliders/steps'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

export const lowest = 16
export const highest = 30
/** Modes by number. */
export const VENTILATE = 3
export const DRY = 4

const setTo = (setTemp: number) => ({ setTemp: clamp(setTemp, lowest, highest) })

/** An air conditioner with numbered modes and speeds. */
export class AIR_CONDITIONER_PROTOCOL extends APPLIANCE_PROTOCOL {
  @reported accessor errorCode: string | number = '0'
  @reported accessor temp: number | undefined = undefined
  @reported accessor hum: number | undefined = undefined
  @reported accessor setTemp = 26
  /** Its own keys are locked; the app still reaches everything. */
  @reported accessor lock = 0
  @reported accessor wind = 0
  @reported accessor mode = 1
  @reported accessor speed = 4

  get switchStatus(): string {
    return this.power
  }
  get hasFault(): boolean {
    return String(this.errorCode) !== '0'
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
  protocolAddSetTemp(setTemp: number) {
    return setTo(setTemp + 1)
  }
  protocolSubSetTemp(setTemp: number) {
    return setTo(setTemp - 1)
  }
  protocolLockToggle(lock: number): Params {
    return { lock: lock === 1 ? 0 : 1 }
  }
  protocolSwingToggle(wind: number): Params {
    return { wind: wind === 1 ? 0 : 1 }
  }
}
