/*
 * Tests the wall switch through the parts that the app uses: the timer functions of its template,
 * its scene classes, its records and its rendered pages. aWallSwitch builds a home with one thing,
 * whose params are the starting state, and updateParams then plays a device that reports something
 * new. The tests compare what is stored or sent with what the user reads. Where a test needs motor
 * mode, it sets workMode to 2; otherwise the switch works as keys.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { aHome } from '../../../things/kits/aHome'
import { openPage } from '../../../things/detail/openPage'
import { motorCalibrated } from '../../../things/kits/motor/motorCalibrated'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import templates from '../templates'
import DevicePersonaliseSettingScreen from './DevicePersonaliseSettingScreen'
import { effectsOf } from './effects'
import WallSwitchPage from './page'
import { BASIC_W6_PROTOCOL } from './protocol'
import { wallSwitchRecords } from './records'
import { AmbientLightOpeartion, DoorbellAndAlarmOperation, SlideCondition, W6MultiChannelSwitchTask } from './scenes'
import { hasEffects } from './settings'
import { W6MultiChannelOperationComponent } from './W6MultiChannelOperationComponent'

/** A wall switch with three named channels. */
const aWallSwitch = (params = {}) =>
  aHome(templates, { uiid: 211, params, tags: { qx_channel_name: ['Lamp', 'Fan', 'Shelf'] } }).things[0]!

it('a wall switch reports once that its motor is calibrated, and not while the home is loaded', () => {
  const listener = vi.fn()
  // Listens before the home is built, since an event sent while loading would otherwise go
  // unnoticed.
  const subscription = AppEventEmitter.addListener(motorCalibrated, listener)
  onTestFinished(() => subscription.remove())
  const thing = aWallSwitch({ calibState: true })
  // The switch was calibrated from the start, so it has to lose that state first: only the change
  // from false to true reports.
  thing.updateParams({ calibState: false })
  expect(listener).not.toHaveBeenCalled()
  thing.updateParams({ calibState: true })
  expect(listener.mock.calls).toEqual([[thing.deviceid]])
})

test('a timer doesn’t change channels that it doesn’t name', () => {
  const thing = aWallSwitch()
  const { operation: parse, listItemDescription: describe } = thing.template.timerTemplate!
  // The light is null on purpose: the template turns it into "stay", as it does for outlets 0 and
  // 2, which the action leaves out.
  const operation = parse!({ switches: [{ outlet: 1, switch: 'on' }], lightSwitch: null }, thing)
  expect(operation.switches!.map((one) => one.switch)).toEqual(['stay', 'on', 'stay'])
  // toTimerDo reads the channels and the light through `this`, so it has to be called on the
  // operation and not as a detached function. What stays as it is gets dropped from the stored
  // action.
  expect(operation.toTimerDo(operation)).toEqual({ switches: [{ outlet: 1, switch: 'on' }] })

  // Names two of the three channels, so the sentence must not mention the shelf.
  const all = { switches: ['on', 'off'].map((word, outlet) => ({ outlet, switch: word })), lightSwitch: 'on' }
  expect(describe!(all, thing)).toBe('Lamp on, Fan off, Ambient light on')
  // With no action to start from, all channels and the light are "stay". That alone is not worth a
  // timer, but a change of the light makes it valid.
  const nothing = parse!(undefined, thing)
  expect([nothing.valid!(nothing), nothing.valid!({ ...nothing, lightSwitch: 'on' })]).toEqual([false, true])
  // The list of channels must have entries even for a timer that changes the light alone; they may
  // all be "stay".
  expect(nothing.valid!({ switches: [], lightSwitch: 'on' })).toBe(false)
})

