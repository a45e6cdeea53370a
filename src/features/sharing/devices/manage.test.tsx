/*
 * Tests what stands before a change of an existing share: the devices must be known, the owner
 * must agree, and a new end must lie ahead. Each test starts with one person as a receiver of
 * `hub` and an empty list of toasts. The receivers live in a store that the tests share, so it is
 * cleared after each one.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { aHome } from '../../../things/kits/aHome'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { changeReceivers, DeviceShareStore } from './DeviceShareStore'
import { agreementOf, endShares } from './manage'

const person = { apikey: 'you', comment: 'Next door' }
let toasts: string[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  changeReceivers('hub', () => [person])
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  DeviceShareStore.clear()
})

it('the share of a hub can’t be ended while devices behind it may not have loaded: they would stay shared', async () => {
  vi.useFakeTimers()
  // With this, and with no list of shares read, `hasAll` is false and `endShares` has to wait for
  // the home.
  runInAction(() => (ThingsStore.isKnownWhole = false))
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const end = vi.spyOn(ShareHttp, 'deleteShare').mockResolvedValue({ error: 0 } as never)
  // Awaited only after the clock has moved: with fake timers, waiting here could last forever.
  const ending = endShares({ deviceids: ['hub'], person })
  await vi.advanceTimersByTimeAsync(10_000)
  expect([await ending, toasts]).toEqual([false, ['Some devices haven’t loaded yet']])
  // `endShares` gave up before the question, so nothing was sent either.
  expect([ask.mock.calls, end.mock.calls]).toEqual([[], []])
})

// The `$` shows that no line about timers follows; the `\n` is what `askToEnd` puts between the
// two texts.
it.each([
  ['without timers', [], /stop sharing\.$/],
  ['with timers', [{ mId: 'gate' }], /\nTimers stay after sharing has ended/],
])('before a share ends, the owner of a device %s is asked', async (_, timers, text) => {
  const { things } = aHome([], { uiid: 1, params: { timers } })
  const { deviceid } = things[0]!
  changeReceivers(deviceid, () => [person])
  // A "no" stops `endShares` right after the question, so no request needs a mock.
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
  await endShares({ deviceids: [deviceid], person })
  expect(ask.mock.lastCall![0].desc).toMatch(text)
})

it('a share can’t be given an end that has passed', async () => {
  // The cloud would accept the change, so `false` can only come from the app's own check.
  const change = vi.spyOn(ShareHttp, 'modifiedShare').mockResolvedValue({ error: 0 } as never)
  const item = { itemType: 1, itemData: { deviceid: 'hub', shareTo: [person] } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ error: 0, thingList: [item] } as never)
  const expiredAt = Date.now() - 60_000
  // The end lies a minute back, so `check` answers with `SHARE_END_PAST`.
  expect(await agreementOf('hub', 'you').change((now) => now && { ...now, expiredAt })).toBe(false)
  expect([change.mock.calls, toasts.length]).toEqual([[], 1])
})
