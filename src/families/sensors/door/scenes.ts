import { stateCondition } from '../../../things/kits/readings/stateConditions'
import type { SceneTemplate } from '../../../things/templates/template'

const DoorSensorOperation = stateCondition<string>('SENSOR_DOOR', [
  ['on', 'ZIGBEE_DOOR_OPENED'],
  ['off', 'ZIGBEE_DOOR_CLOSED'],
])
export const doorScenes: SceneTemplate = { conditionOperations: { switch: DoorSensorOperation } }
