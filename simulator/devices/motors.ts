import type { DeviceFile } from '../createWorld'
import { understand } from '../native/peers/receiver'
import { panelCommands } from '../panel/commands'
import { reportSoon } from '../world/reportSoon'
import type { GroupPlan, Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, HeardCall, World } from '../world/World'

// Doors, gates and curtains. Their motors take their time: 5 % each half second.

type Update = NonNullable<Behaviour['update']>
const getParams = ({ itemData }: SimThing): Params => itemData['params']
/** A motor moves by so many percent in so many ms. */
const stepTime = 500
const step = 5

/** How a type of motor reads commands and reports its position. */
interface MotorType {
  /** The param of its position; without it only the ends are reported. */
  key?: string
  /** The places that are open and closed. */
  open: number
  closed: number
  /** The target of a command: a position, "stop", or undefined if it doesn't move the motor. */
  readTarget(params: Params): number | 'stop' | undefined
  /** Further params to report with the position. */
  describe?(place: number, isAtEnd: boolean, isThere: boolean): Params
}

/** Functions that stop the motors that are moving. */
const running = new WeakMap<SimThing, () => void>()
/** Motors that can't move, as something is in their way. */
const blocked = new WeakSet<SimThing>()
/** Positions of motors that don't report them. */
const places = new WeakMap<SimThing, number>()

const getPosition = (thing: SimThing, { key, closed }: MotorType): number =>
  (key ? getParams(thing)[key] : undefined) ?? places.get(thing) ?? closed

/** Moves a motor step by step to its target. */
function moveTo(thing: SimThing, world: World, type: MotorType, target: number): void {
  running.get(thing)?.()
  const place = getPosition(thing, type)
  if (place === target || blocked.has(thing)) return void running.delete(thing)
  const takeStep = () => {
    const next = target > place ? Math.min(target, place + step) : Math.max(target, place - step)
    places.set(thing, next)
    const isAtEnd = next === type.open || next === type.closed
    const told = { ...(type.key && { [type.key]: next }), ...type.describe?.(next, isAtEnd, next === target) }
    if (type.key || isAtEnd) world.report(thing, told)
    moveTo(thing, world, type, target)
  }
  running.set(thing, world.clock.after(stepTime, takeStep))
}

/** Accepts a command at once, then moves the motor and reports its position. `other` handles the other params. */
export const withMotor =
  (type: MotorType, other: Update = (params) => params): Update =>
  (params, thing, world) => {
    const target = type.readTarget(params)
    if (target === undefined) return other(params, thing, world)
    if (target === 'stop') {
      running.get(thing)?.()
      return other(params, thing, world)
    }
    moveTo(thing, world, type, target)
    const { per: _, setclose: __, openPercent: ___, ...rest } = params
    return other(rest, thing, world)
  }

/** Values of `statu` at the ends. */
const [opened, closed] = [5, 6]
/** Describes a rolling door. `key` is the param of its position, if it reports that. */
const createDoor = (key?: string): MotorType => ({
  key,
  open: 100,
  closed: 0,
  readTarget: ({ op, per }) => per ?? [undefined, 100, 'stop', 0][op],
  describe: (place, isAtEnd) => (isAtEnd ? { statu: place ? opened : closed } : {}),
})
/** Doors that report their position, and doors that report only their ends. */
const reportsPosition = createDoor('per')
const reportsEnds = createDoor()
const moveDoor: Update = (params, thing, world) =>
  withMotor('per' in getParams(thing) ? reportsPosition : reportsEnds)(params, thing, world)
/** Moves a window, which then isn't tilted any more. */
const moveWindow: Update = (params, thing, world) => {
  if (typeof reportsEnds.readTarget(params) === 'number') reportSoon(thing, world, { dtype: 1 })
  return moveDoor(params, thing, world)
}

/** A curtain with Wi-Fi. */
const curtain: MotorType = {
  key: 'setclose',
  open: 0,
  closed: 100,
  readTarget: ({ switch: word, setclose }) => setclose ?? { on: 0, pause: 'stop' as const, off: 100 }[word as 'on'],
}
/** How often a curtain was stopped while it learns its ends. */
const stops = new WeakMap<SimThing, number>()
/** Lets a curtain learn its ends: between the commands 1 and 2 it has to be stopped at both. */
const withCalibration: Update = (params, thing, world) => {
  const { calibration, switch: word } = params
  const count = stops.get(thing)
  if (calibration === 1) {
    stops.set(thing, 0)
    reportSoon(thing, world, { calibState: 0 })
  } else if (calibration === 2) {
    stops.delete(thing)
    if (count && count > 1) reportSoon(thing, world, { calibState: 1 })
  } else if (word === 'pause' && count !== undefined) stops.set(thing, count + 1)
  return params
}

