import type { WidgetDeviceInfo, WidgetTask } from '../../../native/widgets'
import { createCommand } from './commands'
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
  protected async press(items: readonly DeviceItem[], { deviceid, index = 0, isSplitDevice }: WidgetTask) {
    const item = items.find(
      (one) => one.deviceid === String(deviceid) && (!isSplitDevice || one.currentSplitOutlet === index),
    )
    if (!item) throw new Error('no such device')
    const { params, expected } = createCommand(item, index)
    const { error } = await updataDeviceStatus(this.store, { id: item.deviceid, params })
    if (error !== 0) throw new Error(`refused with ${error}`)
    await this.updateLocal(item.deviceid, expected)
  }

  /** The device stands so on all widgets that show it. A touched channel tells only how the channels stand. */
  updateLocal(deviceid: string, info: DeviceItem, icons: ChannelIcons = {}): Promise<void> {
    return this.replace((item) => {
      if (item.deviceid !== deviceid) return item
      if (item.isSplitDevice) return followDevice(item, info, icons)
      return info.isSplitDevice ? { ...item, switches: info.switches } : info
    })
  }
}
