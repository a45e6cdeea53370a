/*
 * Checks that a stored "stop" is repeated until it is accepted, but never while a newer movement
 * command is the latest one. Fake timers drive the pauses between attempts, and `sent` shows what
 * reached the device.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { due } from '../../core/due/due'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Params } from '../templates/template'
import { aHome } from './aHome'
import { followStops, moveUntil } from './untilStopped'

const stop = { direction: 'stop' }
const go = { direction: 'forward' }
let stopFollowing = () => {}
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
    netWorkStore.network.isNetConnected = true
  })
})
afterEach(async () => {
  stopFollowing()
  // The second test ends with its "stop" still stored, which would otherwise stay due.
  await due.forget('stop', 'device 0')
  vi.useRealTimers()
})

it('repeats "stop" until the device has accepted it, even after a restart of the app', async () => {
  const { things, sent } = aHome([], { uiid: 55 })
  const [robot] = things
  stopFollowing = followStops()
  await moveUntil(stop, robot!, go)
  await vi.advanceTimersByTimeAsync(5000)
  expect(sent).toEqual([go]) // as long as the thumb is there

  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 504 }).mockResolvedValueOnce({ error: 504 })
  // It has to be the same `stop` object twice, as `moveUntil` recognizes a stop by identity and
  // not by content.
  await moveUntil(stop, robot!, stop)
  await vi.advanceTimersByTimeAsync(5000)
  expect([sent, due.find('stop', robot!.deviceid)]).toEqual([[go, stop], undefined])

  stopFollowing() // the app has ended, and begins anew
  // Stored directly, without `moveUntil`, so there is no latest command for the device, just as
  // after a restart.
  await due.remember('stop', robot!.deviceid, { params: stop })
  stopFollowing = followStops()
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual([go, stop, stop] satisfies Params[])
})

it('a "stop" that got lost doesn’t end a movement that began later', async () => {
  const { things, sent } = aHome([], { uiid: 55 })
  const [robot] = things
  stopFollowing = followStops()
  await moveUntil(stop, robot!, go)
  // This "stop" fails only after 3000 ms and isn't awaited, so the next movement begins first. It
  // then finds a newer command in `latest` and leaves that entry alone, which holds back the
  // stored "stop" for all 9000 ms.
  void moveUntil(stop, robot!, stop, () => new Promise((done) => setTimeout(() => done(false), 3000)))
  await moveUntil(stop, robot!, go)
  await vi.advanceTimersByTimeAsync(9000)
  expect(sent).toEqual([go, go])
})
