/*
 * Drives `P2pSession` through the life of a live picture: connecting, playing, losing the link and
 * leaving the page. Tests emit the events of the phone's module, move a fake clock past the
 * session's timeouts, and then check the phase, the prompt and the calls that reached the mocked
 * module. A session is already focused when a test begins, and a second one that is focused blurs
 * it. The player queue lives in the session's module, so it is shared across sessions and tests.
 */
import { runInAction } from 'mobx'
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SYConnectManager } from '../../../connectivity/cameras/SYConnectManager'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { P2pSession } from './P2pSession'

const did = 'CAM-1'
/**
 * A plain object, not a MobX observable: a change of `isOnline` doesn't trigger the session's
 * reaction and counts only when the session next reads it.
 */
const camera = { link: { did, passwd: 'secret' }, isOnline: true, sharpness: 0 }
const { CustomCameraModule } = NativeModules
const createNativeMock = () => vi.fn(async (..._: unknown[]): Promise<unknown> => undefined)
let native: Record<string, ReturnType<typeof createNativeMock>>
let session: P2pSession
/**
 * Shared by the tests, unlike the mocks in `native`, which are made anew. Only one test reports
 * status 5, so it can expect exactly one call.
 */
const onCrowded = vi.fn()
let stop: () => void

// These simulate events of the phone's camera module.
const reportVideo = (cmd: string, more = {}) => DeviceEventEmitter.emit('onVideoStatusChanged', { did, cmd, ...more })
/**
 * A count of 0 makes both `fps` and `bps` 0, which the session takes for a still picture; the
 * default gives 15 and 15000.
 */
const reportFrames = (count = 15) => reportVideo('onVideoInfo', { fps: count, bps: count * 1000, isOnline: true })
const reportLink = (host_status: number) =>
  DeviceEventEmitter.emit('SY_CONNECT_STATUS_CHANGED', { host_did: did, host_status })
/**
 * The async variant also lets promises settle, so `passSeconds(0)` runs pending module calls
 * without moving the clock.
 */
const passSeconds = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
/** Lets the camera answer until its picture plays. */
const startPicture = () => {
  // Status 2 makes the session send `preparePlay`. Its answer sets `isShown`, the drawn view leads
  // to `startPlay`, and only `startSuccess` changes the phase to `playing`. In another order the
  // session would ignore the first answer.
  reportLink(2)
  reportVideo('preparePlaySuccess')
  reportVideo('viewPrepareSuccess')
  reportVideo('startSuccess')
}

// The clock, mocks and online states must be ready before `focus`, which connects at once and sets
// the 20 s timeout. That first `startConnect` is included in the counts that tests check.
beforeEach(() => {
  vi.useFakeTimers()
  const names = ['startConnect', 'getConnectType', 'removeAllDevice', 'preparePlay', 'startPlay', 'stopPlay', 'rePlay']
  native = Object.fromEntries([...names, 'startTalk', 'stopTalk'].map((name) => [name, createNativeMock()]))
  NativeModules['CustomCameraModule'] = native
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  camera.isOnline = true
  stop = SYConnectManager.start()
  session = new P2pSession(() => camera, { onCrowded })
  session.focus()
})
// `blur` clears the session's timers, so it has to run while the fake clock that made them is
// still in place.
afterEach(() => {
  session.blur()
  stop()
  vi.useRealTimers()
  NativeModules['CustomCameraModule'] = CustomCameraModule
})

test('after a refused password the user is told; “Try again” reads it again first', async () => {
  let passwd = 'old'
  const readAnew = vi.fn(async () => void (passwd = 'new'))
  const other = new P2pSession(() => ({ ...camera, link: { did, passwd }, readAnew }))
  other.focus()
  for (const _ of ['once', 'twice']) reportLink(3) // cameras report it twice
  // The first refusal ends all waits, so even a minute brings no new attempt. The two calls of
  // `startConnect` are those of `session` and `other`.
  await passSeconds(60)
  expect([other.phase, other.prompt]).toEqual(['prompt', 'CAMERA_REFUSES_PASSWORD'])
  expect([native['startConnect']!.mock.calls.length, readAnew.mock.calls.length]).toEqual([2, 0])
  other.retry()
  await passSeconds(0)
  expect([other.phase, native['startConnect']!.mock.lastCall![0]]).toMatchObject(['waiting', { passwd: 'new' }])
  other.blur()
})

