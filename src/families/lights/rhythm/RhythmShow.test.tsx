/*
 * Tests the light show from the outside: the commands to the lamps, the frames sent while music
 * plays, the settings and groups in the cloud, and the pure functions for colour groups. `aShow`
 * sets up a home and gives a fresh `RhythmShow` with handles on both ends: samples go in through
 * the handler for native events, and commands and frames come out through mocks. Where the tested
 * code works on the shared `rhythmShow`, the tests use that one instead, and `choose` puts it into
 * a known state first.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { due } from '../../../core/due/due'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import * as lan from '../../../native/lan'
import * as events from '../../../native/events'
import { AudioRecordModule } from '../../../native/media'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { changeLights } from './groups'
import { RhythmHttp } from './RhythmHttp'
import RhythmLiveEditScreen from './RhythmLiveEditScreen'
import { endShows, RhythmShow, rhythmShow } from './RhythmShow'
import { addColors, changeColors, firstSetting, maxColorGroups, removeColors, type RhythmScene } from './scene'

vi.mock('../../../native/lan', async (load) => ({ ...(await load<object>()), sendDatagram: vi.fn(async () => ({})) }))
vi.mock('../../../native/events', async (load) => ({ ...(await load<object>()), onNativeEvent: vi.fn(() => () => {}) }))
vi.mock('../../../native/media', () => ({ AudioRecordModule: { startPcm: vi.fn(async () => ({})), stopPcm: vi.fn() } }))

const ids = ['device 0', 'device 1', 'device 2']
/** Three lamps; the second refuses. */
function aShow(hasNetwork = true) {
  aHome(templates, ...ids.map(() => ({ uiid: 136, params: { switch: 'on' } })))
  const commands: [string, any][] = []
  vi.spyOn(EventTrackUtil, 'submitEventTracking').mockResolvedValue(false)
  vi.spyOn(RequestQueueOperator, 'getServiceById').mockReturnValue(
    (hasNetwork ? { name: '', addresses: ['192.168.1.7'] } : undefined) as never,
  )
  vi.spyOn(RequestQueueOperator, 'sendBy').mockImplementation(async (_, { deviceid }, params: any) => {
    commands.push([deviceid, params['rhythmLive']])
    // The second lamp refuses to start but accepts the stop command, which has `on: 0`.
    return { error: deviceid === ids[1] && params['rhythmLive'].on ? 403 : 0 }
  })
  const show = new RhythmShow()
  // The first id has no device in this home. The tests expect no command for it, and the numbering
  // still begins at 1 with device 0.
  show.choose(['of another home', ...ids], undefined)
  // Calls the handler registered last, so a show must have registered one before. Every sample has
  // the same value.
  const emitSamples = (count: number) =>
    vi.mocked(events.onNativeEvent).mock.lastCall![1](Array<number>(count).fill(9000) as never)
  // The JSON lies between the first 6 and the last 4 bytes: a datagram of 100 bytes holds 90 of
  // text.
  const frames = () =>
    vi
      .mocked(lan.sendDatagram)
      .mock.calls.map(([, , bytes]) => JSON.parse(new TextDecoder().decode(bytes.slice(6, -4))))
  return { show, commands, emitSamples, frames }
}
// Forgets the recorded calls, which `frames` and `lastCall` would otherwise carry over from
// earlier tests; it leaves the implementations in place.
beforeEach(() => void vi.clearAllMocks())

it('starts one lamp after the other, and marks those that have refused in the frames', async () => {
  const { show, commands, emitSamples, frames } = aShow()
  await show.start()
  expect(commands.map(([id, { gid }]) => [id, gid])).toEqual(ids.map((id, index) => [id, index + 1]))
  // 512 samples are too few for a frame. After 512 + 1500 + 1024 = 3036, the last frame has seq 2.
  emitSamples(512)
  expect(frames()).toEqual([])
  emitSamples(1500)
  await Promise.resolve()
  emitSamples(1024)
  expect(frames()[0]).toMatchObject({ token: commands[0]![1].token, seq: 1 })
  expect(frames()[0].rd.map((one: any) => [one.rid, one.isSuccessStart])).toEqual([[1, true], [2, false], [3, true]]) // prettier-ignore
  expect(frames().at(-1).seq).toBe(2)
  // Emptied in place, because the mock pushes into this same array.
  commands.length = 0
  const darkened: string[] = []
  // Notes which lamps are in `playing` when `stop` paints without lights. If `playing` were
  // emptied before that call, the page couldn't darken them and the list would stay empty.
  show.paint = (lights) => void (!lights && darkened.push(...show.playing.map(({ deviceid }) => deviceid)))
  show.stop()
  expect(commands).toEqual(ids.map((id) => [id, { on: 0 }]))
  expect(darkened).toEqual(ids) // the page shows no light any more
  expect(AudioRecordModule.stopPcm).toHaveBeenCalled()
})

