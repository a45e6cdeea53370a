import { readNumber } from '../../../core/util/outside'
import { inUnitOfHome } from '../../../things/kits/readings/unitOfHome'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { parseDeviceTempAndHumiData } from '../core/facts'
import { smartCenterStore } from '../core/smartCenterStore'

/** A temperature or humidity, ready to be shown. */
export interface HomeReading {
  /** The device that measures it; undefined if the home has none. */
  thing?: Thing
  value?: string
  unit: string
}

/** The readings that the tab shows: their names in the home's record and in the data of devices. */
export const sources = { temp: 'temperature', humi: 'humidity' } as const
export type Source = keyof typeof sources

/** A device's present reading, in the home's unit. */
export function readInUnitOfHome(thing: Thing | undefined, source: Source): HomeReading {
  const data = thing && parseDeviceTempAndHumiData(thing, smartCenterStore.climateTypes)
  const unit = data?.[`${sources[source]}Unit`] ?? (source === 'temp' ? '℃' : '%')
  const value = data?.[sources[source]]
  // rounded, as only some devices measure tenths of a percent
  const humidity = source === 'humi' ? readNumber(value) : undefined
  return inUnitOfHome({
    ...(data && { thing, value: humidity === undefined ? value : String(Math.round(humidity)) }),
    unit,
  })
}

/** The reading for the home: that of the chosen device, or else of the first one that is online. */
function readHome(source: Source): HomeReading {
  const { tempAndHumiSources: all, home } = smartCenterStore
  const id = home.sensor[source]
  const chosen = id ? ThingsStore.findDeviceEntityById(id) : undefined
  const measuring = all.filter((thing) => readInUnitOfHome(thing, source).value)
  return readInUnitOfHome(chosen ?? measuring.find(isStateCurrent) ?? measuring[0] ?? all[0], source)
}
export const getHomeReadings = (): Record<Source, HomeReading> => ({ temp: readHome('temp'), humi: readHome('humi') })
