/*
 * Checks how doors, curtains and blinds turn reports, commands and taps into a place, a motion and
 * the words on their pages. Many tests build a thing with `aDoor`, feed it live reports through
 * `updateParams` or a reloaded record through `adopt`, and then compare its place and motion. Page
 * tests press real buttons and read the commands collected in `sent`. The later ones cover the
 * first setup, the running time, the door lock and two small helpers for numbers.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils, sendParams } from '../../connectivity/operator/OperatorUtils'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { motorOf, moveMotor, moveTo } from '../../things/kits/motor/drive'
import { getPlaceText } from '../../things/kits/motor/lists'
import { Movement } from '../../things/kits/motor/MOTOR_PROTOCOL'
import { useMotionWord } from '../../things/kits/motor/place'
import { SetupWizard } from '../../things/kits/motor/SetupWizard'
import { useQuickSetup } from '../../things/kits/motor/useQuickSetup'
import { stateOf } from '../../things/protocol/stateOf'
import type { Params } from '../../things/templates/template'
import { OverlayHost } from '../../ui/overlays/OverlayHost'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import Curtain from './curtain/page'
import { CURTAIN_PROTOCOL } from './curtain/protocol'
import { CURTAIN_MOTOR_PROTOCOL } from './curtainMotor/protocol'
import blindSettings from './curtainMotor/settingRows'
import { cutToNumber } from './doorController/DoorNumberInput'
import { readLevel } from './doorController/TimerAndSensitiveControlScreen'
import DeviceRunningTimeScreen from './doorRemote/DeviceRunningTimeScreen'
import { getLatestRunning, isDoorLocked, setDoorLock } from './doorRemote/lock'
import { LockableDoorScreen } from './doorRemote/pages'
import { motors } from './motors'
import { ROLLING_DOOR_PROTOCOL } from './rollingDoor/protocol'
import { WindowOpenerSwitchOperation } from './rollingDoor/scenes'
import ZigbeeCurtain from './zigbeeCurtain/page'
import { getPlaceTip } from './zigbeeCurtain/placeTip'
import { ZIGBEE_CURTAIN_PROTOCOL } from './zigbeeCurtain/protocol'
import { CurtainPercentConditionOperation, RollerShutterOperation } from './zigbeeCurtain/scenes'

/** A door or another motor, by its type, with the commands that it gets. */
const aDoor = (params: Params = {}, uiid = 91) => {
  const { things, sent } = aHome(motors, { uiid, params })
  // For a motor that isn't a rolling door, `door` is that motor's own protocol and the cast only
  // satisfies the compiler. Such a test may use only members that both kinds have.
  return {
    thing: things[0]!,
    sent,
    door: stateOf(things[0], ROLLING_DOOR_PROTOCOL) ?? (things[0]!.protocol as ROLLING_DOOR_PROTOCOL),
  }
}

/** Lets the cloud accept changes of tags. */
function acceptTags(): void {
  const save = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  // Registers with the running test, so the helper has to be called from inside one. The real
  // method comes back even if an expectation fails.
  onTestFinished(() => save.mockRestore())
}

// The door starts at 40 and is sent to 70. A report of 60 lies on the way, so the slider stays at
// 70 and the motion goes on. A stop at 30 ends the motion and pulls the slider to 30. With `statu:
// 5` the slider goes to 100, although the same report says 30.
it.each([
  ['a reported end counts more than a percentage', { statu: 5, per: 30 }, 100, Movement.none],
  ['the closed end', { per: 0 }, 0, Movement.none],
  ['another phone stops it', { op: 2, per: 30 }, 30, Movement.none],
  ['it is on its way', { per: 60 }, 70, Movement.goes],
  ['it is where it was sent', { per: 70 }, 70, Movement.none],
])('a door on its way to 70: %s', (_, report, slider, ing) => {
  const { door } = aDoor({ per: 40 })
  // Slider and motion are set directly instead of by a command, so the report is the only thing
  // that can change them.
  door.sliderValue = 70
  door.setMovement(Movement.goes, 70)
  door.updateParams(report)
  expect([door.sliderValue, door.ingFlag]).toEqual([slider, ing])
})

