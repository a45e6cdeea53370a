/*
 * Tests moving a device to another Wi-Fi, from the bare command up to the pages and dialogs around
 * it. A device from `createDevice` is on "Home", the two ways of sending are replaced by spies,
 * and a test plays the device's part by calling `updateParams`. Time is faked because a move waits
 * up to a minute for that report, so tests start a move, advance the clock and then await the
 * result. The spies and the clock are set up anew before each test and undone after it; the
 * network store is shared, so tests that depend on the phone's Wi-Fi set its name themselves.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { MdnsService } from '../../../connectivity/lan/MdnsService'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import * as transports from '../../../connectivity/operator/transport'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { freshness } from '../../../things/model/freshness'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { UnknownPicture } from '../../../things/templates/pictures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { checkNetwork, chooseNetwork } from './checkNetwork'
import ChooseBluetoothWIFISettingScreen from './ChooseBluetoothWIFISettingScreen'
import { moveAndTell } from './moveAndTell'
import { moveToWifi } from './moveToWifi'
import SwitchWIFISettingScreen from './SwitchWIFISettingScreen'
import { useOwnNetwork } from './useOwnNetwork'

/**
 * The uiid has to be the one that `createDevice` asks for, or the device wouldn't be of this type.
 */
const type = deviceType({
  uiid: 93_001,
  name: 'test',
  page: 'Uiid_Unsupport_DetailScreen',
  protocol: PROTOCOL,
  icon: UnknownPicture,
  list: oneChannelItems,
})
/**
 * Another name than the "Home" of `createDevice`, so that sending it is a real move unless a test
 * puts the device on "Attic".
 */
const network = { ssid: 'Attic', password: 'sunflower' }
/**
 * The exact parameters that the first test expects in the command.
 */
const sent = { ...network, NO_SAVE_DB: true }
const accept = async () => ({ error: 0 })
/**
 * Both ways accept a command at once, so a test that says nothing else gets past sending and waits
 * for the device's report.
 */
const spyOnTransports = () => ({
  byCloud: vi.spyOn(OperatorUtils, 'handleWsDeviceOperator').mockImplementation(accept),
  nearby: vi.spyOn(OperatorUtils, 'sendBy').mockImplementation(accept),
})
/**
 * Assigned again before each test, because the spies are restored after each one. This first call
 * also gives the variables their types.
 */
let { byCloud, nearby } = spyOnTransports()
/** Lets the phone reach the device over the home network, enciphered or not. */
const reachNearby = (encrypt: boolean) => {
  // Answers for whichever transport is asked for, and reports back the sign it was asked with, so
  // that a test can read from the call which one was used.
  vi.spyOn(transports, 'getTransport').mockImplementation((sign) => ({
    sign: sign as 'mdns',
    // The home network is open to each device here, and other transports need `bleControl` on the
    // device.
    condition: ({ bleControl }) => sign === 'mdns' || bleControl,
    send: vi.fn(),
  }))
  // The flag in the device's mDNS record is what tells the enciphered case from the plain one.
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockReturnValue({ txt: { encrypt } } as never)
}

beforeEach(() => {
  vi.useFakeTimers()
  ;({ byCloud, nearby } = spyOnTransports())
  // The store is shared and isn't restored by `restoreAllMocks`, so the connection is set here for
  // each test.
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  // The phone counts as having missed no reports. Without this, silence from the device couldn't
  // be taken for a failed move.
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(true)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})
/**
 * Given parameters win over the default, even an undefined one: `{ ssid: undefined }` makes a
 * device that hasn't reported its Wi-Fi.
 */
const createDevice = (params = {}) => aHome([type], { uiid: 93_001, params: { ssid: 'Home', ...params } }).things[0]!

it('a move to another Wi-Fi ends when the device reports the new network, or after a minute', async () => {
  const thing = createDevice()
  const moving = moveToWifi(thing, network)
  await vi.advanceTimersByTimeAsync(30_000)
  // The command was accepted 30 seconds ago, yet the parameters still show the old network: they
  // change by the device's report, not by sending.
  expect(thing.params).toEqual({ ssid: 'Home' }) // nothing of what was sent
  thing.updateParams({ ssid: 'Attic' })
  expect(await moving).toBe('moved')
  expect(byCloud.mock.lastCall?.[1]).toEqual(sent)

  // A timeout therefore must not end the move; it goes on waiting for the report, like an accepted
  // command.
  byCloud.mockResolvedValue(WsErrors.ERROR_TIMOUT) // it changes its network before it answers
  const lost = moveToWifi(thing, { ...network, ssid: 'Cellar' })
  // One second past the minute that a move waits.
  await vi.advanceTimersByTimeAsync(61_000)
  expect(await lost).toBe('late')

  // A real refusal ends the move at once. The clock isn't advanced here, so a move that still
  // waited would hang the test.
  byCloud.mockResolvedValue({ error: 403 })
  expect(await moveToWifi(thing, { ...network, ssid: 'Cellar' })).toEqual({ error: 403 })
})

