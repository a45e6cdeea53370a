/*
 * Runs the actions on homes, members, rooms and devices against the real store, with the cloud's
 * answers and the dialogs replaced by spies. A test usually starts an action, takes the callback
 * out of the last dialog or pushed page, calls it as a press would, and then compares the store
 * with the requests made. Many of them let the cloud refuse, lose an answer or change the data
 * midway. The store, the spies and `navigation` are shared, so they are set anew before each test.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenNavigation } from '../../../core/module'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import { openPage } from '../../../things/detail/openPage'
import type { Thing } from '../../../things/model/Thing'
import { getMainCountry } from '../../../things/sharing/ownCountry'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { pressBackKey } from '../../../ui/overlays/backKey'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { addRoom, moveThings, renameRoom, sortRooms } from '../rooms/roomActions'
import { deleteHome, deleteHomeInto, leaveHome } from './homeActions'
import HomeCreateScreen from './HomeCreateScreen'
import { removeMember } from './members'
import ShareHomeScreen from './ShareHomeScreen'

const aHome = (id: string, familyType = 1): Home => ({ id, name: id, familyType })
/**
 * Two own homes and one of another user; the type 2 keeps `joined` out of the own ones.
 */
const [first, second, joined] = [aHome('first'), aHome('second'), aHome('joined', 2)]
const done = { error: 0 } as never
const refused = { error: 500 } as never

/**
 * One object for all tests, so its counts would add up without the reset in `beforeEach`.
 */
const navigation = { pop: vi.fn(), push: vi.fn(), goBack: vi.fn() } as unknown as ScreenNavigation &
  Record<'pop' | 'push' | 'goBack', ReturnType<typeof vi.fn>>
/** Replaces warnings and toasts, so that none is shown and the tests can read them. */
const spyOnMessages = () => ({
  warn: vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue(undefined as never),
  toast: vi.spyOn(ToastUtil, 'showToast').mockReturnValue(),
})
/**
 * Filled before each test; the empty object merely gives the names their types until then.
 */
let { warn, toast } = {} as ReturnType<typeof spyOnMessages>

beforeEach(() => {
  ;({ warn, toast } = spyOnMessages())
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  // Reading the homes fails unless a test says otherwise, so the store keeps what the test or the
  // action put there.
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue(refused)
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([])
  vi.spyOn(HomeHttp, 'httpSwitchHome').mockResolvedValue(done)
  for (const spy of Object.values(navigation)) (spy as ReturnType<typeof vi.fn>).mockReset()
  runInAction(() => {
    homeStore.homeList = [joined, first, second]
    // The open home is the joined one, so deleting `first` doesn't by itself call for opening
    // another.
    homeStore.currentHome = joined
  })
})
// Real methods come back first, then the store is emptied, so no home reaches the next test.
afterEach(async () => {
  vi.restoreAllMocks()
  await homeStore.clear()
})

it('a new home isn’t left without a question, also with the name of an older one, until the cloud has created it', () => {
  openPage(HomeCreateScreen)
  // The typed name equals that of an existing home, which by name alone would look as if the new
  // one had been created.
  fireEvent.change(screen.getByRole('textbox', { name: 'Home name' }), { target: { value: first.name } })
  pressBackKey()
  expect(warn).toHaveBeenCalledOnce()
  // Tells the page that the dialog has closed without a choice, so the page is still open for the
  // second press.
  warn.mock.lastCall![0].onClosed!()
  // A further home with the same name but a new id is what marks the creation as done; the back
  // key then asks nothing, and the count stays at one.
  runInAction(() => (homeStore.homeList = [...homeStore.homeList, { ...first, id: 'new' }]))
  pressBackKey()
  expect(warn).toHaveBeenCalledOnce()
})

it('the user’s last own home can’t be deleted', async () => {
  // Two homes in the list, but just one is the user's own, and that is the number that matters.
  runInAction(() => (homeStore.homeList = [joined, first]))
  await deleteHome(navigation, first)
  expect(warn.mock.lastCall![0]).toMatchObject({ title: 'You need at least one home' })
})

