import { stateCondition } from '../../../things/kits/readings/stateConditions'
import type { SceneTemplate } from '../../../things/templates/template'

/** The trigger of a scene for "the door is opened" or "the door is closed". */
const DoorSensorOperation = stateCondition<string>('SENSOR_DOOR', [
  ['on', 'ZIGBEE_DOOR_OPENED'],
  ['off', 'ZIGBEE_DOOR_CLOSED'],
])
/** A scene can start when the door is opened or closed. */
export const doorScenes: SceneTemplate = { conditionOperations: { switch: DoorSensorOperation } }
