/*
 * Builds two choice pages for a curtain motor, which read the picked id from the thing's reports
 * and turn a new id into params through the motor's protocol.
 */
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { stateOf } from '../../../things/protocol/stateOf'
import { CURTAIN_MOTOR_PROTOCOL } from '../curtainMotor/protocol'
import { directions, readDirection, runningModes } from './motorWords'

export const direction = choiceScreen({
  title: 'CURTAIN_DIRECTION',
  note: 'CURTAIN_DIRECTION_NOTE',
  choices: directions,
  picked: readDirection,
  toParams: (id, thing) => stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!.setMotorDir(id),
})

export const runningMode = choiceScreen({
  title: 'MOVE_MODE',
  choices: runningModes,
  // The ids are numbers, so a reported "2" must become 2 to match.
  picked: ({ protocol }) => Number(protocol.getReported('runningMode')),
  toParams: (id, thing) => stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!.setRunningMode(id),
  vibrates: true,
})
