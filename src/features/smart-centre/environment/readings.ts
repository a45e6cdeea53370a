import { readNumber } from '../../../core/util/outside'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { parseDeviceTempAndHumiData } from '../core/facts'
import { smartCenterStore } from '../core/smartCenterStore'

export interface HomeReading {
  /** Where it comes from; nothing while no device of the home measures this. */
  thing?: Thing
  value?: string
  unit: string
}

export const sources = { temp: 'temperature', humi: 'humidity' } as const
export type Source = keyof typeof sources

/** Of a device, whatever it measures at this moment. */
export function readSource(thing: Thing | undefined, source: Source): HomeReading {
  const data = thing && parseDeviceTempAndHumiData(thing, smartCenterStore.climateTypes)
  const unit = data?.[`${sources[source]}Unit`] ?? (source === 'temp' ? '℃' : '%')
  const value = data?.[sources[source]]
  // side by side, devices that count tenths of a percent would say more than the others
  const humidity = source === 'humi' ? readNumber(value) : undefined
  return { ...(data && { thing, value: humidity === undefined ? value : String(Math.round(humidity)) }), unit }
}

/** By the chosen device; without a choice, or once that has left the home, by the first one that has a reading. */
function readHome(source: Source): HomeReading {
  const { tempAndHumiSources: all, home } = smartCenterStore
  const id = home.sensor[source]
  const chosen = id ? ThingsStore.findDeviceEntityById(id) : undefined
  return readSource(chosen ?? all.find((thing) => readSource(thing, source).value) ?? all[0], source)
}
export const getHomeReadings = (): Record<Source, HomeReading> => ({ temp: readHome('temp'), humi: readHome('humi') })

/** For readings side by side: each device has a unit of its own, and the home has that of the one that speaks for it. */
export function readInUnitOfHome(thing: Thing, source: Source): HomeReading {
  const reading = readSource(thing, source)
  const { unit } = readHome(source)
  const celsius = thing.protocol.roomAir?.temperature
  if (unit === reading.unit || !reading.value || !celsius) return reading
  return { thing, value: unit === '℉' ? TemperatureUtil.changeToTemperatureF(celsius) : celsius, unit }
}
