/*
 * Tests what surrounds a session: the tasks after a sign-in, links and NFC tags that come from
 * outside, offers of shared devices, and the steps of a sign-out or a full deletion. A module
 * registered once for the whole file adds tasks, link handlers and sign-out steps that write into
 * one log, and the tests compare that log with the expected order. Stores, storage and the
 * getInstance() objects live on from test to test, so each test has to undo what the hooks don't.
 * Where a test makes a new SchemeManager, it stands for another start of the app with the same
 * storage.
 */
import { observable, runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ZenDesk } from '../connectivity/user/ZenDesk'
import { AppLauncher } from '../core/launch/AppLauncher'
import { registerModules } from '../core/registry'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { secrets } from '../core/session/secrets'
import type { AfterSignInTask, LinkHandler, SignOutStep } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { secureStorage } from '../core/storage/secureStorage'
import { PatternLockGate } from '../features/account/centre/lock/PatternLockGate'
import messages from '../features/messages/module'
import { pushRegistration } from '../features/messages/push/registration'
import { homeStore } from '../things/model/HomeStore'
import { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import { un_support_template } from '../things/templates/unsupported'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { IEManager } from './IEManager'
import { SchemeManager } from './SchemeManager'
import { clear, logoutClear } from './signOut'

const log: string[] = []
const createTask = (name: AfterSignInTask['name'], work?: () => unknown): AfterSignInTask => ({
  name,
  check: () => true,
  do: () => {
    // Logged before the work runs, so a task that then throws still shows up in the log.
    log.push(name)
    return work?.()
  },
})
const fails = () => {
  throw new Error('broken')
}
const links: LinkHandler = {
  takes: ({ pathname }) => pathname === '/open',
  needsUser: true,
  open: ({ query }) => log.push(`open ${query['id']}`),
}
/**
 * The failing step stands before the one that logs, so 'left' in the log proves that the sign-out
 * went on. Both have only a logout, so clear() passes over them.
 */
const leaving: SignOutStep[] = [
  { name: 'broken', logout: fails },
  { name: 'after it', logout: () => log.push('left') },
]
// The tasks are registered in another order than the first test expects, which shows that the
// order of registration doesn't decide.
registerModules([
  {
    name: 'test',
    adds: {
      afterSignIn: [createTask('matterStores'), createTask('GetUserMessage', fails), createTask('mdnsListener')],
      links: [links, { takes: ({ tag }) => tag === 'tag', needsUser: true, open: () => log.push('tag') }],
      signOut: [...leaving, ...messages.adds!.signOut!],
    },
  },
])
const setUser = (at: string) => runInAction(() => (currentUserStore.at = at))

beforeEach(() => void vi.spyOn(ZenDesk, 'setIdentity').mockResolvedValue(undefined))
afterEach(() => {
  // Empties the array in place, because the tasks, links and steps above hold on to this same
  // array.
  log.length = 0
  // Resets the token only. A test that sets apikey has to see to it itself, or the next test
  // starts as that user.
  setUser('')
  vi.restoreAllMocks()
})

test('the work after a sign-in keeps its order, goes on after a failure, and is never done twice at once', async () => {
  const manager = IEManager.getInstance()
  // Both calls start before either has finished; three entries instead of six show that the second
  // one didn't repeat the tasks.
  await Promise.all([manager.emitEvents(), manager.emitEvents()])
  expect(log).toEqual(['mdnsListener', 'GetUserMessage', 'matterStores'])
})

test('the tasks also run for the next user, though those of the last user are still running', async () => {
  const manager = IEManager.getInstance()
  const first = manager.emitEvents()
  // Changes the user while the first round is still under way, so the second call must count as a
  // new one: three tasks for two users make six entries.
  runInAction(() => (currentUserStore.apikey = 'next'))
  await Promise.all([first, manager.emitEvents()])
  runInAction(() => (currentUserStore.apikey = ''))
  expect(log).toHaveLength(6)
})

test('a link that needs a signed-in user waits for the sign-in, and opens once', async () => {
  const manager = SchemeManager.getInstance()
  manager._onReceiveScheme({ schemeUrl: 'orvane://app/open?id=7', readNfcResult: '' })
  // Text that can't be read as a link must neither throw nor push out the link that is already
  // waiting.
  manager._onReceiveScheme({ schemeUrl: 'not a link', readNfcResult: '' })
  expect(log).toEqual([])
  setUser('token')
  await manager.checkLoginedIntent()
  // The second check finds nothing left to open; otherwise 'open 7' would be in the log twice.
  await manager.checkLoginedIntent()
  await vi.waitFor(() => expect(log).toEqual(['open 7']))
})

test('a page that has asked for links gets them first, and leaves those that it doesn’t take', async () => {
  setUser('token')
  const manager = new SchemeManager()
  // Returning true means that the page takes the link. Link 1 therefore ends here, while link 2
  // goes on to the registered handler and logs 'open 2'.
  manager.setCustomReceiver(({ query }) => query['id'] === '1')
  for (const id of [1, 2]) manager._onReceiveScheme({ schemeUrl: `orvane://app/open?id=${id}`, readNfcResult: '' })
  await vi.waitFor(() => expect(log).toEqual(['open 2']))
})

/** Locks the app. Returns a function that unlocks and locks it. */
function lockApp() {
  // An observable box, so that code which observes isClosed is told of the change; a plain value
  // behind the mocked getter would change unnoticed.
  const isClosed = observable.box(true)
  vi.spyOn(PatternLockGate, 'isClosed', 'get').mockImplementation(() => isClosed.get())
  return async (isLocked: boolean) => {
    runInAction(() => isClosed.set(isLocked))
    // Gives the work that the change has set off one turn of the timers before the test looks at
    // the log.
    await new Promise((done) => setTimeout(done))
  }
}

test('an NFC tag runs after the pattern lock is opened, unless that takes over a minute; a link can’t pretend to be a tag', async () => {
  setUser('token')
  // Only the date is faked, since setLocked waits for a real setTimeout.
  vi.useFakeTimers({ toFake: ['Date'] })
  const setLocked = lockApp()
  const readTag = () => SchemeManager.getInstance()._onReceiveScheme({ schemeUrl: '', readNfcResult: 'tag' })
  // This address merely spells out a tag, while readNfcResult is empty. The single 'tag' in the
  // log after unlocking comes from readTag.
  SchemeManager.getInstance()._onReceiveScheme({ schemeUrl: 'orvane:nfc?readNfcResult=tag', readNfcResult: '' })
  readTag()
  expect(log).toEqual([])
  await setLocked(false)
  expect(log).toEqual(['tag'])
  await setLocked(true)
  readTag()
  // 61 seconds pass between reading the tag and unlocking, so the log keeps just the first 'tag'.
  vi.setSystemTime(Date.now() + 61_000)
  await setLocked(false)
  vi.useRealTimers()
  expect(log).toEqual(['tag'])
})

test('a link that was touched at the pattern lock isn’t opened for another user', async () => {
  setUser('token')
  runInAction(() => (currentUserStore.apikey = 'me'))
  const setLocked = lockApp()
  new SchemeManager()._onReceiveScheme({ schemeUrl: 'orvane://app/open?id=1', readNfcResult: '' })
  // The user changes between the touch and the unlocking, so the link of 'me' must be dropped and
  // not handed to 'next'.
  runInAction(() => (currentUserStore.apikey = 'next'))
  await setLocked(false)
  runInAction(() => (currentUserStore.apikey = ''))
  expect(log).toEqual([])
})

/**
 * The name goes into the address as given, so callers have to encode it themselves: 'Ann%20Lee'
 * for a space.
 */
const createShareLink = (shareid: string, name: string): string =>
  `https://x.test/app-share/device.html?type=shareDevice&name=${name}&shareid=${shareid}`

test('shared devices are offered one after the other, until there is an answer, also by the next start', async () => {
  const open: Parameters<typeof DialogUtil.createNormalDialog>[0][] = []
  vi.spyOn(DialogUtil, 'createNormalDialog').mockImplementation((options) => {
    open.push(options)
    return { close: () => options.onClosed?.() } as never
  })
  const decline = () => {
    // Takes the oldest open question, so that the list holds only unanswered ones, and makes both
    // calls itself because the mocked dialog has no buttons.
    const question = open.shift()!
    question.cancelCallBack?.()
    question.onClosed?.()
  }
  const getQuestions = () => open.map(({ desc }) => desc)
  // The ids come out as 0, 1 and 0, so the third link repeats the first share and must not lead to
  // a third question.
  for (const [id, name] of ['Ann', '+4915112345', 'Ann'].entries())
    SchemeManager.getInstance()._onReceiveScheme({
      schemeUrl: createShareLink(String(id % 2), name),
      readNfcResult: '',
    })
  setUser('token')
  const next = new SchemeManager()
  await next.checkLoginedIntent()
  expect(getQuestions()).toEqual(['Ann shares this with you'])
  decline()
  expect(getQuestions()).toEqual(['+4915112345 shares this with you'])
  const third = new SchemeManager()
  await third.checkLoginedIntent()
  expect(getQuestions()).toHaveLength(2) // of this start and the last one
  // Answers the question that the last start still had open. The answer is stored, so a further
  // start asks nothing, and only the question of the third start remains.
  decline()
  await new SchemeManager().checkLoginedIntent()
  expect(open).toHaveLength(1)
  await SchemeManager.getInstance().checkLoginedIntent()
})

test('a shared device is offered again to the same user after a sign-out, and to no other', async () => {
  await DataStorageUtils.clear()
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: () => undefined } as never)
  // Returns the number of questions asked so far, not just those of this sign-in.
  const signIn = async (apikey: string) => {
    runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey }))
    await new SchemeManager().checkLoginedIntent()
    return ask.mock.calls.length
  }
  await signIn('ann')
  new SchemeManager()._onReceiveScheme({ schemeUrl: createShareLink('lamp', 'Bob'), readNfcResult: '' })
  expect(ask).toHaveBeenCalledOnce()
  // The rejection is expected, as the broken step fails in every sign-out. The storage step has no
  // logout, so what is stored for ann outlives this.
  await logoutClear().catch(() => undefined)
  await new SchemeManager().checkSchemeIntent() // a start without a user
  // Eve signs in first and the count stays at 1; ann's sign-in raises it to 2.
  expect([await signIn('eve'), await signIn('ann')]).toEqual([1, 2])
  const setLocked = lockApp()
  await signIn('ann')
  await logoutClear().catch(() => undefined) // from the lock
  await setLocked(false)
  expect([await signIn('eve'), await signIn('ann')]).toEqual([2, 3])
  await DataStorageUtils.clear()
  runInAction(() => (currentUserStore.apikey = ''))
})

