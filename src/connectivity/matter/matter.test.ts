/*
 * Runs the Matter code against a mocked native module and fake timeouts, from connecting and
 * subscribing to sending commands, pairing and storing certificates. Each test starts with
 * controller info set and with native calls that succeed, then overrides the calls it is about.
 * Time moves only when a test advances it, so waits of minutes pass at once. The classes under
 * test keep state between tests, which is why many tests end by unsubscribing, clearing the
 * storage or restoring a spy.
 */
import { observable, runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MatterStorageKeys } from '../../core/config/matter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { keyValue } from '../../core/storage/keyValue'
import { emitNative } from '../../native/standIns/emit'
import type { Device } from '../device'
import { getAttributes } from './attributes'
import { getClusterAttributeListByFeatureValue, numberToBinary } from './MatterClusterUtils'
import { hasSubscription, openMatterCommisioning, subscribeMatter, unsubscribeMatter } from './MatterControlManager'
import { MatterClusterIds as ids, MatterDeviceType } from './matterIds'
import { MatterLocalStore } from './MatterLocalStore'
import { getInitCutomMatterParams, getMatterEndpointList } from './MatterPairUtils'
import { type MatterReport, MatterReportDispatcher } from './MatterReportDispatcher'
import { MatterSdkBridge } from './MatterSdkBridge'
import { findHigherPriorityDeviceTypeId, getBrigeNodeMatterType, getMatterTypeClusterTypes } from './MatterTypeUtils'
import { clearEmitterAndListener, startMatterSearchListener } from './MatterMdnsSearch'
import { WsErrors } from '../socket/wsErrors'
import { matterTransport } from './matterTransport'
import { MatterServerApi } from './MatterServerApi'
import { matterWorld } from './matterWorld'

const { aggregator, extendedColorLight, pluginMatterType } = MatterDeviceType
/**
 * With this set, calls get past the check that the first test shows failing.
 */
const info = { adminSubject: '1' }
const native = {
  connectNode: vi.fn(),
  disconnectNode: vi.fn(),
  useNewDeviceController: vi.fn(),
  registerDeviceStateChange: vi.fn(),
  callCluster: vi.fn(),
  openCommisioningWindow: vi.fn(),
  searchMatterDevice: vi.fn(),
  stopSearchMatterDevice: vi.fn(),
  pairDeviceWithAddress: vi.fn(),
  createKeyPairAndCSR: vi.fn(),
  getAppCompressedFabricId: vi.fn(),
}
/**
 * Kept so that `afterEach` can put it back.
 */
const realModule = NativeModules['MatterSdkModule']

beforeEach(() => {
  // Only timeouts are faked. Promises and the clock stay real, so advancing the time doesn't
  // change `Date.now()`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  NativeModules['MatterSdkModule'] = native
  // The reset drops the calls and answers of the test before. Without it, counts such as
  // `toHaveBeenCalledTimes(1)` would include earlier tests.
  for (const operation of Object.values(native)) operation.mockReset().mockResolvedValue('done')
  void MatterSdkBridge.setControllerInfo(info)
})
afterEach(() => {
  vi.useRealTimers()
  NativeModules['MatterSdkModule'] = realModule
  void MatterSdkBridge.setControllerInfo()
  matterWorld.getThings = () => []
})

/**
 * All records share the device id 'd' and the node id '7' unless a test overrides them, so a child
 * with `parentid: 'd'` belongs to the bridge of its test. `fields` replaces whole top-level
 * fields, `params` included.
 */
const createThing = (protocol: object, fields: object = {}): Device =>
  ({ deviceid: 'd', params: {}, protocol: { matterNodeId: '7', ...protocol }, ...fields }) as unknown as Device

test('without certificates nothing is sent to the phone’s Matter controller', async () => {
  await MatterSdkBridge.setControllerInfo()
  const calls = [
    MatterSdkBridge.createClusterAndConnect('ClusterTypeOnOff', '1'),
    MatterSdkBridge.pairDeviceWithAddress('', '', { codeType: 'qrcode' }),
    MatterSdkBridge.unPairDevice('1'),
  ]
  for (const call of calls)
    await expect(call).rejects.toMatchObject({ errorCode: 256, errorMessage: 'not set controller info' })
  // The refusal has to come before the native module is reached, not from it.
  expect(native.connectNode).not.toHaveBeenCalled()
})

