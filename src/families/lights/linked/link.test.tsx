/*
 * Runs useBleLink with a faked connection and faked timers, so each test decides when connecting
 * ends and how much time passes. The results are read from the shared state in connecting, from
 * which a page takes its mask and hints, and from the calls to the Bluetooth manager. The hook
 * counts open pages in a map that outlives a test, so every test unmounts what it renders.
 */
import { act, renderHook } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BLEManager } from '../../../connectivity/bluetooth/BLEManager'
import * as permissions from '../../../connectivity/bluetooth/permissions'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import types from '../templates'
import { bluetooth, connecting, linkedPage } from './connecting'
import { useBleLink } from './useBleLink'

/**
 * Ends the latest connection with success. Each call of connect replaces it, so earlier calls stay
 * pending.
 */
let finishConnecting: () => void
const manager = BLEManager.getInstance()
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(manager, 'connect').mockImplementation(
    () => new Promise((done) => (finishConnecting = () => done({ error: 0 }))),
  )
  vi.spyOn(manager, 'disConnect').mockResolvedValue()
  vi.spyOn(permissions, 'checkHasOpenBlueTooth').mockResolvedValue(true)
  // Without the permission, a light that the cloud reaches must not be connected to; the second
  // test relies on this.
  vi.spyOn(permissions, 'hasScanPermission').mockResolvedValue(false)
})
afterEach(async () => {
  await vi.advanceTimersByTimeAsync(5000) // the home is written to the disk a moment later
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** An LED strip with Bluetooth. `online`: whether the cloud reaches it, too. */
const aBelt = (online: boolean): Thing => aHome(types, { uiid: 173, online }).things[0]!
/**
 * Even with 0 ms, this lets waiting promises go on, so the hook gets past its checks of Bluetooth
 * and permissions.
 */
const passTime = (time = 0) => act(() => vi.advanceTimersByTimeAsync(time))
const isConnecting = ({ deviceid }: Thing) => connecting.has(deviceid)

// Two hooks on one light stand for its page and an editor above it. The count goes from 2 to 1
// without an effect on the link, and only the step to 0 disconnects.
test('the link lasts until the last page of a light has gone', async () => {
  const belt = aBelt(false)
  const page = renderHook(() => useBleLink(belt))
  const editor = renderHook(() => useBleLink(belt))
  await passTime()
  expect(isConnecting(belt)).toBe(true)
  finishConnecting()
  await passTime()
  expect(isConnecting(belt)).toBe(false)
  editor.unmount()
  expect(manager.disConnect).not.toHaveBeenCalled()
  page.unmount()
  expect(manager.disConnect).toHaveBeenCalledExactlyOnceWith(belt.deviceid)
})

test('a page stops waiting for the link, and asks for no permission if the light works without it', async () => {
  const belt = aBelt(false)
  const page = renderHook(() => useBleLink(belt))
  // The two steps end at 14.9 and 15.1 seconds, on either side of the 15 seconds after which the
  // mask goes, although connect is still pending.
  await passTime(14_900)
  expect(isConnecting(belt)).toBe(true)
  await passTime(200)
  expect(isConnecting(belt)).toBe(false)
  page.unmount()

  // Forgets the calls so far but keeps the fake, so the count below starts at 0.
  vi.mocked(manager.connect).mockClear()
  // This light is online and returns before connect, so the single call counted below comes from
  // the offline one.
  const online = aBelt(true)
  renderHook(() => useBleLink(online)).unmount()
  await passTime()
  vi.mocked(permissions.checkHasOpenBlueTooth).mockResolvedValue(false)
  const off = renderHook(() => useBleLink(belt))
  await passTime()
  expect([isConnecting(belt), bluetooth.lack]).toEqual([false, 'power'])
  expect(manager.connect).toHaveBeenCalledOnce() // which hears when Bluetooth is turned on
  off.unmount()
})

test('if the link breaks, the page says that the phone is connecting again', async () => {
  const belt = aBelt(false)
  const page = renderHook(() => useBleLink(belt))
  await passTime()
  // The hook is rendered here without an observer, so a change of bleControl reaches its effect
  // only through the rerender.
  const setLinked = async (isLinked: boolean) => {
    runInAction(() => (belt.bleControl = isLinked))
    page.rerender()
    await passTime()
  }
  await setLinked(true)
  finishConnecting()
  await passTime()
  expect(isConnecting(belt)).toBe(false)
  // The effect depends on bleControl, so losing the link runs it again and starts a new attempt.
  await setLinked(false)
  expect(isConnecting(belt)).toBe(true)
  page.unmount()
})

test('after the user has refused the location, the page says so, and “Try again” leads to the settings', async () => {
  // No result at all, unlike a result with an error, is taken as a refused location when
  // scanAccess names no other need.
  vi.mocked(manager.connect).mockResolvedValue(undefined)
  vi.spyOn(scanAccess, 'look').mockResolvedValue(true)
  const mend = vi.spyOn(scanAccess, 'mend').mockResolvedValue()
  const belt = aBelt(false)
  const page = renderHook(() => useBleLink(belt))
  await passTime()
  expect(linkedPage.getCustomMaskDescs!(belt)[0]).toContain('location')
  // From here on connecting works, so trying again first mends the location and then clears the
  // hint, which leaves an empty list.
  vi.mocked(manager.connect).mockResolvedValue({ error: 0 })
  await linkedPage.tryAgain!(belt)
  expect([mend.mock.calls, linkedPage.getCustomMaskDescs!(belt)]).toEqual([[['location']], []])
  page.unmount()
})
