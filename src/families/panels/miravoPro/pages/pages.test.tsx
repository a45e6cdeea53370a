/*
 * Checks how edits of a panel's pages reach the panel and the cloud's record of what the panel may
 * see, and what is undone if one of them fails. `aHome` creates the things, with the panel first,
 * and `sent` collects the params that go out to them. Spies replace the cloud requests, so each
 * test decides which answer arrives, and when. Some tests call `savePages`, `pageOf` or
 * `findToggled` directly, others click through the rendered screens.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { runInAction } from 'mobx'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import type { ServerItem } from '../../../../connectivity/device'
import { HomeHttp } from '../../../../connectivity/homes/HomeHttp'
import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import * as command from '../../../../things/command/commandThing'
import { type Home, homeStore, ownHome } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { aHome } from '../../../../things/kits/aHome'
import * as sheets from '../../../../ui/lists/openSheet'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import templates from '../../templates'
import { type Candidate, findToggled } from './candidates'
import { choicePage } from './ChoicePage'
import { pageOf, type PanelPage } from './content'
import { movePage } from './MovePage'
import { savePages } from './savePages'
import { readAddress } from './websites'

/** Devices in the form in which a page of the panel lists them. */
const toItems = (ids: string[]) => ids.map((id) => ({ id }))

it('saving a page keeps the other pages and what thermostats need, and drops the rest', async () => {
  const { things, sent } = aHome(templates, {
    uiid: 195,
    params: {
      screenList1: ['a', 'b'],
      screenList2: ['c', 'gone'],
      temp_control: [{ id: 't', trigger: 'sensor', operations: ['heater', 'c'] }],
    },
  })
  // Tests that save through the cloud set this themselves, as the connection is part of the shared
  // store.
  netWorkStore.network.isNetConnected = true
  // Each position becomes the recorded index, so `a` has index 2 and `c` index 5. `unknown` is on
  // no page and in no thermostat.
  const record = ['heater', 'gone', 'a', 'sensor', 'b', 'c', 'unknown']
  const relation = record.map((deviceid, index) => ({ type: 'device', deviceid, index }))
  vi.spyOn(ThingHttp, 'getDeviceRelation').mockResolvedValue({ error: 0, data: { relation } })
  const write = vi.spyOn(ThingHttp, 'setDeviceRelation').mockResolvedValue({ error: 0 })
  const toast = vi.spyOn(ToastUtil, 'showToast').mockImplementation(() => undefined as never)
  // Pages store only ids, so the type of a newly chosen entry has to come along separately; `new`
  // is therefore written as a group.
  const added = [{ type: 'group', id: 'new', index: 0 }]
  const change = { id: 1, change: () => ({ name: 'Two', items: toItems(['new', 'c']) }) }
  expect(await savePages(things[0]!, 'device', [change], added)).toBe(true)
  expect(sent).toEqual([{ screenList2: ['new', 'c'], screenName2: 'Two' }])
  // `gone` left the page and `unknown` is used nowhere, so both drop out, while `heater` and
  // `sensor` stay for the thermostat. Entries outside the edited page keep their recorded index.
  // Those of the edited page come last and are numbered by their place on it, so `c` goes from 5
  // to 1.
  expect(write.mock.calls[0]![0].relation).toEqual([
    { type: 'device', id: 'heater', index: 0 },
    { type: 'device', id: 'a', index: 2 },
    { type: 'device', id: 'sensor', index: 3 },
    { type: 'device', id: 'b', index: 4 },
    { type: 'group', id: 'new', index: 0 },
    { type: 'device', id: 'c', index: 1 },
  ])

  // Empties the array in place, because the kit goes on adding to this same one.
  sent.length = 0
  write.mockResolvedValue({ error: 500 }) // what the panel may not see doesn't stay on it
  expect(
    await savePages(things[0]!, 'device', [{ ...change, change: (page) => ({ ...page, items: toItems(['c']) }) }]),
  ).toBe(false)
  // The page went out first, then the cloud refused, so the previous list is sent again.
  expect(sent.map((params) => params['screenList2'])).toEqual([['c'], ['new', 'c']])

  sent.length = 0
  toast.mockClear()
  // If the record can't even be read, nothing may go out: the save ends with one message and an
  // untouched panel.
  vi.mocked(ThingHttp.getDeviceRelation).mockResolvedValue({ error: 500 })
  expect(await savePages(things[0]!, 'device', [{ ...change, change: (page) => ({ ...page, items: [] }) }])).toBe(false)
  expect([sent, toast.mock.calls]).toEqual([[], [['That didn’t work']]])
})

