/*
 * Tests `PartnerPlayer` without the partner's kit: a fake `view` collects the commands, and calls
 * of `onMessage` play the camera's answers. To reach 'playing', a test calls `play` and then
 * reports `playSuccess`. The tests share `netWorkStore`, which must be connected, or `play` ends
 * in a prompt without sending anything.
 */
import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { CameraPermissionUtil } from '../shared/CameraPermissionUtil'
import { type AppRecording, findPath, getRecordingsKey } from '../shared/phoneClips'
import { PartnerPlayer } from './PartnerPlayer'

test('if the question for a permission ends the picture, the press that led to it does nothing later', async () => {
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  const player = new PartnerPlayer()
  const sent: string[] = []
  player.view = { send: (command) => void sent.push(command) }
  player.play()
  player.onMessage({ type: 'playSuccess' })
  // Stops the player while the question is open and then grants the permission. `runIfPermitted`
  // must look at the phase after the answer, as `mayUse` was still true before it.
  vi.spyOn(CameraPermissionUtil, 'requestPermission').mockImplementationOnce(async () => {
    player.stop()
    return true
  })
  await player.toggleRecord()
  player.play()
  player.onMessage({ type: 'playSuccess' })
  expect(sent).not.toContain('startRecord')
  player.stop()
})

test('when the phone loses its network, the camera isn’t said to be out of reach', () => {
  const player = new PartnerPlayer()
  player.play()
  // The connection must be gone when the message arrives, because `showPhase` picks the prompt at
  // that moment. Going online again afterwards doesn't change the prompt, and leaves the shared
  // store ready for the next test.
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  player.onMessage({ type: 'playFailedBecauseNetError' })
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  expect(player.prompt).toBe('CUSTOM_CAMERA_NETWORK_OFFLINE')
})

test('a second press doesn’t repeat a command that waits for its answer, and talking can be cancelled', async () => {
  vi.spyOn(CameraPermissionUtil, 'requestPermission').mockResolvedValue(true)
  const player = new PartnerPlayer()
  const sent: unknown[] = []
  // Commands without a value are noted by name, the others as a pair of name and value.
  player.view = { send: (command, value) => void sent.push(value === undefined ? command : [command, value]) }
  player.play()
  player.onMessage({ type: 'playSuccess' })
  sent.length = 0
  // No answer comes between the presses, so the tool is still busy at the second one.
  for (const _ of [1, 2]) await player.takePhoto()
  for (const _ of [1, 2]) await player.toggleRecord()
  // `splice(0)` also empties the list, so that the last check sees only the commands for talking.
  expect([sent.splice(0), [...player.busy]]).toEqual([
    ['getCapture', 'startRecord'],
    ['photo', 'record'],
  ])
  player.onMessage({ type: 'captureSuccess' })
  player.onMessage({ type: 'startRecordSuccess' })
  // The first press sends true and the second sends false, before any answer. The late
  // `startTalking` no longer matches the wish, so the player sends false once more and stays busy
  // until `stopTalking`.
  for (const _ of [1, 2]) await player.toggleTalk()
  player.onMessage({ type: 'startTalking' })
  expect([player.isTalking, [...player.busy]]).toEqual([false, ['talk']])
  player.onMessage({ type: 'stopTalking' })
  expect([...player.busy]).toEqual([])
  expect(sent).toEqual([
    ['setTalking', true],
    ['setTalking', false],
    ['setTalking', false],
  ])
  player.stop()
})

test('a clip is listed among the camera’s recordings', async () => {
  vi.spyOn(CameraPermissionUtil, 'requestPermission').mockResolvedValue(true)
  const player = new PartnerPlayer(undefined, '1000bb')
  player.play()
  player.onMessage({ type: 'playSuccess' })
  await player.toggleRecord()
  player.onMessage({ type: 'startRecordSuccess' })
  player.stop() // the clip is still being written
  player.onMessage({ type: 'recordSuccess', data: '/clips/a.mp4' })
  const read = () => DataStorageUtils.get<AppRecording[]>(getRecordingsKey('1000bb'))
  // `onMessage` doesn't wait for `saveClip`, so the stored list has to be polled.
  await vi.waitFor(async () => expect((await read())?.map(({ path }) => findPath(path))).toEqual(['/clips/a.mp4']))
  expect((await read())![0]!.beginTime).toBeGreaterThan(0)

  const say = vi.spyOn(ToastUtil, 'showToast')
  // Lets one write to the storage fail. The clip then isn't kept, and the user reads the retry
  // text in place of the success text.
  vi.spyOn(DataStorageUtils, 'change').mockRejectedValueOnce(new Error('the phone is full'))
  player.onMessage({ type: 'recordSuccess', data: '/clips/b.mp4' })
  await vi.waitFor(() => expect(say.mock.calls).toEqual([[I18n.t('operat_fail_retry')]]))
})
