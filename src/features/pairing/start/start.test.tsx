/*
 * Tests the ways to add a device, the choice of the page for a pairing type, the questions about
 * Bluetooth and location, and the form for the home Wi-Fi. Dialogs and statistics are spies, so
 * the tests count calls instead of looking for windows. The phone and the network store are shared
 * objects that tests change in place, which is why each test is followed by a reset. The form
 * tests all mount the page through `openWifiForm` and work with the actions that it returns.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { runInAction } from 'mobx'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import { knowRoutes } from '../../../things/detail/openPage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { checkLocation } from '../checkLocation'
import ChooseWifiScreen from './ChooseWifiScreen'
import { _navigateToPairingScreen } from './dispatch'
import { chooseWay, getWaysToAdd } from './waysToAdd'

/**
 * Read once, before a test changes the phone, so that `afterEach` can put the same values back.
 */
const { os, systemVersion, apiLevel } = phone
/**
 * The mocked dialogs never call back: code that waits for a button stays pending, and a test that
 * needs a callback takes it from the recorded call.
 */
const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
const explain = vi.spyOn(PermissionUtils, 'openPermissionSelfDialog').mockReturnValue()
const startPair = vi.spyOn(PairBurPointUtils, 'startPair').mockResolvedValue()
// With no run open, dispatch starts one for each pairing type except SOFT_AP.
vi.spyOn(PairBurPointUtils, 'isOpen').mockResolvedValue(false)
const real = NativeModules['WifiInfoModule']

beforeEach(() => void (NativeModules['WifiInfoModule'] = { getCurrentNetwork: async () => undefined }))
// Pages are unmounted first, so that none is still listening when the store is reset. Clearing the
// mocks at the end forgets their calls but keeps their results, so the spies above serve every
// test.
afterEach(() => {
  cleanup()
  Object.assign(phone, { os, systemVersion, apiLevel })
  runInAction(() => Object.assign(netWorkStore.network, { isNetConnected: true, type: 'wifi', currentWifiSSID: '' }))
  NativeModules['WifiInfoModule'] = real
  vi.useRealTimers()
  vi.clearAllMocks()
})

const everyWay = [
  'BlueToothPairIntroduceScreen',
  'ApPairIntroduceModeScreen',
  'AddThirdPartyDeviceScreen',
  'IotVoicePairIntroduceScreen',
  'HomeKitChooseHomeScreen',
  'AddRemoteDeviceScreen',
]
// Android never shows HomeKit. Version 5.0 also loses the lamp remote, because 5 > 5 is false: 6 -
// 2 = 4. "5.1.1" is read as 5.1 and passes; "new" isn't a number and counts as 10, so both give 5.
// On iOS all six remain.
test.each([
  ['android', '5.0', 4],
  ['android', '5.1.1', 5],
  ['android', 'new', 5],
  ['ios', '17.5', 6],
] as const)('on %s %s, there are %i other ways to add a device', (system, version, count) => {
  Object.assign(phone, { os: system, systemVersion: version })
  knowRoutes(...everyWay)
  expect(getWaysToAdd()).toHaveLength(count)
})

test('ways that need a network say so when there is none', () => {
  knowRoutes(...everyWay)
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  const navigation = { navigate: vi.fn() }
  for (const way of getWaysToAdd()) chooseWay(way, navigation as never)
  // Bluetooth, the device's own network, linked accounts and sound each give a warning, which
  // makes four. The lamp remote has `dismissNetWork` and opens its page.
  expect(navigation.navigate.mock.calls).toEqual([['AddRemoteDeviceScreen']])
  expect(warn).toHaveBeenCalledTimes(4)
})

