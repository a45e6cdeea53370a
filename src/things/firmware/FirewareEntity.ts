import { autorun, observable, observableRef, runInAction } from 'mobx'
import { otaTick } from '../../core/config/firmware'
import { LogUtil } from '../../core/log/LogUtil'
import { now } from '../../core/util/now'
import { toRecord } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicNavigateManager } from '../plugins/pluginBridge'
import { compareVersions } from './compareVersions'
import { getFirmwareInfo } from './firmwareInfo'
import { OTADurationConfig } from './OTADurationConfig'

/** A newer firmware that the cloud offers. */
export interface Offer {
  model: string
  firewareVersion: string
  /** The images, passed on as the cloud gave them. */
  binList: unknown[]
  title: string
  content: string[]
}
/** An update that is under way, or has just ended. */
export interface RunningUpdate {
  model: string | undefined
  firewareVersion: string | undefined
  binList: unknown[] | undefined
  /** In percent. */
  progress: number
  /** The state that a Zigbee sub-device reports; 0 once its update has ended. */
  otaState: number
  success: boolean
  error: boolean
  overtime: boolean
  startTime: number
}
/** What a Zigbee sub-device reports about its update. */
interface SubDeviceReport {
  state?: number
  /** The time of this report, in ms. */
  stateTime?: number
  /** How the update has ended; 0 is a success. */
  reason?: number
}
const readReport = (thing: Thing): SubDeviceReport => toRecord(thing.params['subOtaInfo'])

/** Highest estimated progress, in percent, until the device reports its new version. */
const maxEstimate = 90
/** Seconds after which the progress stays at `maxEstimate`. */
const maxEstimateAfter = 120

/** One device's firmware: what runs, what is offered, and the update that is under way. */
export class FirewareEntity {
  readonly deviceid: string
  @observable accessor firewareVersion: string
  @observable accessor firewareName: string
  /** The firmware that the cloud offers; empty if there is none. */
  @observableRef accessor upgradeFirewareInfo: Partial<Offer> = {}
  /** The cloud has said whether there is something newer. */
  @observable accessor isChecked = false
  /** The installed version for which the cloud was asked last, and when. */
  checked = { version: '', at: 0 }
  /** The update that is under way. */
  @observable accessor otaIngInfo: RunningUpdate | undefined = undefined
  /** The timer that follows the update under way. */
  private tick?: ReturnType<typeof setInterval>
  private stopNotifying?: () => void

  constructor(deviceid: string, version = '', name = '') {
    this.deviceid = deviceid
    this.firewareVersion = version
    this.firewareName = name
  }

  /** Whether the cloud offers a newer firmware than the installed one. */
  hasNewVersion(): boolean {
    const { firewareVersion } = this.upgradeFirewareInfo
    return Boolean(firewareVersion) && compareVersions(firewareVersion, this.firewareVersion) > 0
  }
  /** Sets the firmware that the cloud offers. */
  updateLatesFirewareInfo(
    model: string,
    firewareVersion: string,
    binList: unknown[],
    title = '',
    content: string[] = [],
  ): void {
    runInAction(() => (this.upgradeFirewareInfo = { model, firewareVersion, binList, title, content }))
  }
  updateFwVersion(version: string): void {
    runInAction(() => (this.firewareVersion = version))
  }

  /** Notes that an update has begun, and follows it from now on. The command to the device is sent by the store. */
  startOta(): void {
    const { model, binList = [], firewareVersion } = this.upgradeFirewareInfo
    const state = { progress: 1, otaState: 1, success: false, error: false, overtime: false }
    runInAction(() => (this.otaIngInfo = { ...state, model, firewareVersion, binList, startTime: now() }))
    this._addNotifyPluginListener()
    this.startOtaInterval()
  }
  startOtaInterval(): void {
    this._clearOtaInterval()
    this.tick = setInterval(() => this._otaInteralCallback(), otaTick)
  }
  _clearOtaInterval(): void {
    clearInterval(this.tick)
  }

  /** Finds out how far the update is; called regularly. */
  _otaInteralCallback(): void {
    if (!this.otaIngInfo) return this._clearOtaInterval()
    const thing = ThingsStore.findDeviceEntityById(this.deviceid)
    try {
      runInAction(() =>
        thing && OTADurationConfig.reportsUpdate(thing) ? this.zigbeeSubDeviceOTA(thing) : this.wifiDeviceOTA(),
      )
    } catch (error) {
      LogUtil.error('FirewareEntity ', this.deviceid, ' ', (error as Error).message) // the next look may go better
    }
  }

  /** Whether a Zigbee device says that it is being updated. The app may have been started anew since, or another phone did it. */
  reportsRunningUpdate(): boolean {
    const thing = ThingsStore.findDeviceEntityById(this.deviceid)
    if (!thing) return false
    const { state, stateTime = 0 } = readReport(thing)
    return Boolean(state) && now() - stateTime < OTADurationConfig.getOTADurationByUIID(thing.uiid, thing)
  }
  /** Follows the update of a Zigbee sub-device, which reports its state itself. */
  zigbeeSubDeviceOTA(thing: Thing | undefined): void {
    const update = this.otaIngInfo
    if (!thing || !update) return LogUtil.info('FirewareEntity ', this.deviceid, ' is gone')
    const report = readReport(thing)
    if (report.state) update.otaState = report.state
    // An older report is the end of an earlier update.
    else if (report.state === 0 && (report.stateTime ?? 0) > update.startTime) {
      const offered = update.firewareVersion
      // the hub may report the end before the device is back with its new version
      const isDone = report.reason === 0 || (Boolean(offered) && compareVersions(thing.fwVersion, offered) >= 0)
      update[isDone ? 'success' : 'error'] = true
      update.otaState = 0
    }
    this.checkTime(thing, update)
  }

  /** Estimates the progress of an update by time, as a Wi-Fi device reports nothing until it runs the new firmware. */
  wifiDeviceOTA(): void {
    const update = this.otaIngInfo
    const offered = update?.firewareVersion
    if (update && offered && compareVersions(this.firewareVersion, offered) >= 0) update.success = true
    const thing = ThingsStore.findDeviceEntityById(this.deviceid)
    if (!thing || !update) return LogUtil.info('FirewareEntity ', this.deviceid, ' is gone')
    const seconds = this.checkTime(thing, update)
    if (!update.overtime) update.progress = seconds > maxEstimateAfter ? maxEstimate : Math.ceil(0.75 * seconds)
  }

  /** Returns the seconds since the update began, and marks it as overdue if they are too many. */
  private checkTime(thing: Thing, update: RunningUpdate): number {
    const seconds = (now() - update.startTime) / 1000
    if (seconds > OTADurationConfig.getOTADurationByUIID(thing.uiid, thing, false)) update.overtime = true
    return seconds
  }

  /** Marks the update as failed. */
  endOtaWithError(): void {
    const update = this.otaIngInfo
    if (update) runInAction(() => (update.error = true))
    this._removeNotifyPlyginListener()
  }

  /** Tells the device's plug-in about the update, as its page shows it, too. */
  _notifyPlygin(): void {
    DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_FIREWARE_INFO_CHANGE_NOTIFY', getFirmwareInfo(this))
  }
  /** Informs the plug-in now, and again after each change of this record. */
  _addNotifyPluginListener(): void {
    this._removeNotifyPlyginListener()
    this.stopNotifying = autorun(() => this._notifyPlygin())
  }
  _removeNotifyPlyginListener(): void {
    this.stopNotifying?.()
    this.stopNotifying = undefined
  }
}
