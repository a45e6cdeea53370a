/*
 * Tests the tools of the live picture against a simulated camera module: clips, the microphone,
 * flipping, and permission questions that interrupt a press. Calls to the phone go to stubs in
 * `native`, and the phone's answers arrive as `onVideoStatusChanged` events sent by
 * `reportVideoStatus`. The stubs are shared by all tests, so a test that counts calls clears its
 * stubs first or relies on being the first to use them. Tests dispose of their tools, as a
 * remaining subscription would react to the events of later tests.
 */
import { runInAction } from 'mobx'
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { files } from '../../../native/files'
import { phone } from '../../../native/phone'
import type { Thing } from '../../../things/model/Thing'
import { CameraPermissionUtil } from '../shared/CameraPermissionUtil'
import { findPath, getRecordingsKey, shortenPath } from '../shared/phoneClips'
import { CameraTools } from './CameraTools'
import { P2pSession } from './P2pSession'

const did = 'CAM-1'
const thing = { deviceid: '1000aa' } as Thing
/**
 * The module as it was before the tests, kept so that `afterEach` can put it back.
 */
const { CustomCameraModule } = NativeModules
/**
 * Every stub answers '0', which `getOverTurnStatus` callers read as a picture that isn't flipped.
 */
const native = Object.fromEntries(
  [
    'startConnect',
    'startVideoRecord',
    'stopVideoRecord',
    'startTalk',
    'stopTalk',
    'stopPlay',
    'getOverTurnStatus',
    'isOverTurn',
  ].map((name) => [name, vi.fn(async () => '0')]),
)
/** Simulates an event of the phone's camera module. */
const reportVideoStatus = (cmd: string, more = {}) =>
  DeviceEventEmitter.emit('onVideoStatusChanged', { did, cmd, ...more })
/** The clips that are stored for the camera. */
const readClips = () => DataStorageUtils.get<{ path: string }[]>(getRecordingsKey(thing.deviceid))
/** A camera whose picture plays, and the tools of its page. */
const openCamera = () => {
  const session = new P2pSession(() => ({ link: { did, passwd: 'secret' }, isOnline: true, sharpness: 0 }))
  // Sets the phase directly, so no connection has to be made before the tools can be used.
  runInAction(() => (session.phase = 'playing'))
  return { session, tools: new CameraTools(session, () => thing) }
}

beforeEach(() => {
  NativeModules['CustomCameraModule'] = native
  // The tools refuse to start without a network, and one test switches it off, so it is set again
  // each time.
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  vi.spyOn(CameraPermissionUtil, 'requestPermission').mockResolvedValue(true)
})
afterEach(() => void (NativeModules['CustomCameraModule'] = CustomCameraModule))

test('a clip is stored once, also when the phone ends it or the page was closed and opened again', async () => {
  const { tools } = openCamera()
  await tools.toggleRecord()
  expect(tools.isRecording).toBe(true)
  // The start time is set at this moment, so the failure counts as this clip's end and clears both
  // flags.
  reportVideoStatus('videoRecordFail') // there is no room left
  expect([tools.isRecording, tools.isSaving]).toEqual([false, false])

  // The first press starts a new clip and the second stops it. Saving then lasts until the phone
  // reports the result.
  await tools.toggleRecord()
  await tools.toggleRecord()
  expect([tools.isRecording, tools.isSaving]).toEqual([false, true])
  // Closing during saving keeps the old subscription alive, so the old and the new tools both hear
  // the next event. The new ones have a start time of 0 and ignore it, which leaves one stored
  // clip.
  tools.dispose()
  const next = openCamera().tools
  reportVideoStatus('videoRecordSuccess', { path: 'a.mp4' })
  // Storing the clip is asynchronous, so the flag falls some time after the event.
  await vi.waitFor(() => expect(tools.isSaving).toBe(false))
  expect((await readClips())!.map(({ path }) => path)).toEqual(['a.mp4'])
  next.dispose()
})

