/*
 * Calls `tryAgain` and `leavePairing` with a hand-made navigation object and checks which of its
 * functions they use and with what. The five routes stay as they are after a pop, so every test
 * starts from the same stack with the error page on top. The saved pairing data is read back from
 * the shared `pairManager`, and the toast from a spy.
 */
import { runInAction } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { leavePairing, tryAgain } from './leave'

vi.spyOn(PairBurPointUtils, 'startPair').mockResolvedValue()
/**
 * The order matters, as `tryAgain` pops `routes.length - 1 - place` pages: the form at index 2
 * gives 5 - 1 - 2 = 2, the list at index 3 gives 1.
 */
const names = ['Home', 'ScanQrCodeScreen', 'ChooseWifiScreen', 'FusePairSearchScreen', 'PairErrorScreen']
const getState = () => ({ routes: names.map((name) => ({ key: name, name })) })
const navigation = { getState, pop: vi.fn(), goBack: vi.fn(), dispatch: vi.fn() }
const lamp = { type: 'ble', status: 'reslove', deviceid: '7' } as const
const list = { key: 'FusePairSearchScreen', getAdded: () => [lamp], add: vi.fn(), keep: vi.fn() }
const { FAST_MODE, SOFT_AP } = PAIR_TYPE
afterEach(() => void vi.clearAllMocks())

test('“Try again” leads back to the Wi-Fi form with the typed password, and keeps what a scanned code has said about the device', () => {
  tryAgain(navigation as never, { pairType: FAST_MODE, ssid: 'Home', password: 'sunflowr' }, { checksPassword: true })
  expect(navigation.pop).toHaveBeenCalledWith(2)
  // The number comes from a counter that the whole module shares, so its value depends on the
  // tries before; only its type is checked.
  const tried = { ssid: 'Home', password: 'sunflowr', checksPassword: expect.any(Number) }
  const change = { payload: { params: { tried } }, source: 'ChooseWifiScreen' }
  expect(navigation.dispatch).toHaveBeenCalledWith(expect.objectContaining(change))
  tryAgain(navigation as never, { pairType: SOFT_AP, deviceid: '10', secretKey: 'k', password: 'sunflowr' })
  const known = { pairType: SOFT_AP, deviceid: '10', secretKey: 'k' } // the next password is another one
  expect(pairManager.getPairTaskByType(SOFT_AP)?.getPairInfo()).toEqual(known)
})

test('after a refused code, “Try again” leads back to the scanner, even if a Wi-Fi form is open below it', () => {
  // Without pairing data `tryAgain` returns before it looks at the routes, so the form at index 2
  // can't attract it.
  tryAgain(navigation as never)
  expect([navigation.goBack.mock.calls.length, navigation.pop.mock.calls]).toEqual([1, []])
})

test('“Try again” leads to the list if a device hasn’t answered, and to the Wi-Fi form if it has refused the password', () => {
  tryAgain(navigation as never, { pairType: 18 }, { list })
  tryAgain(navigation as never, { pairType: 18 }, { list, checksPassword: true })
  expect(navigation.pop.mock.calls).toEqual([[1], [2]])
  const payload = { params: { tried: { checksPassword: expect.any(Number) }, added: [lamp] } }
  // A single dispatch for two calls: going back to the list sets no params, as the list still has
  // its devices. The form gets them through `added`, which defaults to `list.getAdded()`.
  expect(navigation.dispatch.mock.calls).toMatchObject([[{ payload }]])
})

test('a user who gives up is told that the phone is still on the device’s network', () => {
  const { os, apiLevel } = phone
  const told = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const leaveAt = (currentWifiSSID: string, level: number) => {
    Object.assign(phone, { os: 'android', apiLevel: level })
    runInAction(() => Object.assign(netWorkStore.network, { currentWifiSSID }))
    leavePairing({ getState: () => ({ index: 0 }) } as never)
    // The spy isn't cleared between the calls, so this is a running total: [0, 0, 1] means that
    // only the third call showed a toast.
    return told.mock.calls.length
  }
  expect([leaveAt('Home', 30), leaveAt('VELMO-1000a1b2c3', 28), leaveAt('VELMO-1000a1b2c3', 30)]).toEqual([0, 0, 1])
  Object.assign(phone, { os, apiLevel })
})
