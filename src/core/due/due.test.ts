/*
 * Follows one made-up kind of change through storing, interruption, retry and expiry. The tests
 * drive the shared `due` list from outside: through the signed-in user, the network state and the
 * clock. They share one entry id, so each must leave the list empty for the next. Where a fresh
 * start of the app matters, the modules are loaded anew, which gives a second list that has read
 * nothing yet.
 */
import { observable, runInAction } from 'mobx'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { startBehind } from '../launch/firstPage'
import { currentUserStore } from '../session/CurrentUserStore'
import { netWorkStore } from '../session/NetWorkStore'
import { secrets } from '../session/secrets'
import { due } from './due'

/**
 * `DueKinds` is declared empty, so without this entry the compiler would reject the kind in every
 * call below.
 */
declare module './due' {
  interface DueKinds {
    testHeater: { outlet: number }
  }
}

/**
 * `at` is set along with the key, because `follow` finds nothing ready while `at` is empty.
 */
const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { at: apikey && 'token', apikey }))
const connect = (isNetConnected: boolean) => runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
const readStored = () => secrets.get<unknown[]>('STILL_DUE')

let stop = () => {}
beforeEach(() => {
  signIn('alex')
  connect(true)
})
// The follower stops first, so that it can't pick up the entry during the clean-up. `forget`
// removes only entries of the current user, hence the sign-in: a test that failed halfway may have
// left "leo" signed in.
afterEach(async () => {
  stop()
  signIn('alex')
  await due.forget('testHeater', 'heater')
  vi.useRealTimers()
})

