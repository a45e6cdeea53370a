/*
 * Exercises firmware updates from the comparison of versions up to the messages that the user
 * sees. The first tests drive a `FirewareEntity` directly and let its interval follow a device
 * placed in `ThingsStore`. The later ones go through `fireWareEntityStore`, with the cloud's
 * answers and the upgrade command replaced by mocks. Fake time stands behind nearly everything,
 * because progress, overdue updates and the pause between two checks are all measured by the
 * clock.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { knownDevices } from '../model/knownDevices'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicDeviceHolder, DynamicNavigateManager } from '../plugins/pluginBridge'
import type { Params } from '../templates/template'
import { compareVersions } from './compareVersions'
import { FirewareEntity } from './FirewareEntity'
import { checkZigeBeeSupportSubsOTA, fireWareEntityStore, isUpdating } from './fireWareEntityStore'
import { OtaHttp } from './OtaHttp'

const overWifi = { device: { wave: ['wifi'] } }
const putInHome = (thing: object) => {
  // The defaults come before the spread, so a test can replace them, as the one for Zigbee does
  // with `template`.
  const placed = { deviceid: 'd', groupThing: false, params: {}, template: overWifi, ...thing } as unknown as Thing
  runInAction(() => (ThingsStore.thingsList = [placed]))
}

// The fake timers move `Date` along with the intervals, so a test can pass hours at once.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // The store and the list of things are shared by the tests. A record left here would still hold
  // its offer and its running update in the next one.
  fireWareEntityStore.clear()
  runInAction(() => (ThingsStore.thingsList = []))
})

// Parts are compared as numbers: 10 - 9 is above 0, though "3.10.0" sorts before "3.9.0" as text.
// The missing third part of "1.2" counts as -1, so "1.2.0" is newer by 0 - -1 = 1. "x" becomes
// NaN, which isn't above 0, so nothing is offered.
test.each([
  ['3.10.0', '3.9.0', true],
  ['1.0.9', '2.0.0', false],
  ['1.2.0', '1.2', true],
  ['1.2', '1.2', false],
  ['x', '1.2', false],
])('%s over %s: offered %s', (offered, running, isOffered) => {
  expect(compareVersions(offered, running) > 0).toBe(isOffered)
})

/**
 * Creates the entity without the store, so no command is sent and no message shown.
 * `fireWareEntityStore.clear()` doesn't know this entity either: each caller has to stop its
 * interval and its notifications itself.
 */
function startUpdate(running: string, offered: string) {
  const entity = new FirewareEntity('d')
  entity.updateFwVersion(running)
  entity.updateLatesFirewareInfo('model', offered, [])
  entity.startOta()
  return entity
}

test('the update of a Wi-Fi device ends when it reports the new version', () => {
  putInHome({ uiid: 1 })
  const entity = startUpdate('3.9.0', '3.10.0')
  // The estimate is 0.75 percent a second: 60 s give 45. At 130 s the limit of 120 s is passed,
  // and the progress stays at 90.
  vi.advanceTimersByTime(60_000)
  expect(entity.otaIngInfo).toMatchObject({ success: false, progress: 45 })
  vi.advanceTimersByTime(70_000)
  expect(entity.otaIngInfo).toMatchObject({ progress: 90, overtime: false })
  entity.updateFwVersion('3.10.0')
  vi.advanceTimersByTime(2000)
  expect(entity.otaIngInfo!.success).toBe(true)
  // The interval runs on after the success, as it is the store that forgets an ended update. 60 +
  // 70 + 2 + 200 = 332 s exceed the default of 300 s.
  vi.advanceTimersByTime(200_000)
  expect(entity.otaIngInfo!.overtime).toBe(true)
  entity._clearOtaInterval()
  entity._removeNotifyPlyginListener()
})

