/*
 * Sends clicks at two buttons under the overlay host through the capture listener on `document`,
 * with a fake clock that moves 150 ms before each one, so that neighbours fall within the 300 ms
 * of a double tap.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { Pressable } from 'react-native'
import { expect, onTestFinished, test, vi } from 'vitest'
import { dropSecondClicks } from './dropSecondClicks'
import { openLayer } from './layers'
import { OverlayHost } from './OverlayHost'

test('the second half of a double tap doesn’t press a button of the dialog that the first half has opened', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  onTestFinished(dropSecondClicks())
  const next = vi.fn()
  const remove = vi.fn()
  const ask = () => void openLayer(<Pressable accessibilityLabel="Delete" onPress={remove} />)
  render(
    <OverlayHost>
      <Pressable accessibilityLabel="Next" onPress={next} />
      <Pressable accessibilityLabel="Ask" onPress={ask} />
    </OverlayHost>,
  )
  const click = (name: string, detail: number, clientY = 100) => {
    act(() => void vi.advanceTimersByTime(150))
    act(() => void fireEvent.click(screen.getByLabelText(name), { detail, clientX: 50, clientY }))
  }
  click('Next', 1)
  click('Next', 2) // both count: no page or dialog has opened between them
  expect(next).toHaveBeenCalledTimes(2)
  click('Ask', 3)
  click('Delete', 4)
  expect(remove).not.toHaveBeenCalled()
  // The dropped click wasn't recorded, so the last tap is still the one on "Ask", now 300 ms old
  // and no longer under the limit. This click records the screen with the dialog, which the next
  // two then match.
  click('Delete', 0) // a key
  click('Delete', 2, 200)
  click('Delete', 5, 200)
  expect(remove).toHaveBeenCalledTimes(3)
})
