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
const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
vi.spyOn(PairUtils, 'sleep').mockResolvedValue()
const waitForReturn = () => new Promise((done) => setTimeout(done, 300))
const joinDeviceHotspot = (password: string) =>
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

test('an iPhone joins the typed home Wi-Fi again, also if the app has ended meanwhile', async () => {
  await joinDeviceHotspot('sunflower')
  expect(current).toBe('VELMO-1')
  leaveHotspot({ ssid: 'Home', password: 'sunflower' })
  await vi.waitFor(() => expect(current).toBe('Home'))
  await joinDeviceHotspot('sunflower')
  leaveHotspot() // as at the next start, which only has the stored Wi-Fi
  await vi.waitFor(() => expect(current).toBe('Home'))
  leaveHotspot({ ssid: 'Next door', password: 'x' })
  await waitForReturn()
  expect(join.mock.lastCall![0]).toBe('Home') // a phone that is at home stays there
})

test('an iPhone also returns if the user stops while it is still joining the device’s network', async () => {
  let arrive = () => {}
  join.mockImplementationOnce(async (ssid) => {
    await new Promise<void>((done) => (arrive = done))
    current = ssid
    return 'connect'
  })
  const joined = joinDeviceHotspot('sunflower')
  await vi.waitFor(() => expect(join).toHaveBeenCalledOnce())
  leaveHotspot({ ssid: 'Home', password: 'sunflower' })
  await waitForReturn()
  arrive()
  await joined
  await vi.waitFor(() => expect(join).toHaveBeenCalledTimes(2))
  await vi.waitFor(() => expect(current).toBe('Home'))
})

test('an iPhone that still returns from one device’s network doesn’t join the next one’s once the user has stopped', async () => {
  await joinDeviceHotspot('sunflower')
  let arrive = () => {}
  join.mockImplementationOnce(async (ssid) => {
    await new Promise<void>((done) => (arrive = done))
    current = ssid
    return 'connect'
  })
  leaveHotspot({ ssid: 'Home', password: 'sunflower' })
  await vi.waitFor(() => expect(join).toHaveBeenCalledTimes(2))
  const next = joinDeviceHotspot('sunflower')
  leaveHotspot({ ssid: 'Home', password: 'sunflower' })
  await waitForReturn()
  arrive()
  await next
  await waitForReturn()
  expect([current, hotspotVisit.isAway]).toEqual(['Home', false])
})

test('if the typed password is wrong, the stored one is used; if that fails, the user is told', async () => {
  await joinDeviceHotspot('sunflowr')
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  await vi.waitFor(() => expect(toast).toHaveBeenCalledOnce())
  expect(current).toBe('VELMO-1')
  await netWorkStore.saveStorageWifiInfo({ ssid: 'Home', bssid: '', password: 'sunflower', isRemember: true })
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  await vi.waitFor(() => expect(current).toBe('Home'))
})

test('adding a device continues if the user joins the home Wi-Fi by hand', async () => {
  await joinDeviceHotspot('sunflower')
  const refused = () => joinHome({ ssid: 'Home', password: 'refused' })
  expect(await refused()).toBe(false)
  current = 'Home'
  expect([await refused(), hotspotVisit.isAway]).toEqual([true, false])
})

test('the phone doesn’t return to the home Wi-Fi once it joins the next device’s network', async () => {
  await joinDeviceHotspot('sunflowr')
  leaveHotspot({ ssid: 'Home', password: 'sunflowr' })
  const next = joinDeviceHotspot('sunflower')
  await waitForReturn()
  expect([await next, current, toast.mock.calls.length]).toEqual([true, 'VELMO-1', 0])
})
