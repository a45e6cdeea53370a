import { statusWidgetManager } from '../core/status'
import { startProgram } from './startProgram'

startProgram(statusWidgetManager)
