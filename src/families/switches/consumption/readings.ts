import { I18n } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import type { Figure } from '../../../ui/charts/Figures'
import { counterOf } from '../../../things/kits/meter/countsPower'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { HUB_METERING_PROTOCOL } from '../metering/HUB_METERING_PROTOCOL'
import {
  HOURLY_METERING_SWITCH_PROTOCOL,
  POWER_METERING_SWITCH_PROTOCOL,
} from '../metering/POWER_METERING_SWITCH_PROTOCOL'
import { type KwhHourRecord, sumHours } from './histories'

/** The device type that also reports reactive power, so that its power is called "real power". */
const withRealPower = 182
/** Converts hundredths of a unit into the unit itself. */
const inWhole = (hundredths: unknown): number | undefined => {
  const number = readNumber(hundredths)
  return number && number / 100
}

/** Writes a consumption with two decimals; "--" if it is unknown. */
export const writeConsumption = (value: unknown): string => readNumber(value)?.toFixed(2) ?? '--'

/** Writes a reading of this moment, rounded so that the figure doesn't flicker; "--" if it is unknown. */
export function writeLiveReading(value: unknown): string {
  const number = readNumber(value)
  if (!number) return number === 0 ? '0' : '--'
  const size = Math.abs(number)
  return number.toFixed(size >= 9.95 ? 0 : size >= 0.095 ? 1 : 2)
}

/** The state object of a device with one meter. */
export const oneMeterOf = (thing: Thing) => stateOf(thing, POWER_METERING_SWITCH_PROTOCOL, HUB_METERING_PROTOCOL)
export type LiveKey = 'power' | 'current' | 'voltage' | 'reactPower' | 'appPower'
/** The meter's power, current or the like at this moment; undefined while the device can't be reached. */
export const readLive = (thing: Thing, key: LiveKey): number | undefined =>
  isStateCurrent(thing) ? oneMeterOf(thing)?.[key] : undefined

/** For meters that report everything in hundredths. */
const describeLive = (key: LiveKey, unit: string) => (thing: Thing) =>
  `${writeLiveReading(inWhole(readLive(thing, key)))} ${unit}`
export const getPowerStr = describeLive('power', 'W')
export const getCurrentStr = describeLive('current', 'A')
export const getVoltageStr = describeLive('voltage', 'V')
const describeUse = (key: 'dayKwh' | 'monthKwh') => (thing: Thing) =>
  `${writeConsumption(inWhole(oneMeterOf(thing)?.[key]))} kWh`
export const getDayKwhStr = describeUse('dayKwh')
export const getMonthKwhStr = describeUse('monthKwh')
export const getYesterdayKwh = (_thing: Thing, allDayHourData: readonly KwhHourRecord[][]): string =>
  `${allDayHourData[1] ? sumHours(allDayHourData[1]).toFixed(2) : '--'} kWh`

/** Converts a text such as "12 W" into a figure. */
export function toFigure(label: string, text: string): Figure {
  const [value, unit] = text.split(' ')
  return { label, value: value!, unit }
}

/** Power, current and voltage of a device with one meter at this moment. */
export function getLiveFigures(thing: Thing): Figure[] {
  const power = I18n.t(thing.uiid === withRealPower ? 'REAL_POWER' : 'POWER')
  const [current, voltage] = [I18n.t('CURRENT'), I18n.t('VOLTAGE')]
  if (stateOf(thing, HOURLY_METERING_SWITCH_PROTOCOL))
    return [
      toFigure(power, getPowerStr(thing)),
      toFigure(current, getCurrentStr(thing)),
      toFigure(voltage, getVoltageStr(thing)),
    ]
  return [
    { label: power, value: writeLiveReading(readLive(thing, 'power')), unit: 'W' },
    { label: current, value: writeLiveReading(readLive(thing, 'current')), unit: 'A' },
    { label: voltage, value: writeLiveReading(readLive(thing, 'voltage')), unit: 'V' },
  ]
}

interface Channel {
  thing: Thing
  outlet?: number
  workMode?: number
}
/** The readings of one channel, or the sum of both for a motor. `isWhole` adds reactive and apparent power. */
export function getChannelFigures({ thing, outlet, workMode }: Channel, isWhole?: boolean): Figure[] {
  const counter = isStateCurrent(thing) ? counterOf(thing) : undefined
  const readSum = (name: string) => writeLiveReading(inWhole(counter?.sumMeter(name, outlet, workMode)))
  const voltage = writeLiveReading(inWhole(counter?.getReported(`voltage_0${outlet ?? 0}`)))
  const main = [
    { label: I18n.t('REAL_POWER'), value: readSum('actPow'), unit: 'W' },
    { label: I18n.t('CURRENT'), value: readSum('current'), unit: 'A' },
    { label: I18n.t('VOLTAGE'), value: voltage, unit: 'V' },
  ]
  if (!isWhole) return main
  return [
    ...main,
    { label: I18n.t('REACT_POWER'), value: readSum('reactPow'), unit: 'Var' },
    { label: I18n.t('APPARENT_POWER'), value: readSum('apparentPow'), unit: 'VA' },
  ]
}

/** Writes minutes as "2 h 5 min". */
export function getDayWorkTime(minutes: unknown): string {
  const all = Number(minutes ?? Number.NaN)
  if (!Number.isFinite(all)) return '--'
  return I18n.t('RUN_TIME', { hours: Math.floor(all / 60), minutes: Math.round(all % 60) })
}
