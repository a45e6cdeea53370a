import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'
import { buttons, doors, watched } from './sensorTypes'

// Sensors and buttons.

const minute = 60_000
const day = 24 * 60 * minute

const getUiid = ({ itemData }: SimThing): number => itemData['extra']?.uiid

/** Returns what a sensor or button reports when it is triggered or released; undefined for other devices. */
export function toReport(thing: SimThing, isTriggered: boolean, time: number): Params | undefined {
  const uiid = getUiid(thing)
  if (doors.includes(uiid))
    return { switch: isTriggered ? 'on' : 'off', type: isTriggered ? '2' : '3', actionTime: time, lastUpdateTime: time }
  const key = watched[uiid]
  if (key) return { [key]: Number(isTriggered), ...(uiid !== 155 && { trigTime: String(time) }) }
  return uiid in buttons ? { key: Number(isTriggered), outlet: 0, trigTime: String(time) } : undefined
}
/** The param with which a sensor or button says what it has noticed; undefined for other devices. */
function getNoticeKey(thing: SimThing): string | undefined {
  const uiid = getUiid(thing)
  if (doors.includes(uiid)) return 'type'
  return uiid in buttons ? 'key' : watched[uiid]
}
/** Whether these params come from a sensor that was triggered or released, or from a button. */
export function isSensorReport(thing: SimThing, params: Params): boolean {
  const key = getNoticeKey(thing)
  return key !== undefined && key in params
}
/** Whether these params say that a sensor was triggered. */
export function isTriggerReport(thing: SimThing, params: Params): boolean {
  const key = getNoticeKey(thing)
  return key !== undefined && params[key] === toReport(thing, true, 0)![key]
}

/** Counts the ticks of each sensor. */
const tickCounts = new WeakMap<SimThing, number>()
/** Triggers a sensor at every 40th tick, for the first time after ten minutes. */
const triggerNowAndThen: NonNullable<Behaviour['tick']> = (thing, world) => {
  const count = (tickCounts.get(thing) ?? 0) + 1
  tickCounts.set(thing, count)
  if (count >= 40 && count % 40 < 2) world.report(thing, toReport(thing, count % 40 === 0, world.clock.now())!)
}

/** Reports once that a door was left open. */
const remindOfOpenDoor: NonNullable<Behaviour['tick']> = (thing, world) => {
  const { holdReminder: reminder, switch: state, type, actionTime } = thing.itemData['params']
  const isOver = world.clock.now() - actionTime > reminder?.time * minute
  if (reminder?.enabled && state === 'on' && type !== '7' && isOver) world.report(thing, { type: '7' })
}
/** Whether the schedule of each sensor has armed it. */
const planned = new WeakMap<SimThing, number>()
/** Arms a sensor between its two times. A user can disarm it in between. */
const armBySchedule: NonNullable<Behaviour['tick']> = (thing, world) => {
  const { timeToDefense: plan, defense } = thing.itemData['params']
  if (!plan?.enabled) return
  const now = new Date(world.clock.now())
  const clock = now.toTimeString().slice(0, 5)
  const isWithin = plan.from < plan.to ? clock >= plan.from && clock < plan.to : clock >= plan.from || clock < plan.to
  const next = Number(isWithin && plan.days.includes(now.getDay()))
  const isNew = planned.get(thing) !== next
  planned.set(thing, next)
  if (isNew && next !== defense) world.report(thing, { defense: next })
}

/** What every Zigbee sensor reports. */
const zigbee = { battery: 88, subDevRssi: -58, trigTime: '' }
const behaviours: Behaviour[] = [
  ...Object.entries(watched).map(([uiid, key]) => ({ uiid: Number(uiid), params: { ...zigbee, [key]: 0 } })),
  { uiid: 2026, tick: triggerNowAndThen },
  { uiid: 7016, params: { ...zigbee, human: 0, sensitivity: 2, holdTime: 30 } },
  ...Object.keys(buttons).map((uiid) => ({ uiid: Number(uiid), params: { battery: 100, subDevRssi: -61 } })),
  { uiid: 7018, params: { subDevRssi: -50 } }, // Zigbee repeater
  // Sensors for temperature and humidity
  ...[1771, 7014].map((uiid) => ({
    uiid,
    params: { temperature: 2130, humidity: 4820, battery: 64, subDevRssi: -58 },
  })),
  { uiid: 18, params: { temperature: 23, humidity: 51, dusty: 2, light: 7, noise: 4 } }, // sensor centre
  // Door magnet with Wi-Fi
  { uiid: 102, params: { switch: 'off', battery: 70 }, tick: (thing, world) => void reportAlive(thing, world) },
  {
    uiid: 154, // door sensor with Wi-Fi
    params: { switch: 'off', battery: 92, defense: 0 },
    tick(thing, world) {
      armBySchedule(thing, world)
      remindOfOpenDoor(thing, world)
    },
  },
  // Motion sensor with Wi-Fi
  { uiid: 155, params: { motion: 0, light: 1, battery: 55, defense: 0 }, tick: armBySchedule },
]

