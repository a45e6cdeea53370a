import { statusWidgetManager } from '../core/status'
import { startProgram } from './startProgram'

// Serves widgets that show a device's state, also while the app itself isn't running
startProgram(statusWidgetManager)
