import { stateCondition } from '../../../things/kits/readings/stateConditions'
import type { SceneTemplate } from '../../../things/templates/template'

const DoorSensorOperation = stateCondition<string>('SENSOR_DOOR', [
  ['on', 'ZIGBEE_DOOR_OPENED'],
  ['off', 'ZIGBEE_DOOR_CLOSED'],
])
/** A scene can start when the door is opened or closed. */
export const doorScenes: SceneTemplate = { conditionOperations: { switch: DoorSensorOperation } }
