import type { EnergyGroup, EnergyMember, EnergyQuery, PeriodType } from '../../src/connectivity/http/requests/energy'
import type { RandomSwitch } from '../../src/features/smart-centre/core/randomSwitch'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import type { Account, Params, SimHome, SimThing } from '../world/types'
import type { World } from '../world/World'
import { getMessageBook } from './messages'
import { findForHome } from './sharing'

const minute = 60_000
const isRecord = (value: unknown): value is Params =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

// What the smart centre shows, for each home

type HomeHandler = (home: SimHome, call: Call) => Answer
/** Wraps a request's handler: passes it the home that the request names. */
const withHome =
  (work: HomeHandler) =>
  (call: Call): Answer => {
    const home = call.world.findHome(call.account, call.fields['familyId'])
    return home ? work(home, call) : refuse(406, 'the share has expired')
  }

const records = new WeakMap<SimHome, Params>()
/** Returns what the cloud stores for a home's smart centre. */
export const getRecord = (home: SimHome): Params => {
  if (!records.has(home)) records.set(home, {})
  return records.get(home)!
}
/** Merges fields into a home's record; a list replaces the one before. */
function mergeRecord(home: SimHome, fields: Params): void {
  const record = getRecord(home)
  for (const [key, value] of Object.entries(fields))
    record[key] = isRecord(value) ? { ...record[key], ...value } : value
}

// Rules that switch lamps on and off in an empty home

/** The number with which histories name these rules as the cause of a change. */
const simulatedPresence = 4002
/** The time between two decisions of the cloud which devices to switch. */
const roundTime = 10 * minute

/** Returns the minutes of the day and the weekday (1 is Sunday) in a time zone such as Europe/Berlin. */
function readClock(time: number, timeZone: string): { minutes: number; day: number } {
  const local = new Date(new Date(time).toLocaleString('en-US', { timeZone }))
  return { minutes: local.getHours() * 60 + local.getMinutes(), day: local.getDay() + 1 }
}
const toMinutes = (clock: string): number => {
  const [hour, rest] = clock.split(':').map(Number)
  return hour! * 60 + rest!
}
/** Whether a rule is at work now. */
function isActive(rule: RandomSwitch, now: number): boolean {
  const { minutes, day } = readClock(now, rule.timeZone)
  const [from, to] = [toMinutes(rule.from), toMinutes(rule.to)]
  const runsOn = (one: number) => rule.repeat.type === 'oneShot' || Boolean(rule.repeat.days?.includes(one))
  if (from < to) return minutes >= from && minutes < to && runsOn(day)
  const hasBegunYesterday = minutes < to
  return (minutes >= from && runsOn(day)) || (hasBegunYesterday && runsOn(day === 1 ? 7 : day - 1))
}

/** Switches devices on and off by the users' rules, so that an empty home looks inhabited. */
class Presence {
  /** Rules at work, as they were at their start: the user may have changed or deleted them since. */
  private readonly running = new Map<string, RandomSwitch>()
  /** The ids of the devices that rules have switched on. */
  private readonly lit = new Set<string>()
  constructor(private readonly world: World) {
    world.clock.every(roundTime, () => this.switchLamps())
  }
  getRules(home: SimHome): RandomSwitch[] {
    return getRecord(home)['presenceSimulation']?.randomSwitches ?? []
  }
  /** Decides by all rules which devices to switch now. */
  private switchLamps(): void {
    const rules = this.world.homes.flatMap((home) => this.getRules(home))
    const due = rules.filter((rule) => rule.enable && isActive(rule, this.world.clock.now()))
    for (const { id, executors } of this.running.values()) {
      if (due.some((rule) => rule.id === id)) continue
      this.running.delete(id)
      for (const executor of executors) this.turn(executor, false)
      const rule = rules.find((one) => one.id === id)
      if (rule?.repeat.type === 'oneShot') rule.enable = false
    }
    for (const rule of due) {
      const isFirst = !this.running.has(rule.id)
      const executors = this.findReachable(rule)
      this.running.set(rule.id, { ...rule, executors })
      for (const executor of executors) this.turn(executor, isFirst || Math.random() < 0.5)
    }
  }
  /** The rule’s devices that are still in its home. */
  private findReachable(rule: RandomSwitch): RandomSwitch['executors'] {
    const home = this.world.homes.find((one) => this.getRules(one).includes(rule))!
    return rule.executors.filter(({ deviceInfo }) => findForHome(this.world, home.id, deviceInfo.deviceid))
  }
  private turn({ deviceInfo }: RandomSwitch['executors'][number], on: boolean): void {
    const { deviceid, actions } = deviceInfo
    const thing = this.world.findThing(deviceid)
    if (!thing || this.lit.has(deviceid) === on) return
    this.lit[on ? 'add' : 'delete'](deviceid)
    this.world.because(simulatedPresence, () => this.world.command(thing, actions[on ? 0 : 1]!.params))
  }
}

