import { observable, observableRef, observableShallow, runInAction } from 'mobx'
import type { PROTOCOL, UpdateSource } from '../protocol/PROTOCOL'
import type { DeviceTemplate, Params } from '../templates/template'
import type { TimerData } from '../timers/TimerData'
import type { DeviceTags } from './DeviceTags'
import type { DevConfig, ServerRecord } from './records'

/** A device or a group as the app holds it. What changes while it is on screen is observable. */
export abstract class Thing {
  @observable accessor name = ''
  /** The cloud's link to the device. */
  @observable accessor online = false
  /** Reachable on the local network, subscribed over Matter, linked over Bluetooth. */
  @observable accessor mdns = false
  @observable accessor matter = false
  @observable accessor bleControl = false
  @observableRef accessor family: { familyid?: string; roomid?: string; index?: number } = {}
  @observable accessor fwVersion = ''
  /** The device's raw state; keys that its protocol object doesn't model are read here. */
  @observableShallow accessor params: Params = {}

  deviceid = ''
  uiid = 0
  index = 0
  itemType = 1
  apikey = ''
  devicekey = ''
  mac = ''
  productModel = ''
  firewareName = ''
  brandName = ''
  brandLogo = ''
  showBrand = false
  @observable accessor deviceUrl = ''
  @observableRef accessor denyFeatures: string[] = []
  extra: ServerRecord & { uiid?: number; model?: string } = { getServerData: () => ({}) }
  devConfig?: DevConfig
  devGroups: { groupId: string }[] = []
  userSetting: Params = {}
  isSupportGroup = false
  isSupportedOnMP = false
  sharedBy?: ServerRecord
  shareToUsers?: ServerRecord[]
  deviceFeature?: { getDeviceSceneList(): any[] }
  gsminfoDate?: ServerRecord
  rawTags: Params = {}
  @observableRef accessor tags!: DeviceTags
  template!: DeviceTemplate
  protocol!: PROTOCOL & Params
  timerData!: TimerData
  mdnsAbility = false

  /** Served by a downloaded plug-in. */
  isDynamicDevice = false
  dynamicDeviceJSON?: Params & { communicatePriority?: string[]; requestPriority?: Record<string, number> }
  dynamicTimerData?: unknown
  isLocalThing = false
  /** Set on a channel that is shown as a thing of its own. */
  channelSplitItem?: Params & { key?: string }
  deviceIconType?: string

  readonly groupThing: boolean = false
  groupId = ''
  mainDeviceId = ''

  get parentid(): string | undefined {
    return this.params['parentid']
  }
  get subDevices(): { deviceid: string; uiid?: number }[] {
    return this.params['subDevices'] ?? []
  }
  get sceneTemplate(): DeviceTemplate['sceneTemplate'] {
    return this.template.sceneTemplate
  }

  updateParams(params: Params, source?: UpdateSource): void {
    runInAction(() => this.protocol.updateParams(params, source))
  }
  setThingName(name: string): void {
    this.name = name
  }
  getChannelNameByOutlet(outlet: number): string {
    return this.tags?.channelName[outlet]?.name ?? ''
  }
  /** A home's device seen by somebody the home was shared with. */
  belongToHomeShared(): boolean {
    return false
  }
  abstract belongToCurrentUser(): boolean
}
