/*
 * Checks that a key press on the ring changes the hue alone.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { HoloColorPicker } from '../spare/colorPickerIndex'

it('a ring with sliders reports the picked hue with the saturation and brightness of its sliders', () => {
  const onColorChanged = vi.fn()
  render(<HoloColorPicker defaultColor="#804040" onColorChanged={onColorChanged} />)
  fireEvent.keyDown(screen.getAllByRole('slider')[0]!, { key: 'ArrowRight' })
  // The hue goes from 0 to about 5 degrees; the highest part, 80, and the lowest, 40, stay.
  expect(onColorChanged).toHaveBeenLastCalledWith('#804540')
})
