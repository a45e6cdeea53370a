import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { pressBackKey } from '../../../ui/overlays/backKey'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import OneClickAddScreen from './OneClickAddScreen'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
const question = { close: vi.fn() }
const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue(question as never)
afterEach(cleanup)

const pairInfo = { ssid: 'Home', bssid: '', password: 'sunflower' }
const open = (navigation: object, params: object) => {
  const props = { navigation, route: { key: 'k', name: 'OneClickAddScreen', params: { pairInfo, ...params } } }
  return render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <OneClickAddScreen {...(props as any)} />
    </SafeAreaInsetsContext>,
  )
}

test('its search has ended when the page below begins the next one', () => {
  const calls: string[] = []
  const note = (name: string) => () => void calls.push(name)
  const search = { addListener: vi.fn(), clearTask: note('end'), update: vi.fn(), pair: vi.fn() }
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), goBack: note('back') }
  const { unmount } = open(navigation, { espOrBleDevice: [], mulEspPairingProgress: search, apDevicePairQueue: [] })
  pressBackKey()
  ask.mock.calls[0]![0].confirmCallBack!()
  unmount()
  expect(calls).toEqual(['end', 'back'])
  expect(question.close).toHaveBeenCalled()
})

test('a row says why its device was refused; a Wi-Fi that nobody has joined leads back to its password', () => {
  const routes = ['ChooseWifiScreen', 'FusePairSearchScreen', 'OneClickAddScreen'].map((name) => ({ key: name, name }))
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const pop = vi.fn()
  const refused = (deviceid: string, failure: string) => ({ type: 'esp', status: 'reject', deviceid, failure })
  const nightLight = { type: 'ble', status: 'reslove', deviceid: 'c', provesNoWifi: true } // it proves nothing
  const espOrBleDevice = [refused('a', 'wifi'), refused('b', 'others'), nightLight]
  open({ ...navigation, pop, getState: () => ({ routes }) }, { espOrBleDevice, apDevicePairQueue: [] })
  screen.getByText('This device belongs to someone else')
  fireEvent.click(screen.getByText('Is the password for “Home” right?'))
  expect(pop).toHaveBeenCalledWith(2)
})

test('a device that is added while somebody is being asked leaves them the answer', () => {
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const search = { addListener: vi.fn(), clearTask: vi.fn(), update: vi.fn(), pair: vi.fn() }
  const refused = { type: 'esp', status: 'reject', deviceid: 'a', failure: 'wifi' }
  const pending = { type: 'esp', status: 'pending', deviceid: 'b' }
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  ask.mockClear()
  question.close.mockClear()
  open(navigation, { espOrBleDevice: [refused, pending], mulEspPairingProgress: search, apDevicePairQueue: [] })
  fireEvent.click(screen.getByText('Is the password for “Home” right?'))
  fireEvent.click(screen.getByText('Done'))
  act(() => search.addListener.mock.lastCall![0]([{ ...pending, status: 'reslove' }]))
  expect([question.close.mock.calls, navigation.dispatch.mock.calls]).toEqual([[], []])

  const [checkWifi, finish] = ask.mock.calls.map(([{ confirmCallBack }]) => confirmCallBack!)
  checkWifi!() // one device is on it by now
  expect([toast.mock.calls.length, search.clearTask.mock.calls.length]).toEqual([1, 0])
  finish!()
  expect(navigation.dispatch).toHaveBeenCalledOnce()
})

test('those that the user has to add by hand stay on the list, and have their turn after the others', () => {
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), dispatch: vi.fn() }
  const plug = { type: 'ap', status: 'init', deviceid: 'a', deviceSSID: 'VELMO-a', productFullName: 'Garden plug' }
  const camera = { ...plug, deviceid: 'b', deviceSSID: 'HAP-b', productFullName: 'Camera' }
  const known = { type: 'esp', status: 'pending', deviceid: 'b', productFullName: 'Camera' }
  const byHand = { devices: [plug, camera], deviceInfo: { a: { pairMode: 0 } } }
  const search = { addListener: vi.fn(), clearTask: vi.fn(), update: vi.fn(), pair: vi.fn() }
  open(navigation, { espOrBleDevice: [known], mulEspPairingProgress: search, apDevicePairQueue: [], byHand })
  screen.getByText('These need your help')
  expect(screen.getAllByText('Camera')).toHaveLength(1) // it has heard the home Wi-Fi meanwhile
  fireEvent.click(screen.getByText('Garden plug'))
  screen.getByText(/^Next in line/)
  expect(navigation.dispatch).not.toHaveBeenCalled()
  act(() => search.addListener.mock.lastCall![0]([{ ...known, status: 'reject' }]))
  const { routes } = navigation.dispatch.mock.lastCall![0]({ routes: [{ key: 'k' }] }).payload
  expect(routes).toMatchObject([
    { name: 'ApGoConnectWifiScreen', params: { ssid: 'VELMO-a', deviceInfo: byHand.deviceInfo } },
  ])
})
