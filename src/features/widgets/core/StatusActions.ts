/*
 * Refreshes sensor entries on widgets. A touch asks the device for its readings and merges them
 * into the stored entries, while a local update swaps the entries whole.
 */
import type { WidgetTask } from '../../../native/widgets'
import { readStatus, type StatusRecord } from './readings'
import { readDevice } from './requests'
import { WidgetActions } from './WidgetActions'

export type StatusItem = StatusRecord & { isNotExist?: boolean }

/** Widgets that show what a sensor reports. A touch reads it again. */
export class StatusActions extends WidgetActions<StatusItem> {
  protected async press(items: readonly StatusItem[], { deviceid }: WidgetTask) {
    const item = items.find((one) => one.deviceid === String(deviceid))
    if (!item) throw new Error('no such device')
    const { params, online } = await readDevice(this.store, item.deviceid)
    // Only an explicit false marks the sensor offline; a missing `online` counts as online.
    const readings = { ...readStatus(item, (key) => params[key]), isOffline: online === false }
    // Merges into the entry as stored now, not `item`, which was read before the request.
    await this.replace((now) => (now.deviceid === item.deviceid ? { ...now, ...readings } : now))
  }

  updateLocal(deviceid: string, info: StatusItem): Promise<void> {
    return this.replace((item) => (item.deviceid === deviceid ? info : item))
  }
}