it('after a question an empty home is deleted, and another own home becomes the current one', async () => {
  const remove = vi.spyOn(HomeHttp, 'httpDeleteHome').mockResolvedValue(done)
  // Not awaited, because the promise settles only after the question has been answered further
  // down.
  void deleteHome(navigation, first)
  await vi.waitFor(() => expect(warn).toHaveBeenCalled())
  const { title, confirmCallBack } = warn.mock.lastCall![0]
  expect(title).toBe('Delete “first”?')
  void confirmCallBack!()
  // the fresh list didn't come, and still the home is gone
  await vi.waitFor(() => expect(homeStore.homeList.map(({ id }) => id)).toEqual(['joined', 'second']))
  // The open home isn't among the other own homes, so the first of those, `second`, is named as
  // the receiver.
  expect(remove).toHaveBeenCalledExactlyOnceWith('first', 'second')
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
})

it('a home whose devices can’t be read isn’t taken for an empty one', async () => {
  // False means the reading failed. It applies once; the second try gets the empty list from
  // `beforeEach`.
  vi.mocked(HomeHttp.httpReadTheHomeThingList).mockResolvedValueOnce(false)
  const remove = vi.spyOn(HomeHttp, 'httpDeleteHome')
  void deleteHome(navigation, first)
  await vi.waitFor(() => expect(warn).toHaveBeenCalledOnce())
  void warn.mock.lastCall![0].confirmCallBack!() // tries again
  await vi.waitFor(() => expect(warn).toHaveBeenCalledTimes(2))
  // The second dialog is the question for an empty home, which shows that the retry read the
  // devices again.
  expect(warn.mock.lastCall![0].title).toBe('Delete “first”?')
  // Nobody has confirmed that question, so no request may have gone out.
  expect(remove).not.toHaveBeenCalled()
})

it('a home with devices asks where they go, and that home becomes the current one', async () => {
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([{ itemType: 1, itemData: {} }])
  // Can be awaited here: with devices the function returns after showing the dialog and leaves the
  // rest to its callback.
  await deleteHome(navigation, first)
  void warn.mock.lastCall![0].confirmCallBack!()
  expect(navigation.push).toHaveBeenCalledWith('HomeChooseScreen', { homeId: 'first' })

  // The first request is refused and later ones succeed, so the same call can be tried twice
  // below.
  const remove = vi.spyOn(HomeHttp, 'httpDeleteHome').mockResolvedValueOnce(refused).mockResolvedValue(done)
  // Without a receiver the function stops with a toast, before any request.
  await deleteHomeInto(navigation, first)
  await deleteHomeInto(navigation, first, 'second')
  // One request from two calls, and after its refusal all three homes and the open one are as
  // before.
  expect([remove.mock.calls.length, homeStore.currentHome.id, homeStore.homeList.length]).toEqual([1, 'joined', 3])
  await deleteHomeInto(navigation, first, 'second')
  expect([homeStore.currentHome.id, homeStore.homeList.length]).toEqual(['second', 2])
})

it('removes the right member, even if the list has changed meanwhile', async () => {
  const members = ['a', 'b', 'c'].map((apikey) => ({ apikey }))
  const home = { ...first, members }
  runInAction(() => (homeStore.homeList = [home]))
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  // While the request is under way, the list loses `a`, so `b` moves from index 1 to index 0.
  const cancel = vi.spyOn(HomeHttp, 'httpCancelHomeShare').mockImplementation(async () => {
    runInAction(() => (homeStore.homeList = [{ ...home, members: members.slice(1) }]))
    return done
  })
  expect(await removeMember('first', members[1]!)).toBe(true)
  // Removal by the old index 1 would have taken `c` out of [b, c]; going by `apikey` takes `b`.
  expect(homeStore.homeList[0]!.members).toEqual([{ apikey: 'c' }])
  cancel.mockResolvedValue(refused)
  expect(await removeMember('first', members[2]!)).toBe(false)
  // After a refusal the member stays in the list.
  expect(homeStore.homeList[0]!.members).toEqual([{ apikey: 'c' }])
})

