import { computed } from 'mobx'
import { AppConfig } from '../../connectivity/region/AppConfig'
import { hasFreeChannels } from '../kits/channelSwitch/hasFreeChannels'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { SplitThing } from './SplitThing'

/** Device types that the app makes up: a channel of a socket, and of a switch. */
export const splitTypes = { socket: 1_000_000, switch: 1_000_001 } as const

/** Whether the cloud's configuration has this type in the list; some types only from a certain version of the app on. */
const isInList = (list: 'supportSplitlist' | 'jackList', uiid: number): boolean =>
  AppConfig.getTypes('multiChannelSplit', list).includes(uiid)

/** Whether the user may show each channel of the device as a thing of its own. A borrower can't choose rooms for the owner. */
export const isSupportChannelSplit = ({ uiid, groupThing, sharedBy }: Thing): boolean =>
  !groupThing && !sharedBy && isInList('supportSplitlist', uiid)

/** Sets `isSplitChannelDevice`: true if the user wants each channel as a thing of its own, and each can be switched alone. */
export function prepareSplitChannels(thing: Thing): void {
  const isChosen = Object.keys(thing.tags.channelSplit).length > 0 && isSupportChannelSplit(thing)
  thing.isSplitChannelDevice = isChosen && hasFreeChannels(thing)
}

/** Channels that the user shows as things of their own. */
class Store {
  private channels = new Map<string, SplitThing>()

  /** All such channels of the home. Each stays the same object, so that its card keeps its place. */
  @computed get splitChannelList(): SplitThing[] {
    const list = ThingsStore.thingsList
      .filter(({ isSplitChannelDevice }) => isSplitChannelDevice)
      .flatMap((thing) => this.getSplitChannelThingList(thing))
    this.channels = new Map(list.map((channel) => [this.getId(channel.deviceid, channel.outlet), channel]))
    return list
  }
  private getId(deviceid: string, outlet: number | string): string {
    return `${deviceid}_${outlet}`
  }

  /** The device's channels as things of their own. */
  getSplitChannelThingList(thing: Thing): SplitThing[] {
    const uiid = isInList('jackList', thing.uiid) ? splitTypes.socket : splitTypes.switch
    return DeviceHelper.getOutlets(thing).map(
      (outlet) => this.channels.get(this.getId(thing.deviceid, outlet)) ?? new SplitThing(thing, String(outlet), uiid),
    )
  }
  findSplitChannelThingByOutletAndId(deviceid: string, outlet: number): SplitThing | undefined {
    return this.splitChannelList.find((channel) => channel.deviceid === deviceid && channel.outlet === outlet)
  }

  /** The order of the tab with all things. */
  readonly splitChannelSort = (a: Thing, b: Thing): number =>
    a.index - b.index || Number(a.channelSplitItem?.key ?? -1) - Number(b.channelSplitItem?.key ?? -1)
}

export const SplitChannelStore = new Store()
