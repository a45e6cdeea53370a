/*
 * Tests two rules around the sign-in page: what happens before the app closes, and what a guest
 * needs to go on. The first test compares the order of calls to spies, the second presses the
 * button of the real dialog in an `OverlayHost`. Both change shared modules, which the cleanup
 * puts back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { layers } from '../../../ui/overlays/layers'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { accountPorts } from '../shared/ports'
import { askGuest } from './AnonymousLoginComponent'
import { leaveSignIn } from '../shared/leaveSignIn'

afterEach(async () => {
  // Loops over a copy, as closing a layer may change `layers`.
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
  vi.restoreAllMocks()
  await localeStore.clear()
})

test('leaving the sign-in page first reports the cancellation to a waiting partner app and to widgets, then closes the app', async () => {
  const { HuaWeiAppFlip, PhoneModule } = NativeModules
  const reply = vi.fn()
  const getHuaWeiAppFlip = async () => ({ REQUEST_CODE: 7 })
  Object.assign(HuaWeiAppFlip, { getHuaWeiAppFlip, replyHuaWeiAppFlipAuthFail: reply })
  const widgets = vi.spyOn(accountPorts, 'onPressBackFromLoginScreen')
  const exit = vi.spyOn(PhoneModule, 'exitApp')
  await leaveSignIn()
  // The 7 is the request code from the fake above, so the reply belongs to the waiting request.
  expect(reply.mock.calls).toEqual([[7, 0, -6, 'userCancel']])
  // `invocationCallOrder` counts across mocks, so the numbers are comparable: 4, 5, 6 equals its
  // sorted copy, 5, 4, 6 doesn't.
  const order = [widgets, reply, exit].map((spy) => spy.mock.invocationCallOrder[0]!)
  expect(order).toEqual([...order].sort((a, b) => a - b))
})

test('a guest has to choose a country before continuing', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const onContinue = vi.fn()
  const goOn = () => fireEvent.click(screen.getByRole('button', { name: I18n.t('ANONYMOUS_CONTINUE') }))
  localeStore.locale = { id: '', country: '', countryCode: '', region: '' }
  render(<OverlayHost />)
  act(() => askGuest({ onPressCountry: vi.fn(), onContinue }))
  goOn()
  expect(toast).toHaveBeenCalledWith(I18n.t('PLEASE_SELECT_COUNTRY_OR_REGION'))
  // One remaining layer means that the dialog stayed open.
  expect([onContinue.mock.calls.length, layers.length]).toEqual([0, 1])
})
