import { act, renderHook } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Platform } from '../../connectivity/partners/voiceAssistants'
import type { Thing } from '../../things/model/Thing'
import { useLateHelp } from './useLateHelp'
import * as voice from './voice/platforms'

test('what comes late stands below what is there, and what comes later still waits for the next time', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const alexa = [{ platform: 'alexa', name: 'Alexa' } as Platform]
  const answerAfter = (delay: number) =>
    vi.spyOn(voice, 'loadPlatforms').mockImplementation(async (_uiid, show) => {
      await new Promise((done) => setTimeout(done, delay))
      show(alexa)
    })
  const open = async (delay: number) => {
    answerAfter(delay)
    // A separate id for each run keeps the runs apart in the manuals map, which is shared by the
    // whole module.
    const thing = { deviceid: `after ${delay}`, uiid: 1, groupThing: false } as Thing
    const { result, unmount } = renderHook(() => useLateHelp(thing))
    const isCompleteAtOnce = result.current.isComplete
    await act(() => vi.advanceTimersByTimeAsync(5000))
    const { voicePlace, isComplete } = result.current
    unmount()
    return [voicePlace, isCompleteAtOnce, isComplete]
  }
  // 50 ms is under the 300 ms of sliding in, so the place is "usual"; 400 ms is over it, so "end".
  // At 4000 ms the 3000 ms timer has already closed the hook, `show` is ignored and no place is
  // chosen.
  expect(await open(50)).toEqual(['usual', false, true])
  expect(await open(400)).toEqual(['end', false, true])
  expect(await open(4000)).toEqual([undefined, false, true])
})
