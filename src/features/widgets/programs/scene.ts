import { SceneWidgetManager } from '../core/scene'
import { startProgram } from './startProgram'

startProgram(SceneWidgetManager)
