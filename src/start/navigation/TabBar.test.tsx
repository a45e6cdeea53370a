/*
 * Renders the tab bar over a faked navigation state and presses a tab, once without and once with
 * unsaved changes. The spy on dispatch replaces the real navigation and records which actions the
 * press sends.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { expect, it, vi } from 'vitest'
import { navigationRef } from '../../core/navigation/navigation'
import { knowRoutes } from '../../things/detail/openPage'
import * as leaving from '../../ui/page/leaving'
import { TabBar } from './TabBar'

const frame = { x: 0, y: 0, width: 390, height: 844, top: 0, bottom: 0, left: 0, right: 0 }

it.each([
  ['closes', false],
  ['keeps', true],
])('a press on a tab %s the pages above its first one, as unsaved changes are %s', (_, isUnsaved) => {
  knowRoutes('HomePageScreen')
  vi.spyOn(leaving, 'hasUnsaved').mockReturnValue(isUnsaved)
  // Both cases share this spy, so the calls of the first must be cleared before the second counts
  // its own.
  const dispatch = vi.spyOn(navigationRef, 'dispatch').mockClear().mockReturnValue()
  // Index 1 puts RoomEditScreen on top, so there is a page to close.
  const state = {
    key: 'pages',
    index: 1,
    routes: [{ name: 'HomePageScreen' }, { name: 'RoomEditScreen', key: 'room' }],
  }
  const getParent = () => ({ getState: () => ({ routes: [{ name: 'HomePage', state }] }) })
  render(
    <SafeAreaProvider initialMetrics={{ insets: frame, frame }}>
      <TabBar current="HomePage" navigation={{ getParent } as never} />
    </SafeAreaProvider>,
  )
  fireEvent.click(screen.getByRole('tab', { name: 'Home' }))
  const actions = dispatch.mock.calls.map(([action]) => (action as { type: string }).type)
  // Closing comes before navigating; with unsaved changes only NAVIGATE is left.
  expect(actions).toEqual([...(isUnsaved ? [] : ['POP_TO_TOP']), 'NAVIGATE'])
})
