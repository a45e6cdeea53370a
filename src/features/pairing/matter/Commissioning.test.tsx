import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as pairUtils from '../../../connectivity/matter/MatterPairUtils'
import { MatterLocalStore } from '../../../connectivity/matter/MatterLocalStore'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Commissioning, type Order } from './Commissioning'

vi.mock('../../../connectivity/matter/MatterPairUtils', async (load) => ({ ...(await load<typeof pairUtils>()) }))

const { os, systemVersion } = phone
const listener = { failed: vi.fn(), added: vi.fn() }
const order: Order = {
  device: { type: 'ble' },
  wifi: { ssid: 'Home', password: 'sunflower' },
  code: '34970112332',
  isQrCode: false,
  vid: 1,
  pid: 2,
}
const never = () => new Promise<never>(() => undefined)
const prepare = vi.spyOn(pairUtils, 'prepareMatterControllerFunc')
const getNodeId = vi.spyOn(MatterServerApi, 'getServeMatterNodeId')
const pair = vi.spyOn(MatterSdkBridge, 'pairDeviceWithBLE')
const goOn = vi.spyOn(MatterSdkBridge, 'continuePairDevice').mockResolvedValue(undefined as never)
const add = vi.spyOn(MatterServerApi, 'addServerPartnerMatterDevice')
const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({ close: () => undefined } as never)
const question = { devicePtr: 1, paiAkid: 'ab', dac: 'dac', pai: 'pai' }
const codes = () => listener.failed.mock.calls.map(([{ CODE }]) => CODE)

beforeEach(() => {
  prepare.mockResolvedValue(true)
  getNodeId.mockResolvedValue('77')
  pair.mockImplementation(never)
})
afterEach(() => {
  Object.assign(phone, { os, systemVersion })
  vi.clearAllMocks()
})

test('without an identity of the app it fails once, and closing it hurts nobody', async () => {
  prepare.mockResolvedValue(false)
  getNodeId.mockResolvedValue(undefined)
  const run = new Commissioning(order, listener)
  await run.start() // the bridge throws at each step of closing
  run.close()
  expect([codes(), pair.mock.calls]).toEqual([[30001], []])
})

test('an unknown maker is asked about when there is no newer list; a run that was given up hears nothing more', async () => {
  vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(false)
  vi.spyOn(pairUtils, 'prepareMatterPAAFunc').mockRejectedValue(new Error('no list'))
  const run = new Commissioning(order, listener)
  void run.start()
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  expect(pair.mock.calls[0]![2]).toMatchObject({ codeType: 'maunalPairCode' })
  await run.verify(question)
  expect([goOn.mock.calls.length, run.rows]).toEqual([0, ['END', 'START', 'READY']])
  const [[{ confirmCallBack, cancelCallBack }]] = warn.mock.calls as [[any]]
  cancelCallBack()
  await vi.waitFor(() => expect(codes()).toEqual([30004]))
  confirmCallBack()
  DeviceEventEmitter.emit('MatterAttestation', question)
  expect([goOn.mock.calls.length, warn.mock.calls.length]).toEqual([0, 1])
})

test('what an earlier run has left at the bridge isn’t taken for the next device', async () => {
  const verify = vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(true)
  let give = (_: string) => {}
  getNodeId.mockReturnValue(new Promise((done) => (give = done)))
  const run = new Commissioning(order, listener)
  void run.start()
  DeviceEventEmitter.emit('MatterAttestation', question)
  expect([verify.mock.calls, goOn.mock.calls]).toEqual([[], []])
  give('77')
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  DeviceEventEmitter.emit('MatterAttestation', question)
  await vi.waitFor(() => expect(goOn).toHaveBeenCalledOnce())
  run.close()
})

test('without certificates it ends', async () => {
  vi.spyOn(MatterLocalStore.getInstance(), 'getMatterProductInfoByVidAndPid').mockReturnValue({ deviceTypeId: 266 })
  vi.spyOn(MatterServerApi, 'getServeDeviceMatterCerts').mockResolvedValue(undefined)
  const run = new Commissioning(order, listener)
  void run.start()
  await vi.waitFor(() => expect(pair).toHaveBeenCalledOnce())
  run.read({ vendorId: 1, productId: 2 })
  await run.certify({ csr: 'request' })
  expect(codes()).toEqual([30003])
})

