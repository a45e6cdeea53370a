import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { LanCipher } from './LanCipher'
import { lanTransport } from './lanTransport'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'

/** What the phone finds in the local network: a device of the app's with `type`, without it another maker's bridge. */
const service = (name: string, type?: string) => ({
  name,
  fullName: `${name}.${type ? '_orvane' : '_hue'}._tcp`,
  addresses: ['192.168.1.5'],
  port: 80,
  txt: type ? { type, seq: 1 } : { bridgeid: 'b1' },
})
const native = { services: {} as Record<string, object>, scan: vi.fn(), getServices: () => native.services }
const onServiceEvent = vi.fn()
const realModule = NativeModules['RNQxMdnsModule']
let stopService = () => undefined as void

beforeEach(() => {
  vi.useFakeTimers()
  NativeModules['RNQxMdnsModule'] = native
  native.services = { a1: service('a1', 'plug'), a12: service('a12', 'plug') }
  currentUserStore.at = 'token'
  lanWorld.onMdnsServiceEvent = onServiceEvent
  stopService = MdnsService.start()
})
afterEach(() => {
  stopService()
  vi.useRealTimers()
  vi.clearAllMocks()
  NativeModules['RNQxMdnsModule'] = realModule
  currentUserStore.at = ''
  lanWorld.getThings = () => []
})

test('a device that has left the network unannounced is removed at the next check', () => {
  native.services = { a12: service('a12', 'plug'), b: service('b', 'plug') }
  expect(Object.keys(MdnsService.getService())).toEqual(['a1', 'a12', 'b'])
  expect(MdnsService.getServiceByDeviceid('a1')?.name).toBe('a1')
  vi.advanceTimersByTime(20_000)
  expect(Object.keys(MdnsService.getService())).toEqual(['a12', 'b'])

  MdnsService.start()
  MdnsService.stop()
  vi.advanceTimersByTime(20_000)
  native.scan.mockImplementationOnce(() => (native.services = {}))
  vi.advanceTimersByTime(60_000)
  expect(onServiceEvent.mock.calls).toEqual([
    ['remove', { type: 'plug', seq: 1 }, 'a12'],
    ['remove', { type: 'plug', seq: 1 }, 'b'],
  ])
  expect(native.scan).toHaveBeenCalledTimes(3)
})

test('another maker’s bridge doesn’t count as a device of the app', () => {
  const found = vi.fn()
  const listener = DeviceEventEmitter.addListener('foundHueBridge', found)
  DeviceEventEmitter.emit('RNQXMdnsResolved', service('bridge'))
  DeviceEventEmitter.emit('RNQXMdnsResolved', { ...service('printer'), fullName: 'printer._ipp._tcp' })
  listener.remove()
  expect(found.mock.calls).toEqual([[{ rawBridge: { id: 'b1', internalipaddress: '192.168.1.5' }, isDelete: false }]])
  expect(onServiceEvent).not.toHaveBeenCalled()
})

test('a device that has once encrypted its record must always do so, or its record is ignored', async () => {
  const thing = {
    deviceid: 'a1',
    devicekey: 'k',
    template: {},
    params: {},
    mdns: true,
    online: true,
  } as unknown as Device
  lanWorld.getThings = () => [thing]
  const iv = '0123456789abcdef'
  const encryptState = (power: string) => {
    const data1 = LanCipher.encryptionData({ iv, key: 'k', data: JSON.stringify({ power }) })
    return { encrypt: true, iv: LanCipher.encryptionBase64(iv), data1 }
  }
  /** Lets the device announce this record; returns the states that the app takes over, and whether it trusts the device. */
  const announce = (txt: object) => {
    const record = { ...service('a1', 'plug'), txt: { type: 'plug', seq: 2, ...txt } }
    native.services = { a1: record }
    DeviceEventEmitter.emit('RNQXMndsUpdateTxt', record)
    return [
      onServiceEvent.mock.calls.splice(0).map(([, txt]) => txt.params?.power),
      Boolean(MdnsService.getServiceByDeviceid('a1')),
    ]
  }
  const plain = { encrypt: false, data1: '{"power":"off"}' }
  expect(announce(plain)).toEqual([['off'], true])
  expect(announce(encryptState('on'))).toEqual([['on'], true])
  for (const strange of [plain, {}, { ...encryptState('off'), data1: 'AAAA' }])
    expect(announce(strange)).toEqual([[], false])
  const sent = await lanTransport.send({ thing, LAN: '/switch', params: {}, update: () => undefined })
  expect(sent).toEqual(WsErrors.ERROR_MDNS_SERVICE_IS_NULL)
  expect(announce(encryptState('off'))).toEqual([['off'], true])

  const createEncryptedService = (name: string) => ({
    ...service(name, 'plug'),
    txt: { type: 'plug', ...encryptState('on') },
  })
  const [first, other] = [createEncryptedService('a1'), createEncryptedService('a1 (2)')]
  native.services = { a1: first, 'a1 (2)': other }
  const getPlace = () => MdnsService.getServiceByDeviceid('a1')?.name
  expect(getPlace()).toBe('a1')
  MdnsService.trust(thing, other as never)
  expect(getPlace()).toBe('a1 (2)')
  const getAddresses = () => MdnsService.getServiceByDeviceid('a1')?.addresses
  native.services['a1 (2)'] = { ...other, addresses: ['192.168.1.66'] } // the same record from another address
  expect(getAddresses()).toEqual(other.addresses)
  MdnsService.distrust(thing)
  delete native.services['a1']
  expect(getAddresses()).toEqual(['192.168.1.66']) // it may have moved
  native.services['a1'] = first
  expect(getPlace()).toBe('a1')
  MdnsService.trust(thing, first as never)
  thing.mdns = true

  lanWorld.isAllowed = () => false
  expect(announce(encryptState('on'))[0]).toEqual([])
  expect(lanTransport.condition(thing, '/switch')).toBe(false)
  lanWorld.isAllowed = () => true
  expect(lanTransport.condition(thing, '/switch')).toBe(true)
})
