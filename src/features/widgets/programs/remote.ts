import { RemoteWidgetUtil } from '../core/remote'
import { startProgram } from './startProgram'

// The program with which the phone serves widgets for several devices, also while the app itself isn't running
startProgram(RemoteWidgetUtil)
