/*
 * Checks the store of a call, the list of calls and the format of durations without a real
 * connection. `startCall` replaces two methods of the viewer and returns `report`, with which a
 * test plays the part of the connection and the tablet, while fake timers skip the waits. `saved`
 * stands in the way of `saveCallRecord` until the last test restores it, so that test has to stay
 * behind those that read `saved`.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { Viewer, type ViewerStatus } from '../webrtc/Viewer'
import { type CallRecord, CallRecordManager } from './CallRecordManager'
import { formatSecs2HMS } from './formatSecs2HMS'
import { VoiceCallState, VoiceCallStore } from './VoiceCallStore'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Starts a call to a tablet. `report` simulates a change of its connection. */
function startCall(thing = { deviceid: 'tablet', uiid: 223, online: true }, viewer = new Viewer('test', {})) {
  // Does nothing until `startView` is called. For an offline tablet that never happens, because
  // the store gives up before it connects.
  let report: (status: ViewerStatus) => void = () => undefined
  // The body has no `await`, so `viewer.viewer` is already set when `start` reads it in its next
  // statement.
  vi.spyOn(viewer, 'startView').mockImplementation(async (_, __, onStatus) => {
    viewer.viewer = { hasNew: true }
    report = onStatus
  })
  const microphone = vi.spyOn(viewer, 'setLocalAudioTracksEnabled').mockReturnValue(true)
  const store = new VoiceCallStore(thing, viewer)
  store.start()
  return { store, viewer, microphone, report: (status: ViewerStatus) => report(status) }
}
const saved = vi.spyOn(CallRecordManager.getInstance(), 'saveCallRecord').mockResolvedValue()
/** The kind under which the last call was listed, such as “OUTGOING”. */
const lastKind = () => saved.mock.lastCall?.[0].recordType

test('the microphone is off until the tablet answers, and a short interruption doesn’t end the call', async () => {
  const { store, microphone, report } = startCall()
  report({ videoState: 'new' })
  report({ videoState: 'connected' })
  // Two presses leave the microphone chosen as on. Neither reaches the viewer, since
  // `updateMicrophone` returns early before the answer.
  store.toggleMicrophone()
  store.toggleMicrophone()
  expect(microphone).not.toHaveBeenCalled()
  report({ message: 'CallAnswered' })
  expect(microphone.mock.lastCall?.[0]).toBe(true)
  report({ videoState: 'disconnected' })
  report({ videoState: 'connected' })
  expect(store.voiceCallState).toBe(VoiceCallState.CALL_ANSWERED)
  await vi.advanceTimersByTimeAsync(125_000) // longer than any wait
  expect([store.failureTips, store.seconds]).toEqual([undefined, 125])
  // The call is saved at the answer and at every tenth second, so the last save before 125 seconds
  // has a duration of 120.
  expect(saved.mock.lastCall?.[0]).toMatchObject({ recordType: 'OUTGOING', callDuration: 120 }) // in case the app ends now
  const before = saved.mock.calls.length
  store.hangUp()
  store.hangUp()
  // The second `hangUp` finds a reason already set and adds no further entry.
  expect(saved).toHaveBeenCalledTimes(before + 1)
  expect(saved.mock.lastCall?.[0]).toMatchObject({ recordType: 'OUTGOING', callDuration: 125, deviceid: 'tablet' })
})

// In the second case the connection is reported at once, which clears the wait of 30 seconds and
// starts the one of 60, so 60 seconds in all are enough.
test.each([
  ['no connection', ['new'], 30_000, 'CALL_UNREACHED', 'OUTGOGING_FAILED'],
  ['no answer', ['new', 'connected'], 60_000, 'CALL_UNANSWERED', 'OUTGOING_NOT_CONNECTED'],
] as const)('a call with %s is listed, too', async (_, states, time, reason, kind) => {
  const { store, report } = startCall()
  for (const videoState of states) report({ videoState })
  await vi.advanceTimersByTimeAsync(time)
  expect([store.failureTips, lastKind()]).toEqual([reason, kind])
})

test('a call that is answered while the app is in the background is muted; the next one isn’t', () => {
  const { store, viewer, microphone, report } = startCall()
  report({ videoState: 'connected' })
  store.setAway(true)
  report({ message: 'CallAnswered' })
  expect(microphone.mock.lastCall?.[0]).toBe(false)
  store.setAway(false)
  expect(microphone.mock.lastCall?.[0]).toBe(true)
  // The same viewer now holds a new connection object, while the first store still keeps its own
  // in `viewing`. Its late hang-up must end only that one.
  startCall(undefined, viewer)
  store.hangUp() // its page closes only now
  expect(viewer.viewer.hasNew).toBe(true)
})

test('the user learns that a tablet is busy or offline, that the phone is, or that the tablet can’t hear them', () => {
  const { store, report } = startCall()
  // `onStatus` looks at the code before the state, so a failed connection with this code is listed
  // as busy and not as unreached.
  report({ videoState: 'failed', code: 4100 })
  expect([store.failureTips, lastKind()]).toEqual(['CALL_BUSY', 'OUTGOING_NOT_CONNECTED'])
  const offline = startCall({ deviceid: 'tablet', uiid: 223, online: false })
  expect([offline.store.failureTips, lastKind()]).toEqual(['DEVICE_OFFLINE_TEXT', 'OUTGOGING_FAILED'])
  const ringing = startCall()
  ringing.report({ videoState: 'connected' })
  // The store checks the network again at the moment of the failure, so it is switched off just
  // for this report and on again before the next call starts.
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  ringing.report({ videoState: 'failed' })
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  expect(ringing.store.failureTips).toBe('not_internet_current')
  const mute = startCall()
  mute.microphone.mockReturnValue(false) // another app uses it
  mute.report({ message: 'CallAnswered' })
  expect(mute.store.isMicrophoneOn).toBe(false)
})

test('the list has the calls of the last week, each once, the newest first', async () => {
  const manager = CallRecordManager.getInstance()
  const week = 604_800_000
  const createCall = (age: number): CallRecord => ({ type: 'OUTGOING', duration: 0, trigTime: Date.now() - age })
  // The limit itself is outside: a call that is one millisecond younger than a week stays, and one
  // that is exactly a week old goes.
  manager.records = [createCall(0), createCall(week - 1), createCall(week)]
  expect(manager.getRecords()).toHaveLength(2)
  saved.mockRestore()
  const call = { recordType: 'OUTGOING', callTimestamp: 1e12 + Date.now(), deviceid: 'tablet' } as const
  // Both saves have the same time and tablet, so the second replaces the first. The two older
  // calls have no id, count as others and follow with their duration of 0.
  for (const callDuration of [0, 42]) await manager.saveCallRecord({ ...call, callDuration })
  expect(manager.getRecords().map(({ duration }) => duration)).toEqual([42, 0, 0])
  const times = ['00:00', '00:09', '00:10', '00:59', '01:00', '59:59', '01:00:00', '100:00:00']
  expect([0, 9, 10, 59, 60, 3599, 3600, 360_000].map(formatSecs2HMS)).toEqual(times)
})
