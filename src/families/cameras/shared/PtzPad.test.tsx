/*
 * Plays touches on the Left key with fake timers and records what the pad reports, to tell a
 * resting finger from the start of a scroll.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { PtzPad } from './PtzPad'

test('a camera turns while a finger rests on the pad, and not when the user scrolls the page there', async () => {
  vi.useFakeTimers()
  try {
    const told: unknown[] = []
    render(<PtzPad onPressDirect={(direction) => told.push(direction)} onRelease={() => told.push('stop')} />)
    const touch = (how: 'touchStart' | 'touchEnd' | 'touchCancel') => {
      const finger = { identifier: 0, clientX: 5, clientY: 5, pageX: 5, pageY: 5 }
      const touches = how === 'touchStart' ? [finger] : []
      act(
        () => void fireEvent[how](screen.getByRole('button', { name: 'Left' }), { changedTouches: [finger], touches }),
      )
    }
    const wait = (time: number) => act(async () => void (await vi.advanceTimersByTimeAsync(time)))
    touch('touchStart')
    // Shorter than the rest that a press needs. The long wait after the cancelled touch would
    // reveal a command that comes late.
    await wait(80)
    touch('touchCancel')
    await wait(1000)
    expect(told).toEqual([])

    touch('touchStart')
    await wait(150)
    // 2 is left. Holding on for another 500 ms must not repeat it.
    expect(told).toEqual([2])
    await wait(500)
    touch('touchEnd')
    expect(told).toEqual([2, 'stop'])
  } finally {
    vi.useRealTimers()
  }
})
