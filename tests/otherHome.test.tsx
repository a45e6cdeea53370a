/*
 * Checks that a home loses nothing when another is opened in between. Both tests load the same
 * records into the shared `ThingsStore`, take a snapshot, let `visitOtherHome` empty and refill
 * the store, and expect a second snapshot to equal the first. One test compares what can be read
 * of each device, the other the text of a few pages. Both also use things obtained before the
 * visit, as a screen that still holds one would.
 */
import { act, cleanup } from '@testing-library/react'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { registerModules } from '../src/core/registry'
import { families, modules } from '../src/start/modules'
import { openPage } from '../src/things/detail/openPage'
import { DeviceOperateRecordApi } from '../src/things/history/DeviceOperateRecordApi'
import { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { toCurrent } from '../src/things/model/useCurrentThing'
import { DeviceTemplateRegistry } from '../src/things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../src/things/templates/template'
import { getPage } from './oddRecords/getPage'
import { readKinds } from './simulatedTypes'

beforeAll(async () => {
  registerModules(modules)
  await DeviceTemplateRegistry.load(families)
})
beforeEach(() => {
  // Only `Date` is faked, so real timeouts and promises still run.
  vi.useFakeTimers({ toFake: ['Date'] }) // what counts down stands still
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
  vi.restoreAllMocks()
})
afterAll(() => ThingsStore.clear())

const loadHome = (items: ServerItem[]): void => {
  // The store gets a copy, because `items` is loaded repeatedly and a change to one load's records
  // would otherwise carry over into the next.
  ThingsStore.saveFirstPage(structuredClone(items))
  ThingsStore.onFinishPage()
}
const shareTo = [{ apikey: 'ann', permit: 15 }]
/**
 * Computed from the real clock when the module loads, one hour (3,600,000 ms) ahead, so the
 * countdown and the cycle still lie in the future while the tests run.
 */
const later = new Date(Date.now() + 3_600_000).toISOString()
/**
 * `more` is spread last and can override the defaults: the `paused` timer passes `enabled: 0`,
 * which replaces the 1.
 */
const createTimer = (mId: string, kind: string, more: object) => ({
  mId,
  tessaly_timer_type: kind,
  enabled: 1,
  ...more,
})
const timers = [
  createTimer('schedule', 'repeat', { type: 'repeat', at: '30 6 * * 1,2', do: { switch: 'on' } }),
  createTimer('countdown', 'delay', { type: 'once', at: later, period: '60', do: { switch: 'off' } }),
  createTimer('cycle', 'duration', {
    type: 'duration',
    at: `${later} 30 10`,
    startDo: { switch: 'on' },
    endDo: { switch: 'off' },
  }),
]
const disabled = [
  createTimer('paused', 'repeat', { type: 'repeat', at: '0 7 * * 3', do: { switch: 'on' }, enabled: 0 }),
]

/** Each type of device, with timers and a person it is shared with. */
const items = [...readKinds()].map(([uiid, { params = {}, tags = {} }]): ServerItem => {
  const deviceid = `at home ${uiid}`
  const itemData = { deviceid, name: deviceid, online: true, extra: { uiid }, userSetting: { opened: 1 }, shareTo }
  // Spread after the type's own params and tags, so these timers replace any that the type brings
  // along.
  return {
    itemType: 1,
    itemData: { ...itemData, params: { ...params, timers }, tags: { ...tags, disable_timers: disabled } },
  }
})
/** Opens another home, then the first one again. */
function visitOtherHome(): void {
  ThingsStore.empty()
  loadHome([])
  loadHome(items)
}

/** Private fields of a thing: what they hold is read through its public ones. */
const privateFields = ['item', 'makers', 'parts', 'received', 'watched', 'scenes', 'feature']
/** What is the same for all devices of a type. */
const ofType = ['template', 'sceneTemplate']
const getFieldNames = (value: object): string[] => {
  const names = Object.keys(value)
  // Getters of a class sit on its prototypes, where `Object.keys` doesn't see them, so the chain
  // is climbed up to `Object.prototype`. A getter that a subclass overrides is listed twice, which
  // does no harm as `readAll` builds an object from the names.
  for (let type = Object.getPrototypeOf(value); type && type !== Object.prototype; type = Object.getPrototypeOf(type))
    for (const [name, { get }] of Object.entries(Object.getOwnPropertyDescriptors(type))) if (get) names.push(name)
  return names
}
/** All that can be read of a value, so that new fields are compared, too. */
function readAll(value: unknown, outer: readonly unknown[] = []): unknown {
  if (typeof value === 'function') return 'function'
  if (typeof value !== 'object' || value === null) return value
  // `outer` is empty only for the value that the caller passed, so that thing is read in full,
  // while a thing found inside it is reduced to its id.
  if (outer.length && value instanceof Thing) return value.deviceid
  // `outer` holds just the values on the path down to this one. This ends cycles, while an object
  // that is used twice side by side is read twice.
  if (outer.includes(value)) return 'see above'
  if ('hasRef' in value) return 'timer' // what `setTimeout` answers
  // `toEqual` treats an undefined property like a missing one, so a pending promise makes no
  // difference.
  if (value instanceof Promise) return undefined
  const within = [...outer, value]
  if (Array.isArray(value)) return value.map((entry) => readAll(entry, within))
  if (value instanceof Map || value instanceof Set) return readAll([...value], within)
  const hidden = value instanceof Thing ? [...ofType, ...privateFields] : ofType
  const names = getFieldNames(value).filter((name) => !hidden.includes(name))
  return Object.fromEntries(names.map((name) => [name, readAll((value as Record<string, unknown>)[name], within)]))
}
const describeAll = () => new Map(ThingsStore.thingsList.map((thing) => [thing.uiid, readAll(thing)]))

test('after a visit to another home, each device has all its data', () => {
  loadHome(items)
  const before = describeAll()
  const opened = [...ThingsStore.thingsList]
  const [enabled, paused] = [
    { enableTimerList: timers.map(({ mId }) => ({ mId })) },
    { disableTimerList: [{ mId: 'paused' }] },
  ]
  // Makes sure that the timers were read at all, since two snapshots that both lack them would be
  // equal, too.
  expect(before.get(1)).toMatchObject({ timerData: { ...enabled, ...paused } })
  visitOtherHome()
  for (const [uiid, thing] of describeAll()) expect(thing).toEqual(before.get(uiid))
  // These things were taken from the list before the visit, and `toCurrent` has to lead from each
  // to the full data.
  for (const thing of opened) expect(readAll(toCurrent(thing))).toEqual(before.get(thing.uiid))
})

const pages: [name: string, params?: object][] = [
  ['SingleChannel_DetailScreen'],
  ['DeviceSettingScreen'],
  ['TimerListScreen'],
  ['TimerListScreen', { delay: true }],
  ['DurationDeviceTimerScreen'],
  ['OperateHistoryRecordScreen'],
]
test('after a visit to another home, a device’s pages show the same as before', async () => {
  const histories = [
    { request: JSON.stringify({ params: { switch: 'on' } }), userAgent: 'device', opsTime: Date.now() },
  ]
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue({
    error: 0,
    data: { histories },
  } as never)
  loadHome(items)
  const thing = ThingsStore.findDeviceEntityById('at home 1')!
  const readPages = async () => {
    const texts: string[] = []
    for (const [name, params] of pages) {
      const Page = (await getPage(name))!
      await act(async () => void openPage(Page, thing, params))
      texts.push(document.body.innerText)
      cleanup()
    }
    return texts
  }
  const before = await readPages()
  visitOtherHome()
  // `thing` still is the one found before the visit, so the pages are opened with it a second
  // time.
  expect(await readPages()).toEqual(before)
})
