import type { WidgetDeviceInfo, WidgetTask } from '../../../native/widgets'
import { addTouch, createCommand, type Touch } from './commands'
import { updataDeviceStatus } from './requests'
import { WidgetActions } from './WidgetActions'

export type DeviceItem = WidgetDeviceInfo & { isNotExist?: boolean }
/** Icons that the user has chosen for channels, by outlet. */
export type ChannelIcons = Record<string, number>

/** One channel follows its device, and keeps its own name and picture. */
function followDevice(item: DeviceItem, info: WidgetDeviceInfo, icons: ChannelIcons): DeviceItem {
  const { currentSplitOutlet: outlet = 0 } = item
  const { name, switches, isOffline } = info
  const channelName = switches?.find((one) => one.outlet === outlet)?.channelName
  return { ...item, displayIconType: icons[outlet] ?? item.displayIconType, name, switches, isOffline, channelName }
}

/** Devices with their buttons: one on a device widget, several on a remote one. */
export class DeviceActions extends WidgetActions<DeviceItem> {
  /** Touches that the cloud hasn't answered yet. */
  private readonly underway = new Set<Touch & { index: number }>()

  protected async press(items: readonly DeviceItem[], { deviceid, index = 0, isSplitDevice }: WidgetTask) {
    const stored = items.find(
      (one) => one.deviceid === String(deviceid) && (!isSplitDevice || one.currentSplitOutlet === index),
    )
    if (!stored) throw new Error('no such device')
    const { deviceid: id } = stored
    // Some devices hear all their outlets at once: the next button builds on those that are still on their way.
    const before = [...this.underway]
      .filter((touch) => touch.before.deviceid === id && touch.index !== index)
      .reduce((now, touch) => addTouch(now, touch), stored)
    const { params, expected } = createCommand(before, index)
    const touch = { before, expected, index }
    this.underway.add(touch)
    try {
      const { error } = await updataDeviceStatus(this.store, { id, params })
      if (error !== 0) throw new Error(`refused with ${error}`)
      await this.replace((item) => (item.deviceid === id ? addTouch(item, touch) : item))
    } finally {
      this.underway.delete(touch)
    }
  }

  /** The device stands so on all widgets that show it. */
  updateLocal(deviceid: string, info: DeviceItem, icons: ChannelIcons = {}): Promise<void> {
    return this.replace((item) => {
      if (item.deviceid !== deviceid) return item
      return item.isSplitDevice ? followDevice(item, info, icons) : info
    })
  }
}
