/*
 * Tests how typed text is corrected and how the buttons round and stop at the bounds.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { createRef } from 'react'
import { expect, test } from 'vitest'
import { keepDecimal, QXAddAndReduce } from './QXAddAndReduce'

test.each([
  ['007', '7'],
  ['12', '10.0'],
  ['3.14', '3.1'],
  ['3.00', '3.0'],
  ['٢٫٥', '2.5'],
  ['2,5', '2.5'],
  ['.5', '0.5'],
  ['0.05', '0.0'],
  ['5..5', '5.5'],
  ['3a', '3'],
  ['', '0'],
  ['.', 0],
])('typing "%s" gives %s', (text, kept) => expect(keepDecimal(text)).toBe(kept))

test.each([
  ['0.3', 'Less', '0.2'],
  ['0.05', 'Less', '0.0'],
  ['9.95', 'More', '10.0'],
])('from %s, %s gives %s', (defaultValue, button, value) => {
  const ref = createRef<{ _getValue(): string | number }>()
  render(<QXAddAndReduce ref={ref} defaultValue={defaultValue} />)
  fireEvent.click(screen.getByRole('button', { name: button }))
  expect(ref.current!._getValue()).toBe(value)
})
