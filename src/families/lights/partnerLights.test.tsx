/*
 * Checks lights that are reached by several routes: the cloud, Bluetooth advertisements, Matter
 * and a Hue bridge. Most tests build a lamp with `aLight`, change it through its page, its
 * protocol object or a report, and compare the commands in `sent` with the state the lamp then
 * shows. Where timing matters, mocks hold an answer back until the test releases it, so that a
 * press or a report can come in between. Native modules, bridges and event listeners are shared by
 * the tests, so a test that replaces or fills them also puts them back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { advertisingTransport } from '../../connectivity/bluetooth/advertisingTransport'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { HueBridgeLocal } from '../../connectivity/hue/HueBridgeLocal'
import { LanHttpClient } from '../../connectivity/lan/LanHttpClient'
import { cleanSubsMatter } from '../../connectivity/matter/MatterControlManager'
import { matterTransport } from '../../connectivity/matter/matterTransport'
import { MatterSdkBridge } from '../../connectivity/matter/MatterSdkBridge'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { enqueue } from '../../connectivity/operator/presses'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { AppStateStore } from '../../core/session/AppStateStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { emitNative } from '../../native/standIns/emit'
import { isBusy, whileBusy } from '../../things/command/onItsWay'
import { toggleThing } from '../../things/command/toggleThing'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { advertisingEvents, type LearnedRemotes } from '../../things/kits/advertising/remotes'
import { PickLightSceneScreen } from '../../things/kits/lightScenes/screens'
import { LightSceneListStore } from '../../things/kits/lightScenes/LightSceneListStore'
import { SUB_DEVICE_ADDED, SUB_DEVICE_LEARNED } from '../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { loadSceneTypes } from '../../things/templates/later'
import type { Params } from '../../things/templates/template'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import { colorForms, getKindsScenes, SwitchWhiteSceneOperation } from './dimmers/forms'
import { getRunningPreset } from './hue/presetTiles'
import { matterLightScenes } from './matter/MatterLightTask'
import { plainForms } from './partnerBulb/presets'
import MusicBulbPage from './partnerBulb/page'
import { SoundShow } from './partnerBulb/SoundShow'
import { getSoundColor } from './partnerBulb/soundColor'
import { createLightOperation } from './shared/lightActions'
import { lightTasks } from './shared/LightActionTask'
import { playStoredScene } from './shared/playScene'
import { readDraft, writePart } from './shared/sceneEditor/draft'
import templates from './templates'

/** A light of this type, its state object as `lamp`, and the commands that it gets. */
const aLight = (
  uiid: number,
  params: Params = {},
  fields: Params = {},
): { thing: Thing; lamp: any; sent: Params[] } => {
  const { things, sent } = aHome(templates, { uiid, params, ...fields })
  return { thing: things[0]!, lamp: things[0]!.protocol, sent }
}
/**
 * Takes away the connection to the cloud. A lamp that also has an `addr` in its params then gets
 * its commands as advertisements.
 */
const away = { online: false }

test('a timer of a dimmer is saved as it was opened', () => {
  const { thing } = aLight(135, { switch: 'on' })
  const { parse } = SwitchWhiteSceneOperation
  const stored = [
    { switch: 'on', ltype: 'read', read: { br: 50, ct: 0 } },
    { switch: 'on', ltype: 'white', white: { br: 10, ct: 20 } },
    { switch: 'off' },
  ]
  // Parsing and saving without a change must give back the same action, whether it holds a scene,
  // a white or just "off".
  for (const action of stored) {
    const operation = parse(action, thing)
    expect(operation.toTimerDo(operation)).toEqual(action)
  }
  const operation = parse(stored[0], thing)
  // Chooses a scene by its title, as the title is what the operation keeps. The expected 5 isn't
  // the scene's position in the list, which is 3.
  operation.sceneLeft = getKindsScenes()[3]!.title
  expect(operation['getCurrentSelected'](operation)).toBe(5)
  operation.turnOff(operation)
  // The scene that was chosen before must not remain in the action once it turns the lamp off.
  expect(operation.toTimerDo(operation)).toEqual({ switch: 'off' })
})

test('a timer of the music bulb stores a scene with the user’s changes', () => {
  const partyRGB = { br: 10, tf: 2, sp: 5, rgb: [[1, 2, 3], [4, 5, 6]] } // prettier-ignore
  const { thing } = aLight(104, { switch: 'on', partyRGB })
  // The action names the scene but has no values for it, so they have to come from the lamp's own
  // params.
  const operation = createLightOperation(plainForms).parse({ switch: 'on', ltype: 'partyRGB' }, thing)
  expect(operation.toTimerDo(operation)).toEqual({ switch: 'on', ltype: 'partyRGB', partyRGB })
})