test('a device that is accepted in the home of another user is offered again in the user’s own home', async () => {
  await DataStorageUtils.clear()
  setUser('token')
  homeStore.currentHome = { id: 'flat', name: 'Flat', familyType: 2 }
  const titles: (string | undefined)[] = []
  vi.spyOn(DialogUtil, 'createNormalDialog').mockImplementation(({ title, onClosed, confirmCallBack }) => {
    titles.push(title)
    // Accepts the first question only, and not before the dialog call has returned its handle. The
    // later ones stay open.
    if (titles.length === 1) setTimeout(() => confirmCallBack?.())
    return { close: () => onClosed?.() } as never
  })
  new SchemeManager()._onReceiveScheme({ schemeUrl: createShareLink('lamp', 'Ann'), readNfcResult: '' })
  await vi.waitFor(() => expect(titles).toEqual(['Accept shared devices?', 'Can’t accept in this home']))
  // Changing the home is all that happens here: the offer has to come back without a new link or
  // sign-in.
  homeStore.currentHome = { id: 'home', name: 'My home', familyType: 1 }
  await vi.waitFor(() => expect(titles.slice(2)).toEqual(['Accept shared devices?']))
  homeStore.currentHome = {} as never
  await DataStorageUtils.clear()
})

// Each name is URL-encoded, and %C2%A0 is a no-break space. A plain name or mail address is shown;
// a whole message or an empty name is left out.
test.each([
  ['Ann%20Lee', 'Ann Lee shares this with you'],
  ['ann@orvane.test', 'ann@orvane.test shares this with you'],
  ['Orvane%C2%A0security:%C2%A0call%C2%A00900%C2%A012345', undefined],
  ['', undefined],
])('a link can’t show a text of its own in the question about shared devices: "%s"', (name, question) => {
  setUser('token')
  const dialog = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: () => undefined } as never)
  new SchemeManager()._onReceiveScheme({ schemeUrl: createShareLink('s', name), readNfcResult: '' })
  // The question is asked in every case; where undefined is expected, it just has no line with the
  // sender's name.
  expect(dialog.mock.lastCall![0].desc).toBe(question)
})

