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
const { CustomCameraModule } = NativeModules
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
    'getMotionStatus',
  ].map((name) => [name, vi.fn(async () => '0')]),
)
const video = (cmd: string, more = {}) => DeviceEventEmitter.emit('onVideoStatusChanged', { did, cmd, ...more })
const readClips = () => DataStorageUtils.get<{ path: string }[]>(getRecordingsKey(thing.deviceid))
const open = () => {
  const session = new P2pSession(() => ({ link: { did, passwd: 'secret' }, isOnline: true, sharpness: 0 }))
  runInAction(() => (session.phase = 'playing'))
  return { session, tools: new CameraTools(session, () => thing) }
}

beforeEach(() => {
  NativeModules['CustomCameraModule'] = native
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  vi.spyOn(CameraPermissionUtil, 'requestPermission').mockResolvedValue(true)
})
afterEach(() => void (NativeModules['CustomCameraModule'] = CustomCameraModule))

test('a clip is kept once, also when the phone ends it or the page has been left and opened again', async () => {
  const { tools } = open()
  await tools.toggleRecord()
  expect(tools.isRecording).toBe(true)
  video('videoRecordFail') // there is no room left
  expect([tools.isRecording, tools.isSaving]).toEqual([false, false])

  await tools.toggleRecord()
  await tools.toggleRecord()
  expect([tools.isRecording, tools.isSaving]).toEqual([false, true])
  tools.dispose()
  const next = open().tools
  video('videoRecordSuccess', { path: 'a.mp4' })
  await vi.waitFor(() => expect(tools.isSaving).toBe(false))
  expect((await readClips())!.map(({ path }) => path)).toEqual(['a.mp4'])
  next.dispose()
})

test('a clip is found again when the app’s folder has got another path', () => {
  const home = '/var/mobile/Containers/Data/Application'
  const folder = vi.spyOn(files, 'documentPath', 'get').mockReturnValue(`${home}/OLD/Documents`)
  const system = vi.spyOn(phone, 'isIOS', 'get').mockReturnValue(true)
  const told = [`/private${home}/OLD/Documents/a.mp4`, `file://${home}/OLD/tmp/b.mp4`]
  const stored = told.map(shortenPath)
  folder.mockReturnValue(`${home}/NEW/Documents`)
  const now = [`${home}/NEW/Documents/a.mp4`, `${home}/NEW/tmp/b.mp4`]
  expect(stored.map(findPath)).toEqual(now)
  expect(told.map(findPath)).toEqual(now) // as it was kept before
  system.mockReturnValue(false)
  folder.mockReturnValue('/data/user/0/app/files')
  const outside = '/storage/emulated/0/DCIM/c.mp4'
  expect(findPath(shortenPath(outside))).toBe(outside)
  vi.restoreAllMocks()
})

test('the microphone can be closed without picture and network', async () => {
  const { session, tools } = open()
  await tools.toggleTalk()
  expect(session.isTalking).toBe(true)
  runInAction(() => {
    session.phase = 'waiting'
    netWorkStore.network.isNetConnected = false
  })
  await tools.toggleTalk()
  expect([session.isTalking, native['stopTalk']!.mock.calls.length]).toEqual([false, 1])
  tools.dispose()
})

test('a picture that another phone has turned is turned back', async () => {
  const { tools } = open()
  await tools.flip()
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

test('what the phone has asked a permission for is done once the picture is back, unless the user has gone', async () => {
  const { session, tools } = open()
  session.focus()
  const begun = native['startVideoRecord']!
  begun.mockClear()
  const record = async () => {
    runInAction(() => Object.assign(session, { phase: 'playing', isShown: true }))
    vi.mocked(CameraPermissionUtil.requestPermission).mockImplementationOnce(async () => {
      runInAction(() => (session.phase = 'waiting')) // the question has taken the app away
      return true
    })
    await tools.toggleRecord()
  }
  await record()
  session.blur()
  session.focus()
  for (const _ of ['view', 'picture']) video('startSuccess')
  await record()
  expect(begun).not.toHaveBeenCalled()
  video('startSuccess')
  await vi.waitFor(() => expect(tools.isRecording).toBe(true))
  session.dispose()
  tools.dispose()
})

test('a camera that didn’t tell how it watches is asked again', async () => {
  const { tools } = open()
  native['getMotionStatus']!.mockRejectedValueOnce(new Error('busy'))
  native['getMotionStatus']!.mockResolvedValueOnce({ motionStatus: 50, warningStatus: 1 } as never)
  video('startSuccess')
  await vi.waitFor(() => {
    video('onVideoInfo', { fps: 15, bps: 1000 })
    expect(tools.motion).toEqual({ level: 2, isWarning: true })
  })
  tools.dispose()
})

test('a camera that never tells how it watches is asked ever less often', async () => {
  vi.useFakeTimers()
  const { tools } = open()
  const asked = native['getMotionStatus']!.mockRejectedValue(new Error('refused'))
  asked.mockClear()
  video('startSuccess')
  for (let second = 0; second < 60; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    video('onVideoInfo', { fps: 15, bps: 1000 })
  }
  expect(asked.mock.calls.length).toBeLessThan(9)
  video('startSuccess') // a new picture, and perhaps a new chance
  await vi.advanceTimersByTimeAsync(0)
  const count = asked.mock.calls.length
  video('startSuccess')
  expect(asked).toHaveBeenCalledTimes(count + 1)
  tools.dispose()
  vi.useRealTimers()
})

test('who takes a talk back at once isn’t heard, and may begin again', async () => {
  const { session, tools } = open()
  const [start, stop] = [native['startTalk']!, native['stopTalk']!]
  const answers: (() => void)[] = []
  start.mockClear()
  stop.mockClear()
  start.mockImplementation(() => new Promise((done) => answers.push(() => done('0'))))
  const first = tools.toggleTalk()
  await vi.waitFor(() => expect(start).toHaveBeenCalledTimes(1))
  await tools.toggleTalk()
  expect([session.isTalking, tools.busy.has('talk')]).toEqual([false, false])
  answers.shift()!()
  await first
  expect([session.isTalking, stop.mock.calls.length]).toEqual([false, 2]) // once more, now that it has begun

  const asking = vi.mocked(CameraPermissionUtil.requestPermission)
  asking.mockImplementationOnce(async () => {
    await tools.toggleTalk() // while the phone thinks about it
    return true
  })
  await tools.toggleTalk()
  expect(start).toHaveBeenCalledTimes(1)

  const last = tools.toggleTalk()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers.shift()!()
  await last
  expect([session.isTalking, tools.busy.has('talk')]).toEqual([true, false])
  start.mockImplementation(async () => '0')
  await tools.toggleTalk()
  tools.dispose()
})