test('a clip is found after the path of the app’s folder has changed', () => {
  const home = '/var/mobile/Containers/Data/Application'
  const folder = vi.spyOn(files, 'documentPath', 'get').mockReturnValue(`${home}/OLD/Documents`)
  const system = vi.spyOn(phone, 'isIOS', 'get').mockReturnValue(true)
  const reported = [`/private${home}/OLD/Documents/a.mp4`, `file://${home}/OLD/tmp/b.mp4`]
  const stored = reported.map(shortenPath)
  folder.mockReturnValue(`${home}/NEW/Documents`)
  const now = [`${home}/NEW/Documents/a.mp4`, `${home}/NEW/tmp/b.mp4`]
  expect(stored.map(findPath)).toEqual(now)
  expect(reported.map(findPath)).toEqual(now) // older entries hold the whole path
  system.mockReturnValue(false)
  folder.mockReturnValue('/data/user/0/app/files')
  // A path outside the app's folder must come back unchanged.
  const outside = '/storage/emulated/0/DCIM/c.mp4'
  expect(findPath(shortenPath(outside))).toBe(outside)
  vi.restoreAllMocks()
})

test('the microphone can be turned off without a picture or a network', async () => {
  const { session, tools } = openCamera()
  await tools.toggleTalk()
  expect(session.isTalking).toBe(true)
  // Either change alone would stop a tool from starting; switching off skips both checks.
  runInAction(() => {
    session.phase = 'waiting'
    netWorkStore.network.isNetConnected = false
  })
  await tools.toggleTalk()
  expect([session.isTalking, native['stopTalk']!.mock.calls.length]).toEqual([false, 1])
  tools.dispose()
})

test('“Flip” starts from how another phone has left the picture', async () => {
  const { tools } = openCamera()
  await tools.flip()
  // The first flip sent 1. As the camera now reports 0, the second must send 1 again, where a
  // remembered state would have sent 0.
  native['getOverTurnStatus']!.mockResolvedValueOnce('0') // turned back elsewhere
  await tools.flip()
  expect(native['isOverTurn']!.mock.calls).toEqual([
    [did, 1],
    [did, 1],
  ])
  native['getOverTurnStatus']!.mockResolvedValueOnce('1')
  await tools.flip()
  expect([native['isOverTurn']!.mock.lastCall, tools.isFlipped]).toEqual([[did, 0], false])
  tools.dispose()
})

test('if the question for a permission ends the picture, the press that led to it does nothing later', async () => {
  const { session, tools } = openCamera()
  session.focus()
  runInAction(() => Object.assign(session, { phase: 'playing', isShown: true }))
  // The permission is granted, but the picture has ended by then, so the second look at
  // `isEnabled` has to drop the press.
  vi.mocked(CameraPermissionUtil.requestPermission).mockImplementationOnce(async () => {
    session.blur()
    return true
  })
  native['startVideoRecord']!.mockClear()
  await tools.toggleRecord()
  session.focus()
  for (const _ of ['view', 'picture']) reportVideoStatus('startSuccess')
  expect([session.isPlaying, native['startVideoRecord']!.mock.calls]).toEqual([true, []])
  session.blur()
  tools.dispose()
})

test('talking can be cancelled at once, and started again', async () => {
  const { session, tools } = openCamera()
  const [start, stop] = [native['startTalk']!, native['stopTalk']!]
  const answers: (() => void)[] = []
  start.mockClear()
  stop.mockClear()
  // Each start now waits until the test calls the matching entry in `answers`.
  start.mockImplementation(() => new Promise((done) => answers.push(() => done('0'))))
  const first = tools.toggleTalk()
  await vi.waitFor(() => expect(start).toHaveBeenCalledTimes(1))
  // The tool is still busy, so this press counts as off: it frees the tool and sends a stop
  // without waiting for the start.
  await tools.toggleTalk()
  expect([session.isTalking, tools.busy.has('talk')]).toEqual([false, false])
  answers.shift()!()
  await first
  expect([session.isTalking, stop.mock.calls.length]).toEqual([false, 2]) // once more, now that it has begun

  const asking = vi.mocked(CameraPermissionUtil.requestPermission)
  // The inner press raises the off count during the question, so the outer one is no longer wanted
  // and never reaches `startTalk`.
  asking.mockImplementationOnce(async () => {
    await tools.toggleTalk() // while the phone asks for the permission
    return true
  })
  await tools.toggleTalk()
  expect(start).toHaveBeenCalledTimes(1)

  const last = tools.toggleTalk()
  // The earlier answer was taken out of the list, so one entry means that the new start is
  // waiting.
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers.shift()!()
  await last
  expect([session.isTalking, tools.busy.has('talk')]).toEqual([true, false])
  // Puts back the immediate answer, as the stub outlives this test.
  start.mockImplementation(async () => '0')
  await tools.toggleTalk()
  tools.dispose()
})
