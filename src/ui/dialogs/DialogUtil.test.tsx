/*
 * Tests the dialogs through what a user sees and presses: a real `OverlayHost` is rendered,
 * `DialogUtil` or `LeaveEditConfirm` opens a dialog, and buttons are found by their names. The
 * open dialogs are in the shared list `layers`, which has to be emptied after each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { Text } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { layers } from '../overlays/layers'
import { OverlayHost } from '../overlays/OverlayHost'
import type { Dialog } from './Dialog'
import { DialogUtil } from './DialogUtil'
import { LeaveEditConfirm } from './LeaveEditConfirm'

/**
 * A closed dialog can still be in the list while it leaves the screen, so the length alone doesn't
 * tell whether one is open.
 */
const isOpen = () => layers.some(({ isLeaving }) => !isLeaving)
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))

beforeEach(() => void render(<OverlayHost />))
// Walks a copy, as the list may shrink while its layers close. Closing also runs `onClosed`, which
// resets the flag that `LeaveEditConfirm` keeps between calls.
afterEach(() => act(() => [...layers].forEach((layer) => layer.close({ atOnce: true }))))

// The second case returns a promise, which isn't the word itself even if it later resolves to it,
// so the dialog closes.
test.each([
  ['its word', () => 'stayOpen' as const, true],
  ['a promise of that', async () => 'stayOpen' as const, false],
  ['nothing', undefined, false],
])('a dialog whose callback returns %s stays open: %s', (_, confirmCallBack, stays) => {
  act(() => void DialogUtil.createNormalDialog({ desc: 'Sure?', confirmCallBack }))
  press('OK')
  expect(isOpen()).toBe(stays)
})

test('only the owner or a button closes a dialog, unless it is cancelable', () => {
  const pressBackKey = () => act(() => void fireEvent.keyDown(document, { key: 'Escape' }))
  let dialog: Dialog
  act(() => void (dialog = DialogUtil.createWarnDialog({ title: 'Delete?' })))
  // Just the confirm button, as no `cancelText` was given.
  expect(screen.getAllByRole('button')).toHaveLength(1)
  pressBackKey()
  expect(isOpen()).toBe(true)
  act(() => dialog.close())
  expect(isOpen()).toBe(false)
  // This kind is cancelable by default, unlike the warning above.
  act(() => void DialogUtil.createGradeDialog({ title: 'Nice?' }))
  pressBackKey()
  expect(isOpen()).toBe(false)
})

test('an awaited dialog resolves with true only for its confirm button', async () => {
  const askAndPress = async (button: string) => {
    let answer = Promise.resolve(false)
    act(() => void (answer = DialogUtil.askWarnDialog({ title: 'Delete?', cancelText: 'No change' })))
    press(button)
    // Ends the leaving at once so that `onClosed` runs. After "OK" its false comes too late, as
    // the promise already holds true; after "No change" it is the only answer.
    act(() => layers[0]!.close({ atOnce: true }))
    return answer
  }
  expect([await askAndPress('OK'), await askAndPress('No change')]).toEqual([true, false])
})

test('a dialog closes when it is no longer needed, and counts as not confirmed', async () => {
  const work = observable({ isRunning: true })
  // Starts as true, so that the false at the end can only come from the dialog.
  let answer = Promise.resolve(true)
  act(() => void (answer = DialogUtil.askWarnDialog({ title: 'Stop?', isNeeded: () => work.isRunning })))
  expect(isOpen()).toBe(true)
  act(() => runInAction(() => (work.isRunning = false)))
  expect(isOpen()).toBe(false)
  act(() => layers[0]?.close({ atOnce: true }))
  expect(await answer).toBe(false)
})

test('a dialog without a title has no header', () => {
  const header = <Text>Header</Text>
  act(() => void DialogUtil.createScrollNormalDialog({ desc: 'Text', header }))
  expect(screen.queryByText('Header')).toBeNull()
  act(() => void DialogUtil.createScrollNormalDialog({ title: 'Title', desc: 'Text', header }))
  // The header is there and the title isn't: one replaces the other.
  expect([screen.queryByText('Header'), screen.queryByText('Title')].map(Boolean)).toEqual([true, false])
})

test('an edit screen asks once before it is left, and closes for the cancel button', () => {
  const leave = vi.fn()
  const askToLeave = () => act(() => LeaveEditConfirm.show({ leave }))
  askToLeave()
  askToLeave()
  // The second call found the first question open and added nothing.
  expect(layers).toHaveLength(1)
  press('Keep editing')
  expect(leave).not.toHaveBeenCalled()
  // Until the dialog is fully closed, another `show` would do nothing and "Leave" couldn't be
  // found.
  act(() => layers[0]!.close({ atOnce: true }))
  askToLeave()
  press('Leave')
  expect(leave).toHaveBeenCalledOnce()
})

test('an input dialog keeps what its rules allow and marks what is out of bounds', () => {
  const onChange = vi.fn()
  const rules = (text: string) => text.replace(/\D/g, '')
  const inputLimitConfig = { ruler: (text: string) => Number(text) <= 100, text: 'Up to 100' }
  act(() => void DialogUtil.createInputDialog({ rules, onChange, inputLimitConfig }))
  const input = screen.getByRole<HTMLInputElement>('textbox', { name: 'Up to 100' })
  const enterText = (value: string) => {
    fireEvent.change(input, { target: { value } })
    return [input.value, input.getAttribute('aria-invalid')]
  }
  // The letter is removed first, then 12 is compared with 100. Next, 150 is kept as typed and only
  // marked.
  expect(enterText('12a')).toEqual(['12', 'false'])
  expect(enterText('150')).toEqual(['150', 'true'])
  expect(enterText('15')).toEqual(['15', 'false'])
  // The owner gets the corrected text, also when it is out of bounds.
  expect(onChange.mock.calls.flat()).toEqual(['12', '150', '15'])
})
