/*
 * These tests render the page with a real `FoundDevices`, while its searches, its dialogs and the
 * navigation are mocks. `openPage` fills the list and starts an "esp" search, which hands its
 * listener to the one mock search; `reportDevice` then speaks through that listener as a search
 * would. Dialogs are not drawn: a test takes `confirmCallBack` from the recorded call of `ask` and
 * runs it as the user's yes. The mocks live as long as the module, so their calls add up from test
 * to test unless they are cleared.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { pressBackKey } from '../../../ui/overlays/backKey'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { products } from '../products'
import { FoundDevices, searchKinds } from './FoundDevices'
import OneClickAddScreen from './OneClickAddScreen'
import type { FoundDevice } from './PairProgress'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
const question = { close: vi.fn() }
const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue(question as never)
// Without this, pages of earlier tests would stay in the document, and `getByText` throws when it
// finds a text twice.
afterEach(cleanup)

/**
 * Kept because the last test overwrites both on the shared `phone` object and has to put them
 * back.
 */
const { apiLevel, os } = phone
vi.spyOn(products, 'ask').mockResolvedValue()
const pairInfo = { ssid: 'Home', bssid: '', password: 'sunflower' }
/**
 * Search kinds share this one object, so its counts don't tell which kind was called.
 */
const search = { addListener: vi.fn(), clearTask: vi.fn(), pair: vi.fn() }
for (const kind of Object.values(searchKinds)) vi.spyOn(kind, 'create').mockReturnValue(search as never)
/**
 * Uses the listener added last, so a page must have been opened before. `act` lets React draw the
 * change before the test goes on.
 */
const reportDevice = (news: object) => act(() => search.addListener.mock.lastCall![0](news))
const openPage = (navigation: object, ...devices: object[]) => {
  const found = new FoundDevices('Test ', pairInfo)
  found.addEarlier(devices as FoundDevice[])
  found.search('esp')
  const props = { navigation, route: { key: 'k', name: 'OneClickAddScreen', params: { found, pairInfo } } }
  return render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <OneClickAddScreen {...(props as any)} />
    </SafeAreaInsetsContext>,
  )
}

test('leaving the page ends its search before the page below starts another', () => {
  const calls: string[] = []
  const note = (name: string) => () => void calls.push(name)
  // Notes only the first call; after it the mock does nothing again, also for later tests.
  search.clearTask.mockImplementationOnce(note('end'))
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), goBack: note('back') }
  const { unmount } = openPage(navigation)
  pressBackKey()
  // Nothing is pending, so this is the question about leaving. Index 0 holds only while no earlier
  // test has opened a dialog.
  ask.mock.calls[0]![0].confirmCallBack!()
  // If only unmounting ended the search, "end" would come after "back" and the order below would
  // differ.
  unmount()
  expect(calls).toEqual(['end', 'back'])
})

test('each failed device shows the reason; if none has joined the Wi-Fi, the user can go back and correct the password', () => {
  const routes = ['ChooseWifiScreen', 'FusePairSearchScreen', 'OneClickAddScreen'].map((name) => ({ key: name, name }))
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const pop = vi.fn()
  const refused = (deviceid: string, failure: string) => ({ type: 'esp', status: 'reject', deviceid, failure })
  const nightLight = { type: 'ble', status: 'reslove', deviceid: 'c', provesNoWifi: true } // its success doesn't prove the password
  openPage(
    { ...navigation, pop, getState: () => ({ routes }) },
    refused('a', 'wifi'),
    refused('b', 'others'),
    nightLight,
  )
  screen.getByText('This device belongs to someone else')
  screen.getByText(/^Ask the owner/)
  // No device is pending, so `askToStop` goes on at once, without a dialog.
  fireEvent.click(screen.getByText('Is the password for “Home” right?'))
  // From the third of the three routes, two steps back lead to `ChooseWifiScreen`.
  expect(pop).toHaveBeenCalledWith(2)
})