test('a node that can’t be reached is tried with growing pauses, then given up', async () => {
  native.connectNode.mockRejectedValue(new Error('no route'))
  const connecting = MatterSdkBridge.createClusterAndConnectAndKeepAlive('ClusterTypeOnOff', '1')
  // The expectation is attached before time moves. Otherwise the promise could reject while nobody
  // handles it, and the run would report an unhandled rejection.
  const outcome = expect(connecting).rejects.toThrow('no route')
  await vi.advanceTimersByTimeAsync(1000)
  // The first try starts at once and the second within a second.
  expect(native.connectNode).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(60_000)
  // One try and five repeats, then the last error reaches the caller.
  expect(native.connectNode).toHaveBeenCalledTimes(6)
  await outcome
})

test('a command to a node that doesn’t answer fails after 12 seconds', async () => {
  // This promise never settles, so only the code's own time limit can end a try.
  native.connectNode.mockReturnValue(new Promise(() => undefined))
  const outcome = expect(MatterSdkBridge.createClusterAndConnect('ClusterTypeOnOff', '2')).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(11_000)
  // The second try has begun although the first was never answered. Both together must be over at
  // 12 seconds.
  expect(native.connectNode).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(1000)
  await outcome
})

test('a node has one connection, as long as the app is subscribed to it', async () => {
  const connect = () => MatterSdkBridge.createClusterAndConnect('ClusterTypeOnOff', '3')
  // Two calls at the same moment have to share one native connection.
  await Promise.all([connect(), connect()])
  expect(native.connectNode).toHaveBeenCalledTimes(1)
  await MatterSdkBridge.manuallyDisconnectNode('3')
  // The first call has already ended the connection, so a second one is an error.
  await expect(MatterSdkBridge.manuallyDisconnectNode('3')).rejects.toThrow()
  await connect()
  expect(native.connectNode).toHaveBeenCalledTimes(2)
})

test('a failed search doesn’t stop the next one', async () => {
  native.searchMatterDevice.mockRejectedValueOnce(new Error('off'))
  await expect(MatterSdkBridge.searchMatterDevice('code')).rejects.toThrow('off')
  // Fifteen minutes pass. A timeout left over from the failed search would show up here as a stop
  // call, which could end a later search.
  await vi.advanceTimersByTimeAsync(900_000)
  expect(native.stopSearchMatterDevice).not.toHaveBeenCalled()
})

test('errors of the phone’s Matter controller keep their code', async () => {
  // The native code is a string, and callers get it as the number 259.
  native.pairDeviceWithAddress.mockRejectedValue({ code: '259', message: 'time-out' })
  const pairing = MatterSdkBridge.pairDeviceWithAddress('fe80::1', '123', { codeType: 'qrcode' })
  await expect(pairing).rejects.toMatchObject({ errorCode: 259, errorMessage: 'time-out' })
})

test('a node whose reports are refused is tried again', async () => {
  matterWorld.getThings = () => [createThing({ matterType: pluginMatterType })]
  native.registerDeviceStateChange.mockRejectedValueOnce(new Error('busy'))
  const both = [subscribeMatter('7'), subscribeMatter('7')]
  // The first call carries the subscription and the second, made while that is under way, answers
  // false. The refused registration doesn't turn the first answer into false, as it is repeated
  // later.
  expect(await Promise.all(both)).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(1000)
  expect(native.registerDeviceStateChange).toHaveBeenCalledTimes(2)
  expect(await subscribeMatter('7')).toBe(true)
  // The subscription outlives the test unless it is ended, and later tests use node 7 too.
  unsubscribeMatter('7')
})

