import { action, observable, observableRef, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { lookUp } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { Air, HasReadings } from '../../../things/protocol/abilities'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { readAir } from '../../../things/kits/readings/air'
import type { Quantity } from '../../../things/kits/readings/format'
import type { Action } from '../autoControl/AutoMode'
import { readLimits, type Target } from '../autoControl/limits'
import type { Feature } from './periods'

/** The fields for params that have another name. */
const named: Record<string, 'SWITCH' | 'MAIN_SWITCH' | 'DEVICE_TYPE' | 'TARGETS'> = {
  switch: 'SWITCH',
  mainSwitch: 'MAIN_SWITCH',
  deviceType: 'DEVICE_TYPE',
  targets: 'TARGETS',
}
/** The valid values of the param `deviceType`: what the relay can follow. */
const followable: readonly unknown[] = ['normal', 'temperature', 'humidity']
/** Params whose fields have the same name. */
const own = ['currentTemperature', 'currentHumidity', 'sensorType']

/** A relay with a probe: it is switched by hand, or follows the temperature or the humidity. */
export class TEMPERATURE_HUMIDITY_PROTOCOL extends SINGLE_CHANNEL_PROTOCOL implements HasReadings {
  /** What the probes can measure. */
  static readonly dataSource = {
    currentHumidity: { DHT11: [20, 90], AM2301: [0, 100], DG74: [0, 100] },
    currentTemperature: { DHT11: [0, 50], AM2301: [-40, 80], DS18B20: [-55, 125] },
  } as const

  @observable accessor SWITCH = 'off'
  /** Automatic control is running. */
  @observable accessor MAIN_SWITCH = 'off'
  /** The reading that the relay follows; "normal" if none. */
  @observable accessor DEVICE_TYPE: 'normal' | 'temperature' | 'humidity' = 'normal'
  /** The limits for that reading; empty until automatic control is set up. */
  @observableRef accessor TARGETS: Target[] = []
  @observable accessor currentTemperature: number | string = ''
  @observable accessor currentHumidity: number | string = ''
  /** The model of the connected probe, such as "DHT11". */
  @observable accessor sensorType = ''
  @observable override accessor pulse = ''
  @observable override accessor pulseWidth = 500
  /** The unit in which the app shows this device's temperatures; the phone stores it. */
  @observable accessor unit: 'c' | 'f' = 'c'
  /**
   * The rule that ran last. When automatic control is off, the device no longer says which reading its limits are for, so the
   * phone stores it.
   */
  @observableRef private accessor lastRule: Action | undefined
  /** The device whose stored values have been read. */
  private storedFor?: string

  /** Takes over the state from the cloud's list, and loads what only the phone stores. */
  override adopt(params: Params, thing: Thing): void {
    super.adopt(params, thing)
    void this.readStored()
  }
  /** Loads the values that the phone stores for this device. */
  private async readStored(): Promise<void> {
    const { deviceid } = this.thing
    if (!deviceid || this.storedFor === deviceid) return
    this.storedFor = deviceid
    const [unit, rule] = await Promise.all([
      DataStorageUtils.get<string>(`${deviceid}_unit`),
      DataStorageUtils.get<Action>(`${deviceid}_followed`),
    ])
    if (this.storedFor !== deviceid) return
    runInAction(() => {
      if (unit) this.unit = unit === 'f' ? 'f' : 'c'
      this.lastRule ??= rule ?? undefined
    })
  }
  /** The reading that the limits are for; undefined if this phone has never seen these limits in use. */
  get followed(): Quantity | undefined {
    return isSame(this.lastRule?.targets, this.TARGETS) ? this.lastRule?.deviceType : undefined
  }
  /** Shows temperatures in the other unit. */
  changeUnit(): void {
    this.unit = this.unit === 'f' ? 'c' : 'f'
    void DataStorageUtils.save(`${this.thing.deviceid}_unit`, this.unit).catch(() => undefined)
  }

  @action override updateParams(...update: Parameters<PROTOCOL['updateParams']>): void {
    super.updateParams(...update)
    const { DEVICE_TYPE: deviceType, TARGETS: targets } = this
    if (deviceType === 'normal' || this.followed === deviceType) return
    this.lastRule = { deviceType, targets }
    void DataStorageUtils.save(`${this.thing.deviceid}_followed`, this.lastRule).catch(() => undefined)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    const field = lookUp(named, key) ?? (own.includes(key) ? key : undefined)
    if (key === 'deviceType' && !followable.includes(value)) return
    if (field) Object.assign(this, { [field]: key === 'targets' ? readLimits(value) : value })
    super.updateParam(key, value, params)
  }
  get roomAir(): Air {
    return readAir(this.currentTemperature, this.currentHumidity)
  }
  /** The readings that automatic control uses while it is on. */
  get followedReadings(): Quantity[] {
    return this.DEVICE_TYPE === 'normal' ? [] : [this.DEVICE_TYPE]
  }
  /** Whether the relay follows a reading at present. */
  currentIsAutoMode(): boolean {
    return this.DEVICE_TYPE !== 'normal'
  }
  /** Whether the inching settings are hidden, as they can't be used while the relay follows a reading. */
  checkIsHideenPulseSetting(): boolean {
    return this.currentIsAutoMode() && !this.thing.groupThing
  }

  /** The arguments of `getCloudTimerList`. No page uses it. */
  getCloudTimerListParams(deviceid: string, feature: Feature = 'autoControl'): [deviceid: string, feature: Feature] {
    return [deviceid, feature]
  }
  /** The argument of `setCloudTimerEnable`, without the timer's id. No page uses it. */
  setCloudTimerEnableParams(deviceid: string, enable: boolean, feature: Feature = 'autoControl') {
    return { deviceid, feature, enable }
  }
}
