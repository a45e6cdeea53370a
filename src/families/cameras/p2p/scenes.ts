import type { SceneTemplate } from '../../../things/templates/template'
import { CameraAlarmOperation } from './CameraAlarmOperation'

export const cameraScenes: SceneTemplate = {
  conditionOperations: { [CameraAlarmOperation.ACTION_MOVE]: CameraAlarmOperation },
  taskOperations: { [CameraAlarmOperation.ACTION_ALARM]: CameraAlarmOperation },
}
