import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { GroupPlan, Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

// What cools, cleans, moistens and heats: air conditioners, cleaners, humidifiers, heaters for rooms and for water.

type Update = NonNullable<Behaviour['update']>
type Tick = NonNullable<Behaviour['tick']>
const minute = 60_000
const getParams = ({ itemData }: SimThing): Params => itemData['params']
const round = (value: number): number => Math.round(value * 10) / 10

/** The code with which the next command to an appliance is refused; 0 accepts it. */
const getRefusal = ofWorld(() => ({ error: 0 }))
/** Carries out a command by `work`, unless the panel beside the phone has chosen to refuse it. */
const withRefusal =
  (work: Update = (params) => params): Update =>
  (params, thing, world) => {
    const refusal = getRefusal(world)
    const { error } = refusal
    if (!error || 'uiActive' in params) return work(params, thing, world)
    refusal.error = 0
    return { error }
  }

/** Moves the room's temperature towards the target while the air conditioner works, and back to that outside. */
const changeRoom: Tick = (thing, world) => {
  const { power, mode, temperature, indoor_temperature: now, outdoor_temperature: outside } = getParams(thing)
  const isBusy =
    power === 'on' && (mode === 'auto' || (mode === 'cool' ? now > temperature : mode === 'heat' && now < temperature))
  const wanted = isBusy ? temperature : outside
  const next = round(now + Math.sign(wanted - now) * Math.min(0.5, Math.abs(wanted - now)))
  if (next !== now) world.report(thing, { indoor_temperature: next })
}

/** Functions that cancel the running countdowns. */
const countdowns = new WeakMap<SimThing, Record<string, () => void>>()
/** Starts and cancels the countdowns with which the device turns itself on or off. */
const withCountdowns: Update = (params, thing, world) => {
  const running = countdowns.get(thing) ?? {}
  countdowns.set(thing, running)
  for (const next of ['on', 'off'] as const) {
    const timer = `power_${next}_timer`
    if (timer in params) running[next]?.()
    if (params[timer] === 'on')
      running[next] = world.clock.after(params[`power_${next}_time_value`] * minute, () =>
        world.report(thing, { power: next, [timer]: 'off' }),
      )
  }
  return params
}

/** How much water is left, in minutes on the lowest gear. */
const tanks = new WeakMap<SimThing, number>()
const fullTank = 240
const getWater = (thing: SimThing): number => tanks.get(thing) ?? (getParams(thing)['water'] ? fullTank : 0)
function setWater(thing: SimThing, world: World, left: number): void {
  const before = getWater(thing)
  tanks.set(thing, left)
  if (Boolean(before) !== Boolean(left)) world.report(thing, { water: Number(left > 0) })
}
/** Uses up the water of a humidifier. */
const useWater: Tick = (thing, world) => {
  const { switch: power, state = 1 } = getParams(thing)
  const left = getWater(thing)
  if (power === 'on' && left) setWater(thing, world, Math.max(0, left - state / 4))
}
/** Lets a device without water turn on, and then report that it is empty. */
const withTank: Update = (params, thing, world) => {
  if (params['switch'] === 'on' && !getWater(thing)) world.clock.after(600, () => world.report(thing, { water: 0 }))
  return params
}

/** Measures the air when the app asks for it. */
const withAirQuality: Update = (params, thing, world) => {
  if (!('uploadInfo' in params)) return params
  const { tvoc = 0.2 } = getParams(thing)
  const next = Math.max(0.05, Math.round((tvoc + (Math.random() - 0.55) * 0.06) * 100) / 100)
  world.clock.after(400, () => world.report(thing, { tvoc: next, air: next < 0.3 ? 1 : next < 0.6 ? 2 : 3 }))
  return {}
}

/** The switches of a bath heater. */
const functions = ['light', 'wind', 'aeration', 'warm1', 'warm2']
/**
 * Carries out a command to a bath heater. "Off" ends all functions, and turning one on also turns on the main switch.
 */
const controlBathHeater: Update = (params, thing) => {
  const all = Object.fromEntries(['mainswitch', ...functions].map((key) => [key, getParams(thing)[key]]))
  const next: Params = { ...all, ...params }
  if (params['mainswitch'] === 'off') for (const key of functions) next[key] = 0
  else if (functions.some((key) => params[key] === 1)) next['mainswitch'] = 'on'
  return { ...next, config: next }
}

/** Takes "switch" from timers and "power" from scenes, and reports both. */
const withBothNames: Update = (params) => {
  const power = params['power'] ?? params['switch']
  return power === undefined ? params : { ...params, power, switch: power }
}
/** Heats the tank of a water heater. One without a tank only burns now and then. */
const heatWater: Tick = (thing, world) => {
  const { power, type, temperature, cur_temperature: now, error_code: fault } = getParams(thing)
  if (fault && fault !== 'none') return
  if (type !== '0xE2') return world.report(thing, { feedback: power === 'on' && Math.random() < 0.5 ? 'on' : 'off' })
  const isHeating = power === 'on' && now < temperature
  const left = isHeating ? Math.ceil((temperature - now) * 4) : 0
  world.report(thing, {
    cur_temperature: round(isHeating ? now + 0.5 : Math.max(20, now - 0.1)),
    hot_power: isHeating ? 'on' : 'off',
    warm_power: power === 'on' && !isHeating ? 'on' : 'off',
    end_time_hour: Math.floor(left / 60),
    end_time_minute: left % 60,
  })
}
/** Changes the room's temperature as its heater is on or off. */
const heatRoom: Tick = (thing, world) => {
  const { power, cur_temperature: now, running_time: time } = getParams(thing)
  const isOn = power === 'on'
  world.report(thing, {
    cur_temperature: round(isOn ? Math.min(24, now + 0.2) : Math.max(17, now - 0.1)),
    running_time: isOn ? round(time + 0.25) : 0,
  })
}

const behaviours: Behaviour[] = [
  {
    uiid: 151, // air conditioner
    params: {
      power: 'on',
      mode: 'cool',
      temperature: 23,
      small_temperature: 0.5,
      wind_speed: 102,
      wind_swing_lr: 'off',
      wind_swing_ud: 'on',
      power_on_timer: 'off',
      power_off_timer: 'off',
      power_on_time_value: 0,
      power_off_time_value: 0,
      indoor_temperature: 26,
      outdoor_temperature: 31,
      eco: 'off',
    },
    update: withRefusal(withCountdowns),
    tick: changeRoom,
  },
  {
    uiid: 80, // older air conditioner
    params: {
      switch: 'on',
      mode: 2,
      speed: 2,
      setTemp: 24,
      temp: 26,
      hum: 52,
      lock: 0,
      wind: 1,
      errorCode: '0',
    },
    update: withRefusal(),
  },
  {
    uiid: 93, // air cleaner
    params: {
      switch: 'on',
      speed: 3,
      oxygen: 40,
      lock: 0,
      negaions: 1,
      mode: 0,
      air: 1,
      tvoc: 0.21,
      fault: 0,
    },
    update: withRefusal(withAirQuality),
  },
  {
    uiid: 19, // humidifier
    params: { switch: 'on', mode: 'normal', state: 2, water: 1, temperature: 22, humidity: 46 },
    update: withRefusal(withTank),
    tick: useWater,
  },
  {
    uiid: 25, // diffuser
    params: {
      switch: 'on',
      water: 1,
      lightswitch: 1,
      lightmode: 2,
      lightRcolor: 255,
      lightGcolor: 138,
      lightBcolor: 92,
      lightbright: 70,
    },
    update: withRefusal(withTank),
  },
  // Small air cleaner
  { uiid: 46, params: { switch: 'on' }, update: withRefusal() },
  {
    uiid: 105, // bath heater
    params: { mainswitch: 'on', light: 1, wind: 0, aeration: 0, warm1: 1, warm2: 0, temperature: 24 },
    update: withRefusal(controlBathHeater),
  },
  {
    uiid: 175, // water heater
    params: {
      type: '0xE2',
      power: 'on',
      switch: 'on',
      temperature: 60,
      cur_temperature: 42,
      hot_power: 'on',
      warm_power: 'off',
      feedback: 'off',
      end_time_hour: 1,
      end_time_minute: 12,
      error_code: 0,
    },
    update: withRefusal(withBothNames),
    tick: heatWater,
  },
  // Room heater
  { uiid: 178, params: { power: 'on', cur_temperature: 21, running_time: 95 }, update: withRefusal(), tick: heatRoom },
]

const things: ThingPlan[] = [
  { name: 'Air conditioner', uiid: 151, room: 'Living room' },
  { name: 'Humidifier', uiid: 19, room: 'Bedroom' },
]
const room = 'Air and water'
/** Devices for the demo account's home "Workbench". */
const workbench: ThingPlan[] = [
  { name: 'Old air conditioner', uiid: 80, isSupportGroup: false, room },
  { name: 'Air cleaner', uiid: 93, isSupportGroup: false, room, params: { fault: 5, air: 2, tvoc: 0.43 } },
  { name: 'Small air cleaner', uiid: 46, isSupportGroup: false, room },
  { name: 'Diffuser', uiid: 25, room },
  { name: 'Bedside diffuser', uiid: 25, room },
  { name: 'Bath heater', uiid: 105, isSupportGroup: false, room },
  { name: 'Hot water tank', uiid: 175, isSupportGroup: false, room },
  {
    name: 'Gas water heater',
    uiid: 175,
    isSupportGroup: false,
    room,
    params: { type: '0xE3', temperature: 45, feedback: 'on' },
  },
  { name: 'Oil radiator', uiid: 178, isSupportGroup: false, room },
]
const workbenchGroups: GroupPlan[] = [{ name: 'Both diffusers', room, members: ['Diffuser', 'Bedside diffuser'] }]

Object.assign(panelCommands, {
  /** Refuses the next command to an appliance with this error code. */
  refuseAppliance: (world: World, { error }: Params) => void (getRefusal(world).error = error),
  /** Fills or empties the tank. */
  tank(world: World, { id, isFull }: Params) {
    const thing = world.findThing(id)
    if (thing) setWater(thing, world, isFull ? fullTank : 0)
    world.tell('panel', {})
  },
})

const file: DeviceFile = { behaviours, things, workbench: { things: workbench, groups: workbenchGroups } }

export default file
