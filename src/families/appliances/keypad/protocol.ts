import { PROTOCOL, reportedList, type Unread } from '../../../things/protocol/PROTOCOL'

export class KEYBOARD_PROTOCOL extends PROTOCOL {
  /** Its keys, with `index` and `name`. */
  @reportedList() accessor keyboard: readonly Unread[] = []
}
