/*
 * Tests the pages, the timer and scene operations and the blade arithmetic of three kinds of fan,
 * which `aHome` builds from `templates` by their `uiid`: 17, 34 or 220. A test either works on a
 * state or an operation directly, or draws it and presses controls by their accessible names.
 * Commands are seen in two ways. `sent` lists what went out in a home whose devices answer, while
 * the mock from `withoutAnswers` keeps each command on its way, so that the next press meets a
 * page that still waits.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { expect, it, onTestFinished, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { GroupEntity } from '../../../things/model/GroupEntity'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import templates from '../templates'
import { FanLightOperationComponent } from './fanLight/FanLightOperationComponent'
import FanLightOptionScreen from './fanLight/FanLightOptionScreen'
import FanLight from './fanLight/page'
import { FAN_LIGHT_PROTOCOL } from './fanLight/protocol'
import { FanLightSceneOperation } from './fanLight/scenes'
import { FanLightOperation, FanLightTimerText } from './fanLight/timers'
import { FanSpeedModeSwitchRow } from './speedMode/FanSpeedModeSwitchRow'
import type { Choice } from './speedMode/options'
import BreezeFan from './speedMode/page'
import { Selection } from './speedMode/Selection'
import { describeFanAction, LightFanTimerOperation } from './speedMode/timers'
import { advance, type Turning } from './Spin'
import { THREE_GEAR_FAN_PROTOCOL } from './threeGear/protocol'
import { ThreeGearFanOperationComponent } from './threeGear/ThreeGearFanOperationComponent'
import ThreeGearFan from './threeGear/page'
import { threeGearTimers } from './threeGear/timers'

/** The `switches` of a device whose channels are “on” or “off”, in this order. */
const channels = (...words: string[]) => words.map((word, outlet) => ({ switch: word, outlet }))
/**
 * The async `act` lets updates from promises that the press started settle before the test goes
 * on. `void` drops the boolean that `fireEvent.click` returns.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByLabelText(name)))
/** Until the test ends, no device answers. Returns the mock that gets the commands. */
function withoutAnswers() {
  // This promise never settles, so code that awaits an answer stays at that point, which is the
  // state these tests need.
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockReturnValue(new Promise<never>(() => {}))
  // Registered at once, so the real method comes back even if an expectation fails later in the
  // test.
  onTestFinished(() => send.mockRestore())
  return send
}

it('a fan with three gears has default values for what it hasn’t reported', () => {
  // Only `fan` is reported, so slow, normal and on in the next expectation are the defaults of the
  // protocol.
  const { things } = aHome(templates, { uiid: 17, params: { fan: 'off' } })
  const fan = stateOf(things[0], THREE_GEAR_FAN_PROTOCOL)!
  expect([fan.fan, fan.speed, fan.mode, fan.shake]).toEqual(['off', 'slow', 'normal', 'on'])
  // A partial update changes the known parameter; a name that the protocol doesn't have, like
  // `dust`, doesn't become a property of the state.
  fan.updateParams({ speed: 'fast', dust: 3 })
  // Both toggles return parameters for a command, with the opposite of their argument: true gives
  // "off" and false gives "on".
  expect([fan.speed, 'dust' in fan, fan.toggleShake(true), fan.toggle(false)]).toEqual([
    'fast',
    false,
    { shake: 'off' },
    { fan: 'on' },
  ])
})

it('starts a fan that is off with the choice that was pressed', async () => {
  const { things, sent } = aHome(templates, { uiid: 17, params: { fan: 'off', shake: 'on' } })
  openPage(ThreeGearFan, things[0])
  // Swinging is already stored as on. Since the fan is off, the press still sends `shake: 'on'`
  // along with the power, instead of turning the swinging off.
  for (const name of ['Swing', 'Natural']) await press(name)
  expect(sent).toEqual([
    { fan: 'on', shake: 'on' },
    { fan: 'on', mode: 'nature' },
  ])
})

