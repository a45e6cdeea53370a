/*
 * Checks the support code, from listing and marking requests to writing reports, finding links and
 * logging storage. Tests about requests mostly replace the calls of `desk` with spies and run the
 * store and the sending code on top; one goes a level lower and replaces `fetch` and the native
 * module. The store, the session and the phone's storage are shared, so each test begins signed in
 * as "ann", and the list, the spies and the storage are cleared after it. Where timing matters, a
 * promise is held open and answered by hand.
 */
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { describeStorage, maskKey } from '../../../connectivity/uploads/describeStorage'
import { connectSession } from '../../../connectivity/user/connectSession'
import { ZenDesk } from '../../../connectivity/user/ZenDesk'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import type { ZenDeskRequest } from '../../../native/push'
import { isDocument, isVideo, maxTotalBytes, toAttachment } from './attachments'
import { desk } from './desk'
import { FeedbackOptionUtil } from './FeedbackOptionUtil'
import { findLinks } from './links'
import { readReport, writeReport } from './report'
import { addComment, findFault, upLoadTicket } from './sendRequest'
import { isUnread, tickets } from './tickets'

/**
 * An empty `apikey` signs out, because `at` then becomes the empty string too. The region goes
 * back to "us" on each call unless `more` sets another.
 */
const signIn = (apikey: string, more: object = {}) =>
  runInAction(() =>
    Object.assign(currentUserStore, { apikey, at: apikey && `token of ${apikey}`, userRegion: 'us', ...more }),
  )

connectSession()
beforeEach(() => signIn('ann'))
// The spies are removed before the storage is cleared, so that clearing doesn't run into a method
// that a test has made fail.
afterEach(async () => {
  signIn('')
  tickets.clear()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  await DataStorageUtils.clear()
})

/**
 * The id also sets the times, so a higher id means a newer request, and the last comment is
 * support's, with ten times the id: request 2 ends with comment 20. `fields` replaces whole
 * fields, so a `lastComment` given there needs both its parts.
 */
const request = (id: number, fields: Partial<ZenDeskRequest> = {}): ZenDeskRequest => ({
  id,
  subject: `Request ${id}`,
  description: 'words',
  status: 'open',
  createTime: id,
  updateTime: id,
  lastComment: { id: id * 10, isAgent: true },
  ...fields,
})

test('requests are listed with the newest change first; a read one is marked again when support answers', async () => {
  const answers = vi
    .spyOn(desk, 'getRequests')
    .mockResolvedValue([
      request(1, { status: 'solved' }),
      request(2),
      request(3, { lastComment: { id: 30, isAgent: false } }),
    ])
  await tickets.load()
  expect(tickets.list.map(({ id, status }) => [id, status])).toEqual([
    [3, 'WAITING_FOR_REPLY'],
    [2, 'REPLIED'],
    [1, 'SOLVED'],
  ])
  // In the order 3, 2, 1: the last comment of request 3 is the user's own, so there is nothing to
  // read; the other two end with one from support.
  expect(tickets.list.map(isUnread)).toEqual([false, true, true])
  await tickets.markRead(2)
  // The desk gives the same list again; the mark on request 2 has to outlast that.
  await tickets.load()
  expect([tickets.hasUnread('REPLIED'), tickets.hasUnread('SOLVED'), tickets.hasUnread()]).toEqual([false, true, true])
  // Comment 21 is newer than comment 20, up to which request 2 was read.
  answers.mockResolvedValue([request(2, { lastComment: { id: 21, isAgent: true } })])
  await tickets.load()
  expect(tickets.hasUnread('REPLIED')).toBe(true)
})

test('after the user’s own comment, the list is loaded again, as an answer on its way may be older', async () => {
  const answers = vi.spyOn(desk, 'getRequests').mockResolvedValue([request(1)])
  await tickets.load()
  // The list still ends with comment 10, so a read mark at 11 has to count as read although the
  // list doesn't know that comment.
  await tickets.markRead(1, 11) // written since the list was read
  expect(tickets.hasUnread()).toBe(false)

  let answer: (requests: ZenDeskRequest[]) => void = () => undefined
  // The promise's function runs at once, so `answer` is set before the load begins, and the test
  // decides when the older list arrives.
  answers.mockReturnValueOnce(new Promise((done) => (answer = done)))
  const older = [tickets.load(), tickets.load()]
  await vi.waitFor(() => expect(answers).toHaveBeenCalledTimes(2)) // the second call has joined the first
  answers.mockResolvedValue([request(1, { lastComment: { id: 12, isAgent: false } })])
  // This has to finish while the older request is still open; otherwise the test would hang here,
  // as the answer is only given on the next line.
  await tickets.setSameOrderMsg(1, 12)
  answer([request(1)])
  await Promise.all(older)
  // The late list ends with comment 10. It must not win over comment 12, which comes with the
  // third request: the first load, the shared one and the repeated one.
  await vi.waitFor(() => expect([tickets.list[0]?.lastCommentId, tickets.hasUnread()]).toEqual([12, false]))
  expect(answers).toHaveBeenCalledTimes(3)
})

