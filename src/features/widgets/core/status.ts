import { StatusActions, type StatusItem } from './StatusActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

// Home-screen widgets that show what sensors report.

/** Makes the phone render the status widgets. */
export const StatusWidgetBridge = new WidgetBridge('status')
/** What each status widget shows, stored for all programs of the app. */
export const statusWidgetStoreManger = new WidgetStore<StatusItem>('status')
/** Handles touches and updates of the status widgets. */
export const statusWidgetManager = new StatusActions(statusWidgetStoreManger, StatusWidgetBridge)
