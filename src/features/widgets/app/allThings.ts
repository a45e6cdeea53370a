import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { observableRef, runInAction } from 'mobx'
import { DeviceEntity } from '../../../things/model/DeviceEntity'
import { freshness } from '../../../things/model/freshness'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import { storeWorld } from '../../../things/model/storeWorld'
import type { Thing } from '../../../things/model/Thing'
import { isDevice, ThingsStore } from '../../../things/model/ThingsStore'
import { hasEnded } from '../../../things/sharing/watchEnds'

/** Reads the devices of a home that isn't the current one; nothing when the cloud doesn't answer. */
export async function readDevices(familyid: string, find?: (id: string) => Thing | undefined) {
  const items = await HomeHttp.httpReadTheHomeThingList({ familyid })
  if (!items) return undefined
  const devices = items.filter(isDevice)
  await storeWorld.loadTypes(devices)
  return devices.map((item) => {
    const thing = new DeviceEntity(item, find?.(item.itemData['deviceid']))
    thing.checkSplitChannelDevice()
    return thing
  })
}

/** The things of all homes, as widgets show them; those of other homes are read only for a widget. */
class AllThings {
  /** The things of the other homes, by home id. If a home can't be read, its things stay as they were. */
  @observableRef private accessor others: ReadonlyMap<string, Thing[]> = new Map()
  /** The user and the homes for which the other homes were read. */
  private readFor = ''
  private reading?: { key: string; done: Promise<void> }

  /** The user's homes without the current one. */
  private get otherHomes(): Home[] {
    return homeStore.homeList.filter(({ id }) => id !== homeStore.currentHome.id)
  }
  /** The things of these homes. `others` may still have a home that the user has left. */
  private get otherHomeThingList(): Thing[] {
    return this.otherHomes.flatMap(({ id }) => this.others.get(id) ?? [])
  }
  /** The things of all homes, those of the current one first. */
  get list(): Thing[] {
    return [...ThingsStore.thingsList, ...this.otherHomeThingList.filter((thing) => !hasEnded(thing))]
  }
  find(deviceid: string): Thing | undefined {
    return ThingsStore.findDeviceEntityById(deviceid) ?? this.findElsewhere(deviceid)
  }
  /** Finds a device of another home than the current one, unless the user's time with it is over. */
  findElsewhere(deviceid: string): Thing | undefined {
    return this.otherHomeThingList.find((thing) => thing.deviceid === deviceid && !hasEnded(thing))
  }
  /** Whether every home has answered: then a device that isn't in `list` is gone. */
  get isComplete(): boolean {
    return this.hasCurrent && (!this.otherHomes.length || this.readFor === this.key)
  }
  /** Whether the devices of the current home have been loaded. */
  get hasCurrent(): boolean {
    return ThingsStore.isKnownWhole
  }
  /** Names the user and the homes, to notice when they change. */
  private get key(): string {
    return [currentUserStore.apikey, homeStore.currentHome.id, ...homeStore.homeList.map(({ id }) => id)].join()
  }

  /** Loads the current home, unless this program has read it already. Fails with the cloud's answer. */
  async loadCurrent(): Promise<void> {
    if (this.hasCurrent) return
    await freshness.ensure()
    if (!this.hasCurrent) await freshness.load()
  }
  /** Loads all homes, or only the current one if it has all the wanted devices. */
  async load(wanted?: readonly string[]): Promise<void> {
    await this.loadCurrent()
    if (wanted?.every((deviceid) => ThingsStore.findDeviceEntityById(deviceid))) return
    if (!this.isComplete) await this.readOthers()
  }
  /** Reads the other homes again next time: a device may have moved between them. */
  forgetPlaces(): void {
    this.readFor = ''
  }
  /** Reads the devices of the other homes. Calls for the same user and homes share one run. */
  private readOthers(): Promise<void> {
    const { key } = this
    if (this.reading?.key !== key) {
      const reading = {
        key,
        done: this.read(key).finally(() => this.reading === reading && (this.reading = undefined)),
      }
      this.reading = reading
    }
    return this.reading!.done
  }
  /** Reads the devices of the other homes. `key`: the user and the homes for which this was begun. */
  private async read(key: string): Promise<void> {
    const others = new Map<string, Thing[]>()
    let hasAll = true
    for (const { id } of this.otherHomes) {
      const things = await readDevices(id, (deviceid) => this.findElsewhere(deviceid))
      if (key !== this.key) return // another user or home by now: the next load reads again
      hasAll &&= Boolean(things)
      others.set(id, things ?? this.others.get(id) ?? [])
    }
    runInAction(() => (this.others = others))
    if (hasAll) this.readFor = key
  }

  clear(): void {
    this.readFor = ''
    runInAction(() => (this.others = new Map()))
  }
}

export const allThings = new AllThings()
