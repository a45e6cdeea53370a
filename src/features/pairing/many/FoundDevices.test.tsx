/*
 * Drives FoundDevices with three fake searches and checks the listed rows and the order in which
 * hotspots are begun. A test starts the searches, lets the fakes report records as a real search
 * would, and compares rows written as "type id status". As the fakes never finish a device by
 * themselves, it stays pending until the test reports its end. The hooks give each test fresh
 * fakes, a fake clock and known phone settings, and a search that was started has to be stopped
 * before its test ends.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { phone } from '../../../native/phone'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { products } from '../products'
import { FoundDevices, isByHand, searchKinds } from './FoundDevices'
import { type FoundDevice, type FoundStatus, type FoundType, PairProgress } from './PairProgress'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
const ask = vi.spyOn(products, 'ask').mockResolvedValue()
const wifi = { pairType: 18, ssid: 'Home', bssid: '', password: 'sunflower' }
/**
 * Read before a hook changes the phone, so that afterEach can put the real values back.
 */
const { apiLevel, os } = phone

/** A search that finds what the test reports. */
class Search extends PairProgress {
  /**
   * Does nothing, so a device that was begun blocks its queue until the test reports 'reslove' or
   * 'reject' for it.
   */
  pair = vi.fn()
  clearTask = vi.fn()
  startProgress(): void {}
  report = (...news: FoundDevice[]): void => news.forEach((one) => this.handleFindedDevice(one))
}
let searches: Record<FoundType, Search>
/**
 * A hotspot also gets a network name made from its id, 'a' giving 'VELMO-a', so two reports of it
 * match by either.
 */
const createFound = (type: FoundType, deviceid: string, status: FoundStatus): FoundDevice => ({
  type,
  deviceid,
  status,
  ...(type === 'ap' && { deviceSSID: `VELMO-${deviceid}` }),
})
const describeRows = ({ devices }: FoundDevices) =>
  devices.map(({ type, deviceid, status }) => `${type} ${deviceid} ${status}`)
/**
 * Looks the record up anew each time, because a change replaces the record instead of editing it.
 */
const find = ({ devices }: FoundDevices, id: string) => devices.find(({ deviceid }) => deviceid === id)!
const getBegunHotspots = () => searches.ap.pair.mock.calls.map(([{ deviceid }]) => deviceid)

beforeEach(() => {
  vi.useFakeTimers()
  // At this level the phone joins hotspots without the user, so they can be queued. The test about
  // joining by hand raises it to 34.
  Object.assign(phone, { os: 'android', apiLevel: 28 })
  searches = { esp: new Search(), ble: new Search(), ap: new Search() }
  vi.spyOn(searchKinds.ble, 'isAvailable').mockReturnValue(true)
  // The fake is looked up when a search is created, so a second start() within a test gets the
  // same one and its call counts go on.
  vi.spyOn(searchKinds.esp, 'create').mockImplementation(() => searches.esp)
  vi.spyOn(searchKinds.ble, 'create').mockImplementation(() => searches.ble)
  vi.spyOn(searchKinds.ap, 'create').mockImplementation(() => searches.ap)
})
afterEach(() => {
  // start() sets a timer for the late notice and stop() clears it, so a test that leaves its
  // search running fails here. The count has to come before the real timers return.
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
  Object.assign(phone, { os, apiLevel })
})

test('a device found in several ways is listed once, and stays listed as added', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.report(createFound('ap', 'a', 'init'), createFound('ap', 'b', 'init'))
  searches.esp.report(createFound('esp', 'a', 'pending'))
  // The repeated 'a' changes nothing, as its record is pending and only 'init' or 'reject' lets a
  // new way in. Only 'c' is added.
  searches.ap.report(createFound('ap', 'a', 'init'), createFound('ap', 'c', 'init'))
  expect(describeRows(found)).toEqual(['esp a pending', 'ap b init', 'ap c init'])
  searches.esp.report(createFound('esp', 'a', 'reject'))
  searches.ap.report(createFound('ap', 'a', 'init')) // it was reset, and opens its own network now
  // The way is taken over without its status: the row turns from 'esp' to 'ap' but stays 'reject'
  // until it is pressed.
  expect(describeRows(found)[0]).toBe('ap a reject')
  found.press(find(found, 'a'))
  expect([describeRows(found)[0], getBegunHotspots()]).toEqual(['ap a pending', ['a']])
  searches.esp.report(createFound('esp', 'a', 'reslove'))
  // The hotspot try that was still running fails after the other way has worked. A record with
  // 'reslove' ignores a later 'reject'.
  searches.ap.report(createFound('ap', 'a', 'reject'))
  expect(describeRows(found)[0]).toBe('esp a reslove')
  found.stop()
  expect(searches.esp.clearTask).toHaveBeenCalledOnce()
})