it('sends no stop command to a lamp that another phone’s show has taken over', async () => {
  const { show, commands } = aShow()
  await show.start()
  commands.length = 0
  // The lamp now reports another token than the one this show gave it, which marks it as taken
  // over.
  ThingsStore.findDeviceEntityById(ids[0]!)!.updateParams({ rhythmLive: { on: 1, gid: 1, token: 5 } })
  show.stop()
  expect(commands.map(([id]) => id)).toEqual(ids.slice(1))
})

it.each([
  ['a lamp has missed its end', true],
  ['the app has ended', false],
])('stops a lamp once it is in reach, if a long show goes on because %s', async (_, isStopped) => {
  const { show, commands } = aShow()
  const lamp = ThingsStore.findDeviceEntityById(ids[0]!)!
  // One action sets both, so no reaction sees one of them without the other.
  const signIn = (at: string) => runInAction(() => Object.assign(currentUserStore, { at, apikey: at && 'alex' }))
  signIn('token')
  await show.start()
  // Half an hour on, for the long show. Only `Date` is faked, so that promises and `waitFor` go on
  // as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 30 * 60_000 })
  if (isStopped) {
    // The first stop command goes to device 0, so it alone gets the error; the others still reach
    // the usual mock.
    vi.mocked(RequestQueueOperator.sendBy).mockResolvedValueOnce({ error: 504 })
    show.stop()
    await vi.waitFor(() => expect(due.listWaiting('lightShow').map(({ id }) => id)).toEqual([ids[0]]))
  }
  const stopFollowing = endShows()
  onTestFinished(() => {
    stopFollowing()
    signIn('')
    vi.useRealTimers()
  })
  commands.length = 0
  runInAction(() => (lamp.mdns = true))
  await vi.waitFor(() => expect(commands).toEqual([[ids[0], { on: 0 }]]))
})

it('sends the stop command once to a lamp that answers slowly', async () => {
  const { commands } = aShow()
  const signIn = (at: string) => runInAction(() => Object.assign(currentUserStore, { at, apikey: at && 'alex' }))
  signIn('token')
  for (const { deviceid } of ThingsStore.thingsList) ThingsStore.findDeviceEntityById(deviceid)!.mdns = true
  const stopFollowing = endShows()
  onTestFinished(() => {
    stopFollowing()
    rhythmShow.forget()
    signIn('')
  })
  rhythmShow.choose(ids, undefined)
  await rhythmShow.start()
  commands.length = 0
  // Holds each answer back, so the stop commands are still open when the wait below ends.
  const answers: (() => void)[] = []
  vi.mocked(RequestQueueOperator.sendBy).mockImplementation((_, { deviceid }, params: any) => {
    commands.push([deviceid, params['rhythmLive']])
    return new Promise((done) => answers.push(() => done({ error: 0 })))
  })
  rhythmShow.stop()
  // Leaves time in which a repeated command would show up in the list checked last.
  await new Promise((done) => setTimeout(done, 50))
  answers.forEach((answer) => answer())
  await vi.waitFor(() => expect(due.has('lightShow')).toBe(false))
  expect(commands).toEqual(ids.map((id) => [id, { on: 0 }]))
})

it('shows the cloud’s brightness again when the cloud refuses another one', async () => {
  const { show } = aShow()
  HttpErrorCodes.ports.showToast = vi.fn()
  const read = vi.spyOn(RhythmHttp, 'requestConsoleInfo')
  onTestFinished(() => read.mockRestore())
  read.mockResolvedValue({ error: 0, data: { settings: { maxBrightness: 70 } } })
  const write = vi.spyOn(RhythmHttp, 'editRhythmSetting').mockResolvedValue({ error: 0 })
  show.change({ maxBrightness: 60 })
  await vi.waitFor(() => expect(write).toHaveBeenCalledOnce())
  write.mockResolvedValue({ error: 500 })
  show.change({ maxBrightness: 90 }, false)
  show.change({ maxBrightness: 95 })
  expect(show.setting.maxBrightness).toBe(95)
  // 70 is what the cloud gives when read, while 60 was the last value it accepted. So the setting
  // is read again, not put back to an earlier one.
  await vi.waitFor(() => expect(show.setting.maxBrightness).toBe(70))
})

it('never turns the microphone on when it ends while the lamps are starting', async () => {
  const { show, commands } = aShow()
  const starting = show.start()
  // Comes while the command to device 0 is still unanswered, so the last command is the stop for
  // that lamp.
  show.stop()
  await starting
  expect([show.state, vi.mocked(AudioRecordModule.startPcm).mock.calls.length]).toEqual(['stopped', 0])
  expect(commands.at(-1)).toEqual([ids[0], { on: 0 }])
})

