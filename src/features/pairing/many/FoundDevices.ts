import { computed, observable, observableRef, runInAction } from 'mobx'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { changePairStopType, createPairLog, type FuseRecord } from '../../../connectivity/pairing/fusePairLog'
import { STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { mustJoinByHand } from '../../../connectivity/pairing/PairUtils'
import { phone } from '../../../native/phone'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toast } from '../../../ui/toasts/ToastUtil'
import { BlePairingProgress } from '../bluetooth/BlePairingProgress'
import { products } from '../products'
import { ApPairingProgress } from './ApPairingProgress'
import { MulEspPairingProgress } from './MulEspPairingProgress'
import type { FoundDevice, FoundStatus, FoundType, HomeWifi, PairProgress } from './PairProgress'

/** A way to find and add devices: over the home Wi-Fi, over Bluetooth, or over the devices' own networks. */
interface SearchKind {
  /** The search's name in the pairing log. */
  log: 'ESP' | 'BLE' | 'AP'
  create(wifi: HomeWifi, onWifi: Map<string, PairInfo>): PairProgress
  /** Whether the phone can search in this way now. */
  isAvailable(): boolean
  /** Adds one device at a time, when asked to. Other searches add each device as soon as they find it. */
  isQueued?: boolean
  /** The user has to join each device's network by hand, so that "Add all" leaves these devices out. */
  isByHand?(): boolean
}

/** The searches that run side by side. */
export const searchKinds: Record<FoundType, SearchKind> = {
  esp: { log: 'ESP', create: (wifi) => new MulEspPairingProgress(wifi), isAvailable: () => true },
  ble: {
    log: 'BLE',
    create: (wifi) => new BlePairingProgress(wifi),
    isAvailable: () => scanAccess.isAllowed && scanAccess.isOn,
    isQueued: true,
  },
  ap: {
    log: 'AP',
    create: (wifi, onWifi) => new ApPairingProgress(wifi, onWifi),
    isAvailable: () => phone.isAndroid,
    isQueued: true,
    isByHand: mustJoinByHand,
  },
}
const types = Object.keys(searchKinds) as FoundType[]

/** Seconds after which the page says that no more devices may come. */
const searchTime = 180
const hasEnded = (status?: FoundStatus) => status === 'reslove' || status === 'reject'
/** Whether the device is in the account, even if it couldn't join the home Wi-Fi. */
const isAdded = ({ status, isRegistered }: Partial<FoundDevice>) => status === 'reslove' || isRegistered
const mayBegin = (status?: FoundStatus) => status === 'init' || status === 'reject'
/** The device's record after all searches were stopped. */
const stopped = (device: FoundDevice): FoundDevice =>
  device.status === 'pending' ? { ...device, status: 'reject' } : device
/** Whether the user has to join the device's network by hand. Such devices aren't added together with others. */
export const isByHand = ({ type, status }: FoundDevice): boolean =>
  mayBegin(status) && Boolean(searchKinds[type].isByHand?.())

/** Whether the device is listed. A hotspot isn't once the cloud has refused its device. */
const isOnOffer = ({ type, status, deviceid }: FoundDevice): boolean =>
  type !== 'ap' || status !== 'init' || !products.isRefused(deviceid)

/**
 * Whether "Add all" includes the device. One that was in the home before is left out; one that was just added, but has no
 * Wi-Fi yet, is tried again.
 */
export const isWanted = (device: FoundDevice): boolean =>
  (!device.isAtHome || Boolean(device.isRegistered)) && !isByHand(device) && isOnOffer(device)

/** Whether both records are of the same device, as several searches may find it. */
const isSame = (known: FoundDevice, found: FoundDevice): boolean =>
  Boolean(known.deviceid && known.deviceid === found.deviceid) ||
  Boolean(known.mac && known.mac === found.mac && known.bleName === found.bleName) ||
  Boolean(found.type === 'ap' && found.deviceSSID && found.deviceSSID === known.deviceSSID)

