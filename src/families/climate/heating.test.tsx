/*
 * Checks thermostats and radiator valves from the button pressed down to the params sent. The
 * first tests drive `WaitingTarget` alone, later ones open whole pages or single pickers on things
 * made by `aHome`, and the rest call protocols and timer or scene operations directly. Time is
 * faked throughout, so a test has to advance it before a delayed command can go out. Commands end
 * in spies on `OperatorUtils` or on a protocol, whose calls are then compared.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { OverlayHost } from '../../ui/overlays/OverlayHost'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { WaitingTarget } from '../../things/kits/target/WaitingTarget'
import { DaySelector } from './programs/DaySelector'
import type { Slot } from './programs/dayProgram'
import { formatTarget, openPointPicker } from './programs/openPointPicker'
import { openWaveRange } from './rmtThermostat/openWaveRange'
import wallThermostatPage from './rmtThermostat/page'
import type { RMT_THERMOSTAT_PROTOCOL } from './rmtThermostat/protocol'
import templates from './templates'
import thermostatPage from './thermostat/page'
import type { THERMOSTAT_1769_PROTOCOL, THERMOSTAT_PROTOCOL } from './thermostat/protocol'
import { ThermostatModeOperation, thermostatScenes } from './thermostat/scenes'
import { ZigbeeThermostatOperationComponent } from './thermostat/ZigbeeThermostatOperationComponent'
import { getOperationDes, type ProgramMode, ProgramModeOperation } from './thermostat/timerOperation'

const toasts: unknown[] = []
// Runs before every test, so spies set inside a test come on top of these. The failing
// `getSingleThing` leaves the params given in a test as the state it works with.
beforeEach(() => {
  toasts.length = 0
  vi.useFakeTimers()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue(new Error('no cloud'))
})
// Restoring the spies keeps an answer mocked in one test from reaching the next.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** A target of 20 ℃ whose device accepts or refuses each change. */
function aTarget(accepts = true) {
  // Targets are in tenths of a degree, so 200 is 20 ℃ and the limits 50 and 350 are 5 ℃ and 35 ℃.
  // A refused change leaves this value as it was, and `getReported` reads it afresh on each call.
  const device = { target: 200 }
  const send = vi.fn(async (value: number) => {
    if (accepts) device.target = value
    return accepts
  })
  const target = new WaitingTarget({ lowest: 50, highest: 350, getReported: () => device.target, send })
  return { target, send, device }
}

test('quick taps send one command, after the last tap; a report in between doesn’t change the shown target', async () => {
  const { target, send, device } = aTarget()
  // Each pause of 1900 ms ends just before the 2000 ms after which a target is sent, and the next
  // tap starts the wait again. Three taps of 5 on 200 give 215, with nothing sent after 5700 ms.
  for (const _ of [1, 2, 3]) {
    target.tap(5)
    await vi.advanceTimersByTimeAsync(1900)
  }
  // A report that differs from both the old and the new target shows which of them wins while a
  // tap is waiting.
  device.target = 180
  expect([target.shown, send.mock.calls.length]).toEqual([215, 0])
  // Completes the 2000 ms since the last tap. The accepted 215 is then also what the device
  // reports, so the shown value stays when the waiting ends.
  await vi.advanceTimersByTimeAsync(100)
  expect([send.mock.calls, target.isWaiting, target.shown]).toEqual([[[215]], false, 215])
})

test('a held button repeats until the finger lifts or moves away', async () => {
  const { target, send } = aTarget()
  target.hold(5)
  // In 450 ms the held step of 5 is applied four times, from 200 to 220.
  await vi.advanceTimersByTimeAsync(450)
  expect(target.shown).toBe(220)
  target.leave()
  // Long enough for many more repeats, so a single command with 220 proves that `leave` has ended
  // them.
  await vi.advanceTimersByTimeAsync(5000)
  expect(send.mock.calls).toEqual([[220]])
  // Steps of 50 from 220 give 270 and 320, and the third would give 370, so the target stops at
  // the highest value, 350.
  target.hold(50)
  await vi.advanceTimersByTimeAsync(1500)
  target.release()
  expect(target.shown).toBe(350)
  await vi.advanceTimersByTimeAsync(2000)
  expect(send.mock.lastCall).toEqual([350])
})

