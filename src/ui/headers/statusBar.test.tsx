/*
 * Checks that `StatusBarScheme` passes its page's scheme to the bar and its colour to
 * `fullWindow`, and withdraws both on unmount. Rendered without a navigator, the page counts as in
 * front at once.
 */
import { render } from '@testing-library/react'
import { StatusBar } from 'react-native'
import { expect, test, vi } from 'vitest'
import { SchemeContext } from '../../core/look/ColorSchemeUtil'
import { fullWindow } from '../../core/look/fullWindow'
import { phone } from '../../native/phone'
import { StatusBarScheme } from './statusBar'

test('the status bar’s text is light on a dark page, and dark again when that page is closed', () => {
  const { os } = phone
  // `updateStatusBar` calls `setBarStyle` on Android alone.
  phone.os = 'android'
  const setBarStyle = vi.spyOn(StatusBar, 'setBarStyle')
  const page = (scheme: 'light' | 'dark') => (
    <SchemeContext value={scheme}>
      <StatusBarScheme color={scheme === 'dark' ? '#101317' : undefined} />
    </SchemeContext>
  )
  const lamp = render(page('light'))
  expect(setBarStyle).toHaveBeenLastCalledWith('dark-content')
  lamp.rerender(page('dark')) // it was switched off
  expect(setBarStyle).toHaveBeenLastCalledWith('light-content')
  expect(fullWindow.besideColor).toBe('#101317') // on a tablet, the page goes on there
  // With no page registered, the app's own scheme decides again.
  lamp.unmount()
  expect(fullWindow.besideColor).toBeUndefined()
  expect(setBarStyle).toHaveBeenLastCalledWith('dark-content')
  // `phone` is shared, so its old value is put back.
  phone.os = os
})
