import type { ThemeColors } from '../../../core/look/theme'
import { I18n } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import type { Thing } from '../../model/Thing'

// Formats temperatures and humidities. Devices, limits and conditions use degrees Celsius and percent.

/** What probes report if they have no reading. */
export const ERROR_TEMP_HUM_VALUE = 'unavailable'
export const ERROR_TEMP_HUM_VALUE_1 = 'blank'
/** The `sensorType` of a faulty probe. */
export const ERROR_SENSORTYPE = 'errorType'

/** Temperature is amber and humidity blue, wherever they are drawn. */
export const readingColors = { temperature: 'temperatureColor', humidity: 'humidityColor' } as const satisfies Record<
  Quantity,
  keyof ThemeColors
>

export const temperatureSign = (isFahrenheit: boolean): '℉' | '℃' => (isFahrenheit ? '℉' : '℃')
const percent = () => '%'
const signs = { temperature: temperatureSign, humidity: percent, bright: percent }
/** All readings that have a unit. */
export type Measured = keyof typeof signs
/** Readings that have charts, and that can control devices. */
export type Quantity = Extract<Measured, 'temperature' | 'humidity'>
/** The unit of a reading: "℃", "℉" or "%". */
export const getSign = (measured: Measured, isFahrenheit: boolean): string => signs[measured](isFahrenheit)

/** Keeps the order of digits, signs and units within a text that is read from right to left. */
export const keepOrder = (text: string): string => (I18n.isRTL() ? `\u2066${text}\u2069` : text)

export const hasReading = (value: unknown): boolean => readNumber(value) !== undefined

/** Rounds to one decimal. */
export const toTenths = (value: number): number => Math.round(value * 10 + Math.sign(value) * 1e-6) / 10 + 0 // no "-0"

/** Converts degrees Celsius into the unit that is shown. */
export const toShown = (celsius: number, isFahrenheit: boolean): number =>
  isFahrenheit ? TemperatureUtil.celsiusToFahrenheit(celsius) : celsius
/** Converts the unit that is shown into degrees Celsius. */
export const fromShown = (shown: number, isFahrenheit: boolean): number =>
  isFahrenheit ? TemperatureUtil.fahrenheitToCelsius(shown) : shown

/** Writes a temperature or humidity without its unit: "21.5", or "--" if there is none. */
export function formatReading(value: unknown, quantity: Quantity, isFahrenheit = false): string {
  const number = readNumber(value)
  if (number === undefined) return '--'
  return String(toTenths(quantity === 'temperature' ? toShown(number, isFahrenheit) : number))
}

/** Whether a device reports degrees Fahrenheit. Most report degrees Celsius, even if they show ℉. */
export const reportsFahrenheit = (thing?: Pick<Thing, 'protocol'>): boolean =>
  thing?.protocol?.getReported?.('tempScale') === 'f'
/** Whether a device's temperatures are shown in ℉. */
export const isFahrenheit = (thing?: Pick<Thing, 'protocol'>): boolean =>
  thing?.protocol?.unit === 'f' || Number(thing?.protocol?.tempUnit) === 1 || reportsFahrenheit(thing)