test('a dialog stays open when a device is added meanwhile', () => {
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const refused = { type: 'esp', status: 'reject', deviceid: 'a', failure: 'wifi' }
  const pending = { type: 'esp', status: 'pending', deviceid: 'b' }
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  // The calls are read by position and count below, so those of earlier tests have to go first.
  ask.mockClear()
  question.close.mockClear()
  search.clearTask.mockClear()
  openPage(navigation, refused, pending)
  fireEvent.click(screen.getByText('Is the password for “Home” right?'))
  fireEvent.click(screen.getByText('Done'))
  // Both dialogs are open by now. This success changes what the first one may do, but must neither
  // close them nor leave the page.
  reportDevice({ ...pending, status: 'reslove' })
  expect([question.close.mock.calls, navigation.dispatch.mock.calls]).toEqual([[], []])

  // The order is that of the clicks: the password row first, then "Done".
  const [checkWifi, finish] = ask.mock.calls.map(([{ confirmCallBack }]) => confirmCallBack!)
  checkWifi!() // one device is on it by now
  // `hasJoinedWifi` is true now, so the callback shows one toast and returns before it would stop
  // the search.
  expect([toast.mock.calls.length, search.clearTask.mock.calls.length]).toEqual([1, 0])
  finish!()
  // `dispatch` receives a function of the navigation state. Calling it with a single route that
  // has the page's key "k" shows which route takes its place.
  const { routes } = navigation.dispatch.mock.lastCall![0]({ routes: [{ key: 'k' }] }).payload
  expect(routes).toMatchObject([{ params: { addedDevice: [{ deviceid: 'b' }], failed: [{ deviceid: 'a' }] } }])
})

test('a hotspot that the user has to join by hand comes after the other devices, unless one of them has failed', () => {
  Object.assign(phone, { os: 'android', apiLevel: 34 })
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const plug = { type: 'ap', status: 'init', deviceid: 'a', deviceSSID: 'VELMO-a', productFullName: 'Garden plug' }
  const known = { type: 'esp', status: 'pending', deviceid: 'b', productFullName: 'Camera' }
  const lamp = { ...plug, deviceid: 'c', deviceSSID: 'VELMO-c', productFullName: 'Garden lamp' }
  const fan = { ...plug, deviceid: 'e', deviceSSID: 'VELMO-e', productFullName: 'Garden fan' }
  openPage(navigation, known, plug, fan, { ...lamp, status: 'reject', failure: 'wifi' })
  screen.getByText('These need your help')
  screen.getByText('Is the password for “Home” right?')
  fireEvent.click(screen.getByText('Garden plug'))
  screen.getByText(/^Next in line/)
  // The camera was the last one pending, so the plug's turn would come now, but the failure holds
  // it back.
  reportDevice({ ...known, status: 'reject', failure: 'others' })
  expect(navigation.dispatch).not.toHaveBeenCalled()
  screen.getByText('This device belongs to someone else') // the user has to see it
  // Pending again, so the next hotspot that is pressed has to wait too.
  reportDevice(known)
  fireEvent.click(screen.getByText('Garden fan'))
  reportDevice({ ...fan, type: 'esp', status: 'init' }) // it can be added without the user's help now
  search.pair.mockClear()
  reportDevice({ ...known, status: 'reslove' })
  // The fan's turn has come, but as an "esp" device it goes to `pair` and the page stays.
  expect([search.pair.mock.lastCall![0].deviceid, navigation.dispatch.mock.calls]).toEqual(['e', []])
  reportDevice({ ...fan, type: 'esp', status: 'reslove' })
  // A further pending device makes the lamp wait in its turn.
  reportDevice({ ...known, deviceid: 'd', status: 'pending' })
  fireEvent.click(screen.getByText('Garden lamp'))
  reportDevice({ ...known, deviceid: 'd', status: 'reslove' })
  const { routes } = navigation.dispatch.mock.lastCall![0]({ routes: [{ key: 'k' }] }).payload
  // This time the waiting device is still a hotspot, so its turn leads to the guide for its
  // network.
  expect(routes).toMatchObject([{ name: 'ApGoConnectWifiScreen', params: { ssid: 'VELMO-c' } }])
  Object.assign(phone, { os, apiLevel })
})
