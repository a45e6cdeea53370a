/*
 * Renders the selection page for active hours with a faked scene request. The first request fails,
 * which has to lead to a retry button; the second one returns no scenes, which has to lead to the
 * empty state.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, expect, it, vi } from 'vitest'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { TIMER_TYPE } from './ShiftItem'
import TimerShiftSelectScreen from './TimerShiftSelectScreen'

const none = { top: 0, right: 0, bottom: 0, left: 0 }
/**
 * `SafeAreaProvider` renders no children until it knows its insets, and nothing measures them in a
 * test, so they are given.
 */
const SafeArea = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={{ insets: none, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
    {children}
  </SafeAreaProvider>
)
afterEach(() => vi.restoreAllMocks())

it('shows an error with a retry button if the scenes can’t be loaded', async () => {
  runInAction(() => (currentUserStore.at = 'at'))
  SceneStore.clearSceneStore()
  // Only the first call is rejected.
  const read = vi.spyOn(sceneHttp, 'readAllSceneList').mockRejectedValueOnce({ error: 500 })
  const navigation = { setOptions: vi.fn(), addListener: () => () => undefined, isFocused: () => true }
  const props = { navigation, route: { name: '', params: { timerType: TIMER_TYPE.SCENE_RANGE } } }
  render(<TimerShiftSelectScreen {...(props as any)} />, { wrapper: SafeArea })
  // Answers the calls after the rejected one, which comes first in any case, as values set with
  // "once" take precedence.
  read.mockResolvedValue([])
  // The button appears only after the rejected promise has changed the state, so the test has to
  // wait for it.
  fireEvent.click(await screen.findByRole('button', { name: I18n.t('RETRY') }))
  await screen.findByText(I18n.t('TIMER_SHIFT_NONE'))
  // One call for opening the page and one for the button: the failure itself must not start
  // another.
  expect(read).toHaveBeenCalledTimes(2)
})
