import { action, observableRef } from 'mobx'
import { readNumber, toRecord } from '../../../core/util/outside'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** 0: a button that rings. 1: a sensor that raises an alarm. */
type AccessoryType = 0 | 1
/** How the doorbell rings. `capability` names the record that counts: "message" for speech, "ringer" for a bell. */
export interface HostSetting {
  capability?: unknown
  message?: unknown
  ringer?: unknown
}
/** A button or sensor that makes the host ring. */
export interface Accessory extends HostSetting {
  key: string
  type: AccessoryType
}
/** The accessories by their key. */
export type SubDevMap = Readonly<Record<string, Omit<Accessory, 'key'>>>
const readAccessory = (record: unknown): Omit<Accessory, 'key'> => {
  const { type, ...setting } = toRecord(record)
  return { ...setting, type: readNumber(type) === 1 ? 1 : 0 }
}

/** The state of a doorbell: the host, which rings, and its accessories. */
export class WIFI_DOORBELL_PROTOCOL extends PROTOCOL {
  /** Keys of the accessories that the doorbell had when the search began. */
  @observableRef private accessor knownKeys: readonly string[] | undefined

  /** The buttons and sensors that make the doorbell ring. */
  get subDevMap(): SubDevMap {
    const entries = Object.entries(toRecord(this.params['subDevMap']))
    return Object.fromEntries(entries.map(([key, record]) => [key, readAccessory(record)]))
  }
  /** Whether "Away" is on: only then do the alarm sensors sound an alarm. */
  get awayFromHome(): boolean {
    return this.params['awayFromHome'] === true
  }

  /** How many accessories have joined since the search began. */
  get pairingCount(): number {
    const { knownKeys } = this
    return knownKeys ? Object.keys(this.subDevMap).filter((key) => !knownKeys.includes(key)).length : 0
  }
  /** Starts to count accessories that join. */
  @action beginCount(): void {
    this.knownKeys = Object.keys(this.subDevMap)
  }
  @action endCount(): void {
    this.knownKeys = undefined
  }
}