test('pressed hotspots are joined one after the other, each once; one whose device was already added is skipped', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.report(...['a', 'b', 'c', 'd'].map((id) => createFound('ap', id, 'init')))
  const { devices } = found
  // These records grow stale during the loop, but press() looks up the current one. The second 'a'
  // is found pending and ignored, which leaves the queue a, b, c, d.
  for (const id of ['a', 'a', 'b', 'c', 'd']) found.press(devices.find(({ deviceid }) => deviceid === id)!)
  expect(getBegunHotspots()).toEqual(['a'])
  searches.ap.report(createFound('ap', 'a', 'reject'))
  expect(getBegunHotspots()).toEqual(['a', 'b'])
  // 'c' is still waiting when another search adds it. When 'b' ends, the rest of the queue is
  // filtered from c, d to d.
  searches.esp.report(createFound('esp', 'c', 'reslove'))
  searches.ap.report(createFound('ap', 'b', 'reslove'))
  expect(getBegunHotspots()).toEqual(['a', 'b', 'd'])
  // The failed 'a' may be pressed again, but goes behind 'd', which is being added now.
  found.press(find(found, 'a'))
  searches.ap.report(createFound('ap', 'd', 'reslove'))
  expect(getBegunHotspots()).toEqual(['a', 'b', 'd', 'a'])
  found.stop()
})

test('“Add all” adds all devices that were found, and those found later', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.report(createFound('ap', 'a', 'init'), createFound('ap', 'b', 'init'), {
    ...createFound('ap', 'old', 'init'),
    isAtHome: true,
  })
  found.press(find(found, 'a'))
  searches.ble.report({ ...createFound('ble', 'half', 'reject'), isRegistered: true, isAtHome: true }) // has no Wi-Fi yet
  found.addAll()
  // 'old' is at home without being registered just now, so it is left out. 'half' is at home too,
  // but its isRegistered flag gets it another try.
  expect(describeRows(found)).toEqual(['ap a pending', 'ap b pending', 'ap old init', 'ble half pending'])
  searches.ble.report(createFound('ble', 'half', 'reslove'))
  // With addsAll set, a new hotspot is queued as soon as it is listed, here behind 'a' and 'b'.
  searches.ap.report(createFound('ap', 'c', 'init'))
  searches.esp.report(createFound('esp', 'x', 'pending'))
  expect(getBegunHotspots()).toEqual(['a'])
  searches.ap.report(createFound('ap', 'a', 'reslove'))
  searches.ap.report(createFound('ap', 'b', 'reject'))
  expect(getBegunHotspots()).toEqual(['a', 'b', 'c'])
  const rows = ['ap a reslove', 'ap b reject', 'ap old init', 'ble half reslove', 'ap c pending', 'esp x pending']
  expect(describeRows(found)).toEqual(rows)
  found.stop()
  expect(searches.ap.clearTask).toHaveBeenCalledOnce()
})