test('a newer target replaces a waiting one, and a refused one is replaced by the device’s', async () => {
  const { target, send } = aTarget()
  target.tap(5)
  // Drops the waiting 205 before its 2000 ms are over, so the reported 200 is shown again and
  // nothing is sent.
  target.cancel()
  await vi.advanceTimersByTimeAsync(3000)
  expect([send.mock.calls.length, target.shown]).toEqual([0, 200])
  const refused = aTarget(false)
  // Shows 205 until `send` answers false. The device still reports 200, and the target goes back
  // to that.
  refused.target.tap(5)
  await vi.advanceTimersByTimeAsync(2000)
  expect(refused.target.shown).toBe(200)
})

test('a tap isn’t sent while a finger drags, and nothing goes out twice when the page is left', async () => {
  const { target, send } = aTarget()
  target.tap(5)
  // Stands for a finger that is dragging: it stops the wait begun by the tap, so neither 205 nor
  // 260 goes out by itself.
  target.show(260)
  await vi.advanceTimersByTimeAsync(3000)
  expect(send).not.toHaveBeenCalled()
  // The answer takes 12 seconds, so the page is left while the command is still on its way. The
  // last argument of `setTimeout` is handed to `done`, which makes the answer true.
  send.mockImplementationOnce(() => new Promise((done) => setTimeout(done, 12_000, true)))
  // Not awaited, because the answer needs the fake time that is only advanced below. Waiting here
  // would never end.
  void target.sendNow()
  target.leave()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(send.mock.calls).toEqual([[260]])
  target.show(300)
  target.leave() // a call has come in, and the finger hadn't chosen yet
  expect(send).toHaveBeenCalledOnce()
})

/**
 * Reads the params, the second argument of the latest call. It needs the spy to be set and called
 * at least once, otherwise there is no call to index and it throws.
 */
const lastCommand = () => vi.mocked(OperatorUtils.handleWithVibrate).mock.lastCall![1]
/** Opens the page of a thermostat that accepts every command. */
function anOpenPage(uiid: number, params: object): Thing {
  // The mocked command writes its params into the device before it answers, so the page shows the
  // new state at once. A test that needs a slow or failing answer replaces this mock after opening
  // the page.
  const [thing] = aHome(templates, { uiid, params }).things
  vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(async (device, next) => {
    device.updateParams(next)
    return { error: 0 }
  })
  openPage(thermostatPage, thing)
  return thing!
}

it('a locked thermostat can’t change its mode', async () => {
  const thing = anOpenPage(127, { switch: 'on', workMode: 1, targetTemp: 22, childLock: 'on', fault: 3 })
  expect(screen.getByText(/^E3/)).toBeTruthy()
  // The press is made although the lock is on: the proof is that no command follows, not that the
  // button is missing.
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'By schedule' })))
  expect(OperatorUtils.handleWithVibrate).not.toHaveBeenCalled()
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Child lock' })))
  expect([lastCommand(), thing.protocol.getReported('childLock')]).toEqual([{ childLock: 'off' }, 'off'])
  // No time is advanced here, because this thermostat sends on the press itself. Its targets are
  // whole degrees, so 22 becomes 23.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  expect(lastCommand()).toEqual({ targetTemp: 23 })
})

it.each([
  [127, thermostatPage, { switch: 'on', workMode: 1 }],
  [26, wallThermostatPage, { state: 'on', mode: 'manual' }],
])('%i: a chosen mode shows alone that it’s on its way', async (uiid, page, params) => {
  const [thing] = aHome(templates, { uiid, params }).things
  // A promise that never settles holds the command on its way, so the busy state can be looked at.
  // Both ways of sending are mocked, whichever one a page uses.
  const noAnswer = new Promise<never>(() => {})
  for (const send of ['handle', 'handleWithVibrate'] as const) vi.spyOn(OperatorUtils, send).mockReturnValue(noAnswer)
  openPage(page, thing)
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'By schedule' })))
  // Compares the whole list of busy elements, so a second control that turns busy along with the
  // mode would fail the test.
  expect([...document.querySelectorAll('[aria-busy=true]')]).toEqual([
    screen.getByRole('radio', { name: 'By schedule' }),
  ])
})