test('a scene stores and reads the light of a dimmer as one action', () => {
  const { thing } = aLight(136)
  // Switch, colour and brightness belong to one task class here, so a single task must return the
  // complete params.
  const [Task] = Object.values(lightTasks(colorForms).taskOperations!) as any[]
  const params = { switch: 'on', ltype: 'color', color: { r: 1, g: 2, b: 3, br: 40 } }
  const [task] = Task.createWithObject(params, thing)
  expect([task.getServerParams(), task.getDesc()]).toEqual([params, 'Color 40%'])
})

test('a scene can toggle the music bulb', async () => {
  const { thing } = aLight(104)
  // The scene types are loaded on demand; `sceneTemplate` is read after that.
  await loadSceneTypes([thing])
  const { light: Task } = thing.sceneTemplate!.taskOperations as any
  const task = new Task({ key: 'light', device: thing })
  const { rerender } = render(task.renderTaskPicker())
  fireEvent.click(screen.getByRole('radio', { name: 'Toggle' }))
  expect(task.getServerParams()).toEqual({ switch: 'flip' })
  const [stored] = Task.createWithObject(task.getServerParams(), thing)
  // The other element and key make React mount a new picker. The mark on "Toggle" then comes from
  // the stored task, not from state left by the click.
  rerender(<main key="stored">{stored.renderTaskPicker()}</main>)
  expect(screen.getByRole('radio', { name: 'Toggle' }).getAttribute('aria-checked')).toBe('true')
})

test('a dimmer without a connection gets advertisements, and is shown with the last one’s light', () => {
  const { thing, lamp } = aLight(136, { addr: '01020304', switch: 'off' }, away)
  expect(lamp.toggle()).toMatchObject({ isProtocol: true, companyId: 0xffff })
  const color = { r: 10, g: 20, b: 30 }
  // The change is empty, so the frame has to take its colour and brightness from the second
  // argument, the whole light.
  const frame = lamp.getTabs().color.toParams({}, { brightness: 40, value: color })
  expect(frame).toMatchObject({ isProtocol: true })
  // The frame itself is passed as the update. The lamp must be able to show the light that is in
  // it, with brightness 40 stored as `br`.
  thing.updateParams(frame)
  expect([lamp.shownKind, lamp.color]).toEqual(['color', { ...color, br: 40 }])
})

test('a stored light is sent as an advertisement to a dimmer without a connection, as on its page', async () => {
  const lightScenes = [
    { index: 1, switch: 'on', ltype: 'partyRGB', partyRGB: {} },
    { index: 2, switch: 'on', ltype: 'white', white: { br: 30 } },
  ]
  const { thing, lamp, sent } = aLight(136, { addr: '01020304', lightScenes, white: { br: 9, ct: 80 } }, away)
  openPage(PickLightSceneScreen, thing, { needExcuteScene: true } as object)
  // Replaces the dialog that refuses a scene, so that the test can count it.
  const forbidden = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: vi.fn() } as never)
  fireEvent.click(screen.getByRole('button', { name: 'Run scene 2' }))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The stored light has no `ct`, so the lamp keeps its 80 while the brightness goes from 9 to 30.
  expect([sent[0]!['isProtocol'], lamp.white]).toEqual([true, { br: 30, ct: 80 }])
  fireEvent.click(screen.getByRole('button', { name: 'Run scene 1' }))
  await vi.waitFor(() => expect(forbidden).toHaveBeenCalledOnce())
  // Scene 1 brings up the dialog in place of a command, so the count stays at one.
  expect(sent).toHaveLength(1)
})

