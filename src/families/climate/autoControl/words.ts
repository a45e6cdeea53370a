import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getSign, keepOrder, toShown, toTenths } from '../../../things/kits/readings/format'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import type { Action } from './AutoMode'
import { getHigh, getLow, readLimits } from './limits'

type Places = readonly (readonly [place: string, text: string])[]
/** Fills each place of a text once, in this order. */
export const replacePlaceHolder = (text: string, places: Places): string =>
  places.reduce((all, [place, filling]) => all.replace(place, () => filling), text)

/** "On when temperature is above 30℃"; nothing without such a limit. */
export function _effectDes({ deviceType, targets }: Action, side: 'high' | 'low', isFahrenheit: boolean): string {
  const getLimit = side === 'high' ? getHigh : getLow
  const target = readLimits(targets).find((one) => getLimit(one) !== undefined)
  if (!target) return ''
  const isHumidity = deviceType === 'humidity'
  const limit = Number(getLimit(target))
  const value = isHumidity ? limit : toTenths(toShown(limit, isFahrenheit))
  const words: Record<string, TextKey> = {
    '%condition': isHumidity ? 'AUTO_CTL_HUMIDITY' : 'AUTO_CTL_TEMP',
    '%operator': side === 'high' ? 'AUTO_CTL_OVER' : 'AUTO_CTL_BELOW',
    '%effect': target.reaction.switch === 'on' ? 'AUTO_CTL_ON' : 'AUTO_CTL_OFF',
  }
  const places = Object.entries(words).map(([place, key]) => [place, I18n.t(key)] as const)
  return replacePlaceHolder(I18n.t('AUTO_CTL_REPLACE'), [
    ...places,
    ['%value', writeReading(value, getSign(deviceType, isFahrenheit))],
  ])
}

/** Days of the week, 0 is Sunday. */
export const describeDays = (days: readonly number[]): string => createWeeksStr(days.map((day) => day + 1))

/** A time that ends before it begins ends on the next day. */
export const describeSpan = (from: string, to: string): string =>
  `${keepOrder(from)} – ${from >= to ? I18n.t('SCENE_NEXT_DAY', { time: to }) : keepOrder(to)}`
