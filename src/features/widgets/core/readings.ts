import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { TimeUtil } from '../../../core/util/TimeUtil'
import type { WidgetStatusInfo } from '../../../native/widgets'

/** What a device has reported under one of its own keys. */
export type Reported = (key: string) => any

const noReading = '--'
const isReading = (value: unknown): value is number | string =>
  value !== undefined && value !== null && value !== '' && Number.isFinite(Number(value))

/** Two with a switch: one doesn't say what it measures, the other is silent about its unit while that is Celsius. */
const uiids = { thermoSwitch: 15, probeSwitch: 181 }
const bothReadings = 3

function readAir(uiid: number, reported: Reported): Partial<WidgetStatusInfo> {
  /** Those with a switch name their readings so; sensors speak in hundredths. */
  const isSensor = ['currentTemperature', 'currentHumidity'].every((key) => reported(key) === undefined)
  const read = (value: unknown) => {
    if (!isReading(value)) return noReading
    return isSensor ? TemperatureUtil.getInt16Result(value) : value
  }
  const tempUnit = reported('tempUnit')
  const currentTemperature = read(reported(isSensor ? 'temperature' : 'currentTemperature'))
  return {
    currentTemperature,
    currentTemperatureF:
      currentTemperature === noReading ? noReading : TemperatureUtil.changeToTemperatureF(currentTemperature),
    currentHumidity: read(reported(isSensor ? 'humidity' : 'currentHumidity')),
    ...((uiid === uiids.probeSwitch || tempUnit !== undefined) && { unit: tempUnit ? 'f' : 'c' }),
    sensorError: reported('sensorType') === 'errorType',
    tempHumiType: uiid === uiids.thermoSwitch ? bothReadings : reported('tempHumiType'),
  }
}

/** Some devices tell a time in milliseconds, also as a text, others a date. */
const writeTime = (time: unknown): string =>
  TimeUtil.getTimeFromDate(Number(time) || (time as string | undefined)).wholeTime

/** What a status widget shows of a device's report. */
export function readStatus({ widgetType, uiid }: WidgetStatusInfo, reported: Reported): Partial<WidgetStatusInfo> {
  switch (widgetType) {
    case 'temperature_humidity':
      return readAir(uiid, reported)
    case 'human_sensor':
      return { motion: reported('motion'), lastTriggerTime: writeTime(reported('trigTime')) }
    case 'door_sensor':
      return { switch: reported('switch'), lastTriggerTime: writeTime(reported('actionTime')) }
    default:
      return {}
  }
}
