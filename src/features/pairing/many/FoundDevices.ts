import { computed, observable, observableRef, runInAction } from 'mobx'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { changePairStopType, createPairLog, type FuseRecord } from '../../../connectivity/pairing/fusePairLog'
import { STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { mustJoinByHand } from '../../../connectivity/pairing/PairUtils'
import { phone } from '../../../native/phone'
import { toast } from '../../../ui/toasts/ToastUtil'
import { BlePairingProgress } from '../bluetooth/BlePairingProgress'
import { products } from '../products'
import { ApPairingProgress } from './ApPairingProgress'
import { MulEspPairingProgress } from './MulEspPairingProgress'
import type { FoundDevice, FoundStatus, FoundType, HomeWifi, PairProgress } from './PairProgress'

interface Road {
  log: 'ESP' | 'BLE' | 'AP'
  create(wifi: HomeWifi): PairProgress
  isHere(): boolean
  /** It adds one device at a time. Others begin by themselves with what they find. */
  isQueued?: boolean
  /** The user has to help: its devices aren't added from the list. */
  isByHand?(): boolean
}

/** The searches that run side by side. All that follows is the same for each. */
export const roads: Record<FoundType, Road> = {
  esp: { log: 'ESP', create: (wifi) => new MulEspPairingProgress(wifi), isHere: () => true },
  ble: {
    log: 'BLE',
    create: (wifi) => new BlePairingProgress(wifi),
    isHere: () => scanAccess.isAllowed && scanAccess.isOn,
    isQueued: true,
  },
  ap: {
    log: 'AP',
    create: (wifi) => new ApPairingProgress(wifi),
    isHere: () => phone.isAndroid,
    isQueued: true,
    isByHand: mustJoinByHand,
  },
}
const types = Object.keys(roads) as FoundType[]

/** Seconds after which it is said that nothing more may come. */
const searchTime = 180
const hasEnded = (status?: FoundStatus) => status === 'reslove' || status === 'reject'
const mayBegin = (status?: FoundStatus) => status === 'init' || status === 'reject'
/** The device once nothing is being added any more. */
const stopped = (device: FoundDevice): FoundDevice =>
  device.status === 'pending' ? { ...device, status: 'reject' } : device
/** The user joins its network: it isn't added together with others. */
export const isByHand = ({ type, status }: FoundDevice): boolean =>
  status === 'init' && Boolean(roads[type].isByHand?.())

/** A hotspot is hidden when the cloud doesn't know its device: the phone would leave the home Wi-Fi for nothing. */
const isOnOffer = ({ type, status, deviceid }: FoundDevice): boolean =>
  type !== 'ap' || status !== 'init' || !products.isRefused(deviceid)

/** "Add all" means this one, too. */
const isWanted = (device: FoundDevice): boolean => !device.isAtHome && !isByHand(device) && isOnOffer(device)

/** Several searches may find the same device: mostly they all know its id. */
const isSame = (known: FoundDevice, found: FoundDevice): boolean =>
  Boolean(known.deviceid && known.deviceid === found.deviceid) ||
  Boolean(known.mac && known.mac === found.mac && known.bleName === found.bleName) ||
  Boolean(found.type === 'ap' && found.deviceSSID && found.deviceSSID === known.deviceSSID)

/** All devices that the searches have found, and how far each is. */
export class FoundDevices {
  @observableRef private accessor records: readonly FoundDevice[] = []
  @observable accessor isLate = false
  /** The user wants all: what is found is added at once. */
  @observable accessor addsAll = false
  /** How often a device couldn't be added. */
  failures = 0
  /** What the user is being asked just now. */
  question?: { close(): void }
  @observableRef private accessor searches: { [T in FoundType]?: PairProgress } = {}
  /** By kind of search: the first device is being added, the others wait. */
  private queues: { [T in FoundType]?: readonly FoundDevice[] } = {}
  private lateTimer?: ReturnType<typeof setTimeout>

  constructor(
    private readonly tag: string,
    private readonly wifi: HomeWifi,
  ) {}

  @computed get devices(): readonly FoundDevice[] {
    return this.records.filter(isOnOffer).map(products.complete)
  }
  has = (status: FoundStatus): boolean => this.records.some((device) => device.status === status)
  /** Also those that are in the home, but haven't got on its Wi-Fi, though they may just be trying again. */
  getAdded = (): FoundDevice[] =>
    this.devices.filter(({ status, isRegistered }) => status === 'reslove' || isRegistered).map(stopped)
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
  /** From the beginning. What was added stays in the list, and so does what couldn't be, with the reason. */
  start = (): void => {
    this.stop()
    const stays = this.records.filter(({ status, isRegistered }) => hasEnded(status) || isRegistered)
    runInAction(() => (this.records = stays.map(stopped)))
    this.lateTimer = setTimeout(() => runInAction(() => (this.isLate = true)), searchTime * 1000)
    for (const type of types) this.search(type)
  }
  /** Starts the search over one road, unless it runs already or the road is closed. */
  search(type: FoundType): void {
    if (this.searches[type] || !roads[type].isHere()) return
    const search = roads[type].create(this.wifi)
    search.addListener(this.onNews)
    runInAction(() => (this.searches = { ...this.searches, [type]: search }))
    this.log({ STEP: 'STEP_START_PAIR_SEARCH', SEARCH_TYPE: roads[type].log })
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
  /** The page is gone. */
  end = (): void => {
    this.question?.close()
    this.stop()
  }

  // The list

  private find = (device: FoundDevice): FoundDevice | undefined => this.records.find((known) => isSame(known, device))
  private change(known: FoundDevice, fields: Partial<FoundDevice>): void {
    runInAction(() => (this.records = this.records.map((one) => (one === known ? { ...known, ...fields } : one))))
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

  /** A search has found a device, or tells what has become of it. */
  private readonly onNews = (news: FoundDevice): void => {
    if (news.status === 'reject') this.failures++
    const known = this.find(news)
    if (!known) this.add(news)
    else if (news.status === 'init') {
      if (known.status === 'init') this.change(known, news) // the latest road to a device is the one that is tried
    } else if (known.status !== 'reslove' || !news.status || news.status === 'reslove') this.change(known, news)
    if (!hasEnded(news.status)) return
    const hasWorked = news.status === 'reslove'
    if (hasWorked) changePairStopType(STOP_PAIR_TYPE.PAIR_SUCCESS)
    const DEVICE_PAIR_STATUS = hasWorked ? 'SUCCESS' : 'FAILED'
    this.log({ STEP: 'STEP_DEVICE_PAIR_RESULT', DEVICE_INFO: news, DEVICE_PAIR_STATUS })
    this.beginNext(news)
  }
  private add(found: FoundDevice): void {
    const begins = this.addsAll && found.status === 'init' && isWanted(found)
    if (begins || !roads[found.type].isQueued) this.logStatus(found, 'PAIRING')
    runInAction(() => (this.records = [...this.records, found]))
    if (begins) this.begin(found)
  }
  private logStatus(device: FoundDevice, status: FuseRecord['DEVICE_PAIR_STATUS']): void {
    const SEARCH_TYPE = roads[device.type].log
    this.log({ STEP: 'STEP_TOUCH_DEVICE_STATUS', DEVICE_PAIR_STATUS: status, SEARCH_TYPE, DEVICE_INFO: device })
  }

  // Adding

  /** The user wants this one, for the first time or once more. */
  press = (device: FoundDevice): void => {
    const known = this.find(device)
    if (!known || !mayBegin(known.status) || !this.isOpen(known.type)) return
    const isAgain = this.addsAll || !roads[known.type].isQueued
    this.logStatus(known, isAgain ? 'RE_PAIRING' : known.status === 'init' ? 'INIT' : 'FAILED')
    this.begin(known)
  }
  /** Adds everything that isn't in the home yet, and all that is found from now on. */
  addAll = (): void => {
    runInAction(() => (this.addsAll = true))
    const { ble: BLE_QUEUE = [], ap: AP_QUEUE = [] } = this.queues
    this.log({ STEP: 'STEP_ONE_CLICK_ADD', DEVICE_QUEUE: { ALL_QUEUE: this.devices, BLE_QUEUE, AP_QUEUE } })
    for (const device of this.records) {
      if (mayBegin(device.status) && isWanted(device) && this.searches[device.type]) this.begin(device)
    }
  }
  /** A device of an earlier search may need Bluetooth that is off by now. */
  private isOpen(type: FoundType): boolean {
    if (!this.isSearching) return false // all has ended
    this.search(type)
    if (!this.searches[type]) toast('PAIR_CHECK_BLUETOOTH')
    return Boolean(this.searches[type])
  }
  /** At once, or after those that wait on the same road. */
  private begin(device: FoundDevice): void {
    const { type } = device
    this.change(device, { status: 'pending' })
    const queue = roads[type].isQueued ? (this.queues[type] ?? []) : []
    if (roads[type].isQueued) this.queues[type] = [...queue, device]
    if (!queue.length) this.searches[type]?.pair(device)
  }
  /** The first of the queue has ended, well or not: the next one begins. */
  private beginNext(ended: FoundDevice): void {
    const [head, ...others] = this.queues[ended.type] ?? []
    if (!head || !isSame(head, ended)) return
    const queue = others.filter((device) => this.find(device)?.status !== 'reslove') // added over another road meanwhile
    this.queues[ended.type] = queue
    if (queue[0]) this.searches[ended.type]?.pair(queue[0])
  }
}
