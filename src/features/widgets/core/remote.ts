import { DeviceActions, type DeviceItem } from './DeviceActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

/** Draws the widgets for several devices on the phone's home screen. */
export const RemoteWidgetBridge = new WidgetBridge('remote')
/** Stores which devices each of these widgets has, and their states. */
export const MyRemoteWidgetStore = new WidgetStore<DeviceItem>('remote')
/** Handles touches on these widgets. */
export const RemoteWidgetUtil = new DeviceActions(MyRemoteWidgetStore, RemoteWidgetBridge)
