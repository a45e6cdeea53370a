/*
 * Drives the pages, scene screens and actions of the LED strips, and the sleep dialog of the clock
 * light, and compares what is shown with what is sent. Tests take a thing from `aLight` or
 * `aHome`, open a page or screen, and act on it through roles and names. `press` and `raiseSlider`
 * then move the fake clock on, so that answers and delayed work are done before the checks. A
 * refusal is made by mocking `OperatorUtils.handle`, and such a command doesn't appear in `sent`.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cloudTransport } from '../../../connectivity/operator/cloudTransport'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { addTransport } from '../../../connectivity/operator/transport'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { Params } from '../../../things/templates/template'
import { layers } from '../../../ui/overlays/layers'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import ClockLightPage from '../clockLight/page'
import clockLight from '../clockLight/type'
import { BeltColorOperation, BeltModeOperation, BeltOwnSceneOperation } from './actions/operations'
import { LightBeltModePickerPage } from './actions/pickerPages'
import DiskPage from './disk/page'
import * as link from '../linked/useBleLink'
import { LineSequenceScreen } from './LineSequenceScreen'
import { CustomizeSceneSettingScreen } from './scenes/SceneEditor'
import { BeltSceneSelectScreen } from './scenes/screens'
import BeltPage from './tabbed/page'
import types from './types'

/**
 * Collects the messages in place of showing them; the tests share this one array.
 */
const toasts: unknown[] = []
// Runs before a page is opened, so that timers started by the page already belong to the fake
// clock. The link is replaced so that no page tries to connect by Bluetooth.
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(link, 'useBleLink').mockReturnValue()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // Emptied in place, as the constant can't be given a new array and a leftover message would fail
  // the next test that compares the whole list.
  toasts.length = 0
})

/**
 * The clock light belongs to another family, so its row is added to those of the belts for the
 * test of the sleep time.
 */
const rows = [...types, clockLight]
/** A light that is on, and the commands that it gets. */
const aLight = (uiid: number, params: Params) => {
  // `params` is spread last, so a test can replace the default and begin with a light that is off.
  const { things, sent } = aHome(rows, { uiid, params: { switch: 'on', ...params } })
  return { thing: things[0]!, sent }
}
/** Presses an element, and waits until the light has answered. */
const press = async (role: string, name: string | RegExp) => {
  // `getByRole` throws unless exactly one element fits, so a press also checks that the name is
  // unique on the page.
  fireEvent.click(screen.getByRole(role, { name }))
  // The asynchronous form also lets promises settle between timers, and `act` applies the state
  // changes that follow from them.
  await act(() => vi.advanceTimersByTimeAsync(1500))
}
/** Moves a slider up by one step, and waits until the light has answered. */
const raiseSlider = async (name: string) => {
  const slider = screen.getByRole('slider', { name })
  fireEvent.keyDown(slider, { key: 'ArrowRight' })
  // Releasing the key ends the change. A test that needs a change still in progress sends
  // `keyDown` alone.
  fireEvent.keyUp(slider, { key: 'ArrowRight' })
  await act(() => vi.advanceTimersByTimeAsync(1500))
}

test('an LED strip’s page shows the running scene; after a refused scene, its sliders send nothing', async () => {
  const { thing, sent } = aLight(173, { mode: 25 })
  openPage(BeltPage, thing)
  expect(screen.getByRole('radio', { name: 'Yellow marquee' }).getAttribute('aria-checked')).toBe('true')
  await press('radio', 'Red marquee')
  // The names of the values carry the number of the scene: mode 22 goes with `speed22` and
  // `bright22`.
  expect(sent).toEqual([{ switch: 'on', mode: 22, speed22: 30, bright22: 60 }])
  await raiseSlider('Speed')
  // One step up from 30 gives 31, and the slider sends just the value that changed.
  expect(sent[1]).toEqual({ speed22: 31 })

  // Refuses only the next command. The slider's command would be accepted and recorded again, so a
  // length that stays at 2 shows that none was sent.
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 403 })
  await press('radio', 'Blue marquee')
  await raiseSlider('Speed')
  expect(sent).toHaveLength(2)
  expect(screen.getByRole('radio', { name: 'Red marquee' }).getAttribute('aria-checked')).toBe('true')
})