it('a fault is shown also while the thermostat is off', async () => {
  const thing = anOpenPage(127, { switch: 'off' })
  // The fault arrives after the page has been opened, so the page must react to a report and not
  // only to its first state.
  await act(async () => thing.updateParams({ fault: 2 }))
  // `getByText` throws when nothing matches, so it needs no `expect`.
  screen.getByText(/^E2/)
})

it('each press on “Warmer” adds a degree to the last target, even before the device has answered', async () => {
  anOpenPage(127, { switch: 'on', workMode: 1, targetTemp: 22 })
  // Collects the answers instead of giving them. The device stays at 22 meanwhile, so 23, 24 and
  // 25 can only come from counting on from the last target sent.
  const answers: ((result: { error: number }) => void)[] = []
  vi.mocked(OperatorUtils.handleWithVibrate).mockImplementation(() => new Promise((done) => answers.push(done)))
  for (const _ of [1, 2, 3]) await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  expect(vi.mocked(OperatorUtils.handleWithVibrate).mock.calls.map((call) => call[1]['targetTemp'])).toEqual([
    23, 24, 25,
  ])
  // All three commands fail together, and the page returns to the reported 22.
  await act(async () => answers.forEach((answer) => answer({ error: 504 })))
  expect(screen.getByText('22')).toBeTruthy()
})

it('“Warmer” counts from the room’s temperature while the target isn’t known, and is disabled if neither is known', async () => {
  // The params are in tenths, and the room's temperature comes as a string: '203' is 20.3 ℃. The
  // command is 210, a multiple of the step of 5, where plain adding would give 208.
  const thing = anOpenPage(1769, {
    power: 'on',
    workMode: 0,
    workState: 0,
    targetTemp: null,
    temperature: '203',
  })
  const warmer = screen.getByRole('button', { name: 'Warmer' })
  expect(screen.getByText('--')).toBeTruthy()
  await act(async () => void fireEvent.click(warmer))
  await act(async () => void (await vi.advanceTimersByTimeAsync(3000)))
  expect(lastCommand()).toEqual({ targetTemp: 210 })
  // With neither value known there is nothing to count from. The press adds no command, and the
  // count stays at the one sent before.
  await act(async () => thing.updateParams({ targetTemp: null, temperature: null }))
  await act(async () => void fireEvent.click(warmer))
  await act(async () => void (await vi.advanceTimersByTimeAsync(3000)))
  expect(OperatorUtils.handleWithVibrate).toHaveBeenCalledOnce()
})

it('a thermostat stays off when another phone turns it off after a tap on plus', async () => {
  const thing = anOpenPage(7007, { power: 'on', workMode: 0, targetTemp: 200 })
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  // Arrives within the 2000 ms wait, while the raised target hasn't been sent yet. The 3000 ms
  // that follow would have let it out if it were still waiting.
  await act(async () => thing.updateParams({ power: 'off' }))
  await act(async () => void (await vi.advanceTimersByTimeAsync(3000)))
  expect(OperatorUtils.handleWithVibrate).not.toHaveBeenCalled()
})

it.each([
  ['its bar', 'button', 'On/off'],
  ['the middle of its ring', 'switch', /, Set to 20.5 ℃$/],
])('stays off when it was switched off by %s after a tap on plus', async (_, role, name) => {
  // A `workState` of 2 is shown as an open window, and “Warmer” still works in this state.
  anOpenPage(1769, { power: 'on', workMode: 0, targetTemp: 200, workState: 2 })
  expect(screen.getByText('Window open')).toBeTruthy()
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  expect(screen.getByText('20.5')).toBeTruthy()
  // The ring's name ends with its target, so it's found only after the tap has raised 20 to 20.5.
  await act(async () => void fireEvent.click(screen.getByRole(role, { name })))
  await act(async () => void (await vi.advanceTimersByTimeAsync(3000)))
  // The whole list is compared: a waiting target of 205 sent after the switch would appear as a
  // second command.
  expect(vi.mocked(OperatorUtils.handleWithVibrate).mock.calls.map((call) => call[1])).toEqual([{ power: 'off' }])
})

