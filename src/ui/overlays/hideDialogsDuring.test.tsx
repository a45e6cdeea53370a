/*
 * Runs `hideDialogsDuring` against a pretended navigator: `routes` is its state and `listeners`
 * holds whoever waits for a change. `showPages` replaces the one and then calls the other, as the
 * listeners read the new pages at once.
 */
import { act, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { navigationRef } from '../../core/navigation/navigation'
import { DialogUtil } from '../dialogs/DialogUtil'
import { pressBackKey } from './backKey'
import { OverlayHost } from './OverlayHost'
import { hideDialogsDuring } from './hideDialogsDuring'

/**
 * The last entry counts as the current page, so the question opened below belongs to `kettle`.
 */
let routes = ['home', 'kettle'].map((key) => ({ key }))
const listeners = new Set<() => void>()
/** Pretends that the app shows these pages, the last one on top. */
const showPages = (...keys: string[]) =>
  act(async () => {
    routes = keys.map((key) => ({ key }))
    for (const listener of listeners) listener()
  })
beforeEach(() => {
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true)
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => routes.at(-1) as never)
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(() => ({ routes }) as never)
  vi.spyOn(navigationRef, 'addListener').mockImplementation(((_event: string, listener: () => void) => {
    listeners.add(listener)
    // `hideDialogsDuring` calls this once its wait is over; otherwise later calls of `showPages`
    // would still reach it.
    return () => listeners.delete(listener)
  }) as never)
})

test('a dialog is hidden while a notification’s page lies above its own, and closes with its own page', async () => {
  render(<OverlayHost />)
  const answer = vi.fn()
  const openQuestion = () => act(async () => void DialogUtil.askWarnDialog({ title: 'Delete Kettle?' }).then(answer))
  const isAsked = () => screen.queryByRole('dialog') !== null
  await openQuestion()
  // `kettle` is still among the routes but not in front, so the dialog is kept and stays covered.
  await act(() => hideDialogsDuring(() => showPages('home', 'kettle', 'doorbell')))
  expect([isAsked(), pressBackKey()]).toEqual([false, false]) // the key leads back from the doorbell
  await showPages('home', 'kettle')
  expect([isAsked(), pressBackKey()]).toEqual([true, true])

  // No listener is called here: the check after `show` finds `kettle` still in front and uncovers
  // the dialog.
  await act(() => hideDialogsDuring(() => undefined)) // the notice's page doesn't exist any more
  expect(isAsked()).toBe(true)
  // Now `kettle` is gone from the routes, so the dialog is closed for good and its promise
  // resolves with false.
  await act(() => hideDialogsDuring(() => showPages('home')))
  expect([isAsked(), answer.mock.calls]).toEqual([false, [[false]]])
})