it('leaving a home that the cloud no longer knows succeeds; if the answer is lost, the user is told and the home stays', async () => {
  // An error, yet one that must count as success here, since the page goes back.
  const leave = vi.spyOn(HomeHttp, 'httpLeaveHome').mockResolvedValue({ error: 20009 } as never)
  vi.spyOn(HomeHttp, 'httpCancelHomeShare').mockResolvedValue({ error: 20010 } as never)
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue(undefined as never)
  // The nickname of the owner becomes part of the home's name in the question.
  leaveHome(navigation, { ...joined, sharedBy: { nickname: 'Ana' } })
  expect(ask.mock.lastCall![0].title).toBe('Leave “joined · Ana”?')
  void ask.mock.lastCall![0].confirmCallBack!()
  await vi.waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(1))
  expect(await removeMember('second', { apikey: 'a' })).toBe(true)

  // Sends the messages for failed requests to the same spy, so the test can read them.
  HttpErrorCodes.ports.showToast = toast
  // A rejected promise stands for an answer that never came, unlike the error codes above. The
  // list of homes can't be read either, so nothing shows that the home is gone.
  leave.mockRejectedValue({ error: 4000 })
  leaveHome(navigation, first)
  void ask.mock.lastCall![0].confirmCallBack!()
  await vi.waitFor(() => expect(toast).toHaveBeenLastCalledWith(expect.stringMatching(/Check your connection/)))
  expect(homeStore.homeList.map(({ id }) => id)).toContain('first')
})

/** Creates a room for each letter of `ids`. */
const toRooms = (ids: string, from = 0) => [...ids].map((id, index) => ({ id, name: id, index: index + from }))
/** Lets the cloud answer with one home that has these rooms. Returns that home. */
const withRooms = (roomList: ReturnType<typeof toRooms>) => {
  const home = { ...first, roomList }
  // Spying again on a method that is already replaced gives the same spy, so a later call of
  // `withRooms` changes the cloud's answer for the rest of the test.
  const read = vi.spyOn(HomeHttp, 'httpReadHomeList')
  read.mockResolvedValue({ error: 0, data: { familyList: [home], currentFamilyId: 'first' } } as never)
  return home
}

it('an invitation card is sent only once the cloud has given it an id', async () => {
  // The first answer reports success but has no id for the card; the second brings `c1`.
  const make = vi.spyOn(HomeHttp, 'httpCreateHomeShareCard').mockResolvedValueOnce({ error: 0, data: {} as never })
  make.mockResolvedValue({ error: 0, data: { shareID: 'c1' } })
  vi.spyOn(EncourageUtil, 'hasInstallWeiXin').mockResolvedValue(true)
  const send = vi.spyOn(NativeModules['WXApiModule'], 'onPressShareHomeByWx').mockReturnValue(undefined)
  // Adds what a rendered page asks of its navigation. `pop` is still the shared spy, so its calls
  // can be counted below.
  const own = { ...navigation, setOptions: vi.fn(), addListener: () => () => undefined, isFocused: () => true }
  const sendCard = async () => {
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <ShareHomeScreen navigation={own as never} route={{ key: 'k', params: { homeId: 'first' } } as never} />
      </SafeAreaInsetsContext>,
    )
    // The asynchronous `act` lets the promises started by the press settle before the counts are
    // read.
    await act(async () => screen.getByLabelText(/card/i).click())
    // Takes the page away, otherwise the next round would find two rows with this label.
    cleanup()
    return [make.mock.calls.length, send.mock.lastCall?.[0], navigation.pop.mock.calls.length]
  }
  // The card was asked for, but nothing went to WeChat and the page didn't close.
  expect(await sendCard()).toEqual([1, undefined, 0])
  expect(await sendCard()).toEqual([2, 'c1', 1])
})

