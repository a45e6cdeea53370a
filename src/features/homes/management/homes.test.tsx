import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenNavigation } from '../../../core/module'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { moveThings, sortRooms } from '../rooms/roomActions'
import { deleteHome, deleteHomeInto, removeMember } from './homeActions'

const aHome = (id: string, familyType = 1): Home => ({ id, name: id, familyType })
const [first, second, joined] = [aHome('first'), aHome('second'), aHome('joined', 2)]
const done = { error: 0 } as never
const refused = { error: 500 } as never

const navigation = { pop: vi.fn(), push: vi.fn(), goBack: vi.fn() } as unknown as ScreenNavigation &
  Record<'pop' | 'push' | 'goBack', ReturnType<typeof vi.fn>>
const spyOn = () => ({
  warn: vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue(undefined as never),
  toast: vi.spyOn(ToastUtil, 'showToast').mockReturnValue(),
})
let { warn, toast } = {} as ReturnType<typeof spyOn>

beforeEach(() => {
  ;({ warn, toast } = spyOn())
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue(refused)
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([])
  for (const spy of Object.values(navigation)) (spy as ReturnType<typeof vi.fn>).mockReset()
  runInAction(() => {
    homeStore.homeList = [joined, first, second]
    homeStore.currentHome = joined
  })
})
afterEach(async () => {
  vi.restoreAllMocks()
  await homeStore.clear()
})

it('the last home of one’s own stays', async () => {
  runInAction(() => (homeStore.homeList = [joined, first]))
  await deleteHome(navigation, first)
  expect(warn.mock.lastCall![0]).toMatchObject({ title: 'You need at least one home' })
})

it('an empty home goes after a question; another own home takes over, never the one that goes', async () => {
  const remove = vi.spyOn(HomeHttp, 'httpDeleteHome').mockResolvedValue(done)
  await deleteHome(navigation, first)
  const { cancelText, cancelCallBack } = warn.mock.lastCall![0]
  expect(cancelText).toBe('Confirm')
  void cancelCallBack!()
  await vi.waitFor(() => expect(navigation.goBack).toHaveBeenCalled())
  expect(remove).toHaveBeenCalledExactlyOnceWith('first', 'second')
  // the fresh list didn't come, and still the home is gone
  expect(homeStore.homeList.map(({ id }) => id)).toEqual(['joined', 'second'])
})

it('a home with devices asks where they go, and that home becomes the current one', async () => {
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([{ itemType: 1, itemData: {} }])
  await deleteHome(navigation, first)
  void warn.mock.lastCall![0].confirmCallBack!()
  expect(navigation.push).toHaveBeenCalledWith('HomeChooseScreen', { home: first })

  const remove = vi.spyOn(HomeHttp, 'httpDeleteHome').mockResolvedValueOnce(refused).mockResolvedValue(done)
  await deleteHomeInto(navigation, first)
  await deleteHomeInto(navigation, first, second)
  expect([remove.mock.calls.length, homeStore.currentHome.id, homeStore.homeList.length]).toEqual([1, 'joined', 3])
  await deleteHomeInto(navigation, first, second)
  expect([homeStore.currentHome.id, homeStore.homeList.length]).toEqual(['second', 2])
})

it('the member who was meant goes, even if the list has changed meanwhile', async () => {
  const members = ['a', 'b', 'c'].map((apikey) => ({ apikey }))
  const home = { ...first, members }
  runInAction(() => (homeStore.homeList = [home]))
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const cancel = vi.spyOn(HomeHttp, 'httpCancelHomeShare').mockImplementation(async () => {
    runInAction(() => (homeStore.homeList = [{ ...home, members: members.slice(1) }]))
    return done
  })
  expect(await removeMember(home, members[1]!)).toBe(true)
  expect(homeStore.homeList[0]!.members).toEqual([{ apikey: 'c' }])
  cancel.mockResolvedValue(refused)
  expect(await removeMember(home, members[2]!)).toBe(false)
  expect(homeStore.homeList[0]!.members).toEqual([{ apikey: 'c' }])
})

it('rooms take the order that the cloud has accepted, counted from 0', async () => {
  const roomList = ['x', 'y', 'z'].map((id, index) => ({ id, name: id, index: index + 1 }))
  const home = { ...first, roomList }
  runInAction(() => {
    homeStore.homeList = [home]
    homeStore.currentHome = home
  })
  const order = () => homeStore.currentHome.roomList!.map(({ id, index }) => `${id}${index}`).join(' ')
  const sort = vi.spyOn(HomeHttp, 'httpSortRoomList').mockResolvedValueOnce(refused).mockResolvedValue(done)
  sortRooms(navigation, home)
  const { navOptions } = navigation.push.mock.lastCall![1]
  navOptions.onRightComponentPress([...roomList].reverse())
  await vi.waitFor(() => expect(toast).toHaveBeenCalledTimes(1))
  expect(order()).toBe('x1 y2 z3')
  navOptions.onRightComponentPress([...roomList].reverse())
  await vi.waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(1))
  expect(sort).toHaveBeenLastCalledWith({ familyid: 'first', idList: ['z', 'y', 'x'] })
  expect(order()).toBe('z0 y1 x2')
})

it('channels of one device change their rooms in one request, and only when the cloud agrees', async () => {
  const channelSplit = { 0: { roomId: 'hall' }, 1: { roomId: 'hall' }, 2: { roomId: 'hall' } }
  const setChannelSplit = vi.fn()
  const parentThing = { tags: { channelSplit, setChannelSplit } }
  const channels = ['0', '2', '7'].map((key) => ({ deviceid: 'strip', channelSplitItem: { key }, parentThing }))
  const save = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValueOnce({ error: -5 }).mockResolvedValue({ error: 0 })
  const move = () => moveThings(first, { id: 'study', name: 'Study' }, [], channels as unknown as Thing[])
  await move()
  expect([save.mock.calls.length, setChannelSplit.mock.calls.length, channelSplit[0].roomId]).toEqual([1, 0, 'hall'])
  await move()
  const next = { 0: { roomId: 'study' }, 1: { roomId: 'hall' }, 2: { roomId: 'study' } }
  expect(save).toHaveBeenLastCalledWith({ devices: [{ deviceid: 'strip', tags: { channelSplit: next } }] })
  expect(setChannelSplit).toHaveBeenCalledWith(next)
})
