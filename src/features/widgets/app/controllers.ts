import { deviceWidgetUtil } from '../core/device'
import type { WidgetKind } from '../core/kinds'
import { RemoteWidgetUtil } from '../core/remote'
import { statusWidgetManager } from '../core/status'
import type { WidgetActions } from '../core/WidgetActions'
import { ButtonsController, DeviceController, StatusController } from './DeviceController'
import { MySceneWidgetUtil } from './SceneController'
import { AndroidAppWidgetUtil } from './SingleController'
import type { WidgetController } from './WidgetController'

// Each controller keeps the widgets of one kind up to date
export { AndroidAppWidgetUtil, MySceneWidgetUtil }
/** Widgets with buttons for one device. */
export const MyDeviceWidgetController = new ButtonsController('MyDeviceWidgetController', deviceWidgetUtil)
/** Widgets with buttons for several devices. */
export const MyRemoteWidgetUtil = new ButtonsController('MyRemoteWidgetUtil', RemoteWidgetUtil)
export const MyStatusWidgetController = new StatusController('MyStatusWidgetController', statusWidgetManager)

/** The controllers of widgets by their kind; those for a single device have `AndroidAppWidgetUtil`. */
export const controllersByKind: Record<WidgetKind, WidgetController & { actions: WidgetActions<any> }> = {
  remote: MyRemoteWidgetUtil,
  device: MyDeviceWidgetController,
  status: MyStatusWidgetController,
  scene: MySceneWidgetUtil,
}
export const controllers = [AndroidAppWidgetUtil, ...Object.values(controllersByKind)]
/** The controllers of widgets that show devices. */
export const deviceControllers = [
  AndroidAppWidgetUtil,
  ...Object.values(controllersByKind).filter((one) => one instanceof DeviceController),
]