describe('an unfinished change', () => {
  it('is stored before the work, and deleted after it', async () => {
    let meanwhile: unknown
    const isDone = await due.run('testHeater', 'heater', { outlet: 0 }, async () => {
      meanwhile = await readStored()
      return true
    })
    expect(isDone).toBe(true)
    expect(meanwhile).toEqual([expect.objectContaining({ id: 'heater', user: 'alex', detail: { outlet: 0 } })])
    expect(await readStored()).toEqual([])
  })

  // While "leo" is signed in, the network and the heater are both available, so only the entry's
  // user holds it back. Signing "alex" in again is what sets off `finish`.
  it('is finished with the next connection, for the same user, once the device is reachable', async () => {
    const isHeaterReachable = observable.box(false)
    const finish = vi.fn(async () => true)
    stop = due.follow('testHeater', { finish, canFinish: () => isHeaterReachable.get() })
    connect(false)
    expect(await due.run('testHeater', 'heater', { outlet: 1 }, async () => false)).toBe(false)
    expect(due.findWaiting('testHeater', 'heater')?.detail).toEqual({ outlet: 1 })
    signIn('leo')
    connect(true)
    runInAction(() => isHeaterReachable.set(true))
    expect(due.find('testHeater', 'heater')).toBeUndefined()
    expect(finish).not.toHaveBeenCalled()
    signIn('alex')
    await vi.waitFor(async () => expect(await readStored()).toEqual([]))
    expect(finish).toHaveBeenCalledTimes(1)
  })

  // `run` marks the entry as in work before storing it, so the follower ignores it until `work`
  // has returned false. The first try then rejects, which counts as a failure, and the entry waits
  // for the default pause of 20 s. That pause began within the first second, so it ends before 21
  // s.
  it('is tried again after a pause, and never while it is being worked on', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
    const finish = vi.fn<() => Promise<boolean>>().mockRejectedValueOnce({ error: 500 }).mockResolvedValue(true)
    stop = due.follow('testHeater', { finish })
    await due.run('testHeater', 'heater', { outlet: 0 }, async () => {
      expect(finish).not.toHaveBeenCalled()
      return false
    })
    await vi.advanceTimersByTimeAsync(1000)
    expect(finish).toHaveBeenCalledTimes(1)
    await vi.advanceTimersByTimeAsync(20_000)
    expect(finish).toHaveBeenCalledTimes(2)
    expect(due.find('testHeater', 'heater')).toBeUndefined()
  })

  it('is finished within ten minutes; after that the user is asked, or it is dropped', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
    const [finish, late] = [vi.fn(async () => true), vi.fn(async () => true)]
    // Moving the system time ages the entry without firing any timers. The returned call counts
    // add up over all four rounds, as the mocks are shared.
    const comeBackAfter = async (minutes: number, finisher: Parameters<typeof due.follow<'testHeater'>>[1]) => {
      connect(false)
      await due.remember('testHeater', 'heater', { outlet: 0 })
      vi.setSystemTime(Date.now() + minutes * 60_000)
      stop = due.follow('testHeater', finisher)
      connect(true)
      await vi.advanceTimersByTimeAsync(1000)
      stop()
      return [finish.mock.calls.length, late.mock.calls.length, due.find('testHeater', 'heater')]
    }
    // The limit is 600,000 ms: 9 minutes are 540,000, so `finish` runs; 11 minutes are 660,000, so
    // `late` does. Without `late` the entry is removed and neither count grows. A clock set back
    // by a day gives a negative age, whose absolute value is also beyond the limit.
    expect(await comeBackAfter(9, { finish, late })).toEqual([1, 0, undefined])
    expect(await comeBackAfter(11, { finish, late })).toEqual([1, 1, undefined])
    expect(await comeBackAfter(11, { finish })).toEqual([1, 1, undefined])
    expect(await comeBackAfter(-24 * 60, { finish, late })).toEqual([1, 2, undefined]) // the phone’s clock was set back
  })

  it('stays if the work itself stores it again', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    await due.run('testHeater', 'heater', { outlet: 0 }, async () => {
      // The removal after the work compares `at`, so the newer entry needs a different time to
      // survive it. Within the same millisecond both would be removed.
      vi.setSystemTime(Date.now() + 5)
      await due.remember('testHeater', 'heater', { outlet: 1 }) // it couldn't be reached after all
      return true
    })
    expect(due.find('testHeater', 'heater')?.detail).toEqual({ outlet: 1 })
    due.clear()
    expect(due.find('testHeater', 'heater')).toBeUndefined()
  })

  it('replaces an older one from the last run, also if that is loaded late', async () => {
    vi.resetModules()
    const { due: next } = await import('./due')
    const { secrets: keychain } = await import('../session/secrets')
    const { currentUserStore: user } = await import('../session/CurrentUserStore')
    runInAction(() => (user.apikey = 'alex'))
    const left = { kind: 'testHeater', id: 'heater', user: 'alex', detail: { outlet: 0 }, at: 1 }
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    // The read takes 3 s, but a change waits only 1 s for it. The new entry is therefore in the
    // list when the old one arrives, and the old one is dropped as the same change.
    vi.spyOn(keychain, 'read').mockReturnValueOnce(new Promise((tell) => setTimeout(() => tell([left]), 3000)))
    void next.remember('testHeater', 'heater', { outlet: 1 })
    await vi.advanceTimersByTimeAsync(4000)
    expect(next.find('testHeater', 'heater')?.detail).toEqual({ outlet: 1 })
  })

  it('is found though the keychain can’t be read while the phone starts', async () => {
    vi.resetModules()
    const { due: next } = await import('./due')
    const { secrets: keychain } = await import('../session/secrets')
    const left = { kind: 'testHeater', id: 'heater', user: 'alex', detail: { outlet: 0 }, at: 1 }
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    vi.spyOn(keychain, 'read').mockRejectedValueOnce(new Error('locked')).mockResolvedValueOnce([left])
    // The first call only starts the read, which fails. The next read follows after 20 s, within
    // the 30 s below. No sign-in is needed, as `has` looks at the entries of all users.
    expect(next.has('testHeater')).toBe(false)
    await vi.advanceTimersByTimeAsync(30_000)
    expect(next.has('testHeater')).toBe(true)
  })

  // This runs on real timers, and the default pause of 20 s is far longer than `vi.waitFor` waits.
  // The second call can therefore come only from the new connection, which clears the list of
  // tried entries.
  it('is tried again with each new connection', async () => {
    const finish = vi.fn<() => Promise<boolean>>().mockResolvedValueOnce(false).mockResolvedValue(true)
    await due.remember('testHeater', 'heater', { outlet: 0 })
    stop = due.follow('testHeater', { finish })
    await vi.waitFor(() => expect(finish).toHaveBeenCalledTimes(1))
    connect(false)
    connect(true)
    await vi.waitFor(() => expect(finish).toHaveBeenCalledTimes(2))
  })

  it('lets the code that finishes it be loaded only when needed', async () => {
    const finish = vi.fn(async () => true)
    // `load` resolves to the function that starts the follower. The follower begins after the
    // entry was stored, and still finds it because its first check runs at once.
    const load = vi.fn(async () => () => due.follow('testHeater', { finish }))
    stop = startBehind(load, () => due.has('testHeater'))
    await vi.waitFor(async () => expect(await readStored()).toEqual([]))
    expect(load).not.toHaveBeenCalled()
    await due.remember('testHeater', 'heater', { outlet: 0 })
    await vi.waitFor(() => expect(finish).toHaveBeenCalledOnce())
    await vi.waitFor(async () => expect(await readStored()).toEqual([]))
  })
})
