/*
 * Checks the app's verdict on automations against what happens in a simulated world. It builds one
 * automation for each mix of “and” or “or”, one or two starts and a window of time, and asks
 * `verify` which of them may start. Then the clock runs for eight days while the door and the base
 * scene are triggered each hour. The histories show which automations ran, and a difference in
 * either direction is an error.
 */
import { expect, it } from 'vitest'
import { getSceneBook } from '../simulator/cloud/scenes'
import { World } from '../simulator/world/World'
import { VERIFY_CODE } from '../src/things/scenes/sceneContract'
import { SceneEntity } from '../src/things/scenes/SceneEntity'
import { getPhoneZone } from '../src/things/scenes/timerInfo'
import type { Params } from '../src/things/templates/template'

// The app accepts exactly the automations that can start: the simulated cloud runs all of them for a week.

const hour = 3_600_000
const zone = getPhoneZone()
/**
 * Days count from Sunday as 1: Monday is 2 and Tuesday is 3 below.
 */
const allWeek = [1, 2, 3, 4, 5, 6, 7]
/**
 * The sun moves 15 degrees an hour, so this place has its noon at about 12 in the phone's zone.
 * Zone 2 gives longitude 30.
 */
const here = { longitude: 15 * zone, latitude: 50 }
const place = { location: `${here.longitude},${here.latitude}` }

const createTimerTrigger = (timerInfo: Params) => ({ triggerType: 'timer', timerInfo: { zone, ...timerInfo } })
const createSunTrigger = (type: string, offsetMinutes = 0) => ({
  triggerType: 'sun',
  sunInfo: { type, offsetMinutes, location: here },
})
/** A time in five hours. Not at the full hour: the simulated sun sets then, and both would start at once. */
const soon = new Date(Date.now() + 5 * hour).setMinutes(20)
/** What can start an automation. */
const starts: Record<string, Params> = {
  'Monday 8:00': createTimerTrigger({ type: 'dayOfWeek', days: [2], hour: 8, minute: 0 }),
  'once, soon': createTimerTrigger({ type: 'oneShot', timestamp: soon }),
  'once, over': createTimerTrigger({ type: 'oneShot', timestamp: Date.now() - hour }),
  'a date that is over': createTimerTrigger({ type: 'date', timestamp: Date.now() - 30 * hour }),
  sunset: createSunTrigger('sunset'),
  'after sunrise': createSunTrigger('sunrise', 30),
  'another scene': { triggerType: 'scene', otherSceneInfo: { id: 'base', name: 'Base' } },
  'the door': { triggerType: 'device', deviceInfo: { deviceid: 'door', expression: "update.params.switch=='on'" } },
}
/** At which times an automation may start. */
const windows: Record<string, Params> = {
  always: { optTime: 'any', week: allWeek },
  'on Tuesday': { optTime: 'any', week: [3] },
  'from 7 to 9': { optTime: 'range', week: allWeek, startHour: 7, startMin: 0, endHour: 9, endMin: 0 },
  'from 22 to 6 on Monday': { optTime: 'range', week: [2], startHour: 22, startMin: 0, endHour: 6, endMin: 0 },
  'by day': { optTime: 'day', week: allWeek, sunRange: place },
  'by night': { optTime: 'night', week: allWeek, sunRange: place },
  'on no day': { optTime: 'any', week: [] },
}
/** Each of the starts alone, and each pair of them. */
const groups = Object.keys(starts).flatMap((first, place, all) => [
  [first],
  ...all.slice(place + 1).map((two) => [first, two]),
])

// The 8 starts make 8 single groups and 28 pairs. With 2 types and 7 windows that is 504
// combinations, less those skipped below.
it('an automation that can be turned on starts within a week, and no other does', () => {
  const world = new World()
  const home = world.addHomeOf(world.addAccount({ region: 'eu', countryCode: '+49' }), 'Home')
  const door = world.addThing(home, { deviceid: 'door', name: 'Door', uiid: 1, params: { switch: 'on' } })
  const book = getSceneBook(world)
  // The fixed id is set after `add`, so that the start “another scene” refers to this one.
  const base = Object.assign(book.add(home, { name: 'Base', sceneType: 'manual', operations: [] }), { id: 'base' })
  for (const type of ['and', 'or'])
    for (const group of groups)
      for (const [name, window] of Object.entries(windows)) {
        const triggers = group.map((start) => starts[start]!)
        // the app doesn't know the exact hours of the sun
        const unknown = { range: 'sun', day: 'timer', night: 'timer' }[window['optTime'] as string]
        // “By day” gives `timer` here, so it is skipped for “Monday 8:00” but kept for “sunset”.
        // For `any` the lookup gives undefined, which no trigger has as its type, so nothing is
        // skipped.
        if (triggers.some(({ triggerType }) => triggerType === unknown)) continue
        book.add(home, {
          name: `${group.join(` ${type} `)}, ${name}`,
          sceneType: 'condition',
          condition: { type, triggers },
          optRanges: [{ zone, ...window }],
          operations: [],
        })
      }
  const automations = book.scenes.filter(({ sceneType }) => sceneType === 'condition')
  // The verdicts are taken before the clock moves: “once, soon” still lies ahead now, but not
  // after the run.
  const mayStart = new Map(
    automations.map((record) => {
      const { error } = SceneEntity.createFromServerData(record).condition!.verify()
      return [record, error === VERIFY_CODE.SUCCESS]
    }),
  )
  // These 192 hours contain each day of the week from midnight to midnight, whatever the time at
  // the start.
  for (let passed = 0; passed < 8 * 24; passed++) {
    world.clock.step(hour)
    // Off comes first, so that each hour brings a new change to “on”.
    world.report(door, { switch: 'off' })
    world.report(door, { switch: 'on' })
    book.run(base, 'manual')
  }
  world.clock.stop()
  const ran = new Set(book.histories.map(({ sid }) => sid))
  // Wrong is what was accepted but never ran, and also what was refused but ran.
  const wrong = automations.filter((one) => mayStart.get(one) !== ran.has(one['id']))
  expect(wrong.map(({ name, id }) => `${name}: ${ran.has(id) ? 'starts' : 'never starts'}`)).toEqual([])
})