test('in motor mode a timer moves the curtain', () => {
  const thing = aWallSwitch({ workMode: 2 })
  const { operation: parse, listItemDescription: describe } = thing.template.timerTemplate!
  // Zero is a real position, the closed end. A check for truthiness instead of the range 0 to 100
  // would drop it from the stored action.
  const operation = parse!({ percentageControl: 0 }, thing)
  expect([operation.valid!(operation), operation.toTimerDo(operation)]).toEqual([true, { percentageControl: 0 }])
  // In the list, two spaces separate the position from the light; the timer screen uses three.
  expect(describe!({ percentageControl: 30, lightSwitch: 'off' }, thing)).toMatch(/30%.*  Ambient light off$/)
  expect(operation.valid!({ lightSwitch: 'stay' })).toBe(false)
  expect(describe!({ percentageControl: null, lightSwitch: 'on' }, thing)).toBe('Ambient light on') // by another client
  // The text "50" is read as a number when parsed, so the action is stored again with the number
  // 50.
  const half = parse!({ percentageControl: '50' }, thing)
  expect(half.toTimerDo(half)).toEqual({ percentageControl: 50 })
})

test('a new timer moves the curtain to its other end, but proposes nothing while the motor isn’t calibrated', () => {
  // The curtain stands at 40. Anything above 0 counts as open, so the proposal is 0; from 0 it
  // would be 100.
  const thing = aWallSwitch({ workMode: 2, calibState: true, percentageControl: 40 })
  const { operation: parse } = thing.template.timerTemplate!
  // Parses anew on each call, because the proposal is worked out from the state at that moment and
  // an earlier operation would keep its old position.
  const propose = () => {
    const operation = parse!(undefined, thing)
    return operation.toTimerDo(operation)
  }
  expect(propose()).toEqual({ percentageControl: 0 })
  // Without calibration the position is not used, although 40 is still among the params. The light
  // is "stay" as well, so nothing is left to store.
  thing.updateParams({ calibState: false })
  expect(propose()).toEqual({})
})

test('a cycle switches one channel, or the ambient light', () => {
  const thing = aWallSwitch()
  const parse = thing.template.timerTemplate!.startOperation!
  const light = parse({ lightSwitch: 'off' }, thing)
  // The light takes outlet 3, the one after the channels 0 to 2, so its name must be the fourth in
  // the list. When stored, outlet 3 turns back into lightSwitch and does not appear as a channel.
  expect([light.outlet, light.outletNames, light.toTimerDo(light)]).toEqual([
    3,
    ['Lamp', 'Fan', 'Shelf', 'Ambient light'],
    { lightSwitch: 'off' },
  ])
  const channel = parse({ switches: [{ outlet: 2, switch: 'on' }] }, thing)
  expect(channel.toTimerDo(channel)).toEqual({ switches: [{ outlet: 2, switch: 'on' }] })
})

it('a scene’s action has light or sound, never both', () => {
  const device = aWallSwitch()
  const light = new AmbientLightOpeartion({ key: 'lightSwitch', device })
  const sound = new DoorbellAndAlarmOperation({ key: 'soundAction', device, value: '1' }) // as another client has stored it
  // Passes each choice to both operations, as they share one action: the sound learns only through
  // this call that a light was chosen, and then gives up its own value.
  const tell = (key: string, value: unknown, disabled?: boolean) =>
    [light, sound].forEach((one) => one.onChangeOperation(key, value as never, disabled))
  render(
    <>
      {light.renderTaskPicker(tell)}
      {sound.renderTaskPicker(tell)}
    </>,
  )
  // The stored text "1" goes back to the server as the number 1.
  expect([light.getServerParams(), sound.getServerParams(), sound.getDesc()]).toEqual([{}, { soundAction: 1 }, 'Alarm'])
  fireEvent.click(screen.getByRole('radio', { name: 'Ambient light, Toggle' }))
  expect([light.getServerParams(), sound.getServerParams(), sound.getDesc()]).toEqual([{ lightSwitch: 'flip' }, {}, ''])
  // Nothing here renders again by hand, so the picker has to follow the changed operation by
  // itself.
  expect(screen.getByRole('radio', { name: 'Sound, Alarm' }).getAttribute('aria-checked')).toBe('false')
})

