import { deviceWidgetUtil } from '../core/device'
import { startProgram } from './startProgram'

startProgram(deviceWidgetUtil)
