import { PROTOCOL, reportedList } from '../../../things/protocol/PROTOCOL'

export interface KeyRecord {
  index?: number
  name?: string
}
export class KEYBOARD_PROTOCOL extends PROTOCOL {
  @reportedList accessor keyboard: readonly KeyRecord[] = []
}