test.each([103, 104, 135, 136])(
  'a lamp without a connection is shown with its last command, also after a restart of the app: %i',
  async (uiid) => {
    const cloud = { addr: '01020304', switch: 'on', ltype: 'white', white: { br: 60, ct: 30 } }
    const white = ({ lamp }: ReturnType<typeof aLight>) => lamp.getTabs().white.brightness
    const first = aLight(uiid, cloud, away)
    // Sends a white by advertisement and returns the brightness that the lamp shows afterwards.
    // `update` is what changes the lamp, so a failed send leaves the old value.
    const call = async (brightness: number) => {
      const { thing, lamp } = first
      const params = lamp.getTabs().white.toParams({}, { brightness, value: 30 })
      await advertisingTransport.send({
        thing,
        params,
        update: (device, sentParams) => device.updateParams(sentParams),
      })
      return white(first)
    }
    // The native module is shared by all tests, so the real one is kept and put back even if this
    // test fails.
    const real = NativeModules['BLEReactModule']
    onTestFinished(() => void (NativeModules['BLEReactModule'] = real))
    const checkBlePermission = vi.fn(async () => true)
    NativeModules['BLEReactModule'] = { ...real, checkBlePermission, advertisingWithOptions: async () => undefined }
    expect(await call(88)).toBe(88)
    checkBlePermission.mockResolvedValue(false)
    expect(await call(20)).toBe(88) // the phone couldn't send it
    // Emptying the store stands for a restart: the next lamp is built from the cloud's params,
    // which still say 60, and 88 can only come from what the phone has saved.
    await ThingsStore.clear()
    const next = aLight(uiid, cloud, away)
    // The saved light is read asynchronously, so the lamp may show 60 for a moment.
    await vi.waitFor(() => expect(white(next)).toBe(88))
    await ThingsStore.clear()
    const newer = aLight(uiid, { ...cloud, white: { br: 10, ct: 30 } }, away) // it has been online meanwhile
    // Gives the saved light time to arrive. Without the wait, 10 would be seen even if 88 replaced
    // it a moment later.
    await new Promise((done) => setTimeout(done, 20))
    expect(white(newer)).toBe(10)
  },
)

test('a scene is played as another phone has changed it, unless the user presses “off” before that is known', async () => {
  const { thing, lamp, sent } = aLight(135, { switch: 'on', ltype: 'white' })
  // Passes the commands through the real queue, so that a press made while the scene waits is
  // noticed as it is in the app.
  vi.mocked(OperatorUtils.handle).mockImplementation((to, params) =>
    enqueue(to, params, {}, async () => {
      sent.push(params)
      to.updateParams(params)
      return { error: 0 }
    }),
  )
  const read = { br: 30, ct: 0 }
  let answer = () => {}
  // The request stays open until `answer` is called, which leaves room for the press on "off".
  vi.mocked(ThingHttp.getSingleThing).mockImplementation(
    () =>
      new Promise((done) => (answer = () => done({ thingList: [{ itemType: 1, itemData: { params: { read } } }] }))),
  )
  const { isNetConnected } = netWorkStore.network
  netWorkStore.network.isNetConnected = true
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isNetConnected))
  const play = () => playStoredScene(thing, ['read'], () => ({ ltype: 'read', read: lamp.getScene('read') }))
  // The first round presses "off" before the answer, so the scene is given up and the result is
  // false. The second round has no press and plays it.
  for (const isTurnedOff of [true, false]) {
    const playing = play()
    // The lamp counts as busy while the scene's values are being fetched, before any command is
    // sent.
    expect(isBusy(thing)).toBe(true)
    if (isTurnedOff) await toggleThing(thing)
    answer()
    expect(await playing).toBe(!isTurnedOff)
  }
  // The scene has brightness 30 from the cloud's answer. It also has `switch: 'on'`, which `play`
  // doesn't pass, because the first round has left the lamp off.
  expect(sent).toEqual([{ switch: 'off' }, { switch: 'on', ltype: 'read', read }])
})

test('a report with one value of a light keeps the others', () => {
  const { thing, lamp } = aLight(135, { white: { br: 30, ct: 40 } })
  // Replacing `white` as a whole would lose `ct: 40`.
  thing.updateParams({ white: { br: 70 } })
  expect(lamp.white).toEqual({ br: 70, ct: 40 })
})

test('a remote that is reported twice is added once', () => {
  const { lamp } = aLight(135)
  const events: string[] = []
  const listeners = [SUB_DEVICE_LEARNED, SUB_DEVICE_ADDED].map((name) =>
    AppEventEmitter.addListener(name, () => events.push(name)),
  )
  lamp.addValue('r', 'Remote', 1)
  lamp.addValue('r', 'Remote', 1)
  const list = lamp.subDevices
  // No remote has this id, so the list must remain the very same array; the check below compares
  // identity, not content.
  lamp.deleteSubDevice('other')
  expect([events, lamp.subDevices === list, list.length]).toEqual([[SUB_DEVICE_LEARNED, SUB_DEVICE_ADDED], true, 1])
  // The emitter is shared, so listeners left behind would go on collecting events from later
  // tests.
  for (const listener of listeners) listener.remove()
})

