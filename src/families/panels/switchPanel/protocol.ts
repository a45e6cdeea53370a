import { observableRef } from 'mobx'
import { readNumber, toText } from '../../../core/util/outside'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { HasThermostats } from '../../../things/protocol/abilities'
import {
  reportedAs,
  reportedFlag,
  reportedNumber,
  reportedRecord,
  reportedText,
  reportedWhole,
  type Unread,
} from '../../../things/protocol/PROTOCOL'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import type { Params } from '../../../things/templates/template'
import { clamp } from '../../../ui/sliders/steps'
import type { Feature, Period } from './periods'

/** A place on the panel's screen. */
export interface Slot {
  /** "device", "group", "scene", or "idle" for an empty one. */
  ctype: string
  id?: string
}
/** The device that its thermostat switches. */
export interface Task {
  id: string
  outlet?: number
  type?: 'heat' | 'cool'
}
function readTask({ id, outlet, type }: Unread): Task | undefined {
  const channel = readNumber(outlet)
  return toText(id)
    ? {
        id: toText(id),
        ...(channel !== undefined && { outlet: channel }),
        ...((type === 'heat' || type === 'cool') && { type }),
      }
    : undefined
}

const { celsiusToFahrenheit, fahrenheitToCelsius } = TemperatureUtil
/** The lowest and the highest target, by the unit that the panel shows. */
const ranges = { celsius: [16, 31], fahrenheit: [61, 88] } as const

/** Reported in place of a reading if the panel has no such sensor. */
export const blank = 'blank'
const reportedReading = reportedAs((value) => (value === blank ? blank : readNumber(value)))

/** A wall switch with a screen, a thermometer, and a thermostat that switches another device. All its params are in °C. */
export class INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL implements HasThermostats {
  /** The readings without correction; `temp` and `hum` are what the panel shows. */
  @reportedReading accessor temperature: number | typeof blank | undefined
  @reportedReading accessor humidity: number | typeof blank | undefined
  /** 0 is Celsius. */
  @reportedNumber accessor tempUnit: number | undefined
  /** Corrects its own thermometer, in the unit that is shown. */
  @reportedNumber accessor tempCorrection: number | undefined
  /** Corrects its own reading of the humidity, in percent. */
  @reportedNumber accessor humiCorrection: number | undefined
  /** 0: its own thermometer, 1: the device `sDeviceid`, 2: a Bluetooth sensor. */
  @reportedNumber accessor tempsource: number | undefined
  @reportedText accessor sDeviceid = ''
  /** 1 while a Bluetooth sensor is paired. */
  @reportedFlag accessor bleSensorState: number | undefined
  /** The progress of the search for a Bluetooth sensor, in percent. */
  @reportedNumber accessor blePairProgress: number | undefined

  /** 1 while its thermostat is on. */
  @reportedFlag accessor ATCEnable: number | undefined
  /** 0: the target is set by hand, 1: by the periods of the week. */
  @reportedNumber accessor ATCMode: number | undefined
  /** The target set by hand. */
  @reportedNumber accessor ATCExpect0: number | undefined
  /** The target of the period in force; below 0 there is none. */
  @reportedNumber accessor ATCExpect1: number | undefined
  /** The device that its thermostat switches. */
  @reportedRecord(readTask) accessor HMI_ATCDevice: Task | undefined

  /** The places on its screen, each a `Slot`. */
  @reportedWhole accessor HMI_resources: readonly unknown[] = []
  /** 1 if its screen becomes dim at the time of `HMI_dimOpen`. */
  @reportedFlag accessor HMI_dimEnable: number | undefined
  /** The time from which its screen is dim, counted from sunrise or sunset. */
  @reportedRecord() accessor HMI_dimOpen: Unread | undefined
  @reportedNumber accessor wallpaperId: number | undefined
  /** 1 if its screen rests while it isn't used. */
  @reportedFlag accessor energySaving: number | undefined

  /** The periods of the week, as last read from the cloud. */
  @observableRef accessor periods: { readonly [F in Feature]?: readonly Period[] } = {}

  get heaters(): readonly string[] {
    return this.HMI_ATCDevice ? [this.HMI_ATCDevice.id] : []
  }
  get thermometers(): readonly string[] {
    return this.HMI_ATCDevice && this.tempsource === 1 ? [this.sDeviceid] : []
  }
  /** The device that its thermostat controls now; undefined while the thermostat is off. */
  get runningTask(): Task | undefined {
    return this.ATCEnable === 1 ? this.HMI_ATCDevice : undefined
  }

  get isFahrenheit(): boolean {
    return Boolean(this.tempUnit)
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

  /** The correction to add to a reading: only the panel's own sensors have one. */
  private getOffset(correction = 0): number {
    return this.tempsource ? 0 : correction
  }
  /** The room's temperature as the panel shows it; "--" without a reading. */
  get temp(): number | '--' {
    if (typeof this.temperature !== 'number') return '--'
    const offset = this.getOffset(this.tempCorrection)
    return this.isFahrenheit ? this.toShown(this.temperature) + offset : Math.round(this.temperature + offset)
  }
  /** The room's humidity as the panel shows it; "--" without a reading. */
  get hum(): number | '--' {
    if (typeof this.humidity !== 'number') return '--'
    return clamp(Math.round(this.humidity + this.getOffset(this.humiCorrection)), 0, 100)
  }

  /** The lowest and the highest target, in the unit that the panel shows. */
  get range(): readonly [lowest: number, highest: number] {
    return this.isFahrenheit ? ranges.fahrenheit : ranges.celsius
  }
  /** Where the ring starts while no target is set: the room's temperature, in °C. */
  get start(): number | undefined {
    return this.temp === '--' ? undefined : this.toCelsius(clamp(this.temp, ...this.range))
  }
  /**
   * The command for one degree less or more; -1 at the limits. `from` is a target that hasn't reached the panel yet.
   */
  protocolSetTemp(direction: 'sub' | 'add', from = this.ATCExpect0): Params | -1 {
    if (from === undefined) return -1
    const [lowest, highest] = this.range
    const now = this.isFahrenheit ? celsiusToFahrenheit(from) : from
    if (direction === 'sub' ? now <= lowest : now >= highest) return -1
    const step = direction === 'sub' ? -1 : 1
    return this.setTarget(this.toCelsius(step + (this.isFahrenheit ? Math.round(now) : now)))
  }
  /** The command that sets the target by hand. */
  setTarget(celsius: number): Params {
    return { ATCMode: 0, ATCExpect0: celsius }
  }

  getDeleteBleSensorParams(): Params {
    return { bleSensor: 'delete' }
  }
}

/** Whether this is a switch panel of the user's own. Borrowers and members get fewer settings. */
export const isOwnPanel = (thing: Thing): boolean =>
  !thing.groupThing && isOwners(thing) && Boolean(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))
