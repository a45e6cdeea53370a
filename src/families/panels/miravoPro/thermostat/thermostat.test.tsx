/*
 * Checks that the thermostats stored in a panel's `temp_control` list agree with the cloud scenes
 * that do the switching. The first tests cover plan times, overlaps and units without a home; most
 * of the others call `aPanel`, which builds a home and keeps panel commands and cloud scenes in
 * memory, so that both sides can be compared after each step. The later tests break a change off
 * once the panel has stored it but before the cloud has. What is left to do then waits in `due`
 * until `followThermostats` or `followHeaters` picks it up. Tests that involve this need `signIn`
 * first, and have to stop the followers they start.
 */
import { runInAction } from 'mobx'
import { beforeEach, describe, expect, it, test, vi } from 'vitest'
import { RequestQueueOperator } from '../../../../connectivity/operator/RequestQueueOperator'
import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { due } from '../../../../core/due/due'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import * as command from '../../../../things/command/commandThing'
import { DeviceOperateRecordApi } from '../../../../things/history/DeviceOperateRecordApi'
import { aHome } from '../../../../things/kits/aHome'
import { readAir } from '../../../../things/kits/readings/air'
import { freshness } from '../../../../things/model/freshness'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { wholeHome } from '../../../../things/model/wholeHome'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { getPhoneZone } from '../../../../things/scenes/timerInfo'
import { askToDeleteThing } from '../../../../things/settings/deleteThing'
import type { Params } from '../../../../things/templates/template'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import sensors from '../../../sensors/templates'
import templates from '../../templates'
import { followHeaters } from '../../heaters/followHeaters'
import { panelScenes } from '../scenes'
import { readChosen, withTouched } from './DeviceChoice'
import { DeviceSceneHttp } from './DeviceSceneHttp'
import { followThermostats } from './changes'
import { switchOffOrphans } from './release'
import { findLastMinute, getAutoPlanTimeDesc, getAutoTargetTemp, getTarget, readWindow } from './planRules'
import { readSource } from './reading'
import { findOverlapped } from './overlaps'
import { type AutoPlan, getThingTempControlItem, type Thermostat } from './record'
import { scenesOf, type ServerScene, type SourceInfo, withWorkingPlans } from './scenePairs'
import { TempControlService } from './TempControlService'
import { changeToTemperatureC, changeToTemperatureF, getUnit, isUnusual } from './units'
import { watchDeletions } from './watchDeletions'

/**
 * These are called without the service in front, so they must work without a `this` that is set by
 * the call.
 */
const { addTempControl, addAutoPlan, changeTrigger, getAutoPlanById, toggleTempControl } = TempControlService

/** A thermostat's plan: this temperature between two hours of the day. */
const plan = (temperature: number, from: number, to: number, more: Partial<AutoPlan> = {}): AutoPlan => ({
  id: `plan ${temperature}`,
  temperature,
  startTime: { hour: from, minute: 0 },
  endTime: { hour: to, minute: 0 },
  allDay: from === to,
  zone: getPhoneZone(),
  ...more,
})
/**
 * Weekdays count from 1 for Sunday, so 2 is Monday. The plan belongs to the day on which it
 * starts: this one runs from Monday 22:00 into Tuesday morning. Its id is `plan 18`, and copies
 * made by spreading keep that id even if they change the temperature.
 */
const night = plan(18, 22, 6, { dayOfWeeks: [2] })
/**
 * Equal hours make `always` an all-day plan. Neither plan has `dayOfWeeks`, which means that it
 * holds on every day.
 */
const [morning, always] = [plan(21, 8, 10), plan(19, 0, 0)]

/** Waits until answers that have arrived are handled. */
const tick = () => new Promise((done) => setTimeout(done))

/** 6 December 2026 is a Sunday. */
test.each<[string, AutoPlan[], day: number, hour: number, minute: number, target: number | undefined]>([
  ['late on its day', [night], 7, 23, 30, 18],
  ['after midnight', [night], 8, 5, 0, 18],
  ['its last minute', [night], 8, 6, 0, 18],
  ['over', [night], 7, 12, 0, undefined],
  ['early on its day, which began on another', [night], 7, 5, 0, undefined],
  ['another day', [night], 6, 23, 30, undefined],
  ['times before whole days', [always, morning], 7, 9, 0, 21],
  ['whole days for the rest', [always, morning], 7, 11, 0, 19],
])('the target of the plan that applies now: %s', (_, plans, day, hour, minute, target) => {
  // Months count from 0 in `Date`, so 11 is December. The date is in the phone's own time, which
  // matches the zone that `plan` fills in. At exactly 06:00 the night plan still gives its 18
  // degrees. On Monday at 05:00 it gives nothing, because that morning would belong to a plan that
  // began on Sunday.
  expect(getAutoTargetTemp(plans, new Date(2026, 11, day, hour, minute))).toBe(target)
})

/** A minute that comes each week on these days. */
const weekly = (days: number[], hour: number, minute = 59) => ({ days, hour, minute })
// A plan that passes midnight ends on the following day, and day 7 wraps round to 1: Monday and
// Saturday from 22:00 give 05:59 on days 3 and 1. An end at 00:00 stays on the starting day as
// 23:59. Whole days that touch have one common end: 7, 1 and 2 follow each other across the end of
// the week, so only day 2 has a last minute. Without any gap there is none.
test.each<[string, AutoPlan, last: object | undefined]>([
  ['on its own day', { ...morning, dayOfWeeks: [2, 7] }, weekly([2, 7], 9)],
  ['after midnight', { ...night, dayOfWeeks: [2, 7] }, weekly([3, 1], 5)],
  ['at midnight', plan(20, 22, 0, { dayOfWeeks: [7] }), weekly([7], 23)],
  ['two whole days in a row, and one apart', { ...always, dayOfWeeks: [1, 2, 7] }, weekly([2], 23)],
  ['round the clock', always, undefined],
])('the last minute of a plan: %s', (_, own, last) => {
  expect(findLastMinute(readWindow(own))).toEqual(last)
})

