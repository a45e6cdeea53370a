import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { InfraredSend, RemoteControl, YkInfraredReactModule } from '../../native/infrared'
import { InfraredApi } from './InfraredApi'
import { InfraredStore } from './InfraredStore'
import { YkInfraredHelper } from './YkInfraredHelper'

const calls: unknown[] = []
/** Stands in for the phone's kit for infrared remotes. Each operation answers at once, or never. */
const kit: Record<string, (...args: any[]) => void> = {}
Object.assign(NativeModules, { YkInfraredReactModule: kit })
const mockOperation = (name: keyof YkInfraredReactModule, answer?: unknown) => {
  kit[name] = (...args) => {
    calls.push([name, ...args.slice(0, -1)])
    if (answer !== undefined) args.at(-1)(answer)
  }
}

beforeEach(() => {
  calls.length = 0
  mockOperation('login', { isInitSuccess: true, isLoginSuccess: true })
  vi.spyOn(InfraredApi, 'sendInfraredCodeByYkApi').mockImplementation(async () => {
    calls.push('from afar')
    return { error: 0 }
  })
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  await InfraredStore.clear()
  Object.assign(currentUserStore, { phoneNumber: '', email: '' })
})

const code = { isShareReceiver: false, rc_command: 'x' } as InfraredSend

it('sends codes through the phone, or through the cloud if that fails or the user is a guest', async () => {
  Object.assign(currentUserStore, { phoneNumber: '+491', email: 'a@b.test' })
  mockOperation('sendInfraredCMD', { error: 1 })
  await YkInfraredHelper.sendInfraredCode(code)
  expect(calls).toEqual([['login', 'yk_+491', expect.any(String)], ['sendInfraredCMD', code], 'from afar'])
  await YkInfraredHelper.sendInfraredCode({ ...code, isShareReceiver: true })
  expect(calls.slice(3)).toEqual(['from afar'])
  await YkInfraredHelper.sendInfraredCode(code, () => calls.length < 5) // something else was pressed while the kit tried
  expect(calls.slice(4)).toEqual([['sendInfraredCMD', code]])
})

it('gives up after 30 s without an answer from the kit', async () => {
  vi.useFakeTimers()
  mockOperation('getDeviceBrandList')
  const brands = YkInfraredHelper.getBrandListByYkSdk({ macAddress: 'm', tid: 2 })
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await brands).toEqual([])
  mockOperation('getDeviceBrandList', { brandArray: [{ bid: 1, name: 'first' }, null, { bid: 2 }, { bid: 1 }] })
  expect(await YkInfraredHelper.getBrandListByYkSdk({ macAddress: 'm', tid: 2 })).toEqual([
    { bid: 1, name: 'first' },
    { bid: 2 },
  ])
})

it('offers only remotes that can be tried', async () => {
  const found = [null, { rid: 'without a test code' }, { rid: 'r', rc_command: '1' }]
  mockOperation('getMatchRemoteControlList', { matchRemoteControlArray: found })
  const query = { macAddress: 'm', tid: 2, bid: 1 } as const
  expect(await YkInfraredHelper.getMatchRcListByYkSdk(query)).toEqual([found[2]])
})

it('returns a remote from the kit only once our cloud has saved it for guests', async () => {
  const withoutKeys = { rid: 'r', zip: 1 } as RemoteControl // stored by another client
  vi.spyOn(InfraredApi, 'getInfraredRcByQxApi').mockResolvedValue(withoutKeys)
  const save = vi.spyOn(InfraredApi, 'saveInfraredRcByQxApi').mockResolvedValueOnce(false).mockResolvedValue(true)
  mockOperation('getRemoteControl', { remoteControl: JSON.stringify({ rid: 'r', zip: 1, rcCommand: {} }) })
  const find = () => YkInfraredHelper.getRemoteControl({ macAddress: 'm', rid: 'r' })
  expect([await find(), (await find())?.rid, (await find())?.rid]).toEqual([null, 'r', 'r'])
  expect(save).toHaveBeenCalledTimes(2) // the third time it was on the phone
})

it('signs in early only if the user has a blaster of their own', () => {
  const login = vi.spyOn(YkInfraredHelper, 'loginYkAccount').mockResolvedValue({ error: 0 })
  YkInfraredHelper.init([
    { uiid: 88, params: { parentid: 'hub' } },
    { uiid: 88, params: {}, sharedBy: {} },
  ])
  expect(login).not.toHaveBeenCalled()
  YkInfraredHelper.init([{ uiid: 88, params: {} }])
  expect(login).toHaveBeenCalledTimes(1)
})
