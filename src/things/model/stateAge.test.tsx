/*
 * Checks when a device's shown state counts as current, and which text stands in for it otherwise.
 * `followSilence` runs before a test builds its home, so that its reaction sees devices go offline
 * and notes since when. The tests then change the connection, the devices' fields or `freshness`,
 * and read `getStateAge` and `describeSilence`. The noted times are shared by the whole module, so
 * they are cleared after each test.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { ConnectionMonitor, type ConnectionState } from '../../connectivity/socket/ConnectionMonitor'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { learnTime } from '../../core/util/now'
import type { Params } from '../templates/template'
import { aHome } from '../kits/aHome'
import { un_support_template } from '../templates/unsupported'
import { DeviceHelper } from './DeviceHelper'
import { freshness } from './freshness'
import { describeSilence, followSilence, forgetSilence, getStateAge } from './stateAge'
import { ThingsStore } from './ThingsStore'

const types = [{ uiid: 93_001, default: un_support_template.default }]
/**
 * Its hub is `device 1`, so a test has to list the hub second.
 */
const sensor = { uiid: 93_001, params: { parentid: 'device 1' } }
const hub = { uiid: 93_001 }

const setConnection = (state: ConnectionState) => runInAction(() => (ConnectionMonitor.connection = state))
const find = (id: string) => ThingsStore.findDeviceEntityById(id)!
const set = (id: string, fields: Params) => runInAction(() => Object.assign(find(id), fields))

let stop: () => void
beforeEach(async () => {
  vi.spyOn(DataStorageUtils, 'get').mockResolvedValue(null)
  stop = followSilence()
  // `followSilence` starts its reaction only after the storage read has resolved, so that gets its
  // turn before a device changes.
  await Promise.resolve()
})
afterEach(async () => {
  // Stopped first, so that the reaction notes nothing more once the times are cleared.
  stop()
  setConnection('up')
  await forgetSilence()
  vi.restoreAllMocks()
})

it('a sensor’s state is current only while its hub is online; otherwise its time is known', async () => {
  const home = aHome(types, sensor, hub)
  expect([home.things.length, getStateAge(find('device 0')).isStateCurrent]).toEqual([2, true])
  // Midnight belongs to today at whatever hour the test runs, so the text has a time, not a date.
  vi.spyOn(freshness, 'getConfirmedAt').mockReturnValue(new Date().setHours(0, 0, 0, 0))
  set('device 1', { online: false })
  expect([getStateAge(find('device 0')).isStateCurrent, DeviceHelper.isOnline(find('device 0'))]).toEqual([
    false,
    false,
  ])
  expect(['device 0', 'device 1'].map((id) => describeSilence(find(id)))).toEqual(
    Array.from({ length: 2 }, () => 'Offline since 00:00'),
  )
  // The hub is still not online, but being found on the local network is enough for its sensor
  // too.
  set('device 1', { mdns: true })
  expect(describeSilence(find('device 0'))).toBe('')
})

it('writes when a device fell silent by the cloud’s clock, as the phone’s may be a day fast', () => {
  const learnFrom = (time: number) => learnTime(new Date(time).toUTCString(), Date.now())
  learnFrom(Date.now() - 86_400_000)
  // The learned time outlasts the test, so the phone's own is learned again.
  onTestFinished(() => learnFrom(Date.now()))
  aHome(types, hub)
  vi.spyOn(freshness, 'getConfirmedAt').mockReturnValue(Date.now())
  set('device 0', { online: false })
  expect(describeSilence(find('device 0'))).toMatch(/^Offline since \d\d:\d\d$/)
})

it('states count as old while the phone is offline, except those of devices that it reaches locally', () => {
  aHome(types, hub, hub)
  runInAction(() => (freshness.confirmedAt = Date.now()))
  set('device 1', { mdns: true })
  setConnection('lost')
  expect([getStateAge(find('device 0')).isStateCurrent, getStateAge(find('device 1')).isStateCurrent]).toEqual([
    false,
    true,
  ])
  expect(DeviceHelper.isOnline(find('device 0'))).toBe(true) // it isn't hidden with those that are offline
  expect(describeSilence(find('device 0'))).toMatch(/^Last seen/)
  runInAction(() => (freshness.confirmedAt = 0))
})

it('an appliance that always takes commands has no current state while it is offline', () => {
  const { default: template } = un_support_template
  // With `foreverLight`, `isLinked` decides whether the state is current, as `isOnline` stays
  // true.
  const appliance = { ...template, listItemTemplate: { ...template.listItemTemplate, foreverLight: true } }
  aHome([{ uiid: 93_002, default: appliance }], { uiid: 93_002 })
  expect(describeSilence(find('device 0'))).toBe('')
  set('device 0', { online: false })
  expect([DeviceHelper.isOnline(find('device 0')), describeSilence(find('device 0'))]).toEqual([true, 'Offline'])
})

it('shows no time for a device that was offline when this phone first saw it', () => {
  // No earlier connection is known, so 0 is noted, which `getStateAge` turns into an undefined
  // `until`; `toEqual` ignores that.
  aHome(types, { ...hub, online: false })
  expect([getStateAge(find('device 0')), describeSilence(find('device 0'))]).toEqual([
    { isStateCurrent: false },
    'Offline',
  ])
})
