import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { phone } from '../../../native/phone'
import { FoundDevices, roads } from './FoundDevices'
import { type FoundDevice, type FoundStatus, type FoundType, PairProgress } from './PairProgress'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
const wifi = { pairType: 18, ssid: 'Home', bssid: '', password: 'sunflower' }
const { apiLevel, os } = phone

/** Keeps a list like the real ones, and begins with a device in the middle of whatever is going on. */
class Search extends PairProgress {
  list: FoundDevice[] = []
  pair = vi.fn((device: FoundDevice) => this.tell({ ...device, status: 'pending' }))
  clearTask = vi.fn()
  startProgress(): void {}
  update({ deviceid }: FoundDevice, fields: Partial<FoundDevice>): void {
    this.list = this.list.map((one) => (one.deviceid === deviceid ? { ...one, ...fields } : one))
  }
  tell(...news: FoundDevice[]): void {
    for (const next of news)
      if (this.list.some(({ deviceid }) => deviceid === next.deviceid)) this.update(next, next)
      else this.list.push(next)
    this.deviceFoundedOrAddedListener?.(this.list)
  }
}
let searches: Record<FoundType, Search>
const device = (type: FoundType, deviceid: string, status: FoundStatus): FoundDevice => ({
  type,
  deviceid,
  status,
  ...(type === 'ap' && { deviceSSID: `VELMO-${deviceid}` }),
})
const read = ({ devices }: FoundDevices) => devices.map(({ type, deviceid, status }) => `${type} ${deviceid} ${status}`)
const find = ({ devices }: FoundDevices, id: string) => devices.find(({ deviceid }) => deviceid === id)!
const begun = () => searches.ap.pair.mock.calls.map(([{ deviceid }]) => deviceid)

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(phone, { os: 'android', apiLevel: 28 })
  searches = { esp: new Search(), ble: new Search(), ap: new Search() }
  vi.spyOn(roads.esp, 'create').mockImplementation(() => searches.esp)
  vi.spyOn(roads.ble, 'create').mockImplementation(() => searches.ble)
  vi.spyOn(roads.ap, 'create').mockImplementation(() => searches.ap)
})
afterEach(() => {
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
  Object.assign(phone, { os, apiLevel })
})

test('one row for each device, which never goes back to waiting', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.tell(device('ap', 'a', 'init'), device('ap', 'b', 'init'))
  searches.esp.tell(device('esp', 'a', 'pending'))
  searches.ap.tell(device('ap', 'c', 'init'))
  expect(read(found)).toEqual(['ap a pending', 'ap b init', 'ap c init'])
  searches.esp.tell(device('esp', 'a', 'reject'))
  searches.ap.tell()
  searches.esp.tell({ ...device('esp', 'a', 'reject'), productFullName: 'Plug' })
  expect(read(found)[0]).toBe('esp a reject')
  expect(find(found, 'a').productFullName).toBe('Plug')
  found.press(find(found, 'a'))
  searches.esp.tell(device('esp', 'a', 'reslove'))
  searches.ap.tell()
  expect(read(found)[0]).toBe('esp a reslove')
  found.stop()
  expect(searches.esp.clearTask).toHaveBeenCalledOnce()
})

test('one hotspot after the other; a second press adds nothing twice, and who has come over another road is skipped', () => {
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.tell(...['a', 'b', 'c', 'd'].map((id) => device('ap', id, 'init')))
  for (const id of ['a', 'a', 'b', 'c', 'd']) found.press(find(found, id))
  expect(begun()).toEqual(['a'])
  searches.ap.tell(device('ap', 'a', 'reject'))
  expect(begun()).toEqual(['a', 'b'])
  searches.esp.tell(device('esp', 'c', 'reslove'))
  searches.ap.tell(device('ap', 'b', 'reslove'))
  expect(begun()).toEqual(['a', 'b', 'd'])
  found.press(find(found, 'a'))
  searches.ap.tell(device('ap', 'd', 'reslove'))
  expect(begun()).toEqual(['a', 'b', 'd', 'a'])
  found.stop()
})

test('all together: what has begun goes on, the others follow, and so does what comes later', () => {
  const first = new FoundDevices('Test ', wifi)
  first.start()
  searches.ap.tell(device('ap', 'a', 'init'), device('ap', 'b', 'init'))
  first.press(find(first, 'a'))
  const all = new FoundDevices('Test ', wifi, true)
  all.takeOver(first.handOver())
  first.stop()
  expect(searches.ap.clearTask).not.toHaveBeenCalled()
  expect(read(all)).toEqual(['ap a pending', 'ap b pending'])
  searches.ap.tell(device('ap', 'c', 'init'))
  searches.esp.tell(device('esp', 'x', 'pending'))
  expect(begun()).toEqual(['a'])
  searches.ap.tell(device('ap', 'a', 'reslove'))
  searches.ap.tell(device('ap', 'b', 'reject'))
  expect(begun()).toEqual(['a', 'b', 'c'])
  expect(read(all)).toEqual(['ap a reslove', 'ap b reject', 'ap c pending', 'esp x pending'])
  all.stop()
  expect(searches.ap.clearTask).toHaveBeenCalledOnce()
})

test('who is in the home but silent outlives other lists and searches, and can be tried again in the next one', () => {
  const silent = { ...device('esp', 'x', 'reject'), ip: '192.168.1.2', isRegistered: true }
  const all = new FoundDevices('Test ', wifi, true)
  all.takeOver({ devices: [silent, device('esp', 'y', 'reject')], searches: {}, queues: {} })
  const list = new FoundDevices('Test ', wifi)
  list.keep(all.getAdded())
  list.start()
  expect(read(list)).toEqual(['esp x reject'])
  list.press(find(list, 'x'))
  expect(searches.esp.pair).toHaveBeenCalledOnce()
  expect(list.getAdded()).toMatchObject([{ deviceid: 'x', status: 'reject' }]) // who leaves now finds it on the last page
  list.stop()
  list.press(find(list, 'x')) // nobody is left to add it
  expect(read(list)).toEqual(['esp x pending'])
})

test('where the user joins hotspots by hand, only the others are added together', () => {
  phone.apiLevel = 34
  const found = new FoundDevices('Test ', wifi)
  found.start()
  searches.ap.tell(device('ap', 'a', 'init'))
  searches.esp.tell(device('esp', 'x', 'pending'))
  const handed = found.handOver()
  expect(handed).toMatchObject({ devices: [{ deviceid: 'x' }], queues: {}, byHand: { devices: [{ deviceid: 'a' }] } })
  expect(handed.searches.ap).toBeUndefined()
  expect(searches.ap.clearTask).toHaveBeenCalledOnce()

  const list = new FoundDevices('Test ', wifi)
  for (const name of ['Plug', 'Lamp']) list.take({ deviceid: 'a', name })
  expect(list.hasJoinedWifi).toBe(false) // it was told the password, and may not have got in with it
  list.keep([device('esp', 'x', 'reslove')])
  list.take({ deviceid: 'x', name: 'Fan' })
  expect(list.hasJoinedWifi).toBe(true)
})
