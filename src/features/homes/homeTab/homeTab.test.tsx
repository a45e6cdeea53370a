/*
 * Tests the logic of the home tab against the app's own stores, with spies in place of the cloud,
 * the socket and other outer parts. Most tests load made-up records through `loadThings` and
 * compare the names that `getThingsOf`, the search or the notices give back. The stores are shared
 * by all tests: `beforeEach` sets the user, the home and an empty order, and `afterEach` removes
 * spies and clears things and homes. Whatever else a test changes stays for the next ones unless
 * it puts it back.
 */
import { render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { closedNotices } from '../../../connectivity/content/closedNotices'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { ConnectionMonitor, type ConnectionState } from '../../../connectivity/socket/ConnectionMonitor'
import type { ScreenNavigation } from '../../../core/module'
import { registerModules } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { serverNoticeStore } from '../../../core/session/ServerNoticeStore'
import { settingStore } from '../../../core/session/SettingStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { type Load, ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { Info } from '../../../ui/icons'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { closeSearchWithHome } from '../forgetHomes'
import { goAddDevice, mayAdd } from './addDevice'
import { homeSearchStore } from './homeSearchStore'
import { allThingsTab, getRoomTabs, getThingsOf, readThingOrder, saveThingOrder, thingOrder } from './homeThings'
import { getHomeNotice, getLateNotices, getOffer, getPictures } from './notices'
import { refreshHome } from './refresh'
import { ThingItem } from '../../../things/cards/ThingItem'

/**
 * The rooms' `index` differs from their place in the array, so a missing sort would show. Two
 * names differ just in their last letter, so cutting them to 16 characters would show too.
 */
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
/** Begins to load a home with these things. */
function beginLoad(things: readonly Params[]): Load {
  // The load is returned unfinished, so that a test can stop half way, as with `showBeginning`;
  // `loadThings` finishes it at once.
  const reading = ThingsStore.beginLoad()
  // The name is also the device's id, which lets tests write saved orders as lists of names.
  // `fields` is spread last, so that `online: false` replaces the default.
  const toItem = ({ name, uiid = 1, room, ...fields }: Params, index: number) => ({
    itemType: 1,
    index,
    itemData: { deviceid: name, name, online: true, extra: { uiid }, family: { roomid: room }, params: {}, ...fields },
  })
  ThingsStore.saveThings(things.map(toItem), reading)
  return reading
}
/** Loads a home with these things. */
const loadThings = (...things: Params[]): void => ThingsStore.onFinishPage(beginLoad(things))
const getShownNames = (room = allThingsTab) => getThingsOf(room).map(({ name }) => name)

beforeEach(() => {
  // One action for all changes, so that observers don't react to a half-set state.
  runInAction(() => {
    currentUserStore.at = 'token'
    homeStore.currentHome = home
    homeStore.homeList = [home]
    thingOrder.ids = []
  })
})
afterEach(async () => {
  // Spies go first, so that the clearing below runs the real methods.
  vi.restoreAllMocks()
  await ThingsStore.clear()
  await homeStore.clear()
})

it('has a tab for every room, in their order and with their whole names', () => {
  expect(getRoomTabs('All').map(({ title }) => title)).toEqual(['All', 'Conservatory room', 'Hall', 'Conservatory roo'])
  // A home without a list of rooms still has the tab for all things.
  runInAction(() => (homeStore.currentHome = { ...home, roomList: undefined }))
  expect(getRoomTabs('All')).toHaveLength(1)
})

it('offline devices can be hidden, except those that the phone reaches over the local network', () => {
  loadThings(
    { name: 'On', room: 'hall' },
    { name: 'Away', online: false, room: 'hall' },
    { name: 'Near', online: false, room: 'hall' },
  )
  // Set on the loaded device, as `mdns` isn't among the fields that the records here carry. The
  // device still counts as offline.
  ThingsStore.findDeviceEntityById('Near')!.mdns = true
  expect(getShownNames('hall')).toEqual(['On', 'Away', 'Near'])
  // Not awaited: the lists read next must already follow the new setting, before any saving ends.
  void homeStore.saveIsHideOfflineThing(true)
  expect([getShownNames(), getShownNames('hall')]).toEqual([
    ['On', 'Near'],
    ['On', 'Near'],
  ])
})

it('keeps the order that the user has chosen, new things last', async () => {
  loadThings({ name: 'a' }, { name: 'b' }, { name: 'c' })
  await saveThingOrder(['c', 'a', 'b'])
  // The second load brings another order, with the new device in front. The saved order c, a, b
  // has to win, and `new`, which isn't in it, goes to the end.
  loadThings({ name: 'new' }, { name: 'a' }, { name: 'b' }, { name: 'c' })
  await readThingOrder()
  expect(getShownNames()).toEqual(['c', 'a', 'b', 'new'])
  const { apikey } = currentUserStore
  // The user's key is part of the key under which the order is stored, so this user has none and
  // sees the order of the records.
  runInAction(() => (currentUserStore.apikey = 'next')) // on the same phone, in the same home
  await readThingOrder()
  expect(getShownNames()).toEqual(['new', 'a', 'b', 'c'])
  // `beforeEach` doesn't set this key, so the test puts it back itself.
  runInAction(() => (currentUserStore.apikey = apikey))
})

it('changing the order of the shown devices leaves hidden ones in their places', async () => {
  loadThings({ name: 'a' }, { name: 'away', online: false }, { name: 'b' }, { name: 'c' })
  void homeStore.saveIsHideOfflineThing(true)
  // The shown devices hold places 0, 2 and 3 of a, away, b, c. The new order b, a, c is dealt out
  // to these places, and `away` keeps place 1.
  await saveThingOrder(['b', 'a', 'c'])
  void homeStore.saveIsHideOfflineThing(false)
  expect(getShownNames()).toEqual(['b', 'away', 'a', 'c'])
})

it('changing the order in one room keeps an order that was changed in another browser tab', async () => {
  loadThings({ name: 'hall 1' }, { name: 'hall 2' }, { name: 'attic 1' }, { name: 'attic 2' })
  await readThingOrder()
  // Has to match the key under which `homeThings` stores the order. Writing to it directly leaves
  // the order in memory as it was, just as a change in another tab does.
  const key = `HOME_THING_ORDER_${homeStore.currentHome.id}_${currentUserStore.apikey}`
  await DataStorageUtils.save(key, ['hall 2', 'hall 1', 'attic 1', 'attic 2'])
  // Names two of the four devices. They trade places 2 and 3, while the halls must keep the stored
  // order and not the older one in memory.
  await saveThingOrder(['attic 2', 'attic 1'])
  await readThingOrder()
  expect(getShownNames()).toEqual(['hall 2', 'hall 1', 'attic 2', 'attic 1'])
})

it('devices that haven’t loaded yet keep their places when the user changes the order of others', async () => {
  loadThings({ name: 'a' }, { name: 'b' }, { name: 'c' }, { name: 'd' })
  await saveThingOrder(['d', 'c', 'b', 'a'])
  await ThingsStore.clear()
  // Just a and b are there when the user sorts. In the saved order d, c, b, a they hold places 2
  // and 3, so a, b goes there and gives d, c, a, b.
  const beginning = beginLoad([{ name: 'a' }, { name: 'b' }])
  ThingsStore.showBeginning(beginning, beginning.items)
  await saveThingOrder(['a', 'b'])
  loadThings({ name: 'a' }, { name: 'b' }, { name: 'c' }, { name: 'd' })
  expect(getShownNames()).toEqual(['d', 'c', 'a', 'b'])
})

const countFound = (text: string) => {
  // Also starts again at the first page, as every call of `search` does.
  homeSearchStore.search(text)
  return homeSearchStore.homeSearchResult.length
}

it('the search finds parts of names, ignores case, accents and spaces, and shows 20 results at a time', () => {
  // 41 lamps, numbered 0 to 40, and one offline device. It must be found although offline devices
  // are hidden.
  loadThings(...Array.from({ length: 41 }, (_, index) => ({ name: `Lamp (${index})` })), {
    name: 'Fän*',
    online: false,
  })
  void homeStore.saveIsHideOfflineThing(true)
  homeSearchStore.setHomeSearchDevice(true)
  const pages = [homeSearchStore.shown.length]
  const words = ['LAMP', 'fan*', '(', 'lamp (1', 'lamp(12)', '   ', '.*']
  // `lamp (1` finds number 1 and numbers 10 to 19, which makes 11. Spaces alone leave an empty
  // word, which matches all 42. `(` and `.*` are taken as plain text, not as patterns.
  expect(words.map(countFound)).toEqual([41, 1, 41, 11, 1, 42, 0])
  countFound('lamp')
  while (homeSearchStore.hasMore) {
    homeSearchStore.loadMore()
    pages.push(homeSearchStore.shown.length)
  }
  // One call too many must not count: 41 results fill three pages, and `pages` stays at 3.
  homeSearchStore.loadMore()
  expect(pages).toEqual([20, 40, 41])
  expect(homeSearchStore.pages).toBe(3)
  homeSearchStore.setHomeSearchDevice(false)
})

it('an open search follows changes of the devices, and closes when the home is changed', () => {
  const stop = closeSearchWithHome()
  loadThings({ name: 'Kettle' }, { name: 'Fan' })
  homeSearchStore.setHomeSearchDevice(true)
  expect(countFound('kettle')).toBe(1)
  // Loads anew without another call of `search`: the word is kept, and the results are computed
  // again from the new things.
  loadThings({ name: 'Kettle', online: false }, { name: 'Fan' }, { name: 'Kettle 2' })
  expect(homeSearchStore.homeSearchResult.map(({ name, online }) => [name, online])).toEqual([
    ['Kettle', false],
    ['Kettle 2', true],
  ])
  // Another id is what counts as a change of home. A closed search gives no results, whatever was
  // typed.
  runInAction(() => (homeStore.currentHome = { ...home, id: 'other' }))
  expect([homeSearchStore.showHomeSearchDevice, homeSearchStore.homeSearchResult.length]).toEqual([false, 0])
  stop()
})

const answer = { error: 0, data: { familyList: [home], currentFamilyId: 'home' } }
/** Lets the cloud answer with one home that has no things. */
function withCloud() {
  const read = vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue(answer as never)
  vi.spyOn(HomeHttp, 'readThingPages').mockResolvedValue()
  vi.spyOn(HomeHttp, 'httpCheckResourceUpdate').mockResolvedValue(false)
  vi.spyOn(WsManager, 'activeWs').mockImplementation((() => undefined) as never)
  return { read }
}

it('refreshing twice at once loads the home once', async () => {
  const { read } = withCloud()
  // Both calls begin before either has its answer, so the second must share the first one's work.
  await Promise.all([refreshHome(), refreshHome()])
  expect(read).toHaveBeenCalledTimes(1)
})

it('shows only the most urgent notice above the devices and one hint below them; closing the hint hides others until the next start', async () => {
  const navigation = {} as ScreenNavigation
  // The notice above the devices comes first, the hint below them second. Both are asked for again
  // at each call.
  const getNotices = () => [getHomeNotice(navigation)?.text, getOffer(navigation)?.text]
  loadThings({ name: 'Lamp' })
  directionalPushManager.show([
    { location: 'operationPush', content: 'An offer', url: '/offer' },
    { location: 'operationPush', content: 'https://pictures.test/offer.png', url: '/offer' },
    { location: 'deviceList', content: 'A hint', url: '' },
  ])
  expect(getNotices()).toEqual([undefined, undefined]) // the guide is still shown
  settingStore.setShowHomeGuide5_0()
  // The hint goes before the offers. The offer whose content is a picture's address is not shown
  // as text but counted by `getPictures` further down.
  expect(getNotices()).toEqual([undefined, 'A hint'])
  serverNoticeStore.show({ notice: 'Maintenance tonight' })
  expect(getNotices()).toEqual(['Maintenance tonight', 'A hint'])
  const setConnected = (isNetConnected: boolean) =>
    runInAction(() => {
      // Both are set, as a phone without a network has also lost its connection. The text about
      // the phone has to win, and it also outranks the server's notice.
      netWorkStore.network.isNetConnected = isNetConnected
      ConnectionMonitor.connection = isNetConnected ? 'up' : 'lost'
    })
  setConnected(false)
  expect(getNotices()[0]).toMatch(/^Your phone is offline · Last seen/)
  setConnected(true)
  serverNoticeStore.hide()
  // After this the offer is still waiting, yet nothing is shown below the devices until `isQuiet`
  // is false again.
  getOffer(navigation)!.onClose!()
  expect(getNotices()).toEqual([undefined, undefined])
  runInAction(() => (closedNotices.isQuiet = false)) // the next start
  // The closed hint stays away, so the text offer takes its turn.
  expect([getNotices()[1], getPictures().length]).toEqual(['An offer', 1])
  directionalPushManager.show([])
})

it('of the notices of other modules, only warnings are shown above the devices', () => {
  const navigation = {} as ScreenNavigation
  let notices = [{ text: 'Clocks' }, { text: 'Misfits', isWarning: true }].map((one) => ({ ...one, icon: Info }))
  // Each slot looks into `notices` when it is called, so emptying the array at the end silences
  // slots that stay registered.
  const homeNotices = [0, 1].map((index) => () => notices[index])
  registerModules([{ name: 'notices', screens: {}, adds: { homeNotices } }])
  loadThings({ name: 'Lamp' })
  // The warning is chosen although it comes second; the other one is left for `getLateNotices`.
  expect(getHomeNotice(navigation)?.text).toBe('Misfits')
  expect(getLateNotices(navigation).map(({ text }) => text)).toEqual(['Clocks'])
  notices = [] // the slot stays for the other tests
})

it('shows no notice while a short interruption of the connection may still end by itself', () => {
  loadThings({ name: 'Lamp' })
  const getNoticeFor = (connection: ConnectionState) => {
    runInAction(() => (ConnectionMonitor.connection = connection))
    return getHomeNotice({} as ScreenNavigation)?.text
  }
  expect(getNoticeFor('comingBack')).toBeUndefined()
  expect(getNoticeFor('lost')).toMatch(/^Connection lost/)
  // Ending with `up` also leaves the shared monitor connected for the tests that follow.
  expect(getNoticeFor('up')).toBeUndefined()
})

it('only the owner adds devices', () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  expect(mayAdd()).toBe(true)
  runInAction(() => (homeStore.currentHome = { ...home, familyType: 2 }))
  // `mayAdd()` runs before the calls are counted, as array entries are evaluated in order. One
  // toast in all means that the owner saw none.
  expect([mayAdd(), toast.mock.calls.length]).toEqual([false, 1])
})