test('a list that was requested for the previous user is requested again for the new one', async () => {
  let answer: (requests: ZenDeskRequest[]) => void = () => undefined
  // Only the first call gets the open promise; later calls fall through to the list that is set
  // after the change of user.
  const answers = vi.spyOn(desk, 'getRequests').mockReturnValueOnce(new Promise((done) => (answer = done)))
  const first = tickets.load()
  await vi.waitFor(() => expect(answers).toHaveBeenCalledOnce())
  signIn('leo')
  answers.mockResolvedValue([request(2)])
  const second = tickets.load()
  // Ann's answer arrives when Leo is signed in. Her request 1 must not show up in his list, not
  // even through the load that she began.
  answer([request(1)])
  await Promise.all([first, second])
  expect(tickets.list.map(({ id }) => id)).toEqual([2])
})

/**
 * Stands in for a listed request where the list is empty and `find` would give nothing.
 */
const waiting = { id: 1, status: 'WAITING_FOR_REPLY' } as const
test('a request that the user has ended is open again once the desk has answered', async () => {
  const answers = vi.spyOn(desk, 'getRequests').mockResolvedValue([request(1)])
  await tickets.load()
  answers.mockResolvedValue([request(1, { lastComment: { id: 12, isAgent: false } })])
  // The same order as in `addComment`: first the mark, then the user's comment. Comment 12 is the
  // user's own, so the request stays ended; comment 13 from support lifts the mark.
  await tickets.setEnded(1, true)
  await tickets.setSameOrderMsg(1, 12)
  expect(tickets.isEnded(tickets.find(1)!)).toBe(true)
  answers.mockResolvedValue([request(1, { lastComment: { id: 13, isAgent: true } })])
  await tickets.load()
  expect(tickets.isEnded(tickets.find(1)!)).toBe(false)
})

test('requests belong to the user who wrote them, also when the phone can’t store them', async () => {
  vi.spyOn(desk, 'getRequests')
    .mockResolvedValueOnce([request(1)])
    .mockRejectedValue(new Error('silent'))
  await tickets.load()
  await tickets.setEnded(1, true)
  signIn('leo')
  await tickets.load()
  expect([tickets.list.length, tickets.isEnded(waiting), tickets.hasFailed]).toEqual([0, false, true])
  signIn('ann')
  // The desk fails for Ann too by now, so her request and its mark can only come from what was
  // kept for her.
  await tickets.load()
  expect([tickets.list.length, tickets.isEnded(waiting)]).toEqual([1, true])
  vi.spyOn(DataStorageUtils, 'change').mockRejectedValue(new Error('full'))
  // The call must not fail although storing does, and the mark at 99, above the listed comment 10,
  // has to hold for the running app.
  await tickets.setSameOrderMsg(1, 99)
  expect(tickets.hasUnread()).toBe(false)
})

test('a request or a reply whose confirmation is lost counts as sent only if the desk has it', async () => {
  const requests = [request(1, { lastComment: { id: 10, isAgent: true } })]
  const commentList = [
    { id: 9, body: 'Hello?', createTime: 1 },
    { id: 10, body: 'Yes?', createTime: 2 },
  ] as never[]
  // Each call copies the array as it is then, so that a request added later appears only in later
  // answers.
  vi.spyOn(desk, 'getRequests').mockImplementation(async () => [...requests])
  vi.spyOn(desk, 'getComments').mockImplementation(async () => ({ userList: [], commentList }))
  await tickets.load()
  const lost = new Error('timeout')
  const create = vi.spyOn(desk, 'createRequest').mockRejectedValue(lost)
  const add = vi.spyOn(desk, 'addComment').mockRejectedValue(lost)
  const write = () => upLoadTicket({ types: [], words: 'It blinks', images: [], facts: { contact: '', region: 'us' } })
  const reply = () => addComment(1, 'Hello? ')
  await expect(write()).rejects.toBe(lost)
  // The trimmed text matches comment 9, but its time 1 isn't above time 2 of comment 10, the last
  // one known, so the original error comes through.
  await expect(reply()).rejects.toBe(lost) // the older comment with this text isn't it

  // The desk keeps the request and the call fails all the same, as when only the confirmation is
  // lost. `upLoadTicket` then finds a request with the same description and an id it didn't know.
  create.mockImplementation(async (_, description) => {
    requests.push(request(2, { description }))
    throw lost
  })
  add.mockImplementation(async () => {
    commentList.push({ id: 11, body: 'Hello?', createTime: 3 } as never)
    throw lost
  })
  await write()
  await reply()
  // Comment 11 has time 3, above 2, so it is taken for the reply that was sent, and its id becomes
  // the read mark.
  expect(tickets.find(1)).toMatchObject({ lastReadCommentId: 11, status: 'WAITING_FOR_REPLY' })
})