it('saving the rooms’ order fails if the cloud refuses it; a room added by another phone keeps its place', async () => {
  // The phone knows x, y, z, while the cloud, from the second `withRooms` on, also has n between y
  // and z.
  const home = withRooms(toRooms('xyz', 1))
  runInAction(() => {
    homeStore.homeList = [home]
    homeStore.currentHome = home
  })
  withRooms(toRooms('xynz', 1))
  // Writes the rooms as one text such as “x1 y2 z3”, so order and indexes are compared together.
  const order = () => homeStore.currentHome.roomList!.map(({ id, index }) => `${id}${index}`).join(' ')
  HttpErrorCodes.ports.showToast = toast // the cloud's own reason
  const sort = vi.spyOn(HomeHttp, 'httpSortRoomList').mockResolvedValueOnce(refused).mockResolvedValue(done)
  sortRooms(navigation, home)
  const { navOptions, isKept } = navigation.push.mock.lastCall![1]
  // Copies before reversing, because `reverse` would change the home's own array.
  navOptions.onRightComponentPress([...home.roomList].reverse())
  await vi.waitFor(() => expect(toast).toHaveBeenCalledTimes(1))
  // After the refusal the old order is still in the store, so the reversed one doesn't count as
  // kept and the page can still be saved.
  expect([order(), isKept([...home.roomList].reverse())]).toEqual(['x1 y2 z3', false])
  navOptions.onRightComponentPress([...home.roomList].reverse())
  await vi.waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(1))
  // The user sorted z, y, x without knowing of n; it is put in behind y, the room it followed in
  // the cloud.
  expect(sort).toHaveBeenLastCalledWith({ familyid: 'first', idList: ['z', 'y', 'n', 'x'] })
  // After success the indexes count from 0, and the order without n is recognised as kept.
  expect([order(), isKept([...home.roomList].reverse())]).toEqual(['z0 y1 n2 x3', true])

  // The cloud carries the order out and then the request fails, so success can be seen only by
  // reading the rooms again.
  sort.mockImplementation(async ({ idList }) => {
    withRooms(toRooms(idList.join(''), 1)) // the cloud has done it, but its answer is lost
    throw { error: undefined }
  })
  navOptions.onRightComponentPress(home.roomList)
  // The second `goBack` shows that the lost answer was taken for success.
  await vi.waitFor(() => expect(navigation.goBack).toHaveBeenCalledTimes(2))
})

it('renaming a room keeps what else has changed meanwhile, and no two rooms get the same name', async () => {
  const home = withRooms(toRooms('xy'))
  runInAction(() => (homeStore.homeList = [home]))
  // During the request the home gets another name and a room n, as if from another phone.
  const rename = vi.spyOn(HomeHttp, 'httpRenameRoom').mockImplementation(async () => {
    runInAction(() => (homeStore.homeList = [{ ...home, name: 'New', roomList: toRooms('xyn') }]))
    return done
  })
  renameRoom(navigation, home, home.roomList[0]!)
  const { onRightComponentPress } = navigation.push.mock.lastCall![1].navOptions
  const tell = vi.fn()
  // “ Y ” equals the other room's “y” once spaces and case are set aside, so the fault is told and
  // nothing is sent.
  await onRightComponentPress({ value: ' Y ', fault: { tell } })
  expect([tell.mock.calls.length, rename.mock.calls.length]).toEqual([1, 0])
  await onRightComponentPress({ value: 'Attic' })
  const [changed] = homeStore.homeList
  // Just x has become “Attic”; the new name of the home and the room n weren't overwritten by the
  // older copy.
  expect([changed!.name, ...changed!.roomList!.map(({ name }) => name)]).toEqual(['New', 'Attic', 'y', 'n'])
})

it('“Save” closes the page of a new room that an earlier press has created after all', async () => {
  const create = vi.spyOn(HomeHttp, 'httpCreateRoom')
  const fault = { tell: vi.fn() }
  // The state in which the page was opened, without the attic.
  const old = { ...first, roomList: [{ id: 'h', name: 'Hall' }] }
  addRoom(navigation, old)
  const { onRightComponentPress: save } = navigation.push.mock.lastCall![1].navOptions
  // The attic reaches the store while the page is open, as when an earlier press succeeded late.
  await homeStore.updateHome({ ...old, roomList: [...old.roomList, { id: 'a', name: 'Attic' }] })
  // “hall” clashes with a room that was there from the start, so it is a fault. “Attic” has come
  // since the page opened, so it counts as the user's own and the page closes.
  for (const value of ['hall', 'Attic']) await save({ value, fault })
  expect([fault.tell, navigation.goBack, create].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0])
})

