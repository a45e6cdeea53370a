/*
 * Renders the pickers, turns their wheels with arrow keys and compares the calls that reach
 * `onChange` or the screen's callback. Wheels also report once when they appear, so most
 * expectations either include that first call or slice it off. Rerenders with other props check
 * that a wheel follows its caller as well as the user.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { QXTimePicker } from './QXTimePicker'
import { Scrollpicker } from './Scrollpicker'
import ScrollPickerScreen from '../spare/ScrollPickerScreen'

/**
 * `wheel` counts the sliders on the page, column by column. ArrowUp goes to the next row,
 * ArrowDown to the previous one.
 */
const turn = (wheel: number, key = 'ArrowUp') => {
  const node = screen.getAllByRole('slider')[wheel]!
  fireEvent.keyDown(node, { key })
  fireEvent.keyUp(node, { key })
}

it('a wheel reports its value once when it appears, then each column that is turned', () => {
  const onChange = vi.fn()
  render(
    <Scrollpicker
      list={[
        ['a', 'b', 'c'],
        [1, 2],
      ]}
      value={[1, 0]}
      onChange={onChange}
    />,
  )
  // The report on appearing is for the last column only: column 1, row 0.
  expect(onChange.mock.calls).toEqual([[1, 0]])
  turn(0)
  turn(0)
  // The first press goes from row 1 to row 2, the last one; the second can't go further and
  // reports nothing.
  expect(onChange.mock.calls.slice(1)).toEqual([[0, 2]])
})

it('a wheel with one column accepts a plain list of rows', () => {
  const onChange = vi.fn()
  render(<Scrollpicker list={['10', '15', '20']} value={2} onChange={onChange} />)
  turn(0, 'ArrowDown')
  expect(onChange.mock.calls).toEqual([
    [0, 2],
    [0, 1],
  ])
})

it('a wheel follows its props, also when the rows become fewer', () => {
  const onChange = vi.fn()
  const show = (rows: number, value: number) => (
    <Scrollpicker list={[Array.from({ length: rows }, (_, row) => row)]} value={[value]} onChange={onChange} />
  )
  const { rerender } = render(show(60, 40))
  rerender(show(45, 0))
  rerender(show(45, 44))
  // Moves that come from props aren't reported; the single call is the one on appearing.
  expect(onChange.mock.calls).toEqual([[0, 40]])
  rerender(show(10, 44))
  // Row 44 doesn't exist among 10 rows, so the wheel stops on the last, 9, and tells the caller.
  expect(onChange).toHaveBeenLastCalledWith(0, 9)
  rerender(show(0, 0))
  rerender(show(3, 0))
  expect(onChange).toHaveBeenCalledTimes(2)
})

it('a time wheel gets and reports its value as a time', () => {
  const onChange = vi.fn()
  const show = (value: string) => <QXTimePicker value={value} haveSec={false} onChange={onChange} />
  const { rerender } = render(show('08:30'))
  turn(1)
  expect(onChange.mock.calls).toEqual([['08:30'], ['08:31']])
  // The hour changes through the prop only, yet the next turn of the minutes must report it.
  rerender(show('21:31'))
  turn(1)
  expect(onChange).toHaveBeenLastCalledWith('21:32')
})

it('in a wheel for the time of day, midnight follows 23:59, and the hours have no unit', () => {
  const onChange = vi.fn()
  const show = (value: string) => <QXTimePicker value={value} haveSec={false} onChange={onChange} ofDay />
  const { rerender } = render(show('23:59'))
  turn(0)
  turn(1)
  turn(1, 'ArrowDown')
  // Each column wraps by itself: the minutes going from 59 to 00 leave the hour at 00.
  expect(onChange.mock.calls.slice(1)).toEqual([['00:59'], ['00:00'], ['00:59']])
  rerender(show('22:01'))
  turn(0)
  expect(onChange).toHaveBeenLastCalledWith('23:01')
  // Once among the hours and once among the minutes; a unit in the hour's label would prevent the
  // match.
  expect(screen.getAllByText('07')).toHaveLength(2)
})

it('“Save” on the wheel page passes the chosen rows to the caller, which closes the page itself', () => {
  const navigation = { setOptions: vi.fn(), goBack: vi.fn() }
  const _onHeaderRight = vi.fn()
  // Row -1 is shown as row 0, so one turn gives 1; the second column has no value and counts as 0.
  const params = { pickerProps: { list: [['5%', '10%'], ['m']], value: [-1] }, _onHeaderRight }
  render(<ScrollPickerScreen {...({ navigation, route: { params } } as any)} />)
  turn(0)
  render(navigation.setOptions.mock.lastCall![0].headerRight())
  fireEvent.click(screen.getByText('Save'))
  expect(_onHeaderRight).toHaveBeenCalledWith({ value: [1, 0], navigation })
  expect(navigation.goBack).not.toHaveBeenCalled()
})
