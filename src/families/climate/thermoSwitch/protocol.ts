import { observable, observableRef, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import type { Params } from '../../../things/templates/template'
import type { AutoMode, Change, Target } from '../autoControl/AutoMode'
import { changePeriods, type CloudTimerPeriod, type Feature, toPeriod, toWindowPeriod } from './periods'

const named: Record<string, 'SWITCH' | 'MAIN_SWITCH' | 'DEVICE_TYPE' | 'TARGETS'> = {
  switch: 'SWITCH',
  mainSwitch: 'MAIN_SWITCH',
  deviceType: 'DEVICE_TYPE',
  targets: 'TARGETS',
}
const own = ['currentTemperature', 'currentHumidity', 'sensorType']

type AutoControlChange = [AutoMode: AutoMode, unit: string, list: readonly CloudTimerPeriod[], kind: Change]
type WindowChange = [
  list: readonly CloudTimerPeriod[],
  window: SceneEffectiveDateTime | undefined,
  tid: string | undefined,
  kind: Change,
]

/** A relay with a probe: somebody switches it, or it follows the temperature or the humidity by itself. */
export class TEMPERATURE_HUMIDITY_PROTOCOL extends SINGLE_CHANNEL_PROTOCOL {
  /** What the probes can measure. */
  static readonly dataSource = {
    currentHumidity: { DHT11: [20, 90], AM2301: [0, 100], DG74: [0, 100] },
    currentTemperature: { DHT11: [0, 50], AM2301: [-40, 80], DS18B20: [-55, 125] },
  } as const

  @observable accessor SWITCH = 'off'
  /** Automatic control is running. */
  @observable accessor MAIN_SWITCH = 'off'
  /** What it follows; "normal" is nothing. */
  @observable accessor DEVICE_TYPE: 'normal' | 'temperature' | 'humidity' = 'normal'
  /** Its limits; empty until it is set up. */
  @observableRef accessor TARGETS: Target[] = []
  @observable accessor currentTemperature: number | string = ''
  @observable accessor currentHumidity: number | string = ''
  @observable accessor sensorType = ''
  @observable override accessor pulse = ''
  @observable override accessor pulseWidth = 500
  /** How temperatures are shown for this device; the phone keeps it. */
  @observable accessor unit: 'c' | 'f' = 'c'
  private unitOf?: string

  override adopt(params: Params, thing: Thing): void {
    super.adopt(params, thing)
    void this.readUnit()
  }
  private async readUnit(): Promise<void> {
    const { deviceid } = this.thing
    if (!deviceid || this.unitOf === deviceid) return
    this.unitOf = deviceid
    const unit = await DataStorageUtils.get<string>(`${deviceid}_unit`)
    if (unit && this.unitOf === deviceid) runInAction(() => (this.unit = unit === 'f' ? 'f' : 'c'))
  }
  changeUnit(): void {
    this.unit = this.unit === 'f' ? 'c' : 'f'
    void DataStorageUtils.save(`${this.thing.deviceid}_unit`, this.unit).catch(() => undefined)
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    const field = named[key] ?? (own.includes(key) ? key : undefined)
    if (field) Object.assign(this, { [field]: value })
    super.updateParam(key, value, params)
  }
  currentIsAutoMode(): boolean {
    return this.DEVICE_TYPE !== 'normal'
  }

  getCloudTimerListParams(deviceid: string, feature: Feature = 'autoControl'): [deviceid: string, feature: Feature] {
    return [deviceid, feature]
  }
  setCloudTimerEnableParams(deviceid: string, enable: boolean, feature: Feature = 'autoControl') {
    return { deviceid, feature, enable }
  }
  /** The whole list after a change: of periods with an action of their own, or of plain ones. */
  getSendCloudTimerParams(deviceid: string, ...change: AutoControlChange | WindowChange): Params {
    if (isWindowChange(change)) {
      const [list, window, tid, kind] = change
      return changePeriods(deviceid, 'effectivePeriod', list, kind, tid, window && toWindowPeriod(window))
    }
    const [autoMode, unit, list, kind] = change
    return changePeriods(deviceid, 'autoControl', list, kind, autoMode.tid, toPeriod(autoMode, unit === 'f'))
  }
}
const isWindowChange = (change: AutoControlChange | WindowChange): change is WindowChange => Array.isArray(change[0])
