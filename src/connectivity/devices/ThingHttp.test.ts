/*
 * Runs `ThingHttp` against a stubbed global `fetch`, so that splitting, filtering and the time
 * limit are checked without a network.
 */
import { expect, test, vi } from 'vitest'
import { ThingHttp } from './ThingHttp'

test('devices are requested in groups of ten, the most that the cloud answers; empty records are left out', async () => {
  const asked: number[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: { body: string }) => {
    const { thingList } = JSON.parse(body)
    asked.push(thingList.length)
    return new Response(JSON.stringify({ error: 0, data: { thingList: [null, ...thingList] } }))
  })
  const thingList = Array.from({ length: 23 }, (_, index) => ({ id: String(index), itemData: {} }))
  expect(await ThingHttp.getSingleThing({ thingList })).toEqual({ thingList })
  // The slices start at 0, 10 and 20, which leaves 3 for the last.
  expect(asked).toEqual([10, 10, 3])
  vi.unstubAllGlobals()
})

test('a command to a group fails after ten seconds without an answer', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => new Promise(() => undefined))
  const sent = ThingHttp.updataDeviceStatus({ type: 2, id: 'group', params: { switch: 'on' } }).catch(() => 'failed')
  await vi.advanceTimersByTimeAsync(10_000)
  // `waits` wins the race unless `sent` has already settled, so a missing time limit fails the
  // test instead of hanging it.
  expect(await Promise.race([sent, 'waits'])).toBe('failed')
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
