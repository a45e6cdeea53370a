import { observableRef } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { readNumber } from '../../../core/util/outside'
import { readAir } from '../../../things/kits/readings/air'
import { ERROR_TEMP_HUM_VALUE, type Quantity } from '../../../things/kits/readings/format'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { Air, HasInching, HasReadings, ShowsOnWatch } from '../../../things/protocol/abilities'
import { reported, reportedAs, reportedNumber, reportedRecord, type Unread } from '../../../things/protocol/PROTOCOL'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../../things/templates/template'
import { type AutoControlEntry, isEnabled, isReadable, readEntry } from './entry'

export { ERROR_SENSORTYPE, ERROR_TEMP_HUM_VALUE, ERROR_TEMP_HUM_VALUE_1 } from '../../../things/kits/readings/format'
export { FinalStateOfRelay } from './entry'

/** Reads a measured number, or the word that a probe reports when it can't measure. */
const readProbe = (value: unknown): number | string | undefined =>
  readNumber(value) ?? (typeof value === 'string' ? value : undefined)

/** A relay with an external probe. It keeps entries that switch it when a reading passes a limit. */
export class NEW_TEMP_HUMIDITY_PROTOCOL extends SWITCHED_PROTOCOL implements ShowsOnWatch, HasInching, HasReadings {
  /** What the probes can measure. */
  static readonly dataSource = {
    currentHumidity: { AM2301: [0, 100], Si7021: [0, 100], DG74: [0, 100] },
    currentTemperature: { DS18B20: [-55, 125], AM2301: [-40, 85], Si7021: [-40, 85], EPG74: [-55, 125] },
  } as const

  @reported accessor switch: string | undefined
  @reportedAs(readProbe) accessor currentTemperature: number | string = ERROR_TEMP_HUM_VALUE
  @reportedAs(readProbe) accessor currentHumidity: number | string = ERROR_TEMP_HUM_VALUE
  @reported accessor sensorType = ''
  /** 1 is Fahrenheit. */
  @reportedNumber accessor tempUnit: number | undefined
  /** 1 while the entries in `autoControl` switch the relay. */
  @reportedNumber accessor autoControlEnabled: number | undefined
  @observableRef accessor autoControl: readonly AutoControlEntry[] = []
  /** The inching settings: the relay switches back by itself after `pulseWidth` ms. */
  @reportedRecord() accessor pulseConfig: Unread = { pulse: 'off', switch: 'on', pulseWidth: 500, action: 'on' }
  /** What the probe gives: 1 the temperature, 2 the humidity, 3 both. */
  @reportedNumber accessor tempHumiType: number | undefined

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key !== 'autoControl') super.updateParam(key, value, params)
    else if (Array.isArray(value)) this.autoControl = value.map(readEntry) as AutoControlEntry[]
  }
  get roomAir(): Air {
    return readAir(this.currentTemperature, this.currentHumidity)
  }
  /** The readings that automatic control uses while it is on. */
  get followedReadings(): Quantity[] {
    if (this.autoControlEnabled !== 1) return []
    const rules = this.autoControl.filter((entry) => isReadable(entry) && isEnabled(entry))
    return [...new Set(rules.map(({ deviceType }) => deviceType))]
  }
  get isFahrenheit(): boolean {
    return this.tempUnit === 1
  }
  get quantities(): Quantity[] {
    if (this.tempHumiType === 1) return ['temperature']
    return this.tempHumiType === 2 ? ['humidity'] : ['temperature', 'humidity']
  }

  isOff(): boolean {
    return !this.isOn()
  }
  updateToWatch(): Params {
    return { switch: this.isOn() ? 'on' : 'off' }
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }

  getHandleAutoControlApi(): string {
    return mdnsPath.LAN_HANDLE_AUTO_CONTROL
  }
  /** The command that turns an entry on if it is off, and off if it is on. */
  getAutoControlItemToggleEnable(index: number): { autoControl: AutoControlEntry[] } {
    const toggleEntry = (entry: AutoControlEntry) => ({ ...entry, enable: !isEnabled(entry) })
    return { autoControl: this.autoControl.map((entry, place) => (place === index ? toggleEntry(entry) : entry)) }
  }
  /** Whether this entry is the only one that is on. */
  isLastOpenAutoControlItem({ item, index }: { item: AutoControlEntry; index: number }): boolean {
    return (
      isEnabled(item) &&
      !this.autoControl.some((entry, place) => place !== index && isReadable(entry) && isEnabled(entry))
    )
  }
  isSupportAutoControlModeEnable(thing: Thing): boolean {
    return DeviceFunctionCreator.isSupportAutoControlEnable(thing)
  }
  isSupportAutoControlModeFinalStateOfRelay(thing: Thing): boolean {
    return DeviceFunctionCreator.isSupportAutoControlFinalState(thing)
  }

  getInchingData(): Params {
    return { ...this.pulseConfig }
  }
  getInchingParams(pulseConfig: Params): Params {
    return { pulseConfig }
  }
  getInchingApi(): string {
    return mdnsPath.LAN_CONTROL_PULSE
  }
  /** Whether the inching settings are hidden, as they can't be used while automatic control is on. */
  checkIsHideenPulseSetting(): boolean {
    return this.autoControlEnabled === 1
  }
}
