/*
 * Checks how lines that share one `Viewer` hand it over, and how sound, microphone and connection
 * come back. No camera is contacted: the mocked `startView` swaps the viewer's record and keeps
 * `onStatus` in `tell`, with which a test plays the camera. Viewer and spies are shared, so each
 * test closes its lines.
 */
import { NativeModules } from 'react-native'
import { beforeEach, expect, test, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import templates from '../templates'
import { LiveLine } from './LiveLine'
import { Viewer, type ViewerStatus } from './Viewer'

let tell: (status: ViewerStatus) => void
const viewer = new Viewer('test', {})
/**
 * False means a connection without a microphone. `clearAllMocks` forgets calls but not this value,
 * so a test that changes it changes it for later ones too.
 */
const microphone = vi.spyOn(viewer, 'setLocalAudioTracksEnabled').mockReturnValue(false)
beforeEach(() => {
  vi.clearAllMocks()
  // Has no await, so the new record is in place as soon as the call returns, as with the real
  // method.
  vi.spyOn(viewer, 'startView').mockImplementation(async (_, __, onStatus, { deviceid }) => {
    viewer.stopViewer()
    viewer.viewer = { deviceid, hasNew: true }
    tell = onStatus
  })
})

test('a page that goes late leaves the line of the next one alone', () => {
  const { things } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [first, second] = things.map((thing) => new LiveLine(viewer, thing)) as [LiveLine, LiveLine]
  first.open()
  first.onCovered()
  second.open()
  first.close()
  // `stopViewer` sets `hasNew` to false on the record it ends, so true shows that the second
  // page's record was spared.
  expect(viewer.viewer).toMatchObject({ deviceid: things[1]!.deviceid, hasNew: true })

  // and what lay below another one takes the line back
  first.open()
  second.onSeen()
  expect(viewer.viewer.deviceid).toBe(things[1]!.deviceid)
  second.close()
  first.close()
})

test('a photo waits for the line that a question of the phone’s has taken away', async () => {
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  line.open()
  // Not awaited yet: the record has no `webrtcFetch` at this point, and the promise must deliver
  // the one set below.
  const fetching = line.getFetch()
  const webrtcFetch = { close: () => undefined } as never
  viewer.viewer.webrtcFetch = webrtcFetch
  tell({ videoState: 'connected' })
  expect(await fetching).toBe(webrtcFetch)
  line.close()
})

test('a line that has begun without a microphone is replaced by one with it, on which the user presses again', async () => {
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  line.open()
  tell({ videoState: 'connected' })
  const check = vi.spyOn(NativeModules['PermissionsModule'], 'check').mockResolvedValue('granted')
  await line.talk() // there is none
  expect(viewer.startView).toHaveBeenCalledTimes(1)
  // Now the permission is missing but the user grants it when asked, so a second connection is
  // expected.
  check.mockResolvedValue('denied')
  vi.spyOn(PermissionUtils, 'checkPermissions').mockResolvedValue(true)
  await line.talk()
  expect(viewer.startView).toHaveBeenCalledTimes(2)
  microphone.mockReturnValue(true)
  tell({ videoState: 'connected' })
  await Promise.resolve()
  // The new connection must not start talking by itself.
  expect(line.isTalking).toBe(false)
  await line.talk()
  expect(line.isTalking).toBe(true)
  line.close()
})

test('the live sound rests while another page lies on it, and comes back with its own', async () => {
  const hears = vi.spyOn(viewer, 'setRemoteAudioTracksEnabled')
  const says = vi.spyOn(viewer, 'sendMessage')
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!, { hasWords: true })
  line.open()
  tell({ videoState: 'connected' })
  line.listen()
  // The user's wish, the phone's muting and the message to the camera: covering the page changes
  // the last two, never the wish.
  const last = () => [line.isListening, hears.mock.lastCall?.[0], says.mock.lastCall?.[0]]
  expect(last()).toEqual([true, true, 'AudioOnReq'])
  line.onCovered()
  expect(last()).toEqual([true, false, 'AudioOffReq'])
  tell({ remoteStream: {} as never, videoState: 'connected' }) // a new connection while the page is covered
  await Promise.resolve()
  expect(last()).toEqual([true, false, 'AudioOffReq'])
  line.onSeen()
  expect(last()).toEqual([true, true, 'AudioOnReq'])
  line.close()
})

test('a line that was lost while another page covered it comes back with its own page', () => {
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  line.open()
  tell({ videoState: 'connected' })
  line.onCovered()
  tell({ videoState: 'failed' })
  line.onSeen()
  // One start comes from `open`, the other from `onSeen`; nothing has been reported since, hence
  // 'waiting'.
  expect([line.phase, vi.mocked(viewer.startView).mock.calls.length]).toEqual(['waiting', 2])
  line.close()
})
