import { toList } from '../../../core/util/outside'
import type { WidgetDeviceInfo, WidgetTask } from '../../../native/widgets'
import { getExclusive } from '../../../core/util/exclusion'
import { addTouch, createCommand, type DeviceNow, hasOtherWork, type Touch } from './commands'
import { getDeviceStatus, updataDeviceStatus } from './requests'
import { WidgetActions } from './WidgetActions'

export type DeviceItem = WidgetDeviceInfo & { isNotExist?: boolean }
/** Icons that the user has chosen for channels, by outlet. */
export type ChannelIcons = Record<string, number>

interface OfChannels {
  icons: ChannelIcons
  /** Each can be switched by itself. */
  isFree: boolean
}

/** One channel follows its device, and keeps its own name and picture. */
function followDevice(item: DeviceItem, info: WidgetDeviceInfo, { icons, isFree }: OfChannels): DeviceItem {
  const { currentSplitOutlet: outlet = 0 } = item
  const { name, switches, isOffline } = info
  const channelName = switches?.find((one) => one.outlet === outlet)?.channelName
  const displayIconType = icons[outlet] ?? item.displayIconType
  return { ...item, displayIconType, name, switches, isOffline, channelName, isNotExist: !isFree }
}

/** A relay has buttons for its motor, too. */
const followWork = (item: DeviceItem, workMode: number): DeviceItem =>
  item.widgetType && !item.isSplitDevice
    ? { ...item, workMode: workMode as WidgetDeviceInfo['workMode'] }
    : { ...item, isNotExist: true }

type Channel = NonNullable<WidgetDeviceInfo['switches']>[number]
type Underway = Touch & { index: number }
/** Whoever has touched a button looks for another way by then, in ms. */
const patience = 10_000
const addAll = (info: WidgetDeviceInfo, touches: readonly Touch[]): WidgetDeviceInfo =>
  touches.reduce((now, touch) => addTouch(now, touch), info)

/** Devices with their buttons: one on a device widget, several on a remote one. */
export class DeviceActions extends WidgetActions<DeviceItem> {
  /** Touches that the cloud hasn't answered yet. */
  private readonly underway = new Set<Underway>()

  /**
   * Of several channels one may have been switched at the wall, or exclude another by now; or all of them drive a motor.
   * The program hears of none of this, so it asks.
   */
  private async ask(info: DeviceItem, others: readonly Underway[]): Promise<DeviceNow> {
    const { deviceid } = info
    const { error, data } = await getDeviceStatus(this.store, deviceid)
    if (error !== 0) throw new Error(`refused with ${error}`)
    const { workMode, lock = 0, locks, switches = [] } = data?.params ?? {}
    if (hasOtherWork(info, workMode)) {
      await this.replace((item) => (item.deviceid === deviceid ? followWork(item, Number(workMode)) : item))
      throw new Error('it works as something else now')
    }
    const known = info.switches!
    const find = (outlet: number) => toList<Channel>(switches).find((one) => one?.outlet === outlet)?.switch
    const now = known.map((one) => ({ ...one, switch: find(one.outlet) ?? one.switch }))
    const exclusive = getExclusive({ lock, locks }, known.length)
    return { switches: addAll({ ...info, switches: now }, others).switches!, exclusive }
  }

  protected async press(items: readonly DeviceItem[], { deviceid, index = 0, isSplitDevice }: WidgetTask) {
    const stored = items.find(
      (one) => one.deviceid === String(deviceid) && (!isSplitDevice || one.currentSplitOutlet === index),
    )
    if (!stored) throw new Error('no such device')
    const { deviceid: id } = stored
    // Some devices hear all their outlets at once: the next button builds on those that are still on their way.
    const others = [...this.underway].filter((touch) => touch.before.deviceid === id && touch.index !== index)
    const before = addAll(stored, others)
    const touch = { before, expected: createCommand(before, index).expected, index }
    const since = Date.now()
    this.underway.add(touch)
    try {
      const now = Number(stored.switches?.length) > 1 ? await this.ask(stored, others) : undefined
      if (Date.now() - since > patience) throw new Error('too late')
      const { params, expected } = createCommand(before, index, now)
      touch.expected = expected
      const { error } = await updataDeviceStatus(this.store, { id, params })
      if (error !== 0) throw new Error(`refused with ${error}`)
      await this.replace((item) => (item.deviceid === id ? addTouch(item, touch) : item))
    } finally {
      this.underway.delete(touch)
    }
  }

  /** The device stands so on all widgets that show it. */
  updateLocal(deviceid: string, info: DeviceItem, channels: OfChannels): Promise<void> {
    return this.replace((item) => {
      if (item.deviceid !== deviceid) return item
      return item.isSplitDevice ? followDevice(item, info, channels) : info
    })
  }
}
