import { clamp } from '../../../ui/sliders/steps'

type Range = readonly [warmest: number, coldest: number]

/** White from warm (0) to cold (100), as pallets have it, and the colour temperature that lamps are told. */
export const toKelvin = (value: number, [warmest, coldest]: Range): number =>
  Math.round(warmest + (clamp(value, 0, 100) * (coldest - warmest)) / 100)
export const toTemperature = (kelvin: number, [warmest, coldest]: Range): number =>
  clamp(Math.round((100 * (kelvin - warmest)) / (coldest - warmest)), 0, 100)
