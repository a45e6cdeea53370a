import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { RGBAdjustPanel } from './RGBBox'

it('takes an exact number for each part, and sends nothing for an empty field', () => {
  const onChange = vi.fn()
  const { unmount } = render(<RGBAdjustPanel initial={{ r: 10, g: 20, b: 30 }} onChange={onChange} />)
  const green = screen.getByRole<HTMLInputElement>('textbox', { name: 'Green' })
  const type = (value: string) => fireEvent.change(green, { target: { value } })
  type('')
  expect([green.value, onChange.mock.calls.length]).toEqual(['', 0])
  for (const digits of ['1', '12', '128']) type(digits)
  expect(onChange).not.toHaveBeenCalled()
  fireEvent.blur(green)
  expect(onChange).toHaveBeenCalledExactlyOnceWith({ r: 10, g: 128, b: 30 }, true)
  type('300x')
  fireEvent.blur(green)
  expect([green.value, onChange.mock.lastCall![0].g]).toEqual(['255', 255])
  type('')
  fireEvent.blur(green)
  expect([green.value, onChange.mock.calls.length]).toEqual(['255', 2])
  type('7')
  unmount() // the sheet closes
  expect(onChange.mock.lastCall![0].g).toBe(7)
})
