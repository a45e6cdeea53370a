/*
 * Presses through the whole page, from choosing a type to adding the device, with the Bluetooth
 * call, the store and the pause replaced. The test decides when the pause ends, so it can press
 * while the page is still busy.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import * as transport from '../../../connectivity/bluetooth/advertisingTransport'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { RemoteStore } from '../../../things/local/RemoteStore'
import AddRemoteDeviceScreen from './AddRemoteDeviceScreen'

vi.mock('../../../things/local/LocalThing', () => ({
  LocalThing: class {},
  Remote: class {
    /**
     * Without pairing params or a first key, the page sends `{}`.
     */
    protocol = {}
  },
}))
vi.mock('../../../things/local/RemoteStore', () => ({ RemoteStore: { addRemote: vi.fn() } }))
// 6667 is among the types stored only on the phone, so the page needs no network and creates a
// `Remote`.
vi.mock('./remoteTypes', () => ({
  getRemoteGroups: () => [{ title: 'REMOTE_2_4G_TITLE', types: [{ uiid: 6667, name: 'DEVICES_FOUND' }] }],
}))
afterEach(cleanup)

test('quick presses send a receiver one command, and add it once', async () => {
  const call = vi.spyOn(transport, 'handleAdvertising').mockResolvedValue({ error: 0 })
  const add = vi.mocked(RemoteStore.addRemote)
  let rest = () => {}
  // The pause lasts until the test calls `rest`.
  vi.spyOn(PairUtils, 'sleep').mockImplementation(() => new Promise((done) => (rest = done)))
  const navigation = {
    setOptions: vi.fn(),
    isFocused: () => true,
    addListener: () => () => undefined,
    getState: () => ({ index: 1, routes: [] }),
    popToTop: vi.fn(),
  }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <AddRemoteDeviceScreen navigation={navigation as never} route={{ key: 'k', params: undefined } as never} />
    </SafeAreaInsetsContext>,
  )
  const press = (name: string) => act(async () => screen.getByLabelText(name).click())
  await press('Found near you')
  await press('Connect')
  // The call has succeeded, but its pause still runs, so this press must send nothing.
  await press('Connect again')
  expect(call).toHaveBeenCalledOnce()
  await act(async () => rest())
  await press('Yes, add it')
  // Adding returned true, so the page goes on ignoring presses.
  await press('Yes, add it') // the page is sliding away
  expect([add.mock.calls.length, navigation.popToTop.mock.calls.length]).toEqual([1, 1])
})
