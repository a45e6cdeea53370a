import type { ExpressionTerm } from '../../src/things/scenes/sceneContract'
import type { Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'

// Reads temperature, humidity and the like from any device type, and writes them.

type Quantity = 'temperature' | 'humidity'
/** Types of switches with a sensor. */
const switches = [15, 181]
/** Types of sensors, which report hundredths. The switches report plain numbers. */
const sensors = [1770, 1771, 7001, 7014]
const getUiid = ({ itemData }: SimThing): number => itemData['extra']?.uiid
/** Whether a device measures the temperature or humidity of its room. */
export const isClimateDevice = (thing: SimThing): boolean => [...switches, ...sensors].includes(getUiid(thing))
const isSensor = (thing: SimThing): boolean => sensors.includes(getUiid(thing))

/** Returns the param with which a device reports a reading. */
const getKey = (thing: SimThing, quantity: Quantity): string =>
  isSensor(thing) ? quantity : quantity === 'temperature' ? 'currentTemperature' : 'currentHumidity'

/** Returns the temperature in °C or the humidity in percent that a device reports; NaN without one. */
export function readReading(thing: SimThing, quantity: Quantity, params: Params = thing.itemData['params']): number {
  const value = params[getKey(thing, quantity)]
  return isSensor(thing) ? Number.parseFloat(value) / 100 : typeof value === 'number' ? value : NaN
}
/** Returns what a device reports with these readings in its room. A probe that lacks one of them doesn't report it. */
export function toReport(thing: SimThing, room: Partial<Record<Quantity, number>>): Params {
  const known = Object.entries(room).filter(([quantity]) => !Number.isNaN(readReading(thing, quantity as Quantity)))
  return Object.fromEntries(
    known.map(([quantity, value]) => [
      getKey(thing, quantity as Quantity),
      isSensor(thing) ? Math.round(value! * 100) : value,
    ]),
  )
}

/** The params in which conditions compare a device with another one (`reference`). */
const differences = [
  { key: 'diff_temperature', reference: 'diffTemperatureDevice', quantity: 'temperature' },
  { key: 'diff_humidity', reference: 'diffHumidityDevice', quantity: 'humidity' },
] as const
/** Returns 1 below the comfortable range, 2 above it, and 0 within it. */
const getComfort = (value: number, low: number, high: number): number => (value < low ? 1 : value > high ? 2 : 0)
/** Returns what a condition demands for this key, such as the device to compare with. */
const getReference = (terms: readonly ExpressionTerm[], key: string) => terms.find((term) => term.key === key)?.value

/**
 * Returns a device's state as the conditions of scenes describe it: with whole degrees, and the difference from another device.
 */
export function describeForScenes(
  world: World,
  thing: SimThing,
  params: Params,
  terms: readonly ExpressionTerm[],
): Params {
  if (!isClimateDevice(thing)) return params
  const seen = { ...params }
  if (isSensor(thing)) {
    const temperature = readReading(thing, 'temperature', params)
    const humidity = readReading(thing, 'humidity', params)
    const status = {
      tempComfortStatus: getComfort(temperature, 19, 27),
      humiComfortStatus: getComfort(humidity, 40, 70),
    }
    Object.assign(seen, { temperature, humidity }, status)
  }
  for (const { key, reference, quantity } of differences) {
    const other = world.findThing(getReference(terms, reference))
    if (!other) continue
    seen[key] = readReading(thing, quantity, params) - readReading(other, quantity)
    seen[reference] = other.itemData['deviceid']
  }
  return seen
}

/** Whether a change may make a condition about this device true. A difference changes with either of its devices. */
export function isRelevant(
  terms: readonly ExpressionTerm[],
  thing: SimThing,
  { thing: changed, params }: Change,
): boolean {
  const isNews = (quantity: Quantity) => getKey(changed, quantity) in params
  const isDifference = differences.some(
    ({ key, reference, quantity }) =>
      terms.some((term) => term.key === key) &&
      isNews(quantity) &&
      (changed === thing || getReference(terms, reference) === changed.itemData['deviceid']),
  )
  if (isDifference) return true
  if (changed !== thing) return false
  const pressed = terms.find(({ key }) => key.startsWith('rfTrig'))
  if (pressed) return pressed.key in params // another remote's press is no news of this one
  return terms.some(({ key }) => {
    if (key === 'tempComfortStatus') return isNews('temperature')
    if (key === 'humiComfortStatus') return isNews('humidity')
    return key.split(/[.[]/)[0]! in params
  })
}
