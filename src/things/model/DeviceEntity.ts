import { compareStructural } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isRecord, toList, toRecord, toText } from '../../core/util/outside'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from '../templates/creators'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, ServerItem } from '../templates/template'
import { TimerData } from '../timers/TimerData'
import { DeviceTags } from './DeviceTags'
import { DevConfig, toFamily, toServerRecord, toThingName } from './records'
import { Thing } from './Thing'
import { thingWorld } from './thingWorld'

const toTexts = (value: unknown): string[] => toList(value).map(toText)
/** Fields copied from the cloud's record, each with the function that brings its value into the shape that pages rely on. */
const plainFields = Object.entries({
  deviceid: toText,
  name: toThingName,
  apikey: toText,
  devicekey: toText,
  mac: toText,
  iccid: toText,
  productModel: toText,
  firewareName: toText,
  brandName: toText,
  brandLogo: toText,
  showBrand: Boolean,
  devGroups: (value: unknown) => toList(value).filter(isRecord),
  isSupportGroup: Boolean,
  isSupportedOnMP: Boolean,
  userSetting: toRecord,
  denyFeatures: toTexts,
  family: toFamily,
})

/** The records of the device's previous object. They stay where the cloud's answer lacks them. */
const getRecords = ({ extra, unwatchedParams: params, rawTags: tags, userSetting }: Thing): Params => ({
  extra,
  params,
  tags,
  userSetting,
})
/** Fields that a new record takes over from the one before, as the cloud's list doesn't have them. */
const carriedOver = ['mdns', 'matter', 'bleControl', 'deviceUrl', 'dynamicDeviceJSON', 'hideAllOnOff'] as const

/** A device, built from the cloud's list. */
export class DeviceEntity extends Thing {
  /**
   * `isNearer`: a local link is open to the device while the cloud has lost it, so the app's own state is newer.
   * `reports`: reports of the device since the cloud was asked.
   */
  constructor(
    private item: ServerItem,
    previous?: Thing,
    isNearer = false,
    reports: readonly Params[] = [],
  ) {
    super()
    this.read(previous, isNearer, reports)
  }

  /**
   * Keeps this object for a new reading of the list if the cloud's record is the same, so that the device isn't rendered again.
   * False if a new object is needed.
   */
  reuseFor(item: ServerItem): boolean {
    const canStay = this.template !== DeviceTemplateRegistry.getUnSupport() && !thingWorld.isServedByPlugin(this.uiid)
    if (!canStay || !compareStructural(item, this.item)) return false
    this.item = item
    this.read(this, false, [])
    return true
  }

  /** Fills this object from the cloud's record, and from the device's previous object. */
  private read(previous: Thing | undefined, isNearer: boolean, reports: readonly Params[]): void {
    const { itemType, itemData: record, index } = this.item
    const itemData = previous ? { ...getRecords(previous), ...record } : record
    this.itemType = itemType
    this.index = index ?? 0
    const self = this as Params
    for (const [field, read] of plainFields) if (itemData[field] != null) self[field] = read(itemData[field])
    if (previous) for (const field of carriedOver) if (previous[field]) self[field] = previous[field]
    this.extra = toServerRecord(toRecord(itemData['extra']))
    this.uiid = Number(this.extra.uiid ?? 0)
    this.params = { ...toRecord(itemData['params']), ...(isNearer && previous?.unwatchedParams) }
    this.fwVersion = toText(this.unwatchedParams['fwVersion'])
    this.online = Boolean(itemData['online'])
    this.readInnerRecords(itemData, previous)

    this.isDynamicDevice = thingWorld.isServedByPlugin(this.uiid)
    this.template = DeviceTemplateRegistry.getDeviceTemplate(this.uiid, undefined, undefined, this.isDynamicDevice)
    if (previous !== this) this.tags = new DeviceTags(undefined, this.template, () => this.unwatchedParams)
    this.tags.raw = toRecord(itemData['tags'])
    const timers = previous?.getLivePart('timerData')
    this.makers.timerData = () => this.createTimers(timers) // some state objects read them while they are made
    this.prepareProtocol(previous?.getLivePart('protocol'), isNearer && previous?.uiid === this.uiid, reports)
    if (timers || this.hasTimers()) void this.timerData
  }

  /**
   * Sets up the device's state object. An old one is kept up to date, as a page may still observe it. For a plug-in's device
   * `createProtocol` runs at each load, as it also gives the device its type and timers.
   */
  private prepareProtocol(old: PROTOCOL | undefined, keepsState: boolean, reports: readonly Params[]): void {
    if (old) this.protocol = old
    if (old && keepsState && !this.isDynamicDevice) old.thing = this
    else if (old || this.isDynamicDevice || reports.length) this.protocol = this.createProtocol()
    else this.makers.protocol = () => this.createProtocol()
    for (const report of reports)
      try {
        this.protocol.adopt?.(report, this)
      } catch {
        LogUtil.warn('DeviceEntity ', this.deviceid, ' unreadable report')
      }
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
  /** Creates the state object without the values that can't be read. */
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
      this.template = DeviceTemplateRegistry.getUnSupport() // its own pages need the state object that has failed
      return fresh(PROTOCOL)(Object.fromEntries(all), this)
    }
  }
  /** Creates the device's timers. `parseTimersData` may replace them by those from before a visit to another home. */
  private createTimers(old = new TimerData()): TimerData {
    this.timerData = old
    this.parseTimersData({ tags: this.rawTags })
    return this.timerData
  }
  private hasTimers(): boolean {
    const { timers } = this.unwatchedParams
    return timers?.length || this.rawTags['disable_timers']?.length
  }

  /** Reads the parts of the record that have a class of their own. */
  private readInnerRecords(
    { devConfig, sharedBy, shareTo, gsminfoDate, deviceFeature }: Params,
    previous: Thing | undefined,
  ): void {
    if (isRecord(devConfig)) this.devConfig = new DevConfig(devConfig)
    if (isRecord(sharedBy)) this.sharedBy = toServerRecord(sharedBy)
    if (shareTo) this.shareToUsers = toList(shareTo).filter(isRecord).map(toServerRecord)
    if (isRecord(gsminfoDate)) this.gsminfoDate = toServerRecord(gsminfoDate)
    this.deviceScenes = deviceFeature ?? previous?.deviceScenes
  }

  /** Reads the timers from the device's record. Writes nothing to the device or the cloud. */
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
    return !this.sharedBy && this.apikey === currentUserStore.apikey
  }
  /** Whether the device is another member’s, so that the user has it only with the home. */
  override belongToHomeShared(): boolean {
    return !this.sharedBy && this.apikey !== currentUserStore.apikey
  }

  /** Prepares a device whose channels the user shows as things of their own. */
  checkSplitChannelDevice(): void {
    thingWorld.prepareSplitChannels(this)
  }
}