// For this type `ingFlag` stays at `opens` even after the end was reported, and the slider keeps
// 50, which nothing here has set. Only `movement` and the text tell that the door has arrived.
test('a door without percentages only reports its ends', () => {
  const { thing, door } = aDoor({}, 67)
  door.setMovement(Movement.opens)
  door.updateParams({ statu: 5 })
  expect([door.sliderValue, door.ingFlag, door.movement, door.drive.place]).toEqual([
    50,
    Movement.opens,
    Movement.none,
    undefined,
  ])
  expect(getPlaceText(thing)).toBe('Fully open')
})

// An end counts only until the next motion. In these reports `op` 1 opens, 2 stops and 3 closes,
// while `statu` 5 is the open end and 6 the closed one.
test('an end that a door reported before its last motion no longer counts', () => {
  const { thing, door } = aDoor({ op: 3, statu: 6 }, 67)
  const where = () => getPlaceText(thing)
  expect(where()).toBe('Fully closed')
  door.updateParams({ op: 1 })
  door.updateParams({ op: 2 })
  expect(door.place).toBeUndefined()
  // The value is the same as before, but it comes without an `op` and after the stop, so it is
  // news and counts again.
  door.updateParams({ statu: 6 })
  expect(where()).toBe('Fully closed')
  door.updateParams({ op: 1, statu: 6 }) // opens, and names once more where it comes from
  expect(door.place).toBeUndefined()
  door.updateParams({ op: 2, statu: 6 }) // stopped halfway
  expect(door.place).toBeUndefined()
  door.updateParams({ op: 1 })
  door.updateParams({ statu: 5 })
  expect(where()).toBe('Fully open')
  door.updateParams({ statu: 6 }) // closed by hand
  expect(where()).toBe('Fully closed')
  // A door with no history: its very first report opens it and names the closed end, which is
  // where it starts from and not where it is.
  const { door: unheard } = aDoor({}, 67)
  unheard.updateParams({ op: 1, statu: 6 })
  expect(unheard.place).toBeUndefined()
  door.updateParams({ op: 3 })
  door.updateParams({ statu: 6 })
  // Writes past `updateParams`, so the door hears of the stop only through `adopt`. The last
  // motion it knew was the closing of `op: 3`; a stop since then means that it has moved, and
  // `statu: 6` proves nothing any more.
  Object.assign(thing.params, { op: 2 }) // by another phone, while this one slept
  door.adopt({ op: 2, statu: 6 }, thing)
  expect(door.place).toBeUndefined()
})

// In a first record, a stop together with the closed end leaves the place open, while opening
// together with the open end gives 100. Where a percentage exists, 40 wins over `statu: 6`, unlike
// in the live report tested above.
it.each([
  [67, { op: 2, statu: 6 }, undefined],
  [67, { op: 1, statu: 5 }, 100],
  [91, { per: 40, statu: 6 }, 40],
])('a door %i that first reported %o', (uiid, params, place) => expect(aDoor(params, uiid).door.place).toBe(place))

it.each([
  [91, { op: 3 }, { op: 1 }, { op: 2 }],
  [11, { switch: 'off' }, { switch: 'on' }, { switch: 'pause' }],
  [7006, { curtainAction: 'close' }, { curtainAction: 'open' }, { curtainAction: 'pause' }],
])('motor %i: its page follows when another phone reverses or stops it', async (uiid, close, open, pause) => {
  // One set of params serves all three types, since each reads its own key. 50 is the middle,
  // whichever end a type counts from.
  const { door } = aDoor({ per: 50, setclose: 50, curPercent: 50, motorClb: 'normal' }, uiid)
  const motor = motorOf(door.thing)!
  await moveMotor(door.thing, motor.drive, 'close')
  // This is the echo of the app's own command and must not end the motion. Only the opposite
  // command or a stop from elsewhere changes it.
  motor.updateParams(close)
  expect(motor.movement).toBe(Movement.closes)
  motor.updateParams(open)
  expect(motor.movement).toBe(Movement.opens)
  motor.updateParams(pause)
  expect(motor.movement).toBe(Movement.none)
})

test('a locked door can still be stopped', () => {
  // `deadMotions` lists the motions that can't be used now. `pause` must stay out of it, or a
  // moving door couldn't be halted while locked.
  expect(aDoor({ child: 1, per: 90 }).door.deadMotions).toEqual(['open', 'close'])
})

