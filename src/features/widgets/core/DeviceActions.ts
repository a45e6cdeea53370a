import { toList } from '../../../core/util/outside'
import { Queues } from '../../../native/Queues'
import type { WidgetDeviceInfo, WidgetTask } from '../../../native/widgets'
import { getExclusive } from '../../../core/util/exclusion'
import { isExpected } from '../../../core/util/isExpected'
import { applyChange, createCommand, type DeviceNow, hasOtherWork } from './commands'
import { getDeviceStatus, updataDeviceStatus } from './requests'
import { WidgetActions } from './WidgetActions'

/** A device as a widget stores it. With `isNotExist` the widget can no longer switch it. */
export type DeviceItem = WidgetDeviceInfo & { isNotExist?: boolean }
/** Icons that the user has chosen for channels, by outlet. */
export type ChannelIcons = Record<string, number>

/** What a widget for a single channel needs of the device's channels. */
interface OfChannels {
  icons: ChannelIcons
  /** Whether each channel can be switched by itself. */
  isFree: boolean
}

/** Updates the entry of a single channel from its device. The channel keeps its own name and picture. */
function updateChannel(item: DeviceItem, info: WidgetDeviceInfo, { icons, isFree }: OfChannels): DeviceItem {
  const { currentSplitOutlet: outlet = 0 } = item
  const { name, switches, isOffline } = info
  const channelName = switches?.find((one) => one.outlet === outlet)?.channelName
  const displayIconType = icons[outlet] ?? item.displayIconType
  return { ...item, displayIconType, name, switches, isOffline, channelName, isNotExist: !isFree }
}

/** Updates an entry whose device now drives a motor in place of lamps, or the reverse. Only relays have buttons for both. */
const updateWorkMode = (item: DeviceItem, workMode: number): DeviceItem =>
  item.widgetType && !item.isSplitDevice
    ? { ...item, workMode: workMode as WidgetDeviceInfo['workMode'] }
    : { ...item, isNotExist: true }

type Channel = NonNullable<WidgetDeviceInfo['switches']>[number]

/** Widgets with buttons for devices: a device widget has one device, a remote widget several. */
export class DeviceActions extends WidgetActions<DeviceItem> {
  /** Some devices take all outlets in one command, so touches on one device go out one after the other. */
  private readonly touches = new Queues()

  /**
   * Reads the channels before one of them is switched. Others may have been switched at the wall, or exclude each other by
   * now, or all of them may drive a motor.
   */
  private async readChannels(info: DeviceItem): Promise<DeviceNow> {
    const { deviceid } = info
    const { error, data } = await getDeviceStatus(this.store, deviceid)
    if (error !== 0) throw new Error(`refused with ${error}`)
    const { workMode, lock = 0, locks, switches = [] } = data?.params ?? {}
    if (hasOtherWork(info, workMode)) {
      await this.replace((item) => (item.deviceid === deviceid ? updateWorkMode(item, Number(workMode)) : item))
      throw new Error('it works as something else now')
    }
    const known = info.switches!
    const find = (outlet: number) => toList<Channel>(switches).find((one) => one?.outlet === outlet)?.switch
    const now = known.map((one) => ({ ...one, switch: find(one.outlet) ?? one.switch }))
    return { switches: now, exclusive: getExclusive({ lock, locks }, known.length) }
  }

  protected async press(items: readonly DeviceItem[], { deviceid, index = 0, isSplitDevice }: WidgetTask) {
    const shown = items.find(
      (one) => one.deviceid === String(deviceid) && (!isSplitDevice || one.currentSplitOutlet === index),
    )
    if (!shown) throw new Error('no such device')
    const { deviceid: id } = shown
    const since = Date.now()
    await this.touches.run(id, async () => {
      const now = Number(shown.switches?.length) > 1 ? await this.readChannels(shown) : undefined
      if (!isExpected(since)) throw new Error('too late')
      const { params, change = {} } = createCommand(shown, index, now)
      const { error } = await updataDeviceStatus(this.store, { id, params })
      if (error !== 0) throw new Error(`refused with ${error}`)
      await this.replace((item) => (item.deviceid === id ? applyChange(item, change) : item))
    })
  }

  /** Updates the device on all widgets that show it. */
  updateLocal(deviceid: string, info: DeviceItem, channels: OfChannels): Promise<void> {
    return this.replace((item) => {
      if (item.deviceid !== deviceid) return item
      return item.isSplitDevice ? updateChannel(item, info, channels) : info
    })
  }
}
