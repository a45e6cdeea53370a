/*
 * Answers the app's modules for Bluetooth, Wi-Fi, mDNS and the local network: most operations go
 * straight on to the simulator, a few are answered here from the phone's switches. A LAN request
 * fails at once unless the phone is in the Wi-Fi, and two timers limit it. Found services arrive
 * as events and gather in `services`, which `scan` empties and `getServices` reads without
 * waiting.
 */
import type { MdnsService } from '../discovery'
import { onNativeEvent } from '../events'
import { type DeviceAnswer, type DeviceRequest, unreached } from '../lan'
import type { Callback } from '../types'
import { getNetworkState } from './phone'
import { isSwitchedOn } from './phoneAnswers'
import { callSimulator, simulated } from './simulator'

const services = new Map<string, MdnsService>()
let isCollecting = false

/** Begins to collect the services found by mDNS, as `getServices` must answer at once. */
function collectServices(): void {
  // The listeners are never removed, so a second scan must not add them again.
  if (isCollecting) return
  isCollecting = true
  const keepService = (service: MdnsService) => void services.set(service.name, service)
  onNativeEvent('RNQXMdnsResolved', keepService)
  onNativeEvent('RNQXMndsUpdateTxt', keepService)
  onNativeEvent('RNQXMdnsRemove', ({ name }) => void services.delete(name))
}
/**
 * This second proxy has no `scan` of its own, so the call goes to the simulator instead of back
 * into the `scan` below.
 */
const browser = simulated('RNQxMdnsModule') as { scan(word: string): void }

const isAtHome = (): boolean => getNetworkState().type === 'wifi'

/** Sends a request to a simulated device. `connectTimeout` ends when the device has taken the request. */
async function requestLan({ connectTimeout, timeout, ...request }: DeviceRequest): Promise<DeviceAnswer> {
  const stop = new AbortController()
  // Both timers abort the same call. `onTaken` clears the first, so a slow answer is then bound by
  // `timeout` alone, counted from the start.
  const timers = [setTimeout(() => stop.abort(), connectTimeout), setTimeout(() => stop.abort(), timeout)]
  let isTaken = false
  const onTaken = () => {
    isTaken = true
    clearTimeout(timers[0])
  }
  try {
    if (!isAtHome()) throw new Error('The phone is in no local network.')
    // Without `await`, `finally` would clear the timers before the answer came, and `catch` would
    // miss a rejection.
    return await callSimulator('/sim/lan', request, { signal: stop.signal, onTaken })
  } catch (error) {
    // Until the request is taken, every failure gets the code `unreached`; later ones pass on
    // unchanged.
    throw isTaken ? error : Object.assign(new Error((error as Error).message), { code: unreached })
  } finally {
    for (const timer of timers) clearTimeout(timer)
  }
}

const lan = {
  request: requestLan,
  sendDatagram: (address: string, port: number, datagram: string) =>
    callSimulator('/sim/lan', { address, port, datagram }),
}

const simulatedModules = [
  'BLEPairModule',
  'BleManager',
  'BleAdvertisingModule',
  'ApManager',
  'WifiControlModule',
  'MultiMEspTouchManager',
  'MdnsModule',
  'MatterMdnsSearchModule',
  'QXMattertSupportBridge',
  'MatterSdkModule',
  'RNMeariKit',
  'YkInfraredReactModule',
]

export const radioStandIns = {
  ...Object.fromEntries(simulatedModules.map((name) => [name, simulated(name)])),
  BLEReactModule: simulated('BLEReactModule', {
    getBluetoothPermission: (callback: Callback<boolean>) => void isSwitchedOn('bluetooth').then(callback),
    openBlueTooth: (callback: Callback<boolean>) => void isSwitchedOn('bluetoothOn').then(callback),
    checkBlePermission: () => isSwitchedOn('bluetoothOn'),
  }),
  LanModule: lan,
  RNQxMdnsModule: simulated('RNQxMdnsModule', {
    scan(word: string) {
      collectServices()
      services.clear() // each search builds the list anew
      if (isAtHome()) browser.scan(word)
    },
    getServices: () => Object.fromEntries(services),
    cleanServices: () => services.clear(),
  }),
  WifiInfoModule: simulated('WifiInfoModule', {
    checkLocalNetworkPrivacy: () => isSwitchedOn('localNetwork'),
    isLocationServiceOn: () => isSwitchedOn('locationService'),
    requestLocationService: () => isSwitchedOn('locationService'),
  }),
}
