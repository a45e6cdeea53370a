/*
 * Checks that heating devices take over the targets of their weekly programs as simulated time
 * passes. Each test builds its own world, installs the heating handlers before it moves the clock,
 * and then reads the device's params.
 */
import { afterEach, expect, it } from 'vitest'
import { writeDay } from '../../src/families/climate/programs/dayProgram'
import { createWorld } from '../createWorld'
import { Api } from '../http/Api'
import type { World } from '../world/World'
import heating from './heating'

let world: World
afterEach(() => world.clock.stop())

it('lets a radiator follow its program of the week', async () => {
  world = await createWorld()
  heating(new Api(world))
  const radiator = world.things.find(({ itemData }) => itemData['name'] === 'Bedroom radiator')!
  const { params } = radiator.itemData
  // Starts are minutes after midnight: 390 is 6:30 and 1320 is 22:00.
  const day = writeDay([
    { start: 390, target: 230 },
    { start: 1320, target: 160 },
  ])
  // The same program on all seven days keeps the result independent of the weekday on which the
  // test runs.
  const week = Object.fromEntries(['mon', 'tues', 'wed', 'thur', 'fri', 'sat', 'sun'].map((id) => [id, day]))
  // Begins at the night target, so the 230 expected in the morning must come from the program.
  world.command(radiator, { ...week, workMode: '2', autoTargetTemp: 160 })
  const now = new Date(world.clock.now())
  const morning = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1, 6, 35).getTime()
  const night = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1, 23, 0).getTime()
  world.clock.step(morning - world.clock.now())
  expect([params.workMode, radiator.itemData['params'].autoTargetTemp, radiator.itemData['params'].workState]).toEqual([
    '0',
    230,
    '1',
  ])
  world.clock.step(night - world.clock.now())
  expect(radiator.itemData['params'].autoTargetTemp).toBe(160)
})

it('gives a thermostat the target of its program in the unit that it shows', async () => {
  world = await createWorld()
  heating(new Api(world))
  const thermostat = world.things.find(({ itemData }) => itemData['name'] === 'Downstairs heating')!
  // One entry from midnight covers the whole day, whatever the time now.
  const whole = writeDay([{ start: 0, target: 215 }])
  const week = Object.fromEntries(['mon', 'tues', 'wed', 'thur', 'fri', 'sat', 'sun'].map((id) => [id, whole]))
  world.command(thermostat, { ...week, workMode: 2 })
  // The programs are checked once a minute.
  world.clock.step(60_000)
  // 215 means 21.5 °C, which is 70.7 °F, rounded to 71.
  expect(thermostat.itemData['params'].targetTemp).toBe(71)
})
