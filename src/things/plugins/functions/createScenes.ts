import type { SceneTemplate } from '../../templates/template'
import { DynamicDeviceScene } from './DynamicDeviceFunctions'
import './DynamicDeviceOperations'
import { getSpecialDynamicScene } from './getSpecialDynamicScene'
import type { FunctionModel } from './model'

/** The scene conditions and actions of a device type: the app's own for some types, otherwise by the model. */
export const createScenes = (uiid: number, model: FunctionModel): SceneTemplate =>
  getSpecialDynamicScene(uiid) ?? DynamicDeviceScene(model)
