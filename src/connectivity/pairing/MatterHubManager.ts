import type { Device } from '../device'
import { MdnsService } from '../lan/MdnsService'
import type { ProductInfo } from '../matter/MatterLocalStore'
import { isMatterSupportHub } from '../matter/MatterPairUtils'
import { matterKinds } from '../matter/MatterTypeUtils'
import { matterWorld } from '../matter/matterWorld'

/** In milliseconds. */
const lookInterval = 1000

/** Whether a hub is in the phone's network. Hubs of other homes are only known by the names of their mDNS records. */
const isHere = ({ mdns, deviceid }: Device): boolean =>
  mdns || Object.keys(MdnsService.getService()).some((name) => name.includes(deviceid))

/** Finds the hubs that can connect a Matter device to the cloud, in all homes of the user. */
export class MatterHubManager {
  private static instance?: MatterHubManager
  static getInstance = (): MatterHubManager => (MatterHubManager.instance ??= new MatterHubManager())
  private things: readonly Device[] = []
  private timer?: ReturnType<typeof setInterval>

  /** Sets the devices of all homes, among which the hubs are searched. */
  setTempAllHomeThing(things: readonly Device[]): void {
    this.things = things
  }
  /** The hubs with their current state. */
  private getHubs(): Device[] {
    const now = new Map(matterWorld.getThings().map((thing) => [thing.deviceid, thing]))
    return this.things.filter(({ uiid }) => isMatterSupportHub(uiid)).map((hub) => now.get(hub.deviceid) ?? hub)
  }
  /** Whether a hub supports this device type. Hubs in the phone's network come first; one without a list supports all. */
  private serves(deviceType: number | string): boolean {
    const hubs = this.getHubs()
    const here = hubs.filter(isHere)
    return (here.length ? here : hubs).some(({ params }) => {
      const types: unknown = params['matterServiceList']
      return (Array.isArray(types) ? types : matterKinds).map(Number).includes(Number(deviceType))
    })
  }
  /** Whether a hub supports this product. */
  checkIsSuitableHubByServiceList = ({ deviceTypeId }: Pick<ProductInfo, 'deviceTypeId'>): boolean =>
    this.serves(deviceTypeId)
  /** Those of the device types that a hub supports. */
  getHubsIntersectionArray = (deviceTypeIds: readonly string[]): string[] =>
    deviceTypeIds.filter((type) => this.serves(type))

  /** Reports every second whether there is a hub in the phone's network. */
  searchHub(onResult: (isHere: boolean) => void): void {
    this.stopSearchHub()
    const look = () => onResult(this.getHubs().some(isHere))
    this.timer = setInterval(look, lookInterval)
    look()
  }
  /** Ends the reports of `searchHub`. With `force` the devices of the homes are forgotten, too. */
  stopSearchHub(force = false): void {
    clearInterval(this.timer)
    this.timer = undefined
    if (force) this.things = []
  }
}