test('a group’s target goes out in the unit of each room', () => {
  const rooms = [{ tempScale: 'c' }, { tempScale: 'f' }].map((params) => ({ uiid: 127, params }))
  // The first thing acts as the group, in Celsius. The second is a room in Fahrenheit.
  const [group, inF] = aHome(templates, ...rooms).things
  // 23 ℃ is 73.4 ℉ and goes out as 73. 4 ℃ would be 39 ℉ but is raised to 41, which is 5 ℃. Params
  // without a target give undefined, as there is nothing to convert.
  const convertForRoom = (params: object) => (inF!.protocol as THERMOSTAT_PROTOCOL).fromGroup(params, group!)
  expect([
    convertForRoom({ targetTemp: 23 }),
    convertForRoom({ targetTemp: 4 }),
    convertForRoom({ workMode: 2 }),
  ]).toEqual([{ targetTemp: 73 }, { targetTemp: 41 }, undefined])
  // The other way round, 73 ℉ is 22.8 ℃ and is rounded to 23.
  expect((group!.protocol as THERMOSTAT_PROTOCOL).fromGroup({ targetTemp: 73 }, inF!)).toEqual({ targetTemp: 23 })
})

test('a new time is added to a day of the thermostat with Wi-Fi', () => {
  // An entry is four hex digits of minutes since midnight and four of tenths of a degree: 0186 is
  // 390, or 6:30, and 00c8 is 200. Tuesday has c800 in the place of a target, and that day is left
  // out of the program data.
  const [thing] = aHome(templates, { uiid: 127, params: { tues: '0186c80001a400d2', mon: '018600c8' } }).things
  const protocol = thing!.protocol as THERMOSTAT_PROTOCOL
  // Fills the fields that saving reads. Index 1 is just past the only entry of Monday, so 7:00 is
  // added as 01a4, which is 420, with 00d2 for 210.
  Object.assign(protocol, { getProgram: 'mon', editIndex: '1', tmpHour: 7, tmpMinute: 0, tmpTarget: 210 })
  protocol.onSaveTmpProgramData()
  const mon = '018600c801a400d2'
  expect(protocol.updateToGroup({ targetTemp: 25 })).toMatchObject({ mon, targetTemp: 25 })
  expect(protocol.getProgramData()).toEqual({
    mon: [
      { start: 390, target: 200 },
      { start: 420, target: 210 },
    ],
  })
})

test('a time in a valve’s day can be replaced, but not added', () => {
  const [thing] = aHome(templates, { uiid: 1769, params: { wed: '0168009600000000' } }).things
  const protocol = thing!.protocol as THERMOSTAT_1769_PROTOCOL
  protocol.checkedDay = 'Wed'
  // 22:30 is minute 1350, or 0546, and 170 is 00aa. The new day is only returned, so `wed` keeps
  // its old string. This day has two entries, so index 5 gives undefined.
  expect([protocol.setProgramData(1, 22, 30, 170), protocol.setProgramData(5, 8, 0, 200), protocol.wed]).toEqual([
    '01680096054600aa',
    undefined,
    '0168009600000000',
  ])
})

/** Turns the last wheel and confirms. */
async function turnAndConfirm(...keys: string[]): Promise<void> {
  // Needs an open picker and fake timers.
  const wheel = screen.getAllByRole('slider').at(-1)!
  for (const key of keys)
    await act(async () => {
      // Each key is pressed and released in an `act` of its own, so a step is rendered before the
      // next one starts from it.
      fireEvent.keyDown(wheel, { key })
      fireEvent.keyUp(wheel, { key })
    })
  // Lets the turned wheel settle before its value is confirmed. The second pause leaves time for
  // the answer and for the picker to close.
  await act(async () => void (await vi.advanceTimersByTimeAsync(1000)))
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Confirm' })))
  await act(async () => void (await vi.advanceTimersByTimeAsync(1000)))
}

