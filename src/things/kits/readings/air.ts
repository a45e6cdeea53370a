import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { readNumber } from '../../../core/util/outside'
import type { Air } from '../../protocol/abilities'

/** Reads a device's temperature and humidity. `parts`: 100 if it reports them in hundredths. */
export function readAir(temperature: unknown, humidity: unknown, parts = 1): Air {
  const write = (value: unknown) =>
    parts === 1 ? String(value) : TemperatureUtil.getInt16Result((Number(value) * 100) / parts)
  return {
    parts,
    ...(readNumber(temperature) !== undefined && { temperature: write(temperature) }),
    ...(readNumber(humidity) !== undefined && { humidity: write(humidity) }),
  }
}
