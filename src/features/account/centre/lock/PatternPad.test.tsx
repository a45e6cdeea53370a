/*
 * Drives the pad in its two ways of input, a finger that draws and buttons pressed one by one, and
 * checks which patterns reach onDrawn. Both ways share one line and end in the same finishing
 * step.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { columnWidth } from '../../../../core/look/measures'
import { padSize } from './dots'
import { PatternPad } from './PatternPad'

test('a pattern is complete when the finger is lifted, but not when a call interrupts the touch', () => {
  const onDrawn = vi.fn()
  render(<PatternPad onDrawn={onDrawn} />)
  const side = Math.min(columnWidth() * 0.82, 340)
  const touch = (how: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', dot: number) => {
    // Turns pad units into pixels, for x and y alike, so the finger moves down the diagonal: 50 is
    // dot 1 and 150 is dot 5.
    const at = (dot * side) / padSize
    const finger = { identifier: 0, clientX: at, clientY: at, pageX: at, pageY: at }
    const isOver = how === 'touchEnd' || how === 'touchCancel'
    fireEvent[how](screen.getByRole('img'), { changedTouches: [finger], touches: isOver ? [] : [finger] })
  }
  for (const end of ['touchCancel', 'touchEnd'] as const) {
    touch('touchStart', 50)
    touch('touchMove', 150)
    touch(end, 150)
  }
  expect(onDrawn.mock.calls).toEqual([['15']])
})

test('a user who can’t draw presses the dots one by one, and a screen reader says how many are chosen', () => {
  const onDrawn = vi.fn()
  render(<PatternPad onDrawn={onDrawn} />)
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
  expect(screen.queryByRole('button', { name: 'Done' })).toBeNull()
  press('Row 2, column 2')
  press('Clear')
  // The step from 1 to 3 adds 2, the second press on 3 adds nothing, and 6 makes it 1236.
  for (const dot of ['Row 1, column 1', 'Row 1, column 3', 'Row 1, column 3', 'Row 2, column 3']) press(dot)
  expect(screen.getByText('4').getAttribute('aria-live')).toBe('polite') // with the one that the line crosses
  press('Done')
  // The line is empty after the first press, so this one only shows a hint.
  press('Done')
  expect(onDrawn.mock.calls).toEqual([['1236']])
})
