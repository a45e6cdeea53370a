import { action, observableRef } from 'mobx'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** 0 rings, 1 raises an alarm. */
export type AccessoryType = 0 | 1
export interface HostSetting {
  capability?: 'message' | 'ringer'
  message?: { content: string; sound: number; volume: number; cycle: number; target: number }
  ringer?: { bell: number; volume: number; target: number }
}
export interface Accessory extends HostSetting {
  key: string
  type: AccessoryType
}
export type SubDevMap = Record<string, Omit<Accessory, 'key'>>

/** The unit that rings, with the buttons and sensors that belong to it. */
export class WIFI_DOORBELL_PROTOCOL extends PROTOCOL {
  /** Those that it had when it began to look for new ones. */
  @observableRef private accessor known: readonly string[] | undefined

  get subDevMap(): SubDevMap {
    return this.params['subDevMap'] ?? {}
  }
  get awayFromHome(): boolean {
    return this.params['awayFromHome'] === true
  }

  /** Found since the search began. */
  get pairingCount(): number {
    const { known } = this
    return known ? Object.keys(this.subDevMap).filter((key) => !known.includes(key)).length : 0
  }
  @action beginCount(): void {
    this.known = Object.keys(this.subDevMap)
  }
  @action endCount(): void {
    this.known = undefined
  }
}