it('a wheel stays open until the device has accepted, and sends only a changed value', async () => {
  const [thing] = aHome(templates, { uiid: 26, params: { volatility: '10' } }).things
  const protocol = thing!.protocol as RMT_THERMOSTAT_PROTOCOL
  // The device refuses at first, which is what keeps the wheel open further down.
  const send = vi.spyOn(protocol, 'sendParams').mockResolvedValue(false)
  render(<OverlayHost />)
  const open = () => act(async () => openWaveRange(protocol))
  await open()
  await turnAndConfirm()
  expect([send.mock.calls.length, screen.queryByRole('slider')]).toEqual([0, null])
  await open()
  // Three rows up from 10 is 25, so the rows are 5 apart.
  await turnAndConfirm(...Array(3).fill('ArrowUp'))
  expect(send.mock.calls).toEqual([[{ volatility: 25 }]])
  send.mockResolvedValue(true)
  // There is no `open()` before this, as the refused wheel is still there with 25 chosen.
  // Confirming sends it a second time and now closes the wheel.
  await turnAndConfirm()
  expect([send.mock.calls.length, screen.queryByRole('slider')]).toEqual([2, null])
  // never reported, or none of the rows: the row that is shown counts, too
  for (const [volatility, shown] of [
    [undefined, 10],
    [27, 25],
  ]) {
    // The wheel isn't turned here. It shows 10 for undefined and 25 for 27, and since that differs
    // from the stored value, confirming sends it.
    protocol.params['volatility'] = volatility
    await open()
    await turnAndConfirm()
    expect(send).toHaveBeenLastCalledWith({ volatility: shown })
  }
})

test.each<[ProgramMode, object, string]>([
  [{ power: 'off' }, { power: 'off' }, 'Off'],
  [{ power: 'on', workMode: 0 }, { power: 'on', workMode: 0 }, 'On, manual'],
  [{ workMode: 2 }, { workMode: 2 }, 'By schedule'],
  [{ childLock: 'off' }, { childLock: 'off' }, 'Child lock off'],
  [{}, {}, ''],
])('a timer’s action %j is read, described and stored unchanged', (action, toDo, text) => {
  const operation = ProgramModeOperation.parse(action)
  expect([operation.toTimerDo(operation), getOperationDes(action)]).toEqual([toDo, text])
  // Setting the child lock drops the power and mode that were parsed, because a timer changes
  // either these or the lock.
  operation.childLockOn(operation, 'on')
  expect(operation.toTimerDo(operation)).toEqual({ childLock: 'on' })
})

it('a new timer that only changes the mode leaves the heating on; a stored “Off” stays', async () => {
  const [valve] = aHome(templates, { uiid: 1769 }).things
  const createOperation = (action?: object) => valve!.template.timerTemplate!.operation!(action, valve!)
  // The stored mode is a string here, while the mode chosen below is written as a number.
  const stored = createOperation({ power: 'off', workMode: '0' }) as ReturnType<typeof ProgramModeOperation.parse>
  const { unmount } = render(<ZigbeeThermostatOperationComponent operation={stored} />)
  fireEvent.click(screen.getByRole('radio', { name: 'By schedule' }))
  expect(stored.toTimerDo(stored)).toEqual({ power: 'off', workMode: 2 })
  // Unmounted before the next render, otherwise two radios would have the same name and
  // `getByRole` would throw.
  unmount()
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('radio', { name })))
  const proposed = createOperation() as typeof stored
  const { unmount: close } = render(<ZigbeeThermostatOperationComponent operation={proposed} />)
  // Without a stored action “Off” is only proposed. Pressing it makes it part of the timer, while
  // choosing a mode first, as in the next part, leaves it out.
  await press('On/off, Off') // confirms what is proposed
  expect(proposed.toTimerDo(proposed)).toEqual({ power: 'off' })
  close()
  const operation = createOperation() as typeof stored
  render(<ZigbeeThermostatOperationComponent operation={operation} />)
  await press('By schedule')
  expect(operation.toTimerDo(operation)).toEqual({ workMode: 2 })
  await press('On/off, Off')
  await press('Manual')
  expect(operation.toTimerDo(operation)).toEqual({ power: 'off', workMode: 0 })
  // A second press on a chosen entry takes it away again. Once both are gone the action is empty
  // and the operation is no longer valid.
  await press('Manual')
  expect(operation.toTimerDo(operation)).toEqual({ power: 'off' })
  await press('On/off, Off')
  expect([operation.toTimerDo(operation), operation.valid({})]).toEqual([{}, false])
})

