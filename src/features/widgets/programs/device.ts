import { deviceWidgetUtil } from '../core/device'
import { startProgram } from './startProgram'

// The program with which the phone serves widgets for one device, also while the app itself isn't running
startProgram(deviceWidgetUtil)
