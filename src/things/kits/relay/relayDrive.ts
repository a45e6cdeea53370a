import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { Thing } from '../../model/Thing'
import { stateOf } from '../../protocol/stateOf'
import { type Drive, toPlace } from '../motor/drive'
import { describePlace } from '../motor/place'
import { HBKN_M8_PROTOCOL, WorkMode } from './HBKN_M8_PROTOCOL'

/** The commands of a relay that drives a motor. */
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

/** The position of what a relay's motor moves: "40% open". Empty without a motor or a known position. */
export function describeMoved(thing: Thing): string {
  const relay = stateOf(thing, HBKN_M8_PROTOCOL)
  const place = relay?.WORK_MODE === WorkMode.asMotor ? toPlace(relay.CURRENT_LOCATION) : undefined
  return place === undefined ? '' : describePlace(place)
}
