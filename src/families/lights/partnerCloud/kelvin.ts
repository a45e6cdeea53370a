import { clamp } from '../../../ui/sliders/steps'

type Range = readonly [warmest: number, coldest: number]

/** Converts a white from warm (0) to cold (100) into kelvin. */
export const toKelvin = (value: number, [warmest, coldest]: Range): number =>
  Math.round(warmest + (clamp(value, 0, 100) * (coldest - warmest)) / 100)
/** Converts kelvin into a white from warm (0) to cold (100). */
export const toTemperature = (kelvin: number, [warmest, coldest]: Range): number =>
  clamp(Math.round((100 * (kelvin - warmest)) / (coldest - warmest)), 0, 100)
