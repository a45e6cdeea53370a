/*
 * Drives the one shared `ThingsStore` from outside: server records go in, and the tests read back
 * `thingsList`, the stored list and the calls that reach replaced functions. `device` and `group`
 * build the records, and `loadHome` runs them through a complete reading. Tests about timing take
 * the steps apart instead: `beginLoad`, then `saveThings` for the pages, then `onFinishPage` with
 * the same reading. The store, the signed-in user and the objects through which the store calls
 * other modules live as long as the module. What a test changes in them therefore has to be undone
 * before the next one, which uses the same short device ids.
 */
import { autorun, runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import * as services from '../../native/services'
import { PROTOCOL, reported } from '../protocol/PROTOCOL'
import { connectWorld, world } from '../protocol/world'
import { reuse } from '../templates/creators'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { DeviceTemplate, Params, ServerItem } from '../templates/template'
import { un_support_template } from '../templates/unsupported'
import { forgetThing } from './forgetThing'
import type { GroupEntity } from './GroupEntity'
import { type Home, homeStore } from './HomeStore'
import { storeWorld } from './storeWorld'
import type { Thing } from './Thing'
import { thingEvents } from './thingEvents'
import { ThingsStore } from './ThingsStore'
import { thingWorld } from './thingWorld'
import { wholeHome } from './wholeHome'

class Lamp extends PROTOCOL {
  @reported accessor power = ''
  isOn(): boolean {
    return this.power === 'on'
  }
  override updateParams(params: Params): void {
    // Fails before the base class has seen any value, which lets a test load a record whose state
    // can't be applied as a whole.
    if (params['broken']) throw new Error('broken')
    super.updateParams(params)
  }
}
const unknown = un_support_template.default
/**
 * `parts` is spread last, so a type can replace anything that the template for unsupported devices
 * or the `Lamp` creator has set.
 */
const type = (uiid: number, parts: Partial<DeviceTemplate> = {}) => ({
  uiid,
  default: { ...unknown, protocolTemplate: { creator: reuse(Lamp) }, ...parts },
})
const types = {
  lamp: type(90_001, { device: { size: 1, wave: ['wifi'], mdnsSupport: true } }),
  hub: type(90_002, { device: { size: 1, wave: ['zigbee'], isZigbee: true } }),
}

/**
 * `uiid` is taken out because it belongs into `extra`; all other fields are spread last and
 * override the defaults, such as `apikey` or `online`. Each call builds a new record. That
 * matters, as the store keeps the records it is given and writes later changes into them.
 */
const device = (deviceid: string, { uiid = 90_001, params = {}, ...fields }: Params = {}): ServerItem => ({
  itemType: 1,
  itemData: { deviceid, name: deviceid, online: true, apikey: 'me', extra: { uiid }, params, ...fields },
})
/**
 * The record doesn't list its members: a device joins a group by naming its id in its own
 * `devGroups`.
 */
const group = (id: string, mainDeviceId: string, params = {}): ServerItem => ({
  itemType: 3,
  itemData: { id, name: id, mainDeviceId, params },
})
/** Lets the store take over a home's list, as if the cloud had sent it. */
function loadHome(...items: ServerItem[]): void {
  // Begins a new reading, which makes any reading that is still open count as outdated.
  // `onFinishPage` without an argument then finishes this newest one, and also schedules the
  // delayed save.
  ThingsStore.saveFirstPage(items)
  ThingsStore.onFinishPage()
}
const names = () => ThingsStore.thingsList.map(({ deviceid }) => deviceid)
/**
 * Reads the storage entry directly instead of asking the store, so it shows what was really
 * written under this key.
 */
const stored = () => DataStorageUtils.get<ServerItem[]>(StorageKeys.DEVICE_DATA_LIST)

/**
 * The apikey is the one that `device` gives its records by default, so these count as the user's
 * own. Signed out, both fields are the empty string.
 */
const signIn = (at: string) => runInAction(() => Object.assign(currentUserStore, { at, apikey: at && 'me' }))

/** What the store asks of other modules, as it is before a test replaces it. */
const alone = { things: { ...thingWorld }, store: { ...storeWorld }, protocol: { ...world } }
beforeEach(() => {
  DeviceTemplateRegistry.add('store test', [types.lamp, types.hub])
  // Stands in for the cloud's answer to a change of tags, with error 0 for success.
  vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  signIn('token')
})
afterEach(async () => {
  // Also forgets the recent reports. Otherwise a report about `a` from one test could be merged
  // into the record of `a` in the next. A save that is still waiting finds the list reset and
  // writes nothing.
  await ThingsStore.clear()
  signIn('')
  // Tests assign their own functions onto these shared objects, which `restoreAllMocks` doesn't
  // undo, so the originals are copied back.
  Object.assign(thingWorld, alone.things)
  Object.assign(storeWorld, alone.store)
  connectWorld(alone.protocol)
  vi.restoreAllMocks()
  vi.useRealTimers()
})

it('shows a home once all its pages are read, and never an older reading', () => {
  const seen: number[] = []
  // Runs once at once, with the empty list, and again after each change of the list. Two entries
  // at the end therefore mean a single publication.
  const stop = autorun(() => seen.push(ThingsStore.thingsList.length))
  const older = ThingsStore.beginLoad()
  const newest = ThingsStore.beginLoad()
  const page = (from: number, count: number) => Array.from({ length: count }, (_, i) => device(`d${from + i}`))
  ThingsStore.saveThings(page(0, 30), newest)
  // Each reading collects its pages in its own array, so these 30 records can't get among those of
  // the newest reading.
  ThingsStore.saveThings(page(500, 30), older)
  ThingsStore.saveThings(page(30, 30), newest)
  // Ignored, because `older` is no longer the newest reading.
  ThingsStore.onFinishPage(older)
  // The null entry is skipped, which leaves 30 + 30 + 5 = 65 things.
  ThingsStore.saveThings([...page(60, 5), null], newest)
  ThingsStore.onFinishPage(newest)
  stop()
  expect(seen).toEqual([0, 65])
  expect(names()).toEqual(page(0, 65).map(({ itemData }) => itemData['deviceid']))
})

it('shows the stored home at a start, unless the cloud was quicker or no user is signed in', async () => {
  await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, [device('old')])
  signIn('')
  // The stored list is read, but `init` returns before showing it, as no user is signed in.
  await ThingsStore.init(true)
  expect(names()).toEqual([])
  signIn('token')
  const init = ThingsStore.init(true)
  // Runs while `init` is still waiting for the storage. When `init` goes on, it finds a list on
  // screen and leaves it alone.
  loadHome(device('new'))
  await init
  expect(names()).toEqual(['new'])
  await ThingsStore.clear()
  // Has to be stored again, since `clear` has deleted the stored list too.
  await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, [device('old')])
  // A reading that has merely begun doesn't hold the stored list back: nothing is on screen and
  // the home isn't known as whole yet.
  ThingsStore.beginLoad()
  await ThingsStore.init(true)
  expect(names()).toEqual(['old'])
  await ThingsStore.clear()
  expect([names(), await stored()]).toEqual([[], null])
})

