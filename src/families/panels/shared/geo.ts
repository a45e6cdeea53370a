import { isPlace, type Position } from '../../../connectivity/region/location'
import { toText } from '../../../core/util/outside'

/** Reads latitude and longitude as panels write them; undefined for a panel without a place. */
export function readGeo(geo: unknown): Position | undefined {
  const [latitude = NaN, longitude = NaN] = toText(geo).split(',').map(Number.parseFloat)
  const position = { latitude, longitude }
  return Number.isFinite(latitude) && Number.isFinite(longitude) && isPlace(position) ? position : undefined
}
export const writeGeo = ({ latitude, longitude }: Position): string => `${latitude},${longitude}`
