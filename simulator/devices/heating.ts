import { isUsed, readDay, writeDay } from '../../src/families/climate/programs/dayProgram'
import { dayIds } from '../../src/families/climate/programs/dayIds'
import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { GroupPlan, Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

// Heaters of all types under common names. All temperatures here are in tenths of a degree.

/** How a type of heater reports its state. */
interface Heater {
  /** The param that turns it on. */
  power: string
  isOn(params: Params): boolean
  getTarget(params: Params): number
  /** Whether it follows its program now. */
  followsProgram(params: Params): boolean
  /** Returns the param for a target that comes from the schedule. */
  toTarget(target: number): Params
  /** Returns the param that says whether it heats. */
  toState(isHeating: boolean, hasWindow: boolean): Params
  /** How many tenths of a degree its unit of temperature has. */
  unit: number
  /** Reads the schedule of a day; without it the schedule is in the usual form. */
  dayTargets?(params: Params, day: string): { start: number; target: number }[]
}

/** The wall thermostat of type 26. */
const rmt: Heater = {
  power: 'state',
  isOn: ({ state }) => state === 'on',
  getTarget: ({ workMode, target }) => (workMode === 0 ? 50 : target),
  followsProgram: ({ workMode }) => workMode === 2,
  toTarget: (target) => ({ target }),
  toState: (isHeating) => ({ heating: Number(isHeating) }),
  unit: 1,
  dayTargets: (params, day) =>
    (params[day] ?? []).map(({ start, target }: Params) => ({
      start: Math.floor(start / 100) * 60 + (start % 100),
      target,
    })),
}
/** Turns a temperature in tenths of °C into the unit that the thermostat shows. */
const toOwnUnit = (tenths: number, { tempScale }: Params): number => (tempScale === 'f' ? tenths * 1.8 + 320 : tenths)
/** The thermostat with Wi-Fi, type 127. */
const wifi: Heater = {
  power: 'switch',
  isOn: (params) => params['switch'] === 'on',
  getTarget: ({ targetTemp }) => targetTemp * 10,
  followsProgram: ({ workMode }) => workMode === 2,
  toTarget: (target) => ({ targetTemp: target / 10 }),
  toState: (isHeating) => ({ workState: Number(isHeating) }),
  unit: 10,
  dayTargets: (params, day) =>
    (readDay(params[day]) ?? []).filter(isUsed).map(({ start, target }) => ({
      start,
      target: 10 * Math.round(toOwnUnit(target, params) / 10),
    })),
}
/** The Zigbee valve of type 1769 and the thermostat of type 7007. */
const zigbee: Heater = {
  power: 'power',
  isOn: ({ power }) => power === 'on',
  getTarget: ({ targetTemp }) => targetTemp,
  followsProgram: ({ workMode }) => workMode === 2,
  toTarget: (targetTemp) => ({ targetTemp }),
  toState: (isHeating, hasWindow) => ({ workState: hasWindow ? 2 : Number(isHeating) }),
  unit: 1,
}
/** Zigbee radiator valves, types 1772 and 7017. */
const valve: Heater = {
  power: 'workMode',
  isOn: () => true,
  getTarget: ({ workMode, manTargetTemp, autoTargetTemp, ecoTargetTemp }) =>
    workMode === '0' ? manTargetTemp : workMode === '2' ? autoTargetTemp : ecoTargetTemp,
  followsProgram: ({ workMode }) => workMode === '2',
  toTarget: (autoTargetTemp) => ({ autoTargetTemp }),
  toState: (isHeating) => ({ workState: isHeating ? '1' : '0' }),
  unit: 1,
}
/** The heaters by their device type. */
const heaters: Record<number, Heater> = { 26: rmt, 127: wifi, 1769: zigbee, 7007: zigbee, 1772: valve, 7017: valve }
/** How a heater of this type reports its state; undefined for other devices. */
export const getHeater = ({ itemData }: SimThing): Heater | undefined => heaters[itemData['extra']?.uiid]

/** Reads the points of a day at which the target changes, in order. */
const readPoints = ({ dayTargets }: Heater, params: Params, day: string) =>
  (dayTargets ? dayTargets(params, day) : (readDay(params[day]) ?? [])).filter(isUsed).sort((a, b) => a.start - b.start)
/** Finds the scheduled target at this time: before the first point of a day, that is the last one of the day before. */
export function findScheduledTarget(heater: Heater, params: Params, time: number): number | undefined {
  const date = new Date(time)
  const today = (date.getDay() + 6) % 7
  const minutes = date.getHours() * 60 + date.getMinutes()
  const now = readPoints(heater, params, dayIds[today]!).findLast(({ start }) => start <= minutes)
  return (now ?? readPoints(heater, params, dayIds[(today + 6) % 7]!).at(-1))?.target
}

/** Returns the heaters in rooms with an open window. */
export const getOpenWindows = ofWorld((): Set<SimThing> => new Set())
/** Changes the temperature of a room by what its heater does. */
export function heat(thing: SimThing, world: World): void {
  const heater = getHeater(thing)!
  const { params } = thing.itemData
  const hasWindow = getOpenWindows(world).has(thing)
  const now = Number(params.temperature) * heater.unit
  const isHeating = heater.isOn(params) && !hasWindow && now < heater.getTarget(params)
  const next = Math.max(toOwnUnit(hasWindow ? 80 : 150, params), now + (isHeating ? 2 : -1))
  world.report(thing, {
    ...heater.toState(isHeating, hasWindow),
    temperature: heater.unit === 1 ? Math.round(next) : Math.round(next) / heater.unit,
  })
}
Object.assign(panelCommands, {
  /** Opens or closes the windows of a home. */
  window(world: World, { home, isOpen }: Params) {
    const open = getOpenWindows(world)
    for (const thing of world.things.filter((one) => getHeater(one) && one.itemData['family'].familyid === home)) {
      if (isOpen) open.add(thing)
      else open.delete(thing)
      heat(thing, world)
    }
    world.tell('panel', {})
  },
})

/** The schedule of each day, in the form that each type stores. */
const day = writeDay([
  { start: 390, target: 210 },
  { start: 510, target: 180 },
  { start: 1020, target: 215 },
  { start: 1350, target: 170 },
])
const week = Object.fromEntries(dayIds.map((id) => [id, day]))
/** Behind a hub each day has six places, used or not. */
const hubWeek = Object.fromEntries(dayIds.map((id) => [id, day + '0'.repeat(16)]))
/** The schedule of the wall thermostat of type 26. */
const rmtWeek = Object.fromEntries(
  dayIds.map((id) => [
    id,
    [
      { start: 630, target: 210 },
      { start: 2230, target: 170 },
    ],
  ]),
)

/** Reports the schedule of a day when it is asked for it. */
const withSchedule: NonNullable<Behaviour['update']> = (params, thing, world) => {
  const asked = params['getProgram']
  if (asked) world.clock.after(400, () => world.report(thing, { [asked]: thing.itemData['params'][asked] ?? day }))
  return params
}
/** The state of a new radiator valve. */
const valveState: Params = {
  ...week,
  workMode: '0',
  workState: '1',
  temperature: 205,
  manTargetTemp: 210,
  autoTargetTemp: 200,
  ecoTargetTemp: 50,
  curTargetTemp: 210,
  tempCorrection: 0,
  windowSwitch: true,
  childLock: false,
  battery: 29,
  subDevRssi: -61,
}
/** The state of a new Zigbee thermostat. */
const zigbeeState: Params = {
  ...hubWeek,
  power: 'on',
  temperature: 215,
  targetTemp: 200,
  workMode: 0,
  workState: 0,
  fault: 0,
  childLock: 'off',
}
const behaviours: Behaviour[] = [
  {
    uiid: 26,
    params: { ...rmtWeek, state: 'on', workMode: 1, temperature: 198, target: 215, heating: 1, volatility: 10 },
  },
  {
    uiid: 127,
    params: {
      ...week,
      switch: 'on',
      temperature: 21,
      targetTemp: 22,
      volatility: 1,
      workMode: 1,
      workState: 1,
      fault: 0,
      tempScale: 'c',
      childLock: 'off',
      mon: '018600c8', // one entry: 20 °C from 6:30
    },
    update: withSchedule,
  },
  ...[1769, 7007].map((uiid) => ({ uiid, params: zigbeeState })),
  ...[1772, 7017].map((uiid) => ({ uiid, params: valveState })),
].map((behaviour) => ({ ...behaviour, tick: heat }))

const hubId = '10009a0066'
const things: ThingPlan[] = [
  { name: 'Hall thermostat', uiid: 127, room: 'Hall' },
  { name: 'Bedroom radiator', uiid: 7017, room: 'Bedroom', params: { parentid: hubId } },
  { name: 'Study radiator', uiid: 7017, room: 'Living room', params: { parentid: hubId, battery: 82, workMode: '2' } },
]
const benchHub = { parentid: '10009a0b66' }
/** Heaters for the demo account's home "Workbench". */
const workbench: ThingPlan[] = [
  { name: 'Wall thermostat', uiid: 26, isSupportGroup: false, room: 'Heating' },
  { name: 'Upstairs heating', uiid: 127, room: 'Heating' },
  {
    name: 'Downstairs heating',
    uiid: 127,
    room: 'Heating',
    params: { tempScale: 'f', temperature: 70, targetTemp: 72 },
  },
  { name: 'Bath valve', uiid: 1769, isSupportGroup: false, room: 'Heating', params: benchHub },
  { name: 'Kitchen thermostat', uiid: 7007, isSupportGroup: false, room: 'Heating', params: benchHub },
  { name: 'Old valve', uiid: 1772, room: 'Heating', params: benchHub },
  { name: 'Left radiator', uiid: 7017, room: 'Heating', params: benchHub },
  { name: 'Right radiator', uiid: 7017, room: 'Heating', params: benchHub },
  {
    name: 'Neighbour’s radiator',
    uiid: 7017,
    room: 'Heating',
    params: benchHub,
    sharedBy: { nickname: 'Mia', permit: 15 },
  },
  { name: 'Odd radiator', uiid: 7017, room: 'Heating', params: { ...benchHub, wed: 'unreadable' } },
]
const workbenchGroups: GroupPlan[] = [
  { name: 'All floors', room: 'Heating', members: ['Upstairs heating', 'Downstairs heating'] },
  { name: 'Both radiators', room: 'Heating', members: ['Left radiator', 'Right radiator'] },
]

/** The heaters of the simulated homes. */
const file: DeviceFile = { behaviours, things, workbench: { things: workbench, groups: workbenchGroups } }

export default file
