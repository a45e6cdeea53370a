import { panelCommands } from '../../panel/commands'
import { ofWorld } from '../../world/ofWorld'
import { homeNetworks } from '../../world/homeNetworks'
import type { World } from '../../world/World'
import { createNewDevices, getHotspotName, type NewDevice } from './newDevices'

/** A network in range: one of the house, or the hotspot of a new device. */
export type Network = (typeof homeNetworks)[number] & { device?: NewDevice }
/** The password of the hotspots of older devices. */
const oldHotspotPassword = '90267135'
/** What goes wrong with requests of a kind: no answer, HTTP 500, or an error with this number. */
export type Fault = 'silent' | 500 | number
/**
 * Kinds of requests that can go wrong, as set on the panel. `factory`: for a new device's factory record; `register`: adding a
 * device; `partner`: adding a camera; `join`: joining a Wi-Fi; `kit`: to the software of a partner's cameras; `hub`: adding a
 * home hub.
 */
export type Request = 'factory' | 'register' | 'partner' | 'upload' | 'join' | 'kit' | 'hub'

/** The network of a phone; `before` is the one that it had left for a device's hotspot. */
interface Phone {
  ssid: string
  before?: string
  /** The network that it is joining, or has joined last. */
  joins?: string | undefined
}

/** How long a flickering network stays on, and off, in ms. */
const flickerTime = 40_000

/** After joining the home Wi-Fi, a device needs so long to reach the cloud, in ms. */
const onlineTime = { home: 400, hotspot: 2500 }

/** The Wi-Fi around the house: its networks, new devices, and the network of each phone. */
export class Air {
  devices: NewDevice[]
  readonly faults = new Map<Request, Fault>()
  /** The names of the files that apps have uploaded. */
  readonly uploads: string[] = []
  /** The phone's permissions by name: "granted", "refused" or "asks". Without an entry the browser decides. */
  readonly answers = new Map<string, string>()
  /** Phones whose infrared kit sends out the home Wi-Fi, until it is told to stop. */
  readonly blasterCalls = new Set<string | undefined>()
  /** The home's networks are off after a phone has left them. */
  isHomeAway = false
  private readonly phones = new Map<string, Phone>()

  constructor(readonly world: World) {
    this.devices = this.unpack()
  }
  /** Creates the new devices. */
  private unpack(): NewDevice[] {
    return createNewDevices(
      this.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')?.itemData['deviceid'],
    )
  }

  /** Lists the networks in range: those of the house, and the hotspots of new devices. */
  getNetworks(): Network[] {
    const isOut = (Date.now() / flickerTime) % 2 >= 1
    const isNear = ({ ssid }: Phone, device: NewDevice) => ssid === getHotspotName(device)
    const isThere = (device: NewDevice) =>
      !device.flickers || !isOut || [...this.phones.values()].some((phone) => isNear(phone, device))
    const hotspots = this.devices
      // a device that knows the home Wi-Fi ends its own network
      .filter((device) => device.hotspot && !device.isSetUp && !device.address && isThere(device))
      .map((device) => ({
        ssid: getHotspotName(device),
        password: device.pairMode === 0 ? oldHotspotPassword : '',
        rssi: device.hotspot!,
        frequency: 2412,
        device,
      }))
    return [...homeNetworks, ...hotspots]
  }
  /** The phone whose browser has opened the app at this address. */
  getPhone(host = ''): Phone {
    let phone = this.phones.get(host)
    if (!phone) this.phones.set(host, (phone = { ssid: homeNetworks[0].ssid }))
    return phone
  }
  /** The phone's network; undefined when its Wi-Fi is off. */
  getNetwork(host?: string): Network | undefined {
    if (['cellular', 'none'].includes(this.world.networks.get(host ?? '') ?? 'wifi')) return undefined
    const { ssid } = this.getPhone(host)
    return this.getNetworks().find((network) => network.ssid === ssid)
  }

  /** Moves the phone to a network. In a device's own network it can't reach the cloud. */
  move(host: string | undefined, ssid: string): void {
    this.getPhone(host).ssid = ssid
    const isAway = Boolean(this.getNetwork(host)?.device) || !ssid
    panelCommands['network']!(this.world, { host, network: isAway ? 'local' : 'wifi' })
    const payload = { isConnected: Boolean(ssid), isInternetReachable: !isAway, type: ssid ? 'wifi' : 'none' }
    this.world.tell('native', { event: 'onNetworkChange', payload, host })
    this.world.tell('panel', {})
  }
  /** Lets a phone join a network. False if the network isn't there or the password is wrong. */
  join(host: string | undefined, ssid: string, password: string): boolean {
    const network = this.getNetworks().find((one) => one.ssid === ssid)
    if (!network || network.password !== password || this.faults.has('join')) return false
    if (this.isHomeAway && !network.device) return false
    const phone = this.getPhone(host)
    if (network.device) phone.before ??= phone.ssid
    else phone.before = undefined
    if (phone.ssid !== ssid) this.move(host, ssid)
    return true
  }
  /** Takes the phone out of a device's hotspot that the app has joined. */
  leaveHotspot(host?: string): void {
    const phone = this.getPhone(host)
    phone.joins = undefined
    if (phone.before) this.returnToOldNetwork(host)
  }
  /** Brings a phone back to the network that it was in before. */
  private returnToOldNetwork(host: string | undefined): void {
    const phone = this.getPhone(host)
    const { before = homeNetworks[0].ssid } = phone
    phone.before = undefined
    this.move(host, this.isHomeAway ? '' : before)
  }

  /** Completes the setup of a device: its hotspot ends, and phones return to the network before. */
  finishSetup(device: NewDevice): void {
    const ssid = getHotspotName(device)
    this.world.clock.after(device.address ? onlineTime.home : onlineTime.hotspot, () => {
      device.isSetUp = true
      for (const [host, phone] of this.phones) if (phone.ssid === ssid) this.returnToOldNetwork(host || undefined)
      this.bringOnline(device)
    })
  }
  /** Takes a device online once it is both set up and added to a home. */
  bringOnline({ deviceid, isSetUp }: NewDevice): void {
    const thing = this.world.findThing(deviceid)
    if (thing && isSetUp) this.world.setOnline(thing, true)
  }
  /** Whether new devices can join this network: the name and the password are right, and it isn't a 5 GHz network. */
  canJoinHome({ ssid, password }: { ssid: string; password: string }): boolean {
    return homeNetworks.some((one) => one.ssid === ssid && one.password === password && one.frequency < 4900)
  }
  /** Resets the new devices, as if they had just been unpacked. */
  reset(): void {
    this.devices = this.unpack()
  }
}

/** Returns the Wi-Fi around a simulated world’s house, which is created with the first call. */
export const getAir = ofWorld((world) => new Air(world))