test('a trial user completes the account before adding a camera by sound', () => {
  knowRoutes(...everyWay, 'PerfectUserInfoIntroduceScreen')
  const isTrial = vi.spyOn(currentUserStore, 'isAnonyMousLogin', 'get').mockReturnValue(true)
  const navigation = { navigate: vi.fn() }
  const bySound = () => getWaysToAdd().find(({ route }) => route === 'IotVoicePairIntroduceScreen')!
  chooseWay(bySound(), navigation as never)
  // The first press ended at the account page, because `needsAccount` stopped the opener. With the
  // real getter back, the same way opens its own page.
  isTrial.mockRestore()
  chooseWay(bySound(), navigation as never)
  const opened = [['PerfectUserInfoIntroduceScreen'], ['IotVoicePairIntroduceScreen']]
  expect(navigation.navigate.mock.calls).toEqual(opened)
})

// Type 3 depends on the Android level: at 34 the user must join the hotspot by hand, at 28 the
// app's own page opens. Type 1 leads to no known page, so nothing opens, although a run has been
// started.
test.each([
  [8, 34, 'FastPairingScreen'],
  [2, 34, 'ApScanVELMOWifiScreen'],
  [3, 34, 'GoOsSettingScreen'],
  [3, 28, 'ApPairingScreen'],
  [1, 34, undefined],
])('the search for pairing type %i on Android %i opens %s', async (pairType, level, page) => {
  phone.apiLevel = level
  knowRoutes('FastPairingScreen', 'ApScanVELMOWifiScreen', 'GoOsSettingScreen', 'ApPairingScreen')
  // Dispatch asks `isFocused` after its awaits and opens nothing if the user has left, so the stub
  // has to say true.
  const navigation = { navigate: vi.fn(), isFocused: () => true }
  const pairInfo = { pairType, ssid: 'Home', bssid: '', password: 'sunflower' }
  await _navigateToPairingScreen(navigation as never, pairInfo, { routerKey: 'key' })
  expect(navigation.navigate.mock.calls).toEqual(page ? [[page, { pairInfo }]] : [])
  expect(startPair).toHaveBeenCalledTimes(pairType === 3 ? 0 : 1) // the last run has ended
})

// The numbers are the milliseconds until the phone answers, the pages opened and the settings
// dialogs shown. An answer after 2000 stands for a prompt that the user has seen, one after 0 for
// a refusal without a prompt. Declining in the prompt still opens the search.
test.each([
  ['allows in the phone’s prompt', true, 2000, 1, 0],
  ['declines there', false, 2000, 1, 0],
  ['has refused before', false, 0, 0, 1],
])('a search for all devices whose user %s to use Bluetooth', async (_, isAllowed, time, pages, settings) => {
  vi.useFakeTimers()
  phone.os = 'android'
  const { AndroidReactModule } = NativeModules
  NativeModules['AndroidReactModule'] = {
    getBLEOpenStatus: (answer: (isOn: boolean) => void) => answer(true),
    getBlePermission: (answer: (isAllowed: boolean) => void) => setTimeout(answer, time, isAllowed),
  }
  vi.spyOn(PairCheckUtil, 'checkBlePermission').mockResolvedValue(isAllowed)
  vi.spyOn(PairCheckUtil, 'checkLocationAuth').mockResolvedValue(false)
  const navigation = { navigate: vi.fn(), isFocused: () => true }
  const pairInfo = { pairType: 18, ssid: 'Home', bssid: '', password: 'sunflower' }
  // Not awaited, because it can't finish until the fake clock moves. The 3000 ms below outlast the
  // longest answer of 2000.
  void _navigateToPairingScreen(navigation as never, pairInfo, { routerKey: 'key' })
  await vi.advanceTimersByTimeAsync(3000)
  expect([navigation.navigate.mock.calls.length, ask.mock.calls.length]).toEqual([pages, settings])
  NativeModules['AndroidReactModule'] = AndroidReactModule
})