test('a node that doesn’t answer a command is given up after a while, and the next one goes by the cloud', async () => {
  const update = vi.fn()
  // There is no `splitMatterParams`, so `matterTransport` sends the params as one part, and
  // `parseMatterParams` supplies the cluster call.
  const protocol = {
    matterType: pluginMatterType,
    parseMatterParams: () => ({ clusterType: 'ClusterTypeOnOff', clusterMethod: 'on', matterFuncParams: [] }),
  }
  // The test and the code under test share this one object, so changes to `matter` and `online`
  // are seen on both sides.
  const thing = Object.assign(createThing(protocol), { matter: true, online: true })
  matterWorld.getThings = () => [thing]
  await subscribeMatter('7')
  expect(matterTransport.condition(thing)).toBe(true)
  native.callCluster.mockReturnValue(new Promise(() => undefined))
  // Not awaited yet: it can't end before the time is advanced below.
  const sent = matterTransport.send({ thing, params: { switch: 'on' }, update })
  await vi.advanceTimersByTimeAsync(10_000)
  // The time-out becomes its own error code. `update` isn't called because no part was accepted,
  // so the record keeps its old state.
  expect([await sent, update.mock.calls.length]).toEqual([WsErrors.ERROR_TIMOUT, 0])
  await vi.advanceTimersByTimeAsync(2000)
  thing.matter = true // it is linked to again
  // `condition` needs more than a link: after the unanswered command the node doesn't count as
  // reliable, which leaves the command to another transport.
  expect(matterTransport.condition(thing)).toBe(false)
  thing.online = false
  // Once the device is offline, the direct way is allowed again despite the earlier failure.
  expect(matterTransport.condition(thing)).toBe(true)
  unsubscribeMatter('7')
})

test('opening the pairing mode of a node that doesn’t answer fails, too', async () => {
  native.openCommisioningWindow.mockReturnValue(new Promise(() => undefined))
  const outcome = expect(openMatterCommisioning({ nodeId: '8' })).rejects.toThrow('timeout')
  await vi.advanceTimersByTimeAsync(10_000)
  await outcome
})

test('the app subscribes to a new user’s nodes, also if the certificates and devices are loaded late', async () => {
  await MatterSdkBridge.setControllerInfo()
  matterWorld.getThings = () => [createThing({ matterType: pluginMatterType })]
  // The key pair fails once before it succeeds. A certificate request needs its result, so this
  // failure doesn't count as a call of `certify`.
  native.createKeyPairAndCSR.mockRejectedValueOnce(new Error('busy')).mockResolvedValue({ csr: 'c' })
  native.getAppCompressedFabricId.mockResolvedValue('0A')
  const certify = vi.spyOn(MatterServerApi, 'getServeAppMatterCerts')
  // The first answer brings no certificates, the second does, hence the two calls expected below.
  certify.mockResolvedValueOnce(undefined).mockResolvedValue({ matterNodeId: '1' } as never)
  const keep = vi.spyOn(MatterLocalStore.getInstance(), 'setMatterControllerInfo').mockResolvedValue()
  // Six failures are as many as one row of tries makes in the test of growing pauses, so
  // subscribing has to survive a whole row that fails.
  for (let i = 0; i < 6; i++) native.connectNode.mockRejectedValueOnce(new Error('no route'))
  startMatterSearchListener()
  // The name holds 'a' and '7', while the fabric id is '0A': they differ in case and in a leading
  // zero, and the node must still be subscribed to.
  emitNative('SEARCH_MATTER_DEVICE', { serviceName: 'a-7' }) // nodes announce themselves only once
  await vi.advanceTimersByTimeAsync(60_000)
  expect(certify).toHaveBeenCalledTimes(2)
  expect(hasSubscription('7')).toBe(true)
  clearEmitterAndListener()
  // Clearing the listener has to end the subscriptions as well, not just the search.
  expect(hasSubscription('7')).toBe(false)
  // `keep` replaces a method of the shared store, which the tests of stored certificates below
  // need in its real form.
  for (const spy of [certify, keep]) spy.mockRestore()
})