test('a learned remote is in the list before listeners are notified', () => {
  const { thing, lamp } = aLight(135)
  const found: boolean[] = []
  // Looks into the list at the moment of the event. If the lamp notified before storing, this
  // would record false.
  const listener = AppEventEmitter.addListener(advertisingEvents.addrLearned, (address) =>
    found.push(lamp.remoteCtrlList.some(({ addr }: LearnedRemotes) => addr.includes(address))),
  )
  thing.updateParams({ remoteCtrlList: [{ outlet: 0, addr: ['0A'] }] })
  expect(found).toEqual([true])
  listener.remove()
})

test('stored lights are shown in the order of their slots, and aren’t saved if the light can’t answer', async () => {
  const near = aLight(135, { lightScenes: [{ index: 5, switch: 'off' }, { index: 1, switch: 'on' }] }) // prettier-ignore
  const store = new LightSceneListStore(near.thing)
  // Slot 2 joins slots 5 and 1, which were given out of order, and the store lists them as 1, 2,
  // 5.
  expect(await store.saveLightScenes(near.lamp.getLightScenes(2, { switch: 'on' }))).toBe(true)
  expect(store.lightScenes.map(({ index }) => index)).toEqual([1, 2, 5])
  near.thing.updateParams({ lightScenes: [{ index: 7, switch: 'on' }] }) // by another phone
  // A report holds the complete list, so slot 7 replaces the three others and isn't added to them.
  expect(store.lightScenes.map(({ index }) => index)).toEqual([7])
  const far = aLight(135, { addr: '01020304' }, away)
  // This lamp only receives, so nothing could confirm the save. It is refused before a command
  // goes out.
  expect(await new LightSceneListStore(far.thing).saveLightScenes({ lightScenes: [] })).toBe(false)
  expect(far.sent).toEqual([])
})

test('saving a light keeps those that another phone has stored meanwhile', async () => {
  // Saving includes a wait, which fake timers let the test skip.
  vi.useFakeTimers()
  const { thing, lamp } = aLight(135, { lightScenes: [{ index: 1, switch: 'on' }] })
  const slots = () => lamp.lightScenes.map(({ index }: Params) => index).toSorted()
  const store = new LightSceneListStore(thing)
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
    async () => ({ thingList: [{ itemData: { params: { lightScenes: lamp.lightScenes } } }] }) as never,
  )
  // This list is made before slot 5 exists. Writing it as it is would delete that slot, which is
  // why the changed slot is also passed to the store by itself.
  const opened = lamp.getLightScenes(2, { switch: 'off' })
  thing.updateParams({ lightScenes: [{ index: 1, switch: 'on' }, { index: 5, switch: 'on' }] }) // prettier-ignore
  const saving = store.saveLightScenes(opened, { index: 2, switch: 'off' })
  await vi.advanceTimersByTimeAsync(500)
  expect([await saving, slots()]).toEqual([true, [1, 2, 5]])
  // Later tests wait with real timeouts, which wouldn't fire on their own under fake timers.
  vi.useRealTimers()
})

// The draft has one colour and the factory scene two. The draft's colour keeps the first place,
// and the factory's second one fills the gap as soon as a transition needs it.
test('a scene with one colour gets the factory’s others with a transition; unchanged values aren’t written', () => {
  const factory = { br: 60, tf: 3, sp: 60, rgb: [[255, 0, 0], [0, 255, 255]] } // prettier-ignore
  const draft = readDraft({ br: 10, tf: 1, sp: 5, rgb: [[1, 2, 3]] }, factory)
  // The brightness changes from 10 to 20; transition, speed and colours stay as they were and are
  // left out.
  expect(writePart(draft, { brightness: 20 })).toEqual({ br: 20 })
  expect(writePart(draft, { transition: 1 })).toEqual({ tf: 1 }) // its other colours wait
  expect(writePart(draft, { transition: 2 })).toEqual({ tf: 2, rgb: [[1, 2, 3], [0, 255, 255]] }) // prettier-ignore
})

it.each([
  [58, { r: 0, g: 0, b: 0, br: 1 }],
  [70, { r: 162, g: 120, b: 120, br: 100 }],
  [90, { r: 255, g: 0, b: 0, br: 100 }],
])('shows %i dB as a colour', (level, color) => {
  // The hue is fixed at 0 because it is random otherwise. For 70 dB the part is 70 / 110 = 0.636,
  // which gives a saturation of 0.258 and a value of 0.636: red is 255 × 0.636 = 162, green and
  // blue are 120.
  expect(getSoundColor(level, 0)).toEqual(color)
})

