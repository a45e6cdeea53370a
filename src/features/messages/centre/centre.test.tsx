/*
 * Tests how the message lists load, merge and mark messages, and what a press on one does.
 * `MessageApi.getMessageList` is replaced by a small cloud that serves `cloudMessages` and
 * `viewedAt`, which the tests change between steps. The store is one shared object, so its lists,
 * the mocks and the storage are reset after each test. The two cloud variables are not: a test
 * that loads messages sets its own, and one that sets `viewedAt` puts it back to undefined.
 */
import { renderHook } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { noteReturn } from '../../../core/session/returnCount'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { follow } from '../follow'
import { pushRegistration } from '../push/registration'
import type { Message } from './message'
import { MessageApi } from './MessageApi'
import { MessageDetailUtil } from './MessageDetailUtil'
import { getIconSource } from './messageIcons'
import { listToSections, messageDataToUIProps } from './MessageListView'
import { messageListStore } from './MessageListStore'
import { getPress } from './pressMessage'
import { useSeen } from './useSeen'

/**
 * The id is made from the time, so two messages with the same `ts` count as the same message.
 */
const makeMessage = (ts: number, messageType = 'offline'): Message => ({ id: String(ts), ts, messageType }) as Message
/**
 * Times count down by one: `makeMessages(3, 10)` has the times 10, 9 and 8.
 */
const makeMessages = (length: number, newest: number) =>
  Array.from({ length }, (_, place) => makeMessage(newest - place))
/**
 * Must be kept newest first, as the fake cloud filters and cuts the array but doesn't sort it.
 */
let cloudMessages: Message[] = []
let viewedAt: number | undefined
const devices = messageListStore.getMessageListInfo('deviceMsg')

// One test signs in as another account, so the user is set again each time; the storage key of the
// seen times contains `apikey`.
beforeEach(() => {
  runInAction(() => Object.assign(currentUserStore, { apikey: 'me', at: 'token' }))
  vi.spyOn(MessageApi, 'getMessageList').mockImplementation(async (type, num, from) => ({
    error: 0,
    data: {
      messageList: type === 'deviceMsg' ? cloudMessages.filter(({ ts }) => ts < from).slice(0, num) : [],
      viewedAt,
    },
  }))
})
afterEach(async () => {
  messageListStore.clear()
  vi.restoreAllMocks()
  await DataStorageUtils.clear()
})

test('new messages are added to the loaded ones; if some between may be missing, the list starts again', async () => {
  // Times 1000 to 931. With pages of 30, the refresh brings 1000 to 971 and `getData` 970 to 941.
  cloudMessages = makeMessages(70, 1000)
  await devices.refresh()
  await devices.getData()
  expect(devices.messageList).toHaveLength(60)
  cloudMessages = [...makeMessages(5, 1005), ...cloudMessages]
  // The newest page is now 1005 to 976 and overlaps the list, so the 35 messages from 975 to 941
  // stay: 65 in all.
  await devices.refresh()
  expect(devices.messageList.map(({ ts }) => ts)).toEqual(makeMessages(65, 1005).map(({ ts }) => ts))
  cloudMessages = [...makeMessages(40, 2000), ...cloudMessages]
  // This page ends at 1971, far above the list's newest time of 1005. Messages between may be
  // missing, so the old ones are dropped, and the next `getData` goes on below 1971.
  await devices.refresh()
  expect(devices.messageList).toHaveLength(30)
  await devices.getData()
  expect(devices.messageList.map(({ ts }) => ts)).toEqual(cloudMessages.slice(0, 60).map(({ ts }) => ts))
})

test('new messages that arrive while older ones are loading don’t stop that', async () => {
  cloudMessages = makeMessages(70, 1000)
  await devices.refresh()
  const older = devices.getData()
  cloudMessages = [makeMessage(1001), ...cloudMessages]
  // The refresh stops the load that is under way and then repeats it. It leaves 1001 to 971, which
  // is 31 messages, and the repeated load adds the 30 from 970 to 941.
  await Promise.all([older, devices.refresh()])
  expect(devices.messageList).toHaveLength(61)
})

test('a message without a time is listed once, without a date', async () => {
  cloudMessages = [...makeMessages(60, 1000), makeMessage(0), makeMessage(0)]
  // Each page has 28 dated messages plus the two undated ones, whatever `from` is. Two pages thus
  // give 56 dated messages, and the four undated copies must shrink to one.
  vi.mocked(MessageApi.getMessageList).mockImplementation(async (type, num, from) => {
    const page = type === 'deviceMsg' ? cloudMessages.filter(({ ts }) => ts < from).slice(0, num - 2) : []
    return { error: 0, data: { messageList: [...page, ...cloudMessages.slice(-2)] } }
  })
  await devices.refresh()
  await devices.getData()
  const undated = devices.messageList.filter(({ ts }) => !ts)
  expect([devices.messageList.length, undated.length]).toEqual([57, 1])
  expect(listToSections(devices.messageList).map(({ title, data }) => [Boolean(title), data.length])).toEqual([
    [true, 56],
    [false, 1],
  ])
  expect(messageDataToUIProps(undated[0]!, {} as never).time).toBe('')
})

test('a page with only unknown kinds of messages doesn’t hide older ones of known kinds', async () => {
  // The first page holds 30 unknown messages and leaves the list empty, so `refresh` itself must
  // go on to the second page, with the other 10 and the known one.
  cloudMessages = [...Array.from({ length: 40 }, (_, place) => makeMessage(1000 - place, 'hologram')), makeMessage(5)]
  await devices.refresh()
  expect(devices.messageList.map(({ ts }) => ts)).toEqual([5])
})