test('a press on an open card starts its scene unless that runs: after a refusal, or when something else was started', async () => {
  const { thing, sent } = aLight(173, { mode: 25 })
  openPage(BeltPage, thing)
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 403 })
  // The first press uses up the refusal and leaves no trace in `sent`; the second, on the same
  // card, is the one recorded.
  for (const _ of ['refused', 'started']) await press('radio', 'Red marquee')
  expect(sent).toMatchObject([{ mode: 22 }])
  // The card of mode 22 is still open, but its scene no longer runs, so the next press has to
  // start it and only the one after that closes the card.
  act(() => thing.updateParams({ mode: 24 })) // by another phone
  for (const _ of ['started', 'closed']) await press('radio', 'Red marquee')
  expect(sent).toMatchObject([{ mode: 22 }, { mode: 22 }])
  expect(screen.getByRole('radio', { name: 'Red marquee' }).getAttribute('aria-expanded')).toBe('false')
})

test('“Off”, a scene and “Off” end with a dark LED strip, however late the answers', async () => {
  const { thing } = aLight(173, { mode: 25 })
  // The `!` is sound because a promise runs its function at once, so `answer` is set before
  // anything can call it.
  let answer!: (result: { error: number }) => void
  const answers = new Promise<{ error: number }>((done) => (answer = done))
  // The three commands share one pending promise, so none is answered before the end of the test.
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockReturnValue(answers)
  openPage(BeltPage, thing)
  await press('switch', thing.name)
  await press('radio', 'Red marquee')
  expect(document.querySelector('[aria-busy=true]')).toBeNull() // it stays on
  await press('switch', thing.name)
  // The last press has to give “off” although no answer has come: the page must count the scene's
  // unanswered “on”, and not just its own first “off”.
  expect(send.mock.calls.map(([, params]) => params['switch'])).toEqual(['off', 'on', 'off'])
  // Answers the three commands together, inside `act`, so that their updates are done before the
  // test ends.
  await act(async () => answer({ error: 0 }))
})

test('“Off”, another brightness and “Off” also end with a dark LED strip', async () => {
  const { thing } = aLight(173, { mode: 1 })
  // Puts the real `handle` back, so that commands pass through the cloud transport to the socket.
  // That is why a transport is added and the socket is made to look ready; only its `send` stays
  // replaced.
  vi.mocked(OperatorUtils.handle).mockRestore()
  addTransport(cloudTransport)
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  const send = vi.spyOn(WsManager, 'send').mockReturnValue() // no answer yet
  openPage(BeltPage, thing)
  await press('switch', thing.name)
  await raiseSlider('Brightness')
  await press('switch', thing.name)
  // The brightness command carries “on” too, which is why the middle entry appears without a press
  // on the switch.
  expect(send.mock.calls.map(([{ data }]) => (data['params'] as Params)['switch'])).toEqual(['off', 'on', 'off'])
  // The second argument of each `send` takes the answer, so this answers the commands one after
  // another.
  await act(async () => send.mock.calls.forEach(([, handler]) => handler.handle({ error: 0 })))
})

test('the card of the scene pressed last stays open when the LED strip’s answer to an earlier one comes late', async () => {
  const { thing } = aLight(173, { mode: 25 })
  openPage(BeltPage, thing)
  let answerEarly!: (result: { error: number }) => void
  // Holds back the answer to the first command only; the second gets the usual answer and is
  // settled first.
  vi.mocked(OperatorUtils.handle).mockReturnValueOnce(new Promise((answer) => (answerEarly = answer)))
  await press('radio', 'Red marquee')
  await press('radio', 'Blue marquee')
  // The failure belongs to the red scene, which is no longer the one pressed last, so it must not
  // close or replace the blue card.
  answerEarly({ error: 504 })
  await act(() => vi.advanceTimersByTimeAsync(1500))
  expect(screen.getByRole('radio', { name: 'Blue marquee' }).getAttribute('aria-expanded')).toBe('true')
})