test('finds a plan for the same hours, also past midnight and on whole days', () => {
  // The order counts: `always` collides with both plans, and the first in the list is the one
  // returned.
  const others = [night, morning]
  const find = (one: AutoPlan) => findOverlapped(readWindow(one), others)
  // Day 3 is Tuesday. The night plan of Monday lasts until Tuesday 06:00, so the two share the
  // hour from 05:00, although their lists of days have nothing in common. Moved to day 4, the same
  // hours are free.
  const early = plan(20, 5, 7, { dayOfWeeks: [3] })
  // The last plan starts at 10:00, just when the morning plan ends. Plans that only touch don't
  // count as overlapping.
  expect([find(early), find(always), find({ ...early, dayOfWeeks: [4] }), find(plan(20, 10, 12))]).toEqual([
    night,
    night,
    undefined,
    undefined,
  ])
})

it('reads a plan in which other clients have left out fields', () => {
  // What remains is the id, the temperature, the zone and `allDay`. With no days given the plan
  // holds daily, so the result is 19 at whatever moment the test runs.
  const { startTime, endTime, dayOfWeeks, ...bare } = { ...always, dayOfWeeks: [1] }
  expect([getAutoTargetTemp([bare]), getAutoPlanTimeDesc(bare).timeDec]).toEqual([19, 'All day'])
})

it('every whole °F stays the same when it is stored in °C', () => {
  // The range is 61 to 88 °F, which is about 16 to 31 °C, the limits that the next check shows.
  const all = Array.from({ length: 28 }, (_, place) => 61 + place)
  // This works because °C are stored in steps of 0.5, which is 0.9 °F. Two neighbouring whole °F
  // therefore can't fall on the same step. Coarser steps would make a target jump when it is shown
  // again.
  expect(all.map((shown) => changeToTemperatureF(changeToTemperatureC(shown)))).toEqual(all)
  // 70 °F is 21.1 °C and becomes 21, and 71 °F is 21.7 °C and becomes 21.5. The other two lie
  // outside the range and are moved to its ends, 31 and 16.
  expect([70, 71, 100, 40].map((shown) => changeToTemperatureC(shown))).toEqual([21, 21.5, 31, 16])
})

it('the app asks about a target that is unusual for heating or cooling', () => {
  // The number is in the unit that the user sees, so the unit has to come with it: 68 °F is 20 °C,
  // which is unusual for heating, while 21 °C isn't. For cooling, 28 °C is unusual and 27.5 °C
  // isn't.
  const asks = (shown: number, type: 'heat' | 'cool', isF = false) => isUnusual(shown, type, getUnit(isF))
  expect([asks(18, 'heat'), asks(21, 'heat'), asks(28, 'cool'), asks(27.5, 'cool'), asks(68, 'heat', true)]).toEqual([
    true,
    false,
    true,
    false,
    true,
  ])
})

/** A panel with two sensors and something to switch, and a cloud that keeps its scenes. */
function aPanel(uiid = 1770) {
  // Sensors report hundredths of a degree, so 1900 is 19 °C. The heater has two channels, which
  // lets tests tell apart "the whole device" and "the chosen channel".
  const [panel, sensor, other, heater] = aHome(
    [...templates, ...sensors],
    { uiid: 195, params: { temp_control: [] } },
    { uiid, params: { temperature: 1900 } },
    { uiid: 7001, params: { temperature: 2200 } },
    { uiid: 133, params: { switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })) } },
  ).things as [any, any, any, any]
  // Tests and mocks replace `scenes` as a whole and don't change the array in place. They must go
  // through this object, since a copy of the list goes stale with the next change.
  const cloud: { scenes: ServerScene[]; refuses?: 'add' | 'edit' | 'delete' } = { scenes: [] }
  let lastId = 0
  const isRefused = (what: string) => cloud.refuses === what
  // The panel takes over a command at once, so `records()` shows the new state as soon as the
  // service has its answer. Tests for a lost connection swap this implementation.
  vi.spyOn(RequestQueueOperator, 'handleWithVibrate').mockImplementation(async (thing, params) => {
    thing.updateParams(params)
    return { error: 0 }
  })
  vi.spyOn(ThingHttp, 'getDeviceRelation').mockResolvedValue({ error: 0, data: { relation: [] } })
  vi.spyOn(ThingHttp, 'setDeviceRelation').mockResolvedValue({ error: 0 })
  // Pages count from 0 and hold 30 scenes. The clone matters: without it, code that alters a scene
  // it has read would also alter the cloud, and a forgotten `editScene` would go unnoticed.
  vi.spyOn(DeviceSceneHttp, 'getSceneDetailsByDeviceId').mockImplementation(async (_, page) => ({
    error: 0,
    data: { scenes: structuredClone(cloud.scenes.slice(page * 30, page * 30 + 30)) },
  }))
  vi.spyOn(DeviceSceneHttp, 'addScene').mockImplementation(async (scenes) => {
    // The cloud gives out the ids. The counter belongs to one `aPanel`, so they are unique within
    // a test.
    const made = (scene: SceneEntity) =>
      ({ ...structuredClone(scene.createAddParams()), id: `${++lastId}` }) as ServerScene
    cloud.scenes = [...cloud.scenes, ...scenes.map(made)] // also where it says no, as after a lost answer
    return !isRefused('add')
  })
  vi.spyOn(DeviceSceneHttp, 'editScene').mockImplementation(async (scenes) => {
    // Unlike a refused `addScene`, a refused edit leaves the stored scenes untouched.
    if (isRefused('edit')) return false
    // An update replaces the whole stored scene, so fields that `createUpdateParams` leaves out
    // are lost. Ids that the cloud doesn't know are ignored, and the order of the scenes stays, on
    // which the tests rely when they pick scenes by position.
    const sent = new Map(scenes.map((scene) => [scene.id, structuredClone(scene.createUpdateParams()) as ServerScene]))
    cloud.scenes = cloud.scenes.map((scene) => sent.get(scene.id) ?? scene)
    return true
  })
  vi.spyOn(DeviceSceneHttp, 'deleteScene').mockImplementation(async (ids) => {
    cloud.scenes = cloud.scenes.filter(({ id }) => !ids.includes(id))
  })
  /** What a new thermostat for heating or cooling gets from the page that adds it. */
  const source = (type: SourceInfo['type']): SourceInfo => ({
    deviceid: sensor.deviceid,
    name: 'Study',
    targetTemp: 21,
    precision: 0.5,
    type,
  })
  /** Of each stored scene: its condition, to what it switches the channels, and whether it is active. */
  const describe = () =>
    cloud.scenes.map(({ condition, operations }) => [
      condition.triggers[0].deviceInfo.expression.replace('update.params.', ''),
      operations[0].deviceInfo.params.switches.map((one: Params) => one['switch']).join(),
      !condition.disable,
    ])
  const records = (): Thermostat[] => panel.protocol.temp_control
  // `describe` and `records` are functions because they have to read the state anew after each
  // step. In a test that takes `describe` from here, it hides the one of vitest.
  return { panel, sensor, other, heater, cloud, source, describe, records }
}

