import curtain from './curtain/type'
import curtainMotor from './curtainMotor/type'
import doorController from './doorController/type'
import doorRemotes from './doorRemote/types'
import rollingDoors from './rollingDoor/types'
import zigbeeCurtains from './zigbeeCurtain/types'

/** All types of doors and curtains. */
export const motors = [...rollingDoors, ...doorRemotes, doorController, curtain, ...zigbeeCurtains, curtainMotor]
