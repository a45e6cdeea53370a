import type { TimerRecord } from '../../src/things/timers/timerTypes'
import type { DeviceFile } from '../createWorld'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'

const minute = 60_000
const day = 24 * 60 * minute
/** The number with which histories name a timer as the cause of a change. */
const scheduledCause = 3

/** What a timer does next, and when. */
interface Run {
  at: number
  action: Params
}

/** Finds the next time of a weekly timer. `at` is a cron expression in UTC, such as "30 6 * * 1,2". */
function findWeeklyTime(at: string, after: number): number {
  const [minutes, hours, , , days] = at.split(' ')
  const midnight = Math.floor(after / day) * day
  const runs = Array.from({ length: 8 }, (_, index) => midnight + index * day)
    .filter((start) => days === '*' || days!.split(',').includes(String(new Date(start).getUTCDay())))
    .map((start) => start + (Number(hours) * 60 + Number(minutes)) * minute)
  return runs.find((time) => time > after) ?? Infinity
}

/** Finds the next run of a timer that repeats after a period. */
function findCycleRun({ at, do: action, startDo, endDo }: Params, after: number): Run {
  const [start, period, span] = at.split(' ')
  const length = Number(period) * minute
  const rounds = Math.max(0, Math.floor((after - Date.parse(start)) / length))
  const runs = [rounds, rounds + 1].flatMap((round) => {
    const begin = Date.parse(start) + round * length
    return span
      ? [
          { at: begin, action: startDo },
          { at: begin + Number(span) * minute, action: endDo },
        ]
      : [{ at: begin, action }]
  })
  return runs.find((run) => run.at > after)!
}

function findNextRun(timer: TimerRecord, after: number): Run | undefined {
  if (timer.type === 'duration') return findCycleRun(timer, after)
  const at = timer.type === 'repeat' ? findWeeklyTime(timer.at, after) : Date.parse(timer.at)
  return at > after ? { at, action: timer['do'] } : undefined
}

/** Turns a timer's action into params. A device with several channels gets the number of the channel. */
const toParams = ({ itemData }: SimThing, { outlet, switch: state, ...rest }: Params): Params =>
  outlet !== undefined && itemData['params'].switches
    ? { ...rest, switches: [{ outlet, switch: state }] }
    : { ...rest, ...(state !== undefined && { switch: state }) }

/** Lets a device carry out the action of a timer by itself, and report it. */
export function runAction(world: World, thing: SimThing, action: Params): void {
  const params = toParams(thing, action)
  const answer = world.behaviours.get(thing.itemData['extra']?.uiid)?.update?.(params, thing, world) ?? params
  if (!answer['error']) world.report(thing, answer)
}

/** Lets devices run their own timers by the simulator's clock, and report what these have done. */
export function runTimers(world: World): void {
  const planned = new Map<SimThing, (() => void)[]>()

  function plan(thing: SimThing): void {
    for (const cancel of planned.get(thing) ?? []) cancel()
    const cancels: (() => void)[] = []
    const schedule = (timer: TimerRecord, after: number) => {
      const run = timer.enabled ? findNextRun(timer, after) : undefined
      if (!run || run.at === Infinity) return
      const work = () => {
        world.because(scheduledCause, () => runAction(world, thing, run.action))
        schedule(timer, run.at)
      }
      cancels.push(world.clock.at(run.at, work))
    }
    for (const timer of thing.itemData['params'].timers ?? []) if (timer?.at) schedule(timer, world.clock.now())
    planned.set(thing, cancels)
  }

  for (const thing of world.things) plan(thing)
  world.listen((event, change) => event === 'change' && 'timers' in change.params && plan(change.thing))
}

/** Creates a timer that turns a device on; `at` depends on its kind. */
export const timer = (mId: string, kind: string, at: string, more: Params = {}): Params => ({
  mId,
  type: kind === 'delay' ? 'once' : kind,
  tessaly_timer_type: kind,
  at,
  enabled: 1,
  do: { switch: 'on' },
  ...more,
})
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * minute).toISOString()
/** Yesterday at 21:30 UTC: no other timer of the device has this time. */
const lastEvening = new Date(new Date(Date.now() - day).setUTCHours(21, 30, 0, 0)).toISOString()

/** Gives the simulated home a light with timers of all kinds, also one that only other apps know. */
const file: DeviceFile = {
  things: [
    {
      name: 'Porch light',
      uiid: 1,
      room: 'Hall',
      params: {
        timers: [
          timer('past', 'once', lastEvening),
          timer('countdown', 'delay', inMinutes(10), { period: 10, do: { switch: 'off' } }),
          timer('weekdays', 'repeat', '30 6 * * 1,2,3,4,5'),
          timer('both', 'repeat', '0 22 * * *', { do: { switch: 'off' } }),
          { mId: 'tide', tessaly_timer_type: 'tide', enabled: 1, harbour: 'Lake' },
        ],
      },
      tags: { disable_timers: [timer('both', 'repeat', '0 22 * * *', { enabled: 0 })] },
    },
  ],
}

export default file
