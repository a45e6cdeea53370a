import { isClimateDevice, readReading, toReport } from '../devices/readings'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Account, Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { getMessageBook } from './messages'
import { getSettings } from './sharing'

const hour = 3_600_000
const minute = 60_000

/** Returns the minutes of the day and the weekday (0 is Sunday) in a time zone, given as hours east of UTC. */
export function getLocalTime(time: number, zone = 0) {
  const local = new Date(time + zone * hour)
  return { day: local.getUTCDay(), minutes: local.getUTCHours() * 60 + local.getUTCMinutes() }
}
const readMinutes = (text: string): number => {
  const [hours = 0, minutes = 0] = text.split(':').map(Number)
  return hours * 60 + minutes
}
/** Whether a period includes this time. A period that ends before it begins lasts until the next day. */
export function isInPeriod({ spanType, days, from, to }: Params, now: ReturnType<typeof getLocalTime>): boolean {
  if (spanType === 'any') return days.includes(now.day)
  const [start, end] = [readMinutes(from), readMinutes(to)]
  const yesterday = (now.day + 6) % 7
  if (start < end) return days.includes(now.day) && now.minutes >= start && now.minutes < end
  return (days.includes(now.day) && now.minutes >= start) || (days.includes(yesterday) && now.minutes < end)
}

/** The times of a week at which a feature is at work, in the cloud's form. */
type Periods = { enable: boolean; spanInfo: { timers: Params[] }; timeZone: number; dst: number }
/** The cloud's names for what can have periods: automatic control, its limits, and functions of thermostats. */
type Feature = 'autoControl' | 'effectivePeriod' | 'ATC' | 'energySaving'

/** What the cloud and the devices do by themselves with temperatures: periods, limits, notices. */
class Climate {
  /** Periods by device and feature. */
  private readonly periods = new Map<string, Periods>()
  /** The ids of the periods that are at work, by device. */
  private readonly running = new Map<SimThing, string>()
  /** Readings beyond a limit that a user was told about already. */
  private readonly beyond = new Set<string>()
  /** Whether the cloud has histories of readings. */
  hasHistory = true

  constructor(private readonly world: World) {
    world.listen((event, change: Change) => {
      if (event !== 'change' || !isClimateDevice(change.thing)) return
      if ('switch' in change.params && Object.keys(change.params).length === 1) return
      this.obeyLimits(change.thing)
      this.notifyUsers(change.thing)
    })
    world.clock.every(minute / 2, () => this.runPeriods())
  }

  getPeriods(deviceid: string, feature: Feature): Periods {
    const key = `${deviceid} ${feature}`
    if (!this.periods.has(key)) this.periods.set(key, { enable: false, spanInfo: { timers: [] }, timeZone: 0, dst: 0 })
    return this.periods.get(key)!
  }
  /** Stores the periods of a device. The first one also enables them. */
  setPeriods(fields: Params): Periods {
    const periods = this.getPeriods(fields['deviceid'], fields['feature'])
    const isFirst = !periods.spanInfo.timers.length
    Object.assign(periods, { spanInfo: fields['spanInfo'], timeZone: fields['timeZone'], dst: fields['dst'] })
    if (isFirst) periods.enable = true
    this.runPeriods()
    return periods
  }
  /** The period of this feature that holds now. */
  private findPeriod(thing: SimThing, feature: Feature): Params | undefined {
    const { enable, spanInfo, timeZone } = this.getPeriods(thing.itemData['deviceid'], feature)
    const now = getLocalTime(this.world.clock.now(), timeZone)
    const holds = (one: Params) => isInPeriod({ ...one, from: one['startAt'], to: one['endAt'] }, now)
    return enable ? spanInfo.timers.find(holds) : undefined
  }

  /** Gives devices the limits of a period that begins, and switches automatic control off when it ends. */
  private runPeriods(): void {
    for (const thing of this.world.things.filter(({ itemData }) => itemData['extra']?.uiid === 15)) {
      const period = this.findPeriod(thing, 'autoControl')
      if (period?.['tid'] === this.running.get(thing)) continue
      if (period) this.running.set(thing, period['tid'])
      else this.running.delete(thing)
      const end = { mainSwitch: 'off', deviceType: 'normal' }
      this.world.report(thing, period ? { ...period['startDo'], mainSwitch: 'on' } : end)
    }
  }