test('a bridge that says no more ends it, but not while the user is asked; a wrong Wi-Fi is named', async () => {
  vi.useFakeTimers()
  vi.spyOn(pairUtils, 'verifyPaaList').mockReturnValue(false)
  vi.spyOn(pairUtils, 'prepareMatterPAAFunc').mockResolvedValue(false)
  const run = new Commissioning(order, listener)
  void run.start()
  await vi.advanceTimersByTimeAsync(100_000)
  await run.verify(question)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(codes()).toEqual([])
  ;(warn.mock.lastCall as [any])[0].confirmCallBack()
  await vi.advanceTimersByTimeAsync(180_000)
  expect(codes()).toEqual([30003])
  vi.useRealTimers()
  pair.mockRejectedValue(Object.assign(new Error('no such Wi-Fi'), { code: '264' }))
  await new Commissioning(order, listener).start()
  expect(listener.failed.mock.lastCall![1]).toBe('wifi')
})

test.each([
  ['the name comes first', ['name', 'begin']],
  ['the name comes last', ['begin', 'name']],
])('an iPhone adds the device once, under its name: %s', async (_, events) => {
  Object.assign(phone, { os: 'ios', systemVersion: '17.5' })
  const real = NativeModules['QXMattertSupportBridge']
  NativeModules['QXMattertSupportBridge'] = { openMatterSupport: never }
  vi.spyOn(MatterHubManager.getInstance(), 'checkIsSuitableHubByServiceList').mockReturnValue(true)
  const product = { deviceTypeId: 266 }
  vi.spyOn(MatterLocalStore.getInstance(), 'getMatterProductInfoByVidAndPid').mockReturnValue(product)
  vi.spyOn(MatterLocalStore.getInstance(), 'getMatterControllerInfo').mockReturnValue({ adminSubject: '1' })
  const certificates = { nocCert: 'n', rcacCert: 'r', matterFabricId: 'f', matterNodeId: '77' }
  vi.spyOn(MatterServerApi, 'getServeDeviceMatterCerts').mockResolvedValue(certificates)
  vi.spyOn(MatterSdkBridge, 'onNOCChainGeneration').mockResolvedValue(undefined as never)
  const plug = { endpointValue: 1, deviceType: ['266'], serverClusterList: [], clientClusterList: [] }
  const root = { ...plug, endpointValue: 0, deviceType: ['22'] }
  vi.spyOn(pairUtils, 'matterMatterEndpointListCheck').mockResolvedValue([root, plug])
  add.mockResolvedValue({ itemData: { deviceid: '10', name: 'Plug', extra: { uiid: 30000 } } })
  const run = new Commissioning(order, listener)
  pair.mockImplementation(async () => {
    run.read({ vendorId: 1, productId: 2 })
    await run.certify({ csr: 'request' })
  })
  void run.start()
  await vi.waitFor(() => expect(getNodeId).toHaveBeenCalledOnce())
  await new Promise((done) => setTimeout(done, 10))
  const emit = {
    begin: () => DeviceEventEmitter.emit('QXMatterSupportStartCommissionDeviceNotificaiton', 'payload'),
    name: () => DeviceEventEmitter.emit('QXMatterSupportStartSetNameNotificaiton', 'Fountain'),
  }
  for (const event of events) {
    emit[event as keyof typeof emit]()
    await new Promise((done) => setTimeout(done, 10))
  }
  const added = { deviceid: '10', defaultName: 'Fountain', uiid: 30000 }
  await vi.waitFor(() => expect(listener.added.mock.calls).toEqual([[added, undefined]]))
  expect(add.mock.calls.map(([fields]) => (fields as any).params.endpointList)).toEqual([[plug]])
  NativeModules['QXMattertSupportBridge'] = real
})
