/*
 * Checks how a device's state object takes in reports from the cloud, the home network and
 * Bluetooth, and what it sends in return. Most tests put a plain object in place of the thing,
 * wrap it in a small class derived from `PROTOCOL`, feed it reports and read the fields or
 * `thing.params`. What the class asks of the app goes through `world`, which gets mocks before
 * each test and its own functions back afterwards, so a test may replace single functions with
 * `connectWorld`.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { learnTime, now } from '../../core/util/now'
import type { Thing } from '../model/Thing'
import { fresh, reuse } from '../templates/creators'
import type { Params } from '../templates/template'
import {
  BLE_STATE_POOL,
  DEFAULT_STATE_POOL,
  PROTOCOL,
  reported,
  reportedList,
  reportedNumber,
  reportedRecord,
  reportedText,
  reportedWhole,
  type StatePool,
  type Unread,
  type UpdateSource,
} from './PROTOCOL'
import { mixinUpdateParams, whichStatePoolShouldBeUse } from './statePools'
import { connectWorld, world } from './world'

class Lamp extends PROTOCOL {
  /**
   * Begins with a value that no report sends, so a dropped report can be told from an applied one.
   */
  @reported accessor power = 'unknown'
}
/**
 * `params` and `unwatchedParams` are one object, so what `adopt` writes through `unwatchedParams`
 * can be read from `thing.params`.
 */
const aThing = (params: Params = {}, fields: object = {}) =>
  ({
    deviceid: 'd1',
    online: false,
    params,
    unwatchedParams: params,
    belongToCurrentUser: () => true,
    ...fields,
  }) as unknown as Thing
const aLamp = (params: Params = {}, fields: object = {}) => {
  const thing = aThing(params, fields)
  return fresh(Lamp)(params, thing) as Lamp
}

/**
 * Copied while the module loads, before `beforeEach` connects the mocks. A later copy would hold
 * the mocks and restore nothing.
 */
const alone = { ...world }
const handle = vi.fn(async () => ({ error: 0 }))
/** Stand-ins for all that a device's state needs of the rest of the app. */
const standIns = {
  handle,
  requestByCloud: vi.fn(async () => ({ error: 0 })),
  updateInCloud: vi.fn(async () => ({ error: 0 })),
  reloadHome: vi.fn(),
  updateThingsToLocal: vi.fn(),
  supports: () => true,
  getInitValues: () => ({ TIME_ZONE: 8, REMOTE_SUPPORT: '1234', MIRAVO_SHOWABLEPANNELS: ['thingList'] }),
  getCurrentTimeZoneData: () => ({ tzName: 'Asia/Shanghai' }),
}
beforeEach(() => connectWorld(standIns))
afterEach(() => {
  connectWorld(alone)
  vi.clearAllMocks()
  vi.useRealTimers()
})

it('reads the signal strength; 0 from a new device means that it hasn’t measured it yet', () => {
  const lamp = aLamp({ rssi: 0, subDevRssi: -70, power: 'on' })
  expect([lamp.rssi, lamp.subDevRssi, lamp.power]).toEqual([-55, -70, 'on'])
  expect(lamp.handleCommon('rssi', 0)).toBe(false)
  // The constructor uses `||`, which turns 0 into -55, while `handleCommon` falls back to -55 only
  // for what is no number, such as null.
  expect(lamp.rssi).toBe(0)
  lamp.handleCommon('rssi', null)
  expect(lamp.rssi).toBe(-55)
})

