import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { TimePlan } from '../../../native/cameras'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { readCardContent } from '../records/cardContent'
import { checkoutSDCard } from '../shared/checkoutSDCard'
import templates from '../templates'
import { getZoneOffset, writeZone } from './cameraZone'
import { formatCard } from './formatCard'
import { LocalRecording } from './LocalRecording'
import { StorageCard } from './StorageCard'
import { findFault, getStreamAddress, switchStream, writeStream } from './rtsp'
import { mergeTimes, replacePlan } from './timePlan'
import { mergeWeeks, readWeek, type WeekPlan, writeWeek } from './weekPlan'

const { CustomCameraModule } = NativeModules
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  NativeModules['CustomCameraModule'] = CustomCameraModule
})
/** Replaces the phone's camera module by one whose camera is linked and gives only these answers. */
function simulateCamera(answers: Record<string, (...args: any[]) => unknown>) {
  answers = { checkIsP2PConnect: () => '2', ...answers }
  const module = Object.fromEntries(
    Object.entries(answers).map(([name, work]) => [name, vi.fn(async (...args: unknown[]) => work(...args))]),
  )
  NativeModules['CustomCameraModule'] = module
  return module
}

/** One day of a camera's week plan, a digit for each quarter hour: 1 from `from` up to `to`, and from `from2` up to `to2`. */
const writeDay = (from: number, to: number, from2 = 0, to2 = 0) =>
  Array.from({ length: 97 }, (_, place) =>
    Number((place >= from && place < to) || (place >= from2 && place < to2)),
  ).join('')
const none = '0'.repeat(96)

test('a week plan is written in the camera’s format', () => {
  const write = (days: number[], start: number, end: number) =>
    writeWeek({ days, start, end }).map(({ weekPlan }) => weekPlan)
  expect(write([1, 3], 0, 96)).toEqual([1, 0, 1, 0, 0, 0, 0].map((isOn) => (isOn ? '1' : '0').repeat(96 + isOn)))
  expect(write([1], 88, 24).slice(0, 3)).toEqual([writeDay(88, 97), writeDay(0, 24), writeDay(0, 0)])
  expect(write([6, 7], 88, 24)[0]).toBe(writeDay(0, 24))
})

test.each([
  ['one night', [1], 88, 24],
  ['nights of a run', [2, 3, 4], 88, 24],
  ['over the end of the week', [6, 7], 88, 24],
  ['with a break of a quarter hour', [1, 2, 3, 4, 5, 6, 7], 30, 29],
  ['all day on four days', [1, 2, 4, 6], 0, 96],
  ['by day', [1, 2, 3, 4, 5, 6, 7], 32, 72],
  ['until midnight', [7], 88, 0],
])('a plan is read as it was written: %s', (_, days, start, end) => {
  const reported = writeWeek({ days, start, end }).map((day, index) => ({ index, ...day }))
  expect(readWeek(reported.reverse())).toEqual({ days, start, end })
})

test('a plan with different hours on some days keeps them until the user chooses others', () => {
  const texts = [none, writeDay(32, 36, 72, 80), none, writeDay(4, 8), none, none, none]
  const opened = readWeek([null!, ...texts.map((weekPlan, index) => ({ index, weekPlan }))])!
  expect(opened).toMatchObject({ days: [2, 4], start: 32, end: 80 })
  const write = (now: WeekPlan) => writeWeek(mergeWeeks(opened, now, opened)).map(({ weekPlan }) => weekPlan)
  const shown = writeDay(32, 80)
  expect(write({ ...opened, days: [2, 6] })).toEqual([none, texts[1], none, none, none, shown, none])
  expect(write({ ...opened, end: 76 })[3]).toBe(writeDay(32, 76))
})