it('if the cloud has no list of what a panel may see, the first save writes a complete one', async () => {
  // `a` is both on a page and in the thermostat, which shows that an id with two uses is written
  // once.
  const thermostat = { id: 't', trigger: 'sensor', operations: ['heater', 'a'] }
  const params = { screenList1: ['a', 'b'], screenList2: ['c'], temp_control: [thermostat] }
  const [panel] = aHome(templates, { uiid: 195, params }).things as [Thing]
  netWorkStore.network.isNetConnected = true
  // The answer succeeds but has no `relation` at all, which is different from an empty list.
  const read = vi.spyOn(ThingHttp, 'getDeviceRelation').mockResolvedValue({ error: 0, data: {} as never })
  const write = vi.spyOn(ThingHttp, 'setDeviceRelation').mockResolvedValue({ error: 0 })
  vi.spyOn(ToastUtil, 'showToast').mockImplementation(() => undefined as never)
  const saveSecondPage = (...ids: string[]) =>
    savePages(panel, 'device', [{ id: 1, change: () => ({ name: '', items: toItems(ids) }) }])
  expect(await saveSecondPage('c', 'new')).toBe(true)
  // Sorted, because this test is about which ids are written and not about their order.
  const idsOf = (call: typeof write.mock.lastCall) => call![0].relation.map(({ id }) => id).sort()
  // `a` and `b` come from the first page, `c` and `new` from the saved one, `heater` and `sensor`
  // from the thermostat.
  expect(idsOf(write.mock.lastCall)).toEqual(['a', 'b', 'c', 'heater', 'new', 'sensor'])
  write.mockClear()
  // once there are some, an answer without them is half an answer
  expect([await saveSecondPage('c'), write.mock.calls]).toEqual([false, []])
  read.mockRestore()
})

it('a page keeps entries that this app can’t read in their places', async () => {
  // An object without `recordId` is unreadable for `readMeter`, as an object instead of an id is
  // for `readItem`.
  const solar = { kind: 'solar', id: 9 }
  // `share` is a field that the app doesn't read. It shows that a kept meter is sent back as it
  // was stored, not rebuilt from id and type.
  const meter = (recordId: string) => ({ recordId, uiid: 5, share: 0.5 })
  const params = { energyDevices: [meter('a'), solar, meter('b')], screenList1: ['a', { widget: 'clock' }, 'b'] }
  const { things, sent } = aHome(templates, { uiid: 195, params })
  // `items[1]` is `b`: the unreadable entry between the two isn't among the items, though it keeps
  // its place in the stored list.
  const replaceFirst = (page: PanelPage): PanelPage => ({ ...page, items: [{ id: 'new', uiid: 7 }, page.items[1]!] })
  await pageOf(things[0]!, 'energy', 0).change(replaceFirst)
  await pageOf(things[0]!, 'device', 0).change(replaceFirst)
  // Only the first slot changes. The device page stores bare ids, so the 7 is lost there, and its
  // name goes along with the list.
  expect(sent).toEqual([
    { energyDevices: [{ recordId: 'new', uiid: 7 }, solar, meter('b')] },
    { screenList1: ['new', { widget: 'clock' }, 'b'], screenName1: '' },
  ])
})

it('entries that another phone has just removed from a page aren’t moved to another one', async () => {
  const { things, sent } = aHome(templates, { uiid: 195, params: { screenList4: ['a', 'b'], screenList6: ['c'] } })
  const panel = things[0]!
  netWorkStore.network.isNetConnected = true
  // The sheet is the moment at which the other phone acts: while the user chooses a target, `a`
  // goes from the first page to the third.
  vi.spyOn(sheets, 'chooseInSheet').mockImplementation(async () => {
    panel.updateParams({ screenList4: ['b'], screenList6: ['c', 'a'] })
    return 1
  })
  const navigation = { setOptions: vi.fn(), isFocused: () => false, addListener: () => () => undefined }
  const Move = movePage('scene')
  const page = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Move navigation={navigation as never} route={{ params: { thing: panel, id: 0 } } as never} />
    </SafeAreaInsetsContext>,
  )
  // Both scenes are ticked before the other phone's change, so the selection still contains `a`
  // when the move starts.
  for (const box of page.getAllByRole('checkbox')) fireEvent.click(box)
  await act(async () => void fireEvent.click(page.getByRole('button', { name: 'Move to' })))
  await vi.waitFor(() => expect(sent).toHaveLength(3))
  // Only `b` is moved. It is added to its new page before it leaves the old one, so between the
  // two commands it is on both rather than on none. The emptied page's `sceneList` isn't among the
  // shown pages, but `sceneList1` is. The loose match allows the page names that are sent along.
  expect(sent).toMatchObject([
    { screenList5: ['b'] },
    { screenList4: [] },
    { showablePannels: ['thingList', 'sceneList1'] },
  ])
})