test.each([
  [
    'has succeeded if the hub says so before the device reports its new version',
    { reason: 0 },
    { success: true, error: false },
  ],
  ['has failed if the hub gives no reason and the device its old version', {}, { success: false, error: true }],
])('the update of a sub-device ends with a report that is newer than its start: it %s', (_, fields, end) => {
  // This report is older than the start of the update, so it counts as the end of an earlier one
  // and changes neither flag.
  const report = { state: 0, stateTime: Date.now() - 1, ...fields }
  const params = { subOtaInfo: report }
  putInHome({ uiid: 7003, fwVersion: '1.0.0', params })
  const entity = startUpdate('1.0.0', '1.1.0')
  vi.advanceTimersByTime(2000)
  expect(entity.otaIngInfo).toMatchObject({ success: false, error: false })
  // The thing's `params` hold this same object, so the next tick reads the new time. Without a
  // reason the versions decide: 1.0.0 is below the offered 1.1.0, which makes it a failure.
  report.stateTime = Date.now()
  vi.advanceTimersByTime(2000)
  expect(entity.otaIngInfo).toMatchObject({ ...end, otaState: 0 })
  entity._clearOtaInterval()
  entity._removeNotifyPlyginListener()
})

// 7099 is in no row of the duration table. It gets two hours because it is a Zigbee type that
// isn't listed as silent; otherwise the default of five minutes would apply.
test('unknown types behind a Zigbee hub have two hours for an update', () => {
  putInHome({ uiid: 7099, fwVersion: '1.0.0', template: { device: { wave: ['zigbee'] } } })
  const entity = startUpdate('1.0.0', '1.1.0')
  vi.advanceTimersByTime(119 * 60_000)
  expect(entity.otaIngInfo!.overtime).toBe(false)
  vi.advanceTimersByTime(2 * 60_000)
  expect(entity.otaIngInfo!.overtime).toBe(true)
  entity._clearOtaInterval()
  entity._removeNotifyPlyginListener()
})

/** A device of the home, and its record in the cloud. */
function aKettle() {
  // The cloud's record is kept apart from the thing in the home, so a test can let the two
  // disagree about the installed version.
  const item = { params: { fwVersion: '3.9.0' } as Params }
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: structuredClone(item) }],
  }))
  const thing = {
    deviceid: 'd',
    name: 'Kettle',
    uiid: 1,
    groupThing: false,
    template: overWifi,
    fwVersion: '3.9.0',
    extra: { model: 'model' },
    params: {},
    unwatchedParams: {},
  } as unknown as Thing
  runInAction(() => (ThingsStore.thingsList = [thing]))
  // Has to be called again after `clear()`, which drops the entity together with its offer.
  const offerUpdate = () => {
    fireWareEntityStore.getFirmEntity('d')!.updateLatesFirewareInfo('model', '3.10.0', [])
    return fireWareEntityStore.getFirmEntity('d')!
  }
  const told: string[] = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void told.push(String(text)))
  // By default the command is never answered, so a `startOta` that reaches it doesn't settle.
  // Tests that await it replace the answer first or make sure that no command is sent.
  const upgrade = vi.spyOn(OperatorUtils, 'handleDeviceUpgradeOperator').mockReturnValue(new Promise(() => undefined))
  vi.spyOn(OtaHttp, 'otaHttp').mockResolvedValue([])
  return { item, thing, offerUpdate, told, upgrade }
}

test.each([
  ['over Wi-Fi', 1],
  ['behind a Zigbee hub', 7003],
])('sends the command for an update once, and not to a device that has it already: %s', async (_, uiid) => {
  const { thing, offerUpdate, told, upgrade, item } = aKettle()
  Object.assign(thing, { uiid, params: {} })
  const entity = offerUpdate()
  // The first call sets `otaIngInfo` before its first `await`, so the second already finds an
  // update under way and returns.
  for (let i = 0; i < 2; i++) void fireWareEntityStore.startOta(thing)
  await vi.advanceTimersByTimeAsync(0)
  expect([upgrade.mock.calls.length, isUpdating(entity)]).toEqual([1, true])

  // Without this, the update from above would still count as running, and the next start would be
  // ignored.
  fireWareEntityStore.clear() // another phone, whose home was loaded before
  const other = offerUpdate()
  item.params['fwVersion'] = '3.10.0'
  // The cloud's record now equals the offer, so the comparison gives 0: the update counts as done,
  // and the number of commands stays 1.
  await fireWareEntityStore.startOta(thing)
  await vi.advanceTimersByTimeAsync(10_000)
  expect([upgrade.mock.calls.length, other.firewareVersion]).toEqual([1, '3.10.0'])
  expect([other.otaIngInfo, told]).toEqual([undefined, ['Kettle has been updated']])
})