// What meters have used

/** The types of meters whose consumption this cloud sums up: all but those behind a hub. */
export const meterTypes: readonly number[] = [5, 32, 126, 130, 182, 190]
/** How many groups of meters a user can create. */
const groupLimit = 3
/** A meter with the home that it is in. */
interface Meter extends EnergyMember {
  thing: SimThing
  home: SimHome
  /** The meter's number among all of the user's, from 1 on. `getDayUse` invents its consumption by this number. */
  place: number
}
const getMeters = (world: World, { apikey }: Account): Meter[] =>
  world.homes
    .filter(({ owner }) => owner === apikey)
    .flatMap((home) =>
      world.things
        .filter(
          ({ itemData }) => itemData['family'].familyid === home.id && meterTypes.includes(itemData['extra']?.uiid),
        )
        .map((thing) => ({ thing, home })),
    )
    .map(({ thing, home }, index) => {
      const { deviceid, extra } = thing.itemData
      return { recordId: `meter ${deviceid}`, uiid: extra.uiid, thing, home, place: index + 1 }
    })

/** Adds values, and rounds to hundredths. */
const sum = (values: readonly number[]): number => Math.round(values.reduce((all, value) => all + value, 0) * 100) / 100
/** Factors from Sunday on: more is used at the weekend and on Wednesdays. */
const weekdayFactors = [1.25, 0.9, 0.95, 1.1, 0.85, 0.95, 1.2]
/**
 * Invents how many kWh a meter has used on a day. `place` is the meter's number among all of the user's, from 1 on: the first
 * one uses about 3 kWh, the second one half of that, the third one a third.
 */
export const getDayUse = (place: number, day: Date): number =>
  (3 / place) * weekdayFactors[day.getDay()]! * (1 + 0.15 * Math.sin(place + 1.7 * day.getDate()))
/** Lists the days of a week (`w`) or month (`m`) up to today. */
function getDays(type: PeriodType, date: string, now: number): Date[] {
  const [year, month, day] = [date.slice(0, 4), date.slice(4, 6), date.slice(6)].map(Number) as [number, number, number]
  const count = type === 'w' ? 7 : new Date(year, month, 0).getDate()
  return Array.from({ length: count }, (_, index) => new Date(year, month - 1, day + index)).filter(
    (one) => +one <= now,
  )
}
/** Returns the consumption of meters on each day and in total. */
const sumUp = (meters: readonly Meter[], days: readonly Date[]) => {
  const dayPower = days.map((day) => sum(meters.map(({ place }) => getDayUse(place, day))))
  return { dayPower, totalPower: sum(dayPower) }
}

