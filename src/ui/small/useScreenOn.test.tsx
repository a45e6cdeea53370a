/*
 * Checks that `useScreenOn` follows the focus of its page, using a made-up navigation object whose
 * events the test fires itself.
 */
import { NavigationContext } from '@react-navigation/native'
import { act, render } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { expect, test, vi } from 'vitest'
import { useScreenOn } from './useScreenOn'

test('the phone may lock itself while another page covers the one that keeps it awake', () => {
  const keepScreenAwake = vi.spyOn(NativeModules['PhoneModule'], 'keepScreenAwake').mockImplementation(() => undefined)
  // Keeps the latest listener for each event, so that the test can call it.
  const listeners: Record<string, () => void> = {}
  const navigation = {
    isFocused: () => true,
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener
      return () => undefined
    },
  }
  function Search() {
    useScreenOn()
    return null
  }
  render(
    <NavigationContext value={navigation as never}>
      <Search />
    </NavigationContext>,
  )
  act(() => listeners['blur']?.())
  act(() => listeners['focus']?.())
  // One call for the first render in front, one for the blur and one for the return.
  expect(keepScreenAwake.mock.calls).toEqual([[true], [false], [true]])
})