it('converts a reported value to the field’s type, or ignores it', () => {
  class Heater extends PROTOCOL {
    @reportedNumber accessor target: number | undefined
    @reportedText accessor mode = 'manual'
    @reportedList() accessor times: readonly Unread[] = []
    @reportedRecord() accessor limits: Unread | undefined
  }
  const heater = fresh(Heater)({}, aThing()) as Heater
  const report = (value: unknown) => {
    heater.updateParams({ target: value, mode: value, times: value, limits: value })
    return [heater.target, heater.mode, heater.times, heater.limits]
  }
  expect([heater.target, heater.mode]).toEqual([undefined, 'manual'])
  expect(report('22')).toEqual([22, '22', [], undefined])
  expect(report(21.5)).toEqual([21.5, '21.5', [], undefined])
  // The list keeps its single record and drops null and 'x'. The other three fields can't read an
  // array, so they return to what they began with.
  expect(report([null, { at: 1 }, 'x'])).toEqual([undefined, 'manual', [{ at: 1 }], undefined])
  expect(report({ lowest: 5 })).toEqual([undefined, 'manual', [], { lowest: 5 }])
  // The text at index 1 is left out because '' and 'blank' are readable texts, while null and true
  // bring back 'manual'.
  for (const nothing of [null, '', 'blank', true])
    expect(report(nothing).filter((_, index) => index !== 1)).toEqual([undefined, [], undefined])
})

it('the type of a field with records promises only what its reader has checked', () => {
  interface Slot {
    id: string
    size: number
  }
  const readSlot = ({ id, size }: Unread): Slot | undefined =>
    typeof id === 'string' ? { id, size: Number(size) } : undefined
  class Shelf extends PROTOCOL {
    @reportedList(readSlot) accessor slots: readonly Slot[] = []
    @reportedRecord(readSlot) accessor first: Slot | undefined
    @reportedWhole accessor kept: readonly unknown[] = []
    // @ts-expect-error -- nor is there a way round it
    @reported accessor plain: readonly Slot[] = []
    // @ts-expect-error -- the compiler asks for a reader
    @reportedList() accessor unread: readonly Slot[] = []
    // @ts-expect-error -- also where every field may be missing
    @reportedRecord() accessor part: Partial<Slot> = {}
    // @ts-expect-error -- the record to write back also holds what the app can't read
    @reportedWhole accessor whole: readonly Slot[] = []
  }
  const shelf = fresh(Shelf)({}, aThing()) as Shelf
  // Only the first entry passes `readSlot`: the second has no id, and null is no record. `kept`
  // must still hold all three, or writing the list back would lose two.
  const list = [{ id: 'a', size: '2' }, { size: 3 }, null]
  shelf.updateParams({ slots: list, first: list[0], kept: list })
  expect([shelf.slots, shelf.first, shelf.kept]).toEqual([[{ id: 'a', size: 2 }], { id: 'a', size: 2 }, list])
  shelf.updateParams({ first: list[1] })
  expect(shelf.first).toBeUndefined()
})

it('loads the home again if a device reports other timers, but not for those in the cloud’s list', () => {
  const lamp = aLamp({ timers: [1] })
  lamp.adopt({ timers: [2] }, lamp.thing)
  expect(standIns.reloadHome).not.toHaveBeenCalled()
  // The first report differs from the adopted [2], asks for a reload and stores [3]. The second
  // then equals the stored list, so the reload happens once.
  for (const _ of ['by the cloud', 'by the local network']) lamp.updateParams({ timers: [3] })
  expect(standIns.reloadHome).toHaveBeenCalledOnce()
  expect(lamp.params['timers']).toEqual([3])
})

// A zone counts as possible if four times its value is whole: 5.75 gives 23 and 0 gives 0, but
// 0.9833 gives 3.9332. A plain check for a falsy value would overwrite London's 0.
it.each([
  ['that has none', {}, true],
  ['that has one which can’t be', { timeZone: 0.9833 }, true],
  ['but not in place of what another phone has written', { timeZone: 5.75 }, false],
  ['but not in London’s winter', { timeZone: 0 }, false],
])('sends the time zone to a device %s', (_, params, isSent) => {
  // With the other features off, the missing `addr` and `showablePannels` aren't sent, so the
  // number of calls depends on the time zone alone.
  connectWorld({ supports: (feature) => feature === 'TIME_ZONE' })
  aLamp(params).updateParams({ online: true })
  expect(handle).toHaveBeenCalledTimes(Number(isSent))
})

