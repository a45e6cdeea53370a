/*
 * Checks how a `LiveConnection` behaves when pages overlap, permissions are missing or the
 * connection is lost. All tests share one `Viewer` whose `startView` is replaced: it notes the
 * device and keeps the status callback in `report`, through which a test plays the camera's part.
 * A test therefore opens a connection before it reports anything. Most checks read the shared
 * viewer or count the calls of `startView`.
 */
import { NativeModules } from 'react-native'
import { beforeEach, expect, test, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { takeSnapshot } from './commands'
import { LiveConnection } from './LiveConnection'
import { Viewer, type ViewerStatus } from './Viewer'

/**
 * Belongs to the latest `startView`; a new start replaces it.
 */
let report: (status: ViewerStatus) => void
const viewer = new Viewer('test', {})
const microphone = vi.spyOn(viewer, 'setLocalAudioTracksEnabled').mockReturnValue(false)
beforeEach(() => {
  // Resets the recorded calls, so counts begin at zero, but keeps return values: the microphone's
  // `true` from a later test stays in force for those after it.
  vi.clearAllMocks()
  // Has no `await`, so `report` is set by the time the call returns.
  vi.spyOn(viewer, 'startView').mockImplementation(async (_, __, onStatus, { deviceid }) => {
    viewer.stopViewer()
    viewer.viewer = { deviceid, hasNew: true }
    report = onStatus
  })
})

test('a page that closes late doesn’t end the next page’s connection', () => {
  const { things } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [first, second] = things.map((thing) => new LiveConnection(viewer, thing)) as [LiveConnection, LiveConnection]
  first.open()
  first.onCovered()
  second.open()
  // Closes after the second page has taken over the viewer, which must keep the second device.
  first.close()
  expect(viewer.viewer).toMatchObject({ deviceid: things[1]!.deviceid, hasNew: true })

  // the page below opens its connection again when it is seen
  first.open()
  second.onSeen()
  expect(viewer.viewer.deviceid).toBe(things[1]!.deviceid)
  second.close()
  first.close()
})

test('a photo is taken only if its question for a permission has left the picture', async () => {
  const connection = new LiveConnection(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  const allow = vi.spyOn(PermissionUtils, 'grantPermissions').mockResolvedValue(true)
  const fetchSnapShot = vi.fn(async () => true)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined)
  connection.open()
  // Stands in for a running connection with just the two functions needed here.
  viewer.viewer.webrtcFetch = { fetchSnapShot, close: () => undefined } as never
  await takeSnapshot(connection)
  expect([fetchSnapShot.mock.calls.length, toast.mock.lastCall]).toEqual([0, ['Loading the picture…']])
  // Until this report the photo ends in the toast, although the permission is granted.
  report({ videoState: 'connected' })
  await takeSnapshot(connection)
  expect(fetchSnapShot).toHaveBeenCalledTimes(1)
  connection.close()
  allow.mockRestore()
})

test('a connection without a microphone is replaced when the user wants to talk; the user then presses “Talk” again', async () => {
  const connection = new LiveConnection(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  connection.open()
  report({ videoState: 'connected' })
  const check = vi.spyOn(NativeModules['PermissionsModule'], 'check').mockResolvedValue('granted')
  await connection.toggleTalk() // another app used the microphone while this one connected
  expect(viewer.startView).toHaveBeenCalledTimes(2)
  report({ videoState: 'connected' })
  // Now the permission is missing at first and then given, the other way to a new connection; with
  // `open` this makes three starts.
  check.mockResolvedValue('denied')
  vi.spyOn(PermissionUtils, 'checkPermissions').mockResolvedValue(true)
  await connection.toggleTalk()
  expect(viewer.startView).toHaveBeenCalledTimes(3)
  microphone.mockReturnValue(true)
  report({ videoState: 'connected' })
  // Lets waiting promise callbacks run, so a talk that began by itself would be noticed.
  await Promise.resolve()
  expect(connection.isTalking).toBe(false)
  await connection.toggleTalk()
  expect(connection.isTalking).toBe(true)
  connection.close()
})

test('the camera’s sound is off while another page covers the live page', async () => {
  const sound = vi.spyOn(viewer, 'setRemoteAudioTracksEnabled')
  const messages = vi.spyOn(viewer, 'sendMessage')
  const connection = new LiveConnection(viewer, aHome(templates, { uiid: 65 }).things[0]!, { sendsMessages: true })
  connection.open()
  report({ videoState: 'connected' })
  connection.toggleListen()
  // The user's choice, the last state of the sound and the last message to the camera. Covering
  // the page changes the last two and leaves the choice, from which `onSeen` restores them.
  const last = () => [connection.isListening, sound.mock.lastCall?.[0], messages.mock.lastCall?.[0]]
  expect(last()).toEqual([true, true, 'AudioOnReq'])
  connection.onCovered()
  expect(last()).toEqual([true, false, 'AudioOffReq'])
  report({ remoteStream: {} as never, videoState: 'connected' }) // a new connection while the page is covered
  await Promise.resolve()
  expect(last()).toEqual([true, false, 'AudioOffReq'])
  connection.onSeen()
  expect(last()).toEqual([true, true, 'AudioOnReq'])
  connection.close()
})

test('a connection that was lost while another page covered its own comes back when its page is seen again', () => {
  const connection = new LiveConnection(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  connection.open()
  report({ videoState: 'connected' })
  connection.onCovered()
  // Fails while covered; the second start is expected only from `onSeen`.
  report({ videoState: 'failed' })
  connection.onSeen()
  expect([connection.phase, vi.mocked(viewer.startView).mock.calls.length]).toEqual(['waiting', 2])
  connection.close()
})
