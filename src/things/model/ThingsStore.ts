import { action, computed, observable, observableShallow, runInAction, toJS, when } from 'mobx'
import { getBrandInfoUrl } from '../../connectivity/content/CMSManager'
import { fromHomeNetwork, noteState } from '../../connectivity/operator/awaitedCommands'
import { maxWaitForHome } from '../../connectivity/operator/groupCommand'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { nativeSleep } from '../../native/timers'
import { getMissingValues, lacksTimeZoneRecord } from '../protocol/PROTOCOL'
import { recentReports, withReport } from '../protocol/recentReports'
import { world } from '../protocol/world'
import type { Params, ServerItem } from '../templates/template'
import { DeviceEntity } from './DeviceEntity'
import { isNear } from './DeviceHelper'
import { GroupEntity } from './GroupEntity'
import { forgetHomeClocks, getHomeOffset, loadHomeClocks, rememberClock } from './homeZone'
import { knownDevices } from './knownDevices'
import { MdnsSwitchUtil } from './MdnsSwitchUtil'
import { toServerRecord } from './records'
import { completeRemotes } from './completeRemotes'
import { storedList } from './storedList'
import { type LightChange, storeWorld } from './storeWorld'
import type { Thing } from './Thing'

/** The cloud's `itemType` of groups. */
export const groupTypes = [3, 4, 6]
const rememberedRequests = 500
/** The list is stored this long after a change, as many devices change at once after a load. */
const gatherTime = 500
/** The list until a home is loaded; that of an empty home is stored like any other. */
const noItems: ServerItem[] = []

/** Whether the cloud's record is that of a device, not of a group. */
export const isDevice = ({ itemType }: ServerItem): boolean => [1, 2, 5].includes(itemType)
const isGroup = (thing: Thing): thing is GroupEntity => thing.groupThing

/** Parts of a device's record that the app changes after the cloud has accepted them. */
type ChangedPart = 'tags' | 'userSetting' | 'shareTo'
/** The name under which `recentReports` keeps changes of a device's record that the cloud has accepted. */
const acceptedOf = (deviceid: string): string => `accepted ${deviceid}`

/** One reading of the home's list of things, from the cloud or as the last start has stored it. */
export class Load {
  readonly begun = Date.now()
  /** The newest report at that moment. */
  readonly lastReport = recentReports.newest
  constructor(
    readonly fromCloud: boolean,
    readonly items: ServerItem[] = [],
  ) {}
}

/** The things of the current home. Published once for each reading, however many pages it has. */
class Store {
  @observableShallow accessor thingsList: Thing[] = []
  /** Whether the cloud's whole list is there, so that this is all that the home has. See `wholeHome`. */
  @observable accessor isKnownWhole = false
  /** Whether `thingsList` was stored by the last start, as the cloud's list isn't there yet. */
  @observable accessor isFromLastStart = false
  /** Whether `init` has been called. No page uses it. */
  @observable accessor hasInit = false
  /** The reading that has begun last. Results of earlier ones are ignored. */
  private newest = new Load(false)
  /** The reading that is on screen. */
  private published?: Load | undefined
  /** The list as it is stored for the next start. */
  private _localThinsBuffer = noItems
  private saving?: Promise<void>
  /** The stored list that `readAhead` has begun to read. */
  private ahead?: Promise<ServerItem[] | null> | undefined
  /** Requests whose answer has been applied, see `markSequence`. */
  private readonly answered = new Set<string>()

  /** Whether there is a whole list to show, the cloud's or that of the last start. The latter may be outdated. */
  @computed get isShownWhole(): boolean {
    return this.isKnownWhole || this.isFromLastStart
  }

  /** Kept alive, as each record of a device in the home network is looked up here. */
  @computed({ keepAlive: true }) private get devices(): readonly Thing[] {
    return this.thingsList.filter(({ groupThing }) => !groupThing)
  }
  @computed({ keepAlive: true }) private get byId(): Map<string, Thing> {
    const things = new Map<string, Thing>()
    for (const thing of this.thingsList) if (!isGroup(thing)) things.set(thing.deviceid, thing)
    return things
  }
  @computed({ keepAlive: true }) private get byGroupId(): Map<string, GroupEntity> {
    return new Map(this.thingsList.filter(isGroup).map((group) => [group.groupId, group]))
  }