test('a bridge is asked for its own attributes and those of all devices behind it', () => {
  // Returns a function, because the records offer their endpoints through getters.
  const endpoint = (endpointValue: number) => () => [{ endpointValue }]
  const behind = { parentid: 'd' }
  const things = [
    createThing({ matterType: aggregator }),
    createThing(
      { ...behind, matterType: pluginMatterType, getOnOffEndpointInfo: endpoint(3) },
      { params: { subDeviceEndpointValue: 3 } },
    ),
    createThing(
      {
        ...behind,
        matterType: extendedColorLight,
        getOnOffEndpointInfo: endpoint(4),
        getLevelEndpointInfo: endpoint(4),
        getColorEndpointInfo: endpoint(4),
        // `isSupportXYColorControl` is left out, so the X and Y attributes must be missing from
        // the result.
        isSupportHSColorControl: () => true,
        isSupportCTColorControl: () => true,
      },
      { params: { subDeviceEndpointValue: 4 } },
    ),
    createThing({ ...behind, matterNodeId: '8', matterType: pluginMatterType }),
  ]
  // The list contains the bridge too. Having no `parentid`, it isn't taken for a device behind
  // itself.
  const seen = getAttributes(things[0]!, things)
  // The order counts: the bridge first, then for each device its reachability before its own
  // attributes. The last record has the right parent but node id 8, so it adds nothing.
  expect(seen.map(({ endpointId, clusterId, attributeId }) => [endpointId, clusterId, attributeId])).toEqual([
    ['0', ids.NORMAL_CLUSTER_ID, ids.PARTS_LIST_ATTRIBUTE_ID],
    [3, ids.BASIC_INFO_CLUSTER_ID, ids.REACHABLE_ATTRIBUTE_ID],
    [3, ids.ON_OFF_CLUSTER_ID, ids.ONOFF_ATTRIBUTE_ID],
    [4, ids.BASIC_INFO_CLUSTER_ID, ids.REACHABLE_ATTRIBUTE_ID],
    [4, ids.ON_OFF_CLUSTER_ID, ids.ONOFF_ATTRIBUTE_ID],
    [4, ids.LEVEL_CONTROL_CLUSTER_ID, ids.LEVEL_ATTRIBUTE_ID],
    [4, ids.COLOR_CONTROL_CLUSTER_ID, ids.COLOR_ATTRIBUTE_CURRENT_HUE],
    [4, ids.COLOR_CONTROL_CLUSTER_ID, ids.COLOR_ATTRIBUTE_CURRENT_SATURATIO],
    [4, ids.COLOR_CONTROL_CLUSTER_ID, ids.COLOR_ATTRIBUTE_TEMPERATURE_ID],
    [4, ids.COLOR_CONTROL_CLUSTER_ID, ids.COLOR_ATTRIBUTE_COLOR_MODE_ID],
  ])
})

test('a device that is added after its bridge is subscribed to, too', async () => {
  native.getAppCompressedFabricId.mockResolvedValue('0A')
  const bridge = createThing({ matterType: aggregator })
  // Makes a new object at each call, as a reload of the home would, so equal devices can't be
  // recognised by identity.
  const getPlug = (endpointValue: number) => {
    const own = { parentid: 'd', matterType: pluginMatterType, getOnOffEndpointInfo: () => [{ endpointValue }] }
    return createThing(own, { params: { subDeviceEndpointValue: endpointValue } })
  }
  // With `deep: false` the records stay plain objects, and only replacing the list triggers
  // reactions.
  const things = observable.box([bridge], { deep: false })
  matterWorld.getThings = () => things.get()
  // Reduces each registration to the endpoint ids it asked for, which are in the second argument.
  const getAsked = () =>
    native.registerDeviceStateChange.mock.calls.map(([, asked]) => asked.map(({ endpointId }: any) => endpointId))
  startMatterSearchListener()
  emitNative('SEARCH_MATTER_DEVICE', { serviceName: 'a-7' })
  // Advancing by 0 lets pending promises and due timeouts run without moving the time.
  await vi.advanceTimersByTimeAsync(0)
  expect(getAsked()).toEqual([['0']])
  const setThings = async (...next: Device[]) => {
    runInAction(() => things.set(next))
    await vi.advanceTimersByTimeAsync(0)
  }
  await setThings(bridge, getPlug(3))
  await setThings(bridge, getPlug(3)) // a reload of the home
  // Endpoint 3 appears twice, for reachability and for on/off. Two updates lead to one
  // registration, since the reloaded plug asks for nothing new.
  expect(getAsked().slice(1)).toEqual([['0', 3, 3]])
  await setThings(bridge)
  await setThings(bridge, getPlug(3))
  // The removal causes no registration, but it has to be noticed: otherwise the returning plug
  // would look already subscribed to.
  expect(getAsked().slice(2)).toEqual([['0', 3, 3]])
  clearEmitterAndListener()
})