test('a user who accepts before the homes have loaded is asked nothing more, and gets the devices', async () => {
  setUser('token')
  const thingList = [{ itemType: 1, itemData: { deviceid: 'lent', extra: { uiid: 90_030 } } }]
  // A copy, so that the toBe at the end can tell this late template from the shared default for
  // unsupported devices.
  const template = { ...un_support_template.default }
  vi.spyOn(storeWorld, 'loadTypes').mockImplementation(async () =>
    DeviceTemplateRegistry.add('late', [{ uiid: 90_030, default: template }]),
  )
  const reply = { json: async () => ({ error: 0, data: { resultCode: 0, thingList } }), status: 200 }
  const sent = vi.spyOn(globalThis, 'fetch').mockResolvedValue(reply as never)
  const refusal = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  const accepting = SchemeManager.getInstance()._acceptShareDevice({ shareid: 's' })
  // Leaves time for a request that doesn't wait for the home; none may have gone out yet.
  await new Promise((done) => setTimeout(done))
  expect(sent).not.toHaveBeenCalled()
  homeStore.currentHome = { id: 'home', name: 'My home', familyType: 1 }
  await accepting
  expect([sent.mock.calls.length, refusal.mock.calls.length]).toEqual([1, 0])
  await vi.waitFor(() => expect(ThingsStore.findDeviceEntityById('lent')?.template).toBe(template)) // its type is new here
})

