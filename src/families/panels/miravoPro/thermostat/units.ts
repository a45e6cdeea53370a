import { toNumber } from '../../../../core/util/outside'
import { writeReading } from '../../../../core/util/words'
import { TemperatureUtil } from '../../../../core/util/TemperatureUtil'
import { temperatureSign } from '../../../../things/kits/readings/format'
import { clamp } from '../../../../ui/sliders/steps'
import { type ControlType, TempControlType, type Thermostat } from './record'

// Targets are kept in °C, in half degrees. Panels that show °F keep whole numbers of them, too.

const [lowest, highest] = [16, 31]
/** Where a thermostat begins that has never been set. */
const usualTarget = 22

export const changeToTemperatureC = (fahrenheit: number): number =>
  clamp(Math.round(TemperatureUtil.fahrenheitToCelsius(fahrenheit) * 2) / 2, lowest, highest)
export const changeToTemperatureF = (celsius: number): number =>
  Math.round(TemperatureUtil.celsiusToFahrenheit(celsius))

export const getManualTarget = ({ manualTemplate }: Thermostat): number => toNumber(manualTemplate) || usualTarget

export interface Unit {
  isF: boolean
  min: number
  max: number
  step: number
  sign: string
}
export const getUnit = (isF: boolean): Unit => ({
  isF,
  ...(isF
    ? { min: changeToTemperatureF(lowest), max: changeToTemperatureF(highest), step: 1 }
    : { min: lowest, max: highest, step: 0.5 }),
  sign: temperatureSign(isF),
})
export const writeTarget = (celsius: number, isF: boolean): string =>
  writeReading(isF ? changeToTemperatureF(celsius) : celsius, temperatureSign(isF))

const unusual: Record<ControlType, readonly [from: number, to: number]> = {
  [TempControlType.TempControlTypeHeat]: [16, 20],
  [TempControlType.TempControlTypeCool]: [28, 31],
}
/** The room may be past such a target already, so that nothing would happen. */
export function isUnusual(shown: number, type: ControlType, { isF }: Unit): boolean {
  const [from, to] = (unusual[type] ?? unusual.cool).map((celsius) => (isF ? changeToTemperatureF(celsius) : celsius))
  return shown >= from! && shown <= to!
}
