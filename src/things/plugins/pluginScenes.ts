import type { SceneTemplate } from '../templates/template'
import { later } from '../templates/later'
import type { FunctionModel } from './functions/model'

/** Scenes bring their editors, which no list needs. */
const getCreator = later(async () => (await import('./functions/createScenes')).createScenes)

/** What a device that describes itself can report and do in scenes. */
export const getPluginScenes = (uiid: number, model: FunctionModel = {}): SceneTemplate | undefined =>
  getCreator()?.(uiid, model)
