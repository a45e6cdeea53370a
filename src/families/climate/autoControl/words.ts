import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getSign, keepOrder, toShown, toTenths } from '../../../things/kits/readings/format'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import type { Action } from './AutoMode'
import { getHigh, getLow, readLimits } from './limits'

/** Describes one limit of a rule, such as "Temperature above 30 ℃: turns on"; empty if the rule lacks it. */
export function _effectDes({ deviceType, targets }: Action, side: 'high' | 'low', isFahrenheit: boolean): string {
  const getLimit = side === 'high' ? getHigh : getLow
  const target = readLimits(targets).find((one) => getLimit(one) !== undefined)
  if (!target) return ''
  const isHumidity = deviceType === 'humidity'
  const limit = getLimit(target)!
  const value = isHumidity ? limit : toTenths(toShown(limit, isFahrenheit))
  const reading = isHumidity ? 'HUMIDITY' : 'TEMP'
  const bound = side === 'high' ? 'ABOVE' : 'BELOW'
  const state = target.reaction.switch === 'on' ? 'ON' : 'OFF'
  return I18n.t(`AUTO_CTL_${reading}_${bound}_${state}`, {
    value: writeReading(value, getSign(deviceType, isFahrenheit)),
  })
}

/** Names days of the week; 0 is Sunday. */
export const describeDays = (days: readonly number[]): string => createWeeksStr(days.map((day) => day + 1))

/** Writes a span such as "08:00 – 17:00". One that ends before it begins gets the words "next day". */
export const describeSpan = (from: string, to: string): string =>
  `${keepOrder(from)} – ${from >= to ? I18n.t('SCENE_NEXT_DAY', { time: to }) : keepOrder(to)}`
