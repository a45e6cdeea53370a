/*
 * Checks how the changes of a light's state are worked out, then runs the bridge polling on a fake
 * clock with faked answers. A polling test sets what `ask` answers, starts the scheduler, lets
 * some ticks pass, and looks at the events, changes or requests that came of it. Bridges and
 * registrations are shared module state, so they are set anew before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { bridgePause } from '../../core/config/lan'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LanHttpClient } from '../lan/LanHttpClient'
import { getChangeSet } from './getChangeSet'
import { HueBridgeLocal } from './HueBridgeLocal'
import { registerHueStateScheduler, stopStateScheduler } from './poller'

const ask = vi.spyOn(LanHttpClient, 'get')
beforeEach(() => {
  vi.useFakeTimers()
  giveAccessOnlyTo('ONE', 'ann')
  HueBridgeLocal.setLANToken('two', 'ben')
})
afterEach(() => {
  // Comes before the real timers return, as the interval runs on the fake clock.
  stopStateScheduler()
  HueBridgeLocal.clear()
  vi.useRealTimers()
})
/** Gives the phone access to one of two bridges, with this user name. */
const giveAccessOnlyTo = (bridge: string, userName: string) => {
  const bridges = { one: { ip: '10.0.0.1', devices: {} }, two: { ip: '10.0.0.2', devices: {} } }
  HueBridgeLocal.clear()
  HueBridgeLocal.changeBridgeMap(() => bridges)
  // The poller goes by registrations, so the other bridge has an address but isn't asked.
  HueBridgeLocal.setLANToken(bridge, userName)
}
const lights = (on: boolean) => ({ 1: { uniqueid: 'a', state: { on, xy: [0.3, 0.4] } } })
/**
 * The async form lets promises settle between ticks; otherwise `isAsked` would stay true and later
 * ticks would send nothing.
 */
const waitForRequests = (times: number) => vi.advanceTimersByTimeAsync(times * bridgePause)

it.each([
  ['the whole of a new light', undefined, { on: true }, { on: true }],
  ['nothing of a list in another order', { xy: [0.3, 0.4] }, { xy: [0.4, 0.3] }, {}],
  ['a list with something new', { xy: [0.3, 0.3] }, { xy: [0.3, 0.4] }, { xy: [0.3, 0.4] }],
  ['only what has changed', { on: false, bri: 4 }, { on: true, bri: 4 }, { on: true }],
  ['parts of an object, even none', { a: { b: 1 } }, { a: { b: 1 } }, { a: {} }],
])('returns %s', (_, before, after, changes) => {
  expect(getChangeSet(after, before)).toEqual(changes)
})

it('reports once that a bridge is gone, and checks each bridge’s certificate by its id', async () => {
  ask.mockImplementation(async ({ url }) => {
    if (url.includes('10.0.0.1')) throw new Error('no answer')
    return lights(true)
  })
  const gone = vi.fn()
  const listener = AppEventEmitter.addListener('foundHueBridge', gone)
  const changed = vi.fn()
  registerHueStateScheduler(changed)
  await waitForRequests(8)
  listener.remove()
  expect(gone.mock.calls).toEqual([[{ rawBridge: { id: 'one', internalipaddress: '10.0.0.1' }, isDelete: true }]])
  // Bridge "two" gives the same state at each request, so only its first answer counts as a
  // change.
  expect(changed.mock.calls).toEqual([['two', 'a', lights(true)[1].state]])
  expect(ask.mock.calls[0]![0]).toMatchObject({ peer: 'one' })
})

it('reports a bridge that answers again after a network failure', async () => {
  giveAccessOnlyTo('ONE', 'ann')
  ask.mockReset().mockRejectedValue(new Error('no network'))
  const told: boolean[] = []
  const listener = AppEventEmitter.addListener('foundHueBridge', ({ isDelete }) => told.push(isDelete))
  registerHueStateScheduler(vi.fn())
  await waitForRequests(20)
  expect(told).toEqual([true])
  ask.mockResolvedValue(lights(true))
  // Outlasts the 5 s pause between requests to a silent bridge, so it is asked again.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(told).toEqual([true, false])
  listener.remove()
})

it('sends a slow bridge one request at a time', async () => {
  giveAccessOnlyTo('two', 'ben')
  // This promise never settles, so the bridge counts as being asked through all six ticks.
  ask.mockReset().mockReturnValue(new Promise(() => undefined))
  registerHueStateScheduler(vi.fn())
  await waitForRequests(6)
  expect(ask).toHaveBeenCalledOnce()
})

it('counts a list of errors as a failure', async () => {
  giveAccessOnlyTo('two', 'ben')
  // The request itself succeeds, but `getDevicesState` throws on an array, which the poller counts
  // like a missing answer.
  ask.mockReset().mockResolvedValue([{ error: { type: 1 } }])
  registerHueStateScheduler(vi.fn())
  const gone = vi.fn()
  const listener = AppEventEmitter.addListener('foundHueBridge', gone)
  await waitForRequests(6)
  listener.remove()
  expect(gone).toHaveBeenCalledOnce()
})
