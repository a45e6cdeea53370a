/*
 * Types a text, presses Enter and counts whether the page saves or just goes back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import EditNameScreen from './EditNameScreen'

// Each case gives the old name, the typed one, and the expected calls of save and `goBack`. An
// unchanged name closes the page unsaved; an empty one does neither.
it.each([
  ['Lamp', 'Lamp', [0, 1]],
  ['Lamp', 'Desk lamp', [1, 0]],
  ['', '', [0, 0]],
])('for %j the keyboard’s “Done” saves %j only if it’s another name', async (defaultValue, value, calls) => {
  const [onRightComponentPress, goBack] = [vi.fn(), vi.fn()]
  const navigation = { setOptions: vi.fn(), goBack, isFocused: () => true } as never
  const params = { defaultValue, navOptions: { onRightComponentPress } }
  render(<EditNameScreen navigation={navigation} route={{ key: '', name: 'EditNameScreen', params }} />)
  const field = screen.getByRole('textbox')
  fireEvent.change(field, { target: { value } })
  await act(async () => void fireEvent.keyDown(field, { key: 'Enter' }))
  expect([onRightComponentPress, goBack].map(({ mock }) => mock.calls.length)).toEqual(calls)
})
