import { StatusActions, type StatusItem } from './StatusActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

// Home-screen widgets that show what sensors report.

/** Makes the phone render them. */
export const StatusWidgetBridge = new WidgetBridge('status')
/** What they show, stored for all programs of the app. */
export const statusWidgetStoreManger = new WidgetStore<StatusItem>('status')
/** Handles their touches and updates. */
export const statusWidgetManager = new StatusActions(statusWidgetStoreManger, StatusWidgetBridge)
