import { DeviceEventEmitter } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { MatterSdkModule } from '../matter'
import { watchNetwork } from '../network'
import { answerOf } from '../registry'
import { YkInfraredReactModule } from '../infrared'
import { changePhone } from './phone'
import { listenToSimulator } from './simulator'

afterEach(() => vi.unstubAllGlobals())

test('radios ask the simulator and pass on its answers and failures', async () => {
  const replies = [
    { result: { isInitSuccess: true, isLoginSuccess: true } },
    { failure: { code: 259, message: 'Late' } },
  ]
  const fetch = vi.fn(async (..._: unknown[]) => Response.json(replies.shift()))
  vi.stubGlobal('fetch', fetch)
  vi.stubGlobal('location', {})
  expect(await answerOf((callback) => YkInfraredReactModule.login('a', 'b', callback))).toMatchObject({
    isLoginSuccess: true,
  })
  expect(fetch).toHaveBeenCalledWith(
    '/sim/native/YkInfraredReactModule/login',
    expect.objectContaining({ method: 'POST', body: '{"args":["a","b"]}' }),
  )
  await expect(MatterSdkModule.stopSearchMatterDevice()).rejects.toMatchObject({ code: 259, message: 'Late' })
})

test('a radio that is long silent leaves the connection to others, and is heard all the same', async () => {
  const fetch = vi.fn(async (..._: any[]) => Response.json({ isLate: true }))
  vi.stubGlobal('fetch', fetch)
  vi.stubGlobal('location', {})
  vi.stubGlobal('EventSource', class {})
  listenToSimulator()
  const answer = MatterSdkModule.searchMatterDevice('code', {})
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledOnce())
  DeviceEventEmitter.emit(fetch.mock.calls[0]![1].headers['x-late'], { result: { type: 'ble' } })
  expect(await answer).toEqual({ type: 'ble' })
})

test('without a simulator a radio fails by name', async () => {
  await expect(MatterSdkModule.stopSearchMatterDevice()).rejects.toThrow('MatterSdkModule.stopSearchMatterDevice')
})

test('the network follows the panel', async () => {
  const seen: boolean[] = []
  const stop = watchNetwork(({ isInternetReachable }) => seen.push(isInternetReachable))
  await vi.waitFor(() => expect(seen).toEqual([true]))
  changePhone({ network: 'local' })
  changePhone({ network: 'wifi' })
  stop()
  changePhone({ network: 'none' })
  changePhone({ network: 'wifi' })
  expect(seen).toEqual([true, false, true])
})