// On the way to 80, a step from 50 to 55 comes nearer and keeps the motion. Going back to 50
// increases the distance from 25 to 30, so the motion is dropped without any report of a stop.
test('a motor that moves away from its target was sent elsewhere by another phone', () => {
  const motor = aDoor({ per: 50 }).door
  motor.setMovement(Movement.goes, 80)
  motor.updateParams({ per: 55 })
  expect(motor.movement).toBe(Movement.goes)
  motor.updateParams({ per: 50 })
  expect(motor.movement).toBe(Movement.none)
})

test('a curtain is “Opening…” as long as its reports say so, but not once the app has stopped it or it has arrived', async () => {
  const { thing } = aDoor({ setclose: 60 }, 11)
  const motor = motorOf(thing)!
  const { result, rerender } = renderHook(() => useMotionWord(thing, motor.drive, motor.place))
  // The hook reads the motor only while rendering, so each report is followed by a rerender. A
  // lower `setclose` means more open: 60 to 50 is an opening, 50 to 55 a closing.
  const readAfter = (setclose: number) => {
    thing.updateParams({ setclose })
    rerender()
    return result.current
  }
  expect(readAfter(50)).toBe('Opening…') // by the wall switch
  await moveMotor(thing, motor.drive, 'close')
  expect(readAfter(55)).toBe('Closing…')
  await moveMotor(thing, motor.drive, 'pause')
  rerender()
  expect(result.current).toBe('')
  // The target is on the scale of `setclose`. Coming from 55, 45 is still on the way and 40 is the
  // arrival.
  motor.setMovement(Movement.goes, 40)
  rerender()
  // The array is evaluated from left to right, so 45 is reported before 40. A motion to a target
  // names no direction.
  expect([readAfter(45), readAfter(40)]).toEqual(['Moving…', ''])
})

test('a door is shown as open only once it has moved, and a refused target is taken back', async () => {
  const { thing, door } = aDoor({ per: 40 })
  const handle = vi.mocked(OperatorUtils.handle)
  // Accepts each command and writes it to the thing's params, unless the caller has set `merge` to
  // false. A position that is written too early would therefore show up in `place`.
  handle.mockImplementation(async (target, params, _path, _able, _reply, options) => {
    if (options?.merge !== false) target.updateParams(params)
    return { error: 0 }
  })
  await moveTo(thing, door.drive, 100)
  // The command was accepted, yet `place` stays at 40 until the door reports something else. Only
  // `shownValue` jumps to the target of 100.
  expect([door.place, door.shownValue, door.ingFlag]).toEqual([40, 100, Movement.goes])
  await sendParams(thing, { per: 90 }, false)
  expect(thing.params['per']).toBe(40)
  // From here on, commands are refused. The slider returns from 10 to 40, the last known place,
  // and neither a target nor a plain `open` leaves a motion behind.
  handle.mockResolvedValue({ error: 403 })
  await moveTo(thing, door.drive, 10)
  expect([door.sliderValue, door.ingFlag]).toEqual([40, Movement.none])
  await moveMotor(thing, door.drive, 'open')
  expect(door.ingFlag).toBe(Movement.none)
})

// The reloaded record repeats `statu: 6`, the end that the door has already left. It must neither
// stop the motion nor put the place back to 0; only the new percentage of 25 is taken over.
test('a door that moves still moves after the home has been loaded again', () => {
  const { thing, door } = aDoor({ per: 0, statu: 6 })
  door.setMovement(Movement.opens)
  door.updateParams({ per: 20 })
  thing.protocol.adopt({ per: 25, statu: 6 }, thing)
  expect([door.ingFlag, door.place]).toEqual([Movement.opens, 25])
})

test('loading the home again doesn’t move a curtain back to its old position', async () => {
  const { thing } = aDoor({ curPercent: 60, limitState: 3 }, 7015)
  const motor = stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!
  await moveTo(thing, motor.drive, 20)
  // The record still holds 60 from before the command, so the target of 20 stays on display. The
  // live report of 55 is newer and replaces it.
  motor.adopt({ curPercent: 60 }, thing)
  expect(motor.shownValue).toBe(20)
  motor.updateParams({ curPercent: 55 })
  expect(motor.shownValue).toBe(55)

  const curtain = stateOf(aDoor({ curPercent: 53 }, 7006).thing, ZIGBEE_CURTAIN_PROTOCOL)!
  curtain.setMovement(Movement.opens)
  // The guess takes 5 from 53 and gives 48. The record then repeats the 53 from which it was made,
  // so the guess stays.
  curtain.guessStep('open')
  curtain.adopt({ curPercent: 53 }, curtain.thing)
  expect(curtain.place).toBe(48)
})