it('a move isn’t called failed after the next one, or in another home, where the device’s report doesn’t arrive', async () => {
  const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const thing = createDevice()
  const first = moveAndTell(thing, 'Cellar', 'sunflower')
  await vi.advanceTimersByTimeAsync(30_000)
  // A report of a third network, neither "Home" nor the "Cellar" that was asked for, half-way
  // through the wait. The next 31 seconds carry the first move past its minute, and it must end
  // without a dialog.
  thing.updateParams({ ssid: 'Garage' }) // where the user has moved it then
  await vi.advanceTimersByTimeAsync(31_000)
  expect([await first, warn.mock.calls.length]).toEqual([false, 0])
  // The expected count is a running total. The first round fails in the current home and shows one
  // dialog; the second runs after another home was opened and must add none, so the total stays 1.
  for (const dialogs of [1, 1]) {
    const moving = moveAndTell(thing, 'Attic', 'sunflower')
    await vi.advanceTimersByTimeAsync(61_000)
    expect([await moving, warn.mock.calls.length]).toEqual([false, dialogs])
    aHome([type]) // the other home
  }
})

it('a move that has failed is told, also if the device reports its Wi-Fi for the first time, but not by a phone that has missed reports', async () => {
  const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const thing = createDevice({ ssid: undefined })
  const moving = moveAndTell(thing, 'Attic', 'moonflower')
  // The first report changes the parameter from undefined to "Home". That is neither the target
  // nor a sign that somebody moved the device, so the failure must still be told.
  thing.updateParams({ ssid: 'Home' }) // where it was, and is again
  await vi.advanceTimersByTimeAsync(61_000)
  expect([await moving, warn.mock.calls.length]).toEqual([false, 1])
  // From here on the phone may have missed the report. The dialog count must stay at 1, and a
  // toast that depends on the state of the connection takes its place.
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(false)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  for (const [connection, text] of [
    ['lost', 'Connection lost'],
    ['comingBack', 'No word from Device 0'],
  ] as const) {
    vi.spyOn(WsManager, 'connection', 'get').mockReturnValue(connection)
    const unheard = moveAndTell(thing, 'Attic', 'moonflower')
    await vi.advanceTimersByTimeAsync(61_000)
    expect([await unheard, warn.mock.calls.length, toast.mock.lastCall]).toEqual([false, 1, [text]])
  }
})

// The device is on "Attic" already, so there is no change of network to wait for: the reply itself
// settles the result, and the clock needn't be advanced.
it('a device can get another password for the network that it is on', async () => {
  const thing = createDevice({ ssid: 'Attic' })
  expect(await moveToWifi(thing, network)).toBe('accepted')
  expect(thing.params['ssid']).toBe('Attic')
  byCloud.mockResolvedValue({ error: 403 })
  expect(await moveToWifi(thing, network)).toEqual({ error: 403 })
})

