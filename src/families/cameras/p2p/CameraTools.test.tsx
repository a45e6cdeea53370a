import { runInAction } from 'mobx'
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import type { Thing } from '../../../things/model/Thing'
import { CameraPermissionUtil } from '../shared/CameraPermissionUtil'
import { CameraTools, getRecordingsKey } from './CameraTools'
import { P2pSession } from './P2pSession'

const did = 'CAM-1'
const thing = { deviceid: '1000aa' } as Thing
const { CustomCameraModule } = NativeModules
const native = Object.fromEntries(
  [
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