test('a scene’s action may leave all channels unchanged, and can’t change any in motor mode', () => {
  const device = aWallSwitch()
  const task = new W6MultiChannelSwitchTask({ key: 'switches', device })
  // An untouched task passes its check with error 0, though it has nothing to say or to send.
  expect([task.verify().error, task.getDesc(), task.getServerParams()]).toEqual([0, '', {}])
  task.value = [{ outlet: 0, switch: 'keep' }]
  expect(task.getServerParams()).toEqual({}) // so that the editor asks for a choice
  task.value = [
    { outlet: 0, switch: 'keep' },
    { outlet: 1, switch: 'flip' },
  ]
  expect(task.getServerParams()).toEqual({ switches: [{ outlet: 1, switch: 'flip' }] })
  // The task still holds the "flip" of outlet 1. In motor mode it must neither describe nor send
  // it, and it offers no picker.
  device.updateParams({ workMode: 2 })
  expect([task.getDesc(), task.getServerParams(), task.renderTaskPicker()]).toEqual(['', {}, null])
})

test('a swipe on the switch can start a scene', () => {
  const device = aWallSwitch()
  // The condition has a second part that SlideCondition does not write back: only the comparison
  // of the slide remains in the string for the server.
  const [slide] = SlideCondition.createWithString("update.params.slide==2&&update.params.x=='1'", device)
  expect([slide!.getServerStr(), slide!.getDesc()]).toEqual(['update.params.slide==2', 'Swipe down on the switch'])
  slide!.onChangeOperation('percentageControl.disable')
  expect(slide!.getServerStr()).toBe('')
})

test('the keys on its page have the colours that the user has chosen', () => {
  const device = aWallSwitch({
    onEffects: { r: 30, g: 190, b: 150, statusLight: 'on' },
    offEffects: { r: 1, g: 2, b: 3, statusLight: 'off' },
  })
  const { turnOnColor, turnOffColor } = stateOf(device, BASIC_W6_PROTOCOL)!
  // The colour for "off" is transparent although r, g and b are stored, because its status light
  // is off.
  expect([turnOnColor, turnOffColor]).toEqual(['rgb(30, 190, 150)', 'transparent'])
})

test('in motor mode, the motor can only be sent to a position after its calibration', async () => {
  // Replaces the dialog, so that the test can read its title from the arguments of the call.
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue(undefined as never)
  onTestFinished(() => dialog.mockRestore())
  const device = aWallSwitch({ workMode: 2, calibState: false, lightMode: 5 })
  openPage(WallSwitchPage, device)
  expect([screen.queryByText('Lamp'), screen.getByText('Wiper')]).toEqual([null, expect.anything()])
  fireEvent.click(screen.getByRole('button', { name: /calibrated/ }))
  expect(dialog.mock.lastCall![0]).toEqual({ title: 'The motor hasn’t been calibrated yet' })
  // The page is open, so the report has to arrive inside act for its redraw to be finished before
  // the next check.
  act(() => device.updateParams({ calibState: true }))
  expect(screen.queryByRole('button', { name: /calibrated/ })).toBeNull()
})

// Outlets 0 and 1 are locked together and outlet 0 is on. "Channel 2" is outlet 1, as names count
// from one.
test('when one of two locked keys is turned on, the same command turns off the other', async () => {
  const { things, sent } = aHome(templates, {
    uiid: 211,
    params: {
      switches: ['on', 'off', 'on'].map((word, outlet) => ({ outlet, switch: word })),
      locks: [{ enabled: true, outlets: [0, 1] }],
    },
  })
  openPage(WallSwitchPage, things[0])
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Channel 2' })))
  // The command names only the locked pair: outlet 0 goes off and outlet 1 on. Outlet 2 is on too,
  // but belongs to no lock and is left out.
  expect(sent[0]!['switches'].map((one: { switch: string }) => one.switch)).toEqual(['off', 'on'])
})

test('a switch with one key has one large key, and no “All off”', () => {
  const device = aWallSwitch({ switches: [{ outlet: 0, switch: 'on' }], onEffects: null })
  openPage(WallSwitchPage, device)
  // The one key bears the name of the device and not "Lamp", the name of its channel.
  expect(screen.getAllByRole('switch').map((one) => one.getAttribute('aria-label'))).toEqual([
    'Device 0',
    'Ambient light',
  ])
  expect(screen.queryByText('All off')).toBeNull()
  const operation = device.template.timerTemplate!.operation!(undefined, device)
  // The light keeps outlet 3 even if there is a single key, so the outlets are 0 and 3 and not 0
  // and 1.
  expect([operation.switches!.length, device.timerData.getOutletIndexs()]).toEqual([1, [0, 3]])
})

