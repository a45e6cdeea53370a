/*
 * Puts the global stores into a state in which an action has to hold back, starts the action, and
 * compares what the user was told or asked with what was sent. Toasts gather in `told` and
 * questions in `ask`, both renewed before each test. Tests that wait for missing devices run on a
 * fake clock, which `halfAHome` starts and the last hook stops. Where the right to act depends on
 * the user, a table runs the same steps for the owner and for a guest.
 */
import { act, render, screen } from '@testing-library/react'
import { NavigationRouteContext } from '@react-navigation/native'
import { runInAction } from 'mobx'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ShareHttp } from '../src/connectivity/devices/ShareHttp'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { HomeHttp } from '../src/connectivity/homes/HomeHttp'
import { navigationRef } from '../src/core/navigation/navigation'
import * as registry from '../src/core/registry'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { leaveThermostats } from '../src/families/panels/heaters/leaveThermostats'
import { deleteHome } from '../src/features/homes/management/homeActions'
import { agreementOf, endShares } from '../src/features/sharing/devices/manage'
import { Draft } from '../src/things/changes/Draft'
import { TabBar } from '../src/start/navigation/TabBar'
import { DeleteHistoryButton } from '../src/things/history/DeleteHistoryButton'
import { aHome } from '../src/things/kits/aHome'
import { GroupEntity } from '../src/things/model/GroupEntity'
import { type Home, homeStore } from '../src/things/model/HomeStore'
import { takeHomes } from '../src/things/model/loadHome'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { SceneStore } from '../src/things/scenes/SceneStore'
import { maySee } from '../src/things/settings/deviceRows'
import { askToDeleteThing } from '../src/things/settings/deleteThing'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'
import { useHeader } from '../src/ui/page/Page'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'
import { rows } from './typeRows'

// Actions that wait for missing data or that a guest may not do, and answers that come too late.

const navigation = {
  setOptions: vi.fn(),
  pop: vi.fn(),
  popToTop: vi.fn(),
  goBack: vi.fn(),
  isFocused: () => true,
  getState: () => ({ index: 0, routes: [] }),
} as any
const homes = ['h', 'other'].map((id): Home => ({ id, name: id, familyType: 1 }))
/**
 * `at` is the same for each user, so a second sign-in differs from the first only in `apikey`.
 */
const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { apikey, at: 'token' }))
let ask: ReturnType<typeof spyOnQuestions>
/** Notes the app's questions. The user closes each of them. */
const spyOnQuestions = () =>
  vi.spyOn(DialogUtil, 'createWarnDialog').mockImplementation(({ onClosed }) => onClosed?.() as never)
/** The toasts that were shown. */
let told: string[]

beforeEach(() => {
  signIn('me')
  told = []
  // By default a question is closed as soon as it is asked, so an action that waits for the user's
  // choice ends by itself. A test that wants to confirm replaces this behaviour.
  ask = spyOnQuestions()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void told.push(String(text)))
  runInAction(() => Object.assign(homeStore, { currentHome: homes[0], homeList: homes }))
})
afterEach(() => {
  // Done here rather than in the tests, so that a failed one doesn't leave the next with a clock
  // that stands still.
  vi.useRealTimers()
  vi.restoreAllMocks()
  runInAction(() => Object.assign(homeStore, { currentHome: {}, homeList: [] }))
})

/** A home of which only the first page has loaded. */
function halfAHome(...items: Parameters<typeof aHome>[1][]): Thing[] {
  // The home is built first: the flag is then set last and can't be overwritten by the setup, and
  // only what the test starts afterwards runs on the fake clock.
  const { things } = aHome(rows, ...items)
  runInAction(() => (ThingsStore.isKnownWhole = false))
  vi.useFakeTimers()
  return things
}

it('a relay can’t become a motor before all thermostats that may switch it have loaded', async () => {
  const [relay] = halfAHome({ uiid: 126, params: { workMode: 1 } })
  // Not awaited yet, as the action waits on the fake clock, which moves only in the next step.
  // Awaiting it here would block the test.
  const leaving = leaveThermostats(relay!)
  // The asynchronous variant also lets promises continue between timers, so a wait made of several
  // steps can run to its end.
  await vi.advanceTimersByTimeAsync(11_000)
  // After 11 seconds the action must have given up: it returns nothing and has told the user so
  // exactly once.
  expect([await leaving, told.length]).toEqual([undefined, 1])
})

it('the share of a hub can’t end before the devices behind it have loaded', async () => {
  const [hub] = halfAHome({ uiid: 168, apikey: 'me' })
  const share = { deviceids: [hub!.deviceid], person: { apikey: 'you' }, navigation }
  const end = vi.spyOn(ShareHttp, 'deleteShare')
  const ending = endShares(share)
  await vi.advanceTimersByTimeAsync(11_000)
  // Giving up must come before the question, not after it. So the result is `false`, nobody was
  // asked, no deletion was sent, and one toast was shown.
  expect([await ending, ask.mock.calls, end.mock.calls, told.length]).toEqual([false, [], [], 1])
})

it('a home that has loaded in part doesn’t count as empty', async () => {
  aHome(rows)
  runInAction(() => (ThingsStore.isKnownWhole = false))
  // The store holds no devices here, but the cloud still reports one. The text of the confirm
  // button shows which of the two was believed: `Choose a home` belongs to a home that isn't
  // empty.
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([{ itemType: 1, itemData: {} }] as never)
  await deleteHome(navigation, homes[0]!)
  expect(ask.mock.lastCall![0].confirmText).toBe('Choose a home')
})