test('support is contacted only in the name of the signed-in user', async () => {
  const ids: string[] = []
  const reply = (data?: object) => ({ status: 200, json: async () => (data ? { error: 0, data } : { error: 500 }) })
  // The given id repeats the authorization, so `ids` shows in whose name the identity was set. A
  // header that begins with "Sign" is cut to that word, the rest is kept whole.
  let answer: (authorization: string) => unknown = (authorization) =>
    reply({ zendeskID: authorization, zendeskPushID: 'p' })
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Record<string, string> }) =>
    answer(headers['Authorization']!.replace(/^(Sign).*/, '$1')),
  )
  vi.spyOn(NativeModules['ZenDeskModel'], 'setIdentity').mockImplementation(async (id) => void ids.push(id as string))
  const asked = vi.spyOn(NativeModules['ZenDeskModel'], 'getRequests').mockResolvedValue([])
  const registered = vi.spyOn(NativeModules['ZenDeskModel'], 'registNotification').mockReturnValue(undefined)
  expect(await Promise.all([ZenDesk.setIdentity(false), desk.getRequests()])).toEqual(['p', []])
  await desk.getRequests()
  // Three calls, two of them at the same time, have set the identity and registered for
  // notifications just once.
  expect(ids).toEqual(['Bearer token of ann'])
  expect(registered.mock.calls).toEqual([['p']])

  answer = () => reply()
  signIn('')
  await ZenDesk.setIdentity(true)
  // Without an identity for the new state the desk isn't asked at all: the native call still
  // counts two, both from Ann's time.
  await expect(desk.getRequests()).rejects.toThrow()
  expect(asked).toHaveBeenCalledTimes(2)
  answer = (authorization) => reply({ zendeskID: authorization, zendeskPushID: 'phone' })
  await desk.getRequests()
  // Signed out, the identity comes from a signed request, and the id "phone" isn't registered for
  // notifications.
  expect([ids.at(-1), registered.mock.calls.length]).toEqual(['Sign', 1])
})

// Only the fields named in a row are compared. "100%.png" can't be percent-decoded and has to stay
// as it is; in the third row the decoded file name takes the place of the address; in the last one
// the given type wins over the ending.
test.each([
  [
    { uri: 'file:///a%20b.JPEG' },
    { uri: 'file:///a b.JPEG', fileName: 'a%20b.JPEG', fileType: 'image/jpeg', fileSize: 0 },
  ],
  [
    { uri: 'file:///100%.png', fileSize: 5 },
    { uri: 'file:///100%.png', fileType: 'image/jpeg', fileSize: 5 },
  ],
  [
    { uri: 'content://com.miui.gallery.open/1', fileName: 'x%201.mp4' },
    { uri: 'x 1.mp4', fileType: 'video/mp4' },
  ],
  [{ uri: 'a.jpg', type: 'image/heic' }, { fileType: 'image/heic' }],
])('a chosen file %o gets a name, a type and a size', async (picked, expected) => {
  expect(await toAttachment(picked)).toMatchObject(expected)
})

test('attachments are recognised as pictures, videos or documents by name and type', () => {
  // The ending counts in capitals too; without an ending or a type, a file is no video.
  expect(['a.jpeg', 'a.MOV', 'video:12', 'a'].map((name) => isVideo(name))).toEqual([false, true, true, false])
  expect([isVideo('a', 'video/quicktime'), isVideo('a', 'image/png')]).toEqual([true, false])
  const types = ['application/pdf', 'application/octet-stream', 'image/png', 'application/mp4', undefined]
  expect(types.map((type) => isDocument('a', type))).toEqual([true, false, false, false, false])
  // The ending of a picture outweighs a type that would make it a document.
  expect(isDocument('a.png', 'application/zip')).toBe(false)
})

