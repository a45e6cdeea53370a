/*
 * Runs `watchEnds` against stored things and a clock that the tests move by hand, to check when
 * lent devices and a home's things leave the list and when the cloud is asked. The setup stores
 * the things and signs in a guest whose stay in the home ends after 10 minutes; `start` then loads
 * them with the watcher already running. The things and the session are shared by the tests, so
 * the teardown clears both.
 */
import { act, render } from '@testing-library/react'
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { afterEach, beforeEach, expect, it, type Mock, vi } from 'vitest'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { freshness } from '../model/freshness'
import { type Home, homeStore } from '../model/HomeStore'
import { ThingsStore } from '../model/ThingsStore'
import { useCurrentThing } from '../model/useCurrentThing'
import type { Params } from '../templates/template'
import { watchEnds } from './watchEnds'

const minute = 60_000
const begin = Date.now()
const device = (deviceid: string, fields: Params) => ({
  itemType: 1,
  itemData: { deviceid, name: deviceid, online: true, extra: { uiid: 1 }, params: {}, ...fields },
})
/**
 * The owner's key differs from the user's, 'guest', which makes this a loan; without `expiredAt`
 * it has no end.
 */
const lent = (expiredAt?: number) => ({ apikey: 'owner', sharedBy: { apikey: 'owner', expiredAt } })
const names = () => ThingsStore.thingsList.map(({ name }) => name)
/** Starts the app without internet: it has only what the last start has stored. */
async function start() {
  const stop = watchEnds()
  await ThingsStore.init(true)
  await act(() => vi.advanceTimersByTimeAsync(1))
  return stop
}

let askCloud: Mock<typeof freshness.load>
beforeEach(async () => {
  askCloud = vi.spyOn(freshness, 'load').mockResolvedValue()
  vi.useFakeTimers({ now: begin, toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const members = [{ apikey: 'guest', expiredAt: begin + 10 * minute }]
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'guest' })
    homeStore.currentHome = { id: 'h', name: 'Home', familyType: 2, members } as Home
  })
  // The gate's loan ends after 2 minutes, long before the stay that the camera and the group
  // depend on, so the two ends can be told apart.
  await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, [
    device('own lamp', { apikey: 'guest' }),
    device('lent lamp', lent()),
    device('lent gate', { ...lent(begin + 2 * minute), devGroups: [{ groupId: 'g' }] }),
    device('home’s camera', { apikey: 'host' }),
    { itemType: 3, itemData: { id: 'g', name: 'home’s group', mainDeviceId: 'own lamp', family: { familyid: 'h' } } },
  ])
})
afterEach(async () => {
  await ThingsStore.clear()
  runInAction(() => Object.assign(currentUserStore, { at: '', apikey: '' }))
  vi.useRealTimers()
  // The tests count these calls, so none may carry over to the next one.
  askCloud.mockClear()
})

it('after the end of a loan or a stay, its things are gone without the internet, also for the next start', async () => {
  runInAction(() => (homeStore.homeList = [homeStore.currentHome as Home]))
  const stop = await start()
  expect(names()).toEqual(['own lamp', 'lent lamp', 'lent gate', 'home’s camera', 'home’s group'])

  // Index 1 stands for a page opened above the first one, which has to close when its device goes.
  const navigation = { getState: () => ({ index: 1 }), popToTop: vi.fn() }
  const gate = ThingsStore.findDeviceEntityById('lent gate')
  const Page = observer(() => <>{useCurrentThing(gate, navigation as never)?.name}</>)
  render(<Page />)
  await act(() => vi.advanceTimersByTimeAsync(2 * minute))
  expect(names()).toEqual(['own lamp', 'lent lamp', 'home’s camera', 'home’s group'])
  // The group outlives its only member, as it belongs to the home, whose stay still runs.
  expect(ThingsStore.findDeviceEntityByGroupId('g')!.deviceList).toEqual([])
  expect(navigation.popToTop).toHaveBeenCalledOnce()

  // Setting the time fires no timers, so only the return to the foreground can reveal that the
  // stay ended at 10 minutes.
  vi.setSystemTime(begin + 60 * minute) // the phone has slept, and its timers with it
  AppStateStore._appStateChange('active')
  await vi.advanceTimersByTimeAsync(1)
  expect(names()).toEqual(['own lamp', 'lent lamp'])
  stop()

  // With the list emptied and the clock before both ends, the gate and the home's things would
  // come back if their removal hadn't been stored.
  ThingsStore.thingsList = []
  vi.setSystemTime(begin) // somebody turns the clock back
  const stopAgain = await start()
  expect(names()).toEqual(['own lamp', 'lent lamp'])
  stopAgain()
})

it('the cloud is asked once whether the owner has given the user more time, and again when a guest’s stay gets longer', async () => {
  const stop = await start()
  await vi.advanceTimersByTimeAsync(2 * minute + 500)
  expect(askCloud).toHaveBeenCalledOnce()
  // the cloud hasn’t noticed the end yet, and lists the gate again
  ThingsStore.saveFirstPage([device('lent gate', lent(begin + 2 * minute))])
  ThingsStore.onFinishPage()
  await vi.advanceTimersByTimeAsync(5 * minute)
  // About 7 minutes have passed, so the stay still runs. The relisted gate is removed again, but
  // its unchanged end causes no second question.
  expect([names(), askCloud.mock.calls.length]).toEqual([[], 1])

  // Moves the end of the stay from 10 to 60 minutes.
  const members = [{ apikey: 'guest', expiredAt: begin + 60 * minute }]
  runInAction(() => (homeStore.currentHome = { ...homeStore.currentHome, members }))
  await vi.advanceTimersByTimeAsync(500)
  expect(askCloud).toHaveBeenCalledTimes(2)
  stop()
})

it('what seems to have ended while the app was away is asked of the cloud, as the phone’s clock may have been wrong', async () => {
  const stop = await start()
  AppStateStore._appStateChange('background')
  // Both the loan and the stay are over by this time, yet one question covers them.
  vi.setSystemTime(begin + 60 * minute)
  AppStateStore._appStateChange('active')
  await vi.advanceTimersByTimeAsync(500)
  expect(askCloud).toHaveBeenCalledOnce()
  stop()
})