it('a device can be added although the phone is full', async () => {
  // Without this route `goAddDevice` would go straight to pairing and never try to save.
  registerModules([{ name: 'pairing', screens: { FusePairBootPageScreen: vi.fn() } }])
  // The failed save must neither hold up the navigation nor surface as an unhandled rejection.
  vi.spyOn(DataStorageUtils, 'save').mockRejectedValue(new Error('full'))
  const navigate = vi.fn()
  await goAddDevice({ navigate } as unknown as ScreenNavigation)
  expect(navigate).toHaveBeenCalledWith('FusePairBootPageScreen')
})

it('if one device can’t be rendered, the others still are', () => {
  const fail = vi.fn((): never => {
    throw new Error('unreadable')
  })
  // React reports errors caught by a boundary on the console, which would clutter the test's
  // output.
  vi.spyOn(console, 'error').mockReturnValue()
  loadThings({ name: 'Odd' }, { name: 'Lamp' })
  const [odd, lamp] = ThingsStore.thingsList
  // Has just the component for full rows, as the things are drawn with `asCard` false.
  const withItem = (item: () => unknown) =>
    ({ template: { listItemTemplate: { standaloneRowListItemComponent: item } } }) as never
  const list = (record: object) => (
    <>
      <ThingItem thing={record as Thing} navigation={{} as ScreenNavigation} asCard={false} />
      <ThingItem
        thing={Object.assign(
          lamp!,
          withItem(() => 'Lamp'),
        )}
        navigation={{} as ScreenNavigation}
        asCard={false}
      />
    </>
  )
  const { rerender } = render(list(Object.assign(odd!, withItem(fail))))
  // `queryByText` gives null for a missing text, so both the substitute and the lamp have to be on
  // the screen.
  expect([screen.queryByText('This device can’t be shown'), screen.queryByText('Lamp')]).not.toContain(null)
  rerender(list(withItem(() => 'Whole again')))
  expect(screen.getByText(/Whole again/)).toBeTruthy()
})