test('a plan that another phone has saved stays, unless the user has changed the plan too', async () => {
  const opened = { days: [2], start: 0, end: 96 }
  const fresh = { days: [2], start: 88, end: 24 }
  expect(mergeWeeks(opened, { ...opened, days: [2, 3] }, fresh)).toEqual({ ...opened, days: [2, 3] })
  expect(mergeWeeks(opened, opened, fresh)).toEqual(fresh)
  expect(mergeWeeks(undefined, opened, fresh)).toEqual(opened) // there was none when the page opened
  const days = { days: [2, 3], start: 32, end: 72 }
  expect(mergeWeeks(days, { ...days, start: 40 }, undefined)).toEqual({ ...days, start: 40 }) // it has lost its plan
  const [night, later] = [
    { days: [2], start: 88, end: 24 },
    { days: [2], start: 80, end: 24 },
  ]
  expect(mergeWeeks(night, { ...night, end: 32 }, later)).toEqual({ ...night, end: 32 })
  const times = (starthour: number, endhour: number) => ({ starthour, startminute: 0, endhour, endminute: 0 })
  expect(mergeTimes(times(22, 6), times(22, 8), times(20, 6))).toEqual(times(22, 8))
  expect(mergeTimes(times(22, 24), times(22, 0), times(20, 6))).toEqual(times(20, 6)) // both are midnight

  const stream = { isAutomatic: true, ipAddress: '1.2.3.4', password: 'old' }
  const { setRTSPInfo, setRTSPUserPwd } = simulateCamera({
    getRTSPInfo: () => ({ ipAddress: '1.2.3.9', dhcpFlag: 0, rtspEnable: 1 }),
    getRTSPUserPwd: () => ({ newPwd: 'old' }),
    getVideoPixel: () => ({}),
    setRTSPInfo: () => '0',
    setRTSPUserPwd: () => '0',
  })
  expect(await writeStream('CAM', stream, stream)).toMatchObject({ ipAddress: '1.2.3.9', password: 'old' })
  expect(setRTSPInfo).not.toHaveBeenCalled()
  await writeStream('CAM', stream, { ...stream, password: 'new' })
  expect(setRTSPUserPwd).toHaveBeenCalledExactlyOnceWith('CAM', 'new')
  expect(setRTSPInfo!.mock.lastCall![1]).toMatchObject({ ipAddress: '1.2.3.9', dhcpFlag: 0, user2Pwd: 'new' })
})

test('when the camera refuses a plan, the old one is restored', async () => {
  const old: TimePlan = { index: 1, starthour: 0, startminute: 0, endhour: 24, endminute: 0 }
  let plans = [old]
  let loses: string | undefined
  const lose = (name: string) => (loses === name ? Promise.reject(new Error('timeout')) : '0')
  const { setTimerPlan, deleteTimerPlan } = simulateCamera({
    getTimerPlan: () => plans,
    deleteTimerPlan() {
      plans = []
      return lose('delete')
    },
    setTimerPlan(_, plan: TimePlan) {
      if (plan.starthour === 22 && !loses) return '3'
      plans = [plan]
      return lose('set')
    },
  })
  const next = { starthour: 22, startminute: 0, endhour: 6, endminute: 0 }
  await expect(replacePlan('CAM', () => next)).rejects.toThrow('refused')
  expect(deleteTimerPlan).toHaveBeenCalledWith('CAM', { ...old, endhour: 0 })
  expect([setTimerPlan!.mock.lastCall, plans]).toEqual([['CAM', old], [old]])

  // done, but its answer is lost
  loses = 'delete'
  await expect(replacePlan('CAM', () => next)).rejects.toThrow('timeout')
  expect(plans).toEqual([old])
  loses = 'set'
  await replacePlan('CAM', () => next)
  expect(plans).toEqual([{ index: 1, ...next }])

  // silent from now on: whether the plan is gone isn't known, so none is written
  plans = [old]
  const silence = new Error('silent')
  let isRead = false
  const silent = simulateCamera({
    getTimerPlan: () => (isRead ? Promise.reject(silence) : ((isRead = true), plans)),
    deleteTimerPlan: () => Promise.reject(silence),
    setTimerPlan: () => '0',
  })
  await expect(replacePlan('CAM', () => next)).rejects.toThrow('silent')
  expect(silent['setTimerPlan']).not.toHaveBeenCalled()

  const { setTimerPlan: unsent } = simulateCamera({
    getTimerPlan: () => Promise.reject(new Error()),
    setTimerPlan: () => 0,
  })
  await expect(replacePlan('CAM', () => next)).rejects.toThrow()
  expect(unsent).not.toHaveBeenCalled()
})

