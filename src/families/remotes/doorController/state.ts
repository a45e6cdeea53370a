/*
 * Puts the door's state into words for the detail page and for lists, both through `describeDoor`.
 */
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DOOR_CONTROL_PROTOCOL, DoorState } from './protocol'

/** The door's state in words; empty before its first report. */
export function describeDoor({ doorState }: DOOR_CONTROL_PROTOCOL): string {
  const state = toNumber(doorState, -1)
  if (state < 0) return ''
  // Only 0 and 2 have words of their own; any other state from 0 up, such as 3, reads as opened.
  return I18n.t(state === DoorState.closed ? 'DOOR_CLOSED' : state === DoorState.fault ? 'DOOR_FAULT' : 'DOOR_OPENED')
}

export const DoorControlListStatus = {
  getListStatusText(thing: Thing): string {
    const door = stateOf(thing, DOOR_CONTROL_PROTOCOL)
    return door ? describeDoor(door) : ''
  },
}
