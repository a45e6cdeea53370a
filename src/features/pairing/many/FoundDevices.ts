import { observable, observableRef, runInAction } from 'mobx'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { changePairStopType, createPairLog, type FuseRecord } from '../../../connectivity/pairing/fusePairLog'
import { STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { mustJoinByHand } from '../../../connectivity/pairing/PairUtils'
import { phone } from '../../../native/phone'
import { toast } from '../../../ui/toasts/ToastUtil'
import { BlePairingProgress } from '../bluetooth/BlePairingProgress'
import { ApPairingProgress } from './ApPairingProgress'
import { MulEspPairingProgress } from './MulEspPairingProgress'
import type { ByHand } from './byHand'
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

export type Searches = { [T in FoundType]?: PairProgress }
export type Queues = { [T in FoundType]?: readonly FoundDevice[] }
export interface HandedOver {
  byHand: ByHand
  devices: readonly FoundDevice[]
  searches: Searches
  queues: Queues
}

/** Seconds after which it is said that nothing more may come. */
const searchTime = 180
const hasEnded = (status?: FoundStatus) => status === 'reslove' || status === 'reject'
const mayBegin = (status?: FoundStatus) => status === 'init' || status === 'reject'

/** Several searches may find the same device: its name, its network and its own word all carry its id. */
const isSame = (known: FoundDevice, found: FoundDevice): boolean =>
  Boolean(known.deviceid && known.deviceid === found.deviceid) ||
  Boolean(known.mac && known.mac === found.mac && known.bleName === found.bleName) ||
  Boolean(found.type === 'ap' && found.deviceSSID && found.deviceSSID === known.deviceSSID)

/** What all searches have found, in one list, and who is being added. `addsAll`: nobody has to ask for a device. */
export class FoundDevices {
  @observableRef accessor devices: readonly FoundDevice[] = []
  @observable accessor isLate = false
  /** What the user is being asked just now. */
  question?: { close(): void }
  @observableRef private accessor searches: Searches = {}
  private queues: Queues = {}
  private patience?: ReturnType<typeof setTimeout>
  private readonly lists: (readonly FoundDevice[])[] = []

  constructor(
    private readonly tag: string,
    private readonly wifi: HomeWifi,
    private readonly addsAll = false,
  ) {}

  has = (status: FoundStatus): boolean => this.devices.some((device) => device.status === status)
  /** Also those that are in the home, but haven't got on its Wi-Fi, though they may just be trying again. */
  getAdded = (): FoundDevice[] =>
    this.devices
      .filter(({ status, isRegistered }) => status === 'reslove' || isRegistered)
      .map((device) => (device.status === 'pending' ? { ...device, status: 'reject' } : device))
  /** Whether its password is right. */
  get hasJoinedWifi(): boolean {
    return this.devices.some(({ status, provesNoWifi }) => status === 'reslove' && !provesNoWifi)
  }
  getSearch = (type: FoundType): PairProgress | undefined => this.searches[type]
  log(record: FuseRecord): void {
    createPairLog(this.tag, this.wifi.pairType, record)
  }

  // The searches

  get isSearching(): boolean {
    return Object.keys(this.searches).length > 0
  }
  /** From the beginning; what has been added stays, until the last page has its names. */
  start = (): void => {
    this.stop()
    runInAction(() => (this.devices = this.getAdded()))
    this.patience = setTimeout(() => runInAction(() => (this.isLate = true)), searchTime * 1000)
    for (const type of types) this.search(type)
  }
  /** Over one road, if it is open and nobody searches there yet. */
  search(type: FoundType): void {
    if (this.searches[type] || !roads[type].isHere()) return
    const search = roads[type].create(this.wifi)
    search.addListener(this.hear)
    runInAction(() => (this.searches = { ...this.searches, [type]: search }))
    this.log({ STEP: 'STEP_START_PAIR_SEARCH', SEARCH_TYPE: roads[type].log })
  }
  /** Over another page: a new device, or the new name of one. */
  take(added: Omit<FoundDevice, 'type'>): void {
    const known = this.devices.find(({ deviceid }) => deviceid === added.deviceid)
    const next: FoundDevice = { type: 'ap', ...known, ...added, status: 'reslove', pairSuccess: true }
    // the phone has brought it into the account: whether it has got on the home Wi-Fi, nobody knows
    if (known?.status !== 'reslove') next.provesNoWifi = true
    if (known) this.replace(known, next)
    else runInAction(() => (this.devices = [...this.devices, next]))
  }
  /** Also those that are in the home, but not on its Wi-Fi: they can be tried again here. */
  keep = (added: readonly FoundDevice[]): void => {
    const others = this.devices.filter((device) => !added.some((one) => isSame(device, one)))
    runInAction(() => (this.devices = [...others, ...added]))
  }
  /** They would go on sending out the home's password. */
  stop = (): void => {
    const { searches } = this.forget()
    for (const type of types) searches[type]?.clearTask()
  }
  /** The page is gone. */
  end = (): void => {
    this.question?.close()
    this.stop()
  }
  private forget(): Omit<HandedOver, 'byHand'> {
    clearTimeout(this.patience)
    const all = { devices: this.devices, searches: this.searches, queues: this.queues }
    this.queues = {}
    runInAction(() => {
      this.searches = {}
      this.isLate = false
    })
    return all
  }

  /** The searches go on, and belong to somebody else from now on. Those that need the user's hand end here. */
  handOver(): HandedOver {
    const { devices, searches, queues } = this.forget()
    const isLeft = (type: FoundType) => !roads[type].isByHand?.()
    const byHand = {
      devices: devices.filter(({ type, status }) => !isLeft(type) && status !== 'reslove'),
      deviceInfo: { ...(searches.ap as ApPairingProgress | undefined)?.deviceInfo },
    }
    for (const type of types) if (!isLeft(type)) searches[type]?.clearTask()
    const pick = <T>(all: { [type in FoundType]?: T }) =>
      Object.fromEntries(Object.entries(all).filter(([type]) => isLeft(type as FoundType)))
    const handed = {
      byHand,
      devices: devices.filter(({ type, status }) => isLeft(type) || status === 'reslove'),
      searches: pick(searches),
      queues: pick(queues),
    }
    const { ap = [], ble = [] } = handed.queues as Queues
    const DEVICE_QUEUE = { ALL_QUEUE: handed.devices, BLE_QUEUE: ble, AP_QUEUE: ap }
    this.log({ STEP: 'STEP_ONE_CLICK_ADD', DEVICE_QUEUE })
    return handed
  }
  /** Adds all that is there; what another page has begun goes on. */
  takeOver({ devices, searches, queues }: Omit<HandedOver, 'byHand'>): void {
    runInAction(() => {
      this.devices = devices
      this.searches = { ...searches }
    })
    this.queues = { ...queues }
    const waiting = devices.filter(
      ({ type, status, isAtHome }) =>
        // after a running one there is time for another try of those that were refused
        !isAtHome && (queues[type]?.length ? mayBegin(status) : status === 'init'),
    )
    for (const device of waiting) {
      const next = device.status === 'init' ? this.change(device, { status: 'pending' }) : device
      this.join(next)
    }
    for (const type of types) this.searches[type]?.addListener(this.hear)
    for (const type of types) {
      const [head] = this.queues[type] ?? []
      if (head && !queues[type]?.length) this.begin(head)
    }
  }

  // What they find

  /** Whoever begins with a device tells so at once, in the middle of another list: one after the other. */
  private readonly hear = (list: readonly FoundDevice[]): void => {
    this.lists.push(list)
    if (this.lists.length > 1) return
    while (this.lists.length) {
      for (const found of this.lists[0]!) this.merge(found)
      this.lists.shift()
    }
  }
  private merge(found: FoundDevice): void {
    const known = this.devices.find((device) => isSame(device, found))
    if (known) this.renew(known, found)
    else this.add(found)
    if (roads[found.type].isQueued && hasEnded(found.status)) this.goOn(found)
  }
  private renew(known: FoundDevice, found: FoundDevice): void {
    const mayBeTriedAgain = this.addsAll ? found.status !== 'init' : found.status === 'reslove'
    const hasEndedOtherwise = known.status === 'reslove' || (known.status === 'reject' && !mayBeTriedAgain)
    const isFinal = hasEndedOtherwise && known.status !== found.status // the same end may come with a name
    const isBusy = known.status === 'pending' && found.status === 'init'
    const { isRegistered } = known // whatever becomes of the next try
    const next = isRegistered ? { ...found, isRegistered } : found
    if (!isFinal) this.replace(known, isBusy ? { ...next, status: 'pending' } : next)
    if (!hasEnded(found.status)) return
    const hasWorked = found.status === 'reslove'
    const DEVICE_PAIR_STATUS = hasWorked ? 'SUCCESS' : 'FAILED'
    this.log({ STEP: 'STEP_DEVICE_PAIR_RESULT', DEVICE_INFO: found, DEVICE_PAIR_STATUS })
    if (hasWorked) changePairStopType(STOP_PAIR_TYPE.PAIR_SUCCESS)
  }
  private add(found: FoundDevice): void {
    const begins = this.addsAll && found.status === 'init' && !found.isAtHome
    if (begins || !roads[found.type].isQueued) this.tell(found, 'PAIRING')
    runInAction(() => (this.devices = [...this.devices, found]))
    if (!begins) return
    const device = this.change(found, { status: 'pending' })
    this.join(device)
    this.beginHead(device)
  }
  private tell(device: FoundDevice, status: FuseRecord['DEVICE_PAIR_STATUS']): void {
    const SEARCH_TYPE = roads[device.type].log
    this.log({ STEP: 'STEP_TOUCH_DEVICE_STATUS', DEVICE_PAIR_STATUS: status, SEARCH_TYPE, DEVICE_INFO: device })
  }

  private replace(known: FoundDevice, next: FoundDevice): void {
    runInAction(() => (this.devices = this.devices.map((device) => (device === known ? next : device))))
  }
  /** Here and in its search, so that no later list takes it back. */
  private change(device: FoundDevice, fields: Partial<FoundDevice>): FoundDevice {
    const next = { ...device, ...fields }
    this.searches[device.type]?.update(device, fields)
    this.replace(device, next)
    return next
  }

  // Adding

  /** The user wants this one, for the first time or once more. */
  press = (device: FoundDevice): void => {
    if (!this.devices.includes(device) || !mayBegin(device.status) || !this.isOpen(device.type)) return
    const { isQueued } = roads[device.type]
    this.tell(device, this.addsAll || !isQueued ? 'RE_PAIRING' : device.status === 'init' ? 'INIT' : 'FAILED')
    const next = this.change(device, { status: 'pending' })
    if (!isQueued) return this.begin(next)
    this.join(next)
    this.beginHead(next)
  }
  /** A device of an earlier search may need Bluetooth that is off by now. */
  private isOpen(type: FoundType): boolean {
    if (!this.isSearching) return false // all has ended
    this.search(type)
    if (!this.searches[type]) toast('PAIR_CHECK_BLUETOOTH')
    return Boolean(this.searches[type])
  }
  private join(device: FoundDevice): void {
    const queue = this.queues[device.type] ?? []
    if (!queue.some((one) => isSame(one, device))) this.queues[device.type] = [...queue, device]
  }
  private beginHead(device: FoundDevice): void {
    const [head] = this.queues[device.type] ?? []
    if (head && isSame(head, device)) this.begin(device)
  }
  private begin = (device: FoundDevice): void => this.searches[device.type]?.pair(device)

  /** The first of the queue has ended, well or not: the next one begins. */
  private goOn(ended: FoundDevice): void {
    const [head, ...others] = this.queues[ended.type] ?? []
    if (!head || !isSame(head, ended)) return
    const isAdded = (device: FoundDevice) => this.devices.some((one) => one.status === 'reslove' && isSame(one, device))
    const queue = others.filter((device) => !isAdded(device)) // over another road, meanwhile
    this.queues[ended.type] = queue
    if (queue[0]) this.begin(queue[0])
  }
}
