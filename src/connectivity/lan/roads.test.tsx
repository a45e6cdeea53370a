/*
 * Sends commands through the real roads and the request queue, while the calls below them, HTTP on
 * the local network and Bluetooth, are mocked to time out. The first test reads from the result
 * why a command failed. The second lets the local call succeed and then plays the device's reports
 * through noteState, to see whether the cloud is asked for the state. The roads are registered
 * before each test, as the queue has to find them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Device } from '../device'
import { BLE_ERROR_CODE, BLEManager } from '../bluetooth/BLEManager'
import { bleRoad } from '../bluetooth/bleRoad'
import { matterRoad } from '../matter/matterRoad'
import { noteState } from '../operator/awaitedCommands'
import { operatorWorld } from '../operator/operatorWorld'
import { RequestQueueOperator } from '../operator/RequestQueueOperator'
import { addRoad } from '../operator/road'
import { WsManager } from '../socket/WsManager'
import { DeviceLanHttp } from './LanHttpClient'
import { lanRoad } from './lanRoad'
import { MdnsService } from './MdnsService'

const LAN = '/zeroconf/switch'
const createThing = (requestPriority?: object): Device =>
  ({
    deviceid: 'd',
    devicekey: 'k',
    params: {},
    mdns: true,
    bleControl: true,
    template: { device: { requestPriority } },
    protocol: { parseBleCommod: () => ({ data: [] }) },
    updateParams: vi.fn(),
  }) as unknown as Device

beforeEach(() => {
  for (const road of [lanRoad, bleRoad, matterRoad]) addRoad(road)
  const service = { name: 'd', fullName: '', addresses: ['192.168.1.2'], port: 1, txt: {} }
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockReturnValue(service)
  vi.spyOn(DeviceLanHttp, 'post').mockRejectedValue(new Error('The request timed out.'))
  // Bluetooth rejects with a plain object that carries a code, while the local network rejects
  // with an Error. The first test expects the code in error and the Error's text in msg.
  const late = { error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT }
  vi.spyOn(BLEManager.getInstance(), 'sendData').mockRejectedValue(late)
})
afterEach(() => {
  vi.restoreAllMocks()
})

test('the queue tells apart why no road led to the device', async () => {
  // One object serves several requests, so their order matters: what a time-out changes on it is
  // still there for the next request.
  const both = createThing({ mdns: 10, ble: 20 })
  const request = (thing: Device, options: object) => RequestQueueOperator.request(thing, { switch: 'on' }, options)
  expect(await request(createThing(), { LAN })).toMatchObject({ error: -1 })
  expect(await request(createThing({ matter: 19 }), { LAN })).toMatchObject({ error: -3 })
  expect(await request(both, { LAN, exclude: ['ble', 'mdns'] })).toMatchObject({ error: -3 })
  expect(await request(both, { LAN, timeoutQuit: false })).toMatchObject({ error: -4 })
  expect(await request(both, { LAN })).toMatchObject({ error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT })
  // Without this the result would be the Bluetooth code again, as in the request before. With mdns
  // set, the local network's time-out is what comes back.
  both.mdns = true // it has been seen again
  expect(await request(both, { LAN })).toMatchObject({ msg: 'The request timed out.' })
  // No request succeeded, so the wanted state must not have been written to the device.
  expect(both.updateParams).not.toHaveBeenCalled()
})

test('a local “done” that no report bears out is checked with the cloud', async () => {
  vi.useFakeTimers()
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  vi.mocked(DeviceLanHttp.post).mockResolvedValue({ error: 0, seq: '9', sequence: '1' })
  const readAgain = vi.spyOn(operatorWorld, 'readAgain').mockReturnValue(undefined)
  const thing = { ...createThing(), online: true, protocol: { recoredUpdateTime: vi.fn() } } as unknown as Device
  const press = () => lanRoad.send({ thing, LAN, params: { switch: 'on' }, update: () => undefined })
  await press()
  noteState('d', { switch: 'on' })
  await vi.advanceTimersByTimeAsync(8000)
  // The report matched the command, so 8 s pass without a read. The same span is long enough for
  // the read in the second round.
  expect(readAgain).not.toHaveBeenCalled()
  await press()
  noteState('d', { switch: 'off' })
  await vi.advanceTimersByTimeAsync(8000)
  // Sent "on", reported "off": exactly one read is expected, and it names the parameter in
  // question, not its value.
  expect(readAgain.mock.calls).toEqual([[thing, ['switch']]])
  vi.useRealTimers()
})
