import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { stateOf } from '../../protocol/stateOf'
import { type Drive, toPlace } from '../motor/drive'
import { HBKN_M8_PROTOCOL } from './HBKN_M8_PROTOCOL'

export const relayDrive: Drive = {
  key: 'motorTurn',
  path: mdnsPath.LAN_CONTROL_MOTOR_TURN,
  values: [1, 0, 2],
  readLast: (thing) => stateOf(thing, HBKN_M8_PROTOCOL)?.MOTOR_TURN,
  place: {
    key: 'location',
    path: mdnsPath.LAN_CONTROL_LOCATION,
    read: (thing) => toPlace(stateOf(thing, HBKN_M8_PROTOCOL)?.CURRENT_LOCATION),
  },
}
