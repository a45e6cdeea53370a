import type { SceneTemplate } from '../templates/template'
import { later } from '../templates/later'
import type { FunctionModel } from './functions/model'

/** Loaded when first needed, as it brings the scene editors. */
const getCreator = later(async () => (await import('./functions/createScenes')).createScenes)

/** The scene conditions and actions of a device type that a plug-in serves; undefined until they are loaded. */
export const getPluginScenes = (uiid: number, model: FunctionModel = {}): SceneTemplate | undefined =>
  getCreator()?.(uiid, model)