test('a scene chooses the thermostat’s mode', () => {
  const [device] = aHome(templates, { uiid: 127 }).things
  // The condition is read from the text a scene is stored as, and must come out as the same text
  // again.
  const [mode] = ThermostatModeOperation.createWithString("update.params.workMode=='2'", device!, 'workMode')
  expect([mode!.getDesc(), mode!.getServerStr(), mode!.getServerParams()]).toEqual([
    'Mode: By schedule',
    "update.params.workMode=='2'",
    { workMode: 2 },
  ])
  // The tasks are used by index below, so the test depends on the order of `taskOperations`: the
  // child lock is the third.
  const tasks = Object.entries(thermostatScenes.taskOperations!).map(([key, Task]) => new Task({ key, device }))
  expect(tasks.map(({ disable }) => disable)).toEqual([true, true, true]) // the child lock isn't changed by default
  render(<>{tasks[2]!.renderTaskPicker(vi.fn(), device!)}</>)
  fireEvent.click(screen.getByRole('radio', { name: 'Child lock, Off' }))
  expect(tasks.map((task) => task.getServerParams())).toEqual([{}, {}, { childLock: 'off' }])
})

test('days are chosen one at a time or together', () => {
  const days = ['mon', 'tues'].map((id) => ({ id }))
  const [onPressDay, onChangeActDays] = [vi.fn(), vi.fn()]
  const { rerender } = render(<DaySelector days={days} actDays={[days[0]!]} onPressDay={onPressDay} />)
  // Monday is already the chosen day, so pressing it again reports nothing.
  fireEvent.click(screen.getByRole('radio', { name: 'mon' }))
  expect(onPressDay).not.toHaveBeenCalled()
  // The new key mounts a fresh selector, so no choice from the single-day mode is carried over.
  rerender(<DaySelector key="2" days={days} onlyChooseOne={false} onChangeActDays={onChangeActDays} />)
  fireEvent.click(screen.getByRole('checkbox', { name: 'tues' }))
  // The first call holds an empty list, from before any day was chosen. The press then adds
  // Tuesday.
  expect(onChangeActDays.mock.calls).toEqual([[[]], [[days[1]]]])
})

test('a program is edited in the unit that the thermostat shows', async () => {
  const points: Slot[] = []
  render(<OverlayHost />)
  // `push` returns the new length, so each point is recorded and accepted in one expression.
  const submit = (point: Slot) => points.push(point) > 0
  const editPoint = async (keys: string[], isNew?: boolean) => {
    // Made anew for each edit, so no edit starts from the result of the one before.
    const point = { start: 390, target: 210 }
    await act(async () => openPointPicker({ title: 'Mon', point, isFahrenheit: true, isNew, submit }))
    await turnAndConfirm(...keys)
  }
  expect([formatTarget(210, true), formatTarget(210)]).toEqual(['70 ℉', '21.0 ℃'])
  // An unchanged point isn't submitted, unless it's new as in the next call. One step up from 70 ℉
  // is 71 ℉, or 21.67 ℃, which is stored as 217.
  await editPoint([])
  expect(points).toEqual([])
  await editPoint([], true)
  await editPoint(['ArrowUp'])
  expect(points.map(({ target }) => [target, formatTarget(target, true)])).toEqual([
    [210, '70 ℉'],
    [217, '71 ℉'],
  ])
})