  /** Begins to read the list of the last start, before it is known whether a user is signed in. */
  readAhead(): void {
    this.ahead = this._getThingsFromLocal()
    this.ahead.catch(() => undefined) // `init` handles it
  }
  /**
   * Prepares the list of a home. With `loadCache` the list of the last start shows at once, unless the cloud has been
   * quicker.
   */
  async init(loadCache = false): Promise<void> {
    runInAction(() => (this.hasInit = true))
    void loadHomeClocks()
    const reading = loadCache ? (this.ahead ?? this._getThingsFromLocal()) : undefined
    this.ahead = undefined
    await storeWorld
      .downloadDynamicUIIDList()
      .catch((error: Error) => LogUtil.error('ThingsStore ', 'read dynamic device uiid list fail ', error.message))
    const items = await reading
    if (!currentUserStore.at) return
    if (items?.length) await storeWorld.loadHomeTypes(items)
    if (!items?.length || this.thingsList.length || this.isKnownWhole || !currentUserStore.at) return
    const load = new Load(false)
    this.saveThings(items, load)
    this.publish(load)
  }

  /** Waits until `isThere` is true. Once the whole list is there, waiting longer wouldn't help. */
  async awaitThings(isThere: () => boolean): Promise<void> {
    await when(() => isThere() || this.isKnownWhole, { timeout: maxWaitForHome }).catch(() => undefined)
  }

  /** Begins a reading of the cloud's list; a later one replaces it, whatever this one still brings. */
  beginLoad(): Load {
    return (this.newest = new Load(true))
  }
  saveFirstPage(items: ServerItem[]): void {
    this.saveThings(items, this.beginLoad())
  }
  saveNextPage(items: ServerItem[]): void {
    this.saveThings(items, this.newest)
  }
  /** Collects the pages. The things are created when the whole list is there, as they take over the state of those on screen. */
  saveThings(items: (ServerItem | null)[], load: Load = this.newest): void {
    for (const item of items) if (item) load.items.push(item)
  }

  private createThing(item: ServerItem, asked: number): Thing | undefined {
    if (isDevice(item)) return this._createDeviceEntityWithServer(item, asked)
    if (groupTypes.includes(item.itemType)) return this.createGroup(item)
    LogUtil.info('ThingsStore ', 'unknown item type ', item.itemType)
    return undefined
  }

  /**
   * Creates the device of a record, or keeps the present object if nothing has changed. `asked`: the newest report when the
   * cloud was asked for the record.
   */
  _createDeviceEntityWithServer(item: ServerItem, asked = recentReports.newest): DeviceEntity {
    const deviceid: string = item.itemData['deviceid']
    const previous = this.byId.get(deviceid)
    const reports = recentReports.since(deviceid, asked)
    const host = this.byId.get(previous?.parentid ?? '') ?? previous
    const isNearer = !item.itemData['online'] && Boolean(host && isNear(host))
    const stays = !isNearer && !reports.length && previous instanceof DeviceEntity && previous.reuseFor(item)
    const thing = stays ? previous : new DeviceEntity(item, previous, isNearer, reports)
    thing.tags.keep = (tags) => this.accept(thing, 'tags', tags)
    thing.keepSettings = (settings) => this.accept(thing, 'userSetting', settings)
    storeWorld.updateDeviceFireware(thing.deviceid, thing.fwVersion, thing.extra.model ?? '')
    thing.checkSplitChannelDevice()
    return thing
  }

  /** Creates a group. If its type has a creator of its own, that is used once the main device is known. */
  private createGroup(item: ServerItem): GroupEntity {
    const group = this.byGroupId.get(String(item.itemData['id']))
    const creator = group && this.byId.get(group.mainDeviceId)?.template.groupTemplate?.creator
    return creator ? creator(item, group) : new GroupEntity(item, group)
  }