// The time is how long the phone takes to refuse; -1 makes the request fail. The explanation is
// expected only while a prompt stays open, and the settings dialog only when the user has seen no
// prompt.
test.each([
  ['refused at once', 0, 0, 1],
  ['declined by the user', 2000, 1, 0],
  ['of which the phone can’t ask', -1, 0, 1],
])('what the app shows after a location permission %s', async (_, time, explained, settings) => {
  vi.useFakeTimers()
  vi.spyOn(PairCheckUtil, 'checkLocationAuth').mockResolvedValue(false)
  vi.spyOn(PairCheckUtil, 'grantLocationService').mockResolvedValue(true)
  vi.spyOn(PairCheckUtil, 'grantLocationAuth').mockImplementation(
    () => new Promise((done, fail) => (time < 0 ? fail(new Error('no service')) : setTimeout(() => done(false), time))),
  )
  // `checkLocation` marks this object in place, so the test keeps it to look at afterwards. A
  // declined prompt counts as asked too, even though no settings dialog follows.
  const asked = { location: false }
  const answer = checkLocation(asked)
  await vi.advanceTimersByTimeAsync(3000)
  expect(await answer).toBe(false)
  expect([explain.mock.calls.length, ask.mock.calls.length]).toEqual([explained, settings])
  expect(asked.location).toBe(true) // the user is sent to the settings once
})

