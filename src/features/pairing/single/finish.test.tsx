/*
 * Renders the real rename page on top of the real `homeStore` and replaces the calls to the cloud
 * with spies. A test first sets what the cloud answers, then opens the page, presses elements by
 * their labels, and finally checks the last request, the current home and the navigation. The
 * order matters, because the page may read the device as soon as it opens. The spies and the
 * `navigation` object are shared by the tests, so their records are emptied after each one.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { Routes } from '../../../core/module'
import * as homepage from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import RenameScreen from './RenameScreen'

/**
 * A room's id equals its name here, and so does a home's. 'Hall' can therefore be pressed as a
 * label and expected as `roomid`.
 */
const home = (id: string, ...rooms: string[]) => ({
  id,
  name: id,
  familyType: 1,
  roomList: rooms.map((name) => ({ id: name, name })),
})
const ok = { error: 0, msg: '' }
const post = vi.spyOn(PairHttpUtil, 'doPostRequestToServer')
const switchHome = vi.spyOn(HomeHttp, 'httpSwitchHome')
const readThings = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList')
const readThing = vi.spyOn(ThingHttp, 'getSingleThing')
/** Lets the cloud answer that the home has this device. */
const addToCloud = (itemData: object) => {
  // The cloud can be asked for one device or for a home's list, so both answers carry the same
  // data.
  readThing.mockResolvedValue({ thingList: [{ itemType: 1, itemData }] } as never)
  readThings.mockResolvedValue([{ itemType: 1, itemData }] as never)
}
const load = vi.spyOn(homepage, 'homepage')
const tell = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)

