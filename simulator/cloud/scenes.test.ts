/*
 * Runs scenes directly in a SceneBook, without HTTP, and moves the simulated clock by hand instead
 * of waiting. Each test gets a new world in which the lamp and the door start switched off. Most
 * tests add an automation whose only action turns the lamp on, then report a change of the door or
 * step the clock, so a lit lamp means that the scene has run.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import type { Params, SimHome, SimThing } from '../world/types'
import { World } from '../world/World'
import { getSceneBook, type SceneBook } from './scenes'

const minute = 60_000
/**
 * With 'any' only the weekday counts, so a range with all seven days is open at every moment.
 */
const always = { optTime: 'any', week: [1, 2, 3, 4, 5, 6, 7], zone: 0 }
let world: World
let book: SceneBook
let home: SimHome
let lamp: SimThing
let door: SimThing

beforeEach(() => {
  world = new World()
  const account = world.addAccount({ region: 'eu', countryCode: '+49' })
  home = world.addHomeOf(account, 'Home')
  const add = (name: string) => world.addThing(home, { name, uiid: 1, params: { switch: 'off', power: 0 } })
  lamp = add('Lamp')
  door = add('Door')
  // The book starts listening to the world in its constructor, so it has to exist before a test
  // reports a change.
  book = getSceneBook(world)
})
afterEach(() => world.clock.stop())

const id = ({ itemData }: SimThing): string => itemData['deviceid']
const createTurnAction = (thing: SimThing, state: string) => ({
  actionType: 'device',
  deviceInfo: { deviceid: id(thing), params: { switch: state } },
})
const createDeviceTrigger = (thing: SimThing, expression: string) => ({
  triggerType: 'device',
  deviceInfo: { deviceid: id(thing), expression },
})
const isOn = (thing: SimThing) => thing.itemData['params'].switch === 'on'
const addAutomation = (type: string, triggers: Params[], optRanges: Params[] = [always]) =>
  book.add(home, {
    name: 'a',
    sceneType: 'condition',
    condition: { type, triggers },
    optRanges,
    operations: [createTurnAction(lamp, 'on')],
  })

it('runs its actions in order with the pauses between, and leaves those of local devices to the app', () => {
  const wait = { actionType: 'delay', delayInfo: { seconds: 90 } }
  const local = { actionType: 'localDevice', localDeviceInfo: { deviceid: id(door), params: { switch: 'on' } } }
  const scene = book.add(home, {
    name: 's',
    sceneType: 'manual',
    operations: [createTurnAction(lamp, 'on'), local, wait, createTurnAction(lamp, 'off')],
  })
  book.run(scene, 'manual')
  expect([isOn(lamp), isOn(door)]).toEqual([true, false])
  // The pause lasts 90 seconds: after 89 the lamp is still on, and at 91 the last action has run.
  world.clock.step(89_000)
  expect(isOn(lamp)).toBe(true)
  world.clock.step(2000)
  expect(isOn(lamp)).toBe(false)
  // The history is written when the last action is done. It has three entries for four actions,
  // since the local one is left out; the middle one is the pause.
  expect(book.histories[0]).toMatchObject({ sid: scene['id'], operations: [{ error: 0 }, {}, { error: 0 }] })
})

it('starts when a device reports the expected state', () => {
  addAutomation('and', [
    createDeviceTrigger(door, "update.params.switch=='on'"),
    createDeviceTrigger(lamp, 'update.params.power<5'),
  ])
  world.report(door, { power: 9 })
  expect(isOn(lamp)).toBe(false)
  // The lamp reports nothing itself. For 'and', its condition is checked against its present
  // state, where a power of 0 is below 5.
  world.report(door, { switch: 'on' })
  expect(isOn(lamp)).toBe(true)
})

it('compares numbers and texts without quotes', () => {
  addAutomation('or', [createDeviceTrigger(door, 'update.params.workMode==1&&update.params.mode==breeze')])
  // The reported text '1' equals the unquoted 1, so here only the mode holds the scene back.
  world.report(door, { workMode: '1', mode: 'steady' })
  expect(isOn(lamp)).toBe(false)
  world.report(door, { workMode: '1', mode: 'breeze' })
  expect(isOn(lamp)).toBe(true)
})

it('runs at any time without time ranges', () => {
  addAutomation('or', [createDeviceTrigger(door, "update.params.switch=='on'")], [])
  world.report(door, { switch: 'on' })
  expect(isOn(lamp)).toBe(true)
})

it('starts when either side of "||" is true', () => {
  // The door has no op, so that side stays false and curPercent alone decides.
  addAutomation('or', [createDeviceTrigger(door, "update.params.op=='open'||update.params.curPercent==0")])
  world.report(door, { curPercent: 50 })
  expect(isOn(lamp)).toBe(false)
  world.report(door, { curPercent: 0 })
  expect(isOn(lamp)).toBe(true)
})

it('starts at its time, within its time ranges', () => {
  const soon = new Date(world.clock.now() + 3 * minute)
  const [hour, minutes] = [soon.getUTCHours(), soon.getUTCMinutes()]
  // Scenes count weekdays from 1 for Sunday, while getUTCDay counts from 0.
  const days = [soon.getUTCDay() + 1]
  const at = { triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days, hour, minute: minutes, zone: 0 } }
  // Opens the range only on the day after the timer's: 2 gives 3, and 7 wraps round to 1. The
  // timer comes due within the five minutes but finds the range closed.
  const other = addAutomation('or', [at], [{ ...always, week: [(days[0]! % 7) + 1] }])
  world.clock.step(5 * minute)
  expect(isOn(lamp)).toBe(false)
  // The book keeps this same object, so the change takes effect at once. The timer is weekly, so
  // seven more days are needed to reach its next turn.
  other['optRanges'] = [always]
  world.clock.step(24 * 60 * minute * 7)
  expect(isOn(lamp)).toBe(true)
})
