import { readNumber } from '../../../core/util/outside'
import { inUnitOfHome } from '../../../things/kits/readings/unitOfHome'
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

/** What a device measures at this moment. */
export function readInUnitOfHome(thing: Thing | undefined, source: Source): HomeReading {
  const data = thing && parseDeviceTempAndHumiData(thing, smartCenterStore.climateTypes)
  const unit = data?.[`${sources[source]}Unit`] ?? (source === 'temp' ? '℃' : '%')
  const value = data?.[sources[source]]
  // side by side, devices that count tenths of a percent would say more than the others
  const humidity = source === 'humi' ? readNumber(value) : undefined
  return inUnitOfHome({
    ...(data && { thing, value: humidity === undefined ? value : String(Math.round(humidity)) }),
    unit,
  })
}

/** By the chosen device; without a choice, or once that has left the home, by the first one that has a reading. */
function readHome(source: Source): HomeReading {
  const { tempAndHumiSources: all, home } = smartCenterStore
  const id = home.sensor[source]
  const chosen = id ? ThingsStore.findDeviceEntityById(id) : undefined
  return readInUnitOfHome(chosen ?? all.find((thing) => readInUnitOfHome(thing, source).value) ?? all[0], source)
}
export const getHomeReadings = (): Record<Source, HomeReading> => ({ temp: readHome('temp'), humi: readHome('humi') })
