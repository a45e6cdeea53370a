/*
 * Runs the real `freshness`, stores and `switchHome` against a simulated cloud on a fake clock.
 * Spies on `HomeHttp` answer from the `cloud` object, so a test changes `cloud`, opens or cuts the
 * connection, lets time pass, and compares the number of loads, the state and the shown home. The
 * stores, `WsManager` and `freshness` are singletons that the tests share: the setup starts the
 * watchers anew, and the teardown stops them and empties the stores.
 */
import { reaction, runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { WsManager } from '../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { secrets } from '../../core/session/secrets'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { ServerItem } from '../templates/template'
import { freshness } from './freshness'
import { reloadHome } from './homepage'
import { homeStore } from './HomeStore'
import { switchHome } from './switchHome'
import { ThingsStore } from './ThingsStore'

const aHome = (id: string, familyType = 1) => ({ id, name: id, familyType })
const familyList = ['maple', 'lake'].map((id) => aHome(id))
const refusal = { error: 500 }

/** The simulated cloud: its homes and things, and the requests that fail. */
const cloud = {
  home: 'maple',
  homes: familyList,
  pages: [] as string[][],
  /** For each of the next requests for things the error with which it fails; undefined if it succeeds. */
  faults: [] as (object | undefined)[],
  loads: 0,
}
const toItem = (deviceid: string): ServerItem => ({ itemType: 1, itemData: { deviceid, name: deviceid, params: {} } })
/**
 * Takes one fault for each page, not for each load, so a load can fail after it has delivered its
 * first page. Device ids carry the home, as in "maple lamp", so that things of the same name in
 * two homes stay distinct.
 */
const readPages: typeof HomeHttp.readThingPages = async (home, onPage) => {
  cloud.loads++
  for (const [index, names] of cloud.pages.entries()) {
    const fault = cloud.faults.shift()
    if (fault) throw fault
    const own = names.map((name) => toItem(`${home} ${name}`))
    onPage(own, index === 0, index === cloud.pages.length - 1)
    await Promise.resolve()
  }
}
const signIn = (at: string) => runInAction(() => (currentUserStore.at = at))
const setReady = (isReady: boolean) => runInAction(() => (WsManager.isReady = isReady))
/** Opens the lasting connection to the cloud, or cuts it. */
const connect = (isReady: boolean): void => {
  // The flag is set first, so that whatever `onlineCallback` starts finds the connection ready.
  // Tests that call `setReady` alone skip that callback.
  setReady(isReady)
  if (isReady) WsManager.onlineCallback()
}
const passTime = (time: number) => vi.advanceTimersByTimeAsync(time)
/** The cloud answers a ping. */
const answerPing = () => void (WsManager.heardAt = Date.now())
/**
 * Gives the home's id, then its things without the home's prefix: "maple lamp" becomes "lamp".
 */
const getShownHome = () => [
  homeStore.currentHome.id,
  ...ThingsStore.thingsList.map(({ deviceid }) => deviceid.split(' ')[1]),
]

let stop: () => void
beforeEach(async () => {
  // Must come before `freshness.start()`, whose 30-second interval would otherwise run on the real
  // clock.
  vi.useFakeTimers()
  Object.assign(cloud, { home: 'maple', homes: familyList, pages: [['lamp']], faults: [], loads: 0 })
  signIn('token')
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockImplementation(async () => ({
    error: 0,
    data: { familyList: cloud.homes, currentFamilyId: cloud.home },
  }))
  vi.spyOn(HomeHttp, 'askAhead').mockResolvedValue({ thingList: [], total: 0 })
  vi.spyOn(HomeHttp, 'readThingPages').mockImplementation(readPages)
  vi.spyOn(HomeHttp, 'httpCheckResourceUpdate').mockResolvedValue(false)
  vi.spyOn(HomeHttp, 'httpSwitchHome').mockImplementation(async ({ id }) => {
    cloud.home = id
    return { error: 0 }
  })
  // Storage answers null, so `confirmedAt` starts at 0 and no test finds what another one has
  // saved.
  for (const operation of ['get', 'save', 'delete'] as const)
    vi.spyOn(DataStorageUtils, operation).mockResolvedValue(null as never)
  for (const operation of ['get', 'replace', 'delete'] as const)
    vi.spyOn(secrets, operation).mockResolvedValue(null as never)
  Object.assign(WsManager, { isInited: true, isCreating: false })
  vi.spyOn(WsManager, 'activeWs').mockResolvedValue()
  const stops = [freshness.start(), ConnectionMonitor.startLostTimerMonit(WsManager)]
  stop = () => stops.forEach((end) => end())
})
afterEach(async () => {
  // The watchers end first; otherwise the cut below would make them store a new `confirmedAt`.
  stop()
  connect(false)
  Object.assign(WsManager, { isInited: false, isCreating: false })
  // Runs while clock and storage are still simulated: the timers to cancel belong to the fake
  // clock, and `freshness.clear` deletes a stored value.
  await Promise.all([ThingsStore.clear(), homeStore.clear(), freshness.clear()])
  vi.useRealTimers()
  vi.restoreAllMocks()
  signIn('')
})

it('starts one load for simultaneous calls, and repeats it after a failure', async () => {
  cloud.faults = [refusal, refusal, refusal]
  // Without a connection the list would count as lost after 10 s, and the state would end as
  // 'old'.
  setReady(true)
  void freshness.ensure()
  void freshness.ensure()
  await passTime(0)
  expect([cloud.loads, freshness.state]).toEqual([1, 'loading'])
  await passTime(1000)
  expect([cloud.loads, freshness.state]).toEqual([2, 'failed'])
  // The pauses double: after the failure at 1 s the third load comes at 3 s and fails, the fourth
  // at 7 s and succeeds. The clock now stands at 11 s.
  await passTime(10_000)
  expect([cloud.loads, freshness.state, getShownHome()]).toEqual([4, 'fresh', ['maple', 'lamp']])
})

it('repeats a failed load that a report has caused, and says how old the list is until then', async () => {
  await freshness.ensure()
  connect(true)
  await passTime(300_000)
  answerPing()
  cloud.pages = [['lamp', 'fan']]
  // With pauses of 1, 2, 4, 8 and then 10 s, fewer than 20 loads fit into the time below, so the
  // faults can't run out.
  cloud.faults = Array.from({ length: 60 }, () => refusal)
  reloadHome()
  // `now` moves only every 30 s once the list is old, so the text may lag by that much. The extra
  // half minute makes sure that a tick has come after 120 s, which `describeAge` rounds down to 2
  // minutes.
  await passTime(2 * 60_000 + 30_000)
  expect([freshness.state, getShownHome()]).toEqual(['old', ['maple', 'lamp']])
  expect(freshness.oldListText).toBe(I18n.t('HOME_SEEN_MINUTES', { count: 2 }))
  cloud.faults = []
  // The longest pause is 10 s, so the next attempt falls within this time.
  await passTime(10_000)
  expect([freshness.state, freshness.oldListText, getShownHome()]).toEqual(['fresh', '', ['maple', 'lamp', 'fan']])
})

it('says since when the cloud wasn’t heard if the connection has died while the phone slept', async () => {
  await freshness.ensure()
  connect(true)
  answerPing()
  await passTime(2 * 3_600_000)
  cloud.faults = Array.from({ length: 60 }, () => refusal)
  // The cut makes `freshness` store the last ping as `confirmedAt`, two hours back by now.
  connect(false)
  await passTime(11_000)
  const age = I18n.t('HOME_SEEN_HOURS', { count: 2 })
  expect(freshness.oldListText).toBe(age)
  // This ping must not make the list look newer: `onConnection` clears `isLoaded` before it loads,
  // so `getConfirmedAt` ignores `heardAt` and the old time stays while the loads fail.
  answerPing()
  connect(true)
  await passTime(11_000)
  expect(freshness.oldListText).toBe(age)
})

it('reads the list again after each new connection, after the first one only if the cloud has news', async () => {
  await freshness.ensure()
  await passTime(500)
  connect(true)
  await passTime(1000)
  expect(cloud.loads).toBe(1)
  for (const hasNews of [true, undefined /* silence */]) {
    // Also resets `wasConnected`, so that the connection opened below counts as the first one
    // again.
    await freshness.clear()
    connect(false)
    cloud.loads = 0
    await passTime(1000)
    await freshness.ensure()
    vi.mocked(HomeHttp.httpCheckResourceUpdate).mockResolvedValueOnce(hasNews)
    await passTime(500)
    connect(true)
    await passTime(1000)
    expect(cloud.loads).toBe(2)
  }
  cloud.loads = 1
  // Expected loads, and the length of the cut in ms. Reports may be missed in a short cut as in a
  // long one, so both lead to a load. The cloud says here that it has no news, so the load can't
  // come from `checkNews`.
  for (const [loads, gap] of [
    [2, 300],
    [3, 20_000],
  ] as const) {
    connect(false)
    await passTime(gap)
    connect(true)
    await passTime(0)
    expect(cloud.loads).toBe(loads)
  }
})

it('knows whether the phone has heard everything: not until the list has come over this connection, but throughout a reload', async () => {
  const seen: boolean[] = []
  const end = reaction(
    () => freshness.hasHeardAll,
    (hasHeardAll) => seen.push(hasHeardAll),
  )
  // Ends the reaction even if an expectation fails.
  onTestFinished(end)
  await freshness.ensure()
  connect(true)
  await passTime(0)
  expect(seen.splice(0)).toEqual([true])
  // `heardList` keeps its value during a load, and success writes the same name again, so the
  // reaction sees no change.
  await freshness.load()
  expect(seen).toEqual([])
  connect(false)
  // Gives the next connection a later start, so that the name of the list heard before no longer
  // matches.
  await passTime(1000)
  connect(true)
  expect(freshness.hasHeardAll).toBe(false)
  await passTime(0)
  expect(seen).toEqual([false, true])
})

it('shows the first page at once if the list is empty, and the rest of the home after a failure', async () => {
  cloud.pages = [['lamp'], ['fan']]
  // The first page comes and the second fails. A single failure leaves the state at 'loading', and
  // the retry after 1 s gets both pages.
  cloud.faults = [undefined, refusal]
  await freshness.ensure()
  expect([freshness.state, getShownHome()]).toEqual(['loading', ['maple', 'lamp']])
  await passTime(1000)
  expect([freshness.state, getShownHome()]).toEqual(['fresh', ['maple', 'lamp', 'fan']])
})

it('counts the list as old if the cloud doesn’t answer for ten seconds, and reads once more after that load', async () => {
  setReady(true)
  await freshness.ensure()
  let answer = (_: object) => {}
  // Holds the request open until `answer` rejects it. It bypasses `readPages`, so `cloud.loads`
  // doesn't count this load.
  vi.mocked(HomeHttp.readThingPages).mockImplementationOnce(() => new Promise((_, fail) => (answer = fail)))
  const asked = [freshness.load(), freshness.load(), freshness.load()]
  // The first load is going to fail; without a handler its rejection would count as an unhandled
  // error.
  asked[0]!.catch(() => undefined)
  await passTime(9000)
  expect([cloud.loads, freshness.state]).toEqual([1, 'fresh'])
  await passTime(2000)
  expect([cloud.loads, freshness.state]).toEqual([1, 'old'])
  answer(refusal)
  await Promise.all(asked.slice(1))
  expect([cloud.loads, freshness.state]).toEqual([2, 'fresh'])
})

it('ignores an incomplete answer: neither homes nor things disappear', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  await freshness.ensure()
  const answer = (data: object) =>
    vi.mocked(HomeHttp.httpReadHomeList).mockResolvedValueOnce({ error: 0, data } as never)
  answer({})
  await expect(freshness.load()).rejects.toMatchObject({ error: 5000 })
  // This answer lacks `currentFamilyId`, and the home stays. The usual answer further down carries
  // it beside the empty list, and there the user is told.
  answer({ familyList: [] })
  await freshness.readHomes()
  expect([getShownHome(), toast.mock.calls]).toEqual([['maple', 'lamp'], []])
  cloud.homes = []
  await freshness.readHomes()
  expect(toast).toHaveBeenCalledOnce()
})