test('reports that come before the device is loaded aren’t lost', () => {
  const dispatcher = new MatterReportDispatcher()
  const [first, next] = [{ value: 1 }, { value: 2 }] as unknown as MatterReport[]
  // Nobody listens yet, so the dispatcher has to keep this report.
  dispatcher.dispatch(first!)
  const heard: unknown[] = []
  const stop = dispatcher.addHandler({ filter: () => true, handler: ({ value }) => heard.push(value) })
  dispatcher.dispatch(next!)
  // The kept report is handed over when the handler is added, ahead of the newer one.
  expect(heard).toEqual([1, 2])
  stop()
})

test('device types and features are recognised', () => {
  expect(getMatterTypeClusterTypes(aggregator)).toEqual([
    'ClusterTypeDescription',
    'BasicInfoCluster',
    'ClusterTypeOnOff',
    'ColorControlCluster',
    'LevelControlCluster',
  ])
  expect(() => getMatterTypeClusterTypes(1)).toThrow()
  const best = (...types: number[]) => findHigherPriorityDeviceTypeId(types.map(String))
  // The result depends on rank, not on position: the aggregator wins although it comes last.
  expect(best(pluginMatterType, extendedColorLight, aggregator)).toBe(String(aggregator))
  expect(best(pluginMatterType, extendedColorLight)).toBe(String(extendedColorLight))
  // 19 is `bridgeNode` (0x0013), which says nothing about what the device can do, so the type of
  // the other endpoint is wanted.
  const endpoints = [{ deviceType: ['19'] }, { deviceType: [String(pluginMatterType)] }]
  expect(getBrigeNodeMatterType(endpoints)).toBe(String(pluginMatterType))
  // 6 is 4 + 2, hence '110'. A negative number gives an empty text instead of a sign.
  expect([0, 6, -1].map(numberToBinary)).toEqual(['0', '110', ''])
  // Bits 0 and 4 are set, which pick the first and the fifth entry of the feature map.
  const features = getClusterAttributeListByFeatureValue(ids.COLOR_CONTROL_CLUSTER_ID, 0b1_0001)
  expect(features.map(({ feature }) => feature)).toEqual(['hueSaturation', 'colorTemperature'])
  // The on/off cluster has no entry in the feature map, so even five set bits yield nothing.
  expect(getClusterAttributeListByFeatureValue(ids.ON_OFF_CLUSTER_ID, 31)).toEqual([])
})

