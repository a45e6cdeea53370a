import { runInAction, when } from 'mobx'
import { orNothing } from '../../connectivity/http/failure'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { otaOutcomeTime } from '../../core/config/firmware'
import { LogUtil } from '../../core/log/LogUtil'
import { isExpected } from '../../core/util/isExpected'
import { toast } from '../../ui/toasts/ToastUtil'
import { readItem } from '../changes/readItem'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicDeviceHolder } from '../plugins/pluginBridge'
import { isOwners } from '../settings/deviceRows'
import { FUNCTION_TYPE } from '../templates/features'
import { compareVersions } from './compareVersions'
import { FirewareEntity } from './FirewareEntity'
import { OTADurationConfig } from './OTADurationConfig'
import { OtaHttp } from './OtaHttp'

const checkPeriod = 6 * 3_600_000

/** The firmware of every device, and the updates under way. They outlive the screen that started them. */
class Store {
  private readonly entities = new Map<string, FirewareEntity>()
  private asking?: Promise<void>

  get entityList(): FirewareEntity[] {
    return [...this.entities.values()]
  }
  /** The device's firmware. The object is created at the first call, as most are never needed. */
  getFirmEntity(deviceid: string): FirewareEntity | undefined {
    const thing = ThingsStore.findDeviceEntityById(deviceid)
    const known = this.entities.get(deviceid)
    if (known || !thing) return known
    const entity = new FirewareEntity(deviceid, thing.fwVersion, thing.extra.model)
    this.entities.set(deviceid, entity)
    return entity
  }

  /** Takes the installed version from the list of things. */
  noteInstalled(deviceid: string, firewareVersion: string, firewareName: string): void {
    const entity = this.entities.get(deviceid)
    if (entity) runInAction(() => Object.assign(entity, { firewareVersion, firewareName }))
  }

  /** Asks the cloud for newer firmware. Calls during a request share it. */
  refreshUpgradeInfo(): Promise<void> {
    return (this.asking ??= this.askForOffers().finally(() => (this.asking = undefined)))
  }
  /** Asks for all devices that are due, and notes what the cloud offers. */
  private async askForOffers(): Promise<void> {
    const answered = new Set<string>()
    try {
      const offers = await OtaHttp.otaHttp(
        (ids) => ids.forEach((id) => answered.add(id)),
        (thing) => this.isDue(thing),
      )
      const shown = this.getFirmEntity(DynamicDeviceHolder.getInstance().deviceId)
      const before = shown?.upgradeFirewareInfo
      for (const { deviceid, model, version, binList, title, content } of offers)
        this.getFirmEntity(deviceid)?.updateLatesFirewareInfo(model, version, binList, title, content)
      runInAction(() => {
        for (const entity of [...answered].flatMap((deviceid) => this.getFirmEntity(deviceid) ?? [])) {
          const isOffered = offers.some(({ deviceid }) => deviceid === entity.deviceid)
          if (!isOffered) entity.upgradeFirewareInfo = {} // the cloud has taken it back
          entity.isChecked = true
          entity.checked = { version: entity.firewareVersion, at: Date.now() }
        }
      })
      // the device's page may have been opened before the cloud had answered
      if (shown?.upgradeFirewareInfo !== before) shown?._notifyPlygin()
    } catch (error) {
      LogUtil.info('fireWareEntityStore ', (error as Error).message)
    }
  }

  /**
   * Whether to ask for this device again: not within six hours, unless its version has changed. Never for other people's
   * devices, which only their owners may update.
   */
  private isDue(thing: Thing): boolean {
    const { version, at } = this.entities.get(thing.deviceid)?.checked ?? { at: 0 }
    return isOwners(thing) && (version !== thing.fwVersion || Date.now() - at > checkPeriod)
  }