it('sends a device that comes online the values it lacks, and the cloud always its time zone', async () => {
  // The address is already there, so '1234' must not replace it, and only two of the three values
  // are sent.
  const lamp = aLamp({ addr: '9999' })
  lamp.updateParams({ online: true })
  expect(handle.mock.calls.map((call) => (call as unknown[])[1])).toEqual([
    { timeZone: 8 },
    { showablePannels: ['thingList'] },
  ])
  const tzInfo = { tzName: 'Asia/Shanghai' }
  expect(standIns.requestByCloud).toHaveBeenCalledWith(lamp.thing, { tzInfo })
  expect(standIns.updateInCloud).toHaveBeenCalledWith(lamp.thing, { tzInfo, NO_SEND_TO_DEVICE: '0' })
  // Four requests were accepted, two to the device and two to the cloud. Their results are stored
  // in promise callbacks, hence the wait.
  await vi.waitFor(() => expect(standIns.updateThingsToLocal).toHaveBeenCalledTimes(4))

  vi.clearAllMocks()
  // Going offline sends the device nothing, but the cloud is tried again: the mocked
  // `updateThingsToLocal` stored no `tzInfo`, so it still counts as lacking. The group after it
  // adds no call, as both init methods return early for groups.
  lamp.updateParams({ online: false })
  expect([handle.mock.calls.length, standIns.updateInCloud.mock.calls.length]).toEqual([0, 1])
  aLamp({}, { groupThing: true }).updateParams({ online: true })
  expect([handle.mock.calls.length, standIns.updateInCloud.mock.calls.length]).toEqual([0, 1])
})

it('ignores older LAN records for two seconds after an own request', () => {
  vi.useFakeTimers({ now: 10_000 })
  const lamp = aLamp()
  const report = (seq: number | string | undefined, power: string) => {
    lamp.handleMdnsUpdate({ power }, { ...(seq !== undefined && { seq }) })
    return lamp.power
  }
  // The own request is answered at 10000 with counter 7, so lower counters are refused while the
  // time is below 12000. An equal counter is refused at any time.
  lamp.recoredUpdateTime(7, '10000')
  expect([report('7', 'same'), report(undefined, 'without a number')]).toEqual(['unknown', 'unknown'])
  vi.setSystemTime(11_999)
  expect(report('5', 'older')).toBe('unknown')
  vi.setSystemTime(12_000)
  // Exactly at 12000 the window is over, so 5 is accepted and becomes the known counter. That is
  // why 6 counts as newer next, though it is below 7.
  expect(report('5', 'after a restart')).toBe('after a restart')
  expect(report('6', 'newer')).toBe('newer')
  connectWorld({ isCloudConnected: () => true })
  lamp.thing.online = true
  expect(report('9999', 'sent once more by a stranger')).toBe('newer')
  expect(report('-1', 'the same as if from a bridge')).toBe('newer')
  // Only the third argument lets this record past the check for a connected cloud. Its counter -1
  // is below 6, but the window has ended, so it is applied.
  lamp.handleMdnsUpdate({ power: 'from its bridge' }, { seq: -1 }, true)
  expect(lamp.power).toBe('from its bridge')
})

it('a phone whose clock is slow also takes a restarted device’s records after two seconds', () => {
  vi.useFakeTimers({ now: 1_000_000 })
  const learnFrom = (time: number) => learnTime(new Date(time).toUTCString(), Date.now())
  // The learned time is ten minutes ahead of the phone's clock. If the window were measured with
  // `Date.now()` against a request noted with `now()`, records would be refused for ten minutes
  // more.
  learnFrom(Date.now() + 600_000)
  // The learned time outlives the test, so the difference is set back to none for the tests that
  // follow.
  onTestFinished(() => learnFrom(Date.now()))
  const lamp = aLamp()
  lamp.recoredUpdateTime(7, now())
  vi.setSystemTime(Date.now() + 2000)
  lamp.handleMdnsUpdate({ power: 'after a restart' }, { seq: 5 })
  expect(lamp.power).toBe('after a restart')
})

it('applies all other values of a report if one can’t be read', () => {
  class Picky extends PROTOCOL {
    protected override updateParam(key: string, value: any, params: Params): void {
      super.updateParam(key, key === 'list' ? value.map(String) : value, params)
    }
  }
  const thing = aThing()
  const picky = new Picky({}, thing)
  picky.updateParams({ list: null, power: 'on' })
  expect(thing.params).toEqual({ power: 'on' })
  // From the cloud's list the first failure is thrown again, but only after the loop, so `level`
  // is stored all the same. Other updates just log it.
  expect(() => picky.adopt({ list: null, level: 3 }, thing)).toThrow()
  expect(thing.params).toEqual({ power: 'on', level: 3 })
})

