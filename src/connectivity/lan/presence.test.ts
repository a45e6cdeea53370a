/*
 * Runs the presence watcher on observable stand-alone devices, with the native request, the mDNS
 * lookup and the cloud state mocked and the clock faked. The flag hasPower decides whether a
 * request is answered or fails with the unreached code, and so whether a device keeps its mdns
 * mark. Each test fills lanWorld.getThings before it calls watchPresence, and leaves the returned
 * stop function in end for afterEach.
 */
import { observable, runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as lan from '../../native/lan'
import type { Device } from '../device'
import { WsManager } from '../socket/WsManager'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'
import { watchPresence, onlyIfHere } from './presence'

/**
 * Has to be observable, as the reaction in watchPresence runs again when online or mdns changes.
 */
const createDevice = (deviceid: string, params: object = {}) =>
  observable({ deviceid, devicekey: 'k', params, template: {}, mdns: true, online: true }) as unknown as Device
const setFields = (thing: Device, fields: Partial<Device>) => runInAction(() => Object.assign(thing, fields))
const txt = { type: 'plug', seq: 1 }
let hasPower = false
let end = () => undefined as void

beforeEach(() => {
  vi.useFakeTimers()
  hasPower = false
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  vi.spyOn(lan, 'requestDevice').mockImplementation(async () => {
    if (hasPower) return { status: 404, body: '' } // any answer shows that the device is there
    throw Object.assign(new Error('no answer'), { code: lan.unreached })
  })
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockImplementation((name) => ({
    name,
    fullName: '',
    addresses: ['192.168.1.2'],
    port: 1,
    txt,
  }))
})
afterEach(() => {
  // Stops the watcher while the fake clock that holds its interval is still in place.
  end()
  // This was assigned and not spied on, so restoreAllMocks wouldn't reset it.
  lanWorld.getThings = () => []
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('a device that the cloud has lost is checked on the local network, and an old record doesn’t make it reachable again', async () => {
  const [lamp, other] = [createDevice('lamp'), createDevice('other')]
  lanWorld.getThings = () => [lamp, other]
  end = watchPresence()
  setFields(lamp, { online: false })
  await vi.advanceTimersByTimeAsync(0)
  expect([lamp.mdns, other.mdns]).toEqual([false, true])

  const tell = vi.fn()
  const take = onlyIfHere(tell)
  take('update', { ...txt, params: {} }, 'plug_lamp')
  await vi.advanceTimersByTimeAsync(0)
  expect(tell).not.toHaveBeenCalled()
  hasPower = true
  take('update', { ...txt, params: {} }, 'plug_lamp')
  await vi.advanceTimersByTimeAsync(0)
  expect(tell).toHaveBeenCalledOnce()
  hasPower = false
  // Its mdns is still true, so the event is passed on at once, without a request: the count is 2
  // before any timer advances.
  take('update', txt, 'plug_other') // the cloud knows that it is there
  expect(tell).toHaveBeenCalledTimes(2)
})

test('while the cloud isn’t connected, hubs are checked regularly, other devices aren’t', async () => {
  const [hub, sensor, lamp] = [createDevice('hub'), createDevice('sensor', { parentid: 'hub' }), createDevice('lamp')]
  lanWorld.getThings = () => [hub, sensor, lamp]
  end = watchPresence()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(hub.mdns).toBe(true)
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(false)
  // The checks come every 15 s. The one at 15 s skipped the hub, which was online with the cloud
  // ready; the one at 30 s asks it and gets no answer.
  await vi.advanceTimersByTimeAsync(20_000)
  expect([hub.mdns, lamp.mdns]).toEqual([false, true])
})
