import { runInAction } from 'mobx'
import { checkInterval, distrustTime, searchTime, serviceWord } from '../../core/config/lan'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { type MdnsService as Service, RNQxMdnsModule } from '../../native/discovery'
import { hasNativeModule } from '../../native/registry'
import type { Device } from '../device'
import { watchPlace } from '../place'
import { WsManager } from '../socket/WsManager'
import { isPrivate } from './certificates'
import { isEncrypted } from './crateMdnsDeviceParams'
import { keyHolders } from './keyHolders'
import { LanCipher } from './LanCipher'
import { lanWorld } from './lanWorld'

type Services = Record<string, Service>
type Txt = Service['txt']

const hasMdnsModule = (): boolean => hasNativeModule('RNQxMdnsModule')
const isDevice = ({ txt }: Service): boolean => Boolean(txt?.type)

/** Reads a device's state from its mDNS record, which has it in pieces: "data1", "data2", … */
function readState(txt: Txt, key: string): object {
  const pieces = Object.keys(txt).filter((name) => /^data\d+$/.test(name))
  const data = pieces
    .sort((a, b) => Number(a.slice(4)) - Number(b.slice(4)))
    .map((name) => txt[name])
    .join('')
  const iv = () => LanCipher.decryptionBase64(String(txt['iv']))
  return JSON.parse(isEncrypted(txt.encrypt) ? LanCipher.decryptionData({ iv: iv(), key, data }) : data) as object
}

/**
 * The fields of a device's mDNS record, with the device's state as `params`. Undefined for an unencrypted record of a device
 * that has sent encrypted ones before: another device may have sent it.
 */
function decode({ name, txt }: Service, thing?: Device): Txt | undefined {
  const hasKey = thing && keyHolders.has(thing.deviceid)
  if (!('data1' in txt)) return hasKey ? undefined : txt
  if (hasKey && !isEncrypted(txt.encrypt)) return undefined
  try {
    const params = thing ? readState(txt, thing.devicekey) : {}
    if (thing && isEncrypted(txt.encrypt)) keyHolders.note(thing.deviceid)
    return { ...txt, params }
  } catch (error) {
    LogUtil.warn('MdnsService unreadable state ', name, ' ', (error as Error).name)
    return hasKey ? undefined : { ...txt, params: {} }
  }
}
const findThing = ({ name }: Service): Device | undefined =>
  lanWorld.getThings().find(({ deviceid }) => name.includes(deviceid))

/** Searches for devices on the local network by mDNS, and reports them to `lanWorld`. */
class Finder {
  isInSeraching = false
  /** The services found before the running search, which begins with an empty list. */
  private beforeServiceList: Services = {}
  private checkLoop?: ReturnType<typeof setInterval>
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()
  /** Devices that haven't answered, and until when the cloud is preferred for them. */
  private readonly distrusted = new Map<string, number>()
  /** The mDNS record of each device at its last successful command. */
  private readonly answered = new Map<string, Service>()
  /** Functions that remove the listeners. */
  private stops: (() => void)[] = []

  /** Searches now, and then regularly. Called with each load of the home. Returns a function that ends the search. */
  start(): () => void {
    if (hasMdnsModule()) this.listen()
    const known = Object.keys(this.getService()).join(' ')
    for (const thing of lanWorld.getThings())
      if (!thing.mdns && known.includes(thing.deviceid) && this.isReliable(thing)) this.updateDeviceMdnsStatus(thing)
    this.scan()
    this.checkLoop ??= setInterval(() => this.checkMdns(), checkInterval)
    return () => this.end()
  }
  /** Only logs: the search goes on, as the next home may have devices on the local network. */
  stop(): void {
    LogUtil.info('MdnsService not needed now')
  }
  private end(): void {
    clearInterval(this.checkLoop)
    this.checkLoop = undefined
    for (const wait of this.timers) clearTimeout(wait)
    this.timers.clear()
    this.endSearch()
    for (const stop of this.stops.splice(0)) stop()
  }

  private listen(): void {
    if (this.stops.length) return
    this.stops = [
      RNQxMdnsModule.on('RNQXMdnsResolved', (service) => this.handleService('update', service)),
      RNQxMdnsModule.on('RNQXMndsUpdateTxt', (service) => this.handleService('update', service)),
      RNQxMdnsModule.on('RNQXMdnsRemove', (service) => this.handleService('remove', service)),
      watchPlace((isLocal) => this.onNetworkChange(isLocal)),
    ]
  }
  /** Passes a found or lost device to `lanWorld`, and announces a Hue bridge. */
  private handleService(kind: 'update' | 'remove', service: Service): void {
    const { name, fullName, addresses, txt } = service
    LogUtil.info('MdnsService ', kind, ' ', name)
    if (isDevice(service)) return this.reportDevice(kind, service)
    if (!fullName?.includes('hue._tcp')) return
    const rawBridge = { id: txt?.bridgeid, internalipaddress: addresses?.find(isPrivate) ?? addresses?.[0] }
    AppEventEmitter.emit('foundHueBridge', { rawBridge, isDelete: false })
  }

  /** Announces the known bridges again, for a listener that has just been added. */
  announceBridges(): void {
    for (const service of Object.values(this.getService()))
      if (!isDevice(service)) this.handleService('update', service)
  }