  /** Switches a device whose reading has passed one of its limits. */
  private obeyLimits(thing: SimThing): void {
    const { params, extra } = thing.itemData
    const actions = extra.uiid === 15 ? this.getActiveLimits(thing) : this.getActiveRules(params)
    for (const { deviceType, targets } of actions) {
      const reading = readReading(thing, deviceType)
      const passed = (targets as Params[]).find(
        ({ targetHigh, high = targetHigh, targetLow, low = targetLow }) => reading > high || reading < low,
      )
      const next = passed?.['reaction'].switch
      if (next && next !== params.switch) this.world.because(13, () => this.world.report(thing, { switch: next }))
    }
  }
  /** The limits of a temperature relay, if they apply now. */
  private getActiveLimits(thing: SimThing): Params[] {
    const { mainSwitch, deviceType } = thing.itemData['params']
    const { enable, spanInfo } = this.getPeriods(thing.itemData['deviceid'], 'effectivePeriod')
    const rests = enable && spanInfo.timers.length > 0 && !this.findPeriod(thing, 'effectivePeriod')
    return mainSwitch === 'on' && deviceType !== 'normal' && !rests ? [thing.itemData['params']] : []
  }
  /** The rules of other devices that apply now. */
  private getActiveRules({ autoControlEnabled, autoControl = [] }: Params): Params[] {
    const now = getLocalTime(this.world.clock.now())
    return autoControlEnabled
      ? autoControl.filter((one: Params) => one['enable'] !== false && isInPeriod(one['effTime'], now))
      : []
  }

  private notifyUsers(thing: SimThing): void {
    for (const account of this.world.accounts) if (this.world.mayUse(account, thing)) this.notifyUser(account, thing)
  }
  /** Sends a notice each time a reading passes a limit that the user has set. */
  private notifyUser(account: Account, thing: SimThing): void {
    const { deviceid, name, family } = thing.itemData
    const limits: Params = getSettings(account, thing)['tempHumiNotify'] ?? {}
    for (const [quantity, { enable, high, low }] of Object.entries(limits)) {
      const reading = readReading(thing, quantity as 'temperature')
      const isBeyond = Boolean(enable) && (reading > high || reading < low)
      const key = `${deviceid} ${quantity} ${account.apikey}`
      if (isBeyond && !this.beyond.has(key))
        getMessageBook(this.world).add(account, {
          messageType: 'alarm',
          title: name,
          text: `measures ${reading} ${quantity === 'temperature' ? '℃' : '%'}`,
          icon: 'deviceIcon',
          action: 'deviceDetail',
          deviceid,
          familyid: family.familyid,
        })
      if (isBeyond) this.beyond.add(key)
      else this.beyond.delete(key)
    }
  }
}

const roundToTenths = (value: number): number => Math.round(value * 10) / 10
/** Invents a reading for the time `at`: a daily wave around the present reading. */
const inventReading = (now: number, swing: number, at: number): number =>
  roundToTenths(
    now + swing * Math.sin(((new Date(at).getHours() - 9) / 24) * 2 * Math.PI) + Math.sin(at / hour / 5) * 0.6,
  )

