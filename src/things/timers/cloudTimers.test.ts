/*
 * Checks what the cloud timer functions put into their requests, by replacing `fetch` and reading
 * its last call.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { setHttpContext } from '../../connectivity/http/context'
import { getCloudTimerList, postCloudTimerList, setCloudTimerEnable } from './cloudTimers'

afterEach(() => void vi.unstubAllGlobals())

it('sends the given fields, and no others', async () => {
  // Builds a new response for each call, as a response's body can be read only once.
  const server = vi.fn(async (_url: string, _options: { method: string; body?: string }) => new Response('{"error":0}'))
  vi.stubGlobal('fetch', server)
  setHttpContext({ isNetConnected: true, at: 'current', uniqueId: '', config: getHostConfig('eu') })
  const getBody = () => JSON.parse(server.mock.lastCall![1].body!) as object

  await getCloudTimerList('a1', 'auto')
  // The query may hold further common fields, so only these are compared. The bodies below have to
  // match exactly, which is what catches a surplus field.
  expect(Object.fromEntries(new URL(server.mock.lastCall![0]).searchParams)).toMatchObject({
    deviceid: 'a1',
    feature: 'auto',
    os: expect.anything(),
  })
  await postCloudTimerList({ deviceid: 'a1', spanInfo: { timers: [] } })
  expect(getBody()).toEqual({ deviceid: 'a1', spanInfo: { timers: [] } })
  await setCloudTimerEnable({ deviceid: 'a1', feature: 'auto', tid: '', enable: true })
  expect(getBody()).toEqual({ deviceid: 'a1', feature: 'auto', enable: true })
})