/** Opens the page that asks for the home's Wi-Fi. The phone remembers the `kept` passwords, each by the network's name. */
async function openWifiForm(kept: Record<string, string> = {}, tried?: { ssid: string; password: string }) {
  // Location is allowed and switched on, so no question stands between the test and the form.
  vi.spyOn(PairCheckUtil, 'checkLocationAuth').mockResolvedValue(true)
  vi.spyOn(PairCheckUtil, 'checkLocationService').mockResolvedValue(true)
  for (const [ssid, password] of Object.entries(kept))
    await netWorkStore.saveStorageWifiInfo({ ssid, bssid: '', password, isRemember: true })
  // Keeps one handler for each event: a later listener for the same event replaces the earlier
  // one. `blur` below runs the one that is left.
  const handlers: Record<string, () => void> = {}
  const navigation = {
    setOptions: vi.fn(),
    navigate: vi.fn(),
    isFocused: () => true,
    addListener: (event: string, handler: () => void) => {
      handlers[event] = handler
      return () => undefined
    },
  }
  const route = { key: 'k', name: 'ChooseWifiScreen', params: { pairType: 8, tried } }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  const { unmount: close } = render(
    <SafeAreaInsetsContext value={insets}>
      <ChooseWifiScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
  // Several elements may carry the same label; the last one is taken as the field. If there is
  // none, the query throws.
  const field = (name: string) => screen.getAllByLabelText<HTMLInputElement>(name).at(-1)!
  await screen.findAllByLabelText('Wi-Fi name')
  return {
    close,
    // The async `act` lets promises such as a password lookup settle before the test reads the
    // fields.
    blur: () => act(async () => handlers['blur']!()),
    join: (ssid: string) => act(async () => runInAction(() => (netWorkStore.network.currentWifiSSID = ssid))),
    // Sets the whole value in one change, so the form never sees a half-typed name such as "Hom".
    type: (name: string, value: string) => act(async () => void fireEvent.change(field(name), { target: { value } })),
    leave: (name: string) => act(async () => void fireEvent.blur(field(name))),
    read: () => [field('Wi-Fi name').value, field('Wi-Fi password').value],
  }
}

test('what the user has typed stays; a password belongs to its network', async () => {
  const { join, type, leave, read } = await openWifiForm({ Home: 'sunflower', Attic: 'swallow' })
  await type('Wi-Fi password', 'typed')
  await join('Home5G') // location has just been allowed
  expect(read()).toEqual(['Home5G', 'typed'])
  // "Home" has the kept password "sunflower", but the one that the user typed stays.
  await type('Wi-Fi name', 'Home')
  expect(read()).toEqual(['Home', 'typed'])
  await type('Wi-Fi name', '')
  await leave('Wi-Fi name')
  expect(read()[0]).toBe('') // no device may get a network that the user has just deleted
  // After this button the form follows the phone again: joining "Attic" replaces "typed anew" with
  // the kept "swallow".
  await act(async () => screen.getByLabelText('Choose another Wi-Fi').click())
  await type('Wi-Fi password', 'typed anew')
  await join('Attic')
  expect(read()).toEqual(['Attic', 'swallow'])
  await type('Wi-Fi name', 'Home')
  // A device's hotspot, no network and another home network follow each other; none may replace
  // the name that the user typed.
  for (const ssid of ['VELMO-1000a90b01', '', 'Home5G']) await join(ssid)
  expect(read()).toEqual(['Home', 'sunflower'])
})

test('a network that the user has typed for one way of adding also stands in the form for the next way', async () => {
  runInAction(() => (netWorkStore.network.currentWifiSSID = 'Home5G'))
  // The phone is on "Home5G", yet the network tried before wins. Its password survives a corrected
  // name without a kept password, and gives way once "Attic" brings its own.
  const { read, type } = await openWifiForm({ Attic: 'swallow' }, { ssid: 'Home', password: 'sunflowr' })
  expect(read()).toEqual(['Home', 'sunflowr'])
  await type('Wi-Fi name', 'Home 2') // only the name was wrong
  expect(read()).toEqual(['Home 2', 'sunflowr'])
  await type('Wi-Fi name', 'Attic')
  expect(read()).toEqual(['Attic', 'swallow'])
})

// The name is typed by hand in both cases. Only the connection type decides: mobile data gives one
// warning, while a Wi-Fi with an empty name gives none.
test.each([
  ['over mobile data', 'cellular', 1],
  ['on a Wi-Fi whose name it hides', 'wifi', 0],
] as const)('a phone %s', async (_, network, refusals) => {
  const { type } = await openWifiForm()
  await type('Wi-Fi name', 'Home')
  await type('Wi-Fi password', 'sunflower')
  await act(async () => runInAction(() => (netWorkStore.network.type = network)))
  await act(async () => screen.getByText('Next').click())
  expect(warn).toHaveBeenCalledTimes(refusals)
})

test('while the phone is still on a device’s hotspot, the user is asked to return to the home Wi-Fi first', async () => {
  const { join, type } = await openWifiForm()
  await join('Home')
  await type('Wi-Fi password', 'sunflower')
  await join('VELMO-1000a90b01')
  await act(async () => screen.getByText('Next').click())
  expect(ask.mock.lastCall![0].desc).toMatch('still connected')
  // The same recorded dialog is asked twice. `isNeeded` has to read the current network at each
  // call, so the answer turns false once the phone is back on "Home".
  expect(ask.mock.lastCall![0].isNeeded!()).toBe(true)
  await join('Home')
  expect(ask.mock.lastCall![0].isNeeded!()).toBe(false)
})

test('if the user doesn’t want Wi-Fi passwords to be stored, the field is empty whenever the page opens', async () => {
  const { join, type, read, blur } = await openWifiForm({ Home: 'sunflower', Attic: 'swallow' })
  // No password is kept for this network, so the one typed next is the only candidate. It survives
  // leaving the page while the switch is still on.
  await join('Next door')
  await type('Wi-Fi password', 'typed')
  await blur()
  expect(read()[1]).toBe('typed')
  await join('Attic')
  await act(async () => screen.getByRole('switch').click())
  expect(read()[1]).toBe('swallow') // this device still needs it
  // Two rounds show that the password goes each time the page is left, not just the first time
  // after the switch.
  for (const _ of ['once', 'and again']) {
    await type('Wi-Fi password', 'typed')
    await blur()
    expect(read()[1]).toBe('')
  }
  // "sunflower" was stored for this network at the start, but with the switch off it isn't filled
  // in.
  await join('Home')
  expect(read()).toEqual(['Home', ''])
})