/** All devices that the searches have found, and how far each is. */
export class FoundDevices {
  /** All found devices, also those that aren't listed. */
  @observableRef private accessor records: readonly FoundDevice[] = []
  /** The search has taken so long that no more devices may come. */
  @observable accessor isLate = false
  /** The user wants all: what is found is added at once. */
  @observable accessor addsAll = false
  /** How often a device couldn't be added. */
  failures = 0
  /** The dialog that is open. */
  question?: { close(): void }
  @observableRef private accessor searches: { [T in FoundType]?: PairProgress } = {}
  /** The devices to add, by kind of search. The first is being added, the others wait. */
  private queues: { [T in FoundType]?: readonly FoundDevice[] } = {}
  private lateTimer?: ReturnType<typeof setTimeout>
  /** What `ApPairingProgress` knows of failed devices, also for the next search. */
  private readonly onWifi = new Map<string, PairInfo>()

  constructor(
    private readonly tag: string,
    private readonly wifi: HomeWifi,
  ) {}

  /** The listed devices. Those that were added have the names that the user has given them since. */
  @computed get devices(): readonly FoundDevice[] {
    return this.records.filter(isOnOffer).map((device) => {
      const name = isAdded(device) && ThingsStore.findDeviceEntityById(device.deviceid ?? '')?.name
      return { ...products.complete(device), ...(name && { name }) }
    })
  }
  has = (status: FoundStatus): boolean => this.records.some((device) => device.status === status)
  getAdded = (): FoundDevice[] => this.devices.filter(isAdded).map(stopped)
  getFailed = (): FoundDevice[] => this.devices.filter((device) => device.status === 'reject' && !isAdded(device))
  /** A device has joined the home Wi-Fi: its password is right. */
  get hasJoinedWifi(): boolean {
    return this.records.some(({ status, provesNoWifi }) => status === 'reslove' && !provesNoWifi)
  }
  getSearch = (type: FoundType): PairProgress | undefined => this.searches[type]
  log(record: FuseRecord): void {
    createPairLog(this.tag, this.wifi.pairType, record)
  }

  // The searches

  get isSearching(): boolean {
    return Object.keys(this.searches).length > 0
  }
  /** Starts all searches anew. Devices that were added stay in the list, and so do failures with their reasons. */
  start = (): void => {
    this.stop()
    const stays = this.records.filter(({ status, isRegistered }) => hasEnded(status) || isRegistered)
    runInAction(() => (this.records = stays.map(stopped)))
    this.lateTimer = setTimeout(() => runInAction(() => (this.isLate = true)), searchTime * 1000)
    for (const type of types) this.search(type)
  }
  /** Starts one kind of search, unless it runs already or isn't possible now. */
  search(type: FoundType): void {
    if (this.searches[type] || !searchKinds[type].isAvailable()) return
    const search = searchKinds[type].create(this.wifi, this.onWifi)
    search.addListener(this.onNews)
    runInAction(() => (this.searches = { ...this.searches, [type]: search }))
    this.log({ STEP: 'STEP_START_PAIR_SEARCH', SEARCH_TYPE: searchKinds[type].log })
  }
  /** Stops all searches, which would go on sending out the home's password. */
  stop = (): void => {
    clearTimeout(this.lateTimer)
    for (const type of types) this.searches[type]?.clearTask()
    this.queues = {}
    runInAction(() => {
      this.searches = {}
      this.isLate = false
      this.addsAll = false
    })
  }
  /** Stops everything when the page closes. */
  end = (): void => {
    this.question?.close()
    this.stop()
  }

  // The list

  /** The listed record of this device. */
  private find = (device: FoundDevice): FoundDevice | undefined => this.records.find((known) => isSame(known, device))
  private change(known: FoundDevice, fields: Partial<FoundDevice>): void {
    // a camera's id in the account stays: a new try or search reports another one, from the name of the camera's network
    const id = isAdded(known) && !isAdded(fields) && { deviceid: known.deviceid }
    const changed = { ...known, ...fields, ...id }
    runInAction(() => (this.records = this.records.map((one) => (one === known ? changed : one))))
  }
  /** Adds devices from an earlier search: they can be tried again here. */
  addEarlier(added: readonly FoundDevice[]): void {
    runInAction(() => (this.records = [...this.records, ...added]))
  }
  /** Adds or updates a device that another page has added or named. */
  addOrUpdate(added: Omit<FoundDevice, 'type'>): void {
    const known = this.records.find(({ deviceid }) => deviceid === added.deviceid)
    const next: FoundDevice = { type: 'ap', ...known, ...added, status: 'reslove', pairSuccess: true }
    // the phone has brought it into the account: it may not be on the home Wi-Fi
    if (known?.status !== 'reslove') next.provesNoWifi = true
    if (known) this.change(known, next)
    else runInAction(() => (this.records = [...this.records, next]))
  }