  /** Puts devices that have just come into the list at once, without a new reading. */
  @action saveThingList(items: ServerItem[]): void {
    for (const item of items.filter(isDevice)) {
      const thing = this._createDeviceEntityWithServer(item)
      const place = this.thingsList.findIndex((old) => !old.groupThing && old.deviceid === thing.deviceid)
      if (place < 0) this.thingsList.unshift(thing)
      else this.thingsList[place] = thing
    }
  }
  /** The same as `saveThingList`, under the name that other callers know. */
  addDeviceList(items: ServerItem[]): void {
    this.saveThingList(items)
  }

  /** Call it after the last page of a reading: shows the whole list, and stores it for the next start. */
  onFinishPage(load: Load = this.newest): void {
    if (load !== this.newest) return
    this.publish(load)
    this.saving ??= this.saveSoon()
  }
  /** Shows the first pages of a reading until the whole list is there. */
  showBeginning(load: Load, items: ServerItem[]): void {
    if (load === this.newest) this.show({ ...load, items }, false)
  }

  /** Shows a whole list, and starts what depends on it. */
  private publish(load: Load): void {
    this.show(load, true)
    this._localThinsBuffer = load.items
    this.published = load
    this.afterPublication(load.fromCloud)
  }
  /** Makes things of a reading's records, and puts them on screen in place of the present ones. */
  @action private show(load: Readonly<Load>, isWhole: boolean): void {
    const things: Thing[] = []
    let unreadable = 0
    for (const item of load.items)
      unreadable += guarded('thing', () => {
        for (const change of recentReports.since(acceptedOf(item.itemData['deviceid']), load.lastReport))
          for (const [field, values] of Object.entries(change)) merge(item, field, values)
        const thing = this.createThing(item, load.lastReport)
        if (!thing) return
        things.push(thing)
        if (load.fromCloud) noteState(thing.deviceid, item.itemData['params'] ?? {}, load.begun)
      })
    if (unreadable && !things.length) throw new Error('nothing of this home can be read') // rather than show an empty home
    const showable = this.linkGroups(things)
    this.thingsList = isWhole ? things : showable
    this.isKnownWhole = isWhole && load.fromCloud
    this.isFromLastStart = !load.fromCloud
  }

  /** Gives the groups their members. Returns what can be shown: a group without any known device has no type yet. */
  private linkGroups(things: Thing[]): Thing[] {
    const devices = new Map(things.filter((thing) => !thing.groupThing).map((thing) => [thing.deviceid, thing]))
    const members = new Map<string, Thing[]>()
    for (const device of devices.values())
      for (const { groupId } of device.devGroups) members.set(groupId, [...(members.get(groupId) ?? []), device])
    for (const group of things.filter(isGroup))
      guarded('group', () => {
        const main = devices.get(group.mainDeviceId)
        group.deviceList = members.get(group.groupId) ?? []
        const [member] = group.deviceList
        if (main) group.updateWithDeviceEntity(main)
        else if (member) group.adoptType(member)
      })
    return things.filter((thing) => !isGroup(thing) || thing.uiid)
  }

  /** Starts what depends on the list: updates, local control, missing values of devices. */
  private afterPublication(fromCloud: boolean): void {
    const devices = this.getDevices()
    if (devices.some(({ template }) => template.isHue))
      guarded('lights', () => storeWorld.watchHueLights((change) => this.onHueServiceEvent(change)))
    guarded('firmware', () => storeWorld.refreshUpgradeInfo())
    guarded('requests', () => storeWorld.openCachedRequests())
    guarded('local control', () => {
      this.evaluateMdnsService()
      storeWorld.restartHueSearch()
    })
    if (fromCloud) {
      this.sendMissingValues(devices)
      for (const thing of this.filterMyDeviceEntity()) void completeRemotes(thing)
    }
    this.checkBrandIconAndPage().catch((error: Error) => LogUtil.error('ThingsStore ', 'brands ', error.message))
    this.readHiddenButtons().catch((error: Error) => LogUtil.error('ThingsStore ', 'buttons ', error.message))
  }
  /** Reads for which devices the user has hidden the buttons for all channels. Only this phone knows. */
  private async readHiddenButtons(): Promise<void> {
    const prefix = StorageKeys.HIDE_ALL_ON_OFF_SWITCH
    for (const key of (await DataStorageUtils.getAllKey()).filter((name) => name.startsWith(prefix))) {
      const isHidden = Boolean(await DataStorageUtils.get(key))
      const thing = this.byId.get(key.slice(prefix.length))
      if (thing) thing.hideAllOnOff = isHidden
    }
  }