/** The time in which the radar switches a channel: all day, as it isn't `enabled`. */
const allDay = (outlet: number): Params => ({ outlet, enabled: 0, days: [0, 1, 2, 3, 4, 5, 6], effIndex: [] })
/** The state of a switch with a radar, which turns lights on when someone comes near (`inductiveMode`) and forgotten ones off. */
const createRadarState = (...outlets: number[]): Params => ({
  inductiveMode: { enabled: 1, dTime: 90, tUnit: 'm', outlets: [0], effectives: outlets.map(allDay) },
  lowEnergyMode: { enabled: 0, dTime: 30, tUnit: 's', outlets },
  alarmMode: { enabled: 1 },
})
behaviours.push(
  { uiid: 112, params: createRadarState(0) },
  { uiid: 113, params: createRadarState(0, 1) },
  { uiid: 114, params: createRadarState(0, 1, 2, 3) },
)

/** Creates an accessory of the doorbell, with its key. */
const createAccessory = (place: number): [string, Params] => [`a${place + 1}`, { type: place % 3 === 2 ? 1 : 0 }]
const listAccessories = (count: number): Params =>
  Object.fromEntries(Array.from({ length: count }, (_, place) => createAccessory(place)))
/** Doorbells that accept new accessories now. */
const listening = new WeakSet<SimThing>()
/** Adds an accessory to a doorbell that accepts new ones now. */
function addAccessory(thing: SimThing, world: World): void {
  const { subDevMap = {} } = thing.itemData['params']
  const [key, data] = createAccessory(Object.keys(subDevMap).length)
  if (listening.has(thing)) world.report(thing, { subDevMap: { ...subDevMap, [key]: data } })
}
/** Carries out a command to the doorbell. */
const controlDoorbell: NonNullable<Behaviour['update']> = (params, thing, world) => {
  if (params['addSubDevState'] === 'off') listening.delete(thing)
  if (params['addSubDevState'] === 'on') {
    listening.add(thing)
    for (const wait of [4000, 6500]) world.clock.after(wait, () => addAccessory(thing, world))
  }
  return params['NO_SAVE_DB'] ? {} : params
}
behaviours.push({ uiid: 233, params: { subDevMap: listAccessories(3), awayFromHome: false }, update: controlDoorbell })

/** Reports a sign of life every two hours, also without a change. */
function reportAlive(thing: SimThing, world: World): void {
  const now = world.clock.now()
  if (now - (thing.itemData['params'].lastUpdateTime ?? 0) >= 2 * 60 * minute)
    world.report(thing, { lastUpdateTime: now })
}

const hubId = '10009a0066'
const behindHub = (name: string, uiid: number, room: string, params: Params = {}): ThingPlan => ({
  name,
  uiid,
  room,
  params: { parentid: hubId, ...params },
})
const minutesAgo = (minutes: number): string => String(Date.now() - minutes * minute)
const things: ThingPlan[] = [
  behindHub('Hall movement', 2026, 'Hall', { motion: 0, trigTime: minutesAgo(50) }),
  behindHub('Garage door sensor', 7003, 'Hall', { lock: 1, trigTime: minutesAgo(12), battery: 41 }),
  behindHub('Washing machine leak', 4026, 'Kitchen', { battery: 15 }),
  behindHub('Smoke alarm', 5026, 'Kitchen', { battery: 9 }),
  behindHub('Sofa presence', 7016, 'Living room', { human: 1, trigTime: minutesAgo(3) }),
  behindHub('Bedside buttons', 1004, 'Bedroom', { key: 1, outlet: 1, trigTime: minutesAgo(400) }),
  behindHub('Wine fridge', 7014, 'Kitchen', { temperature: '1285', humidity: 7110, tempUnit: 1, humiComfortStatus: 2 }),
  {
    name: 'Front door',
    uiid: 154,
    room: 'Hall',
    params: { actionTime: Date.now() - 95 * minute, lastUpdateTime: Date.now() },
  },
  {
    name: 'Doorbell',
    uiid: 233,
    room: 'Conservatory room',
    params: {
      subDevMap: listAccessories(15),
      doNotDisturbTimeSlots: [
        { id: 'a1b2c3', enable: true, cycle: '1,2,3,4,5,', type: 'range', range: ['13:00', '15:00'] },
      ],
    },
  },
  { name: 'Terrace movement', uiid: 155, room: 'Conservatory room', params: { defense: 1 } },
]

