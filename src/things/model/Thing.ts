import { observable, observableStruct, runInAction, untracked } from 'mobx'
import { isRecord, toList } from '../../core/util/outside'
import { noteState } from '../../connectivity/operator/awaitedCommands'
import type { AnyState } from '../protocol/abilities'
import type { UpdateSource } from '../protocol/PROTOCOL'
import { recentReports } from '../protocol/recentReports'
import type { DeviceTemplate, Params, Picture } from '../templates/template'
import type { TimerData } from '../timers/TimerData'
import { countChannels } from './countChannels'
import type { DeviceTags } from './DeviceTags'
import { type DevConfig, DeviceFeature, type ServerRecord } from './records'
import { thingWorld } from './thingWorld'
import { withWatchedFields } from './watchedFields'

/** Channels of which only one may be on at a time; families without such locks have none. */
export const getLockedChannels = ({ protocol }: Pick<Thing, 'protocol'>): number[] =>
  protocol?.lockObject?.hasLockedChannels ?? []

/** Fields that may change while the thing is on screen, and are observable for that. */
interface Changing {
  name: string
  /** The cloud's link to the device. */
  online: boolean
  /** Reachable on the local network, subscribed over Matter, linked over Bluetooth. */
  mdns: boolean
  matter: boolean
  bleControl: boolean
  family: { familyid?: string; roomid?: string; index?: number }
  fwVersion: string
  /** The web page of the device's brand. */
  deviceUrl: string
  /** Features that the cloud withholds from this device. */
  denyFeatures: string[]
  /** The device's settings for the cloud, such as whether it sends notices. */
  userSetting: Params
  shareToUsers: ServerRecord[] | undefined
  tags: DeviceTags
  /** What a plug-in says of its device type: a `FunctionModel`. */
  dynamicDeviceJSON: (Params & { communicatePriority?: string[]; requestPriority?: Record<string, number> }) | undefined
  /** Whether the device's channels are shown as things of their own. */
  isSplitChannelDevice: boolean
  /** Whether the user has hidden the buttons for all channels at once. */
  hideAllOnOff: boolean
}
const initially: Changing = {
  name: '',
  online: false,
  mdns: false,
  matter: false,
  bleControl: false,
  family: {},
  fwVersion: '',
  deviceUrl: '',
  denyFeatures: [],
  userSetting: {},
  shareToUsers: undefined,
  tags: undefined!, // every kind of thing makes its own
  dynamicDeviceJSON: undefined,
  isSplitChannelDevice: false,
  hideAllOnOff: false,
}

/** Large objects of a thing, which are only made when they are first read. */
interface Parts {
  protocol: AnyState
  timerData: TimerData
}

/** A device or a group as the app holds it. */
export abstract class Thing extends withWatchedFields(initially) {
  deviceid = ''
  /** The number of the device type. */
  uiid = 0
  index = 0
  /** 1, 2 or 5 for a device; 3, 4 or 6 for a group. */
  itemType = 1
  /** The id of the user who owns the thing. */
  apikey = ''
  /** The key that enciphers commands on the local network. */
  devicekey = ''
  mac = ''
  /** The number of the device's SIM card. */
  iccid = ''
  productModel = ''
  firewareName = ''
  brandName = ''
  brandLogo = ''
  showBrand = false
  /** The cloud's record of the hardware: the device type and the name of the module. */
  extra: ServerRecord & { uiid?: number; model?: string } = { getServerData: () => ({}) }
  devConfig?: DevConfig
  devGroups: { groupId: string }[] = []
  isSupportGroup = false
  /** Whether the device can also be controlled from the app's mini-program in WeChat. */
  isSupportedOnMP = false
  /** The user who shares the device with this one; undefined for all other devices. */
  sharedBy?: ServerRecord
  private scenes?: Params[]
  private feature?: DeviceFeature
  /** The cloud's record of the device's mobile (GSM) connection. */
  gsminfoDate?: ServerRecord
  template!: DeviceTemplate
  /** Whether the device can be controlled over the local network. */
  mdnsAbility = false

  /** Served by a downloaded plug-in. */
  isDynamicDevice = false
  dynamicTimerData?: unknown
  /** Stored on this phone only, as the cloud doesn't know the device. */
  isLocalThing = false
  /** Set on a channel that is shown as a thing of its own. */
  channelSplitItem?: Params & { key?: string }
  /** No page uses it: the icon that the user has chosen is in `tags`. */
  deviceIconType?: string

  readonly groupThing: boolean = false
  groupId = ''
  /** The id of a group's main device, whose state the group shows first. */
  mainDeviceId = ''