// In the row for 34, the first word only takes up outlet 0. `slice(1)` drops it after the
// numbering, which leaves outlets 1 to 3 with on, off, on: the high gear, without the lamp.
it.each([
  [17, ThreeGearFan, 'On/off', { fan: 'on', speed: 'fast' }],
  [34, FanLight, 'Fan', { switches: channels('', 'on', 'off', 'on').slice(1) }],
  [220, BreezeFan, 'Fan', { fSwitch: true, speed: '3', mode: 'manual' }],
])('%i: the current speed can be chosen again while the fan is turned off', async (uiid, page, off, params) => {
  const { things } = aHome(templates, { uiid, params })
  const send = withoutAnswers()
  openPage(page, things[0])
  await press(off)
  // Index 2 is the third speed, the very one that `params` already contains.
  await act(async () => void fireEvent.click(screen.getAllByRole('radio', { name: /^Fan speed/ })[2]!))
  // Two calls are "off" and the speed. The second one repeats the full starting parameters, so the
  // press isn't skipped just because the last reported state already has that speed.
  expect([send.mock.calls.length, send.mock.lastCall![1]]).toEqual([2, params])
})

it.each([
  [17, ThreeGearFan, 'On/off', { fan: 'on', speed: 'fast' }, { fan: 'off' }],
  [34, FanLight, 'Fan', { switches: channels('on', 'on', 'off', 'on') }, { switches: [{ switch: 'off', outlet: 1 }] }],
])('%i: "Off" and a speed count each press, however late the answers', async (uiid, page, off, params, last) => {
  const { things } = aHome(templates, { uiid, params })
  const send = withoutAnswers()
  openPage(page, things[0])
  // Index 1 is the second speed, which differs from the one in `params`.
  const chooseSpeed = () =>
    act(async () => void fireEvent.click(screen.getAllByRole('radio', { name: /^Fan speed/ })[1]!))
  await press(off)
  await chooseSpeed()
  await press(off)
  // The third call is "off" again: the button goes by the speed command that was sent just before,
  // although nothing has been answered yet.
  expect([send.mock.calls.length, send.mock.lastCall![1]]).toEqual([3, last])
  await chooseSpeed()
  // Calls 1 and 3 are the two presses on the speed; the "off" between them must not change what
  // such a press sends.
  expect(send.mock.calls[3]![1]).toEqual(send.mock.calls[1]![1])
})

/** Opens the page of a group of fans with lamps. Each entry has the words of one fan's channels. */
function openGroup(...fans: string[][]) {
  // Each fan becomes a thing of its own, with the words in the order of the outlets: lamp, fan
  // power and the two gear channels.
  const { things, sent } = aHome(
    templates,
    ...fans.map((words) => ({ uiid: 34, params: { switches: channels(...words) } })),
  )
  // The group has no parameters of its own here. It gets its members by hand and its type from the
  // first one, so callers pass at least one fan.
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'group', params: {} } })
  group.deviceList = [...things]
  group.adoptType(things[0]!)
  openPage(FanLight, group)
  return sent
}

it('the page of a group shows the fan as on while one runs, and its button turns that one off', async () => {
  // The first fan has only its lamp on, the second runs in the low gear. One running fan is enough
  // for the button to count as pressed.
  const sent = openGroup(['on', 'off', 'off', 'off'], ['off', 'on', 'off', 'off'])
  expect(screen.getByLabelText('Fan').getAttribute('aria-pressed')).toBe('true')
  await press('Fan')
  // The command names outlet 1 alone, so the lamp that is on stays on.
  expect(sent).toEqual([{ switches: [{ switch: 'off', outlet: 1 }] }])
})

it('the gear that a group shows can be pressed, to bring all its fans to it', async () => {
  // The first fan is in the low gear (on, off, off), the second in the middle one (on, on, off),
  // and the page shows the low one as checked.
  const sent = openGroup(['off', 'on', 'off', 'off'], ['off', 'on', 'on', 'off'])
  const low = screen.getByRole('radio', { name: 'Fan speed, Low', checked: true })
  await act(async () => void fireEvent.click(low))
  // A press on a checked gear must still send all three fan channels, since another member may be
  // in a different gear.
  expect(sent).toEqual([{ switches: channels('', 'on', 'off', 'off').slice(1) }])
})

