import type { Thing } from '../../../things/model/Thing'

export const isReversed = ({ protocol }: Thing): boolean => protocol.getReported('motorDir') === 'reverse'

/** How far a press moves the curtain. The motor stores the `id`. */
export const runningModes = [
  { id: 1, name: 'MOVE_BY_STEPS', description: 'MOVE_BY_STEPS_DESC' },
  { id: 2, name: 'MOVE_TO_PLACE', description: 'MOVE_TO_PLACE_DESC' },
] as const
