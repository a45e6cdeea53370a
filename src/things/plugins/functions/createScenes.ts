import type { SceneTemplate } from '../../templates/template'
import { DynamicDeviceScene } from './DynamicDeviceFunctions'
import './DynamicDeviceOperations'
import { getSpecialDynamicScene } from './getSpecialDynamicScene'
import type { FunctionModel } from './model'

export const createScenes = (uiid: number, model: FunctionModel): SceneTemplate =>
  getSpecialDynamicScene(uiid) ?? DynamicDeviceScene(model)
