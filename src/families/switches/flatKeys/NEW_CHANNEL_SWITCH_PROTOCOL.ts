import { action, extendObservable } from 'mobx'
import { readNumber } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { type Pulse, toChannels } from '../../../things/kits/channelSwitch/records'
import type { Params } from '../../../things/templates/template'

const suffixes = ['_00', '_01', '_02']
const ranges = ['pUpRange', 'pLowRange', 'vRange', 'cRange'].flatMap((name) => [`${name}Min`, `${name}Max`])
const inching = { pulseEnable: false, pulseSwitch: false, pulseWidth: 1000 }
const toWord = (flag: unknown): string => (flag ? 'on' : 'off')

/**
 * Switches with one to three channels that have a key for each channel's setting: `pulseWidth_01`, or `pulseWidth` with
 * one channel. Each key is a field here.
 */
export class NEW_CHANNEL_SWITCH_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  readonly channelLength: number
  /** Defaults until the device reports. */
  readonly defaultValues: Params
  /** The allowed ranges of the limits, which are unknown until the device reports them. */
  readonly withoutDefaultValueKeys: readonly string[] = ranges

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.channelLength = thing.template.device.size
    const entries = this.getSuffixes().flatMap((end) =>
      Object.entries(inching).map(([name, value]): [string, unknown] => [name + end, value]),
    )
    this.defaultValues = Object.fromEntries(entries)
    const fields = [...entries, ...ranges.map((name): [string, unknown] => [name, undefined])]
    extendObservable(this, Object.fromEntries(fields.filter(([name]) => !(name in this))))
    this._init(params)
  }
  /** The end of each channel's keys, such as "_01"; empty for a device with one channel. */
  private getSuffixes(): string[] {
    return this.channelLength > 1 ? suffixes.slice(0, this.channelLength) : ['']
  }
  /** The value of a field. Numbers that were reported as text are converted. */
  private read(name: string): any {
    const value: unknown = this[name as 'pulseWidth']
    return typeof value === 'string' ? readNumber(value) : value
  }

  /** Sets all fields from the first report, or to their defaults. */
  @action _init(params: Params): void {
    for (const [key, value] of Object.entries(this.defaultValues)) Object.assign(this, { [key]: params[key] ?? value })
    for (const key of this.withoutDefaultValueKeys) if (key in params) Object.assign(this, { [key]: params[key] })
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    const outlet = this.getSuffixes().findIndex((end) => key === `switch${end}`)
    if (outlet >= 0) super.updateParam('switches', [{ outlet, switch: toWord(value) }], params)
    else if (key in this.defaultValues || ranges.includes(key)) Object.assign(this, { [key]: value })
    else super.updateParam(key, value, params)
  }

  /** Translates commands in the form of other switches into this device's keys. */
  override guard(params: Params): Params | undefined {
    const allowed = super.guard(params)
    const { switches, switch: state, outlet = 0, ...rest } = allowed ?? {}
    if (!switches && typeof state !== 'string') return allowed
    const keys = this.getSuffixes()
    const own = toChannels(switches ?? [{ outlet, switch: state }])
      .filter((channel) => channel.outlet in keys && ['on', 'off'].includes(channel.switch))
      .map((channel) => [`switch${keys[channel.outlet]}`, channel.switch === 'on'])
    return own.length ? { ...rest, ...Object.fromEntries(own) } : undefined
  }

  override turnAll(on: boolean): Params {
    return Object.fromEntries(this.getSuffixes().map((end) => [`switch${end}`, on]))
  }
  override toggle(isOn: boolean): Params {
    return this.turnAll(!isOn)
  }
  override toggleIndex(index: number, isOn: boolean = this.indexOnSwitches(index + 1)[index]!): Params {
    return { [`switch${this.getSuffixes()[index]}`]: !isOn }
  }

  /** Whether the device has reported the allowed range of its limits. */
  checkOverloadRange(): boolean {
    return ranges.every((name) => Number.isFinite(this.read(name)))
  }
  /** The allowed range of a limit; `pUpRange` and `pLowRange` are for power, `vRange` for voltage, `cRange` for current. */
  getRange(name: 'pUpRange' | 'pLowRange' | 'vRange' | 'cRange'): { min: number; max: number } {
    return { min: this.read(`${name}Min`), max: this.read(`${name}Max`) }
  }

  /** Inching settings in the form that the inching screens expect. */
  getInchingData(): Params {
    const records = this.getSuffixes().map((end, outlet) => ({
      outlet,
      pulse: toWord(this.read(`pulseEnable${end}`)),
      switch: toWord(this.read(`pulseSwitch${end}`)),
      width: this.read(`pulseWidth${end}`),
    }))
    if (this.channelLength > 1) return { pulses: records }
    const { width: pulseWidth, pulse, switch: action_ } = records[0]!
    return { pulseWidth, pulse, action: action_ }
  }
  /** Translates inching settings into the device's keys. */
  getInchingParams(data: Params): Params {
    const { pulses, pulse, action: word, pulseWidth } = data
    if (!pulses) return { pulseEnable: pulse === 'on', pulseSwitch: word === 'on', pulseWidth }
    const known = (pulses as Pulse[]).filter(({ outlet }) => outlet in suffixes)
    return Object.assign(
      {},
      ...known.map((entry) => ({
        [`pulseEnable${suffixes[entry.outlet]}`]: entry.pulse === 'on',
        [`pulseSwitch${suffixes[entry.outlet]}`]: entry.switch === 'on',
        [`pulseWidth${suffixes[entry.outlet]}`]: entry.width,
      })),
    )
  }
}
