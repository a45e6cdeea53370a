import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { mayAdd } from './addDevice'
import { homeSearchStore } from './homeSearchStore'
import { allThingsTab, getRoomTabs, getThingsOf, readThingOrder, saveThingOrder } from './homeThings'
import { initData, refreshHome } from './refresh'
import { followNetwork } from './startHome'

const home = {
  id: 'home',
  name: 'Home',
  familyType: 1,
  roomList: [
    { id: 'hall', name: 'Hall', index: 1 },
    { id: 'long', name: 'Conservatory room', index: 0 },
    { id: 'exact', name: 'Conservatory roo', index: 2 },
  ],
}
function load(...things: Params[]): void {
  const reading = ThingsStore.beginLoad()
  const toItem = ({ name, uiid = 1, room, ...fields }: Params, index: number) => ({
    itemType: 1,
    index,
    itemData: { deviceid: name, name, online: true, extra: { uiid }, family: { roomid: room }, params: {}, ...fields },
  })
  ThingsStore.saveThings(things.map(toItem), reading)
  ThingsStore.onFinishPage(reading)
}
const names = (room = allThingsTab) => getThingsOf(room).map(({ name }) => name)

beforeEach(() => {
  runInAction(() => {
    homeStore.currentHome = home
    homeStore.homeList = [home]
  })
})
afterEach(async () => {
  vi.restoreAllMocks()
  vi.useRealTimers()
  await ThingsStore.clear()
  await homeStore.clear()
})

it('has a tab for every room, in their order, and shortens long names', () => {
  expect(getRoomTabs('All').map(({ title }) => title)).toEqual([
    'All',
    'Conservatory roo...',
    'Hall',
    'Conservatory roo',
  ])
  runInAction(() => (homeStore.currentHome = { ...home, roomList: undefined }))
  expect(getRoomTabs('All')).toHaveLength(1)
})

it('hides what can’t be reached when the user wants that, but not what the local network reaches', () => {
  load(
    { name: 'On', room: 'hall' },
    { name: 'Away', online: false, room: 'hall' },
    { name: 'Near', online: false, room: 'hall' },
  )
  ThingsStore.findDeviceEntityById('Near')!.mdns = true
  expect(names('hall')).toEqual(['On', 'Away', 'Near'])
  void homeStore.saveIsHideOfflineThing(true)
  expect([names(), names('hall')]).toEqual([
    ['On', 'Near'],
    ['On', 'Near'],
  ])
})

it('keeps the order that the user has chosen, new things last', async () => {
  load({ name: 'a' }, { name: 'b' }, { name: 'c' })
  const [a, b, c] = getThingsOf(allThingsTab)
  await saveThingOrder([c!, a!, b!])
  load({ name: 'new' }, { name: 'a' }, { name: 'b' }, { name: 'c' })
  await readThingOrder()
  expect(names()).toEqual(['c', 'a', 'b', 'new'])
  await saveThingOrder([])
})

it('finds names as plain text, whatever their case, page by page', () => {
  load(...Array.from({ length: 41 }, (_, index) => ({ name: `Lamp (${index})` })), { name: 'Fan*', online: false })
  void homeStore.saveIsHideOfflineThing(true)
  homeSearchStore.setHomeSearchDevice(true)
  const pages = [homeSearchStore.shown.length]
  const find = (text: string) => {
    homeSearchStore.search(text)
    return homeSearchStore.homeSearchResult.length
  }
  expect([find('LAMP'), find('fan*'), find('('), find('lamp (1'), find('   '), find('.*')]).toEqual([
    41, 1, 41, 0, 42, 0,
  ])
  find('lamp')
  while (homeSearchStore.hasMore) {
    homeSearchStore.loadMore()
    pages.push(homeSearchStore.shown.length)
  }
  homeSearchStore.loadMore()
  expect(pages).toEqual([20, 40, 41])
  expect(homeSearchStore.pages).toBe(3)
  homeSearchStore.setHomeSearchDevice(false)
})

const answer = { error: 0, data: { familyList: [home], currentFamilyId: 'home' } }
const failure = { error: 500 }
function withCloud(...answers: object[]) {
  const read = vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue(answer as never)
  for (const one of answers) read.mockResolvedValueOnce(one as never)
  vi.spyOn(HomeHttp, 'readThingPages').mockResolvedValue()
  vi.spyOn(HomeHttp, 'httpCheckResourceUpdate').mockResolvedValue(false)
  vi.spyOn(WsManager, 'activeWs').mockImplementation((() => undefined) as never)
  const told = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue(undefined as never)
  return { read, told }
}

it.each([
  ['fails once', [failure], true, 2, 0],
  ['fails twice', [failure, failure], false, 2, 1],
])('a first load that %s', async (_, answers, isLoaded, requests, messages) => {
  const { read, told } = withCloud(...answers)
  expect(await initData()).toBe(isLoaded)
  expect([read.mock.calls.length, told.mock.calls.length]).toEqual([requests, messages])
  expect(await initData()).toBe(true)
  expect(read).toHaveBeenCalledTimes(isLoaded ? 2 : 3)
})

it('two pulls at once are one load', async () => {
  const { read } = withCloud()
  await Promise.all([refreshHome(), refreshHome()])
  expect(read).toHaveBeenCalledTimes(1)
})

it('loads the home again after a long break of the network, not after a short one', async () => {
  vi.useFakeTimers()
  const { read } = withCloud()
  const setConnected = (isNetConnected: boolean) =>
    runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
  const breakFor = (time: number) => {
    setConnected(false)
    vi.advanceTimersByTime(time)
    setConnected(true)
    return read.mock.calls.length
  }
  const stop = followNetwork()
  vi.advanceTimersByTime(60_000)
  expect([breakFor(5000), breakFor(5001)]).toEqual([0, 1])
  stop()
  expect(breakFor(60_000)).toBe(1)
})

it('only the owner adds devices', () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  expect(mayAdd()).toBe(true)
  runInAction(() => (homeStore.currentHome = { ...home, familyType: 2 }))
  expect([mayAdd(), toast.mock.calls.length]).toEqual([false, 1])
})