it('asks the user to sign in again if the cloud no longer renews the tokens, though the connection stands', async () => {
  const ask = vi.fn()
  HttpErrorCodes.ports.signInAgain = ask
  await freshness.ensure()
  connect(true)
  vi.mocked(HomeHttp.httpReadHomeList).mockResolvedValue({ error: 401 })
  await freshness.readHomes()
  expect(ask).not.toHaveBeenCalled() // the renewal may only have gone unanswered
  vi.spyOn(currentUserStore, 'isRefused', 'get').mockReturnValue(true)
  await freshness.readHomes()
  expect(ask).toHaveBeenCalledOnce()
  // The port is a plain property, which `restoreAllMocks` doesn't remove.
  delete HttpErrorCodes.ports.signInAgain
})

it('changes the home together with its list, also if the new home’s things don’t load', async () => {
  await freshness.ensure()
  await switchHome('lake')
  expect(getShownHome()).toEqual(['lake', 'lamp'])

  // The switch itself takes the first refusal and still resolves, with no things of the old home
  // left. The retry after 1 s takes the second, and two failures with an empty list mean 'failed'.
  cloud.faults = [refusal, refusal]
  await switchHome('maple')
  expect(getShownHome()).toEqual(['maple'])
  await passTime(1000)
  expect(freshness.state).toBe('failed')
  await freshness.tryAgain()
  expect([freshness.state, getShownHome()]).toEqual(['fresh', ['maple', 'lamp']])

  vi.mocked(HomeHttp.httpSwitchHome).mockResolvedValueOnce(refusal)
  await expect(switchHome('lake')).rejects.toBe(refusal)
  expect(getShownHome()).toEqual(['maple', 'lamp'])
})

