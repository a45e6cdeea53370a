import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { TimeUtil } from '../../../core/util/TimeUtil'
import type { WidgetStatusInfo } from '../../../native/widgets'

/** What is kept of a device on status widgets. */
export interface StatusRecord extends WidgetStatusInfo {
  /** How many of the device's units make one degree or one percent: 100 for hundredths. Missing in older records. */
  parts?: number
}
/** What a device has reported under one of its own keys. */
export type Reported = (key: string) => any

const noReading = '--'
const isReading = (value: unknown): value is number | string =>
  value !== undefined && value !== null && value !== '' && Number.isFinite(Number(value))

/** Device types with a switch: one doesn't report what it measures, the other no unit while that is Celsius. */
const uiids = { thermoSwitch: 15, probeSwitch: 181 }
/** The `tempHumiType` of devices that measure both temperature and humidity. */
const bothReadings = 3

/** Reads temperature and humidity. */
function readAir({ uiid, parts }: StatusRecord, reported: Reported): Partial<WidgetStatusInfo> {
  /** Devices with a switch report under these names, plain sensors don't. */
  const isSensor = ['currentTemperature', 'currentHumidity'].every((key) => reported(key) === undefined)
  const size = parts ?? (isSensor ? 100 : 1)
  const read = (value: unknown) => {
    if (!isReading(value)) return noReading
    return size === 1 ? value : TemperatureUtil.getInt16Result((Number(value) * 100) / size)
  }
  const tempUnit = reported('tempUnit')
  const ownTemperature = read(reported(isSensor ? 'temperature' : 'currentTemperature'))
  /** Thermostats report in the unit that they show. */
  const isF = reported('tempScale') === 'f'
  const currentTemperature =
    isF && ownTemperature !== noReading ? TemperatureUtil.fahrenheitToCelsius(Number(ownTemperature)) : ownTemperature
  return {
    currentTemperature,
    currentTemperatureF:
      currentTemperature === noReading ? noReading : TemperatureUtil.changeToTemperatureF(currentTemperature),
    currentHumidity: read(reported(isSensor ? 'humidity' : 'currentHumidity')),
    ...((uiid === uiids.probeSwitch || tempUnit !== undefined || isF) && { unit: tempUnit || isF ? 'f' : 'c' }),
    sensorError: reported('sensorType') === 'errorType',
    tempHumiType: uiid === uiids.thermoSwitch ? bothReadings : reported('tempHumiType'),
  }
}

const writeTime = (time: unknown): string => TimeUtil.getTimeFromDate(time).wholeTime

/** What a status widget shows of a device's report. */
export function readStatus(record: StatusRecord, reported: Reported): Partial<WidgetStatusInfo> {
  switch (record.widgetType) {
    case 'temperature_humidity':
      return readAir(record, reported)
    case 'human_sensor':
      return { motion: reported('motion'), lastTriggerTime: writeTime(reported('trigTime')) }
    case 'door_sensor':
      // door sensors behind a hub report `lock` in place of `switch`
      return {
        switch:
          reported('switch') ?? (isReading(reported('lock')) ? (Number(reported('lock')) ? 'on' : 'off') : undefined),
        lastTriggerTime: writeTime(reported('actionTime') ?? reported('trigTime')),
      }
    default:
      return {}
  }
}