it('starts without a lamp that doesn’t answer; late answers to an earlier start change nothing', async () => {
  vi.useFakeTimers()
  const { show, commands, emitSamples, frames } = aShow()
  const answers: ((result: { error: number }) => void)[] = []
  // Device 0's start hangs until the test answers it; everything else succeeds at once.
  const slow = (thing: any, params: any): Promise<any> => {
    commands.push([thing.deviceid, params.rhythmLive])
    const isSlow = thing.deviceid === ids[0] && params.rhythmLive.on
    return isSlow ? new Promise((answer) => answers.push(answer)) : Promise.resolve({ error: 0 })
  }
  vi.mocked(RequestQueueOperator.sendBy).mockImplementation((_, thing, params) => slow(thing, params))
  // Two starts, each given three seconds, in which device 0 never answers. `answers[0]` belongs to
  // the first and `answers[1]` to the second.
  for (const _ of 'ab') {
    show.stop()
    void show.start()
    await vi.advanceTimersByTimeAsync(3000)
  }
  expect(show.state).toBe('running')
  commands.length = 0
  // A refusal of the first start, which is over; it must not mark device 0 or send a command. The
  // next answer belongs to the current start.
  answers[0]!({ error: 500 })
  answers[1]!({ error: 0 })
  await vi.advanceTimersByTimeAsync(0)
  expect(commands).toEqual([])
  emitSamples(1024)
  expect(frames()[0].rd[0].isSuccessStart).toBe(true)
  vi.useRealTimers()
})

it('doesn’t start without a lamp on the local network', async () => {
  const { show, commands } = aShow(false)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined)
  await show.start()
  expect([show.state, commands, toast.mock.calls.length]).toEqual(['stopped', [], 1])
})

it('says so if a lamp that should blink doesn’t answer', async () => {
  const { show } = aShow()
  const lamp = ThingsStore.findDeviceEntityById(ids[0]!)!
  lamp.mdns = true
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined)
  await show.identify(lamp)
  expect(toast).not.toHaveBeenCalled()
  vi.mocked(RequestQueueOperator.sendBy).mockResolvedValueOnce({ error: 504 })
  await show.identify(lamp)
  expect(toast).toHaveBeenCalledWith(`${lamp.name} didn’t respond`)
})

// From nothing at all to lists with broken entries. In each case `load` succeeds, with usable
// settings and no devices.
it.each([
  [null, null],
  [{ maxBrightness: '70', scene: { customization: { colorGroups: null } } }, { id: 'g' }],
  [
    { maxBrightness: '70', scene: { customization: { colorGroups: [{ index: 0 }, null] } } },
    { id: 'g', deviceList: [{}] },
  ],
])('opens with an incomplete answer of the cloud: %o', async (settings, rhythmGroupInfo) => {
  const reply = { error: 0, data: { settings, rhythmGroupInfo } }
  // Mocked at `fetch`, so the real code of `RhythmHttp` handles the answer.
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(reply)))
  const show = new RhythmShow()
  expect([await show.load(), show.isLoaded, show.deviceids]).toEqual([true, true, []])
  expect(show.setting.maxBrightness).toBe(settings ? 70 : firstSetting.maxBrightness)
  for (const { rgb } of show.setting.scene.customization.colorGroups) expect(rgb).toBeInstanceOf(Array)
})

it('doesn’t write after an incomplete answer', async () => {
  const write = vi.spyOn(RhythmHttp, 'editRhythmGroup').mockResolvedValue({ error: 0 })
  // The group comes without its `deviceList`. Writing a list built on that could drop lamps, so
  // `changeLights` gives false and writes nothing.
  vi.spyOn(RhythmHttp, 'readRhythmGroups').mockResolvedValue({ error: 0, data: { groups: [{ id: 'g', name: 'G' }] } })
  HttpErrorCodes.ports.showToast = vi.fn()
  rhythmShow.choose(['a', 'b'], { id: 'g', name: 'G' })
  expect([await changeLights(new Map([['c', true]])), write.mock.calls]).toEqual([false, []])
})

