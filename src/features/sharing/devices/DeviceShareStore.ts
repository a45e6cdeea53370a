import { action, computed, observable, observableRef, runInAction } from 'mobx'
import { ShareHttp, type ShareEntry } from '../../../connectivity/devices/ShareHttp'
import { dropEmpty } from '../../../connectivity/devices/ThingHttp'
import { readWhole } from '../../../connectivity/http/failure'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { isRecord, toList } from '../../../core/util/outside'
import { DeviceEntity } from '../../../things/model/DeviceEntity'
import { findBehind } from '../../../things/model/findBehind'
import { homeStore } from '../../../things/model/HomeStore'
import { toServerRecord } from '../../../things/model/records'
import { storeWorld } from '../../../things/model/storeWorld'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params, ServerItem } from '../../../things/templates/template'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Stands for all homes, in place of one home's id. */
export const allHomes = '0'

/** What a receiver may do, and until when. */
export type Terms = Omit<ShareEntry, 'deviceid'>
export const defaultTerms: Terms = { authority: { updateTimers: true } }

/** Adds the known receivers to a record that comes without any. */
const fillReceivers = (item: ServerItem): ServerItem => {
  const { deviceid, shareTo } = item.itemData
  if (Array.isArray(shareTo)) return item
  return { ...item, itemData: { ...item.itemData, shareTo: getReceivers(deviceid).map((one) => ({ ...one })) } }
}
/** The devices of a list from the cloud. Other entries are left out, so that one odd record doesn't spoil the list. */
const toItems = (list: unknown): ServerItem[] => dropEmpty(toList<ServerItem>(list)).map(fillReceivers)
export const byName = (a: Thing, b: Thing): number => a.name.localeCompare(b.name)

/** The user's devices in all their homes, and those that others share; and what is chosen for a new share. */
class Store {
  @observableRef accessor allDeviceList: readonly Thing[] = []
  @observableRef accessor receivedList: readonly Thing[] = []
  /** Whether both lists have been loaded. They stay `read` while they are loaded again. */
  @observable accessor state: 'new' | 'read' | 'failed' = 'new'
  @observable accessor tabIndex = 0
  @observable private accessor chosenHome = allHomes
  private reading?: Promise<Result | undefined>
  @computed get byId(): ReadonlyMap<string, Thing> {
    return new Map(this.allDeviceList.map((thing) => [thing.deviceid, thing]))
  }
  /** The devices of the next share, by id. */
  private readonly chosen = observable.map<string, Terms>({}, { deep: false })

  /** The home whose devices are shown; all homes if it no longer exists. */
  @computed get homeId(): string {
    const { chosenHome } = this
    return homeStore.ownHomeList.some(({ id }) => id === chosenHome) ? chosenHome : allHomes
  }
  /** The devices of that home. */
  @computed get shownList(): readonly Thing[] {
    return this.pickShown(this.allDeviceList)
  }
  /** Returns those of the things that are in the chosen home. */
  pickShown(things: readonly Thing[]): readonly Thing[] {
    const { homeId } = this
    return homeId === allHomes ? things : things.filter(({ family }) => family.familyid === homeId)
  }
  /** The chosen devices that still exist. */
  @computed get currentDeviceList(): ShareEntry[] {
    return [...this.chosen].flatMap(([deviceid, terms]) => (this.byId.has(deviceid) ? { deviceid, ...terms } : []))
  }
  getTerms(deviceid: string): Terms | undefined {
    return this.chosen.get(deviceid)
  }
  /** Without terms the device is taken out of the next share. */
  @action setTerms(deviceid: string, terms?: Terms): void {
    if (terms) this.chosen.set(deviceid, terms)
    else this.chosen.delete(deviceid)
  }
  /** Unticks all devices of the next share. */
  @action clearDeviceListChecked(): void {
    this.chosen.clear()
  }
  @action changeTabIndex(index: number): void {
    this.tabIndex = index
  }
  @action chooseHome(id: string): void {
    this.chosenHome = id
  }