  /** Sends devices what they lack, such as their time zone. */
  private sendMissingValues(devices: readonly Thing[]): void {
    for (const thing of devices)
      if (thing.online && getMissingValues(thing).length)
        guarded('init event', () => thing.protocol.deviceInitEvent?.(world.getInitValues(thing)))
    const withoutZone = devices.filter(lacksTimeZoneRecord)
    if (!withoutZone.length) return
    guarded('time zone', () => {
      const values = { TZINFO: world.getCurrentTimeZoneData() }
      if (!values.TZINFO) return
      for (const thing of withoutZone) guarded('time zone', () => thing.protocol.deviceInitEventForServer?.(values))
    })
  }

  /** Sends the new time zone to the user's own devices, after the clocks at home have changed. */
  private changeClocks(): void {
    for (const thing of this.filterMyDeviceEntity())
      if (thing.online) guarded('time zone', () => thing.protocol.changeTimeZone?.(getHomeOffset()))
  }

  /** Finds out which devices may be controlled over the local network, and starts or stops looking for them there. */
  evaluateMdnsService(): void {
    let needed = false
    for (const thing of this.getDevices()) {
      thing.mdnsAbility = storeWorld.isSupportLocalCtl(thing)
      if (!thing.template.device.mdnsSupport || !thing.mdnsAbility) continue
      void MdnsSwitchUtil.enableMdnsSymbol(thing)
      if (MdnsSwitchUtil.mdnsSymbolOpened(thing)) needed = true
      else thing.mdns = false // it is only reached over the cloud from now on
    }
    if (needed) storeWorld.startMdns()
    else storeWorld.stopMdns()
  }

  /** Reads the web pages of the devices' brands. */
  async checkBrandIconAndPage(): Promise<void> {
    const branded = this.getDevices().filter(({ brandName }) => brandName)
    if (!branded.length) return
    const brands = await getBrandInfoUrl([...new Set(branded.map(({ brandName }) => brandName))])
    for (const thing of branded) {
      const link = brands?.[thing.brandName]?.link
      if (link) thing.deviceUrl = link
    }
  }

  /** The home's devices, without its groups. */
  getDevices(): readonly Thing[] {
    return this.devices
  }
  filterMyDeviceEntity(): Thing[] {
    return this.getDevices().filter((thing) => thing.belongToCurrentUser())
  }
  filterShareableDeviceEntity(): Thing[] {
    return this.filterMyDeviceEntity().filter((thing) => {
      const { settingTemplate, device } = thing.template
      if (settingTemplate.hiddenInShareableList) return !settingTemplate.hiddenInShareableList(thing)
      const isZigbee =
        thing.dynamicDeviceJSON?.communicatePriority?.includes('zigbee') || device.wave.includes('zigbee')
      return !isZigbee || storeWorld.isGateWaySupportSubDeviceShare(thing)
    })
  }

  findDeviceEntityById(deviceid: string): Thing | undefined {
    return this.byId.get(deviceid)
  }
  /** The same as `findDeviceEntityById`. */
  getDeviceEntityByID(deviceid: string): Thing | undefined {
    return this.byId.get(deviceid)
  }
  findDeviceEntityByGroupId(groupId: string): GroupEntity | undefined {
    return this.byGroupId.get(groupId)
  }
  findDeviceEntityByGroupIdOrDeviceId(id: string): Thing | undefined {
    return this.byGroupId.get(id) ?? this.byId.get(id)
  }
  findMatterDeviceEntityByNodeId(nodeId: string): Thing | undefined {
    return this.getMatterDevices().find(({ protocol }) => protocol.matterNodeId === nodeId)
  }