/** What each type writes, after its record was read and saved again. */
it.each<[number, Params, Params, string]>([
  [91, { per: 0, op: 1 }, { per: 0 }, '0%'],
  [91, { per: -1, dtype: 6, op: 1 }, { dtype: 6 }, 'Tilt inwards'],
  [91, { per: 101, op: 3 }, { op: 3 }, 'Close'],
  [11, { setclose: 30 }, { setclose: 30 }, '70% open'],
  [11, { switch: 'off' }, { switch: 'off' }, 'Close'],
  [7006, { openPercent: 0 }, { openPercent: 0 }, 'Open'],
  [7015, { openPercent: 40 }, { openPercent: 40 }, '60% open'],
  [7015, { curtainAction: 'close' }, { curtainAction: 'close' }, 'Close'],
  [216, { switch: 'off' }, { switch: 'off' }, 'Close'],
])('a timer of %i that does %o', (uiid, action, saved, text) => {
  const { timerTemplate } = motors.find((type) => type.uiid === uiid)!.default
  const { thing } = aDoor({}, uiid)
  // Reads a stored action and writes it again. For a door, a percentage from 0 to 100 replaces
  // `op`, so `{ per: 0, op: 1 }` keeps only `per`. The values -1 and 101 lie outside and are
  // dropped, which leaves `dtype` or `op`. Curtains count from the open end, so 30 reads as 70%
  // open.
  const operation = timerTemplate!.operation!(action, thing)
  expect(operation.toTimerDo(operation)).toEqual(saved)
  expect(timerTemplate!.listItemDescription!(action, thing)).toBe(text)
})

// The constructor is compared too, because a condition rebuilt as another class could hold the
// same value and still behave differently.
it.each(['on', 'off'] as const)('a condition that is read back still says "%s"', (value) => {
  const { thing: device } = aDoor({ limitState: 3 }, 7015)
  const [read] = CurtainPercentConditionOperation.createWithString(
    new CurtainPercentConditionOperation({ key: 'curtainAction', value, device }).getServerStr(),
    device,
  )
  expect([read!.value, read!.constructor]).toEqual([value, CurtainPercentConditionOperation])
})

test('a scene can open a motor without end positions, but not move it to a percentage', () => {
  const { thing: device } = aDoor({ limitState: 1 }, 7015)
  // Builds a new operation for each check, so that it is judged by the state that the device has
  // at that moment.
  const read = (params: Params) => RollerShutterOperation.createWithObject(params, device)[0]!
  expect(read({ openPercent: 0 }).verify().error).not.toBe(0)
  expect([read({ curtainAction: 'close' }).verify().error, read({ curtainAction: 'close' }).getDesc()]).toEqual([
    0,
    'Off',
  ])
  device.protocol.updateParams({ limitState: 3, runningMode: 1 }) // step by step
  // The end positions are known now, but this mode can't reach a percentage either. The message
  // has to name the setting that the user must change.
  expect(read({ openPercent: 0 }).verify().msg).toMatch('How it moves')
  device.protocol.updateParams({ runningMode: 2 })
  expect([read({ openPercent: 0 }).verify().error, read({ openPercent: 0 }).getDesc()]).toEqual([0, '0%'])
})

// The params hold no `runningMode`. The tip sends the user to the setting “How it moves”, so its
// row has to be there, or the advice would lead nowhere.
test('how a blind moves can be set before it has told its mode, as the note at its slider says', () => {
  const { thing } = aDoor({ limitState: 3 }, 7015)
  expect(getPlaceTip(thing)).toMatch('How it moves')
  expect(blindSettings.find(({ label }) => label === 'MOVE_MODE')!.when(thing)).toBe(true)
})

