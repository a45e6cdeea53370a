import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { type Drive, toPlace } from '../../../things/kits/motor/drive'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { BASIC_W6_PROTOCOL } from './protocol'

/** Whether the motor is calibrated. Before that it can't go to a position. */
export const knowsEnds = (thing: Thing): boolean => Boolean(stateOf(thing, BASIC_W6_PROTOCOL)?.calibState)

/** How a wall switch controls its motor. */
export const wallSwitchDrive: Drive = {
  key: 'electromotor',
  path: mdnsPath.LAN_CONTRO_ELETROLMOTOR,
  values: [0, 1, 2],
  readLast: (thing) => stateOf(thing, BASIC_W6_PROTOCOL)?.electromotor,
  place: {
    key: 'percentageControl',
    path: mdnsPath.LAN_CONTRO_PERCENTAGE,
    read: (thing) => toPlace(stateOf(thing, BASIC_W6_PROTOCOL)?.percentageControl),
  },
}