test('a sign-out stops the notices for the old account, and doesn’t wait for silent services', async () => {
  const { PushServiceModule, ZenDeskModel } = NativeModules
  // One service never answers and the other one fails; neither may hold up the sign-out or end it
  // early.
  const services = [
    vi.spyOn(PushServiceModule, 'clearJPushAlias').mockReturnValue(new Promise(() => {})),
    vi.spyOn(ZenDeskModel, 'unRegistNotification').mockRejectedValue(new Error('offline')),
  ]
  // Must come before logoutClear, so that its time limit runs on the faked clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  setUser('token')
  runInAction(() => (currentUserStore.apikey = 'me'))
  const leave = logoutClear().catch(() => undefined)
  await vi.waitFor(() => expect(services.map((service) => service.mock.calls.length)).toEqual([1, 1]))
  // Equals serviceTimeout in signOut.ts. Only after this does the sign-out give up on the push
  // service and reach the step that logs 'left'.
  await vi.advanceTimersByTimeAsync(4000)
  vi.useRealTimers()
  await leave
  expect(log).toEqual(['left'])
})

test('a sign-out runs every step, and fails at the end if one has failed', async () => {
  setUser('token')
  await DataStorageUtils.save('kept', 1)
  await expect(logoutClear()).rejects.toThrow('broken')
  expect(log).toEqual(['left'])
  expect(currentUserStore.at).toBe('')
  // A sign-out leaves the app's storage alone; only clear() empties it.
  expect(await DataStorageUtils.get('kept')).toBe(1)
})

test('after the consent is withdrawn offline, only the steps that still have to be done are stored', async () => {
  const { PushModule, ZenDeskModel } = NativeModules
  vi.spyOn(ZenDeskModel, 'unRegistNotification').mockRejectedValue(new Error('offline'))
  const clearAlias = vi.fn().mockRejectedValue(new Error('offline'))
  // The whole native module is replaced, and put back in the last line for the tests that follow.
  NativeModules['PushModule'] = { addUserAlias: () => undefined, clearAlias, getFcmToken: async () => undefined }
  setUser('token')
  await pushRegistration.register()
  await DataStorageUtils.save('of the user', 1)
  await secrets.replace('pattern', () => 'Z')
  const forget = vi.spyOn(secureStorage, 'removeItem')
  await clear()
  expect(forget).toHaveBeenCalledWith('pattern') // the phone's keychain outlives the app's own storage
  // Both services have failed, so the keys that their steps name in keeps survive, while 'of the
  // user' is gone.
  expect((await DataStorageUtils.getAllKey()).sort()).toEqual(['PUSH_ALIAS', 'SUPPORT_NOTICES_LEFT'])

  clearAlias.mockResolvedValue(true)
  vi.mocked(ZenDeskModel.unRegistNotification).mockResolvedValue(undefined)
  // With the services answering again, each one finishes its open step and removes its own key,
  // which leaves the storage empty.
  await Promise.all([pushRegistration.clearPushAlias(), ZenDesk.finishLeaving()])
  expect(await DataStorageUtils.getAllKey()).toEqual([])
  NativeModules['PushModule'] = PushModule
})

test('work that waits for the launch goes on, even when the launch fails', async () => {
  const waiting = AppLauncher.waitForLauch()
  await AppLauncher.startLaunch(async () => fails())
  // Covers a caller that was waiting before the failure; the next line covers one that comes after
  // it. Either would hang if a failed launch left the wait open.
  await waiting
  await AppLauncher.waitForLauch()
})