test('while a scene runs, no kind of light is marked; a typed colour is sent once, and the phone vibrates', async () => {
  const vibrate = vi.spyOn(OperatorUtils, 'handleWithVibrate')
  const { thing, sent } = aLight(173, { mode: 25, colorR: 1, colorG: 2, colorB: 3 })
  openPage(BeltPage, thing)
  await press('button', 'Color')
  const isMarked = () => screen.getAllByRole('radio', { name: /Light/ }).map((one) => one.getAttribute('aria-checked'))
  expect(isMarked()).toEqual(['false', 'false', 'false'])
  await press('button', /^Fine adjustment/)
  // The dialog is held in `layers`, which the opened page doesn't draw here, so its content is
  // rendered separately.
  render(<>{layers.at(-1)!.getContent()}</>)
  // Only red is typed; 2 and 3 in the expected command come from the reported colour. Both the
  // change and the blur are fired, yet they must lead to a single command.
  fireEvent.change(screen.getByRole('textbox', { name: 'Red' }), { target: { value: '200' } })
  fireEvent.blur(screen.getByRole('textbox', { name: 'Red' }))
  await act(() => vi.advanceTimersByTimeAsync(1500))
  expect([sent, vibrate.mock.calls.length]).toEqual([[{ switch: 'on', mode: 1, colorR: 200, colorG: 2, colorB: 3 }], 1])
  expect(isMarked()).toEqual(['true', 'false', 'false'])
})

test('the picker follows the LED strip, also after the user has opened another one', async () => {
  const { thing } = aLight(173, { mode: 1 })
  openPage(BeltPage, thing)
  const isMarked = () => screen.getAllByRole('radio', { name: /^Light/ }).map((one) => one.getAttribute('aria-checked'))
  await press('radio', 'Light, Warm to cool')
  await raiseSlider('Brightness')
  // After the slider has moved, the strip itself reports mode 2, so the mark no longer rests on
  // the user's choice of picker alone.
  expect([thing.protocol.getReported('mode'), isMarked()]).toEqual([2, ['false', 'true', 'false']])
  act(() => thing.updateParams({ mode: 1 })) // by another phone
  expect(isMarked()).toEqual(['true', 'false', 'false'])

  const slider = screen.getByRole('slider', { name: 'Brightness' })
  // The key stays down, so the page is in the middle of a change when the report of mode 25
  // arrives.
  fireEvent.keyDown(slider, { key: 'ArrowRight' })
  act(() => thing.updateParams({ mode: 25 }))
  expect(isMarked()).toEqual(['true', 'false', 'false']) // not while the user is changing it
  fireEvent.keyUp(slider, { key: 'ArrowRight' })
  await act(() => vi.advanceTimersByTimeAsync(1500))
  // The same report comes again, now that nothing is held, and this time the page has to follow
  // it.
  act(() => thing.updateParams({ mode: 25 }))
  // This is a check in itself: the query throws if no such radio is ticked.
  screen.getByRole('radio', { name: 'Yellow marquee', checked: true })
})

test('on the page of older LED strips, a press sends a preset colour, and a second press only unticks it', async () => {
  const { thing, sent } = aLight(137, { switch: 'off', mode: 0 })
  openPage(DiskPage, thing)
  // The page shows its presets only while the strip is on, so it has to be switched on first.
  await press('switch', 'Device 0')
  expect(sent).toEqual([{ switch: 'on' }])
  expect(screen.getByText('My colors')).toBeTruthy()
  // Both rows have a “Green”, and the classic row is drawn last, so the last match is taken. The
  // query is repeated at each use to read the current element.
  const classic = () => screen.getAllByRole('radio', { name: 'Green' }).at(-1)!
  fireEvent.click(classic())
  await act(() => vi.advanceTimersByTimeAsync(1500))
  // The preset #05E325 in decimal: E3 is 14 × 16 + 3 = 227, and 25 is 2 × 16 + 5 = 37.
  expect(sent[1]).toEqual({ switch: 'on', mode: 1, colorR: 5, colorG: 227, colorB: 37 })
  expect(classic().getAttribute('aria-checked')).toBe('true')
  fireEvent.click(classic())
  await act(() => vi.advanceTimersByTimeAsync(1500))
  expect([sent.length, classic().getAttribute('aria-checked')]).toEqual([2, 'false'])
})

