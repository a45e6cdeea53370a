import { RemoteWidgetUtil } from '../core/remote'
import { startProgram } from './startProgram'

startProgram(RemoteWidgetUtil)
