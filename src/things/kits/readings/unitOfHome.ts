import { computed } from 'mobx'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import type { Params } from '../../templates/template'
import { isFahrenheit, temperatureSign } from './format'

/** Whether the user can choose the unit of a device. */
const hasChoice = ({ protocol }: Thing): boolean => {
  const { unit, tempUnit, tempScale } = (protocol ?? {}) as Params
  return (unit ?? tempUnit ?? tempScale) !== undefined
}

/** The unit of most of the home's thermometers; nothing while there is none. */
const unitOfHome = computed(() => {
  const choosing = ThingsStore.getDevices().filter(hasChoice)
  return choosing.length ? temperatureSign(choosing.filter(isFahrenheit).length * 2 > choosing.length) : undefined
})

/** Converts a temperature into the unit of most of the home's thermometers, so that readings side by side have the same. */
export function inUnitOfHome<T extends { value?: string; unit: string }>(reading: T): T {
  const unit = unitOfHome.get()
  const shown = Number(reading.value || undefined)
  if (!unit || !['℃', '℉'].includes(reading.unit) || reading.unit === unit) return reading
  if (Number.isNaN(shown)) return { ...reading, unit }
  const value =
    unit === '℉' ? TemperatureUtil.changeToTemperatureF(shown) : TemperatureUtil.fahrenheitToCelsius(shown).toFixed(1)
  return { ...reading, value, unit }
}