it('"Swing" starts a fan that is being turned off', async () => {
  const { things } = aHome(templates, { uiid: 17, deviceid: 'swinging', params: { fan: 'on', shake: 'on' } })
  const send = withoutAnswers()
  openPage(ThreeGearFan, things[0])
  // The first press sends "off", which stays unanswered. From then on "Swing" has to mean a start
  // with swinging, not the opposite of the stored `shake: 'on'`.
  for (const name of ['On/off', 'Swing']) await press(name)
  expect(send.mock.lastCall![1]).toEqual({ fan: 'on', shake: 'on' })
})

it('the current breeze can be chosen again while the fan is turned off', async () => {
  const { things } = aHome(templates, { uiid: 220, params: { fSwitch: true, mode: 'nature' } })
  const send = withoutAnswers()
  render(<OverlayHost />)
  openPage(BreezeFan, things[0])
  await press('Fan')
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: /^Breeze/ })))
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: /^Natural/ })))
  // `nature` was the mode before the press too; it is sent again, with the power, because "off" is
  // still on its way.
  expect(send.mock.lastCall![1]).toEqual({ fSwitch: true, mode: 'nature' })
})

it('sets a timer to "Off"', async () => {
  // Without a stored action, the operation starts with the fan turned on.
  const operation = threeGearTimers.operation!(undefined, {} as never)
  expect(threeGearTimers.listItemDescription!(operation.toTimerDo(operation), {} as never)).toBe('On')
  render(<ThreeGearFanOperationComponent operation={operation} />)
  await press('On/off, Off')
  // "Off" leaves just the power in the action, without a speed, a mode or swinging.
  expect(operation.toTimerDo(operation)).toEqual({ fan: 'off' })
})

it('switches the gears of a fan light by its channels, and comes back in the same gear', () => {
  // The lamp is on, and the fan's channels on, off, on make the high gear.
  const { things } = aHome(templates, { uiid: 34, params: { switches: channels('on', 'on', 'off', 'on') } })
  const fan = stateOf(things[0], FAN_LIGHT_PROTOCOL)!
  expect([fan.fanOn(), fan.getGearState('high'), fan.getGearState('low')]).toEqual([true, true, false])
  // A gear command has outlets 1 to 3 and leaves out the lamp.
  expect(fan.getMiddleGear()).toEqual({ switches: channels('', 'on', 'on', 'off').slice(1) })
  expect(fan.getLightSwitch()).toEqual({ switches: channels('off') }) // another phone may be choosing a gear
  // The command is applied as if the device had reported it. The fan goes off, while the lamp and
  // the gear channels keep their values.
  fan.updateParams(fan.getFanSwitch())
  expect([fan.fanOn(), fan.lightOn()]).toEqual([false, true])
  // Turning outlet 1 on again is enough to return to the high gear, because outlet 3 was left on.
  fan.updateParams(fan.toggleIndex(1))
  expect(fan.getGearState('high')).toBe(true)
  // With all three fan channels on, no gear's pattern fits, so none may be shown as chosen.
  fan.updateParams({ switches: channels('off', 'on', 'on', 'on') })
  expect((['low', 'middle', 'high'] as const).some((gear) => fan.getGearState(gear))).toBe(false)
})

