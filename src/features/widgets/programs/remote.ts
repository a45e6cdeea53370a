import { RemoteWidgetUtil } from '../core/remote'
import { startProgram } from './startProgram'

// Serves widgets for several devices, also while the app itself isn't running
startProgram(RemoteWidgetUtil)