it('if one page can’t be saved, the pages before it are restored: the panel couldn’t switch their new entries', async () => {
  const { things } = aHome(templates, { uiid: 195, params: { screenList1: ['a'], screenList2: ['b', 'c'] } })
  const panel = things[0]!
  netWorkStore.network.isNetConnected = true
  vi.spyOn(ThingHttp, 'getDeviceRelation').mockResolvedValue({ error: 0, data: { relation: [] } })
  // Refuses the second page and applies everything else to the thing, so that `getKnown` shows
  // both the first save and its reversal. `pageOf` looks up `commandThing` at each call, which is
  // why the spy takes effect.
  vi.spyOn(command, 'commandThing').mockImplementation(async (thing, params) => {
    if ('screenList2' in params) return false
    thing.updateParams(params)
    return true
  })
  // The index serves as the page id: page 0 becomes `a`, `new` and page 1 becomes `b`.
  const changes = [['a', 'new'], ['b']].map((ids, id) => ({ id, change: () => ({ name: '', items: toItems(ids) }) }))
  expect(await savePages(panel, 'device', changes)).toBe(false)
  expect(
    [0, 1].map((id) =>
      pageOf(panel, 'device', id)
        .getKnown()
        .items.map((item) => item.id),
    ),
  ).toEqual([['a'], ['b', 'c']])
})

/** The page of choices on the panel's first page, with the cloud's record of what the panel may see. */
function openChoice(panel: Thing, relation: object[] = []) {
  netWorkStore.network.isNetConnected = true
  vi.spyOn(ThingHttp, 'getDeviceRelation').mockResolvedValue({ error: 0, data: { relation } })
  // Type 1 is the only one that this panel supports, so devices that should be selectable need
  // that `uiid`.
  vi.spyOn(ThingHttp, 'getSupportUiids').mockResolvedValue({ error: 0, data: { uiids: [1] } })
  // Cleared because the spy may still hold calls from an earlier test, and a wait for `lastCall`
  // would then end too soon.
  const write = vi.spyOn(ThingHttp, 'setDeviceRelation').mockClear().mockResolvedValue({ error: 0 })
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), pop: vi.fn(), isFocused: () => true }
  const Choice = choicePage({ kind: 'device' })
  const page = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Choice navigation={navigation as never} route={{ params: { thing: panel, id: 0 } } as never} />
    </SafeAreaInsetsContext>,
  )
  const save = async () => {
    // The save button isn't part of the page but is handed to the navigator's header, so it is
    // rendered separately. The last call is used because its button belongs to the latest state of
    // the page.
    const { getByText } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(getByText('Save')))
  }
  return { page, save, write }
}

it('a save that was cut off before its request to the cloud can be repeated without a change', async () => {
  const { things } = aHome(templates, { uiid: 195, params: { screenList1: ['a'] } })
  // The panel already has `a` but the cloud's record is empty, which is the state after such an
  // interrupted save.
  const { save, write } = openChoice(things[0]!)
  await vi.waitFor(() => expect(ThingHttp.getDeviceRelation).toHaveBeenCalled())
  // Lets the answer reach the page before the save; that the request was made doesn't mean that it
  // has been handled.
  await act(async () => undefined)
  await save()
  await vi.waitFor(() => expect(write.mock.lastCall?.[0].relation).toEqual([{ type: 'device', id: 'a', index: 0 }]))
})

