/*
 * Feeds a layout event to the hook under a fake navigation object whose focus can be switched, and
 * reads the height back after each step.
 */
import { NavigationContext } from '@react-navigation/native'
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { getFootHeight, useFoot } from './foot'

test('toasts stay above the bottom bar of the visible page, not of a page below it', () => {
  let isFocused = true
  const navigation = { isFocused: () => isFocused } as never
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContext value={navigation}>{children}</NavigationContext>
  )
  const { result, unmount } = renderHook(useFoot, { wrapper })
  result.current({ nativeEvent: { layout: { height: 500 } } } as never)
  expect(getFootHeight()).toBe(500)
  // Focus is asked for when the height is read, so no new layout event is needed.
  isFocused = false
  expect(getFootHeight()).toBe(0)
  isFocused = true
  unmount()
  expect(getFootHeight()).toBe(0)
})
