import { I18n, type TextKey, writeNumber } from '../../core/texts/I18n'
import { readNumber } from '../../core/util/outside'
import type { Params } from '../templates/template'
import { orNothing, readParams } from './records'

/** The text for a value that changed alone, and a shorter one for a list of several. */
type Forms = readonly [alone: TextKey, among?: TextKey]

const words: Record<string, Record<string, Forms>> = {
  power: { on: ['ON'], off: ['OFF'] },
  mode: {
    auto: ['MIDEA_AIR_SET_MODE_AUTO'],
    cool: ['MIDEA_AIR_SET_MODE_COOL'],
    heat: ['MIDEA_AIR_SET_MODE_HEAT'],
    dry: ['MIDEA_AIR_SET_MODE_DRY'],
    fan: ['MIDEA_AIR_SET_MODE_FAN'],
  },
  wind_swing_ud: { on: ['MIDEA_AIR_OPEN_V_SWING'], off: ['MIDEA_AIR_CLOSE_V_SWING'] },
  wind_swing_lr: { on: ['MIDEA_AIR_OPEN_H_SWING'], off: ['MIDEA_AIR_CLOSE_H_SWING'] },
}
const automaticSpeed = 102
const numbers: Record<string, (value: number) => Forms> = {
  temperature: () => ['MIDEA_AIR_SET_TEMP', 'MIDEA_AIR_SET_TEMP_SHORT'],
  wind_speed: (value) =>
    value === automaticSpeed
      ? ['MIDEA_AIR_SET_SPEED_AUTO', 'MIDEA_AIR_SET_SPEED_AUTO_SHORT']
      : ['MIDEA_AIR_SET_SPEED', 'MIDEA_AIR_SET_SPEED_SHORT'],
}
const order = ['power', 'temperature', 'mode', 'wind_speed', 'wind_swing_ud', 'wind_swing_lr']

/** The text for a changed value; empty if there is none. */
function describeValue(key: string, value: unknown, isAlone: boolean): string {
  const number = readNumber(value)
  const forms = number === undefined ? words[key]?.[String(value)] : numbers[key]?.(number)
  if (!forms) return ''
  const [alone, among = alone] = forms
  return I18n.t(isAlone ? alone : among).replace('%d', writeNumber(String(value)))
}

/** The temperature with its tenths, which the device reports separately: 5 or 0.5, depending on the firmware. */
function getTemperature({ temperature, small_temperature: rest }: Params): number {
  const small = Number(rest) || 0
  return Number((Number(temperature) + (small >= 1 ? small / 10 : small)).toFixed(2))
}

/** Describes a record in the history of an air conditioner. */
export const getMideaAirConditionActionStr = (record: Params): string =>
  orNothing(() => {
    const params = readParams(record)
    const keys = Object.keys(params)
    if (keys.length === 1) return describeValue(keys[0]!, params[keys[0]!], true)
    const whole = { ...params, ...('temperature' in params && { temperature: getTemperature(params) }) } as Params
    if (keys.length === 2 && 'temperature' in params && 'small_temperature' in params)
      return describeValue('temperature', whole['temperature'], true)
    const texts = order.filter((key) => whole[key]).map((key) => describeValue(key, whole[key], false))
    return texts.includes('') ? '' : texts.join('; ')
  })
