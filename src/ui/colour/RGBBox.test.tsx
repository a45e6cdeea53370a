/*
 * Checks when a number typed into the panel is sent, and that the slider and the field of one
 * channel do not overwrite each other with stale values.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { RGBAdjustPanel } from './RGBBox'

it('a number typed for red, green or blue is sent when the field is left; an empty field sends nothing', () => {
  const onChange = vi.fn()
  const { unmount } = render(<RGBAdjustPanel initial={{ r: 10, g: 20, b: 30 }} onChange={onChange} />)
  const green = screen.getByRole<HTMLInputElement>('textbox', { name: 'Green' })
  // Replaces the whole text at once, so the loop below passes through the states of typing 128.
  const type = (value: string) => fireEvent.change(green, { target: { value } })
  type('')
  expect([green.value, onChange.mock.calls.length]).toEqual(['', 0])
  for (const digits of ['1', '12', '128']) type(digits)
  expect(onChange).not.toHaveBeenCalled()
  fireEvent.blur(green)
  expect(onChange).toHaveBeenCalledExactlyOnceWith({ r: 10, g: 128, b: 30 }, true)
  // The letter is dropped and 300 is capped at 255.
  type('300x')
  fireEvent.blur(green)
  expect([green.value, onChange.mock.lastCall![0].g]).toEqual(['255', 255])
  // Leaving an empty field brings back the last level, and the count of calls stays at 2.
  type('')
  fireEvent.blur(green)
  expect([green.value, onChange.mock.calls.length]).toEqual(['255', 2])
  type('7')
  unmount() // the sheet closes
  expect(onChange.mock.lastCall![0].g).toBe(7)
})

it('moving the slider replaces a typed number, even while its field has the focus', () => {
  const onChange = vi.fn()
  const { unmount } = render(<RGBAdjustPanel initial={{ r: 10, g: 20, b: 30 }} onChange={onChange} />)
  fireEvent.change(screen.getByRole('textbox', { name: 'Green' }), { target: { value: '200' } })
  fireEvent.keyDown(screen.getByRole('slider', { name: 'Green' }), { key: 'ArrowRight' })
  const chosen = onChange.mock.lastCall![0].g
  expect(screen.getByRole('textbox', { name: 'Green' })).toHaveProperty('value', String(chosen))
  // The text 200 was typed at level 20. Had it merely been ignored while the level differed, it
  // would show up again now.
  fireEvent.keyDown(screen.getByRole('slider', { name: 'Green' }), { key: 'ArrowLeft' }) // back to where it was
  expect(screen.getByRole('textbox', { name: 'Green' })).toHaveProperty('value', '20')
  unmount()
  expect(onChange.mock.lastCall![0].g).toBe(20)
})
