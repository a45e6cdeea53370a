/*
 * Joins a store and a bridge of the `device` kind into one actions object, which `newWidget.ts`
 * registers under that kind.
 */
import { DeviceActions, type DeviceItem } from './DeviceActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

// Home-screen widgets for a single device

export const DeviceWidgetBridge = new WidgetBridge('device')
export const deviceWidgetStoreManger = new WidgetStore<DeviceItem>('device')
export const deviceWidgetUtil = new DeviceActions(deviceWidgetStoreManger, DeviceWidgetBridge)