it('a thermostat’s two scenes turn the heater on at one side of the target and off at the other', async () => {
  const { panel, heater, source, describe, records } = aPanel()
  // The target is 21 and the precision 0.5, so heating starts below 20.5 and stops above 21.5.
  // Between the two neither scene acts, which keeps the heater from switching back and forth.
  // Cooling uses the same limits the other way round.
  const made = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  expect(records()).toEqual([made])
  await addTempControl(panel, source('cool'), [heater])
  expect(describe()).toEqual([
    ['temperature<20.5', 'on,on', false],
    ['temperature>21.5', 'off,off', false],
    ['temperature>21.5', 'on,on', false],
    ['temperature<20.5', 'off,off', false],
  ])
  expect(await toggleTempControl(made.id, true, panel)).toBe('success')
  // Scenes are created inactive, and starting one thermostat must leave those of the other alone,
  // even though both have the same sensor and heater.
  expect(describe().map(([, , isActive]) => isActive)).toEqual([true, true, false, false])
})

test.each([1770, 1771, 7001, 7014])('a sensor of type %i is read, and starts the scenes', async (uiid) => {
  const { panel, heater, sensor, source, describe } = aPanel(uiid)
  sensor.updateParams({ temperature: 1920 })
  await addTempControl(panel, source('heat'), [heater])
  // The reading is divided by 100, from 1920 to 19.2, whereas the condition of the scene is in
  // degrees: 20.5 and not 2050.
  expect([readSource(sensor).temperature, describe()[0]![0]]).toEqual([19.2, 'temperature<20.5'])
})

test('a sensor’s temperature comes from its state object, not from its params', () => {
  const { sensor } = aPanel()
  // The params still say 1900 here, which would read as 19. Only the getter can lead to 21 and 40.
  vi.spyOn(sensor.protocol, 'roomAir', 'get').mockReturnValue(readAir(21, 40)) // whole degrees
  expect(readSource(sensor)).toEqual({ temperature: 21, humidity: 40 })
})

it('if two phones add the last possible thermostat, one succeeds, and nothing is left of the other', async () => {
  const { panel, heater, source, cloud, records } = aPanel()
  // Seven thermostats are there already and eight is the limit, so there is room for just one
  // more. The records have nothing but an id, which is enough to be counted.
  panel.updateParams({ temp_control: Array.from({ length: 7 }, (_, place) => ({ id: `${place}` })) })
  // Both calls start before either has finished. The second must count the record of the first, or
  // the panel would end up with nine.
  const ends = await Promise.all([1, 2].map(() => addTempControl(panel, source('heat'), [heater])))
  expect(ends).toEqual([expect.objectContaining({ name: 'Study' }), 'full'])
  // Two scenes are those of the winner. Four would mean that the rejected thermostat had left its
  // own pair behind, with no record pointing to it.
  expect([records().length, cloud.scenes.length]).toEqual([8, 2])
})