/** Invents a history with gaps, in the cloud's form. */
function describeHistory(now: number, swing: number, time: number): Params {
  const hourly = Array.from({ length: 20 }, (_, place) =>
    place === 7 || place === 8 ? null : inventReading(now, swing, time - place * hour),
  )
  const extremes = (count: number, span: number) =>
    Array.from({ length: count }, (_, place) => {
      if (place % 9 === 5 || Number.isNaN(now)) return null
      const middle = now - Math.abs(Math.sin(place / span)) * swing * 4
      return { min: roundToTenths(middle - swing), max: roundToTenths(middle + swing) }
    })
  const midnight = new Date(time).setHours(0, 0, 0, 0)
  return {
    hourly,
    daily: extremes(31, 9),
    monthly: extremes(6, 2),
    last7Days: Array.from({ length: 168 }, (_, place) =>
      place > 40 && place < 46 ? null : inventReading(now, swing, midnight - (place + 1) * hour),
    ),
  }
}
const toTwoDigits = (value: number) => String(value).padStart(2, '0')
/** Invents readings for each quarter of an hour of two days. */
function listReadings(temperature: number, humidity: number, time: number): Params[] {
  return Array.from({ length: 192 }, (_, place) => {
    const at = time - (191 - place) * 15 * minute
    const date = new Date(at)
    return {
      date: `${date.getFullYear()}/${toTwoDigits(date.getMonth() + 1)}/${toTwoDigits(date.getDate())}`,
      time: `${toTwoDigits(date.getHours())}:${toTwoDigits(date.getMinutes())}`,
      temperature: place % 50 === 20 ? '--' : inventReading(temperature, 3, at),
      humidity: place % 50 === 20 ? '--' : inventReading(humidity, 6, at),
    }
  })
}

const getClimate = ofWorld((world) => new Climate(world))
/** The times of a week at which a feature of the device is at work. */
export const getPeriods = (world: World, deviceid: string, feature: Feature): Periods | undefined =>
  getClimate(world).getPeriods(deviceid, feature)
Object.assign(panelCommands, {
  climateHistory: (world: World, { isKept }: Params) => void (getClimate(world).hasHistory = isKept),
  /** Changes the readings of all sensors in a room. */
  roomClimate(world: World, { home, room, ...readings }: Params) {
    const roomid = world.homes.find(({ id }) => id === home)?.rooms.find(({ name }) => name === room)?.id
    for (const thing of world.things.filter(isClimateDevice))
      if (thing.itemData['family'].familyid === home && thing.itemData['family'].roomid === roomid)
        world.report(thing, toReport(thing, readings))
    world.tell('panel', {})
  },
  /** Changes the rules of automatic control as another phone would. */
  changeRules(world: World) {
    for (const thing of world.things.filter(({ itemData }) => itemData['params'].autoControl?.length))
      world.report(thing, { autoControl: [...thing.itemData['params'].autoControl].reverse() })
  },
})

/** The cloud's requests for the periods of climate devices, and for the history of their readings. */
const climate: CloudFile = (api) => {
  const { world } = api
  const own = getClimate(world)
  /** Makes a request's handler that refuses users who may not use the device. */
  const forUser =
    (work: (fields: Params) => Answer) =>
    ({ account, fields }: Call): Answer => {
      const thing = world.findThing(fields['deviceid'])
      return thing && world.mayUse(account, thing) ? work(fields) : refuse(405, 'no such device')
    }
  // Returns the times of the week at which a feature of a device is at work.
  api.on(
    'GET',
    'DEVICE_TIMER',
    forUser(({ deviceid, feature }) => ok(own.getPeriods(deviceid, feature))),
  )
  api.on(
    'POST',
    'DEVICE_TIMER',
    forUser((fields) => ok(own.setPeriods(fields))),
  )
  // Turns all times of a feature on or off.
  api.on(
    'POST',
    'DEVICE_TIMER_ENABLE',
    forUser(({ deviceid, feature, enable }) => {
      own.getPeriods(deviceid, feature).enable = Boolean(enable)
      return ok()
    }),
  )
  api.on('GET', 'GET_DEVICE_TEMP_HUM_HISTORY', ({ account, fields }) => {
    const thing = world.findThing(fields['deviceid'])
    if (!thing || !world.mayUse(account, thing)) return refuse(405)
    const time = Date.now()
    const [temperature, humidity] = [readReading(thing, 'temperature') || 4, readReading(thing, 'humidity') || 50]
    if (fields['format'] === 'origin')
      return ok({ originalTempHumHistory: own.hasHistory ? listReadings(temperature, humidity, time) : [] })
    if (!own.hasHistory) return ok({ tempHistory: {}, humHistory: {} })
    return ok({ tempHistory: describeHistory(temperature, 3, time), humHistory: describeHistory(humidity, 6, time) })
  })
}

export default climate