it('shows the whole stored home, but counts it as complete only once the cloud has answered', async () => {
  const describeCompleteness = () => [ThingsStore.isShownWhole, wholeHome()?.length]
  await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, [device('a'), device('b')])
  expect(describeCompleteness()).toEqual([false, undefined])
  await ThingsStore.init(true)
  // The list of the last start may be outdated, so it is good enough to show, while `wholeHome`
  // still gives undefined.
  expect([names(), describeCompleteness()]).toEqual([
    ['a', 'b'],
    [true, undefined],
  ])
  loadHome(device('a'), device('b'), device('added elsewhere'))
  expect(describeCompleteness()).toEqual([true, 3])
})

it('stores the list for the next start, with the commands that devices have accepted since', async () => {
  // Fakes just the two timer functions; promises and `Date` go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  loadHome(device('a'), device('b'))
  const [a] = ThingsStore.thingsList
  // Joins the save that `loadHome` has already scheduled, so the load and both changes are written
  // together.
  void ThingsStore.updateThingsToLocal(a!, { timeZone: 8 })
  a!.tags.setRate(2)
  // The store gathers changes for 500 ms before it writes, so 1000 ms is enough to get past that.
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  expect((await stored())?.map(({ itemData: { params, tags } }) => [params, tags])).toEqual([
    [{ timeZone: 8 }, { rate: 2 }],
    [{}, undefined],
  ])
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // An empty home has an array of its own, different from the one that stands for "nothing loaded
  // yet". That is why `[]` is stored here, whereas nothing is written after `clear`.
  loadHome() // of another home, still empty
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  expect(await stored()).toEqual([])
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  void ThingsStore.updateThingsToLocal(a!, { timeZone: 9 })
  // Not awaited yet: its first part has already reset the list when the waiting save wakes up.
  // Without that reset the save would bring back the list of the user who has left.
  const left = ThingsStore.clear()
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  await left
  expect(await stored()).toBeNull()
})