  /** Asks the device to update itself and follows it until it has ended. */
  async startOta(thing: Thing): Promise<void> {
    const entity = this.getFirmEntity(thing.deviceid)
    if (!entity || isUpdating(entity)) return LogUtil.info('fireWareEntityStore ', 'no new update ', thing.deviceid)
    const { model, firewareVersion: version = '', binList } = entity.upgradeFirewareInfo
    entity.startOta()
    const update = entity.otaIngInfo!
    const since = Date.now()
    this.announceWhenEnded(entity)
    const item = await orNothing('firmware version', readItem(thing, 'params'))
    const running = item?.params['fwVersion']
    // another phone may have updated it since the home was loaded
    if (running && compareVersions(version, running) <= 0)
      return runInAction(() => {
        entity.updateFwVersion(running)
        update.success = true
      })
    if (!isExpected(since)) return runInAction(() => void (update.overtime = true)) // the device may be needed by now
    try {
      const params = findsFirmwareItself(thing) ? {} : { model, version, binList }
      await OperatorUtils.handleDeviceUpgradeOperator(thing, params)
    } catch (error) {
      LogUtil.warn('fireWareEntityStore ', 'refused ', (error as { error?: number }).error)
      if ((error as { error?: number }).error !== WsErrors.ERROR_TIMOUT.error) return entity.endOtaWithError()
      // the device may not have heard the command: unless it reports the update, the user can try again
      if (!entity.reportsRunningUpdate()) runInAction(() => (update.overtime = true))
    }
  }
  /** Tells the user the result of an update, on any page. */
  private announceWhenEnded(entity: FirewareEntity): void {
    void when(() => Boolean(hasEnded(entity))).then(() => {
      if (this.getFirmEntity(entity.deviceid) !== entity) return // the user has left
      announceResult(entity)
      const ended = entity.otaIngInfo
      setTimeout(() => entity.otaIngInfo === ended && this.endOta(entity), otaOutcomeTime)
    })
  }
  /** Forgets an update that has ended, and informs the plug-in. */
  private endOta(entity: FirewareEntity): void {
    entity._removeNotifyPlyginListener()
    runInAction(() => (entity.otaIngInfo = undefined))
    entity._notifyPlygin()
  }

  clear(): void {
    for (const entity of this.entityList) {
      entity._clearOtaInterval()
      entity._removeNotifyPlyginListener()
    }
    this.entities.clear()
  }
}

/** Whether the device finds the newest firmware itself, and only needs the command to update. */
const findsFirmwareItself = ({ uiid }: Thing): boolean => OTADurationConfig.SUPPORT_WS_OTA_DEVICE.includes(uiid)

/** Tells the user how an update has ended. */
function announceResult({ deviceid, otaIngInfo }: FirewareEntity): void {
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  if (!thing || !otaIngInfo) return
  const { success, error } = otaIngInfo
  const text = success ? 'FIRMWARE_DONE' : error ? 'FIRMWARE_FAILED' : 'FIRMWARE_OVERDUE'
  const ownText = success ? 'DORRIK_OTA_SUCCESS' : 'FAILED_TRY_AGAIN'
  toast(findsFirmwareItself(thing) ? ownText : text, { name: thing.name })
}

const hasEnded = ({ otaIngInfo }: FirewareEntity): boolean =>
  !otaIngInfo || otaIngInfo.success || otaIngInfo.error || otaIngInfo.overtime
/** True while an update runs. Its result can still be on screen after that. */
export const isUpdating = (entity: FirewareEntity | undefined): boolean =>
  Boolean(entity && (!hasEnded(entity) || entity.reportsRunningUpdate()))

export const fireWareEntityStore = new Store()

/** Whether the hub of this sub-device can update it: the cloud withholds that from hubs with too old a firmware. */
export const checkZigeBeeSupportSubsOTA = (thing: Thing): boolean =>
  !DeviceHelper._getParentDevice(thing)?.denyFeatures?.includes(FUNCTION_TYPE.NEW_VERSION_SUBDEVICEOTA)

/** Despite its name: true if no other device behind the same hub is being updated. A hub can update one at a time. */
export function checkHasOtherDeviceUpdate(deviceid: string): boolean {
  const parent = ThingsStore.findDeviceEntityById(deviceid)?.parentid
  if (!parent) return true
  return !ThingsStore.getDevices().some(
    (other) =>
      other.deviceid !== deviceid &&
      other.parentid === parent &&
      isUpdating(fireWareEntityStore.getFirmEntity(other.deviceid)),
  )
}