it('waits while the phone is offline, and loads as soon as it is online', async () => {
  const setConnected = (is: boolean) => runInAction(() => (netWorkStore.network.isNetConnected = is))
  setReady(true)
  await freshness.ensure()
  cloud.faults = [refusal]
  await freshness.load().catch(() => undefined)
  setConnected(false)
  // The retry due after 1 s does nothing while offline. One failure alone doesn't make the list
  // old, but it leaves the answer timer running, which sets `isLate` after 10 s.
  await passTime(60_000)
  expect([cloud.loads, freshness.state]).toEqual([2, 'old'])
  setConnected(true)
  await passTime(0)
  expect([cloud.loads, freshness.state]).toEqual([3, 'fresh'])
})

it('stays in the current home if another phone of the user opens another one', async () => {
  await freshness.ensure()
  cloud.home = 'lake' // chosen on another phone
  await freshness.load()
  expect(getShownHome()).toEqual(['maple', 'lamp'])
  await switchHome('lake')
  // `switchHome` has made lake the cloud's current home, so this again stands for a choice on
  // another phone.
  cloud.home = 'maple'
  await freshness.load()
  expect(getShownHome()).toEqual(['lake', 'lamp'])
})

it('leaves a home that is no longer shared within a minute, and tells the user', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // Type 2 makes the user a guest in maple, and `freshness` reads a guest's homes every 30 s. The
  // cloud goes on naming maple as current after it has left the list.
  cloud.homes = [aHome('maple', 2), aHome('lake')]
  await freshness.ensure()
  cloud.homes = [aHome('lake')]
  cloud.faults = [refusal] // even if the other home's devices don't come yet
  await passTime(60_000)
  expect([homeStore.currentHome.id, getShownHome().length]).toEqual(['lake', 2])
  expect(toast.mock.calls).toEqual([['maple is no longer shared with you']])
})

