/*
 * Exercises adding a device over Bluetooth, from the first scan to the news that it has joined a
 * Wi-Fi, with the native radio and the cloud requests replaced by mocks. Scan results and networks
 * come in through `DeviceEventEmitter`, as native code would send them, and answers to steps are
 * given by calling `judge` by hand, so a test decides when a device replies. `scanAccess`,
 * `netWorkStore`, `products` and `BluetoothScan.current` are shared by the tests, so what one test
 * leaves in them can reach the next.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType } from 'react'
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { BLUETOOTH_OFF } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { type FactoryInfo, PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { RunStep, StepContext } from '../run/PairRun'
import { products } from '../products'
import { BlePairingProgress } from './BlePairingProgress'
import { BleWifiListComponent } from './BleWifiListComponent'
import BlueToothChooseWifiScreen from './BlueToothChooseWifiScreen'
import { BluetoothScan } from './BluetoothScan'
import ManualInputWifiScreen from './ManualInputWifiScreen'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
vi.spyOn(PairBurPointUtils, 'startPair').mockResolvedValue()
vi.spyOn(PairBurPointUtils, 'endPair').mockResolvedValue()
vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
const factory = vi.spyOn(PairHttpUtil, 'getDeviceFBInfo')
const nameless = { name: null, mac: 'AB' }
/**
 * A scan that neither resolves nor rejects keeps the search in its scanning state, so devices can
 * be emitted for as long as a test needs.
 */
const never = () => new Promise<never>(() => undefined)
const radio = { startScanBLE: vi.fn(never), stopScanBLE: vi.fn() }
const { os } = phone
const real = NativeModules['AndroidReactModule']

// The tests take the Android paths, where networks arrive as one event each. The real `os` and
// native module are kept above and put back after every test.
beforeEach(() => {
  phone.os = 'android'
  NativeModules['AndroidReactModule'] = radio
})
afterEach(() => {
  phone.os = os
  NativeModules['AndroidReactModule'] = real
  // Forgets recorded calls but keeps implementations, so what a test gives to `factory` or to
  // `scanAccess.look` stays in force until a later test replaces it.
  vi.clearAllMocks()
})

test('a scanned device is chosen as soon as it’s found; if its data can’t be read, the user can search again', async () => {
  // Collects the resolvers of the requests, so that the test can answer them one at a time and in
  // its own order.
  const answers: ((reply: FactoryInfo | false) => void)[] = []
  factory.mockImplementation(() => new Promise((done) => answers.push(done)))
  const listener = { succeeded: vi.fn(), failed: vi.fn(), left: vi.fn(), linked: vi.fn(), powerless: vi.fn() }
  const scan = new BluetoothScan(listener, '1000B1EE04')
  scan.begin()
  await vi.waitFor(() => expect(scan.isScanning).toBe(true))
  // The entries without a name and the null must be skipped without an error. The third is picked
  // although its name has the id in lower case and the scan was given `1000B1EE04`.
  DeviceEventEmitter.emit('EVENT_GET_BLE_ARR', [nameless, null, { name: 'qx_1000b1ee04', mac: 'AC' }])
  await vi.waitFor(() => expect(answers).toHaveLength(2)) // the second is for its key
  answers[0]!({ error: 0, data: { productFullName: 'Bird house' } })
  await vi.waitFor(() => expect(scan.picked?.productFullName).toBe('Bird house'))
  answers[1]!(false)
  await vi.waitFor(() => expect(listener.failed).toHaveBeenCalledOnce())
  // After the failure nothing is picked and the list is empty, yet the scan still looks for the id
  // it was created with.
  expect([scan.picked, scan.devices, scan.isExpected]).toEqual([undefined, [], true])
  scan.searchAgain()
  await vi.waitFor(() => expect(radio.startScanBLE).toHaveBeenCalledTimes(2))
  scan.end()
})

test('a search for all devices goes on when Bluetooth is switched on again', async () => {
  const setOn = (isOn: boolean) => runInAction(() => (scanAccess.isOn = isOn))
  // `setOn(false)` returns the assigned value, false, so `|| true` makes `look` resolve to true
  // while `isOn` becomes false: access is granted, but Bluetooth is off.
  vi.spyOn(scanAccess, 'look').mockImplementation(async () => setOn(false) || true)
  // Only the first scan is refused. The second falls back to `never` and so keeps running.
  radio.startScanBLE.mockRejectedValueOnce(new Error(BLUETOOTH_OFF))
  const search = new BlePairingProgress({ ssid: 'Home', bssid: '', password: 'sunflower' })
  const onReport = vi.fn()
  search.addListener(onReport)
  await vi.waitFor(() => expect(scanAccess.isOn).toBe(false))
  // Lets pending promise callbacks run before Bluetooth comes back, so the search can react to
  // `isOn` being false first.
  await Promise.resolve()
  setOn(true)
  await vi.waitFor(() => expect(radio.startScanBLE).toHaveBeenCalledTimes(2))
  DeviceEventEmitter.emit('EVENT_GET_BLE_ARR', [nameless, null, { name: 'Scale', mac: 'AC' }])
  // Exactly one report is expected: the nameless device and the null cause none.
  expect(onReport.mock.calls).toMatchObject([[{ bleName: 'Scale', status: 'init' }]])
  search.clearTask()
  // One stop for two starts: the scan that was refused at the start needs none.
  expect(radio.stopScanBLE).toHaveBeenCalledOnce()
})

