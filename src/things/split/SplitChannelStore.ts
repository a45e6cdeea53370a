import { computed } from 'mobx'
import { AppConfig } from '../../connectivity/region/AppConfig'
import { hasFreeChannels } from '../kits/channelSwitch/hasFreeChannels'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { SplitThing } from './SplitThing'

/** Device types that the app makes up: a channel of a socket, and of a switch. */
export const splitTypes = { socket: 1_000_000, switch: 1_000_001 } as const

/** The cloud's configuration lists the types that may be split, some only from a version of the app on. */
const names = (list: 'supportSplitlist' | 'jackList', uiid: number): boolean =>
  AppConfig.getTypes('multiChannelSplit', list).includes(uiid)

export const isSupportChannelSplit = ({ uiid, groupThing }: Thing): boolean =>
  !groupThing && names('supportSplitlist', uiid)

/** Notes whether a device's channels replace it in lists: if the user has chosen so, and each can be switched alone. */
export function prepareSplitChannels(thing: Thing): void {
  const isChosen = Object.keys(thing.tags.channelSplit).length > 0 && isSupportChannelSplit(thing)
  thing.isSplitChannelDevice = isChosen && hasFreeChannels(thing)
}

/** Channels that the user shows as things of their own. */
class Store {
  private channels = new Map<string, SplitThing>()

  /** The same object for a channel as long as it is split, so that its card stays where it is. */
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

  /** One for each channel of the device; the stored record only has their rooms. */
  getSplitChannelThingList(thing: Thing): SplitThing[] {
    const uiid = names('jackList', thing.uiid) ? splitTypes.socket : splitTypes.switch
    return Array.from(
      { length: DeviceHelper.getDeviceChannelNumber(thing) },
      (_, outlet) =>
        this.channels.get(this.getId(thing.deviceid, outlet)) ?? new SplitThing(thing, String(outlet), uiid),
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
