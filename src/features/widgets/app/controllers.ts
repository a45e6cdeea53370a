import { deviceWidgetUtil } from '../core/device'
import { RemoteWidgetUtil } from '../core/remote'
import { statusWidgetManager } from '../core/status'
import { ButtonsController, StatusController } from './DeviceController'
import { MySceneWidgetUtil } from './SceneController'
import { AndroidAppWidgetUtil } from './SingleController'

export { AndroidAppWidgetUtil, MySceneWidgetUtil }
export const MyDeviceWidgetController = new ButtonsController('MyDeviceWidgetController', deviceWidgetUtil)
export const MyRemoteWidgetUtil = new ButtonsController('MyRemoteWidgetUtil', RemoteWidgetUtil)
export const MyStatusWidgetController = new StatusController('MyStatusWidgetController', statusWidgetManager)

/** Those that follow devices. */
export const ofDevices = [
  AndroidAppWidgetUtil,
  MyRemoteWidgetUtil,
  MyDeviceWidgetController,
  MyStatusWidgetController,
] as const
export const controllers = [...ofDevices, MySceneWidgetUtil] as const
