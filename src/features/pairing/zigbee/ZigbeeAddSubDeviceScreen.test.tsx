/*
 * Renders the screen for a hub with one known sub-device, then loads the home in two steps and
 * reads the count after each.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import hubs from '../../../families/panels/hub/types'
import { aHome } from '../../../things/kits/aHome'
import ZigbeeAddSubDeviceScreen from './ZigbeeAddSubDeviceScreen'

// A command that never settles, so no reply can change the screen during the test.
vi.mock('../../../things/command/commandThing', () => ({ commandThing: () => new Promise(() => undefined) }))
afterEach(cleanup)

test('devices that the hub had before aren’t counted as new when the rest of the home loads', () => {
  const hub = { uiid: 96, deviceid: 'hub', params: { subDevices: [{ deviceid: 'old' }] } }
  const behind = (deviceid: string) => ({ uiid: 96, deviceid, params: { parentid: 'hub' } })
  // At first the home holds the hub alone; `old` is known just by its id in `subDevices`.
  const [thing] = aHome(hubs, hub).things
  const addListener = () => () => undefined
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), isFocused: () => true, addListener }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <ZigbeeAddSubDeviceScreen {...({ navigation, route: { key: 'k', params: { thing } } } as any)} />
    </SafeAreaInsetsContext>,
  )
  // The id `old` is in the hub's own list, so the count stays 0.
  act(() => void aHome(hubs, hub, behind('old')))
  expect(screen.getByText(/^Joined so far/).textContent).toBe('Joined so far: 0')
  // The id `new` is in neither source of earlier devices, so it counts.
  act(() => void aHome(hubs, hub, behind('old'), behind('new')))
  expect(screen.getByText(/^Joined so far/).textContent).toBe('Joined so far: 1')
})