/** Opens a screen. `save` renders the button in its header. */
const openScreen = (Page: ComponentType<any>, params: object) => {
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), push: vi.fn(), isFocused: () => true, pop: vi.fn() }
  const { unmount } = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Page navigation={navigation} route={{ params }} />
    </SafeAreaInsetsContext>,
  )
  // Takes the button from the latest `setOptions` call, so `save` belongs after the edits; a
  // button from an earlier call could still hold the values before them.
  const save = () => render(navigation.setOptions.mock.lastCall![0].headerRight())
  return { navigation, save, unmount }
}

test('a running scene that isn’t in the list is marked as “Another scene”, which can’t be started', async () => {
  const { thing, sent } = aLight(137, { mode: 27 })
  openScreen(BeltSceneSelectScreen, { thing })
  expect(screen.getByRole('radio', { name: 'Another scene' }).getAttribute('aria-checked')).toBe('true')
  await press('radio', 'Another scene')
  expect(sent).toEqual([])
})

test('a scene’s action names mode, speed and brightness', async () => {
  const callBack = vi.fn()
  // Covers three rules. A speed stored as text is still counted up as a number, '30' to 31. Values
  // move to the names of the new scene, from `speed06` to `speed11`. A missing brightness becomes
  // 50 when another scene is chosen, but stays absent when the scene is kept.
  for (const [stored, scene, saved] of [
    [{ speed06: '30', bright06: 80 }, 'RGB jump', { mode: 11, speed11: 31, bright11: 80 }],
    [{ speed06: 30 }, 'RGB jump', { mode: 11, speed11: 31, bright11: 50 }],
    [{ speed06: 30 }, undefined, { mode: 6, speed06: 31 }], // the belt keeps its own brightness
  ] as const) {
    const { save } = openScreen(LightBeltModePickerPage, { value: { mode: 6, ...stored }, callBack })
    if (scene) await press('radio', scene)
    await raiseSlider('Speed')
    save()
    await press('button', 'Save')
    expect(callBack).toHaveBeenLastCalledWith(saved)
    // Removes the screen of this round; otherwise the next one would find two sliders and two
    // buttons of the same name.
    cleanup()
  }
  const { thing } = aLight(137, {})
  const action = { switch: 'on', mode: 12, speed12: 40, bright12: 70 }
  // The action must come back with the same values after it has been read, and the colour
  // operation must not claim it as well.
  const [read] = BeltModeOperation.createWithObject(action, thing, 'mode')
  expect(read!.getServerParams()).toEqual(action)
  expect(BeltColorOperation.createWithObject(action, thing, 'colorR')).toEqual([])
})

test('a scene’s action can play a scene that the user has composed, if there is one', () => {
  const task = (diySceneArr?: object[]) => {
    const device = aHome(rows, { uiid: 137, tags: { diySceneArr } }).things[0]!
    const own = new BeltOwnSceneOperation({ key: 'diyMode', device })
    render(own.renderTaskPicker(vi.fn(), device))
    return own
  }
  // Without an argument, `diySceneArr` is undefined, so this also covers a device that has never
  // stored a scene.
  task()
  expect(screen.queryByRole('switch')).toBeNull()
  const own = task([{ name: 'Sunset', diySpeed: 1, diyBright: 2, diyMode: 3, diyRGB: [[1, 2, 3]] }])
  fireEvent.click(screen.getByRole('switch', { name: 'My scenes' }))
  // Both values are read from the operation after the click, which shows that the switch has
  // changed the object itself.
  expect([own.getDesc(), own.getServerParams()['diyRGB']]).toEqual(['Sunset', [[1, 2, 3]]])
})

