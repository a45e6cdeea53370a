/*
 * Renders a `DashboardComponent` and sends its slider touches and a key, to pin down which values
 * reach the listeners and in which order. `openRing` gathers the calls of its three listeners in
 * one list, so a missing, extra or misplaced call fails the comparison.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { DashboardComponent } from './DashboardComponent'

const createTouch = (pageX: number, pageY: number) => {
  const changedTouches = [{ identifier: 0, pageX, pageY, clientX: pageX, clientY: pageY }]
  // A lifted finger is still in `changedTouches`, but no longer in `touches`.
  return { start: { changedTouches, touches: changedTouches }, end: { changedTouches, touches: [] } }
}

/** From 16 to 31 °C in half degrees; the middle of the ring lies at 114, 114. */
function openRing(disabled = false) {
  const calls: unknown[] = []
  const note = (name: string) => (value: number) => void calls.push([name, value])
  render(
    <DashboardComponent
      min={32}
      max={62}
      value={47}
      radius={100}
      showButtonCircle
      disabled={disabled}
      onGrant={note('grant')}
      onChange={note('change')}
      onComplete={note('complete')}
    />,
  )
  const tap = (x: number, y: number) => {
    const { start, end } = createTouch(x, y)
    fireEvent.touchStart(screen.getByRole('slider'), start)
    fireEvent.touchEnd(screen.getByRole('slider'), end)
  }
  return { calls, tap }
}

it('moves to a tap on its ring without calling `onChange`, and ignores taps beside the ring', () => {
  const { calls, tap } = openRing()
  tap(114, 15)
  // The knob now lies at 114, 14, about 36 points away, which is beyond its radius of 12.
  tap(150, 20) // right of the half ring
  tap(110, 114) // the children in the middle
  expect(calls).toEqual([
    ['grant', 62],
    ['complete', 62],
  ])
  // Right of the middle, too, but only 6 points from the knob, so it counts.
  tap(120, 15) // the knob is there by now
  expect(calls.slice(2)).toEqual([
    ['grant', 62],
    ['complete', 62],
  ])
})

it('reports only the end of a touch while it is disabled', () => {
  const { calls, tap } = openRing(true)
  tap(114, 15)
  // A disabled ring passes no `stepped`, so the key changes and reports nothing.
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowUp' })
  expect(calls).toEqual([['complete', 47]])
})

it('follows the finger, but doesn’t jump from one end of its range to the other', () => {
  vi.spyOn(Date, 'now').mockReturnValue(1e12)
  const { calls } = openRing()
  const slider = screen.getByRole('slider')
  fireEvent.touchStart(slider, createTouch(14, 114).start)
  // About 26° above the leftmost point: 32 + 30 * 116 / 180 is 51.3, rounded to 51.
  fireEvent.touchMove(slider, createTouch(24, 70).start)
  // The foot stands for 32, a leap of 19 from 51; more than a quarter of the range (7.5) is
  // refused.
  fireEvent.touchMove(slider, createTouch(114, 214).start)
  fireEvent.touchEnd(slider, createTouch(24, 70).end)
  expect(calls).toEqual([
    ['grant', 47],
    ['change', 51],
    ['complete', 51],
  ])
  vi.restoreAllMocks()
})
