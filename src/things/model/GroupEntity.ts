import { computed, observableRef, observableShallow, runInAction } from 'mobx'
import type { PROTOCOL, UpdateSource } from '../protocol/PROTOCOL'
import { world } from '../protocol/world'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, ServerItem } from '../templates/template'
import { TimerData } from '../timers/TimerData'
import { DeviceHelper } from './DeviceHelper'
import { DeviceTags } from './DeviceTags'
import { homeStore, ownHome } from './HomeStore'
import { toFamily, toThingName } from './records'
import { Thing } from './Thing'

type State = PROTOCOL & Params

/** Whether the device reports its state. Devices that only receive Bluetooth broadcasts do so only through a hub. */
const reportsState = ({ template, online }: Thing): boolean =>
  online || !(template.advertiseSupport || template.device.advertiseSupport)

/** A group's state object, and the newest record of the group: each load of the home creates a new `GroupEntity`. */
interface LastingState {
  group: GroupEntity
  state?: State
}

/**
 * Creates the state object of a group. It has all fields and methods of the state object of the member that the group shows;
 * only its `thing` is the group, so that commands go to all members.
 */
function createGroupState(lasting: LastingState): State {
  const find = (): State => lasting.group.shownMember!.protocol
  /** A channel is on while one member has it on. */
  const indexOnSwitches = (size: number): boolean[] => {
    const all = lasting.group.countedMembers.map(({ protocol }) => protocol.indexOnSwitches!(size))
    return Array.from({ length: size }, (_, outlet) => all.some((states) => states[outlet]))
  }
  return new Proxy({} as State, {
    get(_, key) {
      if (key === 'thing') return lasting.group
      return key === 'indexOnSwitches' && key in find() ? indexOnSwitches : Reflect.get(find(), key)
    },
    set: (_, key, value) => key === 'thing' || Reflect.set(find(), key, value),
    has: (_, key) => key in find(),
    getPrototypeOf: () => Object.getPrototypeOf(find()),
  })
}

/** Devices that act as one. The group has the state of its members, and the type of its main device. */
export class GroupEntity extends Thing {
  override readonly groupThing = true
  @observableShallow accessor deviceList: Thing[] = []
  /** The device whose type the group has. */
  @observableRef private accessor main: Thing | undefined = undefined
  /** Pages may observe the state object, so each new record of the group takes it over from the one before. */
  private readonly lasting: LastingState

  constructor(item: ServerItem, previous?: Thing) {
    super()
    this.lasting = previous instanceof GroupEntity ? previous.lasting : { group: this }
    this.lasting.group = this
    const old = previous?.getLivePart('protocol')
    if (old) this.protocol = old
    else this.makers.protocol = () => this.template.protocolTemplate.creator(this.unwatchedParams, this)
    this.template = previous?.template ?? DeviceTemplateRegistry.getUnSupport()
    this.timerData = previous?.timerData ?? new TimerData()
    this.tags = new DeviceTags(undefined, this.template)
    this.parseServerData(item)
  }

  parseServerData({ itemType, itemData, index }: ServerItem): void {
    this.itemType = itemType
    this.index = index ?? 0
    this.groupId = String(itemData['id'])
    this.deviceid = this.groupId
    this.mainDeviceId = itemData['mainDeviceId'] ?? ''
    this.name = toThingName(itemData['name'])
    this.family = toFamily(itemData['family'])
    this.params = itemData['params'] ?? {}
  }

  /** The members whose state counts: those that can be reached, or all when none can. The main device comes first. */
  @computed get countedMembers(): Thing[] {
    const reporting = this.deviceList.filter(reportsState)
    const reached = reporting.filter((member) => DeviceHelper.isOnline(member))
    const isMain = ({ deviceid }: Thing) => deviceid === this.mainDeviceId
    return (reached.length ? reached : reporting).sort((a, b) => Number(isMain(b)) - Number(isMain(a)))
  }
  /** The member whose state the group shows: the main device, unless that is off or out of reach while another one is on. */
  @computed get shownMember(): Thing | undefined {
    return this.countedMembers.find(({ protocol }) => protocol.isOn?.()) ?? this.countedMembers[0]
  }
  /** The group's state object, which shows the state of its members. Without members, the group has a state of its own. */
  override get protocol(): State {
    return this.shownMember ? (this.lasting.state ??= createGroupState(this.lasting)) : super.protocol
  }
  override set protocol(protocol) {
    super.protocol = protocol
  }
  override get params(): Params {
    return this.shownMember?.params ?? super.params
  }
  override set params(params) {
    super.params = params
  }
  /** Like `params`, but reading them doesn't make an observer follow them. */
  override get unwatchedParams(): Params {
    return this.shownMember?.unwatchedParams ?? super.unwatchedParams
  }
  /** Applies a report. A group with members shows their state, so its own params change only without them. */
  override updateParams(params: Params, source?: UpdateSource): void {
    if (this.shownMember) world.deviceUpdated(this, source)
    else super.updateParams(params, source)
  }

  /** Takes over type and pages of the main device, and the params that the group lacks. */
  updateWithDeviceEntity(main: Thing): void {
    this.params = { ...main.unwatchedParams, ...super.unwatchedParams }
    this.adoptType(main)
  }
  /** Takes over the device's type with its pages, and its tags. It may be any member if the main device is missing. */
  adoptType(device: Thing): void {
    runInAction(() => {
      this.main = device
      this.uiid = device.uiid
      this.extra = device.extra
      this.apikey = device.apikey
      this.template = device.template
      this.isDynamicDevice = device.isDynamicDevice
      this.tags = device.tags
      this.denyFeatures = device.denyFeatures
      this.fwVersion = device.fwVersion
      this.makers.protocol = () => device.template.protocolTemplate.creator(super.unwatchedParams, this)
    })
  }

  /** Whether at least one member can be reached. */
  override get online(): boolean {
    const { deviceList } = this
    return deviceList.length ? deviceList.some((member) => DeviceHelper.isOnline(member)) : (this.main?.online ?? false)
  }
  /** Ignores what the cloud reports: the members decide. */
  override set online(_reported: boolean) {}

  override get dynamicDeviceJSON(): Thing['dynamicDeviceJSON'] {
    return (this.shownMember ?? this.main)?.dynamicDeviceJSON
  }
  /** Ignores what a state object sets: the description is that of the members. */
  override set dynamicDeviceJSON(_description) {}

  getSimpleDeviceList(): Params[] {
    return this.deviceList.map(({ deviceid, name, uiid }) => ({ deviceid, name, uiid }))
  }
  /** True for every group, also for guests of its home: `isOwners` tells whether the user may change it. */
  belongToCurrentUser(): boolean {
    return true
  }
  /** Whether the user is a guest of the group's home, who can neither change its members nor delete it. */
  override belongToHomeShared(): boolean {
    const home = homeStore.homeList.find(({ id }) => id === this.family.familyid)
    return Boolean(home && home.familyType !== ownHome)
  }
}
