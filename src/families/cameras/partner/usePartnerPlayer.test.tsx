/*
 * Checks that `usePartnerPlayer` starts the picture again when the app returns, except after a
 * pause by the user. The hook runs with a fake navigation that is always focused, and the test
 * itself reports the changes of the app's state.
 */
import { act, renderHook } from '@testing-library/react'
import { runInAction } from 'mobx'
import { AppState, type AppStateStatus } from 'react-native'
import { expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { usePartnerPlayer } from './usePartnerPlayer'

test('a paused picture stays so when the app comes back to the front', () => {
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  // Filled with the listener that the hook registers.
  let setAppState = (_: AppStateStatus) => {}
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    setAppState = listener as typeof setAppState
    return { remove: () => undefined } as never
  })
  const navigation = { isFocused: () => true, addListener: () => () => undefined } as never
  const { result, unmount } = renderHook(() => usePartnerPlayer(navigation, '1000bb'))
  const player = result.current
  const leaveAndReturn = () =>
    act(() => ['background', 'active'].forEach((state) => setAppState(state as AppStateStatus)))
  // Leaving stops the player and returning plays it. Without a view no answer comes, so the phase
  // stays 'waiting'.
  leaveAndReturn()
  expect(player.phase).toBe('waiting')
  player.pause()
  leaveAndReturn()
  expect(player.phase).toBe('resting')
  // `play` clears `isPaused`, so the next return starts the picture again.
  player.play()
  leaveAndReturn()
  expect(player.phase).toBe('waiting')
  unmount()
})
