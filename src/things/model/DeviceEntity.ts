import { LogUtil } from '../../core/log/LogUtil'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { recentReports } from '../protocol/recentReports'
import { fresh } from '../templates/creators'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, ServerItem } from '../templates/template'
import { heldTimers } from '../timers/heldTimers'
import { TimerData } from '../timers/TimerData'
import { DeviceTags } from './DeviceTags'
import { DevConfig, toServerRecord } from './records'
import { Thing } from './Thing'
import { thingWorld } from './thingWorld'

/** Facts that stand in the cloud's record under the same name. */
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
const kept = ['mdns', 'matter', 'bleControl', 'deviceUrl', 'dynamicDeviceJSON', 'hideAllOnOff'] as const

/** A device, built from the cloud's list. */
export class DeviceEntity extends Thing {
  /** A stored item may be days old. */
  constructor({ itemType, itemData, index }: ServerItem, previous?: Thing, isStored = false) {
    super()
    this.itemType = itemType
    this.index = index ?? 0
    const self = this as Params
    for (const field of plainFields) if (itemData[field] != null) self[field] = itemData[field]
    if (previous) for (const field of kept) if (previous[field]) self[field] = previous[field]
    this.extra = toServerRecord(itemData['extra'] ?? {})
    this.uiid = Number(this.extra.uiid ?? 0)
    this.params = itemData['params'] ?? {}
    this.fwVersion = this.unwatchedParams['fwVersion'] ?? ''
    this.online = Boolean(itemData['online'])
    this.takeRecords(itemData)

    this.isDynamicDevice = thingWorld.isServedByPlugin(this.uiid)
    this.template = DeviceTemplateRegistry.getDeviceTemplate(this.uiid, undefined, undefined, this.isDynamicDevice)
    this.tags = new DeviceTags(itemData['tags'], this.template)
    this.prepareProtocol(previous?.getLivePart('protocol'))
    this.prepareTimers(previous?.getLivePart('timerData'), isStored)
  }

  /** Who watches the old state object sees the new state at once; plug-ins describe their devices on the way. */
  private prepareProtocol(old?: PROTOCOL): void {
    const reports = recentReports.get(this.deviceid)
    const create = () => {
      const { creator } = this.template.protocolTemplate
      try {
        return creator(this.unwatchedParams, this)
      } catch (error) {
        LogUtil.error('DeviceEntity ', this.deviceid, ' unreadable state ', (error as Error).message)
        return fresh(PROTOCOL)(this.unwatchedParams, this)
      }
    }
    if (old) this.protocol = old
    if (old || this.isDynamicDevice || reports.length) this.protocol = create()
    else this.makers.protocol = create
    for (const report of reports) this.protocol.adopt?.(report, this)
  }
  private prepareTimers(old: TimerData | undefined, isStored: boolean): void {
    const create = () => {
      this.timerData = old ?? new TimerData()
      this.parseTimersData({ tags: this.rawTags })
      return this.timerData
    }
    const { timers } = this.unwatchedParams
    const hasAny = timers?.length || this.rawTags['disable_timers']?.length || heldTimers.get(this.deviceid).length
    if (old || hasAny) create()
    else this.makers.timerData = () => Object.assign(create(), { isConfirmed: !isStored })
  }

  private takeRecords({ devConfig, sharedBy, shareTo, gsminfoDate, deviceFeature }: Params): void {
    if (devConfig) this.devConfig = new DevConfig(devConfig)
    if (sharedBy) this.sharedBy = toServerRecord(sharedBy)
    if (shareTo) this.shareToUsers = (shareTo as Params[]).map(toServerRecord)
    if (gsminfoDate) this.gsminfoDate = toServerRecord(gsminfoDate)
    this.deviceScenes = deviceFeature
  }

  /** Reading never writes: what has run out is tidied up by the store, after a fresh load. */
  parseTimersData({ tags }: { tags?: Params }): void {
    const { timerTemplate } = this.template
    if (!timerTemplate || this.dynamicTimerData) return
    this.timerData.deviceEntity = this // some types fill their lists themselves
    if (timerTemplate.customTimerManager?.().isNeedGetTimersForParams(this)) return
    try {
      const { timers } = this.unwatchedParams
      this.timerData.parseServiceData(this, timers || [], tags?.['disable_timers'] || [])
    } catch (error) {
      LogUtil.error('resolveTimersData error: ', this.deviceid, ' ', (error as Error).message)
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