/**
 * Holds just the fields that these tests need; the cast stands in for the rest of a device.
 */
const aThing = (deviceid: string, roomid: string) => ({ deviceid, itemType: 1, family: { roomid } }) as Thing

it('devices that have moved to a room are shown there, even if moving the others fails; nothing moves to a room that is gone', async () => {
  const [lamp, fan] = [aThing('lamp', 'hall'), aThing('fan', 'study')]
  // The first request goes through and later ones are refused, so one half of a move succeeds.
  const move = vi.spyOn(HomeHttp, 'httpMoveThings').mockResolvedValueOnce(done).mockResolvedValue(refused)
  withRooms(toRooms('x')) // another phone has just deleted the study
  // The rooms are read from the cloud before anything moves: the study isn't among them, so there
  // is no request.
  expect([await moveThings('first', 'study', [lamp], []), move.mock.calls.length]).toEqual([false, 0])
  expect(toast).toHaveBeenLastCalledWith('This room no longer exists')
  withRooms([{ id: 'study', name: 'Study', index: 0 }])
  // The lamp is to go into the study and the fan out of it, which takes two requests.
  expect(await moveThings('first', 'study', [lamp], [fan])).toBe(false)
  expect(move).toHaveBeenCalledTimes(2)
  // The lamp's move was accepted and is kept; the fan's was refused, so it is still in the study
  // although the result was false.
  expect([lamp.family.roomid, fan.family.roomid]).toEqual(['study', 'study'])
})

it('moving several channels of a device to a room is one request and leaves its other channels alone', async () => {
  // What the cloud holds for the channels. The copy in `parentThing` is empty, so the rooms of the
  // other channels can come only from here.
  const far = { 0: { roomId: 'hall' }, 1: { roomId: 'moved elsewhere' }, 2: { roomId: 'hall' } }
  const setChannelSplit = vi.fn()
  const parentThing = { deviceid: 'strip', itemType: 1, tags: { channelSplit: {}, setChannelSplit } }
  const channels = ['0', '2', '7'].map((key) => ({ deviceid: 'strip', channelSplitItem: { key }, parentThing }))
  // A fresh copy for each reading, so that the code under test can't change `far` itself.
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: { tags: { channelSplit: structuredClone(far) } } }] as never,
  }))
  const save = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValueOnce({ error: -5 }).mockResolvedValue({ error: 0 })
  withRooms([{ id: 'study', name: 'Study', index: 0 }])
  const move = () => moveThings('first', 'study', channels as unknown as Thing[], [])
  expect(await move()).toBe(false)
  // A refused save must leave the local device untouched.
  expect([save.mock.calls.length, setChannelSplit.mock.calls.length]).toEqual([1, 0])
  expect(await move()).toBe(true)
  const study = { roomId: 'study' }
  // Channels 0 and 2 change rooms and 1 keeps its own. Channel 7 wasn't in the cloud's data and
  // gets an entry.
  const next = { 0: study, 1: { roomId: 'moved elsewhere' }, 2: study, 7: study }
  // Three channels of one device go out as one entry, holding the whole map and not just the
  // changed keys.
  expect(save).toHaveBeenLastCalledWith({ devices: [{ deviceid: 'strip', tags: { channelSplit: next } }] })
  expect(setChannelSplit).toHaveBeenCalledWith(next)

  // Emptied in place, because the replaced `getSingleThing` reads this object at each call.
  for (const key of Object.keys(far)) delete far[key as never] // another phone shows one card for all channels again
  // The number of saves stays at 2: without split channels in the cloud the move fails before
  // anything is written.
  expect([await move(), save.mock.calls.length]).toEqual([false, 2])
})

// Several countries can have one code, as the United States and Canada have +1, so the test names
// the one that should be found.
it.each([
  ['+1', 'US'],
  ['+7', 'RU'],
  ['+212', 'MA'],
  ['+358', 'FI'],
])('%s is the code of %s, whichever countries share it', (code, country) => expect(getMainCountry(code)).toBe(country))
