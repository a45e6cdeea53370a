import { PROTOCOL, reportedList, type Unread } from '../../../things/protocol/PROTOCOL'

/** The state of a keypad. */
export class KEYBOARD_PROTOCOL extends PROTOCOL {
  /** The keys of the keypad, with `index` and `name`. */
  @reportedList() accessor keyboard: readonly Unread[] = []
}
