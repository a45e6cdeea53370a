/*
 * Drives real `Commissioning` runs while spies stand in for the native bridge, the cloud and the
 * phone's store, then checks what reaches the listener and the bridge. A test starts a run, often
 * without awaiting it because pairing stays pending, and plays the native module by calling
 * `verify`, `rememberProduct` and `certify` or by emitting device events. The iPhone tests share
 * `addOnIPhone`, which brings a run to the point where the system's events arrive. Spies outlive
 * the test that sets them: clearing them forgets their calls but keeps their implementations.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import * as pairUtils from '../../../connectivity/matter/MatterPairUtils'
import { MatterLocalStore } from '../../../connectivity/matter/MatterLocalStore'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { MatterPairErrorCode } from '../../../connectivity/pairing/MatterPairErrorCode'
import { homeStore } from '../../../things/model/HomeStore'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Commissioning, type CommissioningOptions } from './Commissioning'

// Puts a plain copy of the real exports in the module's place, so that single functions can be
// spied on while the others stay real. Vitest lifts this call above the imports, so
// `Commissioning` gets the same copy.
vi.mock('../../../connectivity/matter/MatterPairUtils', async (load) => ({ ...(await load<typeof pairUtils>()) }))

/**
 * Read before a test runs, as the iPhone tests overwrite both on the shared `phone` object.
 */
const { os, systemVersion } = phone
const system = NativeModules['QXMattertSupportBridge']
const listener = { failed: vi.fn(), added: vi.fn() }
const options: CommissioningOptions = {
  device: { type: 'ble' },
  wifi: { ssid: 'Home', password: 'sunflower' },
  code: '34970112332',
  isQrCode: false,
  vid: 1,
  pid: 2,
}
/**
 * A call without an answer: the run stays at that step until a timer or `close` ends it.
 */
const never = () => new Promise<never>(() => undefined)
const prepare = vi.spyOn(pairUtils, 'prepareMatterControllerFunc')
const getNodeId = vi.spyOn(MatterServerApi, 'getServeMatterNodeId')
const pair = vi.spyOn(MatterSdkBridge, 'pairDeviceWithBLE')
const goOn = vi.spyOn(MatterSdkBridge, 'continuePairDevice').mockResolvedValue(undefined as never)
const add = vi.spyOn(MatterServerApi, 'addServerPartnerMatterDevice')
/**
 * No dialog appears. Tests answer it by calling the callbacks in the recorded arguments, and
 * `close` is needed because ending a run closes its dialog.
 */
const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({ close: () => undefined } as never)
const question = { devicePtr: 1, paiAkid: 'ab', dac: 'dac', pai: 'pai' }
/**
 * Lists one code for each call, so comparing it with a list of one also proves that the run failed
 * once.
 */
const getFailureCodes = () => listener.failed.mock.calls.map(([{ entry }]) => entry.CODE)