it('the current home is listed before the others have loaded, and ticks stay when they arrive', async () => {
  const { things } = aHome(
    templates,
    { uiid: 195, params: { screenList1: ['cabin lamp', 'gone'] } },
    { uiid: 1, name: 'Desk lamp' },
    { uiid: 1, name: 'Neighbour’s lamp', sharedBy: { apikey: 'neighbour' } }, // can't be lent on to all in the house
  )
  const { homeList, currentHome } = homeStore
  const homes = ['Flat', 'Cabin'].map((name): Home => ({ id: name, name, familyType: ownHome, index: 0, roomList: [] }))
  // The store is shared between tests, so the previous homes are put back when the test ends, even
  // if it fails.
  runInAction(() => Object.assign(homeStore, { homeList: homes, currentHome: homes[0] }))
  onTestFinished(() => runInAction(() => void Object.assign(homeStore, { homeList, currentHome })))
  let answer!: (cabin: ServerItem[] | false) => void
  // Each request replaces `answer`, so after a retry it settles the new request and no longer the
  // first one.
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockImplementation(() => new Promise((done) => (answer = done)))
  const relation = [
    { type: 'device', deviceid: 'cabin lamp', index: 0, name: 'Cabin lamp' },
    { type: 'device', deviceid: 'gone', index: 1, name: 'Old lamp' },
  ]
  const { page, save, write } = openChoice(things[0]!, relation)
  // Joins label, ticked and disabled state; a missing attribute leaves nothing, hence the space at
  // the end of a row that can be changed.
  const rows = () =>
    page
      .getAllByRole('checkbox')
      .map((box) => ['label', 'checked', 'disabled'].map((name) => box.getAttribute(`aria-${name}`) ?? '').join(' '))
  const lamp = await page.findByRole('checkbox', { name: /^Desk lamp/ })
  // The other home is still loading, so the two entries that aren't in the current one take their
  // names from the cloud's record and can't be unticked yet. The lent lamp is missing.
  expect(rows()).toEqual(['Desk lamp, Flat false ', 'Cabin lamp true true', 'Old lamp true true'])
  fireEvent.click(lamp)
  await save()
  await vi.waitFor(() => expect(write.mock.lastCall?.[0].relation).toHaveLength(3))
  const { items } = pageOf(things[0]!, 'device', 0).getKnown()
  // The new entry is placed after those that the page already had.
  expect(items.map(({ id }) => id)).toEqual(['cabin lamp', 'gone', 'device 1'])

  // `false` stands for a home that couldn't be read. The fresh tick survives it, and the two
  // unresolved rows stay locked.
  await act(async () => answer(false))
  expect(rows()).toEqual(['Desk lamp, Flat true ', 'Cabin lamp true true', 'Old lamp true true'])
  fireEvent.click(lamp)
  fireEvent.click(page.getByRole('button', { name: /^This couldn’t be loaded, .*Cabin/ }))
  await act(async () => undefined)
  const itemData = { deviceid: 'cabin lamp', name: 'Cabin lamp', extra: { uiid: 1 }, params: {} }
  await act(async () => answer([{ itemType: 1, index: 0, itemData }]))
  // With every home read, the cabin lamp has its home and can be changed. The old lamp turned up
  // in none, yet it stays listed so that it can be unticked. The desk lamp keeps the state from
  // before the retry.
  expect(rows()).toEqual(['Old lamp true ', 'Desk lamp, Flat false ', 'Cabin lamp, Cabin true '])
  expect(page.queryByText('This couldn’t be loaded')).toBeNull()
})

it('a Matter bridge is ticked together with the devices behind it', () => {
  const toMatter = (id: string, more: Partial<Candidate> = {}): Candidate => ({
    type: 'device',
    index: 0,
    home: '',
    isMatter: true,
    id,
    ...more,
  })
  const [one, two] = ['one', 'two'].map((id) => toMatter(id, { parentId: 'bridge' })) as [Candidate, Candidate]
  const bridge = toMatter('bridge', { subDevices: ['one', 'two'] })
  const picked = new Map<string, boolean>()
  const press = (pressed: Candidate) => {
    // `findToggled` returns its whole result before the loop changes the map, so it judges by the
    // ticks from before the press.
    const isPicked = ({ id }: Candidate) => Boolean(picked.get(id))
    for (const [{ id }, isOn] of findToggled([bridge, one, two], pressed, isPicked)) picked.set(id, isOn)
    return [bridge, one, two].filter(isPicked).map(({ id }) => id)
  }
  // A single device brings the bridge but not its neighbour.
  expect(press(one)).toEqual(['bridge', 'one'])
  expect(press(two)).toEqual(['bridge', 'one', 'two'])
  // The bridge stays because `two` is still ticked; the next press removes that one too, and the
  // bridge goes with it.
  expect(press(one)).toEqual(['bridge', 'two'])
  expect(press(two)).toEqual([])
  expect(press(bridge)).toEqual(['bridge', 'one', 'two'])
  expect(press(bridge)).toEqual([])
})

// A missing scheme becomes https, while a given http is kept. A host without a dot passes only
// with its scheme, as `nas` does and `nonsense` doesn't. Other schemes are refused. The result has
// no added slash at the end, unlike the `href` of a `URL`.
test.each([
  ['example.org', 'https://example.org'],
  [' http://example.org/a?b=c ', 'http://example.org/a?b=c'],
  ['http://nas:8123', 'http://nas:8123'],
  ['HTTPS://example.org', 'https://example.org'],
  ['nonsense', undefined],
  ['123', undefined],
  ['ftp://example.org', undefined],
  ['javascript:alert(1)', undefined],
  ['two words.org', undefined],
  ['', undefined],
])('the address %j', (typed, address) => {
  expect(readAddress(typed)).toBe(address)
})