test('the bulb follows the sound once the microphone is allowed, until the show ends', async () => {
  const { thing, sent } = aLight(104, { switch: 'on', ltype: 'rhythm' })
  const standIn = NativeModules['AudioRecordModule']
  const [start, stop] = [vi.fn(), vi.fn()]
  // Replaces the microphone, so that the test decides which levels the show hears.
  NativeModules['AudioRecordModule'] = { getNoiseLevel: start, stopGetNoiseLevel: stop }
  const ask = vi.spyOn(PermissionUtils, 'checkPermissionsWithDialog')
  onTestFinished(() => {
    ask.mockRestore()
    NativeModules['AudioRecordModule'] = standIn
  })
  const answer = (hasAllPermissions: boolean) => ask.mockResolvedValue({ hasAllPermissions, isSysRequest: false })
  answer(false)
  const show = new SoundShow(thing)
  await act(() => show.start())
  // Without the permission the microphone must stay off. The same show can be started again later.
  expect(start).not.toHaveBeenCalled()
  answer(true)
  await show.start()
  // 58.4 differs from 58 by 0.4, less than `minChange`, so three levels lead to two commands.
  for (const level of [58, 58.4, 90]) {
    emitNative('onNoiseLevel', level)
    await Promise.resolve()
  }
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(sent[1]).toEqual({ rhythm: expect.anything() }) // another phone may just have set it to white
  await whileBusy(thing, undefined, async () => emitNative('onNoiseLevel', 65)) // a colour now would undo a press
  expect(sent).toHaveLength(2)
  // The level 65 from the busy moment was dropped without being remembered. Otherwise this one
  // would count as unchanged and not be sent.
  emitNative('onNoiseLevel', 65)
  await vi.waitFor(() => expect(sent).toHaveLength(3))
  // Once the bulb shows white, the level 70 is ignored although the show still runs; 95 comes
  // after its end.
  thing.updateParams({ ltype: 'white' })
  emitNative('onNoiseLevel', 70)
  show.stop()
  emitNative('onNoiseLevel', 95)
  // The microphone was started once and stopped once, so the refused start has left no trace.
  expect([sent.length, start.mock.calls.length, stop.mock.calls.length]).toEqual([3, 1, 1])
})

// The columns are the title, what happens before the end, the last level and the number of
// commands. A 2 means that the user's colour is sent after the one for the sound.
test.each([
  ['in a quiet room with the user’s own colour, not with black', () => undefined, 58, 2],
  ['after a loud moment with its colour', () => undefined, 90, 1],
  ['without a colour if the bulb was turned off', (bulb: Thing) => bulb.updateParams({ switch: 'off' }), 58, 1],
  ['without a colour if the bulb only receives, as it may be off', (bulb: Thing) => Object.assign(bulb, away), 58, 1],
])('the show of the music bulb ends %s', async (_, change, level, count) => {
  const color = { r: 1, g: 2, b: 3, br: 40 }
  const { thing, sent } = aLight(104, { switch: 'on', ltype: 'rhythm', color, addr: '01020304' })
  vi.spyOn(PermissionUtils, 'checkPermissionsWithDialog').mockResolvedValue({ hasAllPermissions: true, isSysRequest: false }) // prettier-ignore
  const show = new SoundShow(thing)
  await show.start()
  // 58 dB gives black and 90 dB a full colour. Black is the case in which the bulb would otherwise
  // stay dark after the show.
  emitNative('onNoiseLevel', level)
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  change(thing)
  show.stop()
  // Waits for a command that the end may send, so that a count of 1 isn't read too early.
  await new Promise((done) => setTimeout(done))
  expect(sent).toHaveLength(count)
  if (count === 2) expect(sent[1]).toEqual({ rhythm: color })
})

