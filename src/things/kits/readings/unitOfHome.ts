import { computed } from 'mobx'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import type { Params } from '../../templates/template'
import { isFahrenheit, temperatureSign } from './format'

/** Those that can't show anything but Celsius say nothing of what the user reads. */
const hasChoice = ({ protocol }: Thing): boolean => {
  const { unit, tempUnit, tempScale } = (protocol ?? {}) as Params
  return (unit ?? tempUnit ?? tempScale) !== undefined
}

/** What most of the home's thermometers show; nothing while there is none. */
const unitOfHome = computed(() => {
  const choosing = ThingsStore.getDevices().filter(hasChoice)
  return choosing.length ? temperatureSign(choosing.filter(isFahrenheit).length * 2 > choosing.length) : undefined
})

/** For readings side by side: each device has a unit of its own, but nobody compares ℃ with ℉. */
export function inUnitOfHome<T extends { value?: string; unit: string }>(reading: T): T {
  const unit = unitOfHome.get()
  const shown = Number(reading.value || undefined)
  if (!unit || !['℃', '℉'].includes(reading.unit) || reading.unit === unit) return reading
  if (Number.isNaN(shown)) return { ...reading, unit }
  const value =
    unit === '℉' ? TemperatureUtil.changeToTemperatureF(shown) : TemperatureUtil.fahrenheitToCelsius(shown).toFixed(1)
  return { ...reading, value, unit }
}