it('keeps the state object, the connections and the timers of a device that is loaded again', () => {
  loadHome(device('a', { params: { power: 'on', color: 'red' } }))
  const [old] = ThingsStore.thingsList
  const seen: string[] = []
  const stop = autorun(() => seen.push(`${old!.protocol.getReported('power')} ${old!.protocol.params['color']}`))
  const { protocol, timerData } = old!
  // Set on the object alone, not in any record, so the next object can only have it from its
  // predecessor.
  old!.mdns = true
  loadHome(device('a', { name: 'New name', params: { power: 'off', color: 'blue' } }))
  // The new name calls for a new object, which takes over the state object from the old one. An
  // observer that holds on to the old object thus still sees the change to green below.
  const [next] = ThingsStore.thingsList
  expect(next).not.toBe(old)
  expect([next!.protocol, next!.timerData, next!.mdns, next!.name]).toEqual([protocol, timerData, true, 'New name'])
  next!.updateParams({ color: 'green' })
  stop()
  // Only the first and the last entry count; how often the observer runs in between is left open.
  expect([seen[0], seen.at(-1)]).toEqual(['on red', 'off green'])
  expect(next!.params['color']).toBe('green')
})

it('keeps known values that a new record lacks', () => {
  const parts = { params: { power: 'on' }, tags: { rate: 1 }, userSetting: { notice: 'on' } }
  const read = () => {
    const [{ uiid, params, rawTags, userSetting, protocol }] = ThingsStore.thingsList as [Thing]
    // Copies `params` and the tags, so that `before` can't change along with the device.
    return { uiid, params: { ...params }, tags: { ...rawTags }, userSetting, power: protocol.getReported('power') }
  }
  loadHome(device('a', parts))
  const before = read()
  // Leaves out one part of the record at a time. Without `extra`, for instance, the record has no
  // `uiid`, and the known one has to stay.
  for (const part of ['extra', 'params', 'tags', 'userSetting']) {
    const { itemData, ...item } = device('a', parts)
    loadHome({ ...item, itemData: Object.fromEntries(Object.entries(itemData).filter(([key]) => key !== part)) })
    expect([part, read()]).toEqual([part, before])
  }
})

it('keeps changes that were reported while the list was being read', () => {
  loadHome(device('a', { params: { power: 'off' } }), device('b', { params: { power: 'off' } }))
  // Remembers the newest report at this moment. Whatever is reported later wins over the records
  // of this reading.
  const reading = ThingsStore.beginLoad()
  ThingsStore.saveThings([device('a', { params: { power: 'off' } }), device('b', { params: { power: 'on' } })], reading)
  // The pages are only collected so far, so this still reaches the device on screen. For `a` the
  // report beats the cloud's `off`; for `b`, without a report, the cloud's `on` counts.
  ThingsStore.thingsList[0]!.updateParams({ power: 'on', online: false })
  ThingsStore.onFinishPage(reading)
  const state = () => ThingsStore.thingsList.map(({ protocol, online }) => [protocol.getReported('power'), online])
  expect(state()).toEqual([
    ['on', false],
    ['on', true],
  ])
  // This reading begins after the report, so its record is the newer one and both values follow
  // the cloud again.
  loadHome(device('a', { params: { power: 'off' } }))
  expect(state()).toEqual([['off', true]])
})

it('shows a device with an unreadable state, and all the others', () => {
  // The item of type 9 is neither a device nor a group and is left out, without stopping the ones
  // after it.
  loadHome(device('a', { params: { broken: true, power: 'on' } }), { itemType: 9, itemData: {} }, device('b'))
  expect(names()).toEqual(['a', 'b'])
  const [{ protocol, params }] = ThingsStore.thingsList as [Thing]
  // Only the value that can't be applied is missing: the device keeps its own protocol class and
  // its other values.
  expect([protocol.constructor, protocol.getReported('power'), params]).toEqual([Lamp, 'on', { power: 'on' }])
})

