import { I18n } from '../../../../core/texts/I18n'
import { readNumber } from '../../../../core/util/outside'
import { ERROR_SENSORTYPE, formatReading, getSign, temperatureSign } from '../../../../things/kits/readings/format'
import type { Reading } from '../../../../things/kits/readings/Readings'
import { isStateCurrent } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Thermostat } from './record'
import { toTarget, defaultTargets } from './units'

/** What a sensor measures now, in °C and percent; nothing while it is silent or broken. */
export function readSource(sensor: Thing | undefined): { temperature?: number; humidity?: number } {
  if (!sensor || !isStateCurrent(sensor)) return {}
  const { sensorType, roomAir } = sensor.protocol
  if (sensorType === ERROR_SENSORTYPE) return {}
  return { temperature: readNumber(roomAir?.temperature), humidity: readNumber(roomAir?.humidity) }
}

/** Where the ring starts while no target is set: the room's temperature, in °C. */
export function findStart({ trigger }: Thermostat): number | undefined {
  const { temperature } = readSource(ThingsStore.findDeviceEntityById(trigger))
  return temperature === undefined ? undefined : toTarget(temperature)
}
/** The target that is proposed for a new plan or scene. */
export const proposeTarget = (thermostat: Thermostat): number =>
  thermostat.manualTemplate ?? findStart(thermostat) ?? defaultTargets[thermostat.type]

/** The temperature and humidity that a sensor measures, as pages show them. */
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