test('settings of a stream are checked, and the other fields of its record stay', async () => {
  const fine = { isAutomatic: false, ipAddress: '192.168.1.20', password: 'a b#é' }
  expect(findFault(fine)).toBeUndefined()
  expect(getStreamAddress(fine)).toBe('rtsp://rtsp:a%20b%23%C3%A9@192.168.1.20:554/av_stream/ch0')
  const faults = [
    { ...fine, password: '' },
    { ...fine, password: '密码' },
    { ...fine, password: 'x'.repeat(33) },
    { ...fine, ipAddress: '192.168.1.300' },
  ]
  expect(faults.map(findFault)).toEqual([
    'password_not',
    'IOT_CAMERA_RTSP_USER2_PWD_ERROR',
    'IOT_CAMERA_RTSP_USER2_PWD_LEN_ERROR',
    'IOT_CAMERA_RTSP_IP_ADDRESS_ERROR',
  ])
  const { setRTSPInfo } = simulateCamera({
    getRTSPInfo: () => ({ ipAddress: '1.2.3.4', dhcpFlag: 1, rtspEnable: 0, mask: '255.255.255.0' }),
    getRTSPUserPwd: () => Promise.reject(new Error('busy')),
    getVideoPixel: (_, stream) => ({ VideoWidth: stream ? 640 : 1920 }),
    setRTSPInfo: () => '0',
  })
  await switchStream('CAM', true)
  expect(setRTSPInfo).toHaveBeenCalledWith('CAM', {
    ipAddress: '1.2.3.4',
    dhcpFlag: 1,
    rtspEnable: true,
    mask: '255.255.255.0',
    VideoWidth: 1920,
  })
})

test('time zones are written like “UTC 5:30”', () => {
  expect([writeZone(8, 0), writeZone(5, 30), writeZone(-3, '0'), writeZone(1, '')]).toEqual([
    'UTC 8',
    'UTC 5:30',
    'UTC -3:0',
    'UTC 1',
  ])
  const read = (timeZoneHour: string | number, timeZoneMinu: string | number) =>
    getZoneOffset({ timeZoneHour, timeZoneMinu })
  expect([read(5, '30'), read('-3', 30), read(8, ''), read('-0', 30)]).toEqual([5.5, -3.5, 8, -0.5])
})

test('the state of a card that is being formatted is asked for until it is ready, for half a minute at most', async () => {
  const thing = aHome(templates, { uiid: 87 }).things[0]!
  let left = 3
  const { getDeviceInfo } = simulateCamera({
    getDeviceInfo: () => ({ state: left-- > 0 ? 4 : 0, total: 30_000, free: 20_000 }),
    makeDiskFormat: () => '0',
  })
  const onCard = vi.fn()
  const storage = new StorageCard({ did: 'CAM', getThing: () => thing, onCard })
  void storage.refresh()
  await vi.waitFor(() => expect(storage.lack).toBe('formatting'))
  const isReady = storage.format()
  await vi.advanceTimersByTimeAsync(6000)
  expect([await isReady, storage.isUsable, getDeviceInfo!.mock.calls.length]).toEqual([true, true, 5])

  left = 99
  getDeviceInfo!.mockClear()
  const isEverReady = storage.format()
  await vi.advanceTimersByTimeAsync(60_000)
  expect([await isEverReady, storage.lack, getDeviceInfo!.mock.calls.length]).toEqual([false, 'formatting', 12])
  expect(onCard.mock.lastCall![0]).toMatchObject({ state: 4 })
})

