import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getSign, type Quantity, toShown, toTenths } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'

/** What probes can measure, from the lowest to the highest value: by the reading, and by the type of the probe. */
type Ranges = Record<string, Record<string, readonly [number, number]>>
const defaultRanges: Record<Quantity, readonly [number, number]> = { temperature: [-55, 125], humidity: [0, 100] }

/** Why a limit can't be used: it lies beyond what the probe can measure. Limits are in the shown unit. */
export function findRangeFault(
  { protocol }: Thing,
  quantity: Quantity,
  limits: readonly (number | '' | undefined)[],
  isFahrenheit: boolean,
): string | undefined {
  const { dataSource } = protocol.constructor as unknown as { dataSource?: Ranges }
  const key = quantity === 'humidity' ? 'currentHumidity' : 'currentTemperature'
  const range = dataSource?.[key]?.[protocol.sensorType ?? ''] ?? defaultRanges[quantity]
  const toShownUnit = (end: number) => (quantity === 'temperature' ? toTenths(toShown(end, isFahrenheit)) : end)
  const [min, max] = [toShownUnit(range[0]), toShownUnit(range[1])]
  if (limits.every((limit) => typeof limit !== 'number' || (limit >= min && limit <= max))) return undefined
  return I18n.t('READING_RANGE', { from: min, to: writeReading(max, getSign(quantity, isFahrenheit)) })
}
