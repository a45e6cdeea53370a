import { readNumber } from '../../../core/util/outside'
import type { Air } from '../../protocol/abilities'

/** `write` turns what the device reports into degrees Celsius and percent. */
export function readAir(temperature: unknown, humidity: unknown, write: (value: unknown) => string = String): Air {
  return {
    ...(readNumber(temperature) !== undefined && { temperature: write(temperature) }),
    ...(readNumber(humidity) !== undefined && { humidity: write(humidity) }),
  }
}
