import { findScheduledTarget, getHeater, heat } from '../devices/heating'
import { type CloudFile, ok, refuse } from '../http/Api'

const minute = 60_000
const hour = 60 * minute

/** How many values a history has. */
const valueCounts: Record<string, number> = { hourly: 24, daily: 31, monthly: 6 }
/** Invents the readings of a time: warm by day, cooler at night. */
const inventReadings = (time: number) => {
  const isDay = new Date(time).getHours() > 6 && new Date(time).getHours() < 22
  const wave = Math.sin(time / hour / 3)
  return {
    targetTemperature: isDay ? 21 : 17,
    temperature: Math.round((isDay ? 20.6 : 17.8) * 10 + wave * 6) / 10,
    gasUsage: Math.max(0, Math.round((isDay ? 45 : 10) + wave * 40)),
  }
}
type Key = keyof ReturnType<typeof inventReadings>
/** Invents a thermostat's history of this type, with gaps. */
function describeUsage(type: string, time: number) {
  const step = { hourly: hour, daily: 24 * hour, monthly: 30.4 * 24 * hour }[type] ?? hour
  const list = (key: Key) =>
    Array.from({ length: valueCounts[type] ?? 24 }, (_, place) => {
      if (place % 13 === 5) return null
      const value = inventReadings(time - place * step)[key]
      return type === 'hourly' ? value : { avg: value }
    })
  const keys: Key[] = ['temperature', 'targetTemperature', 'gasUsage']
  return Object.fromEntries(keys.map((key) => [key, { [type]: list(key) }]))
}
const toTwoDigits = (value: number) => String(value).padStart(2, '0')
/** Invents readings for each hour of two days. */
const listHours = (time: number) =>
  Array.from({ length: 48 }, (_, place) => {
    const at = time - (47 - place) * hour
    const date = new Date(at)
    const day = `${date.getFullYear()}/${toTwoDigits(date.getMonth() + 1)}/${toTwoDigits(date.getDate())}`
    return { date: day, time: `${toTwoDigits(date.getHours())}:00`, ...inventReadings(at) }
  })

/** Serves the histories of thermostats, which follow their schedules by the simulator's clock. */
const heating: CloudFile = (api) => {
  const { world } = api
  // Returns a thermostat’s temperatures and gas consumption over time.
  api.on('GET', 'DEVICE_USAGE', ({ account, fields: { deviceid, format, dateType } }) => {
    const thing = world.findThing(deviceid)
    if (!thing || !world.mayUse(account, thing)) return refuse(405)
    return ok(format === 'origin' ? { hourlyData: listHours(Date.now()) } : describeUsage(dateType, Date.now()))
  })
  world.clock.every(minute, () => {
    for (const thing of world.things) {
      const heater = getHeater(thing)
      const { params } = thing.itemData
      if (!heater?.followsProgram(params)) continue
      const target = findScheduledTarget(heater, params, world.clock.now())
      if (target === undefined || target === heater.getTarget(params)) continue
      world.report(thing, heater.toTarget(target))
      heat(thing, world)
    }
  })
}

export default heating
