import { action, observableRef } from 'mobx'
import { readNumber, toRecord } from '../../../core/util/outside'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** 0 rings, 1 raises an alarm. */
type AccessoryType = 0 | 1
/** What the host does when an accessory fires: it says `message` or `ringer`, and keeps a record under that name. */
export interface HostSetting {
  capability?: unknown
  message?: unknown
  ringer?: unknown
}
export interface Accessory extends HostSetting {
  key: string
  type: AccessoryType
}
export type SubDevMap = Readonly<Record<string, Omit<Accessory, 'key'>>>
const readAccessory = (record: unknown): Omit<Accessory, 'key'> => {
  const { type, ...setting } = toRecord(record)
  return { ...setting, type: readNumber(type) === 1 ? 1 : 0 }
}

/** The unit that rings, with the buttons and sensors that belong to it. */
export class WIFI_DOORBELL_PROTOCOL extends PROTOCOL {
  /** The accessories at the start of the search. */
  @observableRef private accessor known: readonly string[] | undefined

  get subDevMap(): SubDevMap {
    const entries = Object.entries(toRecord(this.params['subDevMap']))
    return Object.fromEntries(entries.map(([key, record]) => [key, readAccessory(record)]))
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