test('a new light’s endpoints are read, also if the first try fails', async () => {
  const answers: Record<string, unknown> = {
    getEndpointList: [1],
    getServerClusterList: [ids.COLOR_CONTROL_CLUSTER_ID],
    getClientClusterList: [],
    getDeviceTypeList: [String(extendedColorLight)],
    getCTPhyMin: 153,
    getCTPhyMax: 500,
    getCurrentColorMode: 2,
  }
  native.callCluster.mockImplementation(async (_device, _cluster, method) => answers[method])
  const node = { nodeid: '9', fabricId: 'f' }
  // Taken before the mock is replaced, so that the failing version below can still pass calls on
  // to it.
  const read = native.callCluster.getMockImplementation()!
  let failures = 2
  native.callCluster.mockImplementation(async (...args) => {
    // The counter goes down only for this method, as the name is compared first. From 2 it fails
    // twice (2, then 1) and lets the third call through at 0.
    if (args[2] === 'getServerClusterList' && failures-- > 0) throw new Error('busy')
    return read(...args)
  })
  // No time is advanced, so the repeated tries can't be waiting for a timeout.
  const endpoints = (await getMatterEndpointList(node))!
  // 31 sets all five bits of the colour features. None of the answers above gives that number.
  expect(getInitCutomMatterParams({ deviceTypeId: extendedColorLight }, node, endpoints)).toMatchObject({
    matterNodeId: '9',
    matterFabricId: 'f',
    colorMode: 2,
    colorTempPhysicalMinMireds: 153,
    colorControlClusterFeatures: 31,
  })
  // Three failures use up the tries, and the result is undefined rather than a rejection.
  failures = 3
  expect(await getMatterEndpointList(node)).toBeUndefined()
})

test('each account has its own certificates, and they are stored encrypted', async () => {
  const store = MatterLocalStore.getInstance()
  currentUserStore.apikey = 'first'
  await store.setMatterControllerInfo({ adminSubject: 'secret subject' })
  currentUserStore.apikey = 'second'
  await store.init()
  // The second account mustn't see what the first has saved, even after loading.
  expect(store.getMatterControllerInfo()).toBeUndefined()
  currentUserStore.apikey = 'first'
  // Switching back is enough, with no further `init`: the lookup follows the current account.
  expect(store.getMatterControllerInfo()).toEqual({ adminSubject: 'secret subject' })
  // Goes through every stored value, whatever its key, so a plain copy in another place would be
  // found too.
  for (const key of await keyValue.getAllKeys()) expect(await keyValue.getItem(key)).not.toContain('secret subject')
  currentUserStore.apikey = ''
  await keyValue.clear()
})

test('a full phone can still add Matter devices: what the public list says needn’t be stored', async () => {
  const store = MatterLocalStore.getInstance()
  // From here every write fails, yet the two calls below mustn't reject.
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('the phone is full'))
  await store.setMatterDCLPPAList([{ subjectKeyId: 'AB' }])
  await store.setMatterProductInfo('5_6', { deviceTypeId: 266 })
  write.mockRestore()
  // Both values are still there for this run of the app, from memory.
  expect(store.getMatterDCLPAAList()).toHaveLength(1)
  expect(store.getMatterProductInfoByVidAndPid('5_6')).toEqual({ deviceTypeId: 266 })
})

test('saving a product while the stored ones are being loaded loses none of them', async () => {
  const store = MatterLocalStore.getInstance()
  const { LOCAL_MATTER_PRODUCT_INFO } = MatterStorageKeys
  await keyValue.setItem(LOCAL_MATTER_PRODUCT_INFO, JSON.stringify({ '3_4': { deviceTypeId: 14 } }))
  // Bound before the spy is set, as the mock would otherwise call itself.
  const readItem = keyValue.getItem.bind(keyValue)
  const reading = vi.spyOn(keyValue, 'getItem').mockImplementation(async (key) => {
    const text = await readItem(key)
    // Saves a product after the stored text has been read but before `init` receives it, so `init`
    // goes on with a text that lacks '1_2'. The check stops further reads from saving again once
    // '1_2' is in memory.
    if (key === LOCAL_MATTER_PRODUCT_INFO && !store.getMatterProductInfoByVidAndPid('1_2'))
      void store.setMatterProductInfo('1_2', { deviceTypeId: 266 })
    return text
  })
  await store.init()
  reading.mockRestore()
  const getSavedTypes = () => ['1_2', '3_4'].map((key) => store.getMatterProductInfoByVidAndPid(key)?.deviceTypeId)
  expect(getSavedTypes()).toEqual([266, 14])
  // The stored text must hold both products as well. The array is compared in order: the loaded
  // one first, then the new one.
  expect(Object.keys((await DataStorageUtils.get(LOCAL_MATTER_PRODUCT_INFO))!)).toEqual(['3_4', '1_2'])
  await keyValue.clear()
})
