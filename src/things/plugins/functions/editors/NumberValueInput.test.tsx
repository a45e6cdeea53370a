/*
 * Renders the field and its slider with a range from -40 to 80 and checks what reaches `onChange`
 * after typing, sliding and leaving the field.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { NumberValueInput } from './NumberValueInput'

test('accepts zero, also if negative numbers are possible; an emptied field means the lowest value; moving the slider replaces the typed text', () => {
  const onChange = vi.fn()
  render(<NumberValueInput label="Outside" value={21} min={-40} max={80} onChange={onChange} />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  const type = (value: string) => fireEvent.change(field, { target: { value } })
  type('0')
  fireEvent.blur(field)
  expect(onChange).toHaveBeenLastCalledWith(0)
  for (const unfinished of ['', '-']) {
    // This reports 2, so the -40 below can only come from the unfinished text.
    type('2')
    type(unfinished) // "Save" may be pressed now
    expect(onChange).toHaveBeenLastCalledWith(-40)
  }
  type('5')
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' })
  // Forgets the slider's own call, so that only a call made by leaving the field would count.
  onChange.mockClear()
  fireEvent.blur(field)
  expect(onChange).not.toHaveBeenCalled()
})
