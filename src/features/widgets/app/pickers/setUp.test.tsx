import { act, renderHook } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { PhoneModule } from '../../../../native/services'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { trackUtils } from '../trackUtils'
import type { WidgetController } from '../WidgetController'
import { useSetUp } from './setUp'

beforeEach(() => {
  currentUserStore.at = 'token'
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  vi.spyOn(trackUtils, 'widgetTrack').mockResolvedValue(undefined as never)
})

test.each([
  ['keeps what was chosen', true, 7],
  ['gives up when that can’t be kept', false, 0],
])('a picker that is left while it saves tells the host once: it %s', async (_, isKept, told) => {
  const exit = vi.spyOn(PhoneModule, 'exitApp').mockReturnValue(undefined as never)
  const taskData = { appWidgetId: 7 }
  const widget = { store: { createTaskData: taskData }, create: vi.fn(), finish: vi.fn() }
  const controller = { saveLogin: async () => {}, updateAll: async () => {} } as unknown as WidgetController
  let end!: () => void
  const store = () => new Promise<void>((done, fail) => (end = isKept ? done : () => fail(new Error('full'))))
  const load = async () => {}
  const { result, unmount } = renderHook(() => useSetUp({ taskData, widget, controller, load, store } as never))
  act(() => void result.current.save())
  await vi.waitFor(() => expect(end).toBeDefined())
  unmount()
  expect(widget.finish).not.toHaveBeenCalled()
  end()
  await vi.waitFor(() => expect(widget.finish).toHaveBeenCalled())
  await new Promise((done) => setTimeout(done, 20))
  expect(widget.finish.mock.calls).toEqual([[told]])
  expect(exit).not.toHaveBeenCalled()
})