test('an LED strip returns to its former light if the previewed scene isn’t saved', async () => {
  const red = { mode: 1, colorR: 255, colorG: 0, colorB: 0, bright: 70 }
  const { thing, sent } = aLight(137, red)
  const previewScene = async (meanwhile?: Params, addsColor?: boolean) => {
    // With index -1 the screen edits a new scene, and its preview starts without a press once the
    // clock moves on.
    const { unmount } = openScreen(CustomizeSceneSettingScreen, { thing, sceneIndex: -1 })
    await act(() => vi.advanceTimersByTimeAsync(1500))
    expect(thing.protocol.getReported('mode')).toBe(5)
    if (meanwhile) act(() => thing.updateParams(meanwhile))
    if (addsColor) await press('button', 'Add a color')
    unmount()
    await act(() => vi.advanceTimersByTimeAsync(1500))
  }
  await previewScene()
  expect(sent.at(-1)).toEqual({ switch: 'on', ...red })
  for (const theirs of [{ mode: 8 }, { switch: 'off' }]) {
    // The length is taken before the preview: the one command added is the preview's own, and
    // closing the screen must add no second.
    const { length } = sent
    await previewScene(theirs) // another phone has changed the belt: it isn't reset
    expect(sent).toHaveLength(length + 1)
  }
  // Sets the starting state again directly, as the loop has left the strip off; this doesn't count
  // as a command.
  thing.updateParams({ switch: 'on', ...red })
  // Adding a colour after the other phone's “off” makes the screen change the strip again, so the
  // former light is due once more, but with the switch left off.
  await previewScene({ switch: 'off' }, true)
  expect(sent.at(-1)).toEqual({ switch: 'off', ...red }) // it stays off
})

test('“Save” asks for the name of a new scene', async () => {
  const { thing } = aLight(137, {})
  const { save, navigation } = openScreen(CustomizeSceneSettingScreen, { thing, sceneIndex: -1 })
  save()
  await press('button', 'Save')
  // `goBack` wasn't called, so the screen stays open and the unnamed scene can still be completed.
  expect([toasts, navigation.goBack.mock.calls]).toEqual([['Give the scene a name'], []])
})

test('the order of the wires can’t be saved before all are chosen, and a message says so', async () => {
  const { thing, sent } = aLight(173, { lineSequence: 'RGB' })
  const { save, navigation } = openScreen(LineSequenceScreen, { thing })
  // Chooses a colour for the first wire only, so the order is incomplete when it is saved.
  fireEvent.click(screen.getAllByRole('radio', { name: 'Green' })[0]!)
  save()
  await press('button', 'Save')
  // Besides the message, nothing may be sent and the screen must not close.
  expect([toasts, sent, navigation.pop.mock.calls]).toEqual([['Choose all wires first'], [], []])
})

test.each([
  [{ mode: 2, bright: 40, colorTemp: 30 }, 'White', BeltColorOperation],
  [{ mode: 4, sensitive: 7 }, /Music/, BeltModeOperation],
  [{ mode: 60 }, 'Another scene', BeltModeOperation],
  [{ bright: 40 }, 'Brightness 40%', BeltColorOperation],
  [{ colorR: 1, colorG: 2, colorB: 3 }, 'Color', BeltColorOperation],
])('an action of another app stays as it was: %j', (params, name, Operation) => {
  const { thing } = aLight(173, {})
  const action = { switch: 'on', ...params }
  // The action is offered to both operations and the results are joined, so the next check fails
  // if neither takes it or if both do.
  const read = [BeltColorOperation, BeltModeOperation].flatMap((kind) => kind.createWithObject(action, thing, 'mode'))
  expect(read).toEqual([expect.any(Operation)])
  // A plain string counts as a part of the text here, so the description may say more than the
  // name in the table.
  expect((read[0] as BeltModeOperation).describe()).toMatch(name)
  expect(read[0]!.getServerParams()).toEqual(action)
})

test('a refused sleep time isn’t shown as set', async () => {
  const { thing } = aLight(201, { delayOff: 30 })
  openPage(ClockLightPage, thing)
  // Refuses this and all later commands, not just one, so no repeated attempt could succeed
  // either.
  vi.mocked(OperatorUtils.handle).mockResolvedValue({ error: 403 })
  await press('button', 'Sleep')
  render(<>{layers.at(-1)!.getContent()}</>)
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }))
  await act(() => vi.advanceTimersByTimeAsync(1500))
  // The reported values must be the same as before: the sleep timer is not enabled, and the 30
  // from the start is still there.
  expect(['enableDelay', 'delayOff'].map((key) => thing.protocol.getReported(key))).toEqual([0, 30])
  expect(toasts).toEqual(['That didn’t work'])
})
