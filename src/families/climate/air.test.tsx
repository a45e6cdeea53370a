/*
 * Tests the pages, protocols, timers and scenes of the climate devices, mostly by pressing
 * controls on a rendered page and comparing the commands that result. `aDevice` replaces the
 * sending of commands: each one is noted in `sent`, and an accepted one changes the device at
 * once, as its report would. Tests steer this through `answer`, `holdAnswers` or a mock of their
 * own, and play the device's side with `report`. Time is fake throughout, so delayed commands go
 * out only when a test moves the clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { readFault } from '../../things/kits/appliance/fault'
import type { Thing } from '../../things/model/Thing'
import { stateOf } from '../../things/protocol/stateOf'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { OverlayHost } from '../../ui/overlays/OverlayHost'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { describeFault } from './airCleaner93/fault'
import airCleaner from './airCleaner93/page'
import { AIR_CLEANER_93_PROTOCOL } from './airCleaner93/protocol'
import { AirConditionerActionSheet } from './airConditioner151/AirConditionerActionSheet'
import airConditioner from './airConditioner151/page'
import type { AIR_CONDITIONER_PROTOCOL } from './airConditioner151/protocol'
import airConditioning from './airConditioner80/page'
import bathHeater from './bathHeater/page'
import { BathHeaterOperation, describeAction } from './bathHeater/timers'
import diffuser from './diffuser/page'
import { AROMATHERAPY_PROTOCOL } from './diffuser/protocol'
import humidifier from './humidifier/page'
import { humidifierScenes } from './humidifier/scenes'
import roomHeater from './roomHeater/page'
import templates from './templates'
import { getWaterHeaterFault } from './waterHeater/faults'
import waterHeater from './waterHeater/page'

const toasts: unknown[] = []
/**
 * Replaced by a new array before each test, so helpers must read the variable when a command comes
 * and not keep the array.
 */