  /** Takes over what a search reports: a new device, or what has become of one. */
  private readonly onNews = (news: FoundDevice): void => {
    if (news.status === 'reject') this.failures++
    const known = this.find(news)
    const { status, ...way } = news
    if (!known) this.list(news)
    else if (status === 'init') {
      // the latest way is used, also for a device that has failed and was reset since
      if (mayBegin(known.status)) this.change(known, way)
    } else if (known.status !== 'reslove' || !news.status || news.status === 'reslove') this.change(known, news)
    if (!hasEnded(news.status)) return
    const hasWorked = news.status === 'reslove'
    if (hasWorked) changePairStopType(STOP_PAIR_TYPE.PAIR_SUCCESS)
    const DEVICE_PAIR_STATUS = hasWorked ? 'SUCCESS' : 'FAILED'
    this.log({ STEP: 'STEP_DEVICE_PAIR_RESULT', DEVICE_INFO: news, DEVICE_PAIR_STATUS })
    this.beginNext(news)
  }
  /** Lists a new device. Also adds it to the account if the user wants all. */
  private list(found: FoundDevice): void {
    const begins = this.addsAll && found.status === 'init' && isWanted(found)
    if (begins || !searchKinds[found.type].isQueued) this.logStatus(found, 'PAIRING')
    runInAction(() => (this.records = [...this.records, found]))
    if (begins) this.begin(found)
  }
  private logStatus(device: FoundDevice, status: FuseRecord['DEVICE_PAIR_STATUS']): void {
    const SEARCH_TYPE = searchKinds[device.type].log
    this.log({ STEP: 'STEP_TOUCH_DEVICE_STATUS', DEVICE_PAIR_STATUS: status, SEARCH_TYPE, DEVICE_INFO: device })
  }

  // Adding

  /** Adds the device that the user has pressed, or tries it again. */
  press = (device: FoundDevice): void => {
    const known = this.find(device)
    if (!known || !mayBegin(known.status) || !this.canAdd(known.type)) return
    const isAgain = this.addsAll || !searchKinds[known.type].isQueued
    this.logStatus(known, isAgain ? 'RE_PAIRING' : known.status === 'init' ? 'INIT' : 'FAILED')
    this.begin(known)
  }
  /** Adds everything that isn't in the home yet, and all that is found from now on. */
  addAll = (): void => {
    runInAction(() => (this.addsAll = true))
    const { ble: BLE_QUEUE = [], ap: AP_QUEUE = [] } = this.queues
    const ALL_QUEUE = this.devices.filter((device) => !isByHand(device))
    this.log({ STEP: 'STEP_ONE_CLICK_ADD', DEVICE_QUEUE: { ALL_QUEUE, BLE_QUEUE, AP_QUEUE } })
    for (const device of this.records) {
      if (mayBegin(device.status) && isWanted(device) && this.searches[device.type]) this.begin(device)
    }
  }
  /** Whether devices of this kind can be added now. Starts their search if needed; Bluetooth may be off by now. */
  private canAdd(type: FoundType): boolean {
    if (!this.isSearching) return false // all has ended
    this.search(type)
    if (!this.searches[type]) toast('PAIR_CHECK_BLUETOOTH')
    return Boolean(this.searches[type])
  }
  /** Adds the device at once, or after those that wait in the same queue. */
  private begin(device: FoundDevice): void {
    const { type } = device
    this.change(device, { status: 'pending' })
    const queue = searchKinds[type].isQueued ? (this.queues[type] ?? []) : []
    if (searchKinds[type].isQueued) this.queues[type] = [...queue, device]
    if (!queue.length) this.searches[type]?.pair(device)
  }
  /** Begins with the next device of the queue, if the first one has ended, well or not. */
  private beginNext(ended: FoundDevice): void {
    const [head, ...waiting] = this.queues[ended.type] ?? []
    if (!head || !isSame(head, ended)) return
    // some may have been added in another way meanwhile
    const queue = waiting.filter((device) => this.find(device)?.status !== 'reslove')
    this.queues[ended.type] = queue
    if (queue[0]) this.searches[ended.type]?.pair(queue[0])
  }
}
