/*
 * Checks that `create` makes a single room per wish, even when nobody waits for the reply or it
 * gets lost. The array `rooms` plays the cloud: `request` adds to it and `read` lists it, so its
 * length counts what was really made. Emptying it and pressing with a new wish begins another
 * case.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { create } from './create'

afterEach(() => vi.restoreAllMocks())

it('makes one room, also when nobody waited for it or its answer was lost', async () => {
  const rooms: { id: string; name: string }[] = []
  const request = vi.fn(async () => {
    const room = { id: `${rooms.length}`, name: 'Attic' }
    rooms.push(room)
    return { error: 0, data: room }
  })
  // Both presses share this object, under which the first room is remembered. A new object would
  // count as a new wish.
  const wish = {}
  const press = (own: object) =>
    create(own, { known: [], read: async () => rooms, isIt: ({ name }) => name === 'Attic', request })

  const told = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  vi.spyOn(LoadingUtil, 'during').mockResolvedValueOnce(false) // the user has gone on
  expect([await press(wish), told.mock.calls.length]).toEqual([undefined, 1])
  expect([await press(wish), rooms.length]).toEqual([rooms[0], 1])

  rooms.length = 0
  request.mockImplementationOnce(async () => {
    rooms.push({ id: 'new', name: 'Attic' })
    throw new Error('the line is cut')
  })
  expect([await press({}), rooms.length]).toEqual([rooms[0], 1])

  rooms.length = 0
  request.mockResolvedValueOnce({ error: 0 } as never) // which says nothing of a room, and there is none
  const tell = vi.fn()
  HttpErrorCodes.ports.showToast = tell
  expect([await press({}), tell.mock.calls.length]).toEqual([undefined, 1])
})