/** The consumption of all meters, their groups, and the warnings about it. */
class EnergyBook {
  private readonly groups = new Map<string, EnergyGroup[]>()
  /** Warnings that have been sent already. */
  private readonly warned = new Set<string>()
  constructor(private readonly world: World) {
    world.clock.every(60 * minute, () => this.warnAll())
  }
  getGroups(account: Account): EnergyGroup[] {
    const { apikey } = account
    if (!this.groups.has(apikey)) {
      const devices = getMeters(this.world, account)
        .slice(0, 2)
        .map(({ recordId, uiid }) => ({ recordId, uiid }))
      const all = { id: this.world.createId() }
      const kitchen = { id: this.world.createId(), name: 'Kitchen', devices, alarm: { switch: false } }
      this.groups.set(apikey, devices.length ? [all, kitchen] : [all])
    }
    return this.groups.get(apikey)!
  }
  /** The meters of one of the user's groups; undefined if there is no such group. */
  getMetersOfGroup(account: Account, id: string): Meter[] | undefined {
    const group = this.getGroups(account).find((one) => one.id === id)
    const isIn = ({ recordId }: Meter) => !group?.devices || group.devices.some((one) => one.recordId === recordId)
    return group && getMeters(this.world, account).filter(isIn)
  }
  /** Answers what the meters of a group have used, in total and by day. */
  query(account: Account, { id, total, summary, compare }: EnergyQuery): Answer {
    const meters = this.getMetersOfGroup(account, id)
    if (!meters) return refuse(405, 'no such group')
    const now = this.world.clock.now()
    const read = (type: PeriodType, date: string) => sumUp(meters, getDays(type, date, now))
    return ok({
      total: {
        week: { totalPower: read('w', total.weekDate).totalPower },
        month: { totalPower: read('m', total.monthDate).totalPower },
        energyDevice: { count: meters.length },
      },
      ...(summary && { summary: read(summary.type, summary.date) }),
      ...(compare && {
        compare: {
          currentDate: {
            ...read(compare.type, compare.currentDate),
            energyRanking: this.rank(meters, getDays(compare.type, compare.currentDate, now)).slice(
              0,
              compare.rankingSize,
            ),
          },
          targetDate: read(compare.type, compare.targetDate),
        },
      }),
    })
  }
  /** Lists the meters by consumption, with two entries that have no page to open: a plain socket and a deleted device. */
  private rank(meters: readonly Meter[], days: readonly Date[]): Params[] {
    const ranked = meters
      .map((meter) => ({ ...meter, power: sumUp([meter], days).totalPower }))
      .sort((a, b) => b.power - a.power)
      .map(({ thing, home, power }) => {
        const { deviceid, name, extra } = thing.itemData
        return { deviceid, name, familyName: home.name, power, uiid: extra.uiid }
      })
    const first = ranked[0]
    const second = ranked.slice(1).find(({ uiid }) => uiid === 190) ?? ranked[1]
    if (!first || !second) return ranked
    const socket = this.world.things.find(({ itemData }) => itemData['extra']?.uiid === 1)!.itemData
    const { familyName, power } = second
    const others = [
      { deviceid: socket['deviceid'], name: socket['name'], familyName, power },
      { deviceid: 'deleted', name: 'Old freezer', familyName, power },
    ]
    return [first, second, ...others, ...ranked.filter((one) => one.power < power)]
  }
  private warnAll(): void {
    for (const account of this.world.accounts)
      if (this.groups.has(account.apikey)) for (const group of this.getGroups(account)) this.warn(account, group)
  }
  /** Sends a message if a group has used more than the user has allowed for the week or month. */
  warn(account: Account, { id, name, alarm }: EnergyGroup): void {
    const today = new Date(this.world.clock.now())
    const first = { w: new Date(today), m: new Date(today) }
    first.w.setDate(today.getDate() - today.getDay())
    first.m.setDate(1)
    const limits = { w: alarm?.weekVal, m: alarm?.monthVal }
    for (const type of ['w', 'm'] as const) {
      const start = first[type]
      const parts = [start.getFullYear(), start.getMonth() + 1, start.getDate()]
      const date = parts.map((part) => String(part).padStart(2, '0')).join('')
      const { totalPower } = sumUp(this.getMetersOfGroup(account, id)!, getDays(type, date, +today))
      const limit = limits[type]
      const key = `${id} ${type} ${date} ${limit}`
      if (!alarm?.switch || !limit || totalPower <= limit || this.warned.has(key)) continue
      this.warned.add(key)
      getMessageBook(this.world).add(account, {
        messageType: 'demAlarm',
        title: 'Energy',
        text: `${name} has used more than ${limit} kWh`,
        action: 'demDashboard',
      })
    }
  }
}