test('a new search keeps the devices that were added, and those that failed with their reasons', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.esp.report({ ...createFound('esp', 'x', 'reject'), failure: 'wifi' }, createFound('esp', 'y', 'pending'))
  searches.esp.report({ ...createFound('esp', 'z', 'pending'), isRegistered: true })
  searches.ap.report(createFound('ap', 'a', 'init'))
  found.start()
  // 'y' was pending and 'a' only found, so both are dropped. 'z' was pending too, but is
  // registered: it stays, and as its try was cut off it turns to 'reject'.
  expect(describeRows(found)).toEqual(['esp x reject', 'esp z reject'])
  searches.ap.report(createFound('ap', 'x', 'init'))
  expect(find(found, 'x')).toMatchObject({ status: 'reject', failure: 'wifi' })
  found.press(find(found, 'z'))
  // This kind of search has no queue, so pair() is called at once.
  expect(searches.esp.pair).toHaveBeenCalledOnce()
  const inHome = vi.spyOn(ThingsStore, 'findDeviceEntityById')
  inHome.mockImplementation((id) => (id === 'z' ? ({ name: 'Kettle' } as never) : undefined)) // the user has named it
  // The record itself is pending again since the press. getAdded() returns it as 'reject', because
  // pages that get the list can't wait for the outcome.
  expect(found.getAdded()).toMatchObject([{ deviceid: 'z', status: 'reject', name: 'Kettle' }]) // whatever comes now
  inHome.mockRestore()
  found.stop()
  found.press(find(found, 'x')) // no search is left to add it
  expect(describeRows(found)[0]).toBe('ap x reject')
})

test('a camera in the account keeps its id there, which its network doesn’t have, when the next try fails', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  const camera = { type: 'ap', deviceid: 'AIOT7', deviceSSID: 'HAP-AIOT7' } as const
  searches.ap.report({ ...camera, status: 'init' })
  found.press(camera)
  // The id differs from the listed one, so only the network's name ties this report to the record
  // and to the head of the queue.
  searches.ap.report({ ...camera, status: 'reject', deviceid: '10', isRegistered: true })
  found.press(camera)
  // This report carries the id 'AIOT7' and no isRegistered. The record is still registered from
  // the try before, so it keeps '10'.
  searches.ap.report({ ...camera, status: 'reject' })
  expect(found.getAdded()).toMatchObject([{ deviceid: '10' }])
  searches.ap.report({ ...camera, status: 'reslove', deviceid: '11' }) // the cloud has the last word
  expect(found.getAdded()).toMatchObject([{ deviceid: '11' }])
  found.stop()
})

test('where the user joins hotspots by hand, only the others are added together', () => {
  phone.apiLevel = 34
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.report(createFound('ap', 'a', 'init'))
  searches.ble.report(createFound('ble', 'x', 'init'))
  found.addAll()
  expect(describeRows(found)).toEqual(['ap a init', 'ble x pending'])
  expect(found.devices.map(isByHand)).toEqual([true, false])
  searches.ble.report(createFound('ble', 'x', 'reject'))
  searches.ap.report(createFound('ap', 'x', 'init')) // the failed one can be reached by hand now
  expect(found.devices.map(isByHand)).toEqual([true, true])
  found.stop()

  const list = new FoundDevices('Test ', wifi)
  // The first call creates the record and marks it provesNoWifi. The second finds it already
  // added, and the mark is carried over with the other fields.
  for (const name of ['Plug', 'Lamp']) list.addOrUpdate({ deviceid: 'a', name })
  expect(list.hasJoinedWifi).toBe(false) // it was told the password, and may not have got in with it
  // This one was added by a search and has no such mark. Naming it later doesn't set one, so it
  // counts as proof of the password.
  list.addEarlier([createFound('esp', 'x', 'reslove')])
  list.addOrUpdate({ deviceid: 'x', name: 'Fan' })
  expect(list.hasJoinedWifi).toBe(true)
})

test('a hotspot isn’t listed if the cloud doesn’t know its device', () => {
  const refused = vi.spyOn(products, 'isRefused').mockImplementation((id = '') => id.startsWith('unknown'))
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.report(createFound('ap', 'unknown1', 'init'))
  searches.ble.report(createFound('ble', 'unknown2', 'init'))
  // The refusal hides only hotspots that are still 'init'. The Bluetooth device stays listed
  // although its id is refused too.
  expect(describeRows(found)).toEqual(['ble unknown2 init'])
  found.addAll()
  searches.ap.report(createFound('ap', 'unknown3', 'init'))
  expect([describeRows(found), getBegunHotspots()]).toEqual([['ble unknown2 pending'], []])
  // Forgets the questions about the earlier devices, so that the check below sees only what the
  // camera causes.
  ask.mockClear()
  searches.ap.report({ ...createFound('ap', 'ORNX-1', 'init'), deviceSSID: 'HAP-ORNX-1' })
  expect([getBegunHotspots(), ask.mock.calls]).toEqual([['ORNX-1'], []])
  found.stop()
  refused.mockRestore()
})