/** A curtain or blind behind a Zigbee hub. */
const zigbee: MotorType = {
  key: 'curPercent',
  open: 0,
  closed: 100,
  readTarget: ({ curtainAction, openPercent }) =>
    openPercent ?? { open: 0, pause: 'stop' as const, close: 100 }[curtainAction as 'open'],
}
/** Moves a Zigbee curtain. It reports no position until it was stopped at both ends. */
const moveZigbee: Update = (params, thing, world) => {
  const { motorClb } = getParams(thing)
  if (params['motorClb'] === 'calibration') stops.set(thing, 0)
  else if (motorClb === 'calibration' && params['curtainAction'] === 'pause') {
    const count = (stops.get(thing) ?? 0) + 1
    stops.set(thing, count)
    if (count === 2) reportSoon(thing, world, { motorClb: 'normal', curPercent: 0 })
  }
  return motorClb === 'normal' ? withMotor(zigbee)(params, thing, world) : params
}

/** The bits of `limitState` for the limits that are set. */
const [upper, lower] = [1, 2]
/** Moves a blind, sets or clears its limits, or reports its battery. */
const moveBlind: Update = (params, thing, world) => {
  const { setLimit, clearLimit, query, ...rest } = params
  const limit = setLimit === 'upper' ? upper : lower
  if (setLimit) reportSoon(thing, world, ({ limitState = 0 }) => ({ limitState: limitState | limit }))
  if (clearLimit) reportSoon(thing, world, { limitState: 0 })
  if (query) reportSoon(thing, world, ({ battery }) => ({ battery }))
  if (setLimit || clearLimit || query) return {}
  return withMotor(zigbee)(rest, thing, world)
}

/** The front door opens or closes in so many ms. */
const doorTime = 1500
/** Opens or closes a door that reports its ends in `doorState`. */
const moveFrontDoor: Update = (params, thing, world) => {
  const { switch: word } = params
  running.get(thing)?.()
  if (blocked.has(thing) && word !== 'pause') world.clock.after(doorTime, () => world.report(thing, { doorState: 2 }))
  else if (word === 'on' || word === 'off')
    running.set(
      thing,
      world.clock.after(doorTime, () => world.report(thing, { doorState: word === 'on' ? 1 : 0 })),
    )
  return params
}

/** What the keys of a remote do. */
const keys = ['opens', 'stops', 'closes', 'fourth key']
/** Carries out a command in an advertisement. The motor doesn't report its new state; only the panel shows it. */
function obeyAdvertisement({ command, params: [kind, value] }: HeardCall): Params {
  if (command === 16) return { heard: keys[value!] }
  return command === 26 ? { learns: kind === 5, ...(kind === 6 && { remotes: 0 }) } : {}
}
/** Carries out a command that a gateway has sent as an advertisement, in place of the phone. */
const obeyGateway: Update = ({ advertiseData, companyId }, thing) => {
  const call = Array.isArray(advertiseData) ? understand(advertiseData, companyId) : undefined
  if (call) thing.own = { ...thing.own, ...obeyAdvertisement(call) }
  return {}
}

const behaviours: Behaviour[] = [
  { uiid: 67, update: moveDoor }, // rolling gate
  // Rolling door
  { uiid: 91, params: { op: 2, per: 0, statu: closed, child: 0 }, update: moveDoor },
  { uiid: 89, params: { op: 2, per: 0, dtype: 1 }, update: moveWindow }, // window opener
  // Curtain
  { uiid: 11, params: { switch: 'off', setclose: 100, calibState: 1 }, update: withMotor(curtain, withCalibration) },
  // Zigbee curtains
  ...[7006, 1514].map((uiid) => ({
    uiid,
    params: { curtainAction: 'pause', curPercent: 0, motorClb: 'normal', battery: 84 },
    update: moveZigbee,
  })),
  {
    uiid: 7015, // blind
    params: { curPercent: 0, limitState: 3, type: 1, runningMode: 2, motorDir: 'forward', battery: 76 },
    update: moveBlind,
  },
  // Front door
  { uiid: 216, params: { switch: 'off', doorType: 0, doorState: 0, br: '8c', ctrlSet: {} }, update: moveFrontDoor },
  // Doors that take commands from Bluetooth advertisements
  ...[131, 214].map((uiid) => ({ uiid, isSilent: true, hear: obeyAdvertisement })),
  { uiid: 213, hear: obeyAdvertisement, update: obeyGateway },
]

