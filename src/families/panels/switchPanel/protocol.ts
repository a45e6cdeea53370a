import { observableRef } from 'mobx'
import { isRecord, readNumber } from '../../../core/util/outside'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { reported } from '../../../things/protocol/PROTOCOL'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import type { Feature, Period } from './periods'

/** A place on its screen. */
export interface Slot extends Params {
  /** "device", "group", "scene", or "idle" for an empty one. */
  ctype: string
  id?: string
}
/** What it switches to hold a temperature. */
export interface Task {
  id: string
  outlet?: number
  type?: 'heat' | 'cool'
  /** In degrees. */
  precision?: number
}

const { celsiusToFahrenheit, fahrenheitToCelsius } = TemperatureUtil
/** Between which targets it can be set, in the unit that it shows. */
const ranges = { celsius: [16, 31], fahrenheit: [61, 88] } as const

/** These may be words, too. */
const readings = ['temperature', 'humidity']

/** A wall switch with a screen, a thermometer, and a thermostat that switches another device. All its params are in °C. */
export class INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  /** Its source may have nothing to say: "unavailable", "blank". */
  @reported accessor temperature: number | string | undefined = undefined
  @reported accessor humidity: number | string | undefined = undefined
  /** 0 is Celsius. */
  @reported accessor tempUnit = 0
  /** In the unit that is shown; of its own thermometer alone. */
  @reported accessor tempCorrection = 0
  @reported accessor humiCorrection = 0
  /** 0: its own thermometer, 1: the device `sDeviceid`, 2: a Bluetooth sensor. */
  @reported accessor tempsource = 0
  @reported accessor sDeviceid = ''
  @reported accessor bleSensorState = 0
  /** How far it has got with a new Bluetooth sensor, in percent. */
  @reported accessor blePairProgress: number | undefined = undefined

  @reported accessor ATCEnable = 0
  /** 0 by hand, 1 by the periods of the week. */
  @reported accessor ATCMode = 0
  @reported accessor ATCExpect0 = 21
  /** Of the period that holds now; below 0 there is none. */
  @reported accessor ATCExpect1 = -1
  @reported accessor HMI_ATCDevice: Partial<Task> = {}

  @reported accessor HMI_resources: readonly Slot[] = []
  @reported accessor HMI_dimEnable = 0
  /** The sun's time from which its screen is dim. */
  @reported accessor HMI_dimOpen: Params | undefined = undefined
  @reported accessor wallpaperId = 1
  @reported accessor energySaving = 0

  /** The periods of the week, as the cloud has last told them. */
  @observableRef accessor periods: { readonly [F in Feature]?: readonly Period[] } = {}

  /** Other clients have stored numbers as text, with which nobody can count; what is none changes nothing. */
  protected override updateParam(key: string, value: any, params: Params): void {
    const known = this.getReported(key)
    const isNumber = this.reportedKeys.has(key) && typeof known === 'number' && !readings.includes(key)
    const number = typeof value === 'boolean' ? Number(value) : readNumber(value)
    super.updateParam(key, isNumber ? (number ?? known) : value, params)
  }

  get isFahrenheit(): boolean {
    return this.tempUnit !== 0
  }
  get tempSuffix(): string {
    return this.isFahrenheit ? '℉' : '℃'
  }
  /** A whole number of degrees, as the panel shows them. */
  toShown(celsius: number): number {
    return Math.round(this.isFahrenheit ? celsiusToFahrenheit(celsius) : celsius)
  }
  toCelsius(shown: number): number {
    return this.isFahrenheit ? fahrenheitToCelsius(shown) : shown
  }

  get temp(): number | '--' {
    const celsius = readNumber(this.temperature)
    if (celsius === undefined) return '--'
    const correction = this.tempsource === 0 ? this.tempCorrection : 0
    return this.isFahrenheit ? this.toShown(celsius) + correction : Math.round(celsius + correction)
  }
  get hum(): number | '--' {
    const humidity = readNumber(this.humidity)
    if (humidity === undefined) return '--'
    return Math.min(100, Math.max(0, Math.round(humidity + (this.tempsource === 0 ? this.humiCorrection : 0))))
  }

  get range(): readonly [lowest: number, highest: number] {
    return this.isFahrenheit ? ranges.fahrenheit : ranges.celsius
  }
  /** One degree less or more, by hand; -1 at the end. `from` is a target that the panel hasn't heard of yet. */
  protocolSetTemp(direction: 'sub' | 'add', from = this.ATCExpect0): Params | -1 {
    const [lowest, highest] = this.range
    const now = this.isFahrenheit ? celsiusToFahrenheit(from) : from
    if (direction === 'sub' ? now <= lowest : now >= highest) return -1
    const step = direction === 'sub' ? -1 : 1
    return this.setTarget(this.toCelsius(step + (this.isFahrenheit ? Math.round(now) : now)))
  }
  setTarget(celsius: number): Params {
    return { ATCMode: 0, ATCExpect0: celsius }
  }

  get task(): Task | undefined {
    return isRecord(this.HMI_ATCDevice) && this.HMI_ATCDevice.id ? (this.HMI_ATCDevice as Task) : undefined
  }
  getDeleteBleSensorParams(): Params {
    return { bleSensor: 'delete' }
  }
}

/** What only its owner does with it. */
export const isOwnPanel = (thing: Thing): boolean =>
  !thing.groupThing && thing.belongToCurrentUser() && Boolean(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))
