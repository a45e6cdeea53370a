/*
 * Tests the requests of a pairing with both ends replaced: `cloud` stands in for `fetch`, and
 * `device` for the native module that reaches devices in the local network. The tests set what
 * these two answer, call `PairHttpUtil` or a step factory, and then look at the result, the number
 * of calls and what was sent. The HTTP context, the log queue and the mocks are shared, so they
 * are set up before each test and put back after it.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { waiting } from '../../core/log/sink'
import { secrets } from '../../core/session/secrets'
import { keyValue } from '../../core/storage/keyValue'
import { getHttpContext, setHttpContext } from '../http/context'
import { ApPairStepFactory } from './ApPairStepFactory'
import { EspPairStepFactory } from './EspPairStepFactory'
import { PairHttpUtil } from './PairHttpUtil'
import { PairUtils } from './PairUtils'

const cloud = vi.fn()
const device = vi.fn()
const lan = NativeModules['LanModule']
/**
 * Taken before any test changes it, so that `afterEach` can restore the context as it was.
 */
const context = getHttpContext()
beforeEach(() => {
  vi.stubGlobal('fetch', cloud)
  NativeModules['LanModule'] = { request: device }
  setHttpContext({ ...context, at: 'token-of-the-user' })
  // Empties the log queue in place, since the module that fills it holds the same array.
  waiting.length = 0
})
// Runs after failed tests too, so fake timers or a stubbed `fetch` can't leak into the next one.
afterEach(async () => {
  NativeModules['LanModule'] = lan
  setHttpContext(context)
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
  await secrets.clear()
})
/**
 * The body of a `Response` can be read only once, so the mocks below build a new one for each call
 * instead of sharing one.
 */
const reply = (body: unknown, status = 200) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })
const url = `${context.config.v2}/v2/device-add`

test.each([
  ['another status', () => reply({ error: 0 }, 500)],
  ['no JSON', () => reply('<html>')],
  ['no reply', () => Promise.reject(new TypeError('Failed to fetch'))],
])('%s counts as no answer', async (_, answer) => {
  cloud.mockImplementation(async () => answer())
  expect(await PairHttpUtil.doPostRequestToServer(url, {})).toBe(false)
})

test('a reply after the timeout is ignored', async () => {
  vi.useFakeTimers()
  // The body would count as a success, so only its lateness can explain the result. A repeat sent
  // after 4 seconds would be answered at 65 seconds, beyond the 61.5 that pass here.
  cloud.mockImplementation(() => new Promise((done) => setTimeout(() => done(reply({ error: 0 })), 61_000)))
  const asked = PairHttpUtil.doPostRequestToServer(url, {})
  await vi.advanceTimersByTimeAsync(61_500)
  expect(await asked).toBe(false)
})

test('a lost request is repeated after 4 seconds', async () => {
  vi.useFakeTimers()
  // The first request never settles; only the second one gets an answer.
  cloud.mockReturnValueOnce(new Promise(() => undefined)).mockImplementation(async () => reply({ error: 0 }))
  const asked = PairHttpUtil.doPostRequestToServer(url, {})
  await vi.advanceTimersByTimeAsync(4500)
  expect(await asked).toEqual({ error: 0 })
})

test('the user’s token is only sent to the cloud, and bodies aren’t logged', async () => {
  cloud.mockImplementation(async () => reply({ error: 0, data: { devicekey: 'key-of-it' } }))
  device.mockResolvedValue({ status: 200, body: '{"deviceid":"1","apikey":"key-of-it"}' })
  await PairHttpUtil.doPostRequestToServer(url, { password: 'sunflower' })
  await PairHttpUtil.doPostRequestToServer('https://elsewhere.example/x', {})
  await PairHttpUtil.doPostRequestToDevice('http://10.10.7.1/ap', { password: 'sunflower' })
  const [own, foreign] = cloud.mock.calls.map(([, { headers }]) => headers.Authorization)
  expect([own, foreign]).toEqual(['Bearer token-of-the-user', ''])
  expect(device).toHaveBeenCalledWith(expect.objectContaining({ address: '10.10.7.1', port: 80, path: '/ap' }))
  // The password was in the requests, the key in both replies and the token in a header; none of
  // them may reach the log queue.
  expect(waiting.map(({ source }) => source).join()).not.toMatch(/sunflower|key-of-it|token-of/)
})