it('ignores messages of the cloud that repeat an answer', () => {
  connectWorld({ checkTxtSequence: (sequence) => sequence === 'mine' })
  const lamp = aLamp()
  const report = (message: Params) => {
    lamp.handleWsUpdate(message)
    return lamp.power
  }
  expect(report({ power: 'at once' })).toBe('at once')
  // The answer is dropped before its counter is noted, so it can't make a later message look
  // repeated.
  expect(report({ power: 'answered', seq: 1, sequence: 'mine' })).toBe('at once')
  expect(report({ power: 'first', seq: 2 })).toBe('first')
  expect(report({ power: 'again', seq: 2 })).toBe('first')
})

it('keeps the state object when a device is loaded again, unless its type has changed', () => {
  const thing = aThing({ power: 'on' })
  thing.protocol = reuse(Lamp)({ power: 'on' }, thing)
  const newer = aThing({ power: 'off' }, { protocol: thing.protocol })
  expect(reuse(Lamp)({ power: 'off' }, newer)).toBe(thing.protocol)
  expect([thing.protocol.getReported('power'), thing.protocol.thing]).toEqual(['off', newer])
  // A `Lamp` is also an instance of `PROTOCOL`, so the class has to match exactly; `instanceof`
  // would keep the old object.
  expect(reuse(PROTOCOL)({}, newer)).not.toBe(thing.protocol)
})

// The columns are the source, the pool in use, the pool that stores the values, whether they are
// applied, and the source passed on. Values for a pool not in use are stored but applied as {},
// while 'matter' and an undefined source are applied whatever the pool and stored in neither.
it.each<[UpdateSource | undefined, StatePool, StatePool | undefined, boolean, unknown]>([
  ['updateFromServer', DEFAULT_STATE_POOL, DEFAULT_STATE_POOL, true, false],
  ['updateFromServer', BLE_STATE_POOL, DEFAULT_STATE_POOL, false, false],
  ['updateFromDevice', DEFAULT_STATE_POOL, DEFAULT_STATE_POOL, true, 'updateFromDevice'],
  ['wifi', DEFAULT_STATE_POOL, DEFAULT_STATE_POOL, true, false],
  ['mdns', BLE_STATE_POOL, DEFAULT_STATE_POOL, false, false],
  ['updateFromBLEDevice', DEFAULT_STATE_POOL, BLE_STATE_POOL, false, 'updateFromBLEDevice'],
  ['ble', BLE_STATE_POOL, BLE_STATE_POOL, true, false],
  ['matter', BLE_STATE_POOL, undefined, true, false],
  [undefined, BLE_STATE_POOL, undefined, true, false],
])('an update by %s while %s is in use', (source, inUse, stored, isApplied, told) => {
  const seen: unknown[][] = []
  class Both extends PROTOCOL {
    /**
     * It only records its arguments and doesn't call `super`, so the pools checked below can have
     * been filled only by the decorator or the mixin.
     */
    @whichStatePoolShouldBeUse override updateParams(...update: Parameters<PROTOCOL['updateParams']>): void {
      seen.push(update)
    }
  }
  const both = new Both({}, aThing())
  if (inUse === BLE_STATE_POOL) both.useMyStatePool(BLE_STATE_POOL)
  both.updateParams({ on: 1 }, source)
  mixinUpdateParams((...update) => seen.push(update), both)({ on: 1 }, source)
  expect(seen).toEqual(Array(2).fill([isApplied ? { on: 1 } : {}, told]))
  for (const pool of [DEFAULT_STATE_POOL, BLE_STATE_POOL] as const)
    expect(both[pool]).toEqual(pool === stored ? { on: 1 } : {})
  // Removes the pool wherever it stands in the stack and does nothing if it was never chosen, so
  // every row ends with the default pool.
  both.stopUse(BLE_STATE_POOL)
  expect(both.useWhichStatePool).toBe(DEFAULT_STATE_POOL)
})