test('the user is told after 30 s that a camera doesn’t answer', async () => {
  // After 20 s without a link the session removes the device and connects again, which gets
  // another 10 s: 20 + 10 = 30.
  await passSeconds(20)
  expect([session.phase, native['removeAllDevice']!.mock.calls.length]).toEqual(['waiting', 1])
  await passSeconds(10)
  expect([session.phase, session.prompt]).toEqual(['prompt', 'CUSTOM_CAMERA_CHECK_DEVICE_STATUS'])
})

test('when the link changes while the picture plays, the app waits for the next frame, both times', async () => {
  startPicture()
  for (const _ of [1, 2]) {
    reportLink(4)
    await passSeconds(2)
    reportFrames()
    // 12 s would outlast the 10 s wait for a frame if the frames hadn't cancelled it. The second
    // round shows that they also reset `hasLinkChanged`.
    await passSeconds(12)
    expect([session.phase, native['startConnect']!.mock.calls.length]).toEqual(['playing', 1])
  }
  reportLink(2) // once more while it plays
  await passSeconds(10)
  expect([session.phase, native['startConnect']!.mock.calls.length]).toEqual(['waiting', 2])
})

test('a camera that sends no frames is started again; if that doesn’t help, the user is told', async () => {
  startPicture()
  camera.isOnline = false
  // While the camera is offline, a still picture sets no `noFrame` timer, so 4 s pass without the
  // restart that is due after 3 s.
  reportFrames(0)
  await passSeconds(4)
  expect(session.phase).toBe('playing')
  camera.isOnline = true
  reportFrames(0)
  await passSeconds(3)
  expect([session.phase, native['rePlay']!.mock.calls.length]).toEqual(['waiting', 1])
  // No second restart follows, as the phase is `waiting`; the 5 s limit of the first one runs out
  // instead.
  reportFrames(0)
  await passSeconds(5)
  expect([session.phase, session.prompt]).toEqual(['prompt', 'CUSTOM_CAMERA_CONNECT_OVERTIME'])
  reportFrames() // a late report of the picture that was ended
  expect(session.phase).toBe('prompt')
})

test('“too many viewers” is shown only before the picture plays', () => {
  reportLink(5)
  expect([session.prompt, onCrowded.mock.calls.length]).toEqual(['CUSTOM_CAMERA_CHECK_DEVICE_STATUS', 1])
  session.retry()
  startPicture()
  reportLink(5)
  expect([session.phase, onCrowded.mock.calls.length]).toEqual(['playing', 1])
})

test('offline, the app doesn’t try to connect; online again, the picture starts by itself', () => {
  session.blur()
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  session.focus()
  expect([session.prompt, native['startConnect']!.mock.calls.length]).toEqual(['CUSTOM_CAMERA_NETWORK_OFFLINE', 1])
  // The reaction runs as soon as this action ends, and the offline prompt lets it retry, so no
  // time needs to pass.
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  expect([session.phase, native['startConnect']!.mock.calls.length]).toEqual(['waiting', 2])
})

test('leaving the page ends picture and sound, and another camera takes over', async () => {
  startPicture()
  await session.talk(true)
  const other = new P2pSession(() => camera)
  other.focus()
  expect(native['stopTalk']).toHaveBeenCalledWith(did)
  expect([session.isTalking, session.isShown, session.phase]).toEqual([false, false, 'waiting'])
  const sent = native['startPlay']!.mock.calls.length
  session.changeDefinition()
  reportVideo('viewPrepareSuccess')
  // Longer than the 20 s and 10 s that `other` waits. Its link never comes up, so it reconnects
  // and gives up without `rePlay`.
  await passSeconds(60)
  expect([native['startPlay']!.mock.calls.length, native['rePlay']!.mock.calls.length]).toEqual([sent + 1, 0])
  other.blur()
})

