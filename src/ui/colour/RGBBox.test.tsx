import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { RGBAdjustPanel } from './RGBBox'

it('takes an exact number for each part, and sends nothing for an empty field', () => {
  const onChange = vi.fn()
  render(<RGBAdjustPanel initial={{ r: 10, g: 20, b: 30 }} onChange={onChange} />)
  const green = screen.getByRole<HTMLInputElement>('textbox', { name: 'Green' })
  const type = (value: string) => fireEvent.change(green, { target: { value } })
  type('')
  expect([green.value, onChange.mock.calls.length]).toEqual(['', 0])
  type('128')
  expect(onChange).toHaveBeenLastCalledWith({ r: 10, g: 128, b: 30 }, true)
  type('300x')
  expect([green.value, onChange.mock.lastCall![0].g]).toEqual(['255', 255])
  type('')
  fireEvent.blur(green)
  expect(green.value).toBe('255')
})