// Four cases on one device, with running totals. Plain home network: the cloud is used, totals 0
// and 1. Enciphered: the home network is used, 1 and 1. Offline and plain: error -3 and nothing is
// sent. Offline with `bleControl`: it goes over "ble", and the cloud total is still 1.
it('sends the password only enciphered', async () => {
  const thing = createDevice()
  reachNearby(false)
  void moveToWifi(thing, network)
  // Lets the pending promises run up to the sending. Awaiting the move itself would block, since
  // no report comes.
  await vi.advanceTimersByTimeAsync(0)
  expect([nearby, byCloud].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
  reachNearby(true)
  void moveToWifi(thing, network)
  await vi.advanceTimersByTimeAsync(0)
  expect([nearby, byCloud].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  // Offline closes the way through the cloud, which the first case fell back on.
  thing.online = false
  reachNearby(false)
  expect(await moveToWifi(thing, network)).toMatchObject({ error: -3 })
  thing.bleControl = true
  void moveToWifi(thing, network)
  await vi.advanceTimersByTimeAsync(0)
  expect(nearby.mock.lastCall?.[0].sign).toBe('ble')
  expect(byCloud).toHaveBeenCalledOnce()
  // Lets the moves that were started without being awaited run out before the mocks they use are
  // restored.
  await vi.advanceTimersByTimeAsync(61_000)
})

it('a remembered password is filled in only for its own network', async () => {
  vi.useRealTimers()
  const join = (ssid: string) => act(() => runInAction(() => (netWorkStore.network.currentWifiSSID = ssid)))
  // Keeps the hook's own query from touching the name that `join` sets.
  vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
  await netWorkStore.saveStorageWifiInfo({ ssid: 'Attic', bssid: '', password: 'sunflower', isRemember: true })
  join('') // the phone names its network only when the user is already typing
  const { result, rerender } = renderHook(useOwnNetwork)
  // The hook is rendered here by a component that isn't an observer, so a new network name shows
  // up only after `rerender`.
  const read = (ssid: string) => {
    join(ssid)
    rerender()
    return result.current.password
  }
  // Typed while the network had no name yet. The text must pass to "Home" when that name arrives,
  // and not be lost.
  act(() => result.current.setPassword('typed'))
  expect(read('Home')).toBe('typed')
  act(() => result.current.setPassword('typed anew'))
  // The remembered passwords are read from storage asynchronously, so the first tries may still
  // find none.
  await vi.waitFor(() => expect(read('Attic')).toBe('sunflower')) // remembered when a device was added
  // "Cellar" has neither a typed nor a remembered password and must not inherit one; going back to
  // "Home" brings back what was typed there.
  expect([read('Cellar'), read('Home')]).toEqual(['', 'typed anew'])
})

// The third column is a part of the question that must appear, or undefined if the check goes
// straight on. "5G" counts in capitals only, and a missing password is asked about before the
// name.
it.each([
  ['Home', 'sunflower', undefined],
  ['Home5G-2.4', 'sunflower', 'This looks like'],
  ['Home5g', 'sunflower', undefined],
  ['Home5G-2.4', '', 'Connect without a password?'],
  ['Home', 'a'.repeat(64), 'The Wi-Fi name or password is too short or too long'],
  ['Home', ' ', 'The password contains a space'],
])('%s with the password "%s"', (ssid, password, question) => {
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  const goOn = vi.fn()
  checkNetwork({ ssid, password }, goOn)
  expect(goOn).toHaveBeenCalledTimes(question ? 0 : 1)
  // Without a dialog both sides become empty strings, and the comparison holds.
  expect(ask.mock.lastCall?.[0].desc ?? '').toContain(question ?? '')
  // Leaves just the row "Home5G-2.4" with a password, whose dialog the user can pass.
  if (!ssid.includes('5G') || !password) return
  ask.mock.lastCall?.[0].cancelCallBack?.() // "Continue"
  expect(goOn).toHaveBeenCalledOnce()
})

it('an iPhone that was never asked for the location asks for it, and one that tells only the approximate one says so', async () => {
  vi.spyOn(phone, 'isIOS', 'get').mockReturnValue(true)
  vi.spyOn(PairCheckUtil, 'checkLocationAuth').mockResolvedValue(false)
  vi.spyOn(PairCheckUtil, 'grantLocationAuth').mockResolvedValue(true)
  vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
  const openSettings = vi.spyOn(PairCheckUtil, 'goSetting').mockReturnValue()
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  // The mocks count across both rounds. With the name "Home" the settings open once and no dialog
  // appears; with an empty name, although location was granted, the settings aren't opened again
  // and one dialog comes.
  for (const currentWifiSSID of ['Home', '']) {
    runInAction(() => (netWorkStore.network.currentWifiSSID = currentWifiSSID))
    await chooseNetwork()
    expect([openSettings.mock.calls.length, ask.mock.calls.length]).toEqual([1, currentWifiSSID ? 0 : 1])
  }
  expect(ask.mock.lastCall![0].title).toBe('Turn on Precise Location')
})

it('if the phone doesn’t tell the name of its Wi-Fi, the page asks for one', async () => {
  vi.useRealTimers()
  runInAction(() => (netWorkStore.network.currentWifiSSID = ''))
  vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
  vi.spyOn(PairCheckUtil, 'checkLocationAuth').mockResolvedValue(false)
  vi.spyOn(PairCheckUtil, 'grantLocationAuthWithDialog').mockResolvedValue({ hasAuth: false } as never)
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  const thing = createDevice()
  thing.mdns = true
  const { navigation } = openPage(SwitchWIFISettingScreen, thing)
  expect(screen.getByText(/allow location/)).toBeTruthy()
  // The button isn't part of the rendered page: the page hands it to the navigation as a header
  // option, so the test renders it separately.
  const { container } = render(navigation.setOptions.mock.lastCall![0].headerRight())
  fireEvent.click(container.querySelector('[role=button]')!)
  await vi.waitFor(() => expect(ask.mock.lastCall?.[0].title).toBe('Allow location'))
  // The page must stay open, since nothing was sent.
  expect(navigation.pop).not.toHaveBeenCalled()
})

it('“Save” sends nothing to a device that is on the phone’s Wi-Fi already', () => {
  // The same name as the device's own network from `createDevice`.
  runInAction(() => (netWorkStore.network.currentWifiSSID = 'Home'))
  vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
  const showToast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const thing = createDevice()
  thing.mdns = true
  const { navigation } = openPage(SwitchWIFISettingScreen, thing)
  const { container } = render(navigation.setOptions.mock.lastCall![0].headerRight())
  fireEvent.click(container.querySelector('[role=button]')!)
  expect(showToast.mock.lastCall?.[0]).toContain('already')
  expect([byCloud, nearby].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
})

// The second value is the number of toasts expected: one if the page is in front when the search
// fails, none if the user has left it.
it.each([
  [true, 1],
  [false, 0],
])('a search for networks without an answer is told only while its page is open: %s', async (isOpen, messages) => {
  const showToast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  nearby.mockResolvedValue(WsErrors.BLE_ERROR_COMMOD_TIME_OUT)
  const { navigation } = openPage(ChooseBluetoothWIFISettingScreen, createDevice())
  // Set after opening but before the failed reply is handled, which happens in the `act` below.
  navigation.isFocused = () => isOpen
  await act(async () => undefined)
  expect(showToast).toHaveBeenCalledTimes(messages)
})
