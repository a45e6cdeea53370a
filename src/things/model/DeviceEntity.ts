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
  'iccid',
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
  /** `isNearer`: a local link is open to the device while the cloud has lost it, so the app's own state is the newer. */
  constructor({ itemType, itemData, index }: ServerItem, previous?: Thing, isNearer = false) {
    super()
    this.itemType = itemType
    this.index = index ?? 0
    const self = this as Params
    for (const field of plainFields) if (itemData[field] != null) self[field] = itemData[field]
    if (previous) for (const field of kept) if (previous[field]) self[field] = previous[field]
    this.extra = toServerRecord(itemData['extra'] ?? {})
    this.uiid = Number(this.extra.uiid ?? 0)
    this.params = { ...itemData['params'], ...(isNearer && previous?.unwatchedParams) }
    this.fwVersion = this.unwatchedParams['fwVersion'] ?? ''
    this.online = Boolean(itemData['online'])
    this.takeRecords(itemData)

    this.isDynamicDevice = thingWorld.isServedByPlugin(this.uiid)
    this.template = DeviceTemplateRegistry.getDeviceTemplate(this.uiid, undefined, undefined, this.isDynamicDevice)
    this.tags = new DeviceTags(itemData['tags'], this.template, () => this.unwatchedParams)
    this.prepareProtocol(previous?.getLivePart('protocol'), isNearer && previous?.uiid === this.uiid)
    this.prepareTimers(previous?.getLivePart('timerData'))
  }

  /** Who watches the old state object sees the new state at once; plug-ins describe their devices on the way. */
  private prepareProtocol(old: PROTOCOL | undefined, keepsState: boolean): void {
    const reports = recentReports.get(this.deviceid)
    if (old) this.protocol = old
    if (old && keepsState) old.thing = this
    else if (old || this.isDynamicDevice || reports.length) this.protocol = this.createProtocol()
    else this.makers.protocol = () => this.createProtocol()
    for (const report of reports) this.protocol.adopt?.(report, this)
  }
  private createProtocol(): PROTOCOL {
    const { creator } = this.template.protocolTemplate
    try {
      return creator(this.unwatchedParams, this)
    } catch (error) {
      LogUtil.error('DeviceEntity ', this.deviceid, ' unreadable state ', (error as Error).message)
      return this.createFromReadable()
    }
  }
  /** One value that nobody can read must not cost the device its others; the next report may mend it. */
  private createFromReadable(): PROTOCOL {
    const all = Object.entries(this.unwatchedParams)
    const readable: Params = {}
    this.params = readable
    try {
      const protocol = this.template.protocolTemplate.creator(readable, this)
      for (const [key, value] of all) {
        try {
          protocol.adopt({ [key]: value }, this)
          readable[key] = value
        } catch {
          LogUtil.warn('DeviceEntity ', this.deviceid, ' without ', key)
        }
      }
      return protocol
    } catch {
      this.template = DeviceTemplateRegistry.getUnSupport() // its pages couldn't make anything of this device
      return fresh(PROTOCOL)(Object.fromEntries(all), this)
    }
  }
  private prepareTimers(old?: TimerData): void {
    const create = () => {
      this.timerData = old ?? new TimerData()
      this.parseTimersData({ tags: this.rawTags })
      return this.timerData
    }
    const { timers } = this.unwatchedParams
    const hasAny = timers?.length || this.rawTags['disable_timers']?.length || heldTimers.get(this.deviceid).length
    if (old || hasAny) create()
    else this.makers.timerData = create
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