test('the music bulb gets the user’s colour before it goes off, even if black is on its way; if it stays on, the music goes on', async () => {
  const color = { r: 1, g: 2, b: 3, br: 40 }
  const { thing } = aLight(104, { switch: 'on', ltype: 'rhythm', color })
  vi.spyOn(PermissionUtils, 'checkPermissionsWithDialog').mockResolvedValue({ hasAllPermissions: true, isSysRequest: false }) // prettier-ignore
  const answers: ((result: { error: number }) => void)[] = []
  // No command is answered until the test does it, so black is still on its way when the switch is
  // pressed.
  const send = vi.spyOn(OperatorUtils, 'handle').mockImplementation(() => new Promise((done) => answers.push(done)))
  onTestFinished(() => send.mockRestore())
  openPage(MusicBulbPage, thing)
  await vi.waitFor(() => {
    // Repeated until the show listens. The same level again isn't a change, so the repeats add no
    // commands.
    act(() => emitNative('onNoiseLevel', 50)) // the microphone is allowed in a moment
    expect(send).toHaveBeenCalled()
  })
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  const black = { r: 0, g: 0, b: 0, br: 1 }
  // The user's colour has to go before "off": the bulb would keep black as its music colour and
  // come on dark the next time.
  expect(send.mock.calls.map(([, params]) => params)).toEqual([{ rhythm: black }, { rhythm: color }, { switch: 'off' }])
  // Every command fails, so the bulb is still on and the music has to go on: the next level makes
  // the fourth call.
  await act(async () => answers.forEach((answer) => answer({ error: 504 })))
  await act(async () => emitNative('onNoiseLevel', 90))
  expect(send).toHaveBeenCalledTimes(4)
})

test('the power key of a music bulb that only receives stops the music until the next press, also after a return to the app', async () => {
  const { thing, sent } = aLight(104, { switch: 'on', ltype: 'rhythm', addr: '01020304' }, away)
  vi.spyOn(PermissionUtils, 'checkPermissionsWithDialog').mockResolvedValue({ hasAllPermissions: true, isSysRequest: false }) // prettier-ignore
  openPage(MusicBulbPage, thing)
  const settle = () => act(async () => void (await new Promise((done) => setTimeout(done))))
  const press = () => fireEvent.click(screen.getByRole('switch'))
  const leaveApp = (appState: 'background' | 'active') =>
    act(() => runInAction(() => (AppStateStore.appState = appState)))
  const choose = (ltype: string) => act(() => thing.updateParams({ ltype }))
  const counts: number[] = []
  // Each step is followed by one sound, and `counts` notes how many commands it caused.
  for (const change of [
    () => undefined,
    press,
    () => leaveApp('background'),
    () => leaveApp('active'),
    press,
    press,
    () => choose('white'),
    () => choose('rhythm'),
  ]) {
    change()
    await settle()
    const before = sent.length
    // The level rises by 1 dB with each step, more than `minChange`, so a 0 means that the show
    // was silent and not that the level was unchanged.
    await act(async () => emitNative('onNoiseLevel', 80 + counts.length))
    await settle()
    counts.push(sent.length - before)
  }
  // The first press stops the music, and leaving and returning doesn't restart it. The second
  // press does, the third stops it again, and choosing the music after white starts it without a
  // press.
  expect(counts).toEqual([1, 0, 0, 0, 1, 0, 0, 1])
})

/**
 * The level is a string here, as a report may bring it; the lamp turns it into a number. The
 * endpoint 3 has to appear in each call.
 */
const matterParams = { matterNodeId: '7', endpointList: [{ endpointValue: 3 }], switch: 'off', currentLevel: '128' }
test('a Matter light gets a call for each value, and is shown with those that it has accepted', async () => {
  const { thing, lamp } = aLight(30001, { ...matterParams, currentHue: 1, currentSaturation: 1 })
  expect(lamp.currentLevel).toBe(128)
  const calls: unknown[] = []
  const note =
    (name: string) =>
    async (...values: unknown[]) =>
      void calls.push([name, ...values])
  // The colour call fails while the others succeed, so one command is accepted in part.
  const cluster = { sendOn: note('on'), sendLevelControl: note('level'), sendColorControl: () => Promise.reject(new Error()) } // prettier-ignore
  const spy = vi.spyOn(MatterSdkBridge, 'createClusterAndConnect').mockResolvedValue(cluster as never)
  onTestFinished(() => {
    spy.mockRestore()
    cleanSubsMatter()
  })
  const send = (params: Params) =>
    matterTransport.send({ thing, params, update: (target, done) => target.updateParams(done, 'matter') })
  const refused = await send({ switch: 'on', currentHue: 9, currentSaturation: 9 })
  // The lamp is shown as on, since that call went through, but its hue stays 1. The command as a
  // whole still reports an error.
  expect([refused.error !== 0, lamp.switch, lamp.currentHue]).toEqual([true, 'on', 1])
  calls.length = 0
  expect(await send({ switch: 'on', currentLevel: lamp.getCurrentRealLevel(40) })).toMatchObject({ error: 0 })
  // 40 % becomes level 102. Switch and level are separate calls, with the switch first.
  expect(calls).toEqual([['on', 3], ['level', 3, 102]]) // prettier-ignore
  expect((await send({ currentX: 4 })).error).not.toBe(0)
})