it('scenes that were deleted with their sensor are created again for the next one, with the chosen channels', async () => {
  const { panel, heater, other, source, cloud, describe } = aPanel()
  // Only channel 1 is chosen, so a scene with `on,on` further down would mean that the choice was
  // lost.
  const operationValue = [{ deviceid: heater.deviceid, value: { switches: [{ outlet: 1, switch: 'on' }] } }]
  const { id } = (await addTempControl(panel, { ...source('heat'), operationValue }, [heater])) as Thermostat
  await addAutoPlan(id, night, panel)
  await toggleTempControl(id, true, panel)
  // Of four scenes, two for the target set by hand and two for the plan, only the last survives:
  // the one that switches off for the plan. From it the service has to learn which channel the
  // other three must switch.
  cloud.scenes = cloud.scenes.slice(3) // a plan also ends by the clock
  // The limits come back from the record: 21 gives 20.5 and 21.5, and the plan's 18 gives 17.5 and
  // 18.5. The first pair is active because the thermostat is on and follows the target set by
  // hand; the pair of the plan isn't.
  expect(await changeTrigger(id, other.deviceid, panel)).toBe('success')
  expect(describe()).toEqual([
    ['temperature<20.5', 'on', true],
    ['temperature>21.5', 'off', true],
    ['temperature<17.5', 'on', false],
    ['temperature>18.5', 'off', false],
  ])
  expect(cloud.scenes.every(({ condition }) => condition.triggers[0].deviceInfo.deviceid === other.deviceid)).toBe(true)

  cloud.scenes = [] // now it isn't known any more which channel it was
  await toggleTempControl(id, false, panel)
  // The panel's record alone isn't enough to build scenes. Starting is refused until
  // `changeOperations` has named the devices and channels again.
  expect(await toggleTempControl(id, true, panel)).toBe('noDevice')
  expect(await TempControlService.changeOperations(id, [heater.deviceid], panel, operationValue)).toBe('success')
  expect(await toggleTempControl(id, true, panel)).toBe('success')
})

it('the scenes of plans are created again also if no target was ever set by hand', async () => {
  const { panel, heater, other, source, cloud, describe, records } = aPanel()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  await addAutoPlan(id, night, panel)
  // The record now has no target of its own and follows its plans. `updateParams` goes around the
  // service, so the scenes in the cloud still are as they were.
  panel.updateParams({
    temp_control: [{ ...records()[0], manualTemplate: undefined, triggerType: 'auto', enable: true }],
  })
  cloud.scenes = cloud.scenes.slice(3)
  // The scenes would be the other place to find a target. With both gone, only the two scenes of
  // the plan can be built, and no pair with an invented temperature may appear.
  for (const { associatedDevice } of cloud.scenes as Params[]) delete associatedDevice.params.sourceInfo.targetTemp
  expect(await changeTrigger(id, other.deviceid, panel)).toBe('success')
  expect(describe()).toEqual([
    ['temperature<17.5', 'on,on', true],
    ['temperature>18.5', 'off,off', true],
  ])
})

it('a device that has left the home is no longer among the chosen', () => {
  const { heater } = aPanel()
  // Nothing is known about the channels here, so the heater counts with both of them. The missing
  // device must not be kept with an empty or made-up entry.
  expect([...readChosen(wholeHome()!, ['gone', heater.deviceid], undefined)]).toEqual([[heater.deviceid, [0, 1]]])
})

it('in the choice of a thermostat’s devices only the touched channels change', () => {
  const known = new Map([
    ['a', [0]],
    ['b', [1]],
  ])
  // A key is the device id and the channel with a space between. `false` takes the channel out and
  // `true` puts it in; what isn't listed stays as it was.
  const touched = new Map(Object.entries({ 'a 0': false, 'b 0': true, 'c 0': true }))
  // Device `a` loses its only channel and drops out altogether. Channel 0 of `b` comes before the
  // known 1, so the channels are sorted.
  expect([...withTouched(known, touched)]).toEqual([
    ['b', [0, 1]],
    ['c', [0]],
  ])
})

it('plans use the present sensor and keep their times; a plan without scenes isn’t listed', async () => {
  const { panel, heater, other, source, describe, cloud, records } = aPanel()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  expect(await addAutoPlan(id, night, panel)).toBe('success')
  expect(await changeTrigger(id, other.deviceid, panel)).toBe('success')
  const ranges = () => cloud.scenes.map(({ optRanges }) => [optRanges[0].optTime, optRanges[0].startHour])
  // The first two scenes belong to the target set by hand, so the plan's pair starts at index 2.
  // Changing the sensor rewrites these scenes, and their hours must survive that.
  expect(ranges().slice(2)).toEqual([
    ['range', 22],
    ['range', 22],
  ])
  expect(describe()[2]).toEqual(['temperature<17.5', 'on,on', false])
  expect(cloud.scenes.every(({ condition }) => condition.triggers[0].deviceInfo.deviceid === other.deviceid)).toBe(true)
  // The plan can be rebuilt from its scenes alone, with id, days and zone.
  expect(getAutoPlanById(id, cloud.scenes)).toEqual([night])

  // The mock stores the new scenes and still says no, so the service can't tell whether they
  // exist.
  cloud.refuses = 'add'
  expect(await addAutoPlan(id, morning, panel)).toBe('notYet')
  expect(records()[0]!.autoPlans).toEqual([night, morning])
  // The panel keeps both plans, but the scenes that came with the refusal are gone again: four are
  // left, not six. `withWorkingPlans` therefore hides the morning plan, which nothing would carry
  // out.
  expect([cloud.scenes.length, withWorkingPlans(records()[0]!, panel).autoPlans]).toEqual([4, [night]])
})

