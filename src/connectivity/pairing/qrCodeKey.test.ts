/*
 * Checks how often the key request is sent when the server keeps failing, and how two polling
 * answers are compared.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { setHttpContext } from '../http/context'
import { getPollingDiff, getQrCodeKey } from './qrCodeKey'

afterEach(() => vi.unstubAllGlobals())

test('the key for a QR code is requested four times at most', async () => {
  const send = vi.fn().mockResolvedValue({ status: 500 })
  vi.stubGlobal('fetch', send)
  setHttpContext({ isNetConnected: true, at: '', uniqueId: '', config: getHostConfig('') })
  await expect(getQrCodeKey({ region: 'eu' })).rejects.toMatchObject({ status: 500 })
  // One first attempt and three retries.
  expect(send).toHaveBeenCalledTimes(4)
})

test('new devices are distinguished from changed ones', () => {
  const [a, b] = [
    { deviceid: 'a', result: 1 },
    { deviceid: 'b', result: 0 },
  ]
  // The result of a went from 0 to 1, and b wasn't there before; gone is missing from the new
  // answer and isn't reported.
  expect(
    getPollingDiff(
      [a, b],
      [
        { deviceid: 'a', result: 0 },
        { deviceid: 'gone', result: 1 },
      ],
    ),
  ).toEqual([
    { flag: 'update', ele: a },
    { flag: 'add', ele: b },
  ])
  // Devices are matched by deviceid, so another order is no change.
  expect(getPollingDiff([a, b], [b, a])).toEqual([])
})