test('a scene’s editor shows what is stored for each key', () => {
  const switches = ['flip', 'keep', 'off'].map((word, outlet) => ({ outlet, switch: word }))
  render(
    <W6MultiChannelOperationComponent deviceEntry={aWallSwitch()} values={switches} onSubmitSwitch={() => undefined} />,
  )
  // getByText throws if a text is missing or appears twice, so no expect is needed.
  for (const text of ['Toggle', 'No change', 'Off']) screen.getByText(text)
})

test('effects that the switch has never had count as "None"', () => {
  const effects = effectsOf(aWallSwitch({ onEffects: { br: 20 } }), 'onEffects')
  // The stored brightness stays as it is; the two effects that are missing are filled in with 0.
  expect(effects.getKnown()).toEqual({ lightEffect: 0, soundEffect: 0, br: 20 })
  expect(hasEffects(aWallSwitch())).toBe(true) // so that its owner can choose the first
})

test('a wall switch’s history doesn’t list changes of its work mode, nor name the key if there is only one', () => {
  const { dataFilter, getActionDescStr } = wallSwitchRecords(3)
  const switches = [{ switch: 'on', outlet: 0 }]
  // Both calls pass the same record and differ only in the tags of the thing.
  const say = ({ tags }: Thing) => getActionDescStr!({ opsSwitchs: switches }, tags).trim()
  expect([aWallSwitch(), aWallSwitch({ switches })].map(say)).toEqual(['Lamp on', 'On'])
  // A record holds its request as JSON text, which the filter has to parse. Of the two, the change
  // of workMode goes and the one with switches stays, even though its list is empty.
  const record = (params: object) => ({ request: JSON.stringify({ params }) })
  const all = [{ workMode: 2 }, { switches: [] }].map(record)
  expect(all.filter((one) => dataFilter!(one, aWallSwitch()))).toEqual(all.slice(1))
})

it('a status light or brightness that was tried and set back needs no “Save”', async () => {
  const thing = aWallSwitch({ onEffects: {} })
  vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
  const { navigation } = openPage(DevicePersonaliseSettingScreen, thing, {
    type: 'onEffects',
    title: 'Effects',
  } as object)
  fireEvent.click(screen.getByRole('button', { name: /^Status light/ }))
  // The test plays the page that was pushed: it takes the callback from its parameters and calls
  // it as if the user had chosen there.
  const { saveCallback } = navigation.push.mock.lastCall![1]
  // Reads the latest options on each call. The gesture for going back is off as long as there is
  // something to save.
  const mayLeave = () => navigation.setOptions.mock.lastCall![0].gestureEnabled
  act(() => saveCallback(1, 0))
  expect(mayLeave()).toBe(false)
  act(() => saveCallback(0, 0))
  expect(mayLeave()).toBe(true)
  // One step of the slider is a key pressed and released. Up and then down ends at the brightness
  // it began with, which must count as unchanged.
  const step = (key: string) => {
    const slider = screen.getByRole('slider', { name: 'Brightness' })
    fireEvent.keyDown(slider, { key })
    fireEvent.keyUp(slider, { key })
  }
  step('ArrowUp')
  expect(mayLeave()).toBe(false)
  step('ArrowDown')
  expect(mayLeave()).toBe(true)
})

it('the page of the effects follows a colour that another phone has chosen', () => {
  const thing = aWallSwitch({ onEffects: { r: 255, g: 0, b: 0 } })
  openPage(DevicePersonaliseSettingScreen, thing, { type: 'onEffects', title: 'Effects' } as object)
  // Reads the colour as the slider words it for screen readers, so the test needs no position on
  // the scale.
  const readColour = () => screen.getByRole('slider', { name: 'Colors' }).getAttribute('aria-valuetext')
  expect(readColour()).toMatch(/red/i)
  act(() => thing.updateParams({ onEffects: { r: 0, g: 0, b: 255 } }))
  expect(readColour()).toMatch(/blue/i)
})