it('each channel goes off once no thermostat controls it any more', async () => {
  const { panel, heater, source, cloud, describe } = aPanel()
  const commanded = vi.spyOn(command, 'commandThing').mockResolvedValue(true)
  // `splice(0)` also empties the list of calls, so each check sees only commands sent since the
  // one before. That is why the same `off(1)` can be expected several times.
  const takeCommands = () =>
    commanded.mock.calls.splice(0).flatMap(([thing, params]) => (thing === heater ? [params] : []))
  const on = (...outlets: number[]) => ({ switches: outlets.map((outlet) => ({ outlet, switch: 'on' })) })
  const off = (outlet: number) => ({ switches: [{ outlet, switch: 'off' }] })
  const startThermostat = async (outlet: number) => {
    const operationValue = [{ deviceid: heater.deviceid, value: on(outlet) }]
    const { id } = (await addTempControl(panel, { ...source('heat'), operationValue }, [heater])) as Thermostat
    // `sourceInfo` now names both channels for both thermostats, while the operations still name
    // one each. A thermostat that went by `sourceInfo` would switch off the channel of the other.
    for (const scene of cloud.scenes) scene['associatedDevice'].params.sourceInfo.operationValue = [{ value: on(0, 1) }]
    await toggleTempControl(id, true, panel)
    return id
  }
  const [left, right] = [await startThermostat(0), await startThermostat(1)]
  // `commandThing` is mocked and doesn't change the heater, so both channels stay on throughout
  // the test whatever is sent.
  heater.updateParams(on(0, 1))

  // The thermostat stays on but has no target now, so it gives up channel 1. Channel 0 still
  // belongs to `left`.
  await TempControlService.changeTriggerType(right, 'auto', panel) // no plan holds
  await vi.waitFor(() => expect(takeCommands()).toEqual([off(1)]))
  await TempControlService.changeThemostatName(right, 'Loft', panel) // somebody has turned the heater on by hand
  // The entry in `due` goes once the work after the change is done. Checking for commands before
  // that would pass even if one was still to come.
  await vi.waitFor(() => expect(due.find('thermostat', right)).toBeUndefined())
  expect(takeCommands()).toEqual([])
  await toggleTempControl(left, false, panel)
  await vi.waitFor(() => expect(takeCommands()).toEqual([off(0)]))
  await addAutoPlan(right, always, panel)
  // The plan's scenes were added last, the one that switches on before the one that switches off,
  // so `at(-2)` is the first of them. It is active at once, since an all-day plan holds at any
  // hour: 19 less 0.5 is 18.5.
  expect(describe().at(-2)).toEqual(['temperature<18.5', 'on', true])
  // Without its only plan the thermostat has no target again, so the channel is given up as it was
  // after the change to `auto`.
  await TempControlService.deleteAutoPlan(right, always.id, panel)
  await vi.waitFor(() => expect(takeCommands()).toEqual([off(1)]))
  await toggleTempControl(right, false, panel)
  await vi.waitFor(() => expect(takeCommands()).toEqual([off(1)]))
  // Each thermostat keeps its pair even when it is off; only the scenes of the deleted plan are
  // gone.
  expect(cloud.scenes).toHaveLength(4)
})

it('when the sensor is deleted, heaters go off that no other thermostat controls', async () => {
  const { panel, sensor, heater, source } = aPanel()
  const commanded = vi.spyOn(command, 'commandThing').mockResolvedValue(true)
  const countCommands = () => commanded.mock.calls.filter(([thing]) => thing === heater).length
  heater.updateParams({ switches: [{ outlet: 0, switch: 'on' }] })
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  await TempControlService.getTemostatSmartScene(panel)
  await switchOffOrphans(sensor, panel)
  expect(countCommands()).toBe(0) // it was off
  await toggleTempControl(id, true, panel)
  // The argument is the thing that leaves. The heater is no sensor of a thermostat, so its leaving
  // gives no reason to switch anything off.
  await switchOffOrphans(heater, panel)
  expect(countCommands()).toBe(0)
  // The sensor has to be out of the store before the call.
  ThingsStore.deleteThing(sensor)
  await switchOffOrphans(sensor, panel)
  expect(countCommands()).toBe(1)
})

it('when a sensor is deleted, its channel goes off, also if another thermostat uses the other channel', async () => {
  const { panel, sensor, other, heater, source } = aPanel()
  const commanded = vi.spyOn(command, 'commandThing').mockResolvedValue(true)
  heater.updateParams({ switches: [0, 1].map((outlet) => ({ outlet, switch: 'on' })) })
  // The first thermostat uses `sensor` with channel 0, the second uses `other` with channel 1.
  for (const [outlet, { deviceid }] of [sensor, other].entries()) {
    const operationValue = [{ deviceid: heater.deviceid, value: { switches: [{ outlet, switch: 'on' }] } }]
    const made = await addTempControl(panel, { ...source('heat'), deviceid, operationValue }, [heater])
    await toggleTempControl((made as Thermostat).id, true, panel)
  }
  await TempControlService.getTemostatSmartScene(panel)
  // Commands from setting up are dropped, so the exact comparison below covers only what the
  // deletion causes.
  commanded.mockClear()
  ThingsStore.deleteThing(sensor)
  await switchOffOrphans(sensor, panel)
  // A command for the whole device would also stop channel 1, which the second thermostat still
  // controls.
  expect(commanded.mock.calls).toEqual([[heater, { switches: [{ outlet: 0, switch: 'off' }] }]])
})

