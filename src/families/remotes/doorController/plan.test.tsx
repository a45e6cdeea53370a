/*
 * Checks the door's plan against a home with one device of uiid 216: which plans are refused, and
 * who may change them. Each case calls `planOf` directly, so the rules are tested apart from the
 * page's controls, and then counts sent messages and toasts.
 */
import { act, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import PlanScreen, { planOf } from './TimerAndSensitiveControlScreen'

/**
 * A valid plan with both spans off, so each case fails or passes by its own change alone.
 */
const ctrlSet = { time: { enable: 0, open: 7, close: 21 }, light: { enable: 0, open: 5, close: 2 } }

// Any request fails at once, so no test depends on a network.
beforeEach(() => void vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network'))))
afterEach(() => void vi.unstubAllGlobals())

// The last column is the number of messages expected. The third case has the same hours as the
// second but is sent, as only enabled spans are checked.
it.each([
  ['a light at which it both opens and closes', { light: { enable: 1, open: 2, close: 7 } }, 0],
  ['one hour for both', { time: { enable: 1, open: 21, close: 21 } }, 0],
  ['the same hours while the plan is off', { time: { enable: 0, open: 21, close: 21 } }, 1],
])('a plan whose opening and closing contradict each other isn’t saved: %s', async (_, part, changes) => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const { things, sent } = aHome(templates, { uiid: 216, params: { ctrlSet } })
  await planOf(things[0]!).change((plan) => ({ ...plan, ...part }))
  // Exactly one of the two happens: `[1, 0]` for a plan that was sent, `[0, 1]` for one refused
  // with a toast.
  expect([sent.length, toast.mock.calls.length]).toEqual([changes, 1 - changes])
  toast.mockRestore()
})

it.each([
  { user: 'the owner', sharedBy: undefined, changes: 1 },
  { user: 'a guest with the right to its timers', sharedBy: { authority: { updateTimers: true } }, changes: 1 },
  { user: 'a guest without this right', sharedBy: { authority: { updateTimers: false } }, changes: 0 },
])('$user changes when the door opens by itself: $changes times', async ({ sharedBy, changes }) => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const { things, sent } = aHome(templates, { uiid: 216, params: { ctrlSet }, sharedBy })
  const { navigation } = openPage(PlanScreen, things[0])
  // The page hands its Save button to the navigation's options, so the latest `headerRight` is
  // rendered here by hand.
  render(navigation.setOptions.mock.lastCall![0].headerRight({}))
  expect(screen.queryAllByText('Save')).toHaveLength(changes)
  // Everyone sees the plan, also the guest who can't save it.
  expect(screen.getByRole('switch', { name: 'By time' })).toBeTruthy()
  // also without the page
  await act(async () => {
    await planOf(things[0]!).change((plan) => ({ ...plan, time: { ...plan.time, enable: 1 } }))
  })
  expect([sent.length, toast.mock.calls.length]).toEqual([changes, 1 - changes])
  toast.mockRestore()
})
