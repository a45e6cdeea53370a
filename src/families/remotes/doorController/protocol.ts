import type { Drive } from '../../../things/kits/motor/drive'
import type { HasOnState } from '../../../things/protocol/abilities'
import {
  PROTOCOL,
  reported,
  reportedFlag,
  reportedNumber,
  reportedRecord,
  reportedText,
  type Unread,
} from '../../../things/protocol/PROTOCOL'

export const doorDrive: Drive = { key: 'switch', values: ['on', 'pause', 'off'] }

export const DoorState = { closed: 0, open: 1, fault: 2 } as const
const petDoor = 1

/** Opens and closes a door for people, or a small one for pets. */
export class DOOR_CONTROL_PROTOCOL extends PROTOCOL implements HasOnState {
  @reported accessor switch: string | undefined
  @reportedNumber accessor doorType: number | undefined
  @reportedNumber accessor doorState: number | undefined
  /** The daylight of this moment: two hexadecimal digits. */
  @reportedText accessor br: string | undefined
  /** When it opens and closes by itself. */
  @reportedRecord() accessor ctrlSet: Unread = {}
  /** Whether the device's clock follows summer time. */
  @reportedFlag accessor dstEnabled = 1

  get isPetDoor(): boolean {
    return Number(this.doorType) === petDoor
  }
  isOn(): boolean {
    return this.doorState !== undefined && Number(this.doorState) !== DoorState.closed
  }
}
