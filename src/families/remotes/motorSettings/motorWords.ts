/*
 * Lists the directions and running modes of a motor, shared by the choice pages and the setting
 * rows.
 */
import type { Thing } from '../../../things/model/Thing'
import type { Direction } from '../curtainMotor/protocol'

export const directions = [
  { id: 'forward', name: 'DIRECTION_FORWARD' },
  { id: 'reverse', name: 'DIRECTION_REVERSE' },
] as const
/**
 * Anything but 'reverse', even a missing report, counts as forward.
 */
export const readDirection = ({ protocol }: Thing): Direction =>
  protocol.getReported('motorDir') === 'reverse' ? 'reverse' : 'forward'

export const runningModes = [
  { id: 1, name: 'MOVE_WHILE_HELD', description: 'MOVE_WHILE_HELD_DESC' },
  { id: 2, name: 'MOVE_TO_PLACE', description: 'MOVE_TO_PLACE_DESC' },
] as const