// The limit itself is allowed and one byte more is not; a missing size counts as 0. The same phone
// number is refused in "us" and accepted in "cn", where the address is refused instead.
test.each([
  ['us', 'ann@orvane.test', [maxTotalBytes], undefined],
  ['us', 'ann@orvane.test', [maxTotalBytes, 1], 'images'],
  ['us', 'ann@orvane.test', [undefined, 8], undefined],
  ['us', '13800138000', [], 'contact'],
  ['cn', '13800138000', [], undefined],
  ['cn', 'ann@orvane.test', [], 'contact'],
])('checks before sending: region "%s", contact %s, files of %o bytes', (userRegion, contact, sizes, fault) => {
  signIn('ann', { userRegion })
  const images = sizes.map((fileSize, place) => ({ uri: `${place}`, fileName: '', fileType: '', fileSize: fileSize! }))
  expect(findFault(contact, images)).toBe(fault)
})

test('a topic is found by its key, even if it isn’t listed', () => {
  const names = ['comment_like', 'other', 'other_', 'nothing'].map((key) => FeedbackOptionUtil.getItemWithKey(key)?.key)
  expect(names).toEqual(['comment_like', 'other', 'other_', undefined])
  const opened: unknown[] = []
  // Records the pages instead of opening them: the first entry is the list of subtopics, the next
  // ones are forms, each with the path from the main topic to the chosen one.
  const navigation = { push: (name: string, params: object) => void opened.push([name, params]) } as never
  const [account] = FeedbackOptionUtil.createFeedBackOptions()
  account!.onPress!({ item: account!, navigation })
  const [, { options }] = opened[0] as [string, { options: (typeof account)[] }]
  for (const item of options.slice(0, 2)) item!.onPress!({ item: item!, navigation })
  const paths = opened.slice(1).map((entry) => (entry as [string, { selectTypes: { key: string }[] }])[1].selectTypes)
  expect(paths.map((path) => path.map(({ key }) => key))).toEqual([
    ['account_accessibility', 'unable_to_sign_up'],
    ['account_accessibility', 'unable_to_log_in'],
  ])
})

test('only addresses with http or https become links, and the text stays unchanged', () => {
  const text = 'Look  here:\njavascript:alert(1)//http://a.test/x?y=1 or http:// or https://b.'
  const pieces = findLinks(text)
  expect(pieces.map((piece) => piece.text).join('')).toBe(text)
  expect(pieces.flatMap(({ link }) => link ?? [])).toEqual(['http://a.test/x?y=1'])
  // The bracket after "b" goes because the address has no opening one, while "b_(c)" keeps its
  // own; the Chinese comma ends the last address.
  const ends = '(http://a.test/b). http://a.test/b_(c), 请看http://a.test/d，谢谢'
  expect(findLinks(ends).flatMap(({ link }) => link ?? [])).toEqual([
    'http://a.test/b',
    'http://a.test/b_(c)',
    'http://a.test/d',
  ])
})

test('the user’s own words are separated from the details that the app has added', () => {
  // The line of dashes in the words follows a single line break, whereas the divider begins with
  // two, so it isn't taken for the divider.
  const words = 'It blinks\n----\nand blinks'
  const report = readReport(writeReport(words, { types: ['other', undefined], contact: 'a@b.test', region: 'us' }))
  expect(report.words).toBe(words)
  // Facts that weren't given leave no line, so "Contact" comes right after "Type", without a
  // category between.
  expect(report.facts).toMatch(/^Type: other\nContact: a@b\.test\nApp: /)
  expect(readReport('An answer')).toEqual({ words: 'An answer', facts: '' })
})

test('the log contains how much is stored on the phone, but nothing about the user', async () => {
  await DataStorageUtils.save(`${StorageKeys.HIDE_ALL_ON_OFF_SWITCH}1000abcdef`, 'secret')
  await DataStorageUtils.save('ann@orvane.test', 'secret')
  await DataStorageUtils.save(StorageKeys.LAST_SELECT_LANGUAGE, 'ar')
  const log = vi.spyOn(LogUtil, 'log').mockReturnValue()
  await describeStorage()
  const text = log.mock.calls.map((parts) => parts.join('')).join('\n')
  // The known beginning of the key is kept and the rest is replaced by "…", so the id after it
  // stays out of the log.
  expect(text).toContain(`${StorageKeys.HIDE_ALL_ON_OFF_SWITCH}… 8`)
  expect(text).toContain('"ar"')
  expect(text).not.toMatch(/secret|ann|1000abcdef/)
  expect(maskKey('secure:user_map')).toBe('secure:user_map')
})
