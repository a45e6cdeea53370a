import { observer } from 'mobx-react-lite'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { DeviceOfflineLabel } from '../../../things/cards/parts'
import { hasReading, isFahrenheit, temperatureSign } from '../../../things/kits/readings/format'
import { type Reading, ReadingLine } from '../../../things/kits/readings/Readings'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ZIGBEE_TEMP_HUMIDITY_PROTOCOL } from './protocol'

/** Writes a reading in hundredths as "21.5", or as "--" if there is none. */
function showHundredths(raw: unknown, inF = false): string {
  if (!hasReading(raw)) return '--'
  const celsius = TemperatureUtil.getInt16Result(raw)
  return inF ? TemperatureUtil.changeToTemperatureF(celsius) : celsius
}
/** The word for the sensor's judgement, such as "cold": 1 is the first word, 2 the second. */
const getMark = (words: readonly [TextKey, TextKey], state: unknown): string | undefined => {
  const word = words[Number(state) - 1]
  return word && I18n.t(word)
}

/** Temperature and humidity of a sensor, formatted for lists and pages. */
export function getSensorReadings(thing: Thing): [temperature: Reading, humidity: Reading] {
  const protocol = stateOf(thing, ZIGBEE_TEMP_HUMIDITY_PROTOCOL)
  const inF = isFahrenheit(thing)
  return [
    {
      quantity: 'temperature',
      value: showHundredths(protocol?.temperature, inF),
      unit: temperatureSign(inF),
      mark: getMark(['READING_COLD', 'READING_HOT'], protocol?.tempComfortStatus),
    },
    {
      quantity: 'humidity',
      value: showHundredths(protocol?.humidity),
      unit: '%',
      mark: getMark(['READING_DRY', 'READING_DAMP'], protocol?.humiComfortStatus),
    },
  ]
}

/** The readings of a sensor in lists, in place of "On" and "Off". */
export const ZigbeeTempHumListStatus = observer(({ thing }: { thing: Thing }) =>
  isStateCurrent(thing) ? <ReadingLine readings={getSensorReadings(thing)} /> : <DeviceOfflineLabel thing={thing} />,
)
