import { PROTOCOL, reportedNumber } from '../../../things/protocol/PROTOCOL'

/** A remote that starts scenes: which of its buttons was pressed last, and how. */
export class M2_PROTOCOL extends PROTOCOL {
  /** The button that was pressed last, from 0. */
  @reportedNumber accessor outlet: number | undefined
  /** How the button was pressed: a place in `presses`. */
  @reportedNumber accessor key: number | undefined
}