it('empties the app if the only home is gone, tells the user once, and opens the next home by itself', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  cloud.homes = [aHome('maple', 2)]
  await freshness.ensure()
  cloud.homes = []
  // Time for several readings, each with an empty list, yet the toast may come only once.
  await passTime(120_000)
  expect([homeStore.currentHome, ThingsStore.thingsList]).toEqual([{}, []])
  expect(toast.mock.calls).toEqual([['maple is no longer shared with you']])
  // An empty current home has no `familyType`, so it doesn't count as the user's own and the
  // regular reading goes on.
  cloud.homes = [aHome('lake', 2)]
  await passTime(60_000)
  expect(getShownHome()).toEqual(['lake', 'lamp'])
})

it('counts the list as old 10 s after the connection is lost, and as fresh once it is back', async () => {
  await freshness.ensure()
  await passTime(10_500)
  expect(freshness.state).toBe('old') // the connection has never come
  connect(true)
  await passTime(0)
  connect(false)
  // The limit is 10 s: 9 s is still within it, and the further 1.5 s pass it.
  await passTime(9000)
  expect(freshness.state).toBe('fresh')
  await passTime(1500)
  expect(freshness.state).toBe('old')
  connect(true)
  await passTime(0)
  expect(freshness.state).toBe('fresh')
})