test.each([
  ['in turn', false],
  ['the newest call first', true],
])('a slow Matter light that answers %s gets each value, unless there is a newer one', async (_, isNewestFirst) => {
  const { thing } = aLight(30001, { ...matterParams, switch: 'on' })
  const calls: string[] = []
  // While this is a list, calls wait in it for their answer. Once it is undefined, new calls are
  // answered at once.
  let answers: (() => void)[] | undefined
  const note = (name: string) => async (_endpoint: number, value: number) => {
    // Just the first value after the endpoint is noted, so a colour is listed by its hue, without
    // the saturation.
    calls.push(`${name} ${value}`)
    if (answers) await new Promise<void>((done) => answers!.push(done))
  }
  const cluster = {
    sendLevelControl: note('level'),
    sendColorControl: note('hue'),
    sendColorTemperatureControl: note('white'),
  }
  const spy = vi.spyOn(MatterSdkBridge, 'createClusterAndConnect').mockResolvedValue(cluster as never)
  onTestFinished(() => {
    spy.mockRestore()
    cleanSubsMatter()
  })
  // The press from the queue goes to the transport, which can then tell whether a newer command
  // has made a value obsolete.
  const send = (params: Params) =>
    enqueue(thing, params, {}, (press) => matterTransport.send({ thing, params, press, update: () => undefined }))
  const blue = { currentLevel: 254, currentHue: 160, currentSaturation: 200 }
  const green = { currentHue: 80, currentSaturation: 200 }
  // Each row has the commands that follow `blue` and the calls expected in total. Blue's level 254
  // is dropped if a newer level exists, as in the first row, and is otherwise sent last. A newer
  // white replaces a colour but not the level.
  const table: [Params[], string[]][] = [
    [
      [{ currentLevel: 76 }, green],
      ['hue 160', 'level 76', 'hue 80'],
    ],
    [[green], ['hue 160', 'hue 80', 'level 254']],
    [[{ colorTemperatureMireds: 300 }], ['hue 160', 'white 300', 'level 254']],
  ]
  for (const [next, expected] of table) {
    calls.length = 0
    const slow: (() => void)[] = (answers = [])
    const sending = [blue, ...next].map(send)
    // By now each command has made its first call and waits for the answer. Blue's level hasn't
    // been sent yet.
    await vi.waitFor(() => expect(calls).toHaveLength(sending.length))
    // Calls made from here on, such as the late level 254, don't wait.
    answers = undefined
    for (const answer of isNewestFirst ? slow.reverse() : slow) {
      answer()
      // Lets the command that was just answered continue before the next answer, so that the order
      // of the answers really matters.
      await new Promise((done) => setTimeout(done))
    }
    await Promise.all(sending)
    expect(calls).toEqual(expected)
  }
})

test('while the phone reaches a Matter light, the cloud’s reports only change whether it is online', () => {
  const { thing, lamp } = aLight(30001, { ...matterParams, currentX: 3, currentY: 4 })
  const push = { switch: 'on', online: false }
  // The phone now talks to the light directly, so its own view of the switch counts. The push says
  // "on" and "offline", and just the second part is taken over.
  thing.matter = true
  thing.updateParams(push, 'updateFromDevice')
  expect([lamp.isOn(), thing.online]).toEqual([false, false])
  thing.matter = false
  thing.updateParams(push, 'updateFromDevice')
  expect(lamp.isOn()).toBe(true)
  expect(Object.keys(lamp.getTabs())).toEqual(['color']) // it has reported no white
  // The scene has a hue but no saturation or level, and the result is 0 in place of params.
  expect(lamp.getSceneParams({ currentHue: 30 }, 'color')).toBe(0)
})

test('a scene turns a Matter light on at 40 %, in its own values', () => {
  const { thing } = aLight(30001, { ...matterParams, colorTemperatureMireds: 200 })
  const [Task] = Object.values(matterLightScenes.taskOperations!)
  const task = new Task!({ key: 'light', device: thing })
  task.setChosenLight({ kind: 'white', brightness: 40, temperature: 100 })
  // Mireds fall as white gets colder, so temperature 100 becomes the low value 153. The lamp's own
  // 200 must not be kept.
  expect(task.getServerParams()).toEqual({ switch: 'on', currentLevel: 102, colorTemperatureMireds: 153 })
  // Level 102 is read back as 40 %, so rounding doesn't shift the value that the user has chosen.
  expect([task.chosenLight.brightness, task.getDesc()]).toEqual([40, 'White 40%'])
})

