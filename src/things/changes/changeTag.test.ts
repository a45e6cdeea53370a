/*
 * Checks which tag writes `writeTags` lets through and by which of two requests they leave. Each
 * row gives a device, its tags and the expected error; the requests are spied on, so nothing is
 * sent.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { getUserEnding } from '../model/DeviceTags'
import { knownDevices } from '../model/knownDevices'
import { writeTags } from './changeTag'

const { find } = knownDevices
afterEach(() => {
  vi.restoreAllMocks()
  // Assigned directly and not spied on, so `restoreAllMocks` doesn't bring it back.
  knownDevices.find = find
})

// One tag that isn't allowed refuses the whole write.
it.each([
  ['own', { rate: 1 }, 0],
  ['own', { channelSplit: {} }, 0],
  ['lent', { rate: 1 }, 406],
  ['lent', { mdnsTags: {}, aNewTag: 1 }, 406],
  ['lent', { mdnsTags: {}, [`rgbColors_${getUserEnding()}`]: [] }, 0],
])('of an %s device, the user writes %o: error %i', async (id, tags, error) => {
  knownDevices.find = (deviceid) => (deviceid === 'lent' ? { sharedBy: {} } : {}) as never
  const forFamily = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  const forUser = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValue({ error: 0 })
  expect(await writeTags({ [id]: tags })).toEqual({ error })
  const isPrivate = 'channelSplit' in tags
  expect([forFamily, forUser].map(({ mock }) => mock.calls.length)).toEqual(
    error ? [0, 0] : [Number(!isPrivate), Number(isPrivate)],
  )
})