it('keeps the state of a device that is connected locally while the cloud says that it is offline', () => {
  const reload = (online: boolean) => loadHome(device('a', { online, params: { power: 'off', speed: 1 } }))
  reload(false)
  const state = () =>
    ThingsStore.thingsList.map(({ protocol, params }) => [protocol.getReported('power'), params['speed']])[0]
  // Marks the device as reachable at home. From now on a record that says offline doesn't replace
  // its values.
  ThingsStore.onMdnsServiceEvent('update', { id: 'a', seq: 5, params: { power: 'on', speed: 2 } }, 'a')
  reload(false)
  expect(state()).toEqual(['on', 2])
  ThingsStore.thingsList[0]!.updateParams({ power: 'half' })
  reload(false)
  expect(state()).toEqual(['half', 2])
  // Once the cloud sees the device online, its record counts again, even though the device is
  // still connected locally.
  reload(true)
  expect(state()).toEqual(['off', 1])
  // The device is looked up by the service name, not by the `id` inside the record, so this
  // changes nothing.
  ThingsStore.onMdnsServiceEvent('update', { id: 'a', seq: 9, params: { power: 'on' } }, 'other')
  expect(state()).toEqual(['off', 1])
})

it('shows a group with the state of its devices, and with the cloud’s record only if it has none', () => {
  const devGroups = [{ groupId: 'g' }]
  const [lit, dark] = [{ power: 'on' }, { power: 'off' }]
  const reload = () =>
    loadHome(
      group('g', 'a', lit),
      group('alone', 'gone', lit),
      device('a', { devGroups, params: { ...dark, speed: 1 } }),
      device('b', { devGroups, params: dark }),
    )
  reload()
  const find = (id: string) => ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id) as GroupEntity
  const { protocol } = find('g')
  const seen: string[] = []
  const stop = autorun(() =>
    seen.push(`${protocol.getReported('power')} ${find('g').params['speed']} ${find('g').online}`),
  )
  // The group's own record names no type; it takes over that of its main device `a`.
  expect([find('g').uiid, protocol.thing, protocol instanceof Lamp]).toEqual([90_001, find('g'), true])
  find('b').updateParams(lit)
  find('g').updateParams(dark) // ignored, as the members report what they have accepted
  reload()
  // Has to be the same object, as the observer above holds on to it across the reload.
  expect(find('g').protocol).toBe(protocol)
  find('a').updateParams({ ...lit, online: false })
  find('b').updateParams({ online: false })
  stop()
  // In order: the values of `a`; those of `b`, which alone is on and has no speed; those of `a`
  // after the reload; those of `b`, the only one online; and with both offline those of `a` again.
  // The group counts as online as long as one member is.
  expect(seen).toEqual(['off 1 true', 'on undefined true', 'off 1 true', 'off undefined true', 'on 1 false'])
  // Its main device isn't in the home and no device names it, so it has neither a type nor a state
  // to take over.
  expect([find('alone').template, find('alone').params]).toEqual([unknown, lit])
  expect(find('alone').protocol).toBeInstanceOf(PROTOCOL) // pages look at it
})

it('sends online devices the values they lack, and the cloud the time zone of all', () => {
  const [handle, updateInCloud] = [vi.fn(async () => ({ error: 1 })), vi.fn(async () => ({ error: 1 }))]
  const supports = (feature: string) => feature === 'TIME_ZONE' || feature === 'TZINFO'
  connectWorld({ handle, updateInCloud, supports, getCurrentTimeZoneData: () => ({ tzName: 'x' }) })
  const knowing = { timeZone: 8, tzInfo: { tzName: 'x' } }
  loadHome(device('on'), device('off', { online: false }), device('knows', { params: knowing }), group('g', 'on'))
  const told = (calls: unknown[][]) => calls.map(([thing]) => (thing as { deviceid: string }).deviceid)
  // `knows` lacks nothing and the group is no device, so neither is told. `off` can't receive a
  // command, but its record in the cloud can still be completed.
  expect([told(handle.mock.calls), told(updateInCloud.mock.calls)]).toEqual([['on'], ['on', 'off']])
})

