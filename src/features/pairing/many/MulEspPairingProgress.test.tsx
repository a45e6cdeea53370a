/*
 * Runs the search for many devices, and the two pages built around it, against mocked requests, a
 * mocked native module and fake timers. Devices are brought in as native events and time is moved
 * by hand; the merged reports and the calls of the mocks then show the outcome. The hooks give the
 * shared mocks their usual answers before each test, and a test replaces those it needs different.
 * Each test has to end its search or unmount its page, since no timer may be left at its end.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hotspotVisit } from '../../../connectivity/pairing/hotspotVisit'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { PairTask } from '../../../connectivity/pairing/PairTask'
import * as homepage from '../../../things/model/homepage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { MulEspPairingProgress } from './MulEspPairingProgress'
import MulEspPairingScreen from './MulEspPairingScreen'
import MulRenameScreen from './MulRenameScreen'
import type { FoundDevice } from './PairProgress'

vi.spyOn(homepage, 'reloadHome').mockReturnValue()
/**
 * Without an implementation these spies call the real requests; `beforeEach` gives them one.
 */
const fromDevice = vi.spyOn(PairHttpUtil, 'doGetRequestFromDevice')
const toDevice = vi.spyOn(PairHttpUtil, 'doPostRequestToDevice')
const toCloud = vi.spyOn(PairHttpUtil, 'doPostRequestToServer')
const factory = vi.spyOn(PairHttpUtil, 'getDeviceFBInfo')
const touch = { startEspTouchWithSsid: vi.fn(), stopEspTouch: vi.fn() }
const real = NativeModules['MultiMEspTouchManager']
/**
 * Emit only after a search was built: its constructor is what begins to listen.
 */
const emitFound = (...ips: string[]) => ips.forEach((ip) => DeviceEventEmitter.emit('ESP_TOUCH_FOUND_DEVICE', { ip }))
/**
 * The async variant also lets promises settle between timers, which the steps need as they await
 * mocked requests.
 */
const passSeconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)
const wifi = { ssid: 'Home', bssid: 'aa', password: 'sunflower' }

/** Collects what the search reports about each device. */
function listen(search: MulEspPairingProgress) {
  const devices = new Map<string, FoundDevice>()
  // A later report may lack fields of an earlier one, so they are merged. The map keeps the order
  // of the first reports.
  search.addListener((news) => devices.set(news.ip!, { ...devices.get(news.ip!), ...news }))
  return devices
}
const show = (Page: ComponentType<any>, navigation: object, params: object) =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Page navigation={navigation} route={{ key: 'k', params }} />
    </SafeAreaInsetsContext>,
  )

beforeEach(() => {
  vi.useFakeTimers()
  NativeModules['MultiMEspTouchManager'] = touch
  const getId = (url: string) => `id${new URL(url).hostname.split('.').at(-1)}`
  fromDevice.mockImplementation(async (url) => ({ deviceid: getId(url), apikey: 'key' }) as never)
  toCloud.mockImplementation(async (_, body) => {
    const { deviceid } = body as { deviceid: string }
    return (deviceid === 'id3' ? { error: 30011 } : { error: 0, data: { itemData: { name: deviceid } } }) as never
  })
  // An answer without `error` counts as success here, too: `id1` gets `{}` and ends as 'reslove'.
  toDevice.mockImplementation(async (url) => (getId(url) === 'id2' ? { error: 1 } : {}) as never)
  const data = { uiid: '7', productFullName: 'Switch', secretKey: 'secret' }
  factory.mockImplementation(async (id) => id !== 'id3' && { error: 0, data })
})
afterEach(() => {
  // Has to come before the real timers return, as only fake ones can be counted.
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
  NativeModules['MultiMEspTouchManager'] = real
  // Forgets the calls, so that each test counts from zero, but keeps the implementations, such as
  // the silent `reloadHome`.
  vi.clearAllMocks()
})

test('all devices that receive the Wi-Fi are added side by side; one that refuses waits for another try', async () => {
  const search = new MulEspPairingProgress(wifi)
  const devices = listen(search)
  expect(touch.startEspTouchWithSsid).toHaveBeenCalledWith('Home', 'sunflower', 'aa')
  emitFound('192.168.1.1', '192.168.1.2', '192.168.1.1', '10.0.0.3', '8.8.8.8', 'evil.test')
  await passSeconds(1)
  const read = () => [...devices.values()].map(({ ip, status, name, isRegistered }) => [ip, status, name, isRegistered])
  expect(devices.get('10.0.0.3')!.failure).toBe('others') // a user who has bought it used learns why
  // The second device is in the account though it was rejected: the cloud answered with error 0,
  // the device itself with error 1. The third got no data from the cloud, so it has neither name
  // nor registration.
  expect(read()).toEqual([
    ['192.168.1.1', 'reslove', 'id1', true],
    ['192.168.1.2', 'reject', 'id2', true],
    ['10.0.0.3', 'reject', undefined, undefined],
  ])
  expect(fromDevice).toHaveBeenCalledTimes(3)
  // The page writes such records to its log, so they must hold neither the password nor the
  // device's keys.
  expect(JSON.stringify([...devices])).not.toMatch(/sunflower|secret|apikey/)

  toDevice.mockResolvedValue({ error: 0 })
  // The failed run has already been taken out of `running`; otherwise `pair` would be ignored as a
  // duplicate.
  search.pair(devices.get('192.168.1.2')!)
  await passSeconds(1)
  expect(read()[1]).toEqual(['192.168.1.2', 'reslove', 'id2', true])
  search.clearTask()
  emitFound('192.168.1.9')
  expect(touch.stopEspTouch).toHaveBeenCalledOnce()
  expect(devices.has('192.168.1.9')).toBe(false)
})

