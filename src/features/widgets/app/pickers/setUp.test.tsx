/*
 * Tests how useSetUp reports a result to the phone when something happens in the middle of a save:
 * the page is closed, or a second widget arrives. Both tests use the store step as the moment of
 * interruption and then check what the phone was told.
 */
import { act, renderHook } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { singleWidget } from '../../core/single'
import { trackUtils } from '../trackUtils'
import type { WidgetController } from '../WidgetController'
import { useSetUp } from './setUp'

const controller = { saveLogin: async () => {}, updateAll: async () => {} } as unknown as WidgetController
const load = async () => {}

beforeEach(() => {
  // Without a token the hook would ask for a sign-in, and leaving the page wouldn't give the
  // widget up.
  currentUserStore.at = 'token'
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  vi.spyOn(trackUtils, 'widgetTrack').mockResolvedValue(undefined as never)
})

// The last column is the number reported: the widget's id 7 if the choice is stored, 0 if the
// phone should drop the widget.
test.each([
  ['keeps what was chosen', true, 7],
  ['gives up when that can’t be kept', false, 0],
])('leaving a widget’s page while it’s saving reports the result once: it %s', async (_, isKept, told) => {
  const exit = vi.spyOn(NativeModules['PhoneModule'], 'exitApp').mockReturnValue(undefined)
  const taskData = { appWidgetId: 7 }
  const widget = { store: { createTaskData: taskData }, create: vi.fn(), finish: vi.fn() }
  let end!: () => void
  // Holds the save open until the test calls end, which either completes the storing or makes it
  // fail.
  const store = () => new Promise<void>((done, fail) => (end = isKept ? done : () => fail(new Error('full'))))
  const { result, unmount } = renderHook(() => useSetUp({ taskData, widget, controller, load, store } as never))
  act(() => void result.current.save())
  // The save awaits saveLogin before it stores, so end isn't there right after the call.
  await vi.waitFor(() => expect(end).toBeDefined())
  unmount()
  // A save under way keeps the closing page from reporting 0 before the outcome is known.
  expect(widget.finish).not.toHaveBeenCalled()
  end()
  await vi.waitFor(() => expect(widget.finish).toHaveBeenCalled())
  // Leaves time for a wrong second report to show up before the calls are compared.
  await new Promise((done) => setTimeout(done, 20))
  expect(widget.finish.mock.calls).toEqual([[told, taskData]])
  expect(exit).not.toHaveBeenCalled()
})

test('if a second widget is added while the first is being saved, the user still has to choose its device', async () => {
  vi.spyOn(NativeModules['PhoneModule'], 'exitApp').mockReturnValue(undefined)
  const tell = vi.spyOn(NativeModules['AppWidgetModule'], 'setSingleAppWidgetResult')
  const [first, second] = [{ appWidgetId: 7 }, { appWidgetId: 8 }]
  singleWidget.store.createTaskData = first
  // The second widget's task takes the place of the first one during the storing.
  const store = async () => void (singleWidget.store.createTaskData = second)
  const { result } = renderHook(() => useSetUp({ taskData: first, widget: singleWidget, controller, load, store }))
  act(() => void result.current.save())
  await vi.waitFor(() => expect(tell.mock.calls).toEqual([[JSON.stringify({ ...first, result: 1 })]]))
  // Finishing the first widget must leave the second one's task pending.
  expect(singleWidget.store.createTaskData).toBe(second)
})