const navigation = {
  setOptions: vi.fn(),
  // Stands for a page that is still open; the test of a user who leaves overrides it.
  isFocused: () => true,
  addListener: () => () => undefined,
  getState: () => ({ index: 2 }),
  popToTop: vi.fn(),
  goBack: vi.fn(),
  dispatch: vi.fn(),
}
/** Opens the page that asks for a new device’s name, home and room. */
function openRenamePage(params: Partial<Routes['RenameScreen']> = {}) {
  const route = { key: 'k', name: 'RenameScreen', params: { deviceid: '10', defaultName: 'Plug', ...params } }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  render(
    <SafeAreaInsetsContext value={insets}>
      <RenameScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
}
/**
 * The async `act` lets React apply the state changes that the press causes. Saving may take
 * longer, so tests wait for its results separately.
 */
const press = (name: string) => act(async () => screen.getByLabelText(name).click())
const isChosen = (name: string) => screen.getByLabelText(name).getAttribute('aria-checked') === 'true'
/**
 * While nothing has been posted, `at(-1)!` is undefined and reading `[1]` throws, which makes
 * `waitFor` try again. It takes the latest request at that moment, not the first.
 */
const getBody = () => vi.waitFor(() => post.mock.calls.at(-1)![1], { timeout: 15_000 })

beforeEach(async () => {
  load.mockResolvedValue()
  switchHome.mockResolvedValue(ok)
  post.mockResolvedValue(ok)
  // By default the cloud knows no device, so the page starts with the proposed name 'Plug' and no
  // place.
  readThings.mockResolvedValue([])
  readThing.mockResolvedValue({ thingList: [] })
  const homes = [home('Maple', 'Kitchen', 'Hall'), home('Cabin', 'Loft'), home('Flat', 'Studio')]
  await homeStore.saveHomeList(homes)
  // With Maple as the current home, Cabin and Flat are the other ones, and Cabin's Loft is offered
  // until another home is pressed.
  await homeStore.saveCurrentHome(homes[0]!)
})
afterEach(async () => {
  cleanup()
  // Without this, checks such as `toHaveBeenCalledOnce` would also count the calls of earlier
  // tests.
  vi.clearAllMocks()
  await homeStore.clear()
})

test('the user can choose one room, and one other home', async () => {
  openRenamePage({ devicePairInfo: { roomid: 'Hall' } })
  expect(isChosen('Hall')).toBe(true)
  // `tapHome` drops the room, as Hall isn't in Cabin.
  await press('Cabin')
  expect([isChosen('Hall'), isChosen('Cabin')]).toEqual([false, true])
  await press('Loft')
  expect([isChosen('Cabin'), isChosen('Loft')]).toEqual([true, true])
  // Flat's rooms replace Cabin's, so Loft is gone altogether, while Studio is offered but not
  // chosen.
  await press('Flat')
  expect([screen.queryByLabelText('Loft'), isChosen('Studio')]).toEqual([null, false])
  // A room of the current home comes without `home`, which also undoes the choice of Flat.
  await press('Kitchen')
  expect([isChosen('Kitchen'), isChosen('Flat')]).toEqual([true, false])
  await press('Kitchen')
  expect(isChosen('Kitchen')).toBe(false)
  await press('Studio') // chooses its home, too
  expect([isChosen('Studio'), isChosen('Flat')]).toEqual([true, true])
  cleanup()
  // Only the room is given, so `getFirstPlace` finds Cabin by looking for Loft in the other homes'
  // room lists.
  openRenamePage({ devicePairInfo: { roomid: 'Loft' } })
  expect([isChosen('Loft'), isChosen('Cabin')]).toEqual([true, true])
})

test.each([
  ['', ok],
  [', also if the cloud’s answer is lost', false],
])('a device that goes to another home takes the user there%s', async (_, answer) => {
  post.mockResolvedValue(answer)
  openRenamePage()
  await press('Cabin')
  await press('Loft')
  // Called after the page has opened, as otherwise the page would begin with Cabin and Loft. When
  // the answer is lost, `updateDevice` reads the device again, finds all the wished values and
  // counts that as success.
  addToCloud({ deviceid: '10', name: 'Plug', family: { familyid: 'Cabin', roomid: 'Loft' } })
  await press('Done')
  expect(await getBody()).toMatchObject({ deviceid: '10', name: 'Plug', familyid: 'Cabin', roomid: 'Loft' })
  expect(homeStore.currentHome.id).toBe('Cabin')
  await vi.waitFor(() => expect(navigation.popToTop).toHaveBeenCalledOnce())
  expect(load).toHaveBeenCalledOnce()
})

test('if the device can’t be moved to the chosen home, the app returns to the old one', async () => {
  post.mockResolvedValue({ error: 500 })
  openRenamePage()
  await press('Cabin')
  await press('Done')
  // The cloud is switched to Cabin before the device is sent, then back to Maple because the
  // request failed. The app's own current home never changed.
  expect(switchHome.mock.calls.map(([{ id }]) => id)).toEqual(['Cabin', 'Maple'])
  expect(homeStore.currentHome.id).toBe('Maple')
  expect(tell).toHaveBeenCalledOnce()
})

test.each([
  [{ error: 30007, data: { masterAccount: 'mia@orvane.test' } }, 'DEVICE_BELONGS_TO_OTHERS', 30007],
  [{ error: 30012 }, 'DEVICE_INFO_ABNORMAL', 30012],
  [false, 'PAIR_ERROR', 6000],
])('the reason for a failure is shown when the cloud answers a scanned code with %j', async (answer, entry, code) => {
  post.mockResolvedValue(answer)
  openRenamePage({ pairType: 12 })
  await press('Done')
  expect(await getBody()).toMatchObject({ type: 12 })
  // The page dispatches a function of the navigation state, not a finished action. Calling it with
  // a stack that holds just this page yields the reset whose first route is checked.
  const reset = navigation.dispatch.mock.calls[0]![0]({ index: 0, routes: [{ key: 'k', name: 'RenameScreen' }] })
  const [{ name, params }] = reset.payload.routes
  expect([name, params.entry.NAME, params.code]).toEqual(['PairErrorScreen', `SCAN_QR_CODE_PAIR.${entry}`, code])
})

test.each([
  ['whose answer was lost', false],
  ['that the cloud calls taken, as an earlier answer was lost', { error: 30007 }],
])('a scanned code %s has still added its device if that is in one of the user’s homes', async (_, answer) => {
  // Just the first request, the adding, gets this answer. The update that follows gets `ok` from
  // `beforeEach`.
  post.mockResolvedValueOnce(answer)
  // The device is found in Cabin although Maple is current, so the search has to go beyond the
  // current home.
  readThings.mockImplementation(async ({ familyid }) =>
    familyid === 'Cabin' ? [{ itemType: 1, itemData: { deviceid: '10' } }] : [],
  )
  openRenamePage({ pairType: 12 })
  await press('Kitchen')
  await press('Done')
  // The body has no `type`, which shows that it belongs to the update and not to the adding.
  expect(await getBody()).toEqual({ deviceid: '10', name: 'Plug', roomid: 'Kitchen', familyid: 'Maple' })
  await vi.waitFor(() => expect(navigation.popToTop).toHaveBeenCalledOnce())
})

test('a device that was put into another home on the page before can be moved back', async () => {
  openRenamePage({ devicePairInfo: { familyid: 'Cabin', roomid: 'Loft' }, doNotChangeRoom: true })
  // Cabin is chosen already, so pressing it again means the current home, Maple. As that is
  // current anyway, no switch is needed.
  await press('Cabin')
  await press('Done')
  expect(await getBody()).toMatchObject({ familyid: 'Maple' })
  expect(switchHome).not.toHaveBeenCalled()
})

const heater = { deviceid: '10', name: 'Heater', family: { familyid: 'Maple', roomid: 'Kitchen' } }
test.each([
  ['that gets a new Wi-Fi', {}, []],
  ['whose code is scanned again', { pairType: 12 }, ['ADD']],
])('a device %s keeps its name and room', async (_, params, requests) => {
  addToCloud(heater)
  // Only the body that adds a scanned device has a `type`. The adding is refused as taken, and an
  // update would succeed, but none is sent as nothing was changed.
  post.mockImplementation(async (_url, body) => ('type' in body ? { error: 30007 } : ok))
  openRenamePage(params)
  // Waits until the cloud's answer has replaced the proposed name 'Plug'.
  await screen.findByDisplayValue('Heater')
  expect(isChosen('Kitchen')).toBe(true)
  await press('Done')
  await vi.waitFor(() => expect(navigation.popToTop).toHaveBeenCalledOnce())
  expect(post.mock.calls.map(([, body]) => ('type' in body ? 'ADD' : 'UPDATE'))).toEqual(requests)
})

test('choosing only a room leaves the name as another phone has changed it meanwhile', async () => {
  addToCloud(heater)
  openRenamePage()
  await screen.findByDisplayValue('Heater')
  // The name changes after the page has read it. Since the user didn't touch the name,
  // `updateDevice` reads it once more and sends 'Radiator', not the 'Heater' that is on the page.
  addToCloud({ ...heater, name: 'Radiator' })
  await press('Hall')
  await press('Done')
  expect(await getBody()).toEqual({ deviceid: '10', name: 'Radiator', roomid: 'Hall', familyid: 'Maple' })
})

test('a device behind a hub can’t be sent to another home than the hub', async () => {
  addToCloud({ ...heater, params: { parentid: 'hub' } })
  openRenamePage()
  await screen.findByDisplayValue('Heater')
  // The rooms of the hub's own home are still offered; only the other homes are missing.
  expect([screen.queryByLabelText('Hall'), screen.queryByLabelText('Cabin')]).toEqual([expect.anything(), null])
})

test('a device can be taken out of its room', async () => {
  addToCloud(heater)
  openRenamePage()
  await screen.findByDisplayValue('Heater')
  // Kitchen is chosen at the start, so this press leaves no room. Because the device had one,
  // `getFields` sends an empty `roomid` instead of omitting it.
  await press('Kitchen')
  await press('Done')
  expect(await getBody()).toEqual({ deviceid: '10', name: 'Heater', roomid: '', familyid: 'Maple' })
})

test('a device gets the proposed name, also before the cloud has said that it has none', async () => {
  // This promise never settles. Saving a new name mustn't wait for it, and as no place was chosen,
  // the request has neither room nor home.
  readThing.mockReturnValue(new Promise(() => undefined) as never)
  openRenamePage()
  await press('Done')
  expect(await getBody()).toEqual({ deviceid: '10', name: 'Plug' })
})

test('a new name shows at once, before the home has loaded again', async () => {
  const setThingName = vi.fn()
  vi.spyOn(ThingsStore, 'findDeviceEntityById').mockReturnValue({ name: 'Plug', setThingName } as never)
  openRenamePage()
  await act(async () => void fireEvent.change(screen.getByDisplayValue('Plug'), { target: { value: 'Fountain' } }))
  await press('Done')
  await vi.waitFor(() => expect(setThingName.mock.calls).toEqual([['Fountain']]))
  // `clearAllMocks` isn't meant to bring back the real method, so without this later tests could
  // find this device on the phone.
  vi.mocked(ThingsStore.findDeviceEntityById).mockRestore()
})

test('without an answer the user is told so, and what was typed stays for the next try', async () => {
  // Reading the device again finds nothing either, so the change can't be taken as saved.
  post.mockResolvedValue(false)
  openRenamePage()
  await press('Cabin')
  await press('Done')
  expect([homeStore.currentHome.id, navigation.popToTop.mock.calls]).toEqual(['Maple', []])
  expect(isChosen('Cabin')).toBe(true)
})

test.each([
  ['is named', {}, ok],
  ['is refused', { pairType: 12 }, { error: 30012 }],
])('a user who leaves while a device %s isn’t taken to another page or home afterwards', async (_, params, answer) => {
  // Keeps the promise's resolver, so that the test decides when the cloud answers: after the user
  // has left.
  let reply = (_answer: object) => undefined as void
  post.mockReturnValue(new Promise((done) => (reply = done as typeof reply)) as never)
  openRenamePage({ shouldGoBack: true, ...params })
  await press('Cabin')
  await press('Done')
  const isFocused = vi.spyOn(navigation, 'isFocused').mockReturnValue(false)
  await act(async () => reply(answer))
  expect([navigation.goBack.mock.calls, navigation.dispatch.mock.calls]).toEqual([[], []])
  // The cloud had been switched to Cabin before the answer came. It is switched back even when the
  // device was saved, as the user no longer goes along.
  expect(switchHome.mock.calls.map(([{ id }]) => id)).toEqual(['Cabin', 'Maple'])
  expect(homeStore.currentHome.id).toBe('Maple')
  isFocused.mockRestore()
})

test('a home without rooms is offered common ones; the one that is pressed is created', async () => {
  const bare = home('Maple')
  await homeStore.saveHomeList([bare])
  await homeStore.saveCurrentHome(bare)
  const make = vi.spyOn(HomeHttp, 'httpCreateRoom').mockResolvedValue({ ...ok, data: { id: 'r1', name: 'Kitchen' } })
  const toast = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue()
  // The first attempt to create a room is refused, later ones succeed. The refusal must show one
  // message and choose nothing.
  make.mockResolvedValueOnce({ error: 403, msg: '' } as never)
  openRenamePage()
  await press('Kitchen')
  expect([toast.mock.calls.length, isChosen('Kitchen')]).toEqual([1, false])
  await press('Living room')
  expect(make.mock.lastCall).toEqual([{ familyid: 'Maple', name: 'Living room' }])
  // The answer names the new room 'Kitchen' although 'Living room' was pressed: the page shows
  // what the cloud returned. Now that the home has a room, the proposals disappear.
  await vi.waitFor(() => expect(isChosen('Kitchen')).toBe(true))
  expect(screen.queryByLabelText('Bedroom')).toBeNull()
  await press('Done')
  expect(await getBody()).toMatchObject({ roomid: 'r1', familyid: 'Maple' })
})
