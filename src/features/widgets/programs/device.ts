import { deviceWidgetUtil } from '../core/device'
import { startProgram } from './startProgram'

// Serves widgets for one device, also while the app itself isn't running
startProgram(deviceWidgetUtil)
