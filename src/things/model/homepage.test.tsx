/*
 * Checks `homepage` and `reloadHome` together with the real `freshness` and stores, while the
 * cloud's answers are simulated. Each load reads the homes once, so the calls of `readHomes` count
 * the loads, and `shown` tells what has reached the stores. The teardown signs out and empties
 * these shared stores for the next test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { ServerItem } from '../templates/template'
import { freshness } from './freshness'
import { homepage, reloadHome } from './homepage'
import { homeStore } from './HomeStore'
import { ThingsStore } from './ThingsStore'

const familyList = ['a', 'b'].map((id) => ({ id, name: id, familyType: 1 }))
const things = [{ itemType: 1, itemData: { deviceid: 'lamp' } }] as ServerItem[]
const readHomes = vi.fn()
const signIn = (at: string) => runInAction(() => (currentUserStore.at = at))

beforeEach(() => {
  signIn('me')
  // The current home is the second in the list, so 'b' can't result from simply taking the first.
  readHomes.mockResolvedValue({ error: 0, data: { familyList, currentFamilyId: 'b' } })
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockImplementation(readHomes)
  vi.spyOn(HomeHttp, 'askAhead').mockResolvedValue({ thingList: [], total: 0 })
  vi.spyOn(HomeHttp, 'readThingPages').mockImplementation(async (_, onPage) => onPage(things, true, true))
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  readHomes.mockReset()
  signIn('')
  await Promise.all([ThingsStore.clear(), homeStore.clear(), freshness.clear()])
})
/** The id of the shown home, and how many devices are shown. */
const shown = () => [homeStore.currentHome.id, ThingsStore.thingsList.length]

it('loads the current home; calls during a load share one more load', async () => {
  // The first call loads at once; the other two share the load after it, which makes two readings.
  await Promise.all([homepage(), homepage(), homepage()])
  expect([...shown(), readHomes.mock.calls.length]).toEqual(['b', 1, 2])
})

it('fails with the cloud’s answer and keeps what is shown', async () => {
  await homepage()
  readHomes.mockResolvedValueOnce({ error: 500 })
  await expect(homepage()).rejects.toEqual({ error: 500 })
  expect(shown()).toEqual(['b', 1])
})

it('keeps rooms and members that an answer leaves out', async () => {
  const lists = { roomList: [{ id: 'r', name: 'Hall' }], members: [{ apikey: 'ann' }] }
  const answer = (more: object) => ({
    error: 0,
    data: { familyList: familyList.map((home) => ({ ...home, ...more })), currentFamilyId: 'b' },
  })
  readHomes.mockResolvedValueOnce(answer(lists)).mockResolvedValueOnce(answer({ name: 'new' }))
  await homepage()
  await homepage()
  expect(homeStore.currentHome).toMatchObject({ id: 'b', name: 'new', ...lists })
  // An empty list differs from a missing one: it says that the home has no rooms, so the known
  // ones go.
  readHomes.mockResolvedValueOnce(answer({ roomList: [] }))
  await homepage()
  expect(homeStore.currentHome.roomList).toEqual([])
})

it('loads again if the user signs in anew during a load, even if that one fails', async () => {
  // The token changes while the request runs, so its 401 concerns the old one. `loadOnce` compares
  // the tokens before it notes a failure, and begins again.
  readHomes.mockImplementationOnce(async () => {
    signIn('me again')
    return { error: 401 }
  })
  await homepage()
  expect([...shown(), readHomes.mock.calls.length]).toEqual(['b', 1, 2])
})

it('shows nothing if the user has signed out meanwhile', async () => {
  vi.mocked(HomeHttp.readThingPages).mockImplementation(async (_, onPage) => {
    // The page arrives after the sign-out has emptied the stores. The token no longer matches the
    // one the load began with, so the page must be dropped, and the load ends without an error.
    signIn('')
    await Promise.all([ThingsStore.clear(), homeStore.clear()])
    onPage(things, true, true)
  })
  await homepage()
  expect(shown()).toEqual([undefined, 0])
})

it('many reports in a short time cause one load', async () => {
  vi.useFakeTimers()
  // `freshness.load` alone would read twice, once for the first report and once for the rest. A
  // single reading shows that the reports are gathered before the load.
  for (let report = 0; report < 5; report++) reloadHome()
  await vi.advanceTimersByTimeAsync(1000)
  expect(readHomes).toHaveBeenCalledOnce()
})