it.each([
  ['sensor', 'is online'],
  ['panel', 'is online'],
  ['sensor', 'comes online later'],
  ['panel', 'comes online later'],
] as const)(
  'when a %s is deleted right after the start, the channel that heats goes off, on a heater that %s',
  async (gone, heaterState) => {
    const home = aPanel()
    const { panel, sensor, heater, source, cloud } = home
    sensor.updateParams({ parentid: panel.deviceid }) // it leaves with its panel
    const operationValue = [{ deviceid: heater.deviceid, value: { switches: [{ outlet: 1, switch: 'on' }] } }]
    const { id } = (await addTempControl(panel, { ...source('heat'), operationValue }, [heater])) as Thermostat
    await toggleTempControl(id, true, panel)
    // Both channels are on, but the thermostat has only channel 1. Channel 0 must be left alone.
    heater.updateParams({ switches: [0, 1].map((outlet) => ({ outlet, switch: 'on' })) })
    await tick()
    runInAction(() => (scenesOf(panel).list = undefined)) // no page has asked for them yet
    SceneStore.setSceneList([])
    const commanded = vi.spyOn(command, 'commandThing').mockClear().mockResolvedValue(true)
    // The scenes vanish from the cloud together with the device. Which channel was heating must
    // therefore be found out before the deletion is sent, as neither the phone's lists nor the
    // cloud can tell afterwards.
    vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockImplementation(async () => {
      cloud.scenes = []
      return { error: 0 }
    })
    signIn()
    const asked = vi
      .spyOn(DialogUtil, 'createWarnDialog')
      .mockClear()
      .mockReturnValue({} as never)
    // Both must run before the deletion starts: one notices that the thing leaves, the other sends
    // commands to heaters once they can be reached.
    const stops = [watchDeletions(), followHeaters()]
    askToDeleteThing(home[gone], { getState: () => ({ index: 0 }) } as never)
    await vi.waitFor(() => expect(asked).toHaveBeenCalled())
    runInAction(() => (heater.online = heaterState === 'is online'))
    // This is the user's "yes". The heater's state is set just before it, so an offline heater is
    // already offline when the deletion begins.
    asked.mock.lastCall![0].confirmCallBack!()
    if (!heater.online) {
      await vi.waitFor(() => expect(ThingsStore.findDeviceEntityById(home[gone].deviceid)).toBeUndefined())
      // The device is gone and the command is still owed. It mustn't be sent to an offline heater,
      // nor be forgotten.
      expect(commanded).not.toHaveBeenCalled()
      runInAction(() => (heater.online = true))
    }
    await vi.waitFor(() => expect(commanded).toHaveBeenCalled())
    // Gives a second, unwanted command the time to show up before the calls are compared.
    await tick()
    expect(commanded.mock.calls.map(([, params]) => params)).toEqual([{ switches: [{ outlet: 1, switch: 'off' }] }])
    // The followers react to stores that all tests share, so they would go on sending commands in
    // the tests after this one.
    stops.forEach((stop) => stop())
  },
)

it('numbers that the panel stores as text are read as numbers, and stay there as they were', async () => {
  const { panel, heater, source, describe, records } = aPanel()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  const odd = { ...records()[0]!, precision: '1', colour: 'red' }
  // The list also has an empty entry, and the record a field that the thermostat code doesn't
  // know. Writing one record must preserve both.
  panel.updateParams({ temp_control: [null, odd] })
  expect(await TempControlService.changeMaunalTemplate(id, 21, panel)).toBe('success')
  expect(await TempControlService.changeTrigger(id, odd.trigger, panel)).toBe('success')
  const others = { ...odd, manualTemplate: undefined }
  // The service calculates with the number 1 but leaves the text in the record. The empty entry
  // keeps its place too.
  expect(records()).toEqual([null, expect.objectContaining({ ...odd, manualTemplate: 21 })])
  panel.updateParams({ temp_control: [others] })
  await TempControlService.changePrecision(id, 1, panel)
  // The record has no target any more, so 21 can only come from the scenes. With the new precision
  // of 1 the limits are 20 and 22.
  expect(describe().map(([condition]) => condition)).toEqual(['temperature<20', 'temperature>22'])
  // The target found in the scenes is used but not written into the record.
  expect(getTarget(getThingTempControlItem(id, panel)!)).toBeUndefined()
})

it('scenes that are missing in an answer of the cloud don’t count as deleted', async () => {
  const { panel, heater, source, cloud, describe, records } = aPanel()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  await toggleTempControl(id, true, panel)
  await tick()
  const read = vi.mocked(DeviceSceneHttp.getSceneDetailsByDeviceId)
  // An answer without a list counts as a failure: nothing may change, on the panel or in the
  // cloud. An empty list is a valid answer that may still be out of date, so the change goes on
  // and must reach the scenes that do exist. Only the next read is affected; later ones tell the
  // truth.
  for (const data of [{}, { scenes: [] }]) {
    read.mockResolvedValueOnce({ error: 0, data })
    const code = await toggleTempControl(id, false, panel)
    const isHeating = [records()[0]!.enable, describe()[0]![2]]
    expect([code, ...isHeating]).toEqual('scenes' in data ? ['success', false, false] : ['error', true, true])
  }
  read.mockResolvedValueOnce({ error: 0, data: { scenes: [] } })
  await toggleTempControl(id, true, panel)
  // Four scenes would mean that the empty list was taken at its word and the pair was created a
  // second time.
  expect(cloud.scenes).toHaveLength(2)
})

it('a plan keeps what two phones have set, also when it is saved twice', async () => {
  const { panel, heater, source, cloud, records } = aPanel()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  // Both calls carry the id of `night`, so they are the same plan sent twice and not two plans.
  // The later one wins with 23, in the record and in the number of scenes.
  await Promise.all([20, 23].map((temperature) => addAutoPlan(id, { ...night, temperature }, panel)))
  expect([cloud.scenes.length, records()[0]!.autoPlans]).toEqual([4, [{ ...night, temperature: 23 }]])
  const { editAutoPlan } = TempControlService
  await editAutoPlan(id, { id: night.id, dayOfWeeks: [3] }, panel)
  // Each edit names only what it changes. The days from the first edit must survive the second, so
  // the service has to merge with the stored plan and not with an older copy.
  await editAutoPlan(id, { id: night.id, temperature: 17 }, panel)
  const now = { ...night, dayOfWeeks: [3], temperature: 17 }
  expect([records()[0]!.autoPlans, getAutoPlanById(id, cloud.scenes)]).toEqual([[now], [now]])
  // Index 3 is the plan's scene that switches off, and its second trigger is the clock. The plan
  // starts on day 3 and passes midnight, so it ends on day 4 at 05:59.
  const [, end] = cloud.scenes[3]!['condition'].triggers
  expect(end.timerInfo).toMatchObject({ days: [4], hour: 5, minute: 59 })
})