  /** Reads the lists again, and tells the user if that fails. */
  async beginFetch(navigation?: ScreenNavigation): Promise<void> {
    runInAction(() => (this.state = this.state === 'read' ? 'read' : 'new'))
    const failure = await this.read()
    const defaultHandler = () => toast('LOAD_FAILED')
    if (failure) HttpErrorCodes.interceptorWithV2(failure, { defaultHandler }, navigation)
  }
  /** Reads the lists, and returns what went wrong without telling the user. A second call joins the first. */
  read(): Promise<Result | undefined> {
    return (this.reading ??= this.load().finally(() => (this.reading = undefined)))
  }
  private async load(): Promise<Result | undefined> {
    const { userId } = currentUserStore
    let failure: Result | undefined
    const fail = (error: unknown) => void (failure = { error: HttpErrorCodes._getErrorCode(error) })
    const data = await ShareHttp.listShare()
      .then((reply) => readWhole(reply, ({ thingList: own }) => Array.isArray(own)))
      .catch(fail)
    const [thingList, receivedList] = [toItems(data?.thingList), toItems(data?.receivedList)]
    await storeWorld.loadTypes([...thingList, ...receivedList]).catch(fail)
    if (currentUserStore.userId !== userId) return undefined
    return runInAction(() => {
      if (failure) {
        if (this.state === 'new') this.state = 'failed'
        return failure
      }
      const toThings = (items: readonly ServerItem[]) => items.map((item) => new DeviceEntity(item)).sort(byName)
      this.state = 'read'
      this.allDeviceList = toThings(thingList)
      this.receivedList = toThings(receivedList)
      for (const { itemData } of thingList)
        ThingsStore.setReceivers(itemData['deviceid'], toList(itemData['shareTo']).filter(isRecord))
      return undefined
    })
  }
  /** Stores the receivers that any of the cloud's answers names, so that all lists agree, also after the next start. */
  @action takeReceivers(list: unknown): void {
    const items = toItems(list)
    if (items.length) void this.reading?.then(() => this.read()) // that answer may be older than this change
    for (const { itemData } of items) {
      const { deviceid } = itemData
      const shareTo = toList(itemData['shareTo']).filter(isRecord)
      ThingsStore.setReceivers(deviceid, shareTo)
      const thing = this.byId.get(deviceid)
      if (thing) thing.shareToUsers = shareTo.map(toServerRecord)
    }
  }

  @action clear(): void {
    this.allDeviceList = []
    this.receivedList = []
    this.state = 'new'
    this.chosenHome = allHomes
    this.chosen.clear()
  }
}
export const DeviceShareStore = new Store()

/** The user's devices in all their homes; only those of the current home until the list has loaded. */
export const getOwnThings = (): readonly Thing[] =>
  DeviceShareStore.state === 'read' ? DeviceShareStore.allDeviceList : ThingsStore.filterMyDeviceEntity()

/** Finds a device of the user in any of their homes. */
export const findThing = (deviceid: string): Thing | undefined =>
  ThingsStore.findDeviceEntityById(deviceid) ?? DeviceShareStore.byId.get(deviceid)

/** The devices behind a hub, in any of the user's homes. */
export function listBehind(hub: Thing): readonly Thing[] {
  const here = findBehind(hub)
  const isHere = ThingsStore.isKnownWhole && ThingsStore.findDeviceEntityById(hub.deviceid)
  if (isHere) return here
  const others = DeviceShareStore.allDeviceList.filter(({ parentid }) => parentid === hub.deviceid)
  return [...here, ...others.filter(({ deviceid }) => !here.some((one) => one.deviceid === deviceid))]
}

/** The people with whom a device is shared. */
export const getReceivers = (deviceid: string): readonly Params[] => findThing(deviceid)?.shareToUsers ?? []

/** Changes a device's receivers after the cloud has accepted a change without naming them. */
export const changeReceivers = (deviceid: string, change: (receivers: readonly Params[]) => Params[]): void =>
  DeviceShareStore.takeReceivers([
    { itemData: { deviceid, shareTo: change(getReceivers(deviceid)).map((one) => ({ ...one })) } },
  ])