  /** Passes a found or lost device to `lanWorld`, unless the user doesn't allow the local network for it. */
  private reportDevice(kind: 'update' | 'remove', service: Service): void {
    const { name, txt } = service
    const thing = findThing(service)
    if (kind === 'remove') return lanWorld.onMdnsServiceEvent(kind, txt, name)
    if (thing && !lanWorld.isAllowed(thing)) return
    const fields = decode(service, thing)
    if (fields) lanWorld.onMdnsServiceEvent(kind, fields, name)
    else LogUtil.warn('MdnsService ignores a record of ', name)
  }

  /** Forgets the devices of the former network, and searches in the new one if it is a local network. */
  private onNetworkChange(isLocal: boolean): void {
    this.endSearch()
    this.cleanServices()
    this.distrusted.clear()
    this.answered.clear()
    runInAction(() => {
      for (const thing of lanWorld.getThings()) thing.mdns = false
    })
    if (isLocal && currentUserStore.at) this.scan()
  }

  /** Marks a device as gone until it is found again. Call it after a command without an answer. */
  distrust(thing: Device): void {
    this.doubt(thing)
    runInAction(() => (thing.mdns = false))
  }
  /** Prefers the cloud for this device for a while. Call it after an answer that the cloud doesn't confirm. */
  doubt({ deviceid }: Device): void {
    this.distrusted.set(deviceid, Date.now() + distrustTime)
    this.answered.delete(deviceid)
  }
  /**
   * Forgets the address at which a device has answered. Call it after a refusal, as another device may have the address now.
   * True if the device is known at another address.
   */
  forget({ deviceid }: Device): boolean {
    const before = this.getServiceByDeviceid(deviceid)
    this.answered.delete(deviceid)
    const now = this.getServiceByDeviceid(deviceid)
    return now !== undefined && String(now.addresses) !== String(before?.addresses)
  }
  /** Remembers the address at which a device has answered. Call it after a successful command. */
  trust({ deviceid }: Device, service: Service): void {
    this.distrusted.delete(deviceid)
    this.answered.set(deviceid, service)
  }
  /** Whether to try the local network. False for a while after a failure, if the cloud reaches the device. */
  isReliable({ deviceid, online }: Device): boolean {
    return !online || !WsManager.isReady || !(Date.now() < (this.distrusted.get(deviceid) ?? 0))
  }

  /** Runs work after a pause, unless the service has ended by then. */
  private runLater(milliseconds: number, work: () => void): void {
    const wait = setTimeout(() => {
      this.timers.delete(wait)
      work()
    }, milliseconds)
    this.timers.add(wait)
  }

  /** Begins a search, unless one is running. It ends by itself. */
  scan(): void {
    if (!hasMdnsModule() || this.isInSeraching) return LogUtil.info('MdnsService no new search ', this.isInSeraching)
    this.beforeServiceList = { ...RNQxMdnsModule.getServices() }
    this.isInSeraching = true
    this.runLater(searchTime, () => this.endSearch())
    RNQxMdnsModule.scan(serviceWord)
  }
  private endSearch(): void {
    this.isInSeraching = false
    this.beforeServiceList = {}
  }

  /** Searches again, and removes devices that aren't found any more: some don't report that they leave. */
  checkMdns(): void {
    if (!currentUserStore.at) return LogUtil.info('MdnsService no user is signed in')
    LogUtil.info('MdnsService check in ', netWorkStore.network.currentWifiSSID)
    const before = this.getService()
    this.scan()
    this.runLater(searchTime, () => {
      const now = this.getService()
      for (const [name, { txt }] of Object.entries(before))
        if (!(name in now)) lanWorld.onMdnsServiceEvent('remove', txt, name)
    })
  }

  /** All services that are known now, by name. */
  getService(): Services {
    return hasMdnsModule() ? { ...this.beforeServiceList, ...RNQxMdnsModule.getServices() } : {}
  }
  /**
   * The mDNS record of a device, with the address at which it has answered last. Other devices could announce themselves
   * under its name, even with a copy of its encrypted record.
   */
  getServiceByDeviceid(deviceid: string): Service | undefined {
    const named = Object.values(this.getService()).filter(({ name }) => name.includes(deviceid))
    const before = this.answered.get(deviceid)
    const isBefore = ({ name }: Service) => name === before?.name
    const inOrder = [...named.filter(isBefore), ...named.filter((one) => !isBefore(one))]
    const thing = lanWorld.getThings().find((one) => one.deviceid === deviceid)
    const found = keyHolders.has(deviceid) ? thing && inOrder.find((service) => decode(service, thing)) : inOrder[0]
    if (!before || !named.some(isBefore)) return found
    if (!found) return before
    return isBefore(found) ? { ...found, addresses: before.addresses, port: before.port } : found
  }
  /** Reports a device to `lanWorld` once more, if its mDNS record is known. */
  updateDeviceMdnsStatus({ deviceid }: Device): void {
    const service = this.getServiceByDeviceid(deviceid)
    if (service) this.handleService('update', service)
  }
  /** Forgets all found services. */
  cleanServices(): void {
    if (hasMdnsModule()) RNQxMdnsModule.cleanServices()
  }
}

export const MdnsService = new Finder()
