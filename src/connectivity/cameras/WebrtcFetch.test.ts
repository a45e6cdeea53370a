/*
 * Checks how camera requests are numbered, paired with answers and ended, using a fake data
 * channel that records what is sent and a real parser that is fed the replies. The request counter
 * is shared by all tests, so they compare or reuse numbers rather than expect fixed ones.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { emitNative } from '../../native/standIns/emit'
import { WebrtcFetch } from './WebrtcFetch'
import { WebrtcParser } from './WebrtcParser'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function openConnection() {
  const sent: Record<string, any>[] = []
  const parser = new WebrtcParser()
  const fetch = new WebrtcFetch({ send: (text: unknown) => void sent.push(JSON.parse(String(text))) }, parser)
  const answer = (request: object | undefined, fields: object) =>
    parser.onmessage({ data: JSON.stringify({ ...request, ...fields }) })
  return { fetch, sent, answer }
}

test('request numbers are unique across cameras, and each request gets its own answer', async () => {
  const [one, other] = [openConnection(), openConnection()]
  // Each call sends its request before it first waits, so `sent` is already filled when it is read
  // below.
  const list = one.fetch.fetchMotionRecord({ from: 5000, num: 20 })
  const deleted = other.fetch.deleteMotionEvent(7)
  const [first, second] = [one.sent[0]!, other.sent[0]!]
  expect(Number(second['requestid'])).toBe(Number(first['requestid']) + 1)
  // `slice(1)` drops the request number, which must be the first field; the numeric arguments must
  // arrive as texts.
  expect(Object.entries(first).slice(1)).toEqual([
    ['command', 'FETCH_RECORD'],
    ['fromNowBefore', '5000'],
    ['num', '20'],
  ])
  expect(second).toMatchObject({ command: 'DELETE_EVENT', motion_event_id: 7 })
  other.answer({ requestid: second['requestid'] }, { error: '0' })
  const event = { id: 1, start: '1000', end: 2000, imageId: 'a', videoUrl: '' }
  // Only the first of the three entries survives, with '1000' turned into 1000; the one with a
  // path as its start and the null are dropped.
  one.answer({ requestid: first['requestid'] }, { list: [event, { ...event, start: '../../x' }, null] })
  expect(await deleted).toMatchObject({ error: '0' })
  expect(await list).toEqual([{ ...event, start: 1000 }]) // paths are made of these times
})

test('a request without an answer ends after 10 s, or when the connection closes', async () => {
  const { fetch, sent, answer } = openConnection()
  const [list, motion] = [fetch.fetchPlayMotionRecord({ from: 0, last: 1, num: 2 }), fetch.checkMotionDetect()]
  await vi.advanceTimersByTimeAsync(10_000)
  expect([await list, await motion]).toEqual([0, '-1'])
  answer({ requestid: sent[0]!['requestid'] }, { list: [] }) // too late: ignored
  const marks = fetch.fetchIPCVideoMark({ startAt: 0, endAt: 1 })
  fetch.close()
  expect(await marks).toBe(0)
})

test('a file transfer doesn’t time out while data keeps coming', async () => {
  const before = NativeModules['WebRTCModule']
  // This transfer never settles, so only the stall timer or `close` can end it.
  NativeModules['WebRTCModule'] = { awaitFetch: () => new Promise(() => undefined) }
  const { fetch, sent } = openConnection()
  const ends: string[] = []
  const note = (name: string) => (error: Error) => void ends.push(`${name} ${error.message}`)
  void fetch.fetchVideo(3, '/documents/clip').catch(note('video'))
  void fetch.fetchImage('a', '/documents/picture').catch(note('picture'))
  // The picture pauses 200 ms before its request, so only the video's has been sent.
  expect(sent.map(({ command }) => command)).toEqual(['FETCH_VIDEO'])
  await vi.advanceTimersByTimeAsync(9000)
  expect(sent[1]).toMatchObject({ command: 'FETCH_IMAGE', imageid: 'a' })
  // At 9 s this moves the video's limit to 19 s; the picture, requested at 0.2 s, still ends at
  // 10.2 s, so by 14 s it alone has failed.
  emitNative('onFetchProgress', { requestid: sent[0]!['requestid'] })
  await vi.advanceTimersByTimeAsync(5000)
  expect(ends).toEqual(['picture timeout'])
  fetch.close()
  await vi.advanceTimersByTimeAsync(0)
  expect(ends).toEqual(['picture timeout', 'video closed'])
  NativeModules['WebRTCModule'] = before
})