test('tells the user if an update is refused or takes too long, and it can be started again', async () => {
  const { thing, offerUpdate, told, upgrade } = aKettle()
  const entity = offerUpdate()
  // Any error other than the timeout ends the update at once. The mock rejects once, so the next
  // command stays unanswered again.
  upgrade.mockRejectedValueOnce({ error: 500 })
  await fireWareEntityStore.startOta(thing)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(entity.otaIngInfo).toBeUndefined()
  void fireWareEntityStore.startOta(thing)
  // 302 s are just over the default of 300 s, so the update is overdue, but its result hasn't been
  // cleared yet.
  await vi.advanceTimersByTimeAsync(302_000)
  expect(entity.otaIngInfo).toMatchObject({ overtime: true, success: false })
  await vi.advanceTimersByTimeAsync(10_000)
  void fireWareEntityStore.startOta(thing)
  await vi.advanceTimersByTimeAsync(0)
  expect(upgrade).toHaveBeenCalledTimes(3)
  expect(told).toEqual(['Kettle couldn’t be updated', 'Kettle hasn’t reported whether the update worked'])
})

test('the user can try again if the command got no answer, unless the device reports its update, also after a restart', async () => {
  const { thing, offerUpdate, told, upgrade } = aKettle()
  thing.uiid = 7006 // may take eight hours
  // After a timeout it is unknown whether the device heard the command. As it reports no update,
  // the attempt is marked as overdue at once, instead of blocking the user for eight hours.
  upgrade.mockRejectedValue(WsErrors.ERROR_TIMOUT)
  await fireWareEntityStore.startOta((offerUpdate(), thing))
  await vi.advanceTimersByTimeAsync(10_000)
  expect(told).toEqual(['Kettle hasn’t reported whether the update worked'])
  await fireWareEntityStore.startOta(thing)
  expect(upgrade).toHaveBeenCalledTimes(2)

  fireWareEntityStore.clear()
  // After the restart there is no `otaIngInfo`, so the device's recent report alone makes
  // `isUpdating` true and holds back a third command. Nine hours later the report is older than
  // the eight that this type may take, and no longer counts.
  thing.params = { subOtaInfo: { state: 3, stateTime: Date.now() } }
  expect(isUpdating(offerUpdate())).toBe(true)
  await fireWareEntityStore.startOta(thing)
  expect(upgrade).toHaveBeenCalledTimes(2)
  vi.advanceTimersByTime(9 * 3_600_000)
  expect(isUpdating(offerUpdate())).toBe(false)
})

test('a hub can update its sub-devices, unless the cloud withholds that', () => {
  const hub = { deviceid: 'hub', denyFeatures: [] as string[] } as unknown as Thing
  const bulb = { deviceid: 'bulb', parentid: 'hub' } as Thing
  const find = vi.spyOn(knownDevices, 'find').mockReturnValue(hub)
  expect(checkZigeBeeSupportSubsOTA(bulb)).toBe(true)
  hub.denyFeatures = ['NEW_VERSION_SUBDEVICEOTA']
  expect(checkZigeBeeSupportSubsOTA(bulb)).toBe(false)
  find.mockRestore()
})

/**
 * `isDue` passes over devices that aren't the user's own, so without these the refreshes would ask
 * for nothing.
 */
const owned = { belongToCurrentUser: () => true, belongToHomeShared: () => false }
const fillHome = (...ids: string[]) =>
  runInAction(() => {
    ThingsStore.thingsList = ids.map(
      (deviceid) =>
        ({ deviceid, fwVersion: '1.0.0', extra: {}, params: {}, rawTags: {}, ...owned }) as unknown as Thing,
    )
  })