// Sets these again for each test, as a test may have replaced them and `clearAllMocks` doesn't
// undo that. Pairing stays pending so that the test decides what the native module asks.
beforeEach(() => {
  prepare.mockResolvedValue(true)
  getNodeId.mockResolvedValue('77')
  pair.mockImplementation(never)
})
afterEach(() => {
  Object.assign(phone, { os, systemVersion })
  NativeModules['QXMattertSupportBridge'] = system
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('if the app has no Matter identity, adding a device fails once, and the page can be closed', async () => {
  prepare.mockResolvedValue(false)
  // Both requests fail, but `start` looks at the controller first, so the code is 30001 and not
  // the one for a missing node id.
  getNodeId.mockResolvedValue(undefined)
  const run = new Commissioning(options, listener)
  await run.start() // the bridge throws at each step of closing
  // The failure has already closed the run, so this second `close` finds that it isn't the current
  // one and stops early.
  run.close()
  expect([getFailureCodes(), pair.mock.calls]).toEqual([[30001], []])
})

test('the user is asked about a device of an unknown maker, unless the list of makers can’t be loaded; a late answer changes nothing', async () => {
  vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(false)
  const readList = vi.spyOn(pairUtils, 'prepareMatterPAAFunc').mockRejectedValue(new Error('no list'))
  const unread = new Commissioning(options, listener)
  // `start` makes the run the current one before its first await, so the failure in `verify` is
  // reported although nothing is being paired yet.
  void unread.start()
  await unread.verify(question)
  expect([getFailureCodes(), warn.mock.calls]).toEqual([[30001], []]) // the maker may be on the newest list
  // Counts the second run from zero. `verifyPaaList` still returns false afterwards.
  vi.clearAllMocks()
  readList.mockResolvedValue(true)
  const run = new Commissioning(options, listener)
  void run.start()
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  expect(pair.mock.calls[0]![2]).toMatchObject({ codeType: 'maunalPairCode' })
  await run.verify(question)
  // `start` turns the rows into START, READY, READY, and `verify` moves on to END, START, READY.
  // The third row begins when the user agrees.
  expect([goOn.mock.calls.length, run.rows]).toEqual([0, ['END', 'START', 'READY']])
  const [[{ confirmCallBack, cancelCallBack }]] = warn.mock.calls as [[any]]
  cancelCallBack()
  // The listener is told after `fail` has awaited the removal from the fabric, so the code isn't
  // there at once.
  await vi.waitFor(() => expect(getFailureCodes()).toEqual([30004]))
  // The run is over, so agreeing now does nothing; the event after it finds no current run to ask.
  confirmCallBack()
  DeviceEventEmitter.emit('MatterAttestation', question)
  expect([goOn.mock.calls.length, warn.mock.calls.length]).toEqual([0, 1])
})

test('an event left over from an earlier device isn’t taken for the next one', async () => {
  const verify = vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(true)
  let give = (_: string) => {}
  // Holding back the node id stops `start` before it pairs. `isPairing` is still false then, so
  // the first event is dropped, and the same event gets through once pairing has begun.
  getNodeId.mockReturnValue(new Promise((done) => (give = done)))
  const run = new Commissioning(options, listener)
  void run.start()
  DeviceEventEmitter.emit('MatterAttestation', question)
  expect([verify.mock.calls, goOn.mock.calls]).toEqual([[], []])
  give('77')
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  DeviceEventEmitter.emit('MatterAttestation', question)
  await vi.waitFor(() => expect(goOn).toHaveBeenCalledOnce())
  // Pairing is still pending here; closing clears its three-minute timer, which runs on real time
  // in this test.
  run.close()
})

// The columns are the product in the phone's list, the cloud's reply about certificates, the code
// and the kind. In a reply, undefined means no answer and null a refusal. The first row fails in
// `isServed`, before certificates are requested; the other two find the product in the list and
// get as far as that request.
test.each([
  ['the public list of products is silent', undefined, undefined, 30009, 'noCloud'],
  ['the cloud sends no certificates', { deviceTypeId: 266 }, undefined, 30003, 'noCloud'],
  ['the cloud refuses certificates', { deviceTypeId: 266 }, null, 30003, 'refused'],
])('%s: neither the hub nor the device is blamed', async (_, product, certificates, code, kind) => {
  const store = vi.spyOn(MatterLocalStore.getInstance(), 'getMatterProductInfoByVidAndPid').mockReturnValue(product)
  vi.spyOn(MatterServerApi, 'getDCLMatterProduceInfo').mockResolvedValue(undefined)
  vi.spyOn(MatterServerApi, 'getServeDeviceMatterCerts').mockResolvedValue(certificates)
  const run = new Commissioning(options, listener)
  void run.start()
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  // Has to come before `certify`: without a product `isServed` returns false, and the failure
  // would have no kind.
  run.rememberProduct({ vendorId: 1, productId: 2 })
  await run.certify({ csr: 'request' })
  expect(listener.failed.mock.calls).toMatchObject([[{ entry: { CODE: code }, kind }]])
  // Clearing the calls would leave this product in the list for later tests.
  store.mockRestore()
})

test.each([
  ['a kind that the app doesn’t know isn’t supported', ['9999'], 'matterNotSupport'],
  ['a device that tells none has fallen silent', [], 'matterProductInfoIsNull'],
] as const)('adding a device without a certificate fails: %s', async (_, deviceType, expected) => {
  // With an unknown maker and a fresh list the user is asked. Agreeing leaves the device
  // unverified, so its type is read from its endpoints and not from the phone's list.
  vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(false)
  vi.spyOn(pairUtils, 'prepareMatterPAAFunc').mockResolvedValue(true)
  const node = { matterNodeId: '77', rcacCert: 'r', nocCert: 'n', matterFabricId: 'f' }
  vi.spyOn(MatterServerApi, 'getServeDeviceMatterCerts').mockResolvedValue(node as never)
  vi.spyOn(MatterLocalStore.getInstance(), 'getMatterControllerInfo').mockReturnValue({ adminSubject: 'a' } as never)
  vi.spyOn(MatterSdkBridge, 'onNOCChainGeneration').mockResolvedValue(undefined as never)
  const endpoint = { endpointValue: 1, deviceType: [...deviceType], serverClusterList: [], clientClusterList: [] }
  vi.spyOn(pairUtils, 'getMatterEndpointList').mockResolvedValue([endpoint])
  let join = () => {}
  // Pairing ends when the test calls `join`, which has to follow `certify`: registration starts
  // right after pairing and needs the node that `certify` stores.
  pair.mockReturnValue(new Promise((done) => (join = () => done(undefined as never))))
  const run = new Commissioning(options, listener)
  void run.start()
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  await run.verify(question)
  ;(warn.mock.lastCall as [any])[0].confirmCallBack()
  await run.certify({ csr: 'request' })
  join()
  await vi.waitFor(() => expect(getFailureCodes()).toEqual([MatterPairErrorCode[expected].CODE]))
})

test('adding a device fails after three minutes without an answer, not counting the user’s time; a wrong Wi-Fi is named as the reason', async () => {
  vi.useFakeTimers()
  vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(false)
  vi.spyOn(pairUtils, 'prepareMatterPAAFunc').mockResolvedValue(true)
  const run = new Commissioning(options, listener)
  void run.start()
  // 100 of the 180 seconds pass before the dialog stops the timer. If it went on, the run would
  // fail 80 seconds into the user's 600.
  await vi.advanceTimersByTimeAsync(100_000)
  await run.verify(question)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(getFailureCodes()).toEqual([])
  ;(warn.mock.lastCall as [any])[0].confirmCallBack()
  // Agreeing starts a full 180 seconds again, not the 80 that were left.
  await vi.advanceTimersByTimeAsync(180_000)
  expect(getFailureCodes()).toEqual([30003])
  // The code is a string, which `isForWifi` turns into a number before comparing it.
  pair.mockRejectedValue(Object.assign(new Error('no such Wi-Fi'), { code: '264' }))
  await new Commissioning(options, listener).start()
  expect(listener.failed.mock.lastCall![0].kind).toBe('wifi')
})

/** Adds a plug on an iPhone, whose system sends its events in this order. */
async function addOnIPhone(events: readonly ('begin' | 'name')[]): Promise<Commissioning> {
  // 17.5 is above the limit of 16.4, so the product is checked before certificates are given, and
  // its type comes from the phone's list.
  Object.assign(phone, { os: 'ios', systemVersion: '17.5' })
  // `start` stays waiting here, so the rest of the run is driven by the two events.
  NativeModules['QXMattertSupportBridge'] = { openMatterSupport: never }
  vi.spyOn(MatterHubManager.getInstance(), 'checkIsSuitableHubByServiceList').mockReturnValue(true)
  const store = MatterLocalStore.getInstance()
  vi.spyOn(store, 'getMatterProductInfoByVidAndPid').mockReturnValue({ deviceTypeId: 266 })
  vi.spyOn(store, 'getMatterControllerInfo').mockReturnValue({ adminSubject: '1' })
  const certificates = { nocCert: 'n', rcacCert: 'r', matterFabricId: 'f', matterNodeId: '77' }
  vi.spyOn(MatterServerApi, 'getServeDeviceMatterCerts').mockResolvedValue(certificates)
  vi.spyOn(MatterSdkBridge, 'onNOCChainGeneration').mockResolvedValue(undefined as never)
  add.mockResolvedValue({ itemData: { deviceid: '10', name: 'Plug', extra: { uiid: 30000 } } })
  const run = new Commissioning(options, listener)
  // Asks for the certificates while pairing is under way, so the node is known once pairing ends
  // and registration can follow.
  pair.mockImplementation(async () => {
    run.rememberProduct({ vendorId: 1, productId: 2 })
    await run.certify({ csr: 'request' })
  })
  void run.start()
  const [begin, name] = ['QXMatterSupportStartCommissionDeviceNotificaiton', 'QXMatterSupportStartSetNameNotificaiton']
  // Lets `start` get past its requests and subscribe; an event sent earlier would be lost. The
  // calling test must have switched to fake timers.
  await vi.advanceTimersByTimeAsync(10)
  for (const event of events) {
    // For the begin event the text is the code to pair with, which the replaced `pair` ignores;
    // for the other it is the device's name.
    DeviceEventEmitter.emit(event === 'begin' ? begin! : name!, 'Fountain')
    await vi.advanceTimersByTimeAsync(10)
  }
  return run
}
const plug = { endpointValue: 1, deviceType: ['266'], serverClusterList: [], clientClusterList: [] }

test.each([
  ['the name comes first', ['name', 'begin'], 'Fountain'],
  ['the name comes last', ['begin', 'name'], 'Fountain'],
  ['no name comes', ['begin'], 'Plug'],
] as const)('an iPhone adds the device once, under its name: %s', async (_, events, defaultName) => {
  vi.useFakeTimers()
  // An endpoint of another type than the product's 266, which must be left out of what the cloud
  // is sent.
  const root = { ...plug, endpointValue: 0, deviceType: ['22'] }
  vi.spyOn(pairUtils, 'matterMatterEndpointListCheck').mockResolvedValue([root, plug])
  await addOnIPhone(events)
  // Without a name, registration begins after this wait, and the cloud's name "Plug" is used. In
  // the other cases it shows that the device isn't registered a second time.
  await vi.advanceTimersByTimeAsync(180_000)
  expect(listener.added.mock.calls).toEqual([[{ deviceid: '10', defaultName, uiid: 30000 }, undefined]])
  expect(add.mock.calls.map(([fields]) => (fields as any).params.endpointList)).toEqual([[plug]])
})

test('a device that stops answering while it’s being added is removed from the Matter network again; if that gets no answer either, the user is told to reset it', async () => {
  vi.useFakeTimers()
  vi.spyOn(pairUtils, 'matterMatterEndpointListCheck').mockImplementation(never)
  const remove = vi.spyOn(MatterSdkBridge, 'unPairDevice').mockResolvedValue(undefined as never)
  await addOnIPhone(['name', 'begin'])
  await vi.advanceTimersByTimeAsync(180_000)
  expect([getFailureCodes(), remove.mock.calls]).toEqual([[30007], [['77']]])
  remove.mockImplementation(never)
  await addOnIPhone(['name', 'begin'])
  // Reading the endpoints is given up after 180 seconds and the removal after another 20. The
  // device is then still in the fabric, hence `needsReset`.
  await vi.advanceTimersByTimeAsync(360_000)
  expect(listener.failed.mock.calls.map(([{ needsReset }]) => needsReset)).toEqual([undefined, true])
  // Both `fail` and `close` ask for the removal, but they share one promise for each run.
  expect(remove).toHaveBeenCalledTimes(2) // once for each device
})

test.each([
  ['', false, [30005]],
  [', also after the user has left', true, []],
])(
  'if an iPhone loses the device after giving it certificates, it’s removed from the Matter network again%s',
  async (_, hasLeft, codes) => {
    vi.useFakeTimers()
    const remove = vi.spyOn(MatterSdkBridge, 'unPairDevice').mockResolvedValue(undefined as never)
    const run = await addOnIPhone([])
    // Keeps the helper's pairing, so the certificates are given before the connection is lost.
    const certify = pair.getMockImplementation()!
    pair.mockImplementation(async (...device) => {
      await certify(...device)
      // At this moment the device still counts as outside the fabric, so closing removes nothing;
      // the error that follows does.
      if (hasLeft) run.close()
      throw new Error('out of reach')
    })
    DeviceEventEmitter.emit('QXMatterSupportStartCommissionDeviceNotificaiton', 'code')
    await vi.advanceTimersByTimeAsync(10)
    expect([getFailureCodes(), remove.mock.calls]).toEqual([codes, [['77']]])
  },
)

test.each([
  ['while it is read', undefined, ['remove', 'shut down']],
  ['while the cloud is asked, which takes it in', { itemData: { deviceid: '10' } }, ['shut down']],
  ['while the cloud is asked, which refuses it', null, ['remove', 'shut down']],
])('a device that is given up %s leaves the fabric, unless it is in the home', async (_, reply, expected) => {
  vi.useFakeTimers()
  const calls: string[] = []
  // Both calls write to one list, as their order matters: the removal has to come before the
  // module is shut down.
  const note = (call: string) => async () => void calls.push(call) as never
  vi.spyOn(MatterSdkBridge, 'unPairDevice').mockImplementation(note('remove'))
  vi.spyOn(MatterSdkBridge, 'shutdownCommissioning').mockImplementation(note('shut down'))
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([])
  const isReading = reply === undefined
  vi.spyOn(pairUtils, 'matterMatterEndpointListCheck').mockImplementation(isReading ? never : async () => [plug])
  let answer = (_: unknown) => {}
  const run = await addOnIPhone([])
  // Set after `addOnIPhone`, which gives `add` a successful reply of its own.
  add.mockReturnValue(new Promise((done) => (answer = done)) as never)
  DeviceEventEmitter.emit('QXMatterSupportStartSetNameNotificaiton', 'Fountain')
  DeviceEventEmitter.emit('QXMatterSupportStartCommissionDeviceNotificaiton', 'code')
  await vi.advanceTimersByTimeAsync(10)
  // While the cloud is being asked, closing waits for its reply before it decides whether to
  // remove the device.
  run.close()
  await vi.advanceTimersByTimeAsync(10)
  answer(reply)
  await vi.advanceTimersByTimeAsync(10)
  expect(calls).toEqual(expected)
})

// `things` is the reply for the list of homes: an empty list was read, false means that it
// couldn't be. The device is removed if the cloud has refused it and the homes were read without
// finding it. Otherwise it stays in the fabric, and the user is told to reset it.
test.each([
  ['the cloud hasn’t answered: it may be in the home', undefined, [], [], 'noCloud', true],
  ['the cloud has refused it', null, [], [['77']], 'refused', undefined],
  ['the cloud has refused it, and the homes can’t be read: it may be there', null, false, [], 'noCloud', true],
])('after a registration without success: %s', async (_, reply, things, removed, kind, needsReset) => {
  vi.useFakeTimers()
  const remove = vi.spyOn(MatterSdkBridge, 'unPairDevice').mockResolvedValue(undefined as never)
  vi.spyOn(pairUtils, 'matterMatterEndpointListCheck').mockResolvedValue([plug])
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(things as never)
  homeStore.currentHome.id = 'home'
  await addOnIPhone([])
  add.mockResolvedValue(reply)
  DeviceEventEmitter.emit('QXMatterSupportStartSetNameNotificaiton', 'Fountain')
  DeviceEventEmitter.emit('QXMatterSupportStartCommissionDeviceNotificaiton', 'code')
  await vi.advanceTimersByTimeAsync(100)
  expect(remove.mock.calls).toEqual(removed)
  const [failure] = listener.failed.mock.lastCall!
  expect([failure.kind, failure.needsReset]).toEqual([kind, needsReset])
})
