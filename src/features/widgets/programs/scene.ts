import { SceneWidgetManager } from '../core/scene'
import { startProgram } from './startProgram'

// The program with which the phone serves widgets for scenes, also while the app itself isn't running
startProgram(SceneWidgetManager)
