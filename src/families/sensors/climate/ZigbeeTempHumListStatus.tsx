import { observer } from 'mobx-react-lite'
import { DeviceOfflineLabel } from '../../../things/cards/parts'
import { formatReading, getInt16Result, isFahrenheit, temperatureSign } from '../../../things/kits/readings/format'
import { type Reading, ReadingLine } from '../../../things/kits/readings/Readings'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ZIGBEE_TEMP_HUMIDITY_PROTOCOL } from './protocol'

/** Both readings of a sensor, as lists and pages show them. */
export function getSensorReadings(thing: Thing): Reading[] {
  const { temperature = '', humidity = '' } = stateOf(thing, ZIGBEE_TEMP_HUMIDITY_PROTOCOL) ?? {}
  const inF = isFahrenheit(thing)
  return [
    {
      quantity: 'temperature',
      value: inF ? formatReading(getInt16Result(temperature), 'temperature', true) : getInt16Result(temperature),
      unit: temperatureSign(inF),
    },
    { quantity: 'humidity', value: getInt16Result(humidity), unit: '％' },
  ]
}

/** In place of on and off, which a sensor doesn't have. */
export const ZigbeeTempHumListStatus = observer(({ thing }: { thing: Thing }) =>
  thing.online ? <ReadingLine readings={getSensorReadings(thing)} /> : <DeviceOfflineLabel />,
)