test('messages with invalid fields are still listed, and new ones appear even if the phone’s clock is slow', async () => {
  // 'constructor' and '__proto__' exist on ordinary objects, so a plain lookup in a table of icons
  // or actions would find something that doesn't belong there.
  const odd = { title: { a: 1 }, text: ['b'], icon: 'constructor', action: '__proto__' }
  // The first message is two minutes ahead of this clock, so a request for messages older than the
  // present moment would miss it. The null must be left out without harm to the others.
  cloudMessages = [{ ...makeMessage(Date.now() + 120_000), ...odd } as never, makeMessage(5), null as never]
  vi.spyOn(MessageApi, 'getMessageList').mockImplementation(async (_type, _num, from) => ({
    error: 0,
    data: { messageList: cloudMessages.filter((one) => !one || one.ts < from) },
  }))
  await devices.refresh()
  expect(devices.messageList).toHaveLength(2)
  const card = messageDataToUIProps(devices.messageList[0]!, {} as never)
  expect(card).toMatchObject({ title: '', desc: '', showRightArrow: false, iconSource: getIconSource('systemIcon') })
})

test('a user who doesn’t wait for a message’s device isn’t taken to it later', async () => {
  // False stands for a user who has stopped waiting, although the device itself is found.
  const wait = vi.spyOn(LoadingUtil, 'during').mockResolvedValue(false)
  vi.spyOn(MessageDetailUtil, 'findMessageDevice').mockResolvedValue({} as never)
  const open = vi.spyOn(MessageDetailUtil, 'openMessageDeviceDetail').mockReturnValue(undefined)
  const press = getPress({ ...makeMessage(7), action: 'deviceDetail', deviceid: 'lamp' }, {} as never)!
  press()
  // Gives the pending promises time to finish; checked at once, the expectation would hold even if
  // the device were opened a moment later.
  await new Promise((done) => setTimeout(done))
  expect(open).not.toHaveBeenCalled()
  wait.mockResolvedValue(true)
  press()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})

test('messages that couldn’t be loaded are loaded with the next connection', async () => {
  cloudMessages = [makeMessage(7)]
  // Keeps `follow` from really registering for push messages.
  vi.spyOn(pushRegistration, 'register').mockResolvedValue(true)
  const setConnected = (isNetConnected: boolean) =>
    runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
  const stop = follow()
  setConnected(false)
  expect(devices.hasLoaded).toBe(false)
  setConnected(true)
  await vi.waitFor(() => expect(devices.messageList).toHaveLength(1))
  cloudMessages = [...makeMessages(1, 20), ...cloudMessages]
  // The connection doesn't change here, so the return to the app alone has to cause the reload.
  noteReturn() // the phone has stayed in its Wi-Fi
  await vi.waitFor(() => expect(devices.messageList).toHaveLength(2))
  // Ends the following, so that it doesn't react to changes in later tests.
  stop()
})

test('what the user has seen is remembered for each account', async () => {
  cloudMessages = [makeMessage(7)]
  // Nothing is stored for this account yet, so the seen time is 0 and the message of time 7 is
  // new.
  await messageListStore.initLastMessageTime()
  expect(messageListStore.hasRedPoint).toBe(true)
  await messageListStore.changeLastMessageTime(7, 'deviceMsg')
  expect(messageListStore.hasRedPoint).toBe(false)

  // Empties the memory but not the storage, from which the next line has to get the 7 back.
  messageListStore.clear()
  await messageListStore.initLastMessageTime()
  expect(messageListStore.hasRedPoint).toBe(false)
  viewedAt = 9 // on another phone
  cloudMessages = [makeMessage(8), ...cloudMessages]
  // The cloud's 9 is later than the stored 7 and counts, so message 8 isn't new.
  await messageListStore.refresh()
  expect(messageListStore.hasRedPoint).toBe(false)
  viewedAt = undefined
  messageListStore.clear()
  // Another `apikey` means another storage key, so the seen time starts at 0 again.
  runInAction(() => (currentUserStore.apikey = 'next'))
  await messageListStore.initLastMessageTime()
  expect(messageListStore.hasRedPoint).toBe(true)
})

test('only messages that the user hasn’t seen on any phone are marked as new', async () => {
  const noted = vi.spyOn(MessageApi, 'viewMessageList').mockResolvedValue(undefined)
  devices.noteSeenUntil(5)
  const { result, rerender } = renderHook((isShown: boolean) => useSeen('deviceMsg', isShown), { initialProps: false })
  // Raised while the list is hidden: the visit must start from 7, not from the 5 known when the
  // hook was first rendered.
  devices.noteSeenUntil(7)
  cloudMessages = [makeMessage(9)]
  viewedAt = 8 // on another phone, which this one hears of only now
  rerender(true)
  // Right after the list is shown the cloud hasn't answered, so the local 7 applies and nothing is
  // reported as viewed yet.
  expect([result.current, noted.mock.calls.length]).toEqual([7, 0])
  await vi.waitFor(() => expect(devices.lastMessageTime).toBe(9))
  // The reply has raised the limit to 8. Message 9 remains marked for this visit, although the
  // list already notes it as seen.
  expect(result.current).toBe(8)
  viewedAt = 10 // this visit itself
  // The 10 comes from the user's own visit and must not take the mark from message 9 while they
  // are looking at it.
  await devices.refresh()
  rerender(true)
  expect(result.current).toBe(8)
  viewedAt = undefined
})