/** Answers requests of the smart centre: what it shows, what meters have used, and rules for an empty home. */
const smartCentre: CloudFile = (api) => {
  const { world } = api
  const presence = new Presence(world)
  // Returns what a home’s smart centre shows.
  api.on(
    'GET',
    'SMART_CENTER',
    withHome((home) => ok({ smartCenter: getRecord(home) })),
  )
  api.on(
    'POST',
    'SMART_CENTER',
    withHome((home, { fields: { familyId: _, ...members } }) => {
      mergeRecord(home, members)
      return ok()
    }),
  )
  // Returns the rules that switch lamps while nobody is at home.
  api.on(
    'GET',
    'SMART_CENTER_PRESENCE_SIMULATION',
    withHome((home) => ok({ randomSwitches: presence.getRules(home) })),
  )
  api.on(
    'POST',
    'SMART_CENTER_PRESENCE_SIMULATION',
    withHome((home, { fields: { randomSwitches } }) => {
      mergeRecord(home, { presenceSimulation: { randomSwitches } })
      return ok()
    }),
  )

  const energy = new EnergyBook(world)
  // Lists the groups of energy meters whose consumption is summed up.
  api.on('GET', 'DEVICE_CONSUMPTION_GROUP', ({ account }) => ({
    ...ok(energy.getGroups(account)),
    headers: { 'x-qx-group-limit': String(groupLimit) },
  }))
  api.on('POST', 'DEVICE_CONSUMPTION_GROUP', ({ account, fields }) => {
    const groups = energy.getGroups(account)
    if (groups.length > groupLimit) return refuse(4022, 'no more groups')
    const group = { ...(fields as EnergyGroup), id: world.createId() }
    groups.push(group)
    energy.warn(account, group)
    return ok()
  })
  api.on('PUT', 'DEVICE_CONSUMPTION_GROUP', ({ account, fields }) => {
    const group = energy.getGroups(account).find(({ id }) => id === fields['id'])
    if (!group) return refuse(405, 'no such group')
    Object.assign(group, fields)
    energy.warn(account, group)
    return ok()
  })
  api.on('DELETE', 'DEVICE_CONSUMPTION_GROUP', ({ account, fields }) => {
    const groups = energy.getGroups(account)
    const place = groups.findIndex(({ id, name }) => id === fields['id'] && name !== undefined)
    if (place < 0) return refuse(405, 'no such group')
    groups.splice(place, 1)
    return ok()
  })
  // Returns what the meters of a group have used.
  api.on('POST', 'DEVICE_CONSUMPTION_QUERY', ({ account, fields }) => energy.query(account, fields as EnergyQuery))
  // Lists all energy meters of the user, home by home.
  api.on('GET', 'DEVICE_CONSUMPTION_QUERY_DEVICES', ({ account }) => {
    const meters = getMeters(world, account)
    const homes = world.homes.filter(({ owner }) => owner === account.apikey)
    return ok(
      homes.map(({ id, name }) => ({
        familyId: id,
        familyName: name,
        devices: meters
          .filter(({ home }) => home.id === id)
          .map(({ recordId, uiid, thing: { itemData } }) => {
            const { deviceid, name: own, online } = itemData
            return { recordId, uiid, deviceid, name: own, online }
          }),
      })),
    )
  })
}

export default smartCentre