// Percentage and tilt each block the plain motion, so that a scene doesn't send both. After
// `per_fir` is cleared the motion is still disabled; only clearing `dtype_fir` as well brings back
// `{ op: 1 }`.
test('a window’s motion can be chosen in a scene again once neither percentage nor tilt is set', () => {
  const motion = new WindowOpenerSwitchOperation({ key: 'op', device: aDoor({}, 89).thing })
  motion.onChangeOperation('per', 30)
  expect(motion.getServerParams()).toEqual({})
  motion.onChangeOperation('per_fir', undefined, true)
  expect(motion.disable).toBe(true)
  motion.onChangeOperation('dtype_fir', undefined, true)
  expect(motion.getServerParams()).toEqual({ op: 1 })
})

// The 0 is there from the beginning but counts only with `limitState: 3`. As 0 is a real place, an
// unknown one has to be told by `undefined` and not by a falsy value.
test('a blind’s position isn’t known before both of its end positions are set', () => {
  const { thing } = aDoor({ curPercent: 0, limitState: 1 }, 7015)
  expect(motorOf(thing)!.place).toBeUndefined()
  thing.updateParams({ limitState: 3 })
  expect(motorOf(thing)!.place).toBe(0)
})

test('for a curtain without end positions, the page guesses how far it has moved', () => {
  const curtain = stateOf(aDoor({ curPercent: 13 }, 7006).thing, ZIGBEE_CURTAIN_PROTOCOL)!
  // `guessStep` changes the place, so the order in this array matters. Steps of 5 lead from 13 to
  // 8 and 3; the third would give -2, so it stops at 0 and returns true to tell that the end is
  // reached.
  expect([
    curtain.guessStep('open'),
    curtain.place,
    curtain.guessStep('open'),
    curtain.guessStep('open'),
    curtain.place,
  ]).toEqual([false, 8, false, true, 0])
})

test('only the phone that has begun a first setup continues it', async () => {
  const { thing, sent } = aDoor({ calibState: 0 }, 11)
  const curtain = stateOf(thing, CURTAIN_PROTOCOL)!
  const get = vi.spyOn(DataStorageUtils, 'get')
  const open = async () => {
    // The flag lives in memory, so clearing it imitates a restart. Whatever is true afterwards
    // comes from the phone's storage or from the thing.
    curtain.setQuickSetup(false) // as the app starts
    const page = renderHook(() => useQuickSetup(thing, curtain, curtain.isCalibrated()))
    // Waits for the latest read from storage, the one that the hook has just begun. Without this,
    // the flag would be checked before the answer is in.
    const [read] = get.mock.results.slice(-1)
    await act(async () => void (await read!.value))
    return page
  }
  const page = await open()
  expect(curtain.quickSetup).toBe(true)
  curtain.updateParams({ calibration: 1 }) // another phone
  page.rerender()
  expect(curtain.quickSetup).toBe(false)
  page.unmount()
  const later = await open()
  expect(curtain.quickSetup).toBe(false)
  // Notes on this phone that it has begun the setup, which is why the next opening continues it
  // even though the tag says that the curtain was set up before.
  act(() => later.result.current.onBegin())
  later.unmount()
  thing.tags.setQuickSetting(true) // it was set up before, and the owner has begun again
  const again = await open()
  expect(curtain.quickSetup).toBe(true)
  acceptTags()
  // Empties the array in place, because the helper goes on filling this same one.
  sent.length = 0
  act(() => again.result.current.onSkip())
  expect(sent).toEqual([{ switch: 'pause' }]) // it was set going
})

test('a curtain without a first setup isn’t asked for one, and its saved positions can be used', async () => {
  const { things, sent } = aHome(motors, {
    uiid: 11,
    params: { setclose: 20 },
    tags: { percentPreferences: { 1: 70 } },
    denyFeatures: ['INITIAL_SETUP'],
  })
  render(<OverlayHost />)
  await act(async () => void openPage(Curtain, things[0]))
  expect(screen.queryByText('First setup')).toBeNull()
  // Saved positions count from the open end, while the button shows how far the curtain is open:
  // 100 - 70 = 30%. The command carries the stored 70 unchanged.
  fireEvent.click(screen.getByRole('button', { name: 'Position 1, 30%' }))
  expect(sent).toEqual([{ setclose: 70 }])
})

