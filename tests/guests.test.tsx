/*
 * Renders screens and calls record changes as the owner of a home or as a guest, and compares how
 * many writes, buttons and switches come out. The tests that depend on ownership first call
 * `enterHome`, whose `familyType` alone separates the two roles. The stores are global and outlive
 * a test, so the hooks fill them before it and empty the homes after it. Requests are answered by
 * spies, and the spies on the update functions also serve as the count of what would have been
 * written.
 */
import { render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import * as http from '../src/connectivity/http/request'
import type { ScreenNavigation } from '../src/core/module'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { EmptyPlace } from '../src/features/homes/homeTab/EmptyPlace'
import RoomEditScreen from '../src/features/homes/rooms/RoomEditScreen'
import RoomManageScreen from '../src/features/homes/rooms/RoomManageScreen'
import { AutomationRow } from '../src/features/scenes/sceneTab/AutomationRow'
import { hiddenDevicesOfHome, modulesOfHome, sensorOfHome } from '../src/features/smart-centre/core/homeRecord'
import * as smartCentre from '../src/features/smart-centre/core/smartCenterHttp'
import { smartCenterStore } from '../src/features/smart-centre/core/smartCenterStore'
import { rulesOfHome } from '../src/features/smart-centre/presence/rules'
import SimulatedPresenceAtHomeScreen from '../src/features/smart-centre/presence/SimulatedPresenceAtHomeScreen'
import { knowRoutes } from '../src/things/detail/openPage'
import { DeleteHistoryButton } from '../src/things/history/DeleteHistoryButton'
import { GroupEntity } from '../src/things/model/GroupEntity'
import { homeStore } from '../src/things/model/HomeStore'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { isOwners } from '../src/things/settings/deviceRows'
import { sceneHttp } from '../src/things/scenes/sceneHttp'
import { SceneStore } from '../src/things/scenes/SceneStore'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'

// Only its owner can change a home's rooms, scenes and rules. Guests see no buttons for it, and their writes are refused.

const rule = { id: 'r', name: 'Evenings', enable: true, executors: [] }
/**
 * Has the fields of both a frame and insets, so one object serves as both in `initialMetrics`.
 * Without these metrics `SafeAreaProvider` would render no children until a native layout had been
 * measured.
 */
const frame = { x: 0, y: 0, width: 390, height: 844, top: 0, bottom: 0, left: 0, right: 0 }
const rooms = [{ id: 'kitchen', name: 'Kitchen' }]
const navigation = {
  setOptions: vi.fn(),
  addListener: () => () => undefined,
  isFocused: () => true,
} as unknown as ScreenNavigation
/** Makes this the current home: of the user (`familyType` 1), or shared with them (2). */
const enterHome = (home: { familyType: number }) =>
  runInAction(() => {
    // `home` is spread last, so that its `familyType` is added to the fixed fields. The id `h`
    // must match the `familyid` of the scene and the group below, which ties them to this home.
    homeStore.currentHome = { id: 'h', name: 'Maple Street', roomList: rooms, ...home } as never
    homeStore.homeList = [homeStore.currentHome]
    ThingsStore.isKnownWhole = true
  })

beforeEach(() => {
  currentUserStore.apikey = 'leo'
  vi.spyOn(http, 'send').mockResolvedValue({ error: 0, data: {} })
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  vi.spyOn(smartCentre, 'smartCenterHomeGet').mockResolvedValue({ error: 0, data: { smartCenter: {} } } as never)
  // The rule is in this answer and in the store as well, so a guest's page has something to show.
  // With no rule, a missing switch would prove nothing.
  vi.spyOn(smartCentre, 'smartCenterPresenceSimulationGet').mockResolvedValue({
    error: 0,
    data: { randomSwitches: [rule] },
  } as never)
  runInAction(() => (smartCenterStore.randomSwitches = [rule] as never))
})
afterEach(() => {
  vi.restoreAllMocks()
  // Restoring the spies doesn't touch the stores, so the homes are emptied by hand. The last test
  // relies on it, as it needs a user without a home.
  runInAction(() => Object.assign(homeStore, { currentHome: {}, homeList: [] }))
})

it.each([
  { who: 'the owner', familyType: 1, writes: 4 },
  { who: 'a guest', familyType: 2, writes: 0 },
])('$who can change $writes of the records behind the “Smart” tab', async ({ familyType, writes }) => {
  enterHome({ familyType })
  const updates = [
    vi.spyOn(smartCentre, 'smartCenterHomeUpdate').mockResolvedValue({ error: 0 }),
    vi.spyOn(smartCentre, 'smartCenterPresenceSimulationUpdate').mockResolvedValue({ error: 0 }),
  ]
  // The changes run one after another, because each `await` in the array ends before the next
  // element begins. `change` gives a truthy result for a record that was written and a falsy one
  // for a refused change.
  const done = [
    await modulesOfHome().change((all) => all.toReversed()),
    await sensorOfHome().change(() => ({ temp: 't' })),
    await hiddenDevicesOfHome().change(() => [{ id: 'd' }]),
    await rulesOfHome().change(() => []),
  ]
  expect(done.filter(Boolean)).toHaveLength(writes)
  // The calls of both update functions are added up, so it doesn't matter which of them a record
  // is written through. For the owner, four changes must give four calls; for a guest the sum
  // stays 0, even if a refusal were reported wrongly.
  expect(updates.reduce((count, { mock }) => count + mock.calls.length, 0)).toBe(writes)
})

it('a guest sees rules, rooms and scenes without a way to change them', async () => {
  enterHome({ familyType: 2 })
  const params = { homeId: 'h', roomId: 'kitchen' }
  const page = { navigation, route: { params } } as any
  const condition = { type: 'or', triggers: [{ triggerType: 'sun', sunInfo: { type: 'sunset' } }] }
  SceneStore.setSceneList([{ id: 's', name: 'Dusk', familyid: 'h', sceneType: 'condition', condition }])
  // Registered before the first expectation, so the scene is also removed when the test fails
  // halfway.
  onTestFinished(() => SceneStore.clearSceneStore())
  const update = vi.spyOn(sceneHttp, 'updateScene')
  for (const Screen of [SimulatedPresenceAtHomeScreen, RoomManageScreen, RoomEditScreen] as ComponentType<any>[]) {
    const one = <Screen {...page} />
    const { unmount } = render(<SafeAreaProvider initialMetrics={{ insets: frame, frame }}>{one}</SafeAreaProvider>)
    // A button without a label gives `null`, which differs from `Back` and so fails the test too.
    // A forgotten label can't hide a button from this check.
    const names = screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'))
    expect([names.filter((name) => name !== 'Back'), screen.queryAllByRole('switch')]).toEqual([[], []])
    // `screen` searches the whole document, so a page left mounted would add its buttons to those
    // of the next one.
    unmount()
  }
  // Unlike the three pages, the row of a scene keeps its switch for guests. Here the press itself
  // has to be refused, with a toast that gives the reason.
  render(<AutomationRow scene={SceneStore.sceneList[0]!} navigation={navigation} />)
  screen.getByRole('switch').click()
  await vi.waitFor(() =>
    expect(ToastUtil.showToast).toHaveBeenCalledWith('Only the owner of this home can change scenes'),
  )
  // Checked only after the toast has appeared. Earlier, the missing call could just mean that the
  // press was still being handled.
  expect(update).not.toHaveBeenCalled()
})

it.each([
  { who: 'its owner', familyType: 1, mayChange: true },
  { who: 'a guest', familyType: 2, mayChange: false },
])('a group’s settings and history can be changed by $who: $mayChange', ({ familyType, mayChange }) => {
  enterHome({ familyType })
  const itemData = { id: 'g', name: 'Evening', params: {}, family: { familyid: 'h' } }
  const group = new GroupEntity({ itemType: 3, itemData } as never)
  expect(isOwners(group)).toBe(mayChange)
  // The history has one entry in both cases, so only `familyType` can decide whether the button is
  // there. `Number(mayChange)` turns the answer into the expected count: 1 for the owner, 0 for a
  // guest.
  render(<DeleteHistoryButton thing={group} listData={[{}]} onDeleted={() => undefined} />)
  expect(screen.queryAllByRole('button')).toHaveLength(Number(mayChange))
})

it('a user without a home is offered to create one', () => {
  knowRoutes('HomeCreateScreen')
  // Set here because this test doesn't call `enterHome`, which otherwise does it.
  runInAction(() => (ThingsStore.isKnownWhole = true))
  const navigate = vi.fn()
  render(<EmptyPlace roomId="all" navigation={{ ...navigation, navigate }} />)
  screen.getByRole('button', { name: 'New home' }).click()
  expect(navigate).toHaveBeenCalledWith('HomeCreateScreen')
})