test('a device that only an earlier search has found can be tried again, and one that doesn’t answer is listed, too', async () => {
  const search = new MulEspPairingProgress(wifi)
  const devices = listen(search)
  fromDevice.mockImplementation(async (url) => (url.includes('.7/') ? false : { deviceid: 'id1', apikey: 'key' }))
  // This search has had no event for either device. `pair` notes the given id first, and without
  // an id nothing is reported; that is why even the silent `id7` gets listed.
  search.pair({ type: 'esp', ip: '192.168.1.1', deviceid: 'id1' })
  search.pair({ type: 'esp', ip: '192.168.1.7', deviceid: 'id7' })
  await passSeconds(30)
  expect([...devices.values()].map(({ deviceid, status }) => [deviceid, status])).toEqual([
    ['id1', 'reslove'],
    ['id7', 'reject'],
  ])
  search.clearTask()
})

test('a device that answers incompletely is asked again at once, one that doesn’t answer after a pause, and none after the search has ended', async () => {
  // The first answer lacks the `apikey` and the second is none at all. Both requests happen within
  // 0.1 seconds; the search is then ended during the pause before a third.
  fromDevice.mockResolvedValueOnce({ deviceid: 'id4' } as never).mockResolvedValueOnce(false as never)
  const search = new MulEspPairingProgress(wifi)
  emitFound('192.168.1.4')
  await passSeconds(0.1)
  expect(fromDevice).toHaveBeenCalledTimes(2)
  search.clearTask()
  await passSeconds(5)
  expect(fromDevice).toHaveBeenCalledTimes(2)
  expect(toCloud).not.toHaveBeenCalled()
})

test('while the phone is in the network of another device, they wait, and lose none of their attempts', async () => {
  const search = new MulEspPairingProgress(wifi)
  const devices = listen(search)
  const getStatus = () => devices.get('192.168.1.1')!.status
  // The promise below replaces this at once with its own resolver, so the test decides when the
  // cloud's first answer comes.
  let answer = (_: false) => {}
  toCloud.mockReturnValueOnce(new Promise((done) => (answer = done)))
  emitFound('192.168.1.1')
  await passSeconds(1)
  // The visit begins while a request is under way, so its failure must not count as an attempt.
  // Forty seconds later there is still just one request.
  hotspotVisit.begin()
  answer(false)
  await passSeconds(40)
  expect(toCloud).toHaveBeenCalledTimes(1)
  expect(getStatus()).toBe('pending')
  hotspotVisit.end()
  await passSeconds(2)
  expect(getStatus()).toBe('reslove')
  search.clearTask()
})

test('a user who stops the search is told if the cloud is still adding a device', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // Never settles, so the device is still being added when the search is cleared.
  toDevice.mockReturnValue(new Promise(() => undefined))
  const search = new MulEspPairingProgress(wifi)
  emitFound('192.168.1.1')
  await passSeconds(1)
  expect([toCloud.mock.calls.length, toast.mock.calls.length]).toEqual([1, 0])
  search.clearTask()
  expect(toast).toHaveBeenCalledOnce()
})

test('when the time is over, the app asks about the devices’ lights only if it has found none', async () => {
  const { TOTAL_TIME } = PairTask
  Object.assign(PairTask, { TOTAL_TIME: 20 }) // drawing 300 seconds takes long
  vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: () => undefined } as never)
  toCloud.mockResolvedValue(false) // the cloud doesn't answer, which isn't the devices' fault
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => () => undefined }
  // The calls of `ask` add up over both rounds, so the round without a question has to come first.
  for (const [found, questions] of [
    [['192.168.1.1'], 0],
    [[], 1],
  ] as const) {
    show(MulEspPairingScreen, navigation, wifi)
    emitFound(...found)
    await act(() => passSeconds(21))
    expect(ask).toHaveBeenCalledTimes(questions)
    // Unmounting closes the run and with it the search, so the next round starts anew.
    cleanup()
  }
  Object.assign(PairTask, { TOTAL_TIME })
})

test('“Done” on the page of names asks first if another device is still being added, as it ends the search', async () => {
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: () => undefined } as never)
  const popToTop = vi.fn()
  const navigation = { setOptions: vi.fn(), isFocused: () => true, getState: () => ({ index: 3 }), popToTop }
  const lamp = { type: 'esp', deviceid: 'a', name: 'Lamp', status: 'reslove', pairSuccess: true }
  // The second device gets no field, as it is neither paired nor registered, but its 'pending'
  // status still makes “Done” ask.
  const deviceInfo = new Map<string, object>([
    ['192.168.1.1', lamp],
    ['192.168.1.2', { type: 'esp', deviceid: 'b', status: 'pending' }],
  ])
  show(MulRenameScreen, navigation, { deviceInfo })
  // A blank name differs from the known one and is refused as a change. 'Lamp' equals the known
  // name, so there is nothing to check or save and the question comes.
  for (const [name, questions] of [
    [' ', 0], // first a name is needed
    ['Lamp', 1],
  ] as const) {
    fireEvent.change(screen.getByLabelText('Lamp'), { target: { value: name } })
    fireEvent.click(screen.getByText('Done'))
    expect([ask.mock.calls.length, popToTop.mock.calls.length]).toEqual([questions, 0])
  }
  await act(async () => ask.mock.lastCall![0].confirmCallBack!())
  expect(popToTop).toHaveBeenCalledOnce()
  cleanup()
})
