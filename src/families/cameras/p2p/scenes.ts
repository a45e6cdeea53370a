import type { SceneTemplate } from '../../../things/templates/template'
import { CameraAlarmOperation } from './CameraAlarmOperation'

/** A scene can start when the camera detects motion, and can sound its siren. */
export const cameraScenes: SceneTemplate = {
  conditionOperations: { [CameraAlarmOperation.ACTION_MOVE]: CameraAlarmOperation },
  taskOperations: { [CameraAlarmOperation.ACTION_ALARM]: CameraAlarmOperation },
}