it('a press on the tab doesn’t close a page with unsaved changes', () => {
  vi.spyOn(registry, 'hasRoute').mockImplementation((route) => route === 'HomePageScreen')
  const dispatch = vi.spyOn(navigationRef, 'dispatch').mockReturnValue()
  const form = { key: 'form', name: 'Form' }
  // The form is the second route, at index 1, above the root of the tab's own stack. Only in such
  // a state is there something for a press on the tab to close.
  const state = { key: 'stack', index: 1, routes: [{ key: 'root', name: 'HomePageScreen' }, form] }
  const tabs = { getParent: () => ({ getState: () => ({ routes: [{ name: 'HomePage', state }] }) }) }
  /** A page with a form, which may have unsaved changes. */
  const Form = ({ isChanged }: { isChanged: boolean }) => {
    // The last argument tells the header about unsaved changes. The route around the form is the
    // same object as the top route in `state`, so the form and the tab bar refer to the same page.
    useHeader(navigation, 'Name', 'Save', vi.fn(), isChanged)
    return null
  }
  const createPage = (isChanged: boolean) => (
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <NavigationRouteContext value={form}>
        <Form isChanged={isChanged} />
      </NavigationRouteContext>
      <TabBar current="HomePage" navigation={tabs as never} />
    </SafeAreaInsetsContext>
  )
  /** Presses the tab of the home. Returns the types of the navigation actions that follow. */
  const pressTab = () => {
    // Forgets the actions of an earlier press, so each result holds only those of its own press.
    dispatch.mockClear()
    act(() => screen.getByRole('tab').click())
    return dispatch.mock.calls.map(([action]) => (action as { type: string }).type)
  }
  const { rerender } = render(createPage(true))
  // With unsaved changes the tab is still navigated to, but its stack isn't popped. After the
  // rerender without changes, `POP_TO_TOP` comes first and then `NAVIGATE`.
  expect(pressTab()).toEqual(['NAVIGATE'])
  rerender(createPage(false))
  expect(pressTab()).toEqual(['POP_TO_TOP', 'NAVIGATE'])
})

it.each([
  ['the owner of a home sets its groups', 1, true],
  ['a guest doesn’t set the groups of a home', 2, false],
])('%s', (_, familyType, may) => {
  // Puts a copy with another `familyType` into the list, so the shared `homes` stay unchanged for
  // later tests.
  runInAction(() => (homeStore.homeList = [{ ...homes[0]!, familyType }]))
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'g', name: 'Both', family: { familyid: 'h' } } })
  expect(maySee('INITIAL_SETTINGS', group)).toBe(may)
})

it.each([
  ['the owner of a device may empty its history', 'me', 1],
  ['a guest isn’t offered to empty a history', 'you', 0],
])('%s', (_, apikey, count) => {
  // The signed-in user is `me`. A device with the `apikey` `you` therefore belongs to someone
  // else, which makes the user its guest.
  const { things } = aHome(rows, { uiid: 1, apikey })
  render(<DeleteHistoryButton thing={things[0]!} listData={[{}]} onDeleted={vi.fn()} />)
  expect(screen.queryAllByRole('button')).toHaveLength(count)
})

it('an older answer doesn’t replace a newer list of homes', () => {
  // The largest safe integer is newer than any request made before. The second answer is one step
  // older and holds one home instead of two, so a list of length 2 shows that it was dropped.
  const asked = Number.MAX_SAFE_INTEGER
  takeHomes({ homes, chosen: 'h', asked })
  takeHomes({ homes: homes.slice(1), chosen: 'h', asked: asked - 1 })
  expect(homeStore.homeList).toHaveLength(2)
})

it('a deletion that ends after another user has signed in shows nothing', async () => {
  const { things } = aHome(rows, { uiid: 1, apikey: 'me' })
  SceneStore.setSceneList([])
  let finish = (_: object) => {}
  // The request stays open until the test calls `finish`. A promise runs its function at once, so
  // `finish` is already replaced when the deletion starts.
  vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockReturnValue(new Promise((done) => (finish = done as never)))
  // Keeps the question open, so that the test can confirm it by hand.
  ask.mockReturnValue({} as never)
  askToDeleteThing(things[0]!, navigation)
  // `void` drops the result of the callback, so that `act` doesn't wait for a deletion that can't
  // end yet.
  await act(async () => void ask.mock.lastCall![0].confirmCallBack!())
  // The request must be on its way before the user changes. Otherwise the test wouldn't cover an
  // answer that arrives for the previous user.
  await vi.waitFor(() => expect(ThingHttp.deleteDeviceEntity).toHaveBeenCalled())
  signIn('next')
  await act(async () => finish({ error: 0 }))
  expect([told, navigation.popToTop.mock.calls]).toEqual([[], []])
})

it('a share can’t be changed to end in the past', async () => {
  const shareTo = [{ apikey: 'you', comment: '' }]
  const { things } = aHome(rows, { uiid: 1, apikey: 'me', shareTo })
  const thingList = [{ itemType: 1, itemData: { shareTo } }]
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList } as never)
  const write = vi.spyOn(ShareHttp, 'modifiedShare').mockResolvedValue({ error: 0 })
  const draft = new Draft(agreementOf(things[0]!.deviceid, 'you'))
  draft.edit({ expiredAt: Date.now() - 1000 })
  expect([await draft.save(), write.mock.calls]).toEqual([false, []])
  // The same draft, now ending a minute ahead, is saved. So the refusal was due to the time alone,
  // and a refused draft can still be corrected.
  draft.edit({ expiredAt: Date.now() + 60_000 })
  expect(await draft.save()).toBe(true)
})