test('a failed request for newer firmware concerns only its 30 devices, and only these are asked for again', async () => {
  fillHome(...Array.from({ length: 65 }, (_, i) => `d${i}`))
  let count = 0
  let isHalf = false
  // Sends the questions back as offers, which gives every device of an answered batch an entry.
  // The second request fails whenever `count` starts from 0.
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    if (++count === 2) throw new Error('cut off')
    if (isHalf) return Response.json({ error: 0, data: {} })
    return Response.json({ error: 0, data: { otaInfoList: JSON.parse(body).deviceInfoList } })
  })
  // 65 devices make batches of 30, 30 and 5. The second is lost, which leaves 30 + 5 = 35.
  expect(await OtaHttp.otaHttp()).toHaveLength(35)
  expect(count).toBe(3)

  count = 0
  const refresh = async () => {
    const before = count
    await fireWareEntityStore.refreshUpgradeInfo()
    return count - before
  }
  // The first refresh loses its second batch again, the next asks for just those 30 devices, and
  // the third finds none due.
  expect([await refresh(), await refresh(), await refresh()]).toEqual([3, 1, 0])
  vi.advanceTimersByTime(7 * 3_600_000)
  isHalf = true
  // Seven hours exceed the pause of six, so all three batches are due. A reply without
  // `otaInfoList` counts as a failure and marks no device as checked, so the second refresh
  // repeats them.
  expect([await refresh(), await refresh()]).toEqual([3, 3])
  isHalf = false
  expect([await refresh(), await refresh()]).toEqual([3, 0])
  vi.unstubAllGlobals()
  runInAction(() => (ThingsStore.thingsList = []))
  await expect(OtaHttp.otaHttp()).rejects.toThrow('deviceInfoList is Empty')
})

test('a plug-in that was opened before the cloud’s answer gets the newer firmware afterwards', async () => {
  const tell = vi.spyOn(DynamicNavigateManager.getInstance(), 'dispatchToBundle').mockReturnValue()
  const offer = { model: '', binList: [], title: '', content: [] }
  const offers = ['d', 'other'].map((deviceid) => ({ ...offer, deviceid, version: '2.0.0' }))
  vi.spyOn(OtaHttp, 'otaHttp').mockResolvedValue(offers)
  fillHome('d', 'other')
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  await fireWareEntityStore.refreshUpgradeInfo()
  const upgradeFirewareInfo = expect.objectContaining({ firewareVersion: '2.0.0' })
  const news = expect.objectContaining({ deviceid: 'd', upgradeFirewareInfo })
  // Both devices get their offer, but one message goes out: for the device whose id the holder
  // has.
  expect(tell.mock.calls).toEqual([['QXSDK_FIREWARE_INFO_CHANGE_NOTIFY', news]])
  // The holder is shared too, and `afterEach` doesn't reset it.
  DynamicDeviceHolder.getInstance().setDeviceId('')
})

test('firmware that the cloud has withdrawn is no longer offered', async () => {
  fillHome('d')
  const offer = { deviceid: 'd', model: 'm', version: '2.0.0', binList: [] }
  // In turn: an offer, a failed request and an answer without offers. `onAnswer` is skipped for
  // the failure, so the earlier offer survives it; the empty answer removes the offer.
  const answers = [[offer], undefined, []]
  vi.spyOn(OtaHttp, 'otaHttp').mockImplementation(async (onAnswer) => {
    const answer = answers.shift()
    if (answer) onAnswer?.(['d'])
    return answer ?? []
  })
  const isOffered = async () => {
    await fireWareEntityStore.refreshUpgradeInfo()
    return fireWareEntityStore.getFirmEntity('d')!.hasNewVersion()
  }
  const tell = vi.spyOn(DynamicNavigateManager.getInstance(), 'dispatchToBundle').mockReturnValue()
  DynamicDeviceHolder.getInstance().setDeviceId('d')
  expect([await isOffered(), await isOffered(), await isOffered()]).toEqual([true, true, false])
  // The plug-in hears of the offer and of its withdrawal. The failed request leaves the same
  // object in place, so it causes no message.
  expect(tell).toHaveBeenCalledTimes(2)
  DynamicDeviceHolder.getInstance().setDeviceId('')
})

test('a hub has five minutes for its own update', async () => {
  const { thing, offerUpdate, told, upgrade } = aKettle()
  Object.assign(thing, { uiid: 204 })
  upgrade.mockResolvedValue({ error: 0 })
  offerUpdate()
  void fireWareEntityStore.startOta(thing)
  await vi.advanceTimersByTimeAsync(298_000)
  // The command carries no firmware, as this type finds it itself. Its acceptance doesn't end the
  // update: at 298 s nothing has been told, and at 304 s the 300 s are over.
  expect([upgrade.mock.lastCall![1], told]).toEqual([{}, []])
  await vi.advanceTimersByTimeAsync(6000)
  expect(told).toEqual(['Kettle couldn’t be updated. Please try again.'])
})