/** Opens the page of a Zigbee curtain with its first setup. Returns how to find buttons: those of the setup come first. */
async function openZigbeeSetup(params: Params) {
  const { thing, sent } = aDoor(params, 7006)
  // Has to come before `openPage`, so that the page finds the setup switched on when it first
  // renders.
  stateOf(thing, ZIGBEE_CURTAIN_PROTOCOL)!.setQuickSetup(true)
  acceptTags()
  render(<OverlayHost />)
  await act(async () => void openPage(ZigbeeCurtain, thing))
  const find = (name: string | RegExp) => screen.queryAllByRole('button', { name })
  await vi.waitFor(() => expect(find('Start now')).toHaveLength(1)) // the card of the test before is still closing
  return { sent, find }
}

test('skipping the first setup of a Zigbee curtain doesn’t set its other end', async () => {
  const { sent, find } = await openZigbeeSetup({ motorClb: 'calibration' })
  fireEvent.click(find('Skip')[0]!)
  // The whole list is compared, so any further command, such as one that marks an end, would fail
  // the test.
  expect(sent).toEqual([{ motorClb: 'calibration' }, { curtainAction: 'pause' }])
})

test('once a Zigbee curtain learns its ends, its setup can’t be skipped, and “Stop” is only for the ends', async () => {
  const { find } = await openZigbeeSetup({})
  // Returns null for a button that can be pressed, as the attribute is then missing, and 'true'
  // for a disabled one.
  const readStop = () => find(/, Stop$/)[0]!.getAttribute('aria-disabled')
  fireEvent.click(find('Start now')[0]!)
  expect([find('Skip').length, readStop()]).toEqual([1, null])
  fireEvent.click(find('Next')[0]!)
  expect(find('Skip')).toHaveLength(0) // the motor may have begun already
  // Lets the answer to the command behind “Next” arrive before the test goes back.
  await act(async () => undefined)
  fireEvent.click(find('Back')[0]!)
  expect([find('Skip').length, readStop()]).toEqual([0, 'true'])
})

test('if a stop command of the first setup gets lost, the next press sends it again', async () => {
  // Only the clock is faked. Real timers keep running, and the time between two presses changes
  // only where the test advances it.
  vi.useFakeTimers({ toFake: ['Date'] })
  // Each `send` leaves its resolver here, so the test decides when the commands are answered, and
  // in which order.
  const answers: ((isDone: boolean) => void)[] = []
  const send = () => new Promise<boolean>((answer) => answers.push(answer))
  const page = { title: 'LIMIT_POSITIONS', desc: 'FINISH_SET_LIMIT', button: 'FINISH', picture: null } as const
  const stop = { ...page, send, isStop: true }
  const none = () => undefined
  render(<OverlayHost />)
  const start = { ...page, button: 'NEXT', send: async () => true } as const
  const pages = [start, stop, stop, page]
  render(<SetupWizard isOpen {...{ pages }} onBegin={none} onSkip={none} onFinish={none} close={none} />)
  const begin = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  await begin('Next')
  const press = () => fireEvent.click(screen.getByRole('button', { name: 'Done' }))
  press()
  press() // a nervous finger
  // The second press comes at the same instant and is ignored. After 1000 ms without an answer, a
  // press counts as a new attempt and sends the command again.
  expect(answers).toHaveLength(1)
  vi.advanceTimersByTime(1000)
  press()
  expect(answers).toHaveLength(2)
  // The answers arrive in reverse order. The success of the second attempt leads to step 3, and
  // the late failure of the first must neither undo that nor offer “Try again”.
  await act(async () => answers[1]!(true))
  await act(async () => answers[0]!(false))
  const isAt = (step: number) => Boolean(screen.queryByLabelText(`Step ${step} of 4`))
  expect([isAt(3), screen.queryByText('Try again')]).toEqual([true, null])

  fireEvent.click(screen.getByRole('button', { name: 'Back' }))
  expect(isAt(1)).toBe(true) // it can't unlearn one end alone
  await begin('Next')
  vi.advanceTimersByTime(1000)
  press()
  vi.advanceTimersByTime(1000)
  press()
  // One success is enough to reach step 3. The other attempt is still unanswered, and its success
  // then changes the outcome once more.
  await act(async () => answers[2]!(true))
  expect(isAt(3)).toBe(true)
  await act(async () => answers[3]!(true)) // the motor has heard both, and thinks that it knows its ends
  expect(isAt(1)).toBe(true)
  await begin('Try again')
  expect(isAt(2)).toBe(true)
  vi.useRealTimers()
})

