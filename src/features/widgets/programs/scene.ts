import { SceneWidgetManager } from '../core/scene'
import { startProgram } from './startProgram'

// Serves widgets for scenes, also while the app itself isn't running
startProgram(SceneWidgetManager)