const showroomHubId = '10009a5196'
const planSensor = (name: string, uiid: number, params: Params = {}): ThingPlan => ({
  name,
  uiid,
  room: 'Sensors',
  params: { parentid: showroomHubId, ...params },
})
/** Sensors for the home "Showroom": the remaining types, and states that are hard to bring about. */
const showroom = {
  things: [
    { name: 'Sensor hub', uiid: 96, room: 'Sensors', deviceid: showroomHubId },
    planSensor('Movement, new', 7002),
    planSensor('Window', 3026, { battery: 78 }),
    planSensor('Doorbell button', 1000),
    planSensor('Panic button', 7000, { key: 2, trigTime: minutesAgo(60) }),
    planSensor('Two buttons', 1002, { key: 0, outlet: 0, trigTime: minutesAgo(90) }),
    planSensor('Three buttons', 1003),
    planSensor('Six buttons', 1006, { key: 2, outlet: 5, trigTime: minutesAgo(5) }),
    planSensor('Repeater', 7018),
    planSensor('Cigar box', 1770, { temperature: '2345' }),
    planSensor('Wardrobe', 1771, { temperature: '', humidity: 'unavailable' }),
    {
      ...planSensor('Presence without seconds', 7016, { holdTime: 5400 }),
      denyFeatures: ['DETECTION_INTERVAL_SUPPORT_SECONDS'],
    },
    { name: 'Sensor centre', uiid: 18, room: 'Sensors' },
    { name: 'Shed door', uiid: 102, room: 'Sensors', params: { lastUpdateTime: Date.now() } },
    {
      name: 'Cellar door',
      uiid: 154,
      room: 'Sensors',
      params: {
        timeToDefense: { enabled: 1, from: '22:00', to: '07:00', days: [1, 2, 5] },
        holdReminder: { enabled: 1, time: 30 },
      },
    },
    { name: 'Movement without light', uiid: 155, room: 'Sensors', denyFeatures: ['PHOTOSENSITIVE'] },
  ] satisfies ThingPlan[],
}

const isTriggeredNow = (thing: SimThing): boolean => {
  const { params } = thing.itemData
  const key = watched[getUiid(thing)]
  return key ? Boolean(params[key]) : params.switch === 'on'
}
/**
 * Invents four days of a sensor's reports, the newest first. That one tells the present state, and one of the others
 * can't be read.
 */
export function inventReports(thing: SimThing, now: number): Params[] | undefined {
  const report = toReport(thing, true, now)
  if (!report) return undefined
  const { params } = thing.itemData
  if ('key' in report && !('key' in params)) return [] // a button that was never pressed
  const isTriggered = isTriggeredNow(thing)
  const changed = Number(params.actionTime || params.trigTime) || now - 50 * minute
  return Array.from({ length: 34 }, (_, place) => {
    const opsTime = changed - (place * 4 * day) / 34
    const request =
      place === 7 ? 'no JSON' : JSON.stringify({ params: toReport(thing, isTriggered === (place % 2 === 0), opsTime) })
    return { opsTime, userAgent: 'device', request }
  })
}

Object.assign(panelCommands, {
  /** Triggers or releases a sensor. Without `isTriggered` it changes to the other state. */
  sense(world: World, { id, isTriggered }: Params) {
    const thing = world.findThing(id)
    if (!thing) return
    const report = toReport(thing, isTriggered ?? !isTriggeredNow(thing), world.clock.now())
    if (report) world.report(thing, report)
  },
  /** Rings the doorbell with its first accessory, unless another is named. */
  ring(world: World, { id, accessory: trigger = 'a1' }: Params) {
    const thing = world.findThing(id)
    if (thing) world.report(thing, { trigger })
  },
  /** Deletes the doorbell's quiet times. */
  deleteSlots(world: World, { id }: Params) {
    const thing = world.findThing(id)
    if (thing) world.report(thing, { doNotDisturbTimeSlots: [] })
  },
  /** Presses a button. `key` is the kind of press: 0 once, 1 twice, 2 long. */
  pressButton(world: World, { id, outlet, key }: Params) {
    const thing = world.findThing(id)
    const count = thing && buttons[getUiid(thing)]
    if (!count) return
    const now = world.clock.now()
    world.report(thing, { key, ...(count > 1 && { outlet }), trigTime: String(now), actionTime: now })
  },
})

/** The simulated sensors and buttons. */
const file: DeviceFile = { behaviours, things, showroom }

export default file