it('a change that the panel has stored isn’t sent again when its answer got lost', async () => {
  const { panel, heater, source } = aPanel()
  signIn()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  const send = vi.mocked(RequestQueueOperator.handleWithVibrate).mockClear()
  // The mock answers with an error and doesn't touch the panel in this home. The only sign that
  // the change arrived is what `getSingleThing` returns below.
  send.mockResolvedValueOnce({ error: 10000 })
  const hasHeardAll = vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(true)
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => {
    // The device is read back with exactly the params that were sent last, as if the panel had
    // stored them.
    const itemData = { deviceid: panel.deviceid, params: send.mock.lastCall![1], tags: {} }
    return { thingList: [{ itemType: 1, itemData }] } as never
  })
  // Reading back is enough for a success. A count of 2 would mean that the command was repeated
  // although it had worked.
  expect([await addAutoPlan(id, night, panel), send.mock.calls.length]).toEqual(['success', 1])
  hasHeardAll.mockRestore()
})

/** Signs in a user whose home has loaded. */
function signIn(): void {
  // The getter follows the store, so a test can make the home count as not loaded just by changing
  // `isKnownWhole`.
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockImplementation(() => ThingsStore.isKnownWhole)
  vi.spyOn(SceneStore, 'updateSceneListWithTemp').mockResolvedValue()
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue(false)
  // In one action, observers see the user, the network and the loaded home together and don't
  // react to a state halfway.
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
    netWorkStore.network.isNetConnected = true
    ThingsStore.isKnownWhole = true
  })
}

it('a heater that hasn’t loaded yet goes off as soon as it has', async () => {
  const { panel, heater, source } = aPanel()
  signIn()
  const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
  await toggleTempControl(id, true, panel)
  heater.updateParams({ switches: [{ outlet: 0, switch: 'on' }] })
  await tick()
  const commanded = vi.spyOn(command, 'commandThing').mockClear().mockResolvedValue(true)
  const all = ThingsStore.thingsList.slice()
  const setThings = (thingsList: typeof all, isKnownWhole: boolean) =>
    runInAction(() => Object.assign(ThingsStore, { thingsList, isKnownWhole }))
  // The heater is missing and the home counts as incomplete, so the heater may still turn up. That
  // differs from a heater that was removed.
  setThings(
    all.filter((one) => one !== heater),
    false,
  )
  const stop = followHeaters()
  expect(await toggleTempControl(id, false, panel)).toBe('success')
  // The command waits in `due` as `heaterOff`, because there is no thing yet to which it could be
  // sent.
  await vi.waitFor(() => expect(due.has('heaterOff')).toBe(true))
  expect(commanded).not.toHaveBeenCalled()
  setThings(all, true)
  const off = { switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })) }
  // The exact list also proves that the heater gets one command only, for both channels that the
  // thermostat controlled.
  await vi.waitFor(() => expect(commanded.mock.calls).toEqual([[heater, off]]))
  stop()
})

