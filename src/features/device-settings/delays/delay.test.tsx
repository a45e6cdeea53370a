/*
 * Checks how a countdown is worded, and that the countdown page does its work on the device even
 * when the cloud can't be reached.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import lights from '../../../families/lights/templates'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import BleSettingDelayScreen from './BleSettingDelayScreen'
import { describeDelay } from './delay'

// `$&` would be replaced by the matched text if the name were passed to `String.replace` as a
// pattern. Outlet 0 leaves the name out, and 255 replaces it with “All channels”.
test.each([
  [{ outlet: 0, minutes: 5, isOn: false }, 'Off in 5 min'],
  [{ outlet: 1, minutes: 90, isOn: true }, 'Bar $&: on in 1 h 30 min'],
  [{ outlet: 255, minutes: 1, isOn: true }, 'All channels: on in 1 min'],
])('%o', (delay, text) => expect(describeDelay(delay, 'Bar $&')).toBe(text))

test('without the cloud a countdown begins all the same; the user is told that the history may lack it', async () => {
  const { things, sent } = aHome(lights, { uiid: 166, params: { addr: '5a3c1e07' } })
  const report = vi.spyOn(ThirdPartyDeviceApi, 'sendDelaySettingToServer').mockRejectedValue({ error: 12 })
  const tell = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  openPage(BleSettingDelayScreen, things[0])
  fireEvent.click(screen.getByRole('button', { name: 'Start countdown' }))
  // The first message confirms the countdown once the device has it; the second follows when the
  // report to the cloud has failed.
  await vi.waitFor(() => expect(tell).toHaveBeenCalledTimes(2))
  expect([sent.length, report.mock.calls.length]).toEqual([1, 1])
  expect(tell.mock.lastCall![0]).toBe('Off in 5 min. It may be missing from the countdown history.')
})