test('the password with which a device has joined is remembered, a refused one isn’t', async () => {
  const search = new BlePairingProgress({ ssid: 'Home', bssid: '', password: 'sunflower' })
  const { judge } = search['join'](() => undefined)
  // Status 0 means joined, and 4 stands for a refusal here. Both answers are for `Home` with
  // different passwords, so storing the refused one would replace `sunflower` and show up below.
  const answer = (connect_ap_status: number, password: string) =>
    judge({ connect_ap_status, acquire_ip_status: 0 }, { info: { ssid: 'Home', password } } as unknown as StepContext)
  void answer(0, 'sunflower')
  void answer(4, 'sunflowers')
  await vi.waitFor(async () =>
    expect(await netWorkStore.getStorageWifiInfo()).toMatchObject({ Home: { password: 'sunflower' } }),
  )
  // no answer isn't a refusal: the link is dead, or the phone's Bluetooth is off
  vi.spyOn(scanAccess, 'look').mockResolvedValue(true)
  for (const [isOn, kind] of [
    [true, 'silent'],
    [false, 'noBluetooth'],
  ] as const) {
    // `look` is now a mock that leaves `isOn` alone, so the flag set here decides the kind: true
    // gives `silent`, false gives `noBluetooth`.
    runInAction(() => (scanAccess.isOn = isOn))
    await expect(judge(undefined, { info: {} } as StepContext)).rejects.toMatchObject({ failure: { kind } })
  }
  // The store outlives the test, so Bluetooth is switched on again for the searches that follow.
  runInAction(() => (scanAccess.isOn = true))
  search.clearTask()
})

const seeWifi = (bssid: string) => DeviceEventEmitter.emit('EVENT_GET_BLE_WIFI_ARR', { ssid: 'Home', bssid, rssi: -50 })

test('a list of Wi-Fi networks that a device sends too late isn’t shown', async () => {
  const search = new BlePairingProgress({ ssid: 'Home', bssid: '', password: 'sunflower' })
  // `onEnd` hands back the function it gets, so `judge` really removes the listener. Otherwise an
  // earlier search would still hear the networks meant for a later one.
  const context = { run: { onEnd: (stop: () => void) => stop, log: () => undefined } } as unknown as StepContext
  /** The device begins to look for networks. Returns a function that ends this with a number of them. */
  const beginSearch = () => {
    const step = search['letChoose']({ type: 'ble', mac: 'AC' })
    void step.before!(context)
    return (found: unknown) => step.judge(found, context)
  }
  const endEmpty = beginSearch()
  // Ending with 0 and no network seen is a failure. With one network seen, as below, the same kind
  // of ending keeps the list and only stops the searching.
  await expect(endEmpty(0)).rejects.toThrow()
  const endLate = beginSearch()
  seeWifi('01')
  void endLate(1)
  expect(search.choice).toMatchObject({ networks: [{ bssid: '01' }], isSearching: false })
  const endAfterJoin = beginSearch()
  runInAction(() => (search.choice = undefined)) // the device is on its Wi-Fi
  seeWifi('01')
  void endAfterJoin(0)
  // Neither the late network nor the end of the search may bring the choice back once it has been
  // cleared.
  expect(search.choice).toBeUndefined()
  search.clearTask()
})

test('the choice of a Wi-Fi for a device stays open when the device’s name arrives', async () => {
  // Replaces the implementation left by the first test, whose promises wait for an answer by hand.
  factory.mockResolvedValue({ error: 0, data: { productFullName: 'Bird bath' } })
  const search = new BlePairingProgress({ ssid: 'Home', bssid: '', password: 'sunflower' })
  // Watched before rendering, so that a call made when the component mounts or renders again is
  // counted too.
  const giveUp = vi.spyOn(search, 'stopChoosing')
  search['letChoose']({ type: 'ble', mac: 'AD', deviceid: '1000B1EE05' })
  const { unmount } = render(<BleWifiListComponent search={search} />)
  await act(() => products.ask('1000B1EE05'))
  // The new name renders the list again. If its cleanup ran at that point, the choice would be
  // given up while the user is still looking at it; only unmounting may do so.
  expect([products.get('1000B1EE05').productFullName, giveUp.mock.calls.length]).toEqual(['Bird bath', 0])
  unmount()
  expect(giveUp).toHaveBeenCalledOnce()
  search.clearTask()
})

