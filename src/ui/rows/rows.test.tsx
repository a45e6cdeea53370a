/*
 * Renders the components into a DOM and checks them as a user meets them, by text, role and label.
 * Mocks stand for the callers and never send new props back, so whatever changes on the screen
 * after a click comes from the component itself. Comparing `mock.calls` whole checks the arguments
 * and also that there was no second call.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { QXArrayView } from './QXArrayView'
import { QXMessageItem } from '../spare/QXMessageItem'
import { QXTextInput } from './QXTextInput'
import { QXValueSelector } from '../spare/QXValueSelector'
import { SwitchRowItem } from '../spare/SwitchRowItem'

// The pressed item gets itself and its index, here 1 for the second row. An empty list and
// undefined data must both leave no markup at all, not even an empty wrapper.
test('a list made from data reports the pressed row, and draws nothing without rows', () => {
  const onPress = vi.fn()
  const item = { name: 'Kitchen', value: 3, onPress }
  const { container, rerender } = render(<QXArrayView data={[{ name: 'Hall' }, item]} />)
  fireEvent.click(screen.getByText('Kitchen'))
  expect(onPress.mock.calls).toEqual([[item, 1]])
  rerender(<QXArrayView data={[]} />)
  expect(container.innerHTML).toBe('')
  rerender(<QXArrayView data={undefined} />)
  expect(container.innerHTML).toBe('')
})

// The mock doesn't pass the new state back, so `aria-checked` has to stay `false` although `true`
// was reported.
test('a press on a switch row reports the new state, but the row only changes with its props', () => {
  const onPress = vi.fn()
  render(<SwitchRowItem leftText="Alarm" iconType={SwitchRowItem.SWITCH} iconStateOn={false} onPress={onPress} />)
  fireEvent.click(screen.getByRole('switch', { name: 'Alarm' }))
  expect(onPress.mock.calls).toEqual([[true]])
  expect(screen.getByRole('switch').getAttribute('aria-checked')).toBe('false')
})

// `queryByText` returns null for a missing text, where `getByText` would throw.
test('a value selector shows the caller’s own component in place of the value', () => {
  render(<QXValueSelector name="Color" value="red" customValueComponent={<b>green</b>} />)
  expect(screen.queryByText('red')).toBeNull()
  expect(screen.getByText('green')).toBeTruthy()
})

// Months count from 0 in `Date`, so 2 is March: day 5, 9 hours and 7 minutes give `03-05 09:07`.
test('a message shows its time with two digits', () => {
  render(<QXMessageItem type={3} date={new Date(2026, 2, 5, 9, 7)} />)
  expect(screen.getByText('03-05 09:07')).toBeTruthy()
})

test('a text field has buttons that clear it and show a hidden password', () => {
  const onChangeText = vi.fn()
  render(<QXTextInput leftText="Password" secureTextEntry showIconEye value="moon" onChangeText={onChangeText} />)
  const field = screen.getByLabelText('Password')
  expect(field.getAttribute('type')).toBe('password')
  fireEvent.click(screen.getByRole('button', { name: 'Show what you type' }))
  expect(field.getAttribute('type')).not.toBe('password')
  fireEvent.click(screen.getByRole('button', { name: 'Clear text' }))
  expect(onChangeText.mock.calls).toEqual([['']])
})