test('a curtain has learned its ends once it has accepted the last command', async () => {
  const { thing, sent } = aDoor({ calibState: 0 }, 11)
  stateOf(thing, CURTAIN_PROTOCOL)!.setQuickSetup(true)
  acceptTags()
  render(<OverlayHost />)
  await act(async () => void openPage(Curtain, thing))
  const press = async (name: string) => {
    const button = await screen.findByRole('button', { name }) // the card of the test before is still closing
    await act(async () => void fireEvent.click(button))
  }
  for (const name of ['Start now', 'Next']) await press(name)
  await press('Stop')
  // Keeps the helper's own handler, so that all commands except `calibration` still reach it, and
  // so that it can be put back for the second try.
  const accept = vi.mocked(OperatorUtils.handle).getMockImplementation()!
  vi.mocked(OperatorUtils.handle).mockImplementation(async (device, params) =>
    'calibration' in params ? { error: 400 } : accept(device, params),
  )
  await press('Done')
  // After the refusal the page must not claim success, and the tag that marks a finished setup has
  // to stay unset.
  expect([screen.queryByText('The end positions are set.'), thing.tags.finishQuickSetting]).toEqual([null, undefined])
  vi.mocked(OperatorUtils.handle).mockImplementation(accept)
  await press('Try again')
  expect(screen.getByText('The end positions are set.')).toBeTruthy()
  // The refused command isn't listed, since it was answered before reaching `accept`. The single
  // `{ calibration: 2 }` comes from “Try again”.
  expect(sent).toEqual([{ calibration: 1 }, { switch: 'pause' }, { switch: 'pause' }, { calibration: 2 }])
})

test('a running time isn’t stored if the door has received only a part of it', async () => {
  acceptTags()
  vi.useFakeTimers()
  const { things } = aHome(motors, { uiid: 214, params: { addr: '5a3c2e04' } })
  const answer = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  // The queued answers are used up first: the first part is accepted, the second refused. Later
  // calls fall back to the general answer, so the second save succeeds.
  answer.mockResolvedValueOnce({ error: 0 }).mockResolvedValueOnce({ error: 503 })
  const { navigation } = openPage(DeviceRunningTimeScreen, things[0])
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Reset to the shortest time' })))
  // The page hands its “Save” button to the navigation instead of rendering it, so the test
  // renders the latest one itself.
  render(navigation.setOptions.mock.lastCall![0].headerRight({}))
  const save = async () => {
    fireEvent.click(screen.getByText('Save'))
    // Moves the faked clock on, so that the save can finish its timed steps and send both parts.
    await vi.advanceTimersByTimeAsync(700)
  }
  await act(save)
  // Two commands went out, but the second failed, so the tag stays empty. The next save stores 60.
  expect([answer.mock.calls.length, things[0]!.tags.raw['runningTime']]).toEqual([2, undefined])
  await act(save)
  expect(things[0]!.tags.raw['runningTime']).toMatchObject({ value: 60 })
  answer.mockRestore()
  vi.useRealTimers()
})

test('a running time that nobody has set is shown as “--”, and can’t be saved until one is chosen, even the shortest', async () => {
  const { things } = aHome(motors, { uiid: 214, deviceid: 'new door', params: { addr: '5a3c2e04' } })
  const { navigation } = openPage(DeviceRunningTimeScreen, things[0])
  const wheel = screen.getByRole('slider')
  // Reads the text of the wheel together with whether the back gesture is off, which serves here
  // as the sign that there is something to save.
  const read = () => [wheel.getAttribute('aria-valuetext'), !navigation.setOptions.mock.lastCall![0].gestureEnabled]
  const turn = (key: string) =>
    act(async () => {
      fireEvent.keyDown(wheel, { key })
      fireEvent.keyUp(wheel, { key })
    })
  // “--” is a place of its own below 60. Turning up gives 60 and 61; turning down leads through 60
  // back to “--”, where nothing is left to save. Choosing 60 itself does count as a change.
  const seen = [read()]
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowDown', 'ArrowDown']) {
    await turn(key)
    seen.push(read())
  }
  expect(seen).toEqual([
    ['--', false],
    ['60 s', true],
    ['61 s', true],
    ['60 s', true],
    ['--', false],
  ])
})

