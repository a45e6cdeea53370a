import { StatusActions, type StatusItem } from './StatusActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

export const StatusWidgetBridge = new WidgetBridge('status')
export const statusWidgetStoreManger = new WidgetStore<StatusItem>('status')
export const statusWidgetManager = new StatusActions(statusWidgetStoreManger, StatusWidgetBridge)
