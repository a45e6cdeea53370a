import { toJS } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { DeviceTemplate, Params, ServerItem } from '../templates/template'
import { TimerData } from '../timers/TimerData'
import { DeviceTags } from './DeviceTags'
import { DevConfig, toServerRecord } from './records'
import { Thing } from './Thing'
import { thingWorld } from './thingWorld'

const plainFields = [
  'deviceid',
  'name',
  'apikey',
  'devicekey',
  'mac',
  'productModel',
  'firewareName',
  'brandName',
  'brandLogo',
  'showBrand',
  'devGroups',
  'isSupportGroup',
  'isSupportedOnMP',
  'userSetting',
  'denyFeatures',
  'family',
] as const

/** What outlives a new reading of the list: the live state, the open local links, the timers. */
const kept = ['protocol', 'timerData', 'mdns', 'matter', 'bleControl', 'deviceUrl', 'dynamicDeviceJSON'] as const

/** A device, built from the cloud's list. */
export class DeviceEntity extends Thing {
  constructor({ itemType, itemData, index }: ServerItem, previous?: Thing) {
    super()
    this.itemType = itemType
    this.index = index ?? 0
    for (const field of plainFields) if (itemData[field] != null) Object.assign(this, { [field]: itemData[field] })
    this.extra = toServerRecord(itemData['extra'] ?? {})
    this.uiid = Number(this.extra.uiid ?? 0)
    this.params = itemData['params'] ?? {}
    this.fwVersion = this.params['fwVersion'] ?? ''
    this.online = Boolean(itemData['online'])
    if (itemData['devConfig']) this.devConfig = new DevConfig(itemData['devConfig'])
    if (itemData['sharedBy']) this.sharedBy = toServerRecord(itemData['sharedBy'])
    if (itemData['shareTo']) this.shareToUsers = (itemData['shareTo'] as Params[]).map(toServerRecord)
    if (itemData['gsminfoDate']) this.gsminfoDate = toServerRecord(itemData['gsminfoDate'])
    const scenes = itemData['deviceFeature'] ?? []
    this.deviceFeature = { getDeviceSceneList: () => scenes }
    this.rawTags = itemData['tags'] ?? {}

    if (previous) for (const field of kept) if (previous[field]) Object.assign(this, { [field]: previous[field] })
    this.isDynamicDevice = thingWorld.isServedByPlugin(this.uiid)
    this.template = DeviceTemplateRegistry.getDeviceTemplate(this.uiid, undefined, undefined, this.isDynamicDevice)
    this.tags = new DeviceTags(this.rawTags, this.template)
    this.timerData ??= new TimerData()
    this.protocol = this.createProtocol(this.template)
    this.parseTimersData({ tags: this.rawTags })
  }

  private createProtocol({ protocolTemplate }: DeviceTemplate) {
    return protocolTemplate.creator(this.params, this)
  }

  /** Reading never writes: what has run out is tidied up by the store, after a fresh load. */
  parseTimersData({ tags }: { tags?: Params }): void {
    const { timerTemplate } = this.template
    if (!timerTemplate || timerTemplate.customTimerManager?.().isNeedGetTimersForParams(this)) return
    try {
      this.timerData.parseServiceData(this, toJS(this.params['timers']) ?? [], tags?.['disable_timers'] ?? [])
    } catch (error) {
      LogUtil.error('resolveTimersData error: ', this.deviceid, (error as Error).message)
    }
  }

  belongToCurrentUser(): boolean {
    return !this.sharedBy && this.apikey === thingWorld.getUserApikey()
  }
  override belongToHomeShared(): boolean {
    return !this.sharedBy && this.apikey !== thingWorld.getUserApikey()
  }

  /** Prepares a device whose channels the user shows as things of their own. */
  checkSplitChannelDevice(): void {
    thingWorld.prepareSplitChannels(this)
  }
}
