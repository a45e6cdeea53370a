/*
 * Renders the iPhone guide with faked native modules and checks its two ways on: asking for the
 * precise location when the network's name is hidden, and opening the right pairing page when it
 * is a device's.
 */
import { act, render, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { expect, test, vi } from 'vitest'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import IOSApGoConnectWifiScreen from './IOSApGoConnectWifiScreen'

/** Opens the guide on an iPhone, which is on this Wi-Fi network; undefined if it hides the name. */
function openGuide(ssid?: string) {
  // Changes the shared `phone` object in place, so it stays an iPhone for the rest of the file.
  Object.assign(phone, { os: 'ios', systemVersion: '17.5' })
  NativeModules['WifiInfoModule'] = { getCurrentNetwork: async () => ssid && { ssid } }
  // The permission counts as granted even when the name is missing, which is the state that
  // approximate location leaves an iPhone in.
  NativeModules['PermissionsModule'] = { check: async () => 'granted' }
  const navigation = {
    setOptions: vi.fn(),
    navigate: vi.fn(),
    isFocused: () => true,
    // Never calls its listener, so only the reaction to the network's name can open the next page.
    addListener: () => () => undefined,
  }
  const route = { key: 'k', name: 'IOSApGoConnectWifiScreen', params: { pairInfo: { pairType: 2 } } }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <IOSApGoConnectWifiScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
  return navigation
}

test('an iPhone that tells only its approximate location hides its Wi-Fi: the guide says so and leads to the settings', async () => {
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  openGuide()
  const row = await screen.findByText('Allow location')
  await act(async () => row.click())
  // The dialog comes after asynchronous checks, so the test waits for it instead of expecting it
  // right after the press.
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce())
  expect(ask.mock.lastCall![0].title).toBe('Turn on Precise Location')
})

test.each([
  ['VELMO-1000a90b01', 'IOSApPairingScreen'],
  ['HAP-ORNX-204417-KDPWS', 'IotCameraApPairingScreen'],
])('an iPhone that has joined %s goes on by itself', async (ssid, page) => {
  const { navigate } = openGuide(ssid)
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith(page, expect.anything()))
  expect(navigate.mock.lastCall![1].pairInfo).toMatchObject({ deviceSSID: ssid })
})
