/*
 * Checks that the code that updates widgets isn't started while there are none, and is once a
 * widget task has run.
 */
import { expect, test, vi } from 'vitest'
import { phone } from '../../native/phone'
import widgets from './module'

const startFollowing = vi.hoisted(() => vi.fn(() => () => undefined))
vi.mock('./app/part', () => ({ startFollowing }))

test('the app begins to update widgets as soon as the first one is added', async () => {
  vi.spyOn(phone, 'isAndroid', 'get').mockReturnValue(true)
  const stop = widgets.start!()
  // Leaves time for a start that comes too early; without the pause the next check would prove
  // nothing.
  await new Promise((done) => setTimeout(done, 50))
  expect(startFollowing).not.toHaveBeenCalled()
  for (const run of widgets.adds!.widgetTasks!) await run({ action: 'ACTION_CREATE_SINGLE_APP_WIDGET' })
  await vi.waitFor(() => expect(startFollowing).toHaveBeenCalled())
  stop()
})