it('keeps another phone’s changes to the scene, and shows a message after a refusal', async () => {
  const { show } = aShow()
  // The cloud has a group this show hasn't read yet. The change is applied to the cloud's scene,
  // so [1, 2, 3] stays and [4, 5, 6] follows it.
  const theirs = addColors(firstSetting.scene, [[1, 2, 3]])
  vi.spyOn(RhythmHttp, 'requestConsoleInfo').mockResolvedValue({ error: 0, data: { settings: { scene: theirs } } })
  const write = vi.spyOn(RhythmHttp, 'editRhythmSetting').mockResolvedValue({ error: 0 })
  await show.changeScene((scene) => addColors(scene, [[4, 5, 6]]))
  expect(show.setting.scene.customization.colorGroups.map(({ rgb }) => rgb[0]).slice(1)).toEqual([[1, 2, 3], [4, 5, 6]]) // prettier-ignore
  write.mockResolvedValue({ error: 500 })
  const toast = vi.fn()
  HttpErrorCodes.ports.showToast = toast
  // The read still gives `theirs`, so after the refusal the scene is `theirs` again, without [4,
  // 5, 6].
  expect(await show.changeScene((scene) => removeColors(scene, [[1, 2, 3]]))).toBe(false)
  expect([show.setting.scene, toast.mock.calls.length]).toEqual([theirs, 1])
})

it('changes only the pressed lights in a group, and keeps another phone’s changes', async () => {
  const toGroup = (...list: string[]) => ({ id: 'g', name: 'G', deviceList: list.map((deviceid) => ({ deviceid })) })
  vi.spyOn(RhythmHttp, 'readRhythmGroups').mockResolvedValue({
    error: 0,
    data: { groups: [toGroup('a', 'of another home', 'theirs')] },
  })
  const write = vi.spyOn(RhythmHttp, 'editRhythmGroup').mockResolvedValue({ error: 0 })
  rhythmShow.choose(['a', 'b'], { id: 'g', name: 'G' })
  // Applied to the cloud's list: a goes, c is added at the end, and 'theirs' stays. b was in the
  // phone's list only, so it isn't written.
  expect(await changeLights(new Map([['a', false], ['c', true]]))).toBe(true) // prettier-ignore
  expect(write.mock.lastCall![0].deviceList).toEqual(toGroup('of another home', 'theirs', 'c').deviceList)
  expect(rhythmShow.deviceids).toEqual(['of another home', 'theirs', 'c'])
})

it('shows all groups beside a new one, also when they could not be read before', async () => {
  const [theirs, ours] = ['Theirs', 'Ours'].map((name) => ({ id: name, name, deviceList: [] }))
  // The mocks for reading and adding share this array, so a group added is there at the next read.
  const groups = [theirs!]
  vi.spyOn(RhythmHttp, 'requestConsoleInfo').mockResolvedValue({ error: 0, data: {} })
  vi.spyOn(RhythmHttp, 'readRhythmGroups').mockResolvedValueOnce({ error: 500 })
  vi.mocked(RhythmHttp.readRhythmGroups).mockImplementation(async () => ({ error: 0, data: { groups } }))
  vi.spyOn(RhythmHttp, 'addRhythmGroup').mockImplementation(async () => {
    groups.push(ours!)
    return { error: 0, data: ours! }
  })
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: vi.fn() } as never)
  rhythmShow.choose([], undefined)
  const { navigation } = openPage(RhythmLiveEditScreen)
  await act(async () => {})
  // The header's button is handed over as an option and isn't part of the page's own output, so it
  // is rendered separately.
  render(navigation.setOptions.mock.lastCall![0].headerRight())
  fireEvent.click(screen.getByRole('button', { name: 'Use these' }))
  ask.mock.lastCall![0].confirmCallBack!()
  await act(async () => void (await navigation.push.mock.lastCall![1].submitCallback(false, 'Ours')))
  await act(async () => {})
  expect(screen.getAllByRole('radio', { name: /^(Theirs|Ours)$/ })).toHaveLength(2)
})

it('the chosen colours stay chosen when others are added or removed', () => {
  const colors = (scene: RhythmScene) => scene.customization.colorGroups.map(({ rgb }) => rgb[0]![0])
  let scene = firstSetting.scene
  for (let red = 1; red < 12; red++) scene = addColors(scene, [[red, 0, 0]])
  expect(scene.customization.colorGroups).toHaveLength(maxColorGroups)
  scene = { ...scene, customization: { ...scene.customization, currentColorGroup: 2 } }
  // The chosen place 2 holds red 2. Removing red 1 before it moves it to place 1, and the choice
  // moves along. Removing the chosen group itself then falls back to place 0.
  const after = removeColors(scene, [[1, 0, 0]])
  expect([after.customization.currentColorGroup, colors(after)[1]]).toEqual([1, 2])
  expect(removeColors(after, [[2, 0, 0]]).customization.currentColorGroup).toBe(0)
  expect(colors(changeColors(scene, [[8, 0, 0]], [[9, 0, 0]])).at(-1)).toBe(9)
  const first = firstSetting.scene.customization.colorGroups[0]!.rgb
  // The first group can't be removed: the same scene object comes back.
  expect(removeColors(scene, first)).toBe(scene)
})
