import type { DeviceFile } from '../createWorld'
import type { GroupPlan, Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

type Update = NonNullable<Behaviour['update']>

/** Writes kWh as meters do: `whole` hexadecimal digits, then the decimals. */
const writeEnergy = (kwh: number, whole: number, decimals: number): string => {
  const [before, after] = kwh.toFixed(decimals).split('.')
  return Number(before).toString(16).toUpperCase().padStart(whole, '0') + after
}
/** The consumption of the last days, the newest first, as one text. */
const writeDays = (count: number, today: number, whole: number, decimals: number): string =>
  Array.from({ length: count }, (_, back) => writeEnergy(today * getDayFactor(back), whole, decimals)).join('')
/** The factor by which an earlier day differs from today. */
const getDayFactor = (back: number): number => [1, 0.8, 1.1, 0.6, 0.9, 1.3, 0.7][back % 7]!

/** Daily consumption of each channel of a relay or meter. The last channel was never used. */
const ofChannels = [1.1, 2.25, 0.05, undefined]
/** Daily consumption of a meter with one channel. */
const ofOneMeter = 10.0507
/** The consumption of the last hours, the newest first, as one text. */
const writeHours = (days: number, whole: number): string => {
  const running = new Date().getHours() + 1
  const hours = Array.from({ length: running + 24 * days }, (_, back) => {
    const hour = (running - 1 - back + 24 * (days + 1)) % 24
    return writeEnergy(0.05 + (hour >= 7 && hour < 22 ? 0.2 * getDayFactor(hour) : 0), whole, 2)
  })
  return hours.join('')
}

/** A channel uses so many kWh in a minute. */
const perMinute = 0.02
/** Returns the kWh since the user has started to count them. */
function readCounter({ itemData }: SimThing, key: string): string {
  const end = key.slice('oneKwhData'.length)
  const { [`startTime${end}`]: from, [`endTime${end}`]: to } = itemData['params']
  const minutes = from ? (Date.parse(to || new Date().toISOString()) - Date.parse(from)) / 60_000 : 0
  return Math.max(0, minutes * perMinute).toFixed(2)
}

/** Returns the history that the app has asked for with this key. */
function readHistory(key: string, thing: SimThing): Params | undefined {
  const isLong = !(thing.itemData['denyFeatures'] as string[]).includes('FORMATE_KWH_DATA_BY_FOUR_CHARS')
  if (key === 'h186DaysKwh') return { h186DaysKwhData: writeDays(186, ofOneMeter, 2, 4) }
  if (key === 'hundredDaysKwh') return { hundredDaysKwhData: writeDays(100, 2.4, 2, 4) }
  if (key === 'getHoursKwh') return { hoursKwhData: writeHours(70, isLong ? 2 : 1) }
  if (key.startsWith('oneKwhData')) return { [key]: readCounter(thing, key) }
  if (!key.startsWith('kwhHistories_0')) return undefined
  const today = ofChannels[Number(key.at(-1))]
  return today === undefined ? {} : { [key]: writeDays(180, today, 2, 2) }
}
/** Cuts off the last character, so that a history is too short. */
const shorten = (data: Params): Params =>
  Object.fromEntries(Object.entries(data).map(([key, text]) => [key, String(text).slice(0, -1)]))

const isOn = ({ itemData }: SimThing): boolean =>
  Object.entries(itemData['params']).some(
    ([key, value]) => /^switch(_0\d)?$/.test(key) && (value === 'on' || value === true),
  )
/** A meter that a page shows reports its readings every so many ms. */
const reportEvery = 3000
/** A meter reports the new power so long after a channel was switched. */
const measureTime = 200
/** Until when the app shows each meter. */
const watched = new WeakMap<SimThing, number>()
/** Lets a meter report its readings again and again, while a page shows it. */
function reportOften(thing: SimThing, world: World, seconds: number): void {
  const until = Date.now() + seconds * 1000
  const isNew = !watched.has(thing)
  watched.set(thing, until)
  const reportAgain = () => {
    if (Date.now() > watched.get(thing)!) return void watched.delete(thing)
    world.behaviours.get(thing.itemData['extra'].uiid)?.tick?.(thing, world)
    world.clock.after(reportEvery, reportAgain)
  }
  if (isNew) world.clock.after(reportEvery / 3, reportAgain)
}

/** Returns the histories that the app asks a meter for (`get`). `act` handles the other commands. */
export const withMeter =
  (act: Update = (params) => params): Update =>
  (params, thing, world) => {
    if (params['uiActive']) reportOften(thing, world, params['uiActive'])
    const asked = Object.keys(params).filter((key) => params[key] === 'get')
    if (Object.keys(params).some((key) => key.startsWith('switch')))
      world.clock.after(measureTime, () => world.behaviours.get(thing.itemData['extra'].uiid)?.tick?.(thing, world))
    if (!asked.length) return act(params, thing, world)
    if (thing.fault === 'noTime') return { error: 100000190 }
    const config: Params = Object.assign({}, ...asked.map((key) => readHistory(key, thing)))
    return { config: thing.fault === 'short' ? shorten(config) : config }
  }

/** Changes a reading by a few percent. */
const vary = (value: number): number => value * (0.97 + Math.random() * 0.06)
const round = (value: number): number => Math.round(value * 100) / 100
/** Reports the present readings of a meter. With `unit` 100 they are in hundredths. */
const reportReadings =
  (unit = 1) =>
  (thing: SimThing, world: World): void => {
    const power = isOn(thing) ? vary(46) : 0
    const readings = {
      power,
      current: power / 230,
      voltage: vary(230),
      reactPower: power / 9,
      appPower: power * 1.01,
    }
    const entries = Object.entries(readings).map(([key, value]) => [
      key,
      unit === 1 ? round(value) : Math.round(value * unit),
    ])
    world.report(thing, Object.fromEntries(entries))
  }

/** The state in which a demo socket with a meter begins. */
const socket: Params = {
  switch: 'on',
  startup: 'off',
  pulse: 'off',
  pulseWidth: 500,
  power: 46.2,
  current: 0.2,
  voltage: 230.4,
}
/** Consumption and load that some demo meters report at first. */
const used = { dayKwh: 10.05, monthKwh: 198.4, reactPower: 5.1, appPower: 46.6, dayWorkTime: 385 }
/** The first readings of a meter that reports in hundredths of the unit. */
const inHundredths = { power: 4620, current: 20, voltage: 23040, dayKwh: 312, monthKwh: 6480, timeZone: 8 }
const createChannels = (size: number, on: number[] = []) =>
  Array.from({ length: size }, (_, outlet) => ({ outlet, switch: on.includes(outlet) ? 'on' : 'off' }))

/** Allowed ranges of a meter's limits. */
const threshold = {
  actPow: { min: 1000, max: 400_000 },
  voltage: { min: 8000, max: 26_500 },
  current: { min: 10, max: 1600 },
}
/** The same ranges, as devices behind a hub report them. */
const flatRanges = Object.fromEntries(
  Object.entries({ pUp: [1000, 230_000], pLow: [10, 230_000], v: [10, 30_000], c: [10, 1000] }).flatMap(
    ([name, [min, max]]) => [
      [`${name}RangeMin`, min],
      [`${name}RangeMax`, max],
    ],
  ),
)
/** Sets a meter back to zero on request. */
const withReset: Update = ({ resetPowerUsage, ...params }) =>
  resetPowerUsage ? { ...params, dayKwh: 0, monthKwh: 0 } : params

const behaviours: Behaviour[] = [
  // Sockets with a meter
  ...[5, 32, 182].map((uiid) => ({
    uiid,
    params: { ...socket, ...used },
    update: withMeter(),
    tick: reportReadings(),
  })),
  { uiid: 190, params: { ...socket, ...inHundredths }, update: withMeter(withReset), tick: reportReadings(100) },
  { uiid: 112, params: { switch: 'off', startup: 'off' } }, // wall switches with a radar: 112 to 114
  { uiid: 113, params: { switches: createChannels(2) } },
  { uiid: 114, params: { switches: createChannels(4) } },
  { uiid: 118, params: { addr: '118A2B3C' } }, // switch that takes commands from Bluetooth advertisements
  { uiid: 191, params: { switches: createChannels(1), addr: '191A2B3C' } },
  {
    uiid: 7020, // Zigbee switches with a meter: 7020 to 7022
    params: { ...used, switch: true, power: 46.2, current: 0.2, voltage: 230.4 },
    update: withMeter(),
    tick: reportReadings(),
  },
  { uiid: 7021, params: { ...used, switch_00: true, switch_01: false }, update: withMeter(), tick: reportReadings() },
  {
    uiid: 7022,
    params: { ...used, switch_00: true, switch_01: false, switch_02: false, power: 46.2, current: 0.2, voltage: 230.4 },
    update: withMeter(),
    tick: reportReadings(),
  },
]

const room = 'Utility room'
const hubId = '10009a0066'
const behindHub = { room, params: { parentid: hubId } }
const things: ThingPlan[] = [
  { name: 'Coffee machine', uiid: 5, room },
  { name: 'Dishwasher', uiid: 32, room, tags: { rate: 0.3 } },
  { name: 'Fridge', uiid: 182, room },
  { name: 'Dryer', uiid: 190, room, params: { threshold } },
  {
    name: 'Washing machine',
    uiid: 190,
    room,
    params: {
      threshold,
      overload_00: { maxAP: { en: 0, val: 230_000 }, minAP: { en: 0, val: 500 }, maxC: { en: 1, val: 1000 } },
    },
    denyFeatures: ['FORMATE_KWH_DATA_BY_FOUR_CHARS'],
  },
  { name: 'Iron', uiid: 190, room },
  {
    name: 'Pumps',
    uiid: 126,
    room,
    params: { workMode: 1, switches: createChannels(2, [0]) },
    tags: { qx_channel_name: ['Well', 'Fountain'] },
  },
  { name: 'Heat pump', uiid: 126, room, params: { workMode: 3, switches: createChannels(2, [0, 1]) } },
  { name: 'New relay', uiid: 126, room, params: { workMode: undefined, initSetting: 0 } },
  { name: 'Garage relay', uiid: 165, room, params: { workMode: 1 } },
  { name: 'Cloakroom light', uiid: 112, room },
  { name: 'Larder light', uiid: 112, room },
  { name: 'Corridor lights', uiid: 113, room },
  { name: 'Cellar lights', uiid: 114, room },
  { name: 'Balcony light', uiid: 118, room, online: false },
  { name: 'Porch hub', uiid: 191, room },
  { name: 'Shed light', uiid: 191, room, online: false },
  { name: 'Boiler', uiid: 7020, room, params: { ...behindHub.params, ...flatRanges } },
  { name: 'Greenhouse sockets', uiid: 7022, ...behindHub },
  { name: 'Roller shutter', uiid: 211, room, params: { workMode: 2, calibState: false, percentageControl: 40 } },
]
const groups: GroupPlan[] = [{ name: 'Small rooms', room, members: ['Cloakroom light', 'Larder light'] }]

/** Switches for the home "Showroom", which has one device of each type that the demo home has no place for. */
const showroom = {
  things: [
    { name: 'Switch with a wired switch', uiid: 141, room: 'Switches', params: { swMode: 2, relaySeparation: 0 } },
    { name: 'New relay, light', uiid: 165, room: 'Switches', params: { workMode: undefined, initSetting: 0 } },
  ],
}

/** Switches, sockets and relays, most of them with a meter. */
const file: DeviceFile = { behaviours, things, groups, showroom }

export default file
