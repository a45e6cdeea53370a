/*
 * Checks `Fetch` and `FetchSSL` against a stubbed global `fetch`, whose answers each test sets
 * through `server`. The connection state comes from the shared HTTP context, which is set to
 * connected again before each test. Fake timers also control `Date`, so time limits can be tested
 * to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { setHttpContext } from './context'
import { Fetch, type FetchOptions, FetchSSL } from './Fetch'

const setConnected = (isNetConnected: boolean) =>
  setHttpContext({ isNetConnected, at: '', uniqueId: '', config: getHostConfig('') })
/**
 * The body of a `Response` can be read only once, so each successful request needs a new one.
 */
const reply = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status })
const server = vi.fn<typeof fetch>()

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal(
    'fetch',
    server.mockReset().mockImplementation(async () => reply({ error: 0 })),
  )
  setConnected(true)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('while the phone is offline, requests fail after a moment without being sent, unless forced', async () => {
  setConnected(false)
  const failed = vi.fn()
  // The wished repeats don't matter here: the offline check comes before the first attempt and
  // rejects after 50 ms.
  void Fetch('https://cloud/a', {}, undefined, false, { tryTime: 3 }).catch(failed)
  await vi.advanceTimersByTimeAsync(49)
  expect(failed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(failed).toHaveBeenCalledWith(expect.objectContaining({ error: 4001 }))
  expect(server).not.toHaveBeenCalled()
  expect(await Fetch('https://cloud/a', {}, undefined, true)).toEqual({ error: 0 })
})

test('requests time out if the server doesn’t answer or the body never ends', async () => {
  const silent = () => new Promise<Response>(() => {})
  // The headers arrive at once, but the stream never closes, so reading the JSON hangs. This shows
  // that the time limit covers the body, too.
  const endless = async () => new Response(new ReadableStream())
  for (const answer of [silent, endless]) {
    server.mockImplementation(answer)
    const failed = vi.fn()
    void Fetch('https://cloud/a').catch(failed)
    await vi.advanceTimersByTimeAsync(29_999)
    expect(failed).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1)
    expect(failed).toHaveBeenCalledWith(expect.objectContaining({ error: 4000 }))
    expect(server.mock.lastCall?.[1]?.signal?.aborted).toBe(true)
  }
})

test('an answer that has lain in a sleeping phone is too late', async () => {
  server.mockImplementation(async () => {
    // Setting the clock fires no timer. So the request's own timeout stays silent, and only the
    // comparison of `Date.now()` with the deadline finds the answer an hour late.
    vi.setSystemTime(Date.now() + 3_600_000) // its timers stand still meanwhile
    return reply({ error: 0 })
  })
  await expect(Fetch('https://cloud/a')).rejects.toMatchObject({ error: 4000 })
})

test.each<[name: string, options: FetchOptions, url: string, body?: string]>([
  ['GET', { params: { a: 'x y', b: 1 } }, 'https://cloud/a?a=x%20y&b=1'],
  ['GET without params', { method: 'GET', params: {} }, 'https://cloud/a'],
  ['DELETE', { method: 'DELETE', params: { id: '&' } }, 'https://cloud/a?id=%26'],
  ['POST', { method: 'POST', params: { a: 1 }, body: 'old' }, 'https://cloud/a', '{"a":1}'],
  ['a method in small letters', { method: 'get', params: { a: 1 } }, 'https://cloud/a', '{"a":1}'],
  ['a ready body', { method: 'POST', body: 'text' }, 'https://cloud/a', 'text'],
])('%s puts its parameters where they belong', async (_, options, url, body) => {
  await Fetch('https://cloud/a', options)
  expect(server).toHaveBeenCalledWith(url, expect.objectContaining(body ? { body } : {}))
  // The params are removed from the caller's own object once they are in the body, so `fetch`
  // doesn't get them twice.
  if (body) expect(options).not.toHaveProperty('params')
})

test('a failed request is repeated as often as wanted, then rejects with the last failure', async () => {
  const answers = [500, 500, 500, 503].map((status) => reply({}, status))
  // The mock records a call before it runs this function, so the first call reads index 0. Three
  // repeats make four calls, and the rejection is the very `Response` with status 503.
  server.mockImplementation(async () => answers[server.mock.calls.length - 1]!)
  await expect(Fetch('https://cloud/a', {}, undefined, false, { tryTime: 3 })).rejects.toBe(answers[3])
  expect(server).toHaveBeenCalledTimes(4)

  server
    .mockReset()
    .mockResolvedValueOnce(new Response('no JSON'))
    .mockResolvedValueOnce(reply({ error: 0 }))
  expect(await Fetch('https://cloud/a', {}, undefined, false, { tryTime: 1 })).toEqual({ error: 0 })
})

test('status 304 is a failure unless the raw response is wanted', async () => {
  // A `Response` with status 304 may not have a body, so `reply` can't make one.
  server.mockImplementation(async () => new Response(null, { status: 304 }))
  await expect(Fetch('https://cloud/a')).rejects.toHaveProperty('status', 304)
  expect((await Fetch<Response>('https://cloud/a', {}, undefined, false, { withOutJson: true })).status).toBe(304)
})

test('the client with pinned certificates parses JSON, and rejects without a status', async () => {
  vi.useRealTimers()
  expect(await FetchSSL('https://cloud/a', { method: 'POST', params: {} })).toEqual({ error: 0 })
  server.mockImplementation(async () => reply({}, 500))
  // `sslFetch` rejects with -1 before there is a reply, so callers can't read a status from the
  // failure.
  await expect(FetchSSL('https://cloud/a')).rejects.toBe(-1)
})
