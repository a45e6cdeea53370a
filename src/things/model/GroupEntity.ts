import { computed, observableRef, observableShallow, runInAction } from 'mobx'
import { toText } from '../../core/util/outside'
import type { PROTOCOL, UpdateSource } from '../protocol/PROTOCOL'
import { world } from '../protocol/world'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, ServerItem } from '../templates/template'
import { TimerData } from '../timers/TimerData'
import { DeviceHelper } from './DeviceHelper'
import { DeviceTags } from './DeviceTags'
import { homeStore, ownHome } from './HomeStore'
import { Thing } from './Thing'

type State = PROTOCOL & Params

/** Whether the device reports its state. One that only receives broadcasts does so only through a hub. */
const tellsState = ({ template, online }: Thing): boolean =>
  online || !(template.advertiseSupport || template.device.advertiseSupport)

/** The state of the group's main device, with the group in the device's place: what it sends goes to all members. */
function createView(view: { group: GroupEntity }): State {
  const find = (): State => view.group.leader!.protocol
  /** A channel is on while one member has it on. */
  const indexOnSwitches = (size: number): boolean[] => {
    const all = view.group.heard.map(({ protocol }) => protocol.indexOnSwitches!(size))
    return Array.from({ length: size }, (_, outlet) => all.some((states) => states[outlet]))
  }
  return new Proxy({} as State, {
    get(_, key) {
      if (key === 'thing') return view.group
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
  @observableRef private accessor main: Thing | undefined = undefined
  /** Lasts as long as the group is in the home, as the state of a device does. */
  private readonly view: { group: GroupEntity; state?: State }

  constructor(item: ServerItem, previous?: Thing) {
    super()
    this.view = previous instanceof GroupEntity ? previous.view : { group: this }
    this.view.group = this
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
    this.name = toText(itemData['name'])
    this.family = itemData['family'] ?? {}
    this.params = itemData['params'] ?? {}
  }

  /** The members whose state counts: those that can be reached, or all when none can. The main device comes first. */
  @computed get heard(): Thing[] {
    const telling = this.deviceList.filter(tellsState)
    const near = telling.filter((member) => DeviceHelper.isOnline(member))
    const isMain = ({ deviceid }: Thing) => deviceid === this.mainDeviceId
    return (near.length ? near : telling).sort((a, b) => Number(isMain(b)) - Number(isMain(a)))
  }
  /** The member whose state the group shows: the main device, unless that is off or out of reach while another one is on. */
  @computed get leader(): Thing | undefined {
    return this.heard.find(({ protocol }) => protocol.isOn?.()) ?? this.heard[0]
  }
  override get protocol(): State {
    return this.leader ? (this.view.state ??= createView(this.view)) : super.protocol
  }
  override set protocol(protocol) {
    super.protocol = protocol
  }
  override get params(): Params {
    return this.leader?.params ?? super.params
  }
  override set params(params) {
    super.params = params
  }
  override get unwatchedParams(): Params {
    return this.leader?.unwatchedParams ?? super.unwatchedParams
  }
  /** Applies a report. A group with members shows their state, so its own params change only without them. */
  override updateParams(params: Params, source?: UpdateSource): void {
    if (this.leader) world.deviceUpdated(this, source)
    else super.updateParams(params, source)
  }

  /** Takes over type and pages of the main device, and the params that the group lacks. */
  updateWithDeviceEntity(main: Thing): void {
    this.params = { ...main.unwatchedParams, ...super.unwatchedParams }
    this.lookLike(main)
  }
  /** Takes over how a device is shown, such as its type and pages. It may be any member if the main device is missing. */
  lookLike(device: Thing): void {
    runInAction(() => {
      this.main = device
      this.uiid = device.uiid
      this.extra = device.extra
      this.apikey = device.apikey
      this.template = device.template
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
  override set online(_reported: boolean) {}

  getSimpleDeviceList(): Params[] {
    return this.deviceList.map(({ deviceid, name, uiid }) => ({ deviceid, name, uiid }))
  }
  belongToCurrentUser(): boolean {
    return true
  }
  /** A guest of the home can't change the group's members, nor delete it. */
  override belongToHomeShared(): boolean {
    const home = homeStore.homeList.find(({ id }) => id === this.family.familyid)
    return Boolean(home && home.familyType !== ownHome)
  }
}