test('a device’s factory record is stored for a week, encrypted', async () => {
  // Only `Date` is faked: the age of the record is under control, while real timers keep running
  // for the storage work.
  vi.useFakeTimers({ now: 0, toFake: ['Date'] })
  const hour = 3_600_000
  const info = { error: 0, data: { secretKey: 'its-key' } }
  cloud.mockImplementation(async () => reply(info))
  expect(await PairHttpUtil.getDeviceFBInfo('a&b')).toEqual(info)
  // Unless it is escaped, the `&` in the id would end the parameter early.
  expect(cloud.mock.calls[0]![0]).toContain('?deviceid=a%26b')
  // The record may still be on its way to storage when the answer is returned, so this polls until
  // it is there.
  await vi.waitFor(async () => expect(await PairHttpUtil.hasDeviceFBInfoCache('a&b')).toBeTruthy())
  for (const key of await keyValue.getAllKeys()) expect(await keyValue.getItem(key)).not.toContain('its-key')

  // One hour before the week is over, the stored record still answers and the cloud isn't asked
  // again. One second after it, a new request goes out, and its refusal is returned but not
  // stored.
  vi.setSystemTime(7 * 24 * hour - hour)
  await PairHttpUtil.getDeviceFBInfo('a&b')
  expect(cloud).toHaveBeenCalledOnce()
  vi.setSystemTime(7 * 24 * hour + 1000)
  cloud.mockImplementation(async () => reply({ error: 30011 }))
  expect(await PairHttpUtil.getDeviceFBInfo('a&b')).toEqual({ error: 30011 })
  expect(await PairHttpUtil.hasDeviceFBInfoCache('a&b')).toBeUndefined()
})

test('a device is registered with a digest of its id and key', async () => {
  cloud.mockImplementation(async () => reply({ error: 30011 }))
  const factory = new EspPairStepFactory()
  expect(await factory.registerDeviceToServer({ deviceid: '10', apikey: 'k', chipid: 'c' })).toEqual({ error: 30011 })
  expect(cloud).toHaveBeenCalledOnce() // a refusal isn't tried again
  const body = JSON.parse(cloud.mock.calls[0]![1].body)
  expect(body).toMatchObject({
    digest: '02b436986ec4b38eab93933b1dc7b8c4d5d6328994c2cb48c00350653551c281',
    chipid: 'c',
    deviceParams: { timeZoom: 0 - new Date().getTimezoneOffset() / 60 },
  })
})

test('registering a device is tried five times if the cloud doesn’t answer', async () => {
  vi.useFakeTimers()
  cloud.mockImplementation(() => new Promise(() => undefined))
  const asked = new EspPairStepFactory().registerDeviceToServer({ deviceid: '10', apikey: 'k' })
  // Time enough for all five attempts to run out, as none of them is ever answered.
  await vi.advanceTimersByTimeAsync(120_000)
  expect([await asked, cloud.mock.calls.length]).toEqual([false, 5])
})

test('the Wi-Fi password is only sent encrypted to newer devices', async () => {
  device.mockResolvedValue({ status: 200, body: '{"error":0}' })
  const info = { deviceIp: '192.168.1.1', ssid: 'Home', password: 'sunflower', serverName: 's', port: 1, pairMode: 1 }
  const secret = { iv: '8274619305718264', secretKey: '00112233445566778899aabbccddeeff' }
  const factory = new ApPairStepFactory()
  // Without `iv` and `secretKey` the step fails before anything is sent, rather than falling back
  // to plain text.
  expect(await factory.sendInfoToDevice(info)).toBe(false)
  expect(device).not.toHaveBeenCalled()
  await factory.sendInfoToDevice({ ...info, ...secret })
  const { body } = device.mock.calls[0]![0]
  expect(Object.keys(body)).toEqual(['data'])
  const plain = PairUtils.decryptionData({ iv: secret.iv, key: secret.secretKey, data: body.data })
  // The exact match also shows that `deviceIp` and `pairMode` stay out of what the device
  // receives.
  expect(JSON.parse(plain)).toEqual({ ssid: 'Home', password: 'sunflower', serverName: 's', port: 1 })
})

test('a stopped task makes no further attempt', async () => {
  vi.useFakeTimers()
  device.mockRejectedValue(new Error('silent'))
  const factory = new EspPairStepFactory()
  const asked = factory.getDeviceMetaFromDevice({ deviceIp: '192.168.1.9' })
  await vi.advanceTimersByTimeAsync(2500)
  // Set from outside while the task is still running. The promise must still settle, with false,
  // and the count of calls must stay at two.
  factory.end = true
  await vi.advanceTimersByTimeAsync(2500)
  expect(await asked).toBe(false)
  expect(device).toHaveBeenCalledTimes(2)
})