test.each([
  ['fails while the list is in front', true, 'SearchWifiTimeoutWithoutValue'],
  ['is ignored while the user types a password above the list', false, undefined],
])('a search for networks that takes too long %s', async (_, isInFront, failure) => {
  const run = { go: vi.fn(), log: vi.fn(), count: vi.fn(), fail: vi.fn(), onEnd: vi.fn() }
  // The screen takes its run from `BluetoothScan.current`, so this has to be set before rendering.
  BluetoothScan.current = { run, task: {} } as unknown as BluetoothScan
  const navigation = {
    setOptions: () => undefined,
    addListener: () => () => undefined,
    isFocused: () => isInFront,
  }
  const route = { key: 'k', params: { pairType: 7 } }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <BlueToothChooseWifiScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
  const [, step] = run.go.mock.lastCall!
  // 0 is the number of networks found when time ran out. A rejection becomes the outcome; a judge
  // that resolves with nothing leaves it undefined, which is what the second row expects.
  const outcome: Error | undefined = await step.judge(0, { run }).catch((error: Error) => error)
  // The name of the failure is the part of the message after its first dot.
  expect(outcome?.message.split('.')[1]).toBe(failure)
  BluetoothScan.current = undefined
})

test('after leaving the form of a network the user is told whether the device has joined it, unless another was tried meanwhile', async () => {
  type Join = RunStep<{ connect_ap_status: number; acquire_ip_status?: number }>
  // `onEnd` must return a function here, because callers keep the result and call it later.
  const run = { go: vi.fn(), log: vi.fn(), count: vi.fn(), fail: vi.fn(), onEnd: () => vi.fn(), isOver: false }
  const listener = { succeeded: vi.fn(), failed: vi.fn(), left: vi.fn(), linked: vi.fn(), powerless: vi.fn() }
  const scan = Object.assign(new BluetoothScan(listener), { run, task: { savePairInfo: vi.fn() } })
  BluetoothScan.current = scan as unknown as BluetoothScan
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  const navigation = { setOptions: vi.fn(), addListener: () => vi.fn(), isFocused: () => false, navigate: vi.fn() }
  const open = (Screen: ComponentType<any>, params: object) =>
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <Screen navigation={navigation} route={{ key: 'k', params: { pairType: 7, ...params } }} />
      </SafeAreaInsetsContext>,
    )
  // The list stays mounted underneath while forms are opened and closed above it, as in a
  // navigation stack.
  open(BlueToothChooseWifiScreen, {})
  /** Fills in and saves the form of a network. Returns a function that gives the device's answer. */
  const joinNetwork = async (ssid: string): Promise<(answer: object) => Promise<unknown>> => {
    const { unmount } = open(ManualInputWifiScreen, {})
    fireEvent.change(screen.getByLabelText('Wi-Fi name'), { target: { value: ssid } })
    fireEvent.change(screen.getByLabelText('Wi-Fi password'), { target: { value: 'sunflower' } })
    // The list and earlier forms have used `go` as well, so a higher count is what shows that this
    // form has sent its step.
    const before = run.go.mock.calls.length
    // No navigation header is rendered, so the save button is reached through the options that the
    // form passed to `setOptions`.
    navigation.setOptions.mock.lastCall![0].headerRight().props.children.props.onRightComponentPress()
    await vi.waitFor(() => expect(run.go.mock.calls.length).toBeGreaterThan(before))
    unmount()
    const step = run.go.mock.lastCall![1] as Join
    return async (answer) => step.judge(answer as never, {} as StepContext)
  }
  const first = await joinNetwork('Attic')
  const second = await joinNetwork('Shed')
  // Attic is refused after Shed was tried, so its answer is out of date and mustn't open a dialog.
  // The refusal of Shed, the latest, does.
  await first({ connect_ap_status: 2 })
  expect(ask).not.toHaveBeenCalled()
  await second({ connect_ap_status: 2 })
  expect(ask.mock.lastCall![0].desc).toBe('Network: Shed')
  const third = await joinNetwork('Home')
  await third({ connect_ap_status: 0, acquire_ip_status: 0 })
  await vi.waitFor(() => expect(ask.mock.lastCall![0].title).toBe('Your device has joined “Home”'))
  ask.mock.lastCall![0].confirmCallBack!()
  expect(navigation.navigate).toHaveBeenCalledWith('BlueToothPairingScreen', { pairType: 7 })
  open(ManualInputWifiScreen, {})
  // These queries throw if nothing matches, so they check by themselves that the joined network is
  // filled in again.
  screen.getByDisplayValue('Home')
  screen.getByDisplayValue('sunflower')
  BluetoothScan.current = undefined
})