  /** Matter devices, and those behind a Matter bridge. Reads raw records, so that no state object is made for each device. */
  getMatterDevices(): Thing[] {
    return this.getDevices().filter(({ unwatchedParams }) => unwatchedParams['matterNodeId'])
  }

  /** Before another home is shown: deletes this home's list, also the stored one. */
  @action empty(): void {
    this.published = undefined
    this.thingsList = []
    this.isKnownWhole = this.isFromLastStart = false
    void this.saveThingsToLocal([])
  }
  /** Takes a device or a group off the list. */
  @action deleteThing(thing: Thing): void {
    this.thingsList = this.thingsList.filter((other) =>
      thing.groupThing ? other.groupId !== thing.groupId : other.groupThing || other.deviceid !== thing.deviceid,
    )
  }
  /** Takes things off the list and out of its groups, and off the list for the next start, which has their keys. */
  @action takeAway(things: readonly Thing[]): void {
    const ids = new Set(things.map(({ deviceid }) => deviceid))
    const isLeft = ({ deviceid }: Thing) => !ids.has(deviceid)
    this.thingsList = this.thingsList.filter(isLeft)
    for (const group of this.thingsList.filter(isGroup)) group.deviceList = group.deviceList.filter(isLeft)
    const isStored = ({ itemData: { id, deviceid = String(id) } }: ServerItem) => !ids.has(deviceid)
    void this.saveThingsToLocal(this._localThinsBuffer.filter(isStored))
  }
  /** Takes the group off the list whose main device this was. */
  @action deleteMainDeviceNeedDeleteGroup({ deviceid }: Thing): void {
    this.thingsList = this.thingsList.filter((thing) => !isGroup(thing) || thing.mainDeviceId !== deviceid)
  }

  /** Describes devices for plug-ins. */
  getSimpleThingInfo(things: readonly Thing[] = this.thingsList): Params[] {
    return things
      .filter(({ groupThing }) => !groupThing)
      .map(({ deviceid, name, uiid, shareToUsers, sharedBy, params, family }) => ({
        deviceid,
        name,
        uiid,
        shareToUsers: shareToUsers?.map((share) => share.getServerData?.() ?? null) ?? null,
        sharedBy: sharedBy?.getServerData() ?? null,
        params: toJS(params),
        family,
      }))
  }

  /** Remembers a request whose answer has been applied, so that the LAN's report of it isn't applied again. */
  markSequence(sequence: string): void {
    this.answered.add(String(sequence))
    if (this.answered.size > rememberedRequests) this.answered.delete(this.answered.values().next().value!)
  }
  /** Whether the answer to this request has been applied. */
  checkTxtSequence(sequence: string): boolean {
    return this.answered.has(String(sequence))
  }

  /** Called when a device's record in the local network has changed or gone: takes over the device's state from it. */
  onMdnsServiceEvent(kind: 'update' | 'remove', txt: Params, serviceName: string): void {
    // only the name was checked against the device's key; the record's `id` could name another device
    const thing = this.getDevices().find(({ deviceid }) => serviceName.includes(deviceid))
    if (!thing) return
    runInAction(() => {
      thing.mdns = kind === 'update'
      if (thing.mdns && rememberClock()) this.changeClocks()
      if (kind === 'update') guarded('local record', () => thing.protocol.handleMdnsUpdate(txt['params'] ?? {}, txt))
    })
    // only a record that was applied can confirm a command
    if (txt['params'] && Number(thing.protocol.seq) === Number(txt['seq']))
      fromHomeNetwork(() => noteState(thing.deviceid, txt['params']))
  }
  /** Called when a light behind a partner's bridge has changed: takes over its state. */
  onHueServiceEvent({ id, data1, seq }: LightChange): void {
    const light = this.getDevices().find(({ deviceid, unwatchedParams: { uniqueId, uniqueid = uniqueId } }) =>
      [deviceid, uniqueid].some((own) => String(own).toLowerCase() === id.toLowerCase()),
    )
    light?.protocol.handleMdnsUpdate(data1, { seq }, true)
  }

