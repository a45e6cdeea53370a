import { PROTOCOL, reported } from '../../../things/protocol/PROTOCOL'

export interface KeyRecord {
  index?: number
  name?: string
}
export class KEYBOARD_PROTOCOL extends PROTOCOL {
  @reported accessor keyboard: readonly KeyRecord[] = []
}
