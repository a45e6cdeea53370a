import { I18n } from '../../../../core/texts/I18n'
import { readNumber } from '../../../../core/util/outside'
import { ERROR_SENSORTYPE, formatReading, getSign, temperatureSign } from '../../../../things/kits/readings/format'
import type { Reading } from '../../../../things/kits/readings/Readings'
import { isHeard } from '../../../../things/model/hearing'
import type { Thing } from '../../../../things/model/Thing'

/** What a sensor measures now, in °C and percent; nothing of one that nobody hears, or that is broken. */
export function readSource(sensor: Thing | undefined): { temperature?: number; humidity?: number } {
  if (!sensor || !isHeard(sensor)) return {}
  const { sensorType, roomAir } = sensor.protocol
  if (sensorType === ERROR_SENSORTYPE) return {}
  return { temperature: readNumber(roomAir?.temperature), humidity: readNumber(roomAir?.humidity) }
}

export function describeSource(sensor: Thing | undefined, isF: boolean): [temperature: Reading, humidity: Reading] {
  const { temperature, humidity } = readSource(sensor)
  return [
    {
      quantity: 'temperature',
      name: I18n.t('Temperature'),
      value: formatReading(temperature, 'temperature', isF),
      unit: temperatureSign(isF),
    },
    {
      quantity: 'humidity',
      name: I18n.t('Humidity'),
      value: formatReading(humidity, 'humidity'),
      unit: getSign('humidity', isF),
    },
  ]
}
