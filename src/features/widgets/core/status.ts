/*
 * Creates one store and one bridge of the `status` kind and gives both to the actions object that
 * works on them.
 */
import { StatusActions, type StatusItem } from './StatusActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

// Home-screen widgets that show what sensors report.

export const StatusWidgetBridge = new WidgetBridge('status')
export const statusWidgetStoreManger = new WidgetStore<StatusItem>('status')
export const statusWidgetManager = new StatusActions(statusWidgetStoreManger, StatusWidgetBridge)