test('a door that was unlocked without a network stays so after the next start', async () => {
  const save = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  const lock = { value: true, timestamp: 1000 }
  const { things } = aHome(motors, { uiid: 213, tags: { isLock: lock } })
  const door = things[0]!
  // Without a network the door is unlocked on this phone only: its state changes at once, but no
  // tags are saved.
  netWorkStore.network.isNetConnected = false
  setDoorLock(door, false)
  expect([isDoorLocked(door), save.mock.calls.length]).toEqual([false, 0])
  netWorkStore.network.isNetConnected = true
  // Puts back the old lock with its timestamp of 1000. The unlocking stored on the phone is newer,
  // so it must win.
  door.tags.setIsLock(lock) // as the cloud has it
  const read = vi.spyOn(ThingHttp, 'getSingleThing')
  const answer = (isLock: object) =>
    read.mockResolvedValue({ thingList: [{ itemData: { tags: { isLock } } }] } as never)
  answer(lock)
  await getLatestRunning(door)
  // The newer local state is kept, and now that there is a network it is also sent to the cloud.
  expect([isDoorLocked(door), save.mock.calls[0]![1]]).toMatchObject([false, { tags: { isLock: { value: false } } }])
  // another phone has locked it since, which this phone doesn't know
  answer({ value: true, timestamp: Date.now() + 60_000 })
  // This lock is dated a minute ahead and so is newer than the stored unlocking. It wins, and the
  // count of saves stays at 1 because nothing is sent back.
  await getLatestRunning(door)
  expect([isDoorLocked(door), save.mock.calls.length]).toEqual([true, 1])
  // The stored state would otherwise outlive this test.
  await DataStorageUtils.delete(`isLock_213_${door.deviceid}`)
})

test('a door doesn’t open if another phone has just locked it; while the app asks, the pressed key is lit', async () => {
  const { things, sent } = aHome(motors, { uiid: 213 })
  vi.spyOn(PermissionUtils, 'checkBlueToothState').mockResolvedValue(true)
  const answer = (tags: object) => ({ thingList: [{ itemData: { tags } }] }) as never
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue(answer({}))
  await act(async () => void openPage(LockableDoorScreen, things[0]))
  let tell: (answer: never) => void = () => undefined
  // The promise stays open until `tell` is called, which gives the test time to see the key while
  // the app asks. The executor runs at once, so `tell` is set before the click.
  read.mockReturnValue(new Promise((done) => (tell = done)))
  const key = screen.getByRole('button', { name: 'Open' })
  const readKey = () => ['aria-busy', 'aria-disabled'].map((name) => key.getAttribute(name))
  await act(async () => void fireEvent.click(key))
  await vi.waitFor(() => expect(readKey()).toEqual(['true', null]))
  tell(answer({ isLock: { value: true, timestamp: Date.now() } }))
  // Once the answer is in, the key is no longer busy but disabled by the lock. The list of
  // commands has to be empty: the press was dropped and not just delayed.
  await vi.waitFor(() => expect(readKey()).toEqual(['false', 'true']))
  expect(sent).toEqual([])
  await DataStorageUtils.delete(`isLock_213_${things[0]!.deviceid}`)
})

// Digits are cut from the end until the number fits: 23 is kept, 24 becomes 2, and 9999 shrinks to
// 9. Arabic digits are turned into Latin ones, and other characters vanish.
it.each([
  ['9999', '9'],
  ['24', '2'],
  ['23', '23'],
  ['x', ''],
  ['١٢', '12'],
])('"%s" is kept as "%s"', (typed, kept) => expect(cutToNumber(typed)).toBe(kept))

// The input is a hexadecimal byte. `00` gives the lowest level and `ff` the highest; `8c` is 140
// of 255, just above the middle, and gives 5. A missing value stays undefined instead of becoming
// level 1.
test('the brightness of daylight is shown from 1 to 9', () =>
  expect(['00', '8c', 'ff', undefined].map(readLevel)).toEqual([1, 5, 9, undefined]))