it('a timer changes only what was chosen', () => {
  // The short form with a single `switch` is read as the lamp's channel, outlet 0.
  const timer = FanLightOperation.parse({ switch: 'on' })
  timer.turnFanToMiddle(timer)
  expect(timer.toTimerDo(timer)).toEqual({ switches: channels('on', 'on', 'on', 'off') })
  expect(FanLightTimerText.getDes(timer.toTimerDo(timer))).toBe('Light on and fan on medium')
  // Unlike `turnOffFan`, this takes the fan out of the timer, so that the timer doesn't change it.
  timer.turnOffFanSwitch(timer)
  timer.turnLightOff(timer, true)
  // The second call finds no lamp entry left to remove and must change nothing.
  timer.turnLightOff(timer, true)
  // With neither part left the timer does nothing, so it isn't valid.
  expect([timer.valid(timer), FanLightTimerText.getDes({ switches: [] })]).toEqual([false, ''])
  expect(FanLightTimerText.getDes({ switch: 'off' })).toBe('Light off')
  // An empty place in a stored list is passed over, and the entries after it still count.
  expect(FanLightTimerText.getDes({ switches: [null, { switch: 'off', outlet: 1 }] })).toBe('Fan off')
  expect(FanLightTimerText.getDes({ switches: '' })).toBe('')
})

it('gives a speed to a fan of which another client has stored its power alone', () => {
  // Power without the gear channels fits no pattern. The component then shows an extra "On" row,
  // so that "No change" isn't picked by mistake.
  const timer = FanLightOperation.parse({ switches: [{ switch: 'on', outlet: 1 }] })
  render(<FanLightOperationComponent operation={timer} />)
  const isPicked = (name: string) => screen.getByRole('radio', { name }).getAttribute('aria-checked') === 'true'
  expect([isPicked('Fan, On'), isPicked('Fan, No change')]).toEqual([true, false])
  fireEvent.click(screen.getByRole('radio', { name: 'Fan, High' }))
  // Choosing a gear replaces the lone power entry with all three fan channels.
  expect(timer.toTimerDo(timer)).toEqual({ switches: channels('', 'on', 'off', 'on').slice(1) })
})

it('compares lamp and fan in a condition, and reads both back', () => {
  const { things } = aHome(templates, { uiid: 34 })
  const text = "update.params.switches[0].switch=='on'&&update.params.switches[1].switch=='off'"
  // Both comparisons end up in one condition. Its text has to come out exactly as it went in, so
  // that a scene that is opened and saved stays the same.
  const [condition] = FanLightSceneOperation.createWithString(text, things[0]!)
  expect([condition!.getServerStr(), condition!.getDesc()]).toEqual([text, 'Light on, fan off'])
  // There is no entry for outlet 0, so the description mentions the fan alone; on, off, on reads
  // as high.
  const task = new FanLightSceneOperation({
    key: 'switches',
    device: things[0]!,
    value: [
      { switch: 'on', outlet: 1 },
      { switch: 'off', outlet: 2 },
      { switch: 'on', outlet: 3 },
    ],
  })
  expect(task.getDesc()).toBe('Fan high')
  task.value = [{ switch: 'flip', outlet: 0 }] // stored by another client
  expect(task.getDesc()).toBe('Light toggle')
  // A task without a value changes neither part, which counts as disabled.
  expect(new FanLightSceneOperation({ key: 'switches', device: things[0]! }).disable).toBe(true)
})

it('returns an option to the page before only when it is saved', async () => {
  const onChangeSensorInfo = vi.fn()
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), isFocused: () => true, pop: vi.fn() }
  const option = ['off', 'low'].map((index) => ({ name: index, index, isSelect: false }))
  // `disable: true` without a value is how a part starts that the scene leaves as it is.
  const params = { title: 'Fan', disable: true, option, onChangeSensorInfo }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <FanLightOptionScreen {...({ navigation, route: { params } } as any)} />
    </SafeAreaInsetsContext>,
  )
  // Turning the part on picks the first option at once, so it is never on without a choice.
  await press('Fan')
  expect(screen.getByLabelText('off').getAttribute('aria-checked')).toBe('true')
  await press('low')
  expect(onChangeSensorInfo).not.toHaveBeenCalled()
  // The mocked navigation draws no header. The save button is taken from the last `setOptions`
  // call, since an earlier one would hold a `save` with an older choice.
  const { container } = render(navigation.setOptions.mock.lastCall![0].headerRight())
  await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
  expect(onChangeSensorInfo).toHaveBeenCalledWith('low', false)
  expect(navigation.goBack).toHaveBeenCalled()
})

