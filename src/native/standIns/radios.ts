import type { MdnsService } from '../discovery'
import { onNativeEvent } from '../events'
import type { DeviceRequest } from '../lan'
import type { Callback } from '../types'
import { callSimulator, simulated } from './simulator'

const services = new Map<string, MdnsService>()
let isFollowing = false

/** The list of services is asked for without waiting, so it is kept here. */
function follow(): void {
  if (isFollowing) return
  isFollowing = true
  const keep = (service: MdnsService) => void services.set(service.name, service)
  onNativeEvent('RNQXMdnsResolved', keep)
  onNativeEvent('RNQXMndsUpdateTxt', keep)
  onNativeEvent('RNQXMdnsRemove', ({ name }) => void services.delete(name))
}
const browser = simulated('RNQxMdnsModule') as { scan(word: string): void }

const lan = {
  request: (request: DeviceRequest) => callSimulator('/sim/lan', request, AbortSignal.timeout(request.timeout!)),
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
  'CustomCameraModule',
  'RecordPlayerModule',
  'RNMeariKit',
  'WebRTCModule',
  'YkInfraredReactModule',
]

export const radioStandIns = {
  ...Object.fromEntries(simulatedModules.map((name) => [name, simulated(name)])),
  BLEReactModule: simulated('BLEReactModule', {
    getBluetoothPermission: (callback: Callback<boolean>) => callback(true),
    openBlueTooth: (callback: Callback<boolean>) => callback(true),
  }),
  LanModule: lan,
  RNQxMdnsModule: simulated('RNQxMdnsModule', {
    scan(word: string) {
      follow()
      browser.scan(word)
    },
    getServices: () => Object.fromEntries(services),
    cleanServices: () => services.clear(),
  }),
  WifiInfoModule: simulated('WifiInfoModule', {
    checkLocalNetworkPrivacy: async () => true,
    isLocationServiceOn: async () => true,
    requestLocationService: async () => true,
  }),
}
