/*
 * Checks how the transports and the request queue treat failures, and how far a success on the
 * local network is believed. HTTP and Bluetooth calls are mocked to time out unless a test
 * replaces that, while noteState plays the reports that would come from the device or the cloud.
 * Trust is read through lanTransport.condition, which turns false once the cloud's state
 * contradicts a command that was reported as done. The long tests run on a fake clock, and their
 * steps build on each other, since trust and the list of recorded reads carry over from one step
 * to the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { unreached } from '../../native/lan'
import type { Device, Params } from '../device'
import { BLE_ERROR_CODE, BLEManager } from '../bluetooth/BLEManager'
import { bleTransport } from '../bluetooth/bleTransport'
import { matterTransport } from '../matter/matterTransport'
import { fromHomeNetwork, noteState } from '../operator/awaitedCommands'
import { operatorWorld } from '../operator/operatorWorld'
import { OperatorUtils } from '../operator/OperatorUtils'
import { RequestQueueOperator } from '../operator/RequestQueueOperator'
import { addTransport } from '../operator/transport'
import { WsManager } from '../socket/WsManager'
import { DeviceLanHttp } from './LanHttpClient'
import { lanTransport } from './lanTransport'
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
  // Registering isn't a mock, so restoreAllMocks doesn't undo it, nor the transports that single
  // tests add.
  for (const transport of [lanTransport, bleTransport, matterTransport]) addTransport(transport)
  const service = { name: 'd', fullName: '', addresses: ['192.168.1.2'], port: 1, txt: {} }
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockReturnValue(service)
  vi.spyOn(DeviceLanHttp, 'post').mockRejectedValue(new Error('The request timed out.'))
  const late = { error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT }
  vi.spyOn(BLEManager.getInstance(), 'sendData').mockRejectedValue(late)
})
afterEach(() => {
  vi.restoreAllMocks()
})

test('the result’s error code says why no transport led to the device', async () => {
  const both = createThing({ mdns: 10, ble: 20 })
  const request = (thing: Device, options: object) => RequestQueueOperator.request(thing, { switch: 'on' }, options)
  expect(await request(createThing(), { LAN })).toMatchObject({ error: -1 })
  expect(await request(createThing({ matter: 19 }), { LAN })).toMatchObject({ error: -3 })
  expect(await request(both, { LAN, exclude: ['ble', 'mdns'] })).toMatchObject({ error: -3 })
  // With timeoutQuit false a time-out doesn't end the request, so both ways are tried and the
  // result is the general -4. In the next call a time-out ends it, and its own code is returned.
  expect(await request(both, { LAN, timeoutQuit: false })).toMatchObject({ error: -4 })
  expect(await request(both, { LAN })).toMatchObject({ error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT })
  both.mdns = true // it has been seen again
  expect(await request(both, { LAN })).toMatchObject({ msg: 'The request timed out.' })
  expect(both.updateParams).not.toHaveBeenCalled()
})

test('a success on the local network counts until the cloud contradicts it; then the next command goes through the cloud', async () => {
  vi.useFakeTimers()
  const isReady = vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  // By default the cloud contradicts the command: "on" is sent, and "off" is read back.
  const readAgain = vi.spyOn(operatorWorld, 'readAgain').mockResolvedValue({ switch: 'off' })
  const thing = {
    ...createThing(),
    online: true,
    protocol: { recoredUpdateTime: vi.fn() },
    // Whatever the transport passes to update also arrives in noteState. Even so, a command
    // without a report from outside has to lead to a read, as the third press shows.
    updateParams: (params: Params) => noteState('d', params),
  } as unknown as Device
  const update = (target: Device, params: Params) => target.updateParams(params)
  const press = async (meanwhile = () => undefined as void) => {
    // Calling meanwhile before the return puts a report between the sending of the command and its
    // answer.
    vi.mocked(DeviceLanHttp.post).mockImplementation(async () => {
      meanwhile()
      return { error: 0, seq: '9', sequence: '1' }
    })
    await lanTransport.send({ thing, LAN, params: { switch: 'on' }, update })
  }
  const isNear = () => lanTransport.condition(thing, LAN)
  const report = (word: string) => noteState('d', { switch: word })
  await press(() => report('on')) // quicker than the answer
  await vi.advanceTimersByTimeAsync(8000)
  await press()
  report('on')
  // The "on" before it has already confirmed the command, so this later "off" is a new change and
  // no contradiction: no read follows.
  report('off') // by hand
  await vi.advanceTimersByTimeAsync(8000)
  expect([readAgain.mock.calls, isNear()]).toEqual([[], true])

  readAgain.mockResolvedValueOnce(undefined) // the cloud can't be asked
  await press()
  await vi.advanceTimersByTimeAsync(8000)
  // The missing report led to one read, but an undefined answer proves nothing, so the local
  // network stays in use.
  expect([readAgain.mock.calls, isNear()]).toEqual([[[thing, ['switch']]], true])

  const cloud = vi.fn(async () => ({ error: 0 }))
  addTransport({ sign: 'wifi', condition: () => true, send: cloud })
  await press()
  // A report marked as coming from the home network doesn't confirm the command. The cloud is
  // still read, says "off", and the condition turns false.
  fromHomeNetwork(() => report('on')) // a device that answers "done" can report this, too
  await vi.advanceTimersByTimeAsync(3000)
  expect([isNear(), cloud.mock.calls]).toEqual([false, []]) // what has gone out isn't sent again
  // The lost trust matters while the cloud is ready. Without it the local network is allowed again
  // at once, although the time of distrust hasn't run out.
  isReady.mockReturnValue(false) // a home without internet
  expect(isNear()).toBe(true)
  isReady.mockReturnValue(true)
  // With the cloud ready again, trust has to come back by the passing of time alone, with no new
  // success.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(isNear()).toBe(true)
  vi.useRealTimers()
})

test('a command to a device on the local network isn’t lost while the phone is waking up', async () => {
  vi.useFakeTimers()
  // The first request fails as unreached, the second succeeds, so a result of 0 needs a repeat.
  const away = Object.assign(new Error('no network'), { code: unreached })
  const post = vi.mocked(DeviceLanHttp.post).mockRejectedValueOnce(away).mockResolvedValue({ error: 0 })
  vi.spyOn(WsManager, 'connection', 'get').mockReturnValue('comingBack')
  // With this condition false and bleControl off, the command can't slip out by the cloud or
  // Bluetooth in place of the repeat.
  addTransport({ ...lanTransport, sign: 'wifi', condition: () => false })
  const thing = { ...createThing(), bleControl: false }
  // Not awaited yet, as the clock stands still until it is advanced below, and a repeat that waits
  // for a timer would never come.
  const sent = OperatorUtils.handle(thing, { switch: 'on' }, LAN)
  await vi.advanceTimersByTimeAsync(1000)
  // Two calls: the one that failed and one repeat within the second, not a series of them.
  expect([(await sent).error, post.mock.calls.length]).toEqual([0, 2])
  vi.useRealTimers()
})