test('answers to the previous page don’t start this page’s picture or answer its questions', async () => {
  native['sendAppVersionCMD'] = vi.fn(async () => '0')
  const next = new P2pSession(() => camera, { asksForMotor: true })
  next.focus()
  reportVideo('preparePlaySuccess')
  expect(next.isShown).toBe(false)
  reportVideo('startSuccess')
  expect([next.phase, next.isShown]).toEqual(['waiting', true])
  // The first `startSuccess` only showed the view; this one counts as the picture. As `onLinkUp`
  // never ran, the question about turning is asked here.
  reportVideo('startSuccess')
  reportLink(2)
  await passSeconds(1)
  expect([next.phase, next.canTurn]).toEqual(['playing', true])
  next.blur()
})

test.each([
  ['yes', async () => '0', true],
  ['no', async () => '1', false],
  ['nothing', () => Promise.reject(new Error('silent')), true],
])('asked once whether it can turn, a camera answers “%s”', async (_, reply, canTurn) => {
  const ask = (native['sendAppVersionCMD'] = vi.fn(reply))
  const page = new P2pSession(() => camera, { asksForMotor: true })
  page.focus()
  startPicture()
  await passSeconds(1)
  expect([page.canTurn, ask.mock.calls.length]).toEqual([canTurn, 1])
  page.blur()
})

test('a picture that stops when the phone goes offline starts again when it is online', async () => {
  startPicture()
  reportFrames()
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  // The picture gets 10 s to go on. Then the session reconnects, finds the phone offline and shows
  // that.
  await passSeconds(10)
  expect([session.phase, session.prompt]).toEqual(['prompt', 'CUSTOM_CAMERA_NETWORK_OFFLINE'])
  session.changeDefinition()
  await passSeconds(10)
  expect(session.prompt).toBe('CUSTOM_CAMERA_NETWORK_OFFLINE')
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  startPicture()
  expect(session.phase).toBe('playing')
})

test('answers that come after the page was left start no picture and leave no microphone on', async () => {
  session.blur()
  reportLink(2)
  reportVideo('viewPrepareSuccess')
  await passSeconds(0)
  expect([native['preparePlay']!.mock.calls.length, native['startPlay']!.mock.calls.length]).toEqual([0, 0])
  session.focus()
  startPicture()
  let open = (_?: unknown) => {}
  native['startTalk']!.mockReturnValueOnce(new Promise((done) => (open = done)))
  const talk = session.talk(true)
  session.blur()
  // `blur` has already sent one `stopTalk`. The late start finds `isTalking` false and sends the
  // second, so the microphone doesn't stay open.
  open()
  await talk
  expect([session.isTalking, native['stopTalk']!.mock.calls.length]).toEqual([false, 2])
})

test('pictures start and stop in the order of the calls; a silent camera holds up the next for 3 s', async () => {
  const calls: string[] = []
  const note = (name: string, work?: Promise<unknown>) =>
    native[name]!.mockImplementation(async (which) => {
      calls.push(`${name} ${which}`)
      await work
    })
  let begin = (_?: unknown) => {}
  // Work left in the shared queue by an earlier test would otherwise be noted in `calls` too.
  await passSeconds(0)
  note('startPlay', new Promise((done) => (begin = done)))
  note('stopPlay')
  reportLink(2)
  reportVideo('preparePlaySuccess')
  reportVideo('viewPrepareSuccess')
  session.blur()
  const other = new P2pSession(() => ({ ...camera, link: { did: 'CAM-2', passwd: 'secret' } }))
  other.focus()
  for (const cmd of ['startSuccess', 'viewPrepareSuccess'])
    DeviceEventEmitter.emit('onVideoStatusChanged', { did: 'CAM-2', cmd })
  await passSeconds(0)
  expect(calls).toEqual(['startPlay CAM-1'])
  begin()
  await passSeconds(0)
  expect(calls).toEqual(['startPlay CAM-1', 'stopPlay CAM-1', 'startPlay CAM-2'])

  // This start never ends. It is the fourth call, and `stopPlay` follows as the fifth only when
  // the 3 s limit frees the queue.
  note('startPlay', new Promise(() => {}))
  DeviceEventEmitter.emit('onVideoStatusChanged', { did: 'CAM-2', cmd: 'viewPrepareSuccess' })
  other.blur()
  await passSeconds(2)
  expect(calls).toHaveLength(4)
  await passSeconds(1)
  expect(calls.at(-1)).toBe('stopPlay CAM-2')
})
