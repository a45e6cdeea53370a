import { writeReading } from '../../../../core/util/words'
import { TemperatureUtil } from '../../../../core/util/TemperatureUtil'
import { temperatureSign } from '../../../../things/kits/readings/format'
import { clamp } from '../../../../ui/sliders/steps'
import { type ControlType, TempControlType } from './record'

// Targets are kept in °C, in half degrees. Panels that show °F keep whole numbers of them, too.

const [lowest, highest] = [16, 31]
/** Rounds a temperature to the nearest possible target. */
export const toTarget = (celsius: number): number => clamp(Math.round(celsius * 2) / 2, lowest, highest)

/** Converts °F to the nearest possible target in °C. */
export const changeToTemperatureC = (fahrenheit: number): number =>
  toTarget(TemperatureUtil.fahrenheitToCelsius(fahrenheit))
export const changeToTemperatureF = (celsius: number): number =>
  Math.round(TemperatureUtil.celsiusToFahrenheit(celsius))

/** The unit in which targets are shown, with their range and steps. */
export interface Unit {
  isF: boolean
  min: number
  max: number
  step: number
  sign: string
}
/** The possible targets in °C or °F. */
export const getUnit = (isF: boolean): Unit => ({
  isF,
  ...(isF
    ? { min: changeToTemperatureF(lowest), max: changeToTemperatureF(highest), step: 1 }
    : { min: lowest, max: highest, step: 0.5 }),
  sign: temperatureSign(isF),
})
/** Converts a target into the unit that the panel shows. */
export const toShown = (celsius: number | undefined, isF: boolean): number | undefined =>
  celsius !== undefined && isF ? changeToTemperatureF(celsius) : celsius
export const writeTarget = (celsius: number | undefined, isF: boolean): string =>
  writeReading(toShown(celsius, isF), temperatureSign(isF))

/** Targets that are proposed while the room's temperature isn't known. */
export const defaultTargets: Record<ControlType, number> = { heat: 21, cool: 25 }

/** Targets at which a thermostat would hardly ever start, in °C. */
const unusual: Record<ControlType, readonly [from: number, to: number]> = {
  [TempControlType.TempControlTypeHeat]: [16, 20],
  [TempControlType.TempControlTypeCool]: [28, 31],
}
/**
 * Whether the thermostat would hardly ever start at this target, as most rooms are already warmer (for heating) or
 * cooler (for cooling).
 */
export function isUnusual(shown: number, type: ControlType, { isF }: Unit): boolean {
  const [from, to] = (unusual[type] ?? unusual.cool).map((celsius) => (isF ? changeToTemperatureF(celsius) : celsius))
  return shown >= from! && shown <= to!
}