Object.assign(panelCommands, {
  /** Puts something in the way of a motor, or takes it away. */
  blockMotor(world: World, { id, isBlocked }: Params) {
    const thing = world.findThing(id)
    if (!thing) return
    if (isBlocked) {
      blocked.add(thing)
      running.get(thing)?.()
      if (getParams(thing)['doorState'] !== undefined) world.report(thing, { doorState: 2 })
      else if ('op' in getParams(thing)) world.report(thing, { op: 2 })
    } else blocked.delete(thing)
    world.tell('panel', {})
  },
})

const things: ThingPlan[] = [
  { name: 'Garage door', uiid: 91, room: 'Hall', params: { per: 40 } },
  { name: 'Living-room curtain', uiid: 11, room: 'Living room', params: { setclose: 37, switch: 'pause' } },
]

const room = 'Doors and curtains'
const hubId = '1000a70066'
const doorHubId = '1000a70191'
const behindHub = { parentid: hubId }
/** The address by which Bluetooth advertisements name a door. */
const withAddress = (last: number) => ({ addr: `5a3c2e${last.toString(16).padStart(2, '0')}` })
/** The tags of a curtain whose setup is complete. */
const setupTags = { finishQuickSetting: true }

/** Doors and curtains for the demo account's home "Workbench". */
const workbench: ThingPlan[] = [
  { name: 'Old gate', uiid: 67, room },
  { name: 'Locked door', uiid: 91, room, params: { child: 1, per: 100, statu: opened, type: 1 } },
  { name: 'Roof window', uiid: 89, room, params: { per: 30 } },
  { name: 'Yard gate', uiid: 131, room, online: false, params: withAddress(1) },
  { name: 'Door gateway', uiid: 191, room, deviceid: doorHubId },
  { name: 'Shop door', uiid: 213, room, params: { ...withAddress(2), parentid: doorHubId } },
  {
    name: 'Store door',
    uiid: 213,
    room,
    online: false,
    params: withAddress(3),
    tags: { isLock: { value: true, timestamp: 1_700_000_000_000 } },
  },
  { name: 'Carport', uiid: 214, room, online: false, params: withAddress(4) },
  {
    name: 'Boat house',
    uiid: 214,
    room,
    online: false,
    params: withAddress(5),
    devConfig: { runningTime: { start: 10 } },
    tags: { runningTime: { value: 45, timestamp: 1_700_000_000_000 } },
  },
  {
    name: 'Front door',
    uiid: 216,
    room,
    params: {
      tzInfo: {
        tzName: 'Europe/Berlin',
        stdOffset: 60,
        dstOffset: 120,
        dstStartRule: 'M3.5.0/2',
        dstEndRule: 'M10.5.0/3',
      },
    },
  },
  { name: 'Cat flap', uiid: 216, room, params: { doorType: 1 } },
  { name: 'Left curtain', uiid: 11, room, params: { setclose: 20 }, tags: setupTags },
  { name: 'Right curtain', uiid: 11, room, params: { setclose: 20 }, tags: setupTags },
  { name: 'New curtain', uiid: 11, room, params: { calibState: 0 } },
  { name: 'Curtain hub', uiid: 66, room, deviceid: hubId },
  {
    name: 'Study curtains',
    uiid: 7006,
    room,
    params: { ...behindHub, curPercent: 30, supportPowConfig: 0 },
    tags: { curtainType: 2, ...setupTags },
  },
  {
    name: 'Terrace awning',
    uiid: 7006,
    room,
    params: { ...behindHub, motorClb: 'calibration', curPercent: undefined },
    tags: { curtainType: 8, ...setupTags },
  },
  {
    name: 'Unset curtain',
    uiid: 7006,
    room,
    params: { ...behindHub, motorClb: undefined, curPercent: 53 },
    tags: { curtainType: 5, ...setupTags },
  },
  {
    name: 'Kitchen blind',
    uiid: 7015,
    room,
    params: { ...behindHub, curPercent: 45, battery: 19 },
    tags: setupTags,
  },
  {
    name: 'Balcony awning',
    uiid: 7015,
    room,
    params: { ...behindHub, type: 10, runningMode: 1, curPercent: 70, extraTime: 5 },
    tags: setupTags,
  },
  { name: 'New blind', uiid: 7015, room, params: { ...behindHub, limitState: 0, runningMode: 1 } },
]
const workbenchGroups: GroupPlan[] = [{ name: 'Both curtains', room, members: ['Left curtain', 'Right curtain'] }]

const file: DeviceFile = { behaviours, things, workbench: { things: workbench, groups: workbenchGroups } }
export default file
