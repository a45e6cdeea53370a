import type { DeviceFile } from '../createWorld'
import { panelCommands } from '../panel/commands'
import { reportSoon } from '../world/reportSoon'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

// What helps in the house: a robot, a washing machine, a bed, a keypad.

type Update = NonNullable<Behaviour['update']>
const minute = 60_000
const getParams = ({ itemData }: SimThing): Params => itemData['params']

/** The values of the robot's `status`. */
const [waiting, cleaning, turnedOff] = [0, 1, 2]
/** The `mode` in which the robot drives home. */
const toDock = 4
/** Carries out a command to the robot. It drives in a direction until it gets "stop". */
const controlRobot: Update = (params, thing, world) => {
  const { switch: power, mode } = params
  if (power) reportSoon(thing, world, { status: power === 'on' ? waiting : turnedOff })
  if (mode !== undefined)
    reportSoon(thing, world, { errorStatus: 0, status: mode && mode !== toDock ? cleaning : waiting })
  return params
}
/** Lets the robot clean until it is nearly empty, drive home and charge. Now and then something is in its way. */
const moveRobot: NonNullable<Behaviour['tick']> = (thing, world) => {
  const { status, mode, battery, errorStatus } = getParams(thing)
  if (errorStatus) return
  if (status === cleaning) {
    const left = battery - 1
    if (left % 37 === 0) return world.report(thing, { battery: left, errorStatus: 1 + (left % 7), status: waiting })
    return world.report(thing, left > 15 ? { battery: left } : { battery: left, mode: toDock, status: waiting })
  }
  if (mode === toDock && battery < 100) world.report(thing, { battery: Math.min(100, battery + 2) })
}

/** The length of a wash in minutes. */
const washTime = 95
/** Functions that stop the countdown of each washing machine. */
const countdowns = new WeakMap<SimThing, () => void>()
/** Counts down the minutes of a wash, or of the wait for it. */
function countDown(thing: SimThing, world: World): void {
  countdowns.get(thing)?.()
  countdowns.set(
    thing,
    world.clock.after(minute, () => {
      const { running_status: status, remain_time: left, appointment_time: wait } = getParams(thing)
      if (status === 'start')
        world.report(thing, left > 1 ? { remain_time: left - 1 } : { remain_time: 0, running_status: '' })
      else if (status === 'delay')
        world.report(
          thing,
          wait > 1
            ? { appointment_time: wait - 1 }
            : { appointment: 'off', appointment_time: 0, running_status: 'start', remain_time: washTime },
        )
      else return
      countDown(thing, world)
    }),
  )
}
/** Carries out a command to the washing machine. */
const controlWasher: Update = ({ control, ...params }, thing, world) => {
  const { remain_time: left, error_code: fault } = getParams(thing)
  if (fault && control === 'start') return { error: 4102 }
  const next: Params = {}
  if (control === 'start') Object.assign(next, { running_status: 'start', remain_time: left || washTime })
  if (control === 'pause') next['running_status'] = 'pause'
  if (control === 'cancel') Object.assign(next, { running_status: '', appointment: 'off' })
  if (params['appointment'] === 'on') next['running_status'] = 'delay'
  if (params['power'] === 'off') next['running_status'] = ''
  if ('running_status' in next) {
    reportSoon(thing, world, next)
    countDown(thing, world)
  }
  return params
}

const bedAtRest = { massage: 'off', upDown: 'off', angle: 'off', position: 'off' }

const behaviours: Behaviour[] = [
  {
    uiid: 55, // robot
    params: { switch: 'on', status: waiting, errorStatus: 0, mode: 0, voice: 0, color: 1, recharge: 2, battery: 82 },
    update: controlRobot,
    tick: moveRobot,
  },
  {
    uiid: 176, // washing machine
    params: { power: 'on', running_status: '', remain_time: 0, error_code: 0, appointment: 'off', appointment_time: 0 },
    update: controlWasher,
  },
  {
    uiid: 49, // electric bed
    params: { switch: 'on', vibrate: 'on', ...bedAtRest },
    update(params, thing, world) {
      if (params['switch'] === 'off') reportSoon(thing, world, { ...bedAtRest, vibrate: 'off' })
      return params
    },
  },
  // Door keypad
  { uiid: 156, params: { keyboard: [] } },
]

const room = 'Laundry'
const things: ThingPlan[] = [
  { name: 'Robot', uiid: 55, room },
  { name: 'Washer', uiid: 176, room, params: { running_status: 'pause', remain_time: 125 } },
  { name: 'Big bed', uiid: 49, room: 'Bedroom' },
  {
    name: 'Door keypad',
    uiid: 156,
    room: 'Hall',
    params: {
      keyboard: [{ index: 0, name: 'Alex' }, { index: 2, name: 'Ana' }, { index: 1, name: 'Cleaner' }, { index: 3 }],
    },
  },
]

Object.assign(panelCommands, {
  /** Lets an appliance report a fault; 0 ends it. */
  applianceFault(world: World, { id, code }: Params) {
    const thing = world.findThing(id)
    if (!thing) return
    const isRobot = thing.itemData['extra'].uiid === 55
    world.report(
      thing,
      isRobot ? { errorStatus: code } : { error_code: code, ...(code && { running_status: 'fault' }) },
    )
  },
})

const file: DeviceFile = { behaviours, things }
export default file
