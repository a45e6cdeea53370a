/*
 * Checks on a simulated clock which timer actions a device carries out and in what order. Each
 * action has its own word as switch state, so the recorded words show what ran. The clock only
 * moves when the test steps it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { World } from '../world/World'
import { runTimers } from './timers'

const minute = 60_000
let world: World
beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2024-03-05T06:00:00.000Z') }) // a Tuesday
  world = new World()
})
afterEach(() => {
  world.clock.stop()
  vi.useRealTimers()
})

/** A timer’s action; the tests recognise it by its word. */
const createAction = (word: string, outlet?: number) => ({ switch: word, ...(outlet !== undefined && { outlet }) })
/**
 * The time doubles as the id, so timers in one list need different times.
 */
const timer = (type: string, at: string, more: object) => ({
  mId: at,
  type,
  tessaly_timer_type: type,
  at,
  enabled: 1,
  ...more,
})

it('runs the timers of a device until they are replaced', () => {
  const account = world.addAccount({ region: 'us', countryCode: '+1', email: 'a@orvane.test' })
  const lamp = world.addThing(world.getHomes(account)[0]!, {
    name: 'Lamp',
    uiid: 1,
    params: {
      switch: 'off',
      timers: [
        timer('once', '2024-03-05T05:00:00.000Z', { do: createAction('never') }),
        timer('repeat', '30 6 * * 2', { do: createAction('weekly') }),
        timer('duration', '2024-03-05T04:10:00.000Z 120 20', {
          startDo: createAction('start'),
          endDo: createAction('end'),
        }),
        { mId: 'unknown', enabled: 1 },
      ],
    },
  })
  const runActions: string[] = []
  world.listen((event, { params, userAgent }) => {
    // A device change with neither `switch` nor `switches` would throw here.
    if (event === 'change' && userAgent === 'device') runActions.push(params.switch ?? params.switches[0])
  })
  runTimers(world)
  world.clock.step(3 * 60 * minute)
  // From 6:00 to 9:00, the 120-minute cycle begun at 4:10 starts at 6:10 and 8:10 and ends 20
  // minutes later; at 6:30, "weekly" precedes "end".
  expect(runActions).toEqual(['start', 'weekly', 'end', 'start', 'end'])
  world.command(lamp, { timers: [timer('repeat', '30 6 * * 2', { do: createAction('weekly') })] })
  world.clock.step(7 * 24 * 60 * minute)
  // Skips the five earlier actions; next Tuesday's 6:30 falls within the week.
  expect(runActions.slice(5)).toEqual(['weekly'])
})