it('sends the user’s own devices the new time zone once, after the clocks at home have changed', async () => {
  const handle = vi.fn(async (_thing: Thing, _params: Params) => ({ error: 0 }))
  connectWorld({ handle, supports: (feature) => feature === 'TIME_ZONE' })
  vi.spyOn(homeStore, 'currentHome', 'get').mockReturnValue({ id: 'home' } as Home)
  const zone = vi.spyOn(services, 'getTimeZone')
  const others = { params: { timeZone: 0 } }
  loadHome(
    device('own', others),
    device('borrowed', { ...others, apikey: 'other' }),
    device('off', { ...others, online: false }),
  )
  const told = (offset: number, id = 'Europe/Berlin') => {
    zone.mockReturnValue({ id, offset })
    // Drops the calls of the load and of earlier rounds, so each result holds just what this one
    // clock reading has caused.
    handle.mockClear()
    // An update without values is enough: any sign of a device in the home network makes the store
    // compare the phone's clock with the remembered one.
    ThingsStore.onMdnsServiceEvent('update', {}, 'own')
    return handle.mock.calls.map(([{ deviceid }, params]) => [deviceid, params])
  }
  // The first reading is only remembered. The change from 1 to 2 is sent once, and neither to the
  // borrowed device nor to the one that is offline.
  expect([told(1), told(1), told(2), told(2)]).toEqual([[], [], [['own', { timeZone: 2 }]], []])
  expect([told(9, 'Asia/Tokyo'), told(2)]).toEqual([[], []]) // the phone came home with the clock of a journey
})

it('looks for devices on the local network as long as one may be controlled there', () => {
  const search = vi.fn()
  storeWorld.startMdns = () => search(true)
  storeWorld.stopMdns = () => search(false)
  storeWorld.isSupportLocalCtl = ({ name }) => name !== 'too old'
  loadHome(device('a', { name: 'too old' }), device('b', { uiid: 90_002 }))
  loadHome(device('a'))
  // In the first home `a` is refused by name and the type of `b` has no local control, so the
  // search is stopped. The second home has an `a` that qualifies.
  expect(search.mock.calls).toEqual([[false], [true]])
})

it('remembers on which devices the buttons for all channels are hidden', async () => {
  await DataStorageUtils.save(`${StorageKeys.HIDE_ALL_ON_OFF_SWITCH}b`, 1)
  loadHome(device('a'), device('b'))
  // The store reads these settings after it has shown the list and doesn't wait for them, so the
  // test has to.
  await vi.waitFor(() => expect(ThingsStore.thingsList.map(({ hideAllOnOff }) => hideAllOnOff)).toEqual([false, true]))
  // `clear` doesn't delete this entry, and other tests load a device `b` too.
  await DataStorageUtils.delete(`${StorageKeys.HIDE_ALL_ON_OFF_SWITCH}b`)
})

it('lists a new device first, and keeps the position of a known one', () => {
  loadHome(device('a'), device('b'))
  // `c` is unknown and goes to the front, `b` is replaced where it stands, and the group is
  // skipped because only devices are taken in.
  ThingsStore.saveThingList([device('b', { name: 'again' }), device('c'), group('g', 'a')])
  expect(ThingsStore.thingsList.map(({ name }) => name)).toEqual(['c', 'a', 'again'])
})

it('removes a hub together with its devices, and the groups of which these are the main device', () => {
  const subDevices = [{ deviceid: 'sub' }, { deviceid: 'elsewhere' }]
  loadHome(
    device('hub', { uiid: 90_002, params: { subDevices: [...subDevices, { deviceid: 'lamp' }] } }),
    device('sub', { params: { parentid: 'hub' } }),
    group('g', 'sub'),
    device('lamp'), // its own record names no hub
  )
  const forgotten: string[] = []
  const stop = thingEvents.thingDeleted.listen(({ deviceid }) => {
    forgotten.push(deviceid)
    throw new Error('a listener that fails keeps nothing in the list')
  })
  forgetThing(ThingsStore.findDeviceEntityById('hub')!)
  stop()
  // The hub's list alone doesn't decide: `lamp` is named there but stays, as its own record has no
  // `parentid`. The group `g` goes with its main device `sub`, without an event of its own.
  expect([names(), forgotten]).toEqual([['lamp'], ['hub', 'sub']])
})

it('offers only the user’s own devices for sharing, and those of a hub only if it supports that', () => {
  storeWorld.isGateWaySupportSubDeviceShare = ({ name }) => name === 'allowed'
  const zigbee = { uiid: 90_002 }
  loadHome(
    device('mine'),
    device('lent', { sharedBy: { apikey: 'you' } }),
    device('yours', { apikey: 'you' }),
    device('x', { ...zigbee, name: 'allowed' }),
    device('y', zigbee),
  )
  // `lent` carries the user's apikey but is shared by someone else, and `y` is a zigbee device
  // whose name isn't allowed.
  expect(ThingsStore.filterShareableDeviceEntity().map(({ deviceid }) => deviceid)).toEqual(['mine', 'x'])
})

