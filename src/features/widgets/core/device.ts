import { DeviceActions, type DeviceItem } from './DeviceActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

/** Draws the widgets for single devices on the phone's home screen. */
export const DeviceWidgetBridge = new WidgetBridge('device')
/** Stores which device each of these widgets has, and its state. */
export const deviceWidgetStoreManger = new WidgetStore<DeviceItem>('device')
/** Handles touches on these widgets. */
export const deviceWidgetUtil = new DeviceActions(deviceWidgetStoreManger, DeviceWidgetBridge)
