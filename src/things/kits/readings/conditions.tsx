import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey, writeNumber } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import { writeReading } from '../../../core/util/words'
import type { Thing } from '../../model/Thing'
import {
  type ExpressionTerm,
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../scenes/sceneContract'
import { BoundsPicker } from './BoundsPicker'
import { ComfortCard } from './ComfortCard'
import {
  fromShown,
  getSign,
  isFahrenheit,
  keepOrder,
  type Measured,
  reportsFahrenheit,
  toShown,
  toTenths,
} from './format'

/** A scene's condition for a reading: it lies between two bounds, of which each may be missing, or counts as hot or damp. */
export interface Bounds {
  minValue?: number
  maxValue?: number
  /** 1: it is cold, 2: it is hot. Only for Zigbee sensors, which report it. */
  tempComfortStatus?: number
  /** 1: it is dry, 2: it is damp. */
  humiComfortStatus?: number
}
type ComfortKey = 'tempComfortStatus' | 'humiComfortStatus'
/** The lowest and highest value that a bound can have. */
type Range = readonly [lowest: number, highest: number]

/** The kind of reading that a class of conditions is for, such as the temperature. */
interface Rules {
  name: TextKey
  quantity: Measured
  /** Whether conditions may also use ">" and "<", not only ">=" and "<=". */
  mayBeOpen?: boolean
  /** The additional choice between cold and hot, or dry and damp: `words` are the texts for 1 and 2. */
  comfort?: { key: ComfortKey; title: TextKey; words: readonly [one: TextKey, two: TextKey] }
}
/** A subclass of `RangeOperation`. Its `ACTION_PARAMS` are the limits for the bounds, by param. */
interface RangeClass extends SceneOperationClass {
  ACTION_PARAMS: Record<string, Range>
  rules: Rules
}

const join = '&&'
type Terms = readonly ExpressionTerm[]

/** Reads ">=2" from `update.params.diff_temperature>=2`, which compares two devices' readings; empty if there is none. */
export function getDiffOperationStr(expression: string, isTemperature: boolean): string {
  const term = readTerms(expression).find(({ key }) => key === (isTemperature ? 'diff_temperature' : 'diff_humidity'))
  return term ? `${term.sign}${term.value}` : ''
}

/** Converts a stored bound into the reading that the user sees: 300 into 30 for a device that reports tenths. */
function toReading(device: Thing | undefined, key: string, value: number | undefined): number | undefined {
  return value === undefined ? undefined : (device?.protocol?.getFinalLocalValue?.(value, key) ?? value)
}

/** The bounds for the param `key`, read from the terms of a stored condition: 20 is the lower one of `temperature>=20`. */
function readBounds(terms: Terms, key: string, mayBeOpen = false) {
  const find = (sign: ExpressionTerm['sign']) =>
    readNumber(terms.find((term) => term.key === key && term.sign === sign)?.value)
  const atLeast = find('>=')
  const atMost = find('<=')
  const above = mayBeOpen ? find('>') : undefined
  const below = mayBeOpen ? find('<') : undefined
  return {
    minValue: above ?? atLeast,
    maxValue: below ?? atMost,
    ...(mayBeOpen && { isOpenInterval: atLeast === undefined && atMost === undefined }),
  }
}
const readComfort = (terms: Terms, key: ComfortKey): number | undefined =>
  [1, 2].find((state) => terms.some((term) => term.key === key && term.sign === '==' && Number(term.value) === state))
const withoutUndefined = (value: Bounds): Bounds =>
  Object.fromEntries(Object.entries(value).filter(([, one]) => one !== undefined))

/** Starts a scene when a reading is between two bounds. The bounds are in degrees Celsius, however they are shown. */
export abstract class RangeOperation extends SceneOperation<Bounds> {
  static readonly ACTION_PARAMS: Record<string, Range> = {}
  static readonly rules: Rules
  /** Whether the reading has to pass the bounds, not just reach them. */
  isOpenInterval: boolean

  constructor(props: SceneOperationProps) {
    super(props)
    this.isOpenInterval = Boolean(props['isOpenInterval'])
    this.disable ||= !this.hasBounds()
  }
  get rules(): Rules {
    return (this.constructor as unknown as RangeClass).rules
  }
  /** The limits for the bounds. A device type may narrow those of the condition. */
  private get range(): Range {
    const { ACTION_PARAMS } = this.constructor as unknown as RangeClass
    const [lowest, highest] = ACTION_PARAMS[this.key]!
    const { minValue, maxValue } = (this.device as Thing | undefined)?.template?.protocolTemplate ?? {}
    return [minValue?.[this.key] ?? lowest, maxValue?.[this.key] ?? highest]
  }
  private hasBounds(): boolean {
    return Object.keys(withoutUndefined(this.value)).length > 0
  }
  override getDefaultValue(): Bounds {
    return {}
  }

  override verify(): Verified {
    if (this.disable) return verified
    const { minValue, maxValue } = this.value
    const refuse = (msg: string): Verified => ({ error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL, msg })
    const [lowest, highest] = this.range
    const isOutside = [minValue, maxValue].some((bound) => bound !== undefined && (bound < lowest || bound > highest))
    if (isOutside)
      return refuse(I18n.t('READING_RANGE', { from: this.describe(lowest, false), to: this.describe(highest) }))
    return minValue !== undefined && maxValue !== undefined && minValue >= maxValue
      ? refuse(I18n.t('READING_BOUNDS_CROSSED'))
      : verified
  }

  private get unit(): string {
    const { quantity } = this.rules
    return getSign(quantity, isFahrenheit(this.device))
  }
  private get isShownInFahrenheit(): boolean {
    return this.rules.quantity === 'temperature' && isFahrenheit(this.device)
  }
  private describe(value: number, withUnit = true): string {
    const number = toTenths(toShown(value, this.isShownInFahrenheit))
    return withUnit ? writeReading(number, this.unit) : keepOrder(writeNumber(number))
  }
  private describeBounds(): string {
    const { minValue, maxValue } = this.value
    const name = I18n.t(this.rules.name)
    if (minValue !== undefined && maxValue !== undefined)
      return I18n.t('READING_BETWEEN', { name, from: this.describe(minValue, false), to: this.describe(maxValue) })
    if (minValue !== undefined) return I18n.t('READING_FROM', { name, value: this.describe(minValue) })
    return maxValue === undefined ? '' : I18n.t('READING_TO', { name, value: this.describe(maxValue) })
  }
  private describeComfort(): string {
    const { comfort } = this.rules
    const state = comfort && this.value[comfort.key]
    return state ? I18n.t(comfort.words[state - 1]!) : ''
  }
  override getDesc(): string {
    return this.disable ? '' : [this.describeBounds(), this.describeComfort()].filter(Boolean).join(', ')
  }

  override getServerStr(): string {
    if (this.disable) return ''
    const { key, isOpenInterval, value } = this
    const equal = isOpenInterval && this.rules.mayBeOpen ? '' : '='
    const { comfort, quantity } = this.rules
    const isF = quantity === 'temperature' && reportsFahrenheit(this.device)
    const toReportedBound = (bound: number) => (isF ? toTenths(toShown(bound, true)) : bound)
    const terms = [
      value.minValue !== undefined && `${key}>${equal}${toReportedBound(value.minValue)}`,
      value.maxValue !== undefined && `${key}<${equal}${toReportedBound(value.maxValue)}`,
      comfort && value[comfort.key] && `${comfort.key}==${value[comfort.key]}`,
    ]
    return terms.flatMap((term) => (term ? `update.params.${term}` : [])).join(join)
  }
  override copyValue(other: RangeOperation): void {
    super.copyValue(other)
    this.isOpenInterval = other.isOpenInterval
  }

  override renderConditionPicker(onChange?: OnChangeOperation, _device?: Thing, _navigation?: ScreenNavigation) {
    return this.renderBounds(onChange)
  }
  /** The fields in which the user sets the bounds. */
  renderBounds(onChange?: OnChangeOperation) {
    const { name, quantity, comfort } = this.rules
    const isF = this.isShownInFahrenheit
    const toShownUnit = (bound?: number) => (bound === undefined ? undefined : toTenths(toShown(bound, isF)))
    const toCelsius = (bound?: number) => (bound === undefined ? undefined : fromShown(bound, isF))
    const { minValue, maxValue } = this.value
    const change = (bounds: { from?: number; to?: number; state?: number }) => {
      this.value = withoutUndefined({
        minValue: toCelsius(bounds.from),
        maxValue: toCelsius(bounds.to),
        ...(comfort && { [comfort.key]: bounds.state }),
      })
      this.disable = !this.hasBounds()
      onChange?.(this.key, this.value, this.disable)
    }
    return (
      <BoundsPicker
        title={I18n.t(name)}
        unit={this.unit}
        isSigned={quantity === 'temperature'}
        start={{ from: toShownUnit(minValue), to: toShownUnit(maxValue), state: comfort && this.value[comfort.key] }}
        states={comfort && { title: I18n.t(comfort.title), words: comfort.words.map((word) => I18n.t(word)) }}
        onChange={change}
      />
    )
  }

  static override createWithString(this: SceneOperationClass, text: string, device: Thing): SceneOperation[] {
    const { ACTION_PARAMS, rules } = this as RangeClass
    const terms = readTerms(text)
    const state = rules.comfort && readComfort(terms, rules.comfort.key)
    const isF = rules.quantity === 'temperature' && reportsFahrenheit(device)
    return Object.keys(ACTION_PARAMS).flatMap((key) => {
      const { minValue, maxValue, ...interval } = readBounds(terms, key, rules.mayBeOpen)
      const read = (bound?: number) => {
        const own = toReading(device, key, bound)
        return own === undefined ? undefined : fromShown(own, isF)
      }
      const value = withoutUndefined({
        minValue: read(minValue),
        maxValue: read(maxValue),
        ...(rules.comfort && { [rules.comfort.key]: state }),
      })
      return Object.keys(value).length ? [new this({ key, value, device, enable: true, ...interval })] : []
    })
  }
}

const temperature = {
  name: 'Temperature',
  quantity: 'temperature',
  mayBeOpen: true,
} as const
const humidity = { name: 'Humidity', quantity: 'humidity' } as const

/** The condition for the temperature that a Wi-Fi device measures. */
export class TemperatureOperation extends RangeOperation {
  // The param with the temperature, by kind of device. `HMI` stands for wall panels with a screen.
  static readonly ACTION_TEMPERATURE_KEY = 'temperature'
  static readonly ACTION_CURRENT_TEMPERATURE = 'currentTemperature'
  static readonly ACTION_HMI_TEMPERATURE = 'temperature'
  static override readonly ACTION_PARAMS = {
    temperature: [0, 50],
    currentTemperature: [0, 50],
    HMITemperature: [-40, 125],
  } as const
  static override readonly rules = temperature
}
/** The condition for the humidity that a Wi-Fi device measures. */
export class HumidityOperation extends RangeOperation {
  static readonly ACTION_HUMIDITY_KEY = 'humidity'
  static readonly ACTION_CURRENT_HUMIDITY = 'currentHumidity'
  static readonly ACTION_HMI_HUMIDITY = 'humidity'
  static override readonly ACTION_PARAMS = {
    humidity: [0, 100],
    currentHumidity: [0, 100],
    HMIHumidity: [0, 100],
  } as const
  static override readonly rules = humidity
}
/** A condition for brightness. No page uses it. */
export class BrightOperation extends RangeOperation {
  static readonly ACTION_BRIGHT_KEY = 'bright'
  static override readonly ACTION_PARAMS = { bright: [0, 100] } as const
  static override readonly rules = { name: 'READING_BRIGHTNESS', quantity: 'bright', mayBeOpen: true } as const
}

/** The conditions of Zigbee sensors, which also report whether it is cold or hot, dry or damp. They are set on a separate page. */
abstract class ComfortOperation extends RangeOperation {
  override renderConditionPicker(onChange?: OnChangeOperation, device?: Thing, navigation?: ScreenNavigation) {
    if (!navigation) return this.renderBounds(onChange)
    return <ComfortCard {...{ navigation, onChange }} operation={this} />
  }
  /** Creates a copy that the page can change, as the user may leave it without saving. */
  copy(): this {
    const { key, device, value, disable, isOpenInterval } = this
    const Same = this.constructor as new (props: SceneOperationProps) => this
    return new Same({ key, device, value: { ...value }, enable: !disable, isOpenInterval })
  }
}
export type { ComfortOperation }

/** The condition for a Zigbee sensor's temperature. */
export class TemperatureScreenOperation extends ComfortOperation {
  static readonly ACTION_TEMPERATURE_KEY = 'temperature'
  static readonly ACTION_CURRENT_TEMPERATURE = 'currentTemperature'
  static readonly ACTION_HMI_TEMPERATURE = 'temperature'
  static override readonly ACTION_PARAMS = { temperature: [0, 50] } as const
  static override readonly rules = {
    ...temperature,
    comfort: { key: 'tempComfortStatus', title: 'TEMP_COMFORT_RANGE', words: ['READING_COLD', 'READING_HOT'] },
  } as const
}
/** The condition for a Zigbee sensor's humidity. */
export class HumidityComfortOperation extends ComfortOperation {
  static readonly ACTION_HUMIDITY_KEY = 'humidity'
  static readonly ACTION_CURRENT_HUMIDITY = 'currentHumidity'
  static readonly ACTION_HMI_HUMIDITY = 'humidity'
  static override readonly ACTION_PARAMS = { humidity: [0, 100] } as const
  static override readonly rules = {
    ...humidity,
    comfort: { key: 'humiComfortStatus', title: 'RH_COMFORT_RANGE', words: ['READING_DRY', 'READING_DAMP'] },
  } as const
}