it('a list that was requested before a change doesn’t undo it, even if the change was made on an older object', () => {
  loadHome(device('strip', { tags: { rate: 1 } }))
  const [before] = ThingsStore.thingsList
  // Begun before the two changes, so the store merges them into the record when it shows this
  // reading, although the record still has the old values.
  const reading = ThingsStore.beginLoad()
  before!.tags.setRate(2)
  before!.updateUserSettings({ notices: 1 })
  const told = { tags: { rate: 1 }, userSetting: { notices: 0 }, params: { power: 'on' } }
  ThingsStore.saveThings([device('strip', told)], reading)
  ThingsStore.onFinishPage(reading)
  const [now] = ThingsStore.thingsList
  // The new `power` value leads to a new object. That it differs from `before` is what gives the
  // last step its meaning.
  expect([now === before, now!.tags.rate, now!.userSetting]).toEqual([false, 2, { notices: 1 }])
  // The store looks the device up by its id and passes the change on to the object that is now in
  // the list.
  before!.tags.setRate(3) // its answer came only now
  expect(now!.tags.rate).toBe(3)
})

it('redraws nothing if a new list has no changes, and corrects what only this phone had changed', () => {
  // Builds a new record on each call, so whether something has changed must be decided by value:
  // `zones` is a different array with the same content.
  const lamp = () =>
    device('lamp', { params: { power: 'off', zones: [1] }, tags: { rate: 1 }, family: { roomid: 'a' } })
  loadHome(lamp(), device('other'))
  const [before] = ThingsStore.thingsList
  let drawn = 0
  // Reads the fields that a page would show, so `drawn` counts how often such a page would be
  // redrawn.
  const stop = autorun(() => {
    const { name, online, family, tags, params, protocol } = before!
    drawn++
    return [name, online, family.roomid, tags.rate, params['zones'], (protocol as Lamp).power]
  })
  loadHome(lamp(), device('other', { name: 'new' }))
  expect([drawn, ThingsStore.thingsList[0] === before, ThingsStore.thingsList[1]!.name]).toEqual([1, true, 'new'])
  // Sets the state directly, not as a report, so nothing speaks against the cloud's record when
  // the list is read again.
  runInAction(() => Object.assign(before!.protocol, { power: 'on' }))
  runInAction(() => (before!.online = false))
  loadHome(lamp())
  // The record equals the previous one, yet the object differs from it. It is put right in place,
  // without being replaced.
  expect([before!.online, (before!.protocol as Lamp).power, ThingsStore.thingsList[0] === before]).toEqual([
    true,
    'off',
    true,
  ])
  stop()
})

it('stores the keys of devices in the protected storage only, and has them at the next start', async () => {
  // Each value that must not be readable is the same word, so one search through the stored text
  // covers them all.
  const partnerDevice = { ezVedioSerial: 'CAM-1', p2pPasswd: 'secret', partnerInfo: { ezToken: 'secret' } }
  const params = { partnerDevice, rtspUserName: 'secret', rtspPassword: 'secret', ip: '192.168.1.9' }
  await ThingsStore.saveThingsToLocal([device('lamp', { devicekey: 'secret', params })])
  expect(JSON.stringify(await stored())).not.toContain('secret')
  await ThingsStore.init(true)
  expect(ThingsStore.thingsList[0]!.devicekey).toBe('secret')
  expect(ThingsStore.thingsList[0]!.params).toMatchObject(params)
  await ThingsStore.clear()
  expect(await ThingsStore._getThingsFromLocal()).toBeNull()
})

it('brings records of other clients into the shape that pages rely on', () => {
  const odd = { a: 1 }
  // Objects stand where text or lists are expected, and a list holds null. The store goes through
  // `devGroups` to link groups, where a null entry would make it fail.
  loadHome(
    device('odd', {
      name: odd,
      tags: [odd],
      family: odd,
      devGroups: [null],
      denyFeatures: odd,
      params: [],
      brandName: 7,
    }),
    { itemType: 3, itemData: { id: 'g', mainDeviceId: 'odd', family: { roomid: 7 } } },
  )
  const [thing, group] = ThingsStore.thingsList
  expect([group!.name, group!.family.roomid]).toEqual(['Unnamed device', '7'])
  // A number becomes text, while an object as a name gives way to the default name. Lists without
  // a usable entry end up empty.
  expect([thing!.name, thing!.brandName, thing!.denyFeatures, thing!.devGroups]).toEqual([
    'Unnamed device',
    '7',
    [],
    [],
  ])
})
