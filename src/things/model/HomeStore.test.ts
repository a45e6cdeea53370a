/*
 * Runs the shared `homeStore` through loading, saving, editing and sign-out, and checks how
 * `nameHome` labels homes. The tests share that one store and the session in `currentUserStore`,
 * so the hooks sign in before a test and clear the store after it. `init` comes first wherever a
 * test relies on stored values or on the reactions, as it loads the former and starts the latter.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { GAManager } from '../../connectivity/statistics/GAManager'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { type Home, homeStore, nameHome } from './HomeStore'

const home = (id: string, more: Partial<Home> = {}): Home => ({ id, name: id, familyType: 1, ...more })
const list = [home('mine'), home('theirs', { familyType: 2 })]

// Stored homes are read only while `at` is not empty; without it `init` would leave `{}` and `[]`.
beforeEach(() => runInAction(() => (currentUserStore.at = 'token')))
afterEach(async () => {
  runInAction(() => (currentUserStore.at = ''))
  await homeStore.clear()
  vi.restoreAllMocks()
})

it('starts without a home, or with the stored values that can be read', async () => {
  const tell = vi.spyOn(GAManager, 'setUserInfoToGoogleAnalytics').mockReturnValue()
  await DataStorageUtils.save('STORE_KEY_HOME_LIST', 'not a list')
  await homeStore.init()
  const { currentHome, homeList, isSwitchToListStyle, isHideOfflineThing } = homeStore
  expect([currentHome, homeList, isSwitchToListStyle, isHideOfflineThing]).toEqual([{}, [], true, null])
  // Each autorun runs once when it is created, so the reports come in the order of
  // `startReactions`; a null `isHideOfflineThing` counts as 'show'.
  expect(tell.mock.calls).toEqual([
    ['USER_FAMILY_NUMBER', '0'],
    ['USER_HIDE_OFFLINEDEVICE', 'show'],
    ['USER_VIEW_TYPE', 'list'],
  ])

  await homeStore.saveHomeList(list)
  await homeStore.saveCurrentHomeById('theirs')
  // No listed home has this id, so 'theirs' stays the current one.
  await homeStore.saveCurrentHomeById('unknown')
  await homeStore.saveIsSwitchToListStyle(false)
  await homeStore.init()
  expect(homeStore.currentHome).toEqual(list[1])
  expect([homeStore.ownHomeList, homeStore.isCurrentHomeMember()]).toEqual([[list[0]], true])
  expect(tell).toHaveBeenLastCalledWith('USER_VIEW_TYPE', 'block')

  // The homes are still stored here, but `readOwn` ignores them without a token.
  runInAction(() => (currentUserStore.at = ''))
  await homeStore.init()
  expect([homeStore.currentHome, homeStore.homeList]).toEqual([{}, []])
})

it('changes a home in the list and as the current one, and deletes one', async () => {
  await homeStore.saveHomeList(list)
  await homeStore.saveCurrentHome(home('new'))
  // 'new' is current but not listed, 'mine' is listed but not current: the second update changes
  // only the list and `tmpHome`, so the two names differ.
  await homeStore.updateHome(home('new', { name: 'Not listed yet' }))
  await homeStore.updateHome(home('mine', { name: 'Renamed' }))
  expect([homeStore.currentHome.name, homeStore.tmpHome!.name]).toEqual(['Not listed yet', 'Renamed'])
  await homeStore.deleteHomeById('unknown')
  await homeStore.deleteHomeById('theirs')
  expect(homeStore.homeList.map(({ name }) => name)).toEqual(['Renamed'])
})

it('remembers the room that each user has opened, and deletes everything at the sign-out', async () => {
  const { apikey } = currentUserStore
  const signIn = (next: string) => runInAction(() => (currentUserStore.apikey = next))
  signIn('a')
  await homeStore.init()
  await homeStore.saveHomeList(list)
  await homeStore.saveCurrentHome(list[0]!)
  await homeStore.saveSelectRoomToLocal('kitchen')
  signIn('b')
  // The autorun on `apikey` reads the rooms asynchronously, hence the wait.
  await vi.waitFor(() => expect(homeStore.getCurrentRoom()).toBeUndefined())
  signIn('a')
  await vi.waitFor(() => expect(homeStore.getCurrentRoom()).toBe('kitchen'))

  await homeStore.clear()
  // Loading again shows that the stored homes are gone too, not just those in memory.
  await homeStore.init()
  expect([homeStore.currentHome, homeStore.homeList]).toEqual([{}, []])
  signIn(apikey)
})

// The nickname wins over the e-mail address; an owner already in the name, or unknown, adds
// nothing.
it.each([
  ['My home', {}],
  ['My home · Ana', { familyType: 2, sharedBy: { nickname: 'Ana', email: 'ana@orvane.test' } }],
  ['My home · ana@orvane.test', { familyType: 2, sharedBy: { email: 'ana@orvane.test' } }],
  ['Ana’s place', { name: 'Ana’s place', familyType: 2, sharedBy: { nickname: 'Ana' } }],
  ['My home', { familyType: 2 }],
])('a home of another user shows its owner: %s', (text, more) => {
  expect(nameHome(home('id', { name: 'My home', ...more }))).toBe(text)
})