  _getThingsFromLocal(): Promise<ServerItem[] | null> {
    return storedList.read()
  }
  /** The list that is stored for the next start, without reading it. No page uses it. */
  getLocalThingBuffer(): ServerItem[] {
    return this._localThinsBuffer
  }
  saveThingsToLocal(items: ServerItem[]): Promise<void> {
    this._localThinsBuffer = items
    return storedList.save(items)
  }
  /** Stores the newest states of the devices, so that the next start shows them. */
  async keepStates(): Promise<void> {
    const { published } = this
    if (!published) return
    let hasNews = false
    for (const { itemData } of this._localThinsBuffer) {
      const news = recentReports.since(itemData['deviceid'], published.lastReport)
      if (!news.length) continue
      const { online = itemData['online'], ...params } = news.reduce(withReport)
      Object.assign(itemData, { online, params: withReport(itemData['params'] ?? {}, params) })
      hasNews = true
    }
    if (hasNews) await this.saveThingsToLocal(this._localThinsBuffer)
  }
  /** Saves params that a device has accepted, for the next start. */
  updateThingsToLocal(thing: Thing, params: Params): Promise<void> {
    return this.keepInList(thing.deviceid, 'params', params)
  }
  /** Sets with whom a device is shared, as the cloud says. */
  setReceivers(deviceid: string, shareTo: Params[]): void {
    const thing = this.byId.get(deviceid)
    if (!thing || !(thing.shareToUsers?.length || shareTo.length)) return
    thing.shareToUsers = shareTo.map(toServerRecord)
    recentReports.note(acceptedOf(deviceid), { shareTo })
    void this.keepInList(deviceid, 'shareTo', shareTo)
  }
  /** Saves a change that the cloud has accepted. If the list was read again meanwhile, the newer record gets it. */
  private accept(thing: Thing, field: ChangedPart, values: Params): void {
    const { deviceid } = thing
    const current = this.byId.get(deviceid)
    if (current && current !== thing)
      return field === 'tags' ? current.updateTags(values) : current.updateUserSettings(values)
    recentReports.note(acceptedOf(deviceid), { [field]: values })
    void this.keepInList(deviceid, field, values)
  }
  /** Changes a device's record in the list for the next start. */
  private keepInList(deviceid: string, field: ChangedPart | 'params', values: Params | Params[]): Promise<void> {
    const item = this._localThinsBuffer.find(({ itemData }) => itemData['deviceid'] === deviceid)
    if (item) merge(item, field, values)
    return (this.saving ??= this.saveSoon())
  }
  /** Stores the list for the next start after a moment, together with further changes. */
  private async saveSoon(): Promise<void> {
    await nativeSleep(gatherTime)
    this.saving = undefined
    if (this._localThinsBuffer !== noItems) await this.saveThingsToLocal(this._localThinsBuffer)
  }

  /** Before another account signs in: deletes what is shown and what is stored. */
  async clear(): Promise<void> {
    this.newest = new Load(false)
    this.published = undefined
    recentReports.clear()
    this._localThinsBuffer = noItems
    this.saving = undefined
    this.answered.clear()
    runInAction(() => {
      this.thingsList = []
      this.isKnownWhole = this.isFromLastStart = false
    })
    storeWorld.stopMdns()
    await Promise.all([storedList.delete(), forgetHomeClocks()])
  }
}

function merge({ itemData }: ServerItem, field: string, values: Params | Params[]): void {
  itemData[field] = Array.isArray(values) ? values : { ...itemData[field], ...values }
}

/** Does one part of the work. A failure is only logged, so that the others are still done, and returned as 1. */
function guarded(what: string, work: () => void): 0 | 1 {
  try {
    work()
    return 0
  } catch (error) {
    LogUtil.error('ThingsStore ', what, ' ', (error as Error).message)
    return 1
  }
}

export const ThingsStore = new Store()
knownDevices.find = (deviceid) => ThingsStore.findDeviceEntityById(deviceid)