// Each row has the stored action, whether it is valid, and what is stored again. A fan that is
// turned on needs a speed or a breeze, while "off" or the light alone is enough. A speed without a
// mode gets `manual`, an existing mode is kept, and a null speed is left out.
it.each<[Params, boolean, Params]>([
  [{ fSwitch: true }, false, { fSwitch: true }],
  [{ fSwitch: false }, true, { fSwitch: false }],
  [{ lSwitch: true }, true, { lSwitch: true }],
  [{}, false, {}],
  [{ fSwitch: true, speed: '2' }, true, { fSwitch: true, speed: '2', mode: 'manual' }],
  [{ fSwitch: true, speed: '2', mode: 'nature' }, true, { fSwitch: true, speed: '2', mode: 'nature' }],
  [{ fSwitch: false, lSwitch: true, speed: null }, true, { fSwitch: false, lSwitch: true }],
])('stores a timer of a fan with breezes: %j', (action, isValid, stored) => {
  const timer = LightFanTimerOperation.parse(action)
  expect([timer.valid(timer), timer.toTimerDo(timer)]).toEqual([isValid, stored])
})
it('a timer of a fan with breezes says what it lacks, and what it does', () => {
  expect(LightFanTimerOperation.parse({}).verificationPrompt()).toBe('Choose a speed or a breeze for the fan')
  expect(describeFanAction({ fSwitch: true, speed: '2', mode: 'manual', lSwitch: false })).toBe(
    'Fan Speed 2 · Light Off',
  )
})

// Speed and breeze exclude each other, so choosing one sets the other to null. A speed starts at
// '1', but only if the timer turns the fan on; in the last row it stays undefined.
it.each<[string, Choice, Params, Params]>([
  [
    'a breeze in place of a speed',
    'mode',
    { fSwitch: true, speed: '3', mode: 'manual' },
    { mode: 'comfort', speed: null },
  ],
  ['a speed in place of a breeze', 'speed', { fSwitch: true, mode: 'nature' }, { mode: null, speed: '1' }],
  ['no speed for a fan that stays off', 'speed', { fSwitch: false, mode: 'nature' }, { mode: null, speed: undefined }],
])('chooses %s', async (_, key, action, expected) => {
  const operation = LightFanTimerOperation.parse(action)
  const enableObj = new Selection('')
  const listItem = { key, value: operation[key], switchName: 'Row' }
  render(<FanSpeedModeSwitchRow {...{ listItem, operation, enableObj }} disabled={false} onModePress={vi.fn()} />)
  await press('Row')
  expect(operation).toMatchObject(expected)
  // The row also records its key in the shared selection.
  expect(enableObj.currentMode).toBe(key)
})

it('the blades start quickly and stop slowly', () => {
  const turnFor = (state: Turning, wanted: number, seconds: number): Turning => {
    let next = state
    // Steps of 16 ms are about the frames of a 60 Hz screen.
    for (let time = 0; time < seconds; time += 0.016) next = advance(next, wanted, 0.016)
    return next
  }
  const running = turnFor({ angle: 0, speed: 0 }, 2, 3)
  // After 3 s with a time constant of 0.6 s, about 2 × (1 - e^-5) = 1.99 is reached.
  expect(running.speed).toBeGreaterThan(1.9)
  // Slowing down uses 1.7 s, which leaves about 1.06 after one second. With the 0.6 s of speeding
  // up it would be below 0.4, and this would fail.
  expect(turnFor(running, 0, 1).speed).toBeGreaterThan(0.8)
  // Exactly 0 matters, because `Spin` requests frames as long as the speed isn't 0. Exponential
  // decay alone never gets there; the constant friction does, after about 5.4 s, and `advance`
  // cuts off at the wanted speed.
  expect(turnFor(running, 0, 10).speed).toBe(0)
})
