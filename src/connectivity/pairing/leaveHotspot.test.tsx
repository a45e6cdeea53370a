import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { phone } from '../../native/phone'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { hotspotVisit } from './hotspotVisit'
import { forgetReturnWifi, joinHome, joinHotspot, leaveHotspot } from './leaveHotspot'
import { PairUtils } from './PairUtils'

const { os } = phone
const { WifiControlModule, WifiInfoModule } = NativeModules
const passwords: Record<string, string> = { Home: 'sunflower', 'VELMO-1': '90267135' }
let current = 'Home'
const join = vi.fn(async (ssid: string, password: string) => {
  if (passwords[ssid] !== password) return 'failed'
  current = ssid
  return 'connect'
})
const tell = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
vi.spyOn(PairUtils, 'sleep').mockResolvedValue()
const settle = () => new Promise((done) => setTimeout(done, 300))
const goThere = (password: string) =>
  joinHotspot({ deviceSSID: 'VELMO-1', deviceSsidPwd: '90267135', ssid: 'Home', password })

beforeEach(() => {
  current = 'Home'
  Object.assign(phone, { os: 'ios' })
  NativeModules['WifiControlModule'] = { connectAssignWifi: join }
  NativeModules['WifiInfoModule'] = { getCurrentNetwork: async () => ({ ssid: current }) }
})
afterEach(async () => {
  await forgetReturnWifi()
  await netWorkStore.clear()
  Object.assign(phone, { os })
  Object.assign(NativeModules, { WifiControlModule, WifiInfoModule })
  vi.clearAllMocks()
})

test('an iPhone goes back to the Wi-Fi that was typed, also when the app has ended on the way', async () => {
  await goThere('sunflower')
  expect(current).toBe('VELMO-1')
  leaveHotspot({ ssid: 'Home', password: 'sunflower' })
  await vi.waitFor(() => expect(current).toBe('Home'))
  await goThere('sunflower')
  leaveHotspot() // all that the next start knows
  await vi.waitFor(() => expect(current).toBe('Home'))
  leaveHotspot({ ssid: 'Next door', password: 'x' })
  await settle()
  expect(join.mock.lastCall![0]).toBe('Home') // a phone that is at home stays there
})

test('with a mistyped password it goes by the remembered one; else the user is told', async () => {
  await goThere('sunflowr')
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce())
  expect(current).toBe('VELMO-1')
  await netWorkStore.saveStorageWifiInfo({ ssid: 'Home', bssid: '', password: 'sunflower', isRemember: true })
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  await vi.waitFor(() => expect(current).toBe('Home'))
})

test('the pairing goes on when the user goes back by hand and refuses the app', async () => {
  await goThere('sunflower')
  const refused = () => joinHome({ ssid: 'Home', password: 'refused' })
  expect(await refused()).toBe(false)
  current = 'Home'
  expect([await refused(), hotspotVisit.isAway]).toEqual([true, false])
})

test('the next device keeps the phone on its network', async () => {
  await goThere('sunflowr')
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  const next = goThere('sunflower')
  await settle()
  expect([await next, current, tell.mock.calls.length]).toEqual([true, 'VELMO-1', 0])
})
