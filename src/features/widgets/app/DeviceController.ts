import { attempt } from '../../../core/launch/attempt'
import { buildForCloud } from '../../../things/kits/advertising/isAdvertising'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import type { Thing } from '../../../things/model/Thing'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import type { SplitThing } from '../../../things/split/SplitThing'
import type { DeviceActions } from '../core/DeviceActions'
import type { StatusActions } from '../core/StatusActions'
import type { WidgetActions } from '../core/WidgetActions'
import { allThings } from './allThings'
import { createChannelInfo, createDeviceInfo, createStatusInfo, findStatusKind, getChannelIcons } from './records'
import { saveWidgetLogin, WidgetController } from './WidgetController'

/** What a widget stores of a device. */
type Entry = object & { deviceid: string; isNotExist?: boolean }
/** Whether this is a channel that the user shows as a thing of its own. */
export const isChannel = (thing: Thing): thing is SplitThing => 'parentThing' in thing

/** Whether a widget can switch the thing: it sends commands to the cloud itself, and knows only some of them. */
function hasButtons({ template, protocol }: Thing): boolean {
  if (!template.isSupportRemoteAppWidget || protocol.isLocalDevice()) return false
  if (template.isSingle || template.widgetType) return true
  return hasFreeChannels({ protocol }) && 'switches' in buildForCloud(() => protocol.toggleIndex?.(0) ?? {})
}

/** The devices that a widget can show, each once. */
export function selectShowable(things: readonly Thing[], canShow: (thing: Thing) => boolean): Thing[] {
  const taken = new Set<string>()
  return things.filter((thing) => {
    if (thing.groupThing || !thing.deviceid || taken.has(thing.deviceid) || !canShow(thing)) return false
    taken.add(thing.deviceid)
    return true
  })
}

/** Keeps widgets that show devices up to date. */
export abstract class DeviceController<E extends Entry = Entry> extends WidgetController {
  constructor(
    protected readonly name: string,
    readonly actions: WidgetActions<E>,
  ) {
    super()
  }
  get shownIds(): string[] {
    return Object.values(this.actions.store.data).flatMap(({ detailInfo }) =>
      detailInfo.map(({ deviceid }) => deviceid),
    )
  }
  /** Which of these things such a widget may show. Channels that the user shows as things of their own count singly. */
  abstract getCustomAppWidgetThingList(things: readonly Thing[]): Thing[]
  /** Makes the entry that a widget stores of a device. */
  abstract createItem(thing: Thing): E
  /** Updates what widgets store of this device. */
  protected abstract updateItems(thing: Thing): Promise<void>
  /** Whether an entry can't be shown any more although its device still exists. */
  protected isLost(_item: E): boolean {
    return false
  }

  saveLogin(): Promise<void> {
    return saveWidgetLogin(this.actions.store, 'UPDATE_DEVICE_STATUS')
  }
  updateAll(): Promise<unknown> {
    return this.actions.updateAll()
  }

  protected async reconcile(isCurrent: () => boolean): Promise<void> {
    const { store } = this.actions
    await store.init()
    if (!isCurrent() || !this.shownIds.length) return // no widget shows a device
    await allThings.load(this.shownIds)
    if (!isCurrent()) return
    const known = new Set(this.getCustomAppWidgetThingList(allThings.list).map(({ deviceid }) => deviceid))
    const { isComplete } = allThings
    await store.change((data) => {
      for (const item of Object.values(data).flatMap(({ detailInfo }) => detailInfo))
        if (known.has(item.deviceid)) item.isNotExist = this.isLost(item)
        else if (isComplete) item.isNotExist = true
    })
  }

  /** Updates the widgets that show this device, after its name or state has changed. */
  updateDevice(thing: Thing): Promise<unknown> {
    return attempt(`${this.name} device`, async () => {
      if (this.hasInit && this.shownIds.includes(thing.deviceid)) await this.updateItems(thing)
    })
  }
  deleteDevice({ deviceid }: Thing): Promise<unknown> {
    return attempt(`${this.name} deletion`, async () => {
      if (!this.hasInit) return
      await this.actions.store.change((data) => {
        for (const record of Object.values(data))
          record.detailInfo = record.detailInfo.filter((item) => item.deviceid !== deviceid)
      })
      await this.updateAll()
    })
  }
}

/** Keeps widgets with buttons for devices up to date: `MyDeviceWidgetController` and `MyRemoteWidgetUtil`. */
export class ButtonsController extends DeviceController<ReturnType<typeof createDeviceInfo>> {
  declare readonly actions: DeviceActions

  getCustomAppWidgetThingList(things: readonly Thing[]): Thing[] {
    return selectShowable(things, hasButtons).flatMap((thing) =>
      thing.isSplitChannelDevice ? SplitChannelStore.getSplitChannelThingList(thing) : [thing],
    )
  }
  createItem(thing: Thing) {
    return isChannel(thing) ? createChannelInfo(thing) : createDeviceInfo(thing)
  }
  protected updateItems(thing: Thing): Promise<void> {
    const info = createDeviceInfo(thing)
    return this.actions.updateLocal(thing.deviceid, hasButtons(thing) ? info : { ...info, isNotExist: true }, {
      icons: getChannelIcons(thing),
      isFree: hasFreeChannels(thing),
    })
  }
  protected override isLost({ deviceid, isSplitDevice }: ReturnType<typeof createDeviceInfo>): boolean {
    const thing = allThings.find(deviceid)
    return Boolean(isSplitDevice && thing && !hasFreeChannels(thing))
  }
}

/** Keeps widgets with the readings of sensors up to date. */
export class StatusController extends DeviceController<ReturnType<typeof createStatusInfo>> {
  declare readonly actions: StatusActions

  getCustomAppWidgetThingList(things: readonly Thing[]): Thing[] {
    return selectShowable(things, (thing) => findStatusKind(thing) !== undefined)
  }
  createItem(thing: Thing) {
    return createStatusInfo(thing)
  }
  protected updateItems(thing: Thing): Promise<void> {
    return this.actions.updateLocal(thing.deviceid, createStatusInfo(thing))
  }
}
