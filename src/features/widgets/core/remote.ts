/*
 * Hands a store and a bridge of the `remote` kind to `DeviceActions`, the class that also serves
 * the `device` kind.
 */
import { DeviceActions, type DeviceItem } from './DeviceActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

// Home-screen widgets for several devices

export const RemoteWidgetBridge = new WidgetBridge('remote')
export const MyRemoteWidgetStore = new WidgetStore<DeviceItem>('remote')
export const RemoteWidgetUtil = new DeviceActions(MyRemoteWidgetStore, RemoteWidgetBridge)
