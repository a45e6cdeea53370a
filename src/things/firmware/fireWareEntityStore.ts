import { observableShallow, runInAction, when } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { otaOutcomeShown } from '../../core/config/firmware'
import { LogUtil } from '../../core/log/LogUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { FUNCTION_TYPE } from '../templates/features'
import { FirewareEntity } from './FirewareEntity'
import { OtaHttp } from './OtaHttp'

/** The firmware of every device, and the updates under way. They outlive the screen that started them. */
class Store {
  @observableShallow accessor entities = new Map<string, FirewareEntity>()
  private asking = false

  get entityList(): FirewareEntity[] {
    return [...this.entities.values()]
  }
  getFirmEntity(deviceid: string): FirewareEntity | undefined {
    return this.entities.get(deviceid)
  }

  /** What the list of things says of a device's firmware. */
  keep(deviceid: string, version: string, name: string): void {
    const known = this.entities.get(deviceid)
    const entity = known ?? new FirewareEntity(deviceid)
    runInAction(() => {
      entity.firewareVersion = version
      entity.firewareName = name
      if (!known) this.entities.set(deviceid, entity)
    })
  }

  /** Asks the cloud for newer firmware; calls while it is being asked become one. */
  async refreshUpgradeInfo(): Promise<void> {
    if (this.asking) return
    this.asking = true
    try {
      for (const { deviceid, model, version, binList, title, content } of await OtaHttp.otaHttp())
        this.getFirmEntity(deviceid)?.updateLatesFirewareInfo(model, version, binList, title, content)
    } catch (error) {
      LogUtil.info('fireWareEntityStore ', (error as Error).message)
    } finally {
      this.asking = false
    }
  }

  /** Asks the device to update itself and follows it until it has ended. */
  async startOta(thing: Thing): Promise<void> {
    const entity = this.getFirmEntity(thing.deviceid)
    if (!entity || entity.otaIngInfo) return LogUtil.info('fireWareEntityStore ', 'no new update ', thing.deviceid)
    entity.startOta()
    void when(() => Boolean(hasEnded(entity))).then(() => setTimeout(() => this.endOta(entity), otaOutcomeShown))
    const { model, firewareVersion: version, binList } = entity.upgradeFirewareInfo
    try {
      await OperatorUtils.handleDeviceUpgradeOperator(thing, { model, version, binList })
    } catch (error) {
      LogUtil.warn('fireWareEntityStore ', 'refused ', (error as { error?: number }).error)
      // A device that is busy with its update may keep the answer back: only a refusal ends it.
      if ((error as { error?: number }).error !== WsErrors.ERROR_TIMOUT.error) entity.endOtaWithError()
    }
  }
  /** Only then the device may be updated again. */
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
    runInAction(() => this.entities.clear())
  }
}

const hasEnded = ({ otaIngInfo }: FirewareEntity): boolean =>
  !otaIngInfo || otaIngInfo.success || otaIngInfo.error || otaIngInfo.overtime

export const fireWareEntityStore = new Store()

/** Hubs update what is behind them, but for those of which the cloud knows that theirs is too old a firmware for it. */
export const checkZigeBeeSupportSubsOTA = (thing: Thing): boolean =>
  !DeviceHelper._getParentDevice(thing)?.denyFeatures?.includes(FUNCTION_TYPE.NEW_VERSION_SUBDEVICEOTA)

/** True when no other device behind the same hub is being updated: a hub carries one at a time. */
export function checkHasOtherDeviceUpdate(deviceid: string): boolean {
  const parent = ThingsStore.findDeviceEntityById(deviceid)?.parentid
  if (!parent) return true
  return !fireWareEntityStore.entityList.some(
    (entity) =>
      entity.deviceid !== deviceid &&
      entity.otaIngInfo &&
      ThingsStore.findDeviceEntityById(entity.deviceid)?.parentid === parent,
  )
}