let sent: object[] = []
/** The answer to the next command. */
let answer: { error: number; config?: object } = { error: 0 }
beforeEach(() => {
  toasts.length = 0
  sent = []
  answer = { error: 0 }
  vi.useFakeTimers()
  const showToast = (text: string) => void toasts.push(text)
  vi.spyOn(ToastUtil, 'showToast').mockImplementation(showToast as never)
  // `HttpErrorCodes` has a toast port of its own. Giving it the same recorder puts the messages
  // from both ways into one list.
  Object.assign(HttpErrorCodes.ports, { showToast })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Creates a device that notes its commands in `sent` and answers with `answer`. */
function aDevice(uiid: number, params: object): Thing {
  const [thing] = aHome(templates, { uiid, params }).things
  // Reads `answer` when a command comes, so a test can make the device refuse from the middle on.
  // A refused command is noted too, but leaves the device's params as they were.
  vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(async (device, next) => {
    sent.push(next)
    if (answer.error === 0) device.updateParams(next)
    return answer
  })
  return thing!
}
/** Opens a device's page, and returns the device. */
function openDevicePage(page: ComponentType<any>, uiid: number, params: object): Thing {
  const thing = aDevice(uiid, params)
  openPage(page, thing)
  render(<OverlayHost />)
  return thing
}
async function press(role: string, name: string | RegExp): Promise<void> {
  await act(async () => void fireEvent.click(screen.getByRole(role, { name })))
  // Lets 600 ms pass after the click, so that a command which waits for further taps has gone out
  // before the test looks. Tests of quick taps click directly instead.
  await act(async () => void (await vi.advanceTimersByTimeAsync(600)))
}
/** Commands get no answer until the returned function is called: then all are accepted. */
function holdAnswers(): () => Promise<void> {
  // The promise runs its callback at once, so `accept` is set before the returned function can be
  // called.
  let accept!: (result: { error: number }) => void
  // Every command gets this same promise, so one call settles them all. The mock of `aDevice` no
  // longer runs, so held commands don't appear in `sent`; count the calls instead.
  vi.mocked(OperatorUtils.handleWithVibrate).mockReturnValue(new Promise((done) => (accept = done)))
  return () => act(async () => accept({ error: 0 }))
}
/** Simulates a device's report. */
const report = (thing: Thing, params: object) => act(async () => thing.updateParams(params))

/**
 * The usual starting point: 23.0 degrees, and the fan speed 102 that the page calls “Automatic”.
 */
const cooling = { power: 'on', mode: 'cool', temperature: 23, small_temperature: 0, wind_speed: 102 }

test('the marked fan speed can be sent again, as some devices of a group may have another', async () => {
  const thing = aDevice(151, cooling)
  render(<AirConditionerActionSheet type="wind_speed" thing={thing} />)
  await press('radio', 'Automatic')
  // 102 is what the device reports already; a check for changes would have dropped this command.
  expect(sent).toEqual([{ wind_speed: 102 }])
})

test('half degrees are sent in a param of their own, which some devices report in tenths', () => {
  // A reported 5 counts as half a degree, which gives 23.5, while commands name the half as 0.5.
  const protocol = aDevice(151, { ...cooling, small_temperature: 5 }).protocol as AIR_CONDITIONER_PROTOCOL
  // Targets are rounded to half degrees: 20.25 becomes 20.5, sent as 20 and 0.5.
  expect([protocol.getTargetTemp(), ...[16, 20.25, 29.5, 30].map((one) => protocol.setTargetTemp(one))]).toEqual([
    23.5,
    { temperature: 16, small_temperature: 0 },
    { temperature: 20, small_temperature: 0.5 },
    { temperature: 29, small_temperature: 0.5 },
    { temperature: 30, small_temperature: 0 },
  ])
  // With 0 first, both timers are switched off and the second argument has no effect. With 1,
  // entry 2 means 90 minutes, and the timer for turning on isn't mentioned.
  expect(protocol.setTimer(0, 7)).toEqual({ power_off_timer: 'off', power_on_timer: 'off' })
  expect(protocol.setTimer(1, 2)).toEqual({ power_off_timer: 'on', power_off_time_value: 90 })
})

it('sends one command for taps that follow each other, and says what an air conditioner refuses', async () => {
  const thing = openDevicePage(airConditioner, 151, cooling)
  await press('button', 'Warmer')
  expect(sent).toEqual([{ temperature: 23, small_temperature: 0.5 }])
  answer = { error: 4103 }
  // Clicks without letting time pass, so both taps end in one command: from 23.5 two steps up to
  // 24.5.
  for (const _ of [1, 2]) await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  await press('radio', 'Dry') // the temperature goes first
  expect(sent.slice(1)).toEqual([{ temperature: 24, small_temperature: 0.5 }, { mode: 'dry' }])
  // The waiting temperature and the mode are both refused, one message each, and the page returns
  // to the last accepted 23.5.
  expect(toasts).toEqual(Array(2).fill('The device can’t do this in its current mode'))
  expect(screen.getByText('23.5')).toBeTruthy()

  await report(thing, { mode: 'dry' })
  toasts.length = 0
  // While the device dries, this button only explains why the speed can't be set.
  await press('button', /^Fan speed/)
  expect(toasts).toEqual(['In this mode, the air conditioner sets the fan speed automatically'])
  await report(thing, { power: 'off' })
  expect(screen.queryByRole('radio', { name: 'Dry' })).toBeNull()
  await press('button', 'Warmer')
  // While the device is off, a press on “Warmer” sends nothing: the count stays at the three
  // commands from before.
  expect(sent).toHaveLength(3)
})

it('each key press on an air conditioner’s ring is half a degree', async () => {
  const thing = openDevicePage(airConditioner, 151, cooling)
  const ring = screen.getByRole('slider')
  const pressKey = (key: string) =>
    act(async () => void (fireEvent.keyDown(ring, { key }), fireEvent.keyUp(ring, { key })))
  // From 23 the ring goes to 22.5, 22 and back to 22.5, and each released key sends its own
  // command.
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowRight']) await pressKey(key)
  expect(sent).toEqual([
    { temperature: 22, small_temperature: 0.5 },
    { temperature: 22, small_temperature: 0 },
    { temperature: 22, small_temperature: 0.5 },
  ])
  await report(thing, { temperature: 30, small_temperature: 0 })
  // At 30 the key changes nothing, so no command follows and the count stays at three.
  await pressKey('ArrowRight') // the highest target already
  expect([ring.getAttribute('aria-valuetext'), sent.length]).toEqual(['30 ℃', 3])
  await pressKey('ArrowLeft')
  expect(sent[3]).toEqual({ temperature: 29, small_temperature: 0.5 })
})

it('an air conditioner’s page shows what is set on the device meanwhile', async () => {
  const thing = openDevicePage(airConditioning, 80, { power: 'on' })
  // The device hasn't reported `wind` yet, so the page offers no swing until the report below
  // brings it.
  expect(screen.queryByText('Swing')).toBeNull()
  await report(thing, { wind: 1 })
  screen.getByText('Swing')
})

it('a mode can be changed back before the device has answered, and a slider stays where the finger left it', async () => {
  /** Opens a device's page; the device refuses each command only after five seconds. */
  const openSlow = async (page: ComponentType<any>, uiid: number, params: object) => {
    openDevicePage(page, uiid, params)
    // Takes the place of the mock in `aDevice`. Five seconds are far longer than the 600 ms of a
    // press, so each following press meets an unanswered command.
    vi.mocked(OperatorUtils.handleWithVibrate).mockImplementation((_device, next) => {
      sent.push(next)
      return new Promise((done) => setTimeout(() => done({ error: 400 }), 5000))
    })
  }
  await openSlow(airConditioner, 151, cooling)
  // The second “Heat” is dropped, as it has been asked for already. “Cool” must go out although
  // the device still reports cooling, or the waiting “Heat” would win.
  for (const name of ['Heat', 'Heat', 'Cool']) await press('radio', name)
  expect(sent).toEqual([{ mode: 'heat' }, { mode: 'cool' }])

  await openSlow(airCleaner, 93, { switch: 'on', speed: 3 })
  const slider = screen.getByRole('slider', { name: 'Fan speed' })
  // the second time the slider goes further, and back to the value that was sent
  for (const keys of [['ArrowUp'], ['ArrowUp', 'ArrowDown']]) {
    // The first round goes from 3 to 4 and sends it. The second goes to 5 and back to 4 before the
    // key is released, and as 4 is on its way already, nothing more is sent.
    await act(async () => {
      for (const key of keys) fireEvent.keyDown(slider, { key })
      fireEvent.keyUp(slider, { key: keys.at(-1) })
    })
    expect(slider.getAttribute('aria-valuenow')).toBe('4')
  }
  expect(sent.slice(2)).toEqual([{ speed: 4 }])
  // By now the refusal has come, and the slider returns to the reported 3.
  await act(async () => void (await vi.advanceTimersByTimeAsync(6000)))
  expect(slider.getAttribute('aria-valuenow')).toBe('3')
})

it('the countdown sheet cancels the countdown unless the user chooses another entry, which begins with half an hour', async () => {
  const thing = openDevicePage(airConditioner, 151, cooling)
  await press('button', 'Countdown')
  await press('button', 'Confirm')
  // Confirming without a choice switches both timers off, so “cancel” is what the sheet has marked
  // at first.
  expect(sent).toEqual([{ power_off_timer: 'off', power_on_timer: 'off' }])
  await press('button', 'Countdown')
  // The page behind the sheet has radios too, for its modes; the sheet's own are the last two.
  const [cancel, turnOff] = screen.getAllByRole('radio').slice(-2)
  const choose = (row?: HTMLElement) => act(async () => void fireEvent.click(row!))
  await choose(turnOff)
  const wheel = screen.getAllByRole('slider').at(-1)!
  // Moves the wheel away from its start. Choosing “cancel” and then the entry again must forget
  // this, which is why 30 is sent in the end.
  await act(async () => void (fireEvent.keyDown(wheel, { key: 'ArrowUp' }), fireEvent.keyUp(wheel, { key: 'ArrowUp' })))
  await choose(cancel)
  await choose(turnOff)
  await press('button', 'Confirm')
  expect(sent[1]).toEqual({ power_off_timer: 'on', power_off_time_value: 30 })

  await press('button', /^Countdown/)
  // While the device is on, the last entry offers to turn it off later. When it reports that it is
  // off, the entry's meaning turns round, so the choice must not be kept.
  await choose(screen.getAllByRole('radio').at(-1))
  await report(thing, { power: 'off' })
  screen.getByRole('radio', { name: 'Turn on later', checked: false }) // the user has chosen to turn it off
})

it('an air conditioner with numbered modes can’t change its fan speed while it dries', async () => {
  openDevicePage(airConditioning, 80, {
    switch: 'on',
    mode: 4,
    speed: 2,
    setTemp: 30,
    errorCode: '0',
    lock: 1,
    wind: 0,
  })
  // A reported `lock` of 1 shows the child lock, but `wind` of 0 means there is no swing to show.
  expect([screen.queryByText('Child lock'), screen.queryByText('Swing')].map(Boolean)).toEqual([true, false])
  await press('button', 'Warmer') // the target is the highest already
  expect(sent).toEqual([])
  // Refused by the page itself: one toast and no command. After the change to “Auto”, the same
  // press is sent as speed 3.
  await press('radio', 'Fan speed, High')
  expect([sent, toasts.length]).toEqual([[], 1])
  await press('radio', 'Auto')
  await press('radio', 'Fan speed, High')
  await press('button', 'Warmer') // it can't go higher
  expect(sent.slice(0, 2)).toEqual([{ mode: 1 }, { speed: 3 }])
  // Tolerates commands that name the target again, but nothing else after the mode and the speed.
  expect(sent.slice(2).filter((params) => !('setTemp' in params))).toEqual([])
})

it('an air conditioner’s page shows faults; on the local network, it can only be turned on or off', async () => {
  const thing = openDevicePage(airConditioning, 80, { switch: 'on', mode: 2, setTemp: 24, errorCode: '3' })
  // Marks the device as one that is reached over the local network.
  Object.assign(thing, { mdns: true })
  expect(screen.getByText('Fault')).toBeTruthy()
  await press('button', 'Cooler')
  await press('button', 'On/off')
  // The third argument is the path for the local network. The on/off command alone has one; the
  // temperature is passed without it.
  const transports = vi.mocked(OperatorUtils.handleWithVibrate).mock.calls.map(([, params, LAN]) => [params, LAN])
  expect(transports).toEqual([
    [{ setTemp: 23 }, undefined],
    [{ switch: 'off' }, '/zeroconf/switch'],
  ])
  await report(thing, { errorCode: '0' })
  expect(screen.queryByText('Fault')).toBeNull()
})

it('a humidifier is turned off when its tank runs empty, and again when it reports that it is on without water', async () => {
  // Doesn't use `aDevice`: these commands come from the device's reports and not from a press, so
  // the test reads the list of the simulated home.
  const { things, sent: commands } = aHome(templates, { uiid: 19, params: { switch: 'on', water: 0 } })
  const [thing] = things
  expect(commands).toEqual([]) // the home's list is no news
  const off = { mode: 'normal', switch: 'off' }
  await report(thing!, { water: 0 })
  expect(commands).toEqual([off])
  await report(thing!, { water: 0, online: true }) // the device's echo
  expect(commands).toEqual([off])
  // A report of being on doesn't mention water, so it causes no command by itself. The next report
  // of an empty tank does, since the device is on again.
  await report(thing!, { switch: 'on' })
  expect(commands).toEqual([off])
  await report(thing!, { water: 0 })
  expect(commands).toEqual([off, off])
  await report(thing!, { water: 1 })
  await report(thing!, { online: false })
  expect([commands.length, thing!.online, thing!.params['online']]).toEqual([2, false, false])
})

it('commands to a humidifier always name its mode, from its page and from scenes', async () => {
  openDevicePage(humidifier, 19, { switch: 'off', water: 1, state: 1 })
  // Choosing a gear while the device is off also turns it on, so the command carries mode, switch
  // and gear together.
  await press('radio', 'Mist, Medium')
  expect(sent).toEqual([{ mode: 'normal', switch: 'on', state: 2 }])
  const Task = humidifierScenes.taskOperations!['switch']!
  expect(new Task({ key: 'switch', value: 'off' }).getServerParams()).toEqual({ switch: 'off', mode: 'normal' })
})

it('a humidifier’s pressed gear alone shows that it’s on its way', async () => {
  openDevicePage(humidifier, 19, { switch: 'on', water: 1, state: 1 })
  const accept = holdAnswers()
  // The second press finds the same gear still waiting and sends nothing. Comparing the whole list
  // of busy elements shows that no other control is marked.
  for (const _ of [1, 2]) await press('radio', 'Mist, Medium')
  expect(OperatorUtils.handleWithVibrate).toHaveBeenCalledOnce()
  expect([...document.querySelectorAll('[aria-busy=true]')]).toEqual([screen.getByRole('radio', { name: /Medium/ })])
  await accept()
})

it('a function that is pressed while the bath heater turns off shows that it’s on its way', async () => {
  openDevicePage(bathHeater, 105, { mainswitch: 'on', light: 0 })
  const accept = holdAnswers()
  await press('button', 'On/off')
  await press('switch', 'Light')
  expect(screen.getByRole('switch', { name: 'Light' }).getAttribute('aria-busy')).toBe('true')
  await accept()
})

// Each row puts all its readings into a set, so it passes only if every value reads the same.
// Number text becomes a number, even with spaces around it, while “E4” stays text.
test.each([
  [[undefined, null, 0, '0', '', ' ', 'none', {}], undefined],
  [[4, '4', ' 4 '], 4],
  [['E4'], 'E4'],
])('%j as a fault is %s', (values, code) => expect(new Set(values.map(readFault))).toEqual(new Set([code])))

// One fault number can name two parts, as 5 does. 16 gets a general text, and without a fault
// there is no text at all.
test.each([
  [undefined, undefined],
  [5, 'Check the UV lamp and the fan'],
  [8, 'Check the oxygen lamp'],
  [16, 'Needs attention'],
])('an air cleaner’s fault %i reads %s', (fault, text) => expect(describeFault(fault)).toBe(text))

it('on a locked air cleaner, only power and lock can be changed', async () => {
  const thing = openDevicePage(airCleaner, 93, { switch: 'on', lock: 1, mode: 0, speed: 3, negaions: 0 })
  // Each press on the locked device brings a toast in place of a command. The lock itself still
  // works, and “Sleep” goes through once it is open.
  for (const name of ['Automatic', 'Sleep', 'Ionizer']) await press('switch', name)
  expect([sent, toasts.length]).toEqual([[], 3])
  await press('switch', 'Child lock')
  await press('switch', 'Sleep')
  expect([sent, stateOf(thing, AIR_CLEANER_93_PROTOCOL)?.isSleep()]).toEqual([[{ lock: 0 }, { mode: 2 }], true])
  // Locking asks the user first, and the answer here is no, so the count stays at the two commands
  // from before.
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
  await press('switch', 'Child lock')
  expect([ask.mock.calls.length, sent.length]).toEqual([1, 2])
})

it('a diffuser’s colour wheel goes back while the light is off', async () => {
  const thing = openDevicePage(diffuser, 25, { switch: 'on', water: 0, lightswitch: 0, lightmode: 2 })
  expect(screen.getByText(/^The water has run out/)).toBeTruthy()
  await press('radio', 'Night light')
  const wheel = screen.getByRole('slider', { name: 'Color wheel' })
  // Kept before the wheel is touched, to compare with where it ends.
  const colour = wheel.getAttribute('aria-valuetext')
  await act(async () => {
    fireEvent.keyDown(wheel, { key: 'PageUp' })
    fireEvent.keyUp(wheel, { key: 'PageUp' })
    await vi.advanceTimersByTimeAsync(1000) // it glides
  })
  // Neither the night light nor the wheel has sent anything, and the wheel is back at its old
  // colour after gliding.
  expect([wheel.getAttribute('aria-valuetext'), sent]).toEqual([colour, []])
  expect(toasts).toEqual(Array(2).fill('Turn the light on first'))
  await press('switch', 'Light')
  expect([sent, stateOf(thing, AROMATHERAPY_PROTOCOL)?.isLightOn()]).toEqual([[{ lightswitch: 1 }], true])
})

it('a bath heater’s page shows all that the device’s answer has changed', async () => {
  const thing = openDevicePage(bathHeater, 105, { mainswitch: 'on', light: 1, warm1: 1, temperature: 50 })
  // The answer names more than the command did. The mock applies only the command's own
  // `mainswitch`, so the page must take `light` and `warm1` from `config`.
  answer = { error: 0, config: { mainswitch: 'off', light: 0, warm1: 0 } }
  await press('button', 'On/off')
  expect([sent, thing.protocol.isOn?.(), thing.protocol.getReported('light')]).toEqual([
    [{ mainswitch: 'off' }],
    false,
    0,
  ])
  answer = { error: 0 }
  await press('switch', 'Warm')
  // Leaves `warm1` on while `mainswitch` is still off. A button that looked at the main switch
  // alone would now send “on”.
  expect(thing.protocol.getReported('warm1')).toBe(1)
  await press('button', 'On/off') // ends what runs, whatever its main switch says
  expect(sent.at(-1)).toEqual({ mainswitch: 'off' })
})

test('a timer of the bath heater does one thing', () => {
  const toDo = (action: object) => {
    const operation = BathHeaterOperation.parse(action)
    return operation.toTimerDo(operation)
  }
  // With several functions stored, the first one counts: `light` goes before `warm2`. A function
  // also goes before the main switch, an empty action means turning on, and the text '1' is sent
  // as a number.
  const actions = [{}, { light: 1, warm2: 1 }, { mainswitch: 'off', wind: 1 }, { mainswitch: 'off' }, { warm1: '1' }]
  expect(actions.map(toDo)).toEqual([
    { mainswitch: 'on' },
    { light: 1 },
    { wind: 1 },
    { mainswitch: 'off' },
    { warm1: 1 },
  ])
  const stored = [{ light: 1 }, { light: '1' }, { mainswitch: 'on', light: 1 }, { mainswitch: 'off' }, { light: 0 }]
  // In descriptions the main switch goes first, so “on” together with a light reads “On”. A
  // function stored as 0 has no text.
  expect(stored.map(describeAction)).toEqual(['Light', 'Light', 'On', 'Off', ''])
})

test('a water heater’s fault 4 isn’t its fault “E4”', () => {
  // The device's numbers are one ahead of the codes shown: 4 is shown as “E3” and 3 as “E0”. Text
  // that is a code already stays as it is.
  const types = [4, 'E3', 3, '4', 'EH'].map((code) => getWaterHeaterFault(code).type)
  expect(types).toEqual(['E3', 'E3', 'E0', 'E3', 'EH'])
  // Both show “E3”, yet they are different faults with different explanations, so the shown code
  // can't serve as a key.
  expect(getWaterHeaterFault(4).describe).not.toBe(getWaterHeaterFault('E3').describe)
})

it('a water temperature is sent only if the user has changed it, and never during a fault', async () => {
  const heating = { power: 'on', type: '0xE2', temperature: 60, cur_temperature: 42, hot_power: 'on' }
  const thing = openDevicePage(waterHeater, 175, {
    ...heating,
    end_time_hour: 1,
    end_time_minute: 20,
    error_code: 'none',
  })
  expect(screen.getByText('Hot in 1 h 20 min')).toBeTruthy()
  await press('button', /^Target temperature/)
  const slider = screen.getByRole('slider', { name: 'Set to' })
  await act(async () => {
    fireEvent.keyDown(slider, { key: 'ArrowUp' })
    fireEvent.keyUp(slider, { key: 'ArrowUp' })
  })
  await press('button', 'Confirm')
  expect(sent).toEqual([{ temperature: 61 }])
  await press('button', /^Target temperature/)
  // Confirms without moving the slider, so no second command may follow.
  await press('button', 'Confirm')
  expect(sent).toHaveLength(1)

  // '0' means no fault, just like the 'none' from the start, so the remaining time stays on the
  // page.
  await report(thing, { error_code: '0' })
  expect(screen.getByText('Hot in 1 h 20 min')).toBeTruthy()
  await report(thing, { error_code: 4 })
  expect([screen.getByText('E3'), screen.getByText(/^The water is too hot/)]).toHaveLength(2)
  // During the fault neither button has an effect: no command goes out and the sheet with
  // “Confirm” doesn't open.
  await press('button', 'On/off')
  await press('button', /^Target temperature/)
  expect([sent.length, screen.queryByRole('button', { name: 'Confirm' })]).toEqual([1, null])
  // The device's state was reported under `power` until now. A report under `switch` must count as
  // well, and the remaining time goes with it.
  await report(thing, { error_code: 0, switch: 'off' }) // as its timers say it
  expect([thing.protocol.isOn?.(), screen.queryByText('Hot in 1 h 20 min')]).toEqual([false, null])
  await report(thing, { type: '0xE3' })
  expect(screen.getAllByText(/^61$|^61 ℃$/)).toHaveLength(1) // its target stands in the middle already
})

it('a heater’s page says how long it has been running only while it is on', async () => {
  // The 95 minutes are shown as 1 h 35 min. The measured 22 degrees stay on the page, once, when
  // the heater goes off.
  const thing = openDevicePage(roomHeater, 178, { power: 'on', cur_temperature: 22, running_time: 95 })
  expect(screen.getByText('1 h 35 min')).toBeTruthy()
  await report(thing, { power: 'off' })
  expect([screen.queryByText('1 h 35 min'), screen.queryAllByText('22').length]).toEqual([null, 1])
})