/**
 * The ids are in capitals, while the bridge map and the bridge's answer below use small letters.
 * The lamp has to be found all the same.
 */
const hueParams = { bridgeId: 'ABC', userName: 'ann', uniqueId: '00:17:AB' }
test('a lamp reads its state from its bridge, and is out of reach without it', async () => {
  const { thing, lamp } = aLight(145, hueParams)
  const state = { on: false, bri: 100, ct: 200, reachable: true, colormode: 'ct' }
  // The bridge lists its lamps by number. The lamp is recognised by its `uniqueid` and takes the
  // key 4 as its `tempId`.
  const ask = vi.spyOn(LanHttpClient, 'get').mockResolvedValue({ 4: { uniqueid: '00:17:ab', state } })
  HueBridgeLocal.changeBridgeMap(() => ({ abc: { ip: '10.0.0.1', devices: {} } }))
  onTestFinished(() => {
    ask.mockRestore()
    HueBridgeLocal.clear()
  })
  await lamp.getResource()
  expect([lamp.tempId, lamp.reachable, lamp.isOn(), thing.mdns]).toEqual(['4', true, false, true])
  expect(HueBridgeLocal.getLANToken('abc')).toBe('ann')
  lamp.loseBridge()
  // Losing the bridge clears the access to it as well, so no request can go to the old address.
  expect([lamp.reachable, thing.mdns, lamp.access]).toEqual([false, false, undefined])
})

test('a lamp whose first request to its bridge has failed gets its number later', async () => {
  const { lamp } = aLight(145, hueParams)
  // Just the first request fails, so after `getResource` the lamp has no number yet.
  const ask = vi.spyOn(LanHttpClient, 'get').mockRejectedValueOnce(new Error('late'))
  HueBridgeLocal.changeBridgeMap(() => ({ abc: { ip: '10.0.0.1', devices: {} } }))
  onTestFinished(() => {
    ask.mockRestore()
    HueBridgeLocal.clear()
  })
  await lamp.getResource()
  ask.mockResolvedValue({ 4: { uniqueid: '00:17:ab', state: { on: true, ct: 200, reachable: true } } })
  // Becoming reachable has to start a new request, since the number is needed to address the lamp.
  lamp.updateParams({ reachable: true }) // the poller has reached it
  // The state has `ct` but neither a hue nor a colour mode, so the lamp counts as one without
  // colours.
  await vi.waitFor(() => expect([lamp.tempId, lamp.hasColors]).toEqual(['4', false]))
})

test('while a lamp shows a colour, its last preset in white isn’t marked', async () => {
  const { lamp } = aLight(145, hueParams)
  await lamp.getSceneParam()
  lamp.updateParams({ on: true, ...lamp.presets.bright, colormode: 'ct' })
  expect(getRunningPreset(lamp)).toBe('bright')
  // The update doesn't remove the values of the white preset, so comparing them alone would still
  // find "bright". `toHueState` adds the colour mode that tells which values are shown.
  lamp.updateParams(lamp.toHueState({ on: true, ...lamp.presets.colorful }))
  expect(getRunningPreset(lamp)).toBe('colorful')
})

test('the bridge gets values in its own units, and “off” alone', () => {
  const { lamp } = aLight(145, hueParams)
  const white = { switch: 'on', ltype: 'white', white: { ct: 100, br: 50 } }
  // White 100 becomes 153 mireds and brightness 50 becomes 127, half of the bridge's highest value
  // 254.
  expect(lamp.getSceneParams(white)).toEqual({ ct: 153, bri: 127, on: true })
  expect(lamp.getSceneParams({ ...white, switch: 'off' })).toMatchObject({ ct: 153, on: false })
  // `getSceneParams` above keeps the white next to "off", but the state for the bridge drops it
  // and has `on: false` alone.
  expect(lamp.toHueState({ ...white, switch: 'off' })).toEqual({ on: false })
  expect(lamp.getSceneParams({})).toEqual({})
  // Hue 0 is red and a real value, so it must not be treated as missing. It also sets the colour
  // mode.
  expect(lamp.toHueState({ on: true, hue: 0 })).toEqual({ on: true, hue: 0, colormode: 'hs' })
  // The bridge answers with a list, one entry for each value. A single error makes the whole
  // result an error, even after a success.
  expect(lamp.hueResult2NormalResult([{ success: {} }, { error: { type: 201 } }]).error).toBe(201)
})
