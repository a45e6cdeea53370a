/*
 * Plays a second tab by posting news on a channel of the same name, then watches whether
 * `followOtherTabs` reloads the page or marks the user as overruled. The users here lack
 * `takeStored`, so no written news may carry the loaded user's own id. The module keeps one
 * channel, so each test ends with `stop`, which closes it.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { CurrentUserStore } from './CurrentUserStore'
import { followOtherTabs, listenToOtherTabs } from './otherTabs.web'

test('a tab follows another one’s sign-out, also if it has just loaded that user', async () => {
  const reload = vi.fn()
  vi.stubGlobal('location', { reload })
  const other = new BroadcastChannel('orvane-user')
  const user = { at: '', apikey: '', isOverruled: false } as CurrentUserStore
  let load = (_values: object) => {}
  const loaded = new Promise<void>((done) => {
    load = (values) => done(void Object.assign(user, values))
  })
  const stop = followOtherTabs(user, loaded)
  onTestFinished(() => {
    stop()
    other.close()
    vi.unstubAllGlobals()
  })

  other.postMessage({ apikey: '', isWritten: false })
  other.postMessage({ apikey: '', isWritten: true })
  // Lets both messages arrive while `loaded` is pending. Compared at once, their empty id would
  // equal this tab's empty one, and the sign-out would go unnoticed.
  await new Promise((done) => setTimeout(done, 50))
  expect(reload).not.toHaveBeenCalled()
  load({ at: 'token', apikey: 'ann' })
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce())
  expect(user.isOverruled).toBe(true)
})

test('a sign-out in another tab counts also if it comes while this tab loads the user', async () => {
  const reload = vi.fn()
  vi.stubGlobal('location', { reload })
  const other = new BroadcastChannel('orvane-user')
  listenToOtherTabs()
  other.postMessage({ apikey: '', isWritten: true })
  await new Promise((done) => setTimeout(done, 50))
  const stop = followOtherTabs({ at: 'token', apikey: 'ann' } as CurrentUserStore, Promise.resolve())
  onTestFinished(() => {
    stop()
    other.close()
    vi.unstubAllGlobals()
  })
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce())
})

test('a change of the user during the sign-out doesn’t undo it', async () => {
  // With an empty `at` this tab counts as signed out, whatever `apikey` says. So the ids "ann" and
  // "" differ, and `isUpdate` alone keeps the news from overruling.
  const user = { at: '', apikey: 'ann', isOverruled: false } as CurrentUserStore
  const other = new BroadcastChannel('orvane-user')
  const stop = followOtherTabs(user, Promise.resolve())
  onTestFinished(() => {
    stop()
    other.close()
  })
  other.postMessage({ apikey: 'ann', isWritten: true, isUpdate: true })
  await new Promise((done) => setTimeout(done, 50))
  expect(user.isOverruled).toBe(false)
})
