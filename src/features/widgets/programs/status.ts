import { statusWidgetManager } from '../core/status'
import { startProgram } from './startProgram'

// The program with which the phone serves widgets that show a device's state, also while the app itself isn't running
startProgram(statusWidgetManager)