describe('the phone loses the network after the panel has stored a change, before the cloud has', () => {
  const answer = (error: number) => () => Promise.resolve({ error })
  /** A thermostat that heats. After `cut`, one more change reaches the panel, but nothing reaches the cloud. */
  async function aHeatingThermostat() {
    const home = aPanel()
    const { panel, heater, source, cloud } = home
    const { id } = (await addTempControl(panel, source('heat'), [heater])) as Thermostat
    await toggleTempControl(id, true, panel)
    heater.updateParams({ switches: [{ outlet: 0, switch: 'on' }] })
    await tick()
    const commanded = vi.spyOn(command, 'commandThing').mockClear().mockResolvedValue(true)
    const sendToPanel = vi.mocked(RequestQueueOperator.handleWithVibrate)
    // Kept so that `comeBack` can undo the cut, which overwrites this implementation.
    const acceptCommand = sendToPanel.getMockImplementation()!
    const [read, edit, remove, add] = [
      vi.mocked(DeviceSceneHttp.getSceneDetailsByDeviceId),
      vi.mocked(DeviceSceneHttp.editScene),
      vi.mocked(DeviceSceneHttp.deleteScene),
      vi.mocked(DeviceSceneHttp.addScene),
    ]
    // The order must be the same as in the list above, since `comeBack` pairs the two by position.
    const whileConnected = [read, edit, remove, add].map((one) => one.getMockImplementation()!)
    // The next command to the panel still gets through, and while it is being handled all that
    // follows is made to fail. So the break falls exactly between the panel and the cloud. `cut`
    // changes nothing until such a command is sent, and it has to be called again for each break.
    const cut = () =>
      sendToPanel.mockImplementationOnce(async (thing, params) => {
        sendToPanel.mockImplementation(answer(10000))
        for (const one of [read, edit, remove, add]) one.mockRejectedValue({ error: 4000 })
        return acceptCommand(thing, params)
      })
    const comeBack = async () => {
      sendToPanel.mockImplementation(acceptCommand)
      for (const [place, one] of [read, edit, remove, add].entries())
        one.mockImplementation(whileConnected[place] as never)
      // Starting the follower is what resumes the work. It is stopped only after the entry for
      // this thermostat has gone, or the cloud would be compared too early.
      const stop = followThermostats()
      await vi.waitFor(() => expect(due.find('thermostat', id)).toBeUndefined())
      stop()
    }
    return { ...home, id, cloud, commanded, cut, comeBack }
  }
  beforeEach(signIn)

  it.each([21, '21', undefined])(
    'switched off, with scenes whose target is %j: the scenes and the heater follow',
    async (targetTemp) => {
      const { panel, heater, id, cloud, records, describe, commanded, cut, comeBack } = await aHeatingThermostat()
      // The target is taken out of the record and, depending on the case, is a number, a text or
      // absent in the scenes. Switching off must succeed in all three, as it needs no target.
      panel.updateParams({ temp_control: [{ ...records()[0], manualTemplate: undefined }] })
      for (const { associatedDevice } of cloud.scenes as Params[])
        associatedDevice.params.sourceInfo.targetTemp = targetTemp
      cut()
      // `notYet` means that the panel has the change but the scenes don't.
      expect(await toggleTempControl(id, false, panel)).toBe('notYet')
      expect(describe()[0]![2]).toBe(true)
      await comeBack()
      expect(describe().map(([condition, , isActive]) => [condition, isActive])).toEqual([
        ['temperature<20.5', false],
        ['temperature>21.5', false],
      ])
      expect(commanded).toHaveBeenCalledWith(heater, { switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })) })
    },
  )
  it('a day later, the user is asked before the scenes are updated', async () => {
    const { panel, id, describe, cut, comeBack } = await aHeatingThermostat()
    cut()
    await toggleTempControl(id, false, panel)
    const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
    // `Date.now()` in the argument still gives the real time, as the spy passes calls on until it
    // has a return value. After that the clock stands still one day ahead.
    const tomorrow = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000)
    const stop = followThermostats()
    await vi.waitFor(() => expect(asked).toHaveBeenCalled())
    await tick()
    stop()
    expect(describe()[0]![2]).toBe(true) // it still heats, so the question comes again
    const tell = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
    const stopAgain = followThermostats()
    // The second time the user agrees, but there is still no connection, so a message appears and
    // the work stays due.
    await vi.waitFor(() => expect(tell).toHaveBeenCalledWith(expect.stringMatching('isn’t complete yet'))) // still no network
    stopAgain()
    await comeBack()
    tomorrow.mockRestore()
    const question = expect.objectContaining({ title: 'Finish changing “Study”?' })
    // One question for each start of a follower: declined, agreed without a network, agreed with
    // one. Only after the third is the scene inactive.
    expect([asked.mock.calls, describe()[0]![2]]).toEqual([[[question], [question], [question]], false])
  })
  it('deleted: no scene is left, unless another phone has restored the thermostat', async () => {
    const { panel, id, cloud, records, cut, comeBack } = await aHeatingThermostat()
    cut()
    const before = records()
    await TempControlService.deleteTempControl(id, panel)
    expect([records(), cloud.scenes.length]).toEqual([[], 2])
    // Another phone puts the record back while the deletion of the scenes is still waiting. The
    // record on the panel decides, so the scenes must stay.
    panel.updateParams({ temp_control: before })
    await comeBack()
    expect(cloud.scenes).toHaveLength(2)
    cut()
    await TempControlService.deleteTempControl(id, panel)
    await comeBack()
    // This time no record returns, so the waiting deletion is carried out.
    expect(cloud.scenes).toEqual([])
  })
  it('with another heater or plan: the scenes are updated from the panel’s record', async () => {
    const { panel, other, id, cloud, records, cut, comeBack } = await aHeatingThermostat()
    cut()
    const operationValue = [{ deviceid: other.deviceid, value: { switch: 'on' } }]
    await TempControlService.changeOperations(id, [other.deviceid], panel, operationValue)
    await comeBack()
    const switched = cloud.scenes.map(({ operations }) => operations.map((one: Params) => one['deviceInfo'].deviceid))
    // Both scenes now switch only the new device; the former heater is no longer among their
    // operations.
    expect(switched).toEqual([[other.deviceid], [other.deviceid]])
    cut()
    await addAutoPlan(id, always, panel)
    expect(records()[0]!.autoPlans).toEqual([always])
    // The panel lists the plan, but it has no scenes yet and so doesn't count as working.
    expect(withWorkingPlans(records()[0]!, panel).autoPlans).toEqual([])
    await comeBack()
    expect(getAutoPlanById(id, cloud.scenes)).toMatchObject([{ id: always.id }])
  })
})

it('a scene action can set another target, and is deleted with its thermostat', () => {
  const [panel] = aHome(templates, { uiid: 195, params: { temp_control: [{ id: 'a', name: 'Study' }] } }).things
  // Renamed because `updateTemp` is used below for the values of the action.
  const { updateTemp: Operation } = panelScenes.taskOperations!
  const updateTemp = { id: 'a', temperature: 23 }
  const [action] = (Operation as any).createWithObject({ updateTemp }, panel!, 'updateTemp')
  expect([action.getDesc(), action.getServerParams()]).toEqual(['Study: 23 ℃', { updateTemp }])
  // A function, because the answer has to be worked out again after the panel's list has changed.
  // The action refers to the thermostat by id, so it is lost once no record has that id.
  const isLost = () => action.needDeleteWhenRemoveTemp!(panel)
  expect(isLost()).toBe(false)
  panel!.updateParams({ temp_control: [] })
  expect(isLost()).toBe(true)
})