  private readonly parts: Partial<Parts> = {}
  /** How to make each part when it is first read: of a thousand things a screen shows a dozen. */
  protected readonly makers: { [P in keyof Parts]?: () => Parts[P] } = {}

  private getPart<P extends keyof Parts>(name: P): Parts[P] {
    const make = this.makers[name]
    if (make) {
      delete this.makers[name]
      untracked(() => runInAction(() => (this.parts[name] = make())))
    }
    return this.parts[name]!
  }
  private setPart<P extends keyof Parts>(name: P, part: Parts[P]): void {
    delete this.makers[name]
    this.parts[name] = part
  }
  /** The part if it was made already; doesn't make it. */
  getLivePart<P extends keyof Parts>(name: P): Parts[P] | undefined {
    return this.parts[name]
  }

  /** The device's live state. */
  get protocol(): Parts['protocol'] {
    return this.getPart('protocol')
  }
  set protocol(protocol: Parts['protocol']) {
    this.setPart('protocol', protocol)
  }
  get timerData(): TimerData {
    return this.getPart('timerData')
  }
  set timerData(timerData: TimerData) {
    this.setPart('timerData', timerData)
  }

  /** Keeps accepted settings for the next record; set by the store that has the device. */
  keepSettings?: (settings: Params) => void

  /** The raw state as it was set, until `params` is first read. */
  private received: Params = {}
  /** The raw state as an observable record, once `params` was read. */
  private watched?: Params
  /**
   * The device's raw state, with all keys that its state object has no field for. It becomes observable when it is first read,
   * as most of a thousand things never are.
   */
  get params(): Params {
    return (this.watched ??= observable(this.received, {}, { defaultDecorator: observableStruct }))
  }
  set params(params: Params) {
    const { watched } = this
    this.received = params
    if (!watched) return
    runInAction(() => {
      for (const key of Object.keys(watched)) if (!(key in params)) delete watched[key]
      Object.assign(watched, params)
    })
  }
  /** The raw state without making it observable: to fill it, or to read it once. */
  get unwatchedParams(): Params {
    return this.watched ?? this.received
  }

  get parentid(): string | undefined {
    return this.unwatchedParams['parentid']
  }
  get subDevices(): { deviceid: string; uiid?: number }[] {
    return toList<{ deviceid: string; uiid?: number }>(this.params['subDevices']).filter(isRecord)
  }
  /** Scenes that the cloud keeps for this device alone. */
  get deviceFeature(): DeviceFeature {
    return (this.feature ??= new DeviceFeature(this.scenes))
  }
  get deviceScenes(): Params[] | undefined {
    return this.feature?.deviceSceneList ?? this.scenes
  }
  set deviceScenes(scenes: Params[] | undefined) {
    this.scenes = scenes
    if (this.feature) this.feature.deviceSceneList = scenes ?? []
  }
  get rawTags(): Params {
    return this.tags?.raw ?? {}
  }
  get icon(): Picture | undefined {
    return this.template.getIcon?.(this) ?? this.template.icon
  }
  get sceneTemplate(): DeviceTemplate['sceneTemplate'] {
    return this.template.sceneTemplate
  }

  /** Applies a report of the device, or a command that it has accepted, to its state. */
  updateParams(params: Params, source?: UpdateSource): void {
    recentReports.note(this.deviceid, params)
    noteState(this.deviceid, params)
    const applyParams = () => runInAction(() => this.protocol.updateParams?.(params, source))
    if (source && 'zyx_watch_control' in params) thingWorld.changeByWatch(applyParams)
    else applyParams()
  }
  setThingName(name: string): void {
    this.name = name
  }
  updateTags(tags: Params): void {
    this.tags.merge(tags)
  }
  updateUserSettings(settings: Params): void {
    this.userSetting = { ...this.userSetting, ...settings }
    this.keepSettings?.(settings)
  }
  getChannelNameByOutlet(outlet: number): string {
    return this.tags?.channelName[outlet]?.name ?? ''
  }
  /** Channels that aren't locked: they may be on whatever the others do. */
  getUnlockOutlet(): number[] {
    const locked = getLockedChannels(this)
    return Array.from({ length: countChannels(this.template, this.unwatchedParams) }, (_, outlet) => outlet).filter(
      (outlet) => !locked.includes(outlet),
    )
  }
  /** Whether the thing belongs to the owner of a home that is shared with the user. */
  belongToHomeShared(): boolean {
    return false
  }
  /** Whether the user owns the thing, rather than having it shared. Guards ask `isOwners`, which knows groups, too. */
  abstract belongToCurrentUser(): boolean
}
