import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { forgetCertificate } from './certificates'
import { DeviceLanHttp, LanRequestDispatcher } from './LanHttpClient'

const standIn = NativeModules['LanModule']
const request = vi.fn()
beforeEach(() => {
  NativeModules['LanModule'] = { request }
  request.mockResolvedValue({ status: 200, body: '{"ok":1}', certificate: 'first' })
})
afterEach(async () => {
  NativeModules['LanModule'] = standIn
  request.mockReset()
  await DataStorageUtils.clear()
})

test('fields are added to the address', async () => {
  const url = 'http://192.168.1.2:8080/list'
  expect(await LanRequestDispatcher.get('LAN', { url, params: { a: 1, 'b c': 'ä' } })).toEqual({ ok: 1 })
  await LanRequestDispatcher.get('LAN', { url: `${url}?x=1`, params: { a: 1 } })
  expect(await LanRequestDispatcher.get('other', { url })).toBeUndefined()
  expect(request.mock.calls.map(([{ port, path }]) => [port, path])).toEqual([
    [8080, '/list?a=1&b%20c=%C3%A4'],
    [8080, '/list?x=1&a=1'],
  ])
})

test('any status but 200 is a failure', async () => {
  request.mockResolvedValue({ status: 404, body: '' })
  const sending = DeviceLanHttp.put('http://192.168.1.2/light', { on: true })
  await expect(sending).rejects.toThrow('response is null or response.state!==200404')
})

test('a device must always show the certificate of the first connection, whatever its address', async () => {
  const switchLight = (address: string, peer?: string) => DeviceLanHttp.put(`https://${address}/light`, {}, { peer })
  await switchLight('192.168.1.2', 'bridge')
  await switchLight('192.168.1.3', 'bridge')
  expect(request.mock.calls.map(([{ certificate }]) => certificate)).toEqual([undefined, 'first'])
  request.mockResolvedValue({ status: 200, body: '{}', certificate: 'second' })
  await expect(switchLight('192.168.1.2', 'bridge')).rejects.toThrow()
  await forgetCertificate('bridge')
  await switchLight('192.168.1.2', 'bridge')
})

test('an address that can’t be read isn’t repeated in the error, as it may hold a key', async () => {
  await expect(DeviceLanHttp.put('https://fe80::1/api/key/lights', {})).rejects.toThrow(/^no address$/)
})

test.each(['8.8.8.8', '172.32.0.1', 'bridge.example', '10.0.0.1.example.com'])(
  '%s is refused, as it isn’t an address of a home network',
  async (address) => {
    await expect(DeviceLanHttp.put(`https://${address}/`, {})).rejects.toThrow()
    expect(request).not.toHaveBeenCalled()
  },
)
