/*
 * Tests the overlay host together with what opens in it: toasts, the loading layer, sheets, a menu
 * and the back key. Each test gets a newly rendered host and fake timers, so durations are stepped
 * through rather than waited for. The layers and the back key handlers live in modules and outlast
 * a test, so each test or the cleanup has to remove what it added.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LoadingUtil } from '../toasts/LoadingUtil'
import { ToastUtil } from '../toasts/ToastUtil'
import { onBackKey, pressBackKey } from './backKey'
import { layers } from './layers'
import { Menu } from './Menu'
import { OverlayHost } from './OverlayHost'
import { SlideModal } from './SlideModal'
import { TopviewGetInstance } from '../spare/TopviewGetInstance'

beforeEach(() => {
  vi.useFakeTimers()
  render(
    <OverlayHost>
      <Text>Screen</Text>
    </OverlayHost>,
  )
})
afterEach(() => {
  // Closes what a test left open, or it would show up in the next one. The array is copied because
  // closing may change it during the loop.
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
  vi.useRealTimers()
})

/**
 * `act` lets React apply the updates that the timers cause before the next expectation reads the
 * screen.
 */
const passTime = (ms: number) => act(() => vi.advanceTimersByTime(ms))
const isThere = (text: string) => !!screen.queryByText(text)
const pressEscape = () => act(() => void fireEvent.keyDown(document, { key: 'Escape' }))

// Missing, zero and non-numeric durations fall back to 2000 ms, while a numeric string counts as
// its number. For '1500' the toast is looked up at 1499 ms and again at 1699 ms, which leaves time
// for it to disappear.
test.each([
  [undefined, 2000],
  [0, 2000],
  ['soon', 2000],
  ['1500', 1500],
])('a toast with the duration %s stays %d ms', (duration, time) => {
  act(() => ToastUtil.showToast(7, { duration: duration as number }))
  passTime(time - 1)
  expect(isThere('7')).toBe(true)
  passTime(200)
  expect(isThere('7')).toBe(false)
})

test('a toast replaces the one before and keeps its own time', () => {
  act(() => ToastUtil.showToast('First'))
  passTime(1500)
  act(() => ToastUtil.showToast('Second'))
  expect([isThere('First'), isThere('Second')]).toEqual([false, true])
  // It is now 3000 ms since the first toast and 1500 ms since the second. Had the first one's
  // timer survived, it would have fired at 2000 ms and could have taken the second toast with it.
  passTime(1500)
  expect(isThere('Second')).toBe(true)
})

test('loading stays through toasts, blocks the back key and ends with one hiddenLoading', async () => {
  const goBack = vi.fn()
  const free = onBackKey(goBack)
  await act(() => LoadingUtil.loading('Looking'))
  // Two calls are followed by a single `hiddenLoading` below: the calls replace each other's text
  // and aren't counted.
  await act(() => LoadingUtil.loading('Connecting…'))
  act(() => ToastUtil.showToast('Hello'))
  expect([isThere('Looking'), isThere('Connecting…')]).toEqual([false, true])
  pressEscape()
  expect(goBack).not.toHaveBeenCalled()

  act(() => LoadingUtil.hiddenLoading())
  // No time has passed since hiding, so this shows that a leaving layer gives up the back key at
  // once. Its text is only expected to be gone 200 ms later.
  pressEscape()
  expect(goBack).toHaveBeenCalledOnce()
  passTime(200)
  expect([isThere('Connecting…'), isThere('Hello')]).toEqual([false, true])
  free()
})

test('the back key goes to the last handler; if that returns false, to the one before', () => {
  const screenBack = vi.fn()
  const free = [onBackKey(screenBack), onBackKey(() => false)]
  const onClosed = vi.fn()
  act(() => new SlideModal({ onClosed, children: <Text>Sheet</Text> }).open())
  act(() => new SlideModal({ cancelable: false, children: <Text>Must</Text> }).open())
  pressEscape()
  // The upper sheet can't be cancelled, yet it takes the key, so the cancelable sheet below stays
  // open.
  expect(onClosed).not.toHaveBeenCalled()
  act(() => layers.at(-1)!.close())
  pressEscape()
  expect(onClosed).toHaveBeenCalledOnce()
  expect(screenBack).not.toHaveBeenCalled()
  // With both sheets closed the key reaches the handlers of the test. The later one returns false
  // and so passes it on to `screenBack`.
  pressEscape()
  expect(screenBack).toHaveBeenCalledOnce()
  free.forEach((end) => end())
  expect(pressBackKey()).toBe(false)
})

test('what lies below an overlay is out of reach, and the focus returns to where it was', async () => {
  vi.useRealTimers()
  const control = screen.getByText('Screen')
  // A plain text element can't take the focus without a `tabIndex`.
  control.tabIndex = 0
  control.focus()
  let key = 0
  await act(async () => void (key = await TopviewGetInstance().add(<Text>Above</Text>)))
  expect(control.closest('[inert]')).not.toBeNull()
  expect(document.activeElement!.textContent).toBe('Above')

  await act(async () => TopviewGetInstance().remove(key))
  // Removing the same key a second time must do no harm.
  await act(async () => TopviewGetInstance().remove(key))
  expect(isThere('Above')).toBe(false)
  expect(control.closest('[inert]')).toBeNull()
  expect(document.activeElement).toBe(control)
})

test('an entry of a menu closes it before it acts', () => {
  // The expectation sits inside the handler because the order of closing and acting can only be
  // seen at that moment.
  const onPress = vi.fn(() => expect(layers.every(({ isLeaving }) => isLeaving)).toBe(true))
  act(() => void Menu.show({ x: 0, y: 0, width: 10, height: 10 }, [{ title: 'Rename', onPress }]))
  fireEvent.click(screen.getByRole('menuitem', { name: 'Rename' }))
  expect(onPress).toHaveBeenCalledOnce()
})