test('“Record on the camera” is on only if the camera says so', async () => {
  const thing = aHome(templates, { uiid: 87 }).things[0]!
  const { getLocalRecordStatus, setLocalRecordStatus } = simulateCamera({
    getLocalRecordStatus: () => '0',
    getDeviceInfo: () => ({ state: 0, total: 30_000, free: 20_000 }),
    setLocalRecordStatus: () => '3',
  })
  const storage = new StorageCard({ did: 'CAM', getThing: () => thing })
  const recording = new LocalRecording('CAM', storage)
  await Promise.all([storage.refresh(), recording.refresh()])
  expect(await recording.record(true)).toBe(false)
  expect([recording.isRecord, setLocalRecordStatus!.mock.calls.length]).toEqual([false, 1])
  setLocalRecordStatus!.mockRejectedValueOnce(new Error('timeout'))
  getLocalRecordStatus!.mockResolvedValueOnce('1') // only its answer is lost
  expect([await recording.record(true), recording.isRecord]).toEqual([true, true])

  let tell = (_: string) => {}
  getLocalRecordStatus!.mockReturnValueOnce(new Promise((done) => (tell = done)))
  const asking = recording.refresh()
  setLocalRecordStatus!.mockResolvedValueOnce('0')
  await recording.record(false)
  tell('1') // as it was before
  await asking
  expect(recording.isRecord).toBe(false)

  runInAction(() => (storage.card = checkoutSDCard({ state: 3 }, thing)))
  expect([await recording.record(true), setLocalRecordStatus!.mock.calls.length]).toEqual([false, 3])
})

test('the page says at once that an offline camera doesn’t answer', async () => {
  const partnerDevice = { ezVedioSerial: 'CAM', p2pPasswd: 'secret' }
  const { things } = aHome(templates, { uiid: 87, online: false, params: { partnerDevice } })
  ThingsStore.thingsList = things
  const { getDeviceInfo } = simulateCamera({ checkIsP2PConnect: () => '0', getDeviceInfo: () => new Promise(() => {}) })
  const storage = new StorageCard({ did: 'CAM', getThing: () => things[0]! })
  await storage.refresh()
  expect([storage.isSilent, getDeviceInfo!.mock.calls.length]).toEqual([true, 0])
})

const clips = [{ utcTime: 1, buffer: 'a', event: 1 }]
test.each([
  [{ state: 4, total: 0 }, '1', clips, 'formatting', 0],
  [{ state: '1', total: 9000 }, '1', clips, 'none', 0],
  [{ state: 0, total: '0' }, '1', clips, 'none', 0],
  [{ state: 3, total: 9000 }, '1', clips, 'faulty', 1],
  [{ state: 0, total: 9000 }, '0', clips, 'notRecording', 1],
  [{ state: 0, total: 9000 }, '1', [], undefined, 0],
])('the list of a card that reports %j, recording %s', async (report, isRecording, list, lack, count) => {
  const partnerDevice = { ezVedioSerial: 'CAM', p2pPasswd: 'secret' }
  ThingsStore.thingsList = aHome(templates, { uiid: 87, params: { partnerDevice } }).things
  simulateCamera({ getDeviceInfo: () => report, getLocalRecordStatus: () => isRecording, getRecordList: () => list })
  const content = await readCardContent('CAM')
  expect([content.lack, content.records.length]).toEqual([lack, count])
})

test('a change counts as done if only the camera’s answer was lost', async () => {
  const lost = () => Promise.reject(new Error('timeout'))
  const thing = aHome(templates, { uiid: 87 }).things[0]!
  const camera = { password: 'old', isOn: 0, state: 0, records: ['a clip'] }
  simulateCamera({
    getRTSPInfo: () => ({ ipAddress: '1.2.3.4', dhcpFlag: 1, rtspEnable: camera.isOn }),
    getRTSPUserPwd: () => ({ newPwd: camera.password }),
    getVideoPixel: () => ({}),
    setRTSPUserPwd(_, password: string) {
      camera.password = password
      return lost()
    },
    setRTSPInfo(_, { rtspEnable }: { rtspEnable: boolean }) {
      camera.isOn = Number(rtspEnable)
      return lost()
    },
    makeDiskFormat: lost,
    getDeviceInfo: () => ({ state: camera.state, total: 30_000, free: 30_000 }),
    getRecordList: () => camera.records,
  })
  const stream = { isAutomatic: true, ipAddress: '1.2.3.4', password: 'old' }
  expect(await writeStream('CAM', stream, { ...stream, password: 'new' })).toMatchObject({ password: 'new' })
  await switchStream('CAM', true)

  expect(await formatCard('CAM', thing)).toBe(false)
  camera.state = 4
  expect(await formatCard('CAM', thing)).toBe(true)
  Object.assign(camera, { state: 3, records: [] })
  expect(await formatCard('CAM', thing)).toBe(false)
  camera.state = 0 // it is ready already
  expect(await formatCard('CAM', thing)).toBe(true)
})
