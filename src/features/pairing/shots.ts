/*
 * Describes the gallery's pictures of the pairing pages: each entry opens one screen with made-up
 * data that puts it in a certain state. Some entries bear the screen's name, others the state they
 * show. Most only call open; those that need a touch to reach their state await press after it,
 * and one fills a FoundDevices first. The constants at the top are shared, so an entry that needs
 * other values spreads them into a new object and leaves the original as it is for the rest.
 */
import { PairErrorCode } from '../../connectivity/pairing/PairErrorCode'
import type { FoundDevice } from './many/PairProgress'
import type { Shots } from '../../ui/gallery/shots'

const { ESP_PAIR, AP_PAIR, SCAN_QR_CODE_PAIR } = PairErrorCode.getErrorCode()
const pairInfo = { pairType: 8, ssid: 'Home', bssid: '', password: 'not the right one' }
const home = { pairType: 18, ssid: 'Home', bssid: '', password: 'sunflower' }
const added: FoundDevice[] = ['Smart plug', 'Wall switch', 'Reading lamp'].map((name, index) => ({
  type: 'esp',
  status: 'reslove',
  deviceid: `1000be0a0${index}`,
  ip: `192.168.1.${index}`,
  uiid: index === 1 ? 7 : 1,
  name,
  pairSuccess: true,
}))
const ssid = 'VELMO-1000a90b01'
const matter = { code: 'MT:Y.K9042C00KA0648G00', vid: 65521, pid: 1, isQrCode: true }
const overHotspot = { ...pairInfo, pairType: 2 }

export default {
  'Home Wi-Fi': ({ open }) => open('ChooseWifiScreen', { pairType: 18, showMorePairingOptions: true }),
  FastPairingScreen: ({ open }) => open('FastPairingScreen', { pairInfo }),
  'Not found': ({ open }) => open('PairErrorScreen', { entry: ESP_PAIR.PairingTimeout, pairInfo }),
  'Wi-Fi refused': ({ open }) =>
    open('PairErrorScreen', { entry: AP_PAIR.OLD_AP.SendInfoToDeviceFail, code: 1, kind: 'wifi', pairInfo }),
  'Still in another account': ({ open }) =>
    open('PairErrorScreen', { entry: AP_PAIR.OLD_AP.RegisterDeviceToServerFail, code: 30011, pairInfo }),
  'On the Wi-Fi, not registered': ({ open }) => {
    // The entry is the same as in the shot above; the code and isOnWifi make the difference.
    const known = { ...home, isOnWifi: true }
    open('PairErrorScreen', { entry: AP_PAIR.OLD_AP.RegisterDeviceToServerFail, code: 6000, pairInfo: known })
  },
  GoOnPairingScreen: ({ open }) => open('GoOnPairingScreen', { pairInfo: { ...home, thirdPartyDeviceId: 'ORNX-1' } }),
  'Somebody else’s': ({ open }) =>
    open('PairErrorScreen', {
      entry: SCAN_QR_CODE_PAIR.DEVICE_BELONGS_TO_OTHERS,
      code: 30007,
      account: 'mia@orvane.test',
    }),
  'Search for all': ({ open }) => open('FusePairSearchScreen', { pairInfo: home }),
  'Found and added': async ({ open, press }) => {
    open('FusePairSearchScreen', { pairInfo: home })
    // The screen has to be open before something on it can be pressed, so the order of these two
    // calls matters.
    await press('FOUND_RESLOVE')
  },
  async OneClickAddScreen({ open }) {
    // Loaded only when this shot is taken, so the gallery's list itself doesn't pull in the class.
    const { FoundDevices } = await import('./many/FoundDevices')
    const found = new FoundDevices('shots ', home)
    const statuses = ['reslove', 'pending', 'reject'] as const
    const devices = added.map((device, index): FoundDevice => {
      // Gives each device its own state: the first is done and has provesNoWifi, the second is
      // pending, the third was rejected over the Wi-Fi. For the second, this is false, and
      // spreading false adds nothing.
      const more = index === 0 ? { provesNoWifi: true } : index === 2 && { failure: 'wifi' as const }
      return { ...device, status: statuses[index]!, ...more }
    })
    const camera = { type: 'ap', status: 'init', deviceid: 'ORNX-204417-KDPWS', deviceSSID: 'HAP-ORNX-204417' } as const
    // Filled before the screen opens, so that it starts with all four: the three devices above and
    // a camera still at "init".
    found.addEarlier([...devices, camera])
    open('OneClickAddScreen', { found, pairInfo: home })
  },
  ScanQrCodeScreen: ({ open }) => open('ScanQrCodeScreen'),
  'Added together': ({ open }) => open('FinishPairingScreen', { addedDevice: added, failed: [], pairInfo: home }),
  'Added in part': ({ open }) => {
    // Its id ends in 07, while the added ones end in 00 to 02, so no device is in both lists.
    const failed: FoundDevice[] = [{ type: 'esp', status: 'reject', deviceid: '1000be0a07', failure: 'wifi' }]
    open('FinishPairingScreen', { addedDevice: added, failed, pairInfo: home })
  },
  'All failed': ({ open }) => {
    const failed: FoundDevice[] = [{ type: 'esp', status: 'reject', deviceid: '1000be0a07', failure: 'noCloud' }]
    open('FinishPairingScreen', { addedDevice: [], failed, pairInfo: home })
  },
  'Nothing added': ({ open }) => open('FinishPairingScreen', { addedDevice: [], failed: [], pairInfo: home }),
  MulEspPairingScreen: ({ open }) => open('MulEspPairingScreen', home),
  MulRenameScreen: ({ open }) =>
    open('MulRenameScreen', {
      deviceInfo: new Map(
        added.map((device, index) => [device.ip!, { ...device, pairSuccess: index < 2, isRegistered: true }]),
      ),
    }),
  RenameScreen: ({ open }) => open('RenameScreen', { deviceid: '1', defaultName: 'Smart plug' }),
  ApPairIntroduceModeScreen: ({ open }) => open('ApPairIntroduceModeScreen', { pairType: 2 }),
  ApScanVELMOWifiScreen: ({ open }) => open('ApScanVELMOWifiScreen', { pairInfo: overHotspot }),
  ApGoConnectWifiScreen: ({ open }) => open('ApGoConnectWifiScreen', { ssid, pairInfo: overHotspot, deviceInfo: {} }),
  IOSApGoConnectWifiScreen: ({ open }) => open('IOSApGoConnectWifiScreen', { pairInfo: overHotspot }),
  GoOsSettingScreen: ({ open }) =>
    open('GoOsSettingScreen', {
      pairInfo: { ...pairInfo, deviceSSID: ssid },
      // Does nothing, so the shot stays on this page; in FastPairingScreen this callback goes on
      // with the run.
      onFinishConnectDeviceWifi: () => undefined,
    }),
  ManualInputWifiScreen: ({ open }) =>
    open('ManualInputWifiScreen', { pairType: 7, ssid: 'Attic', needShowTip: true, onlyInputPassword: true }),
  async 'Bluetooth, receiver'({ open, press }) {
    open('AddRemoteDeviceScreen')
    await press('REMOTE_TYPE_RECEIVER')
  },
  'All devices, lamp': async ({ open, press }) => {
    open('AllDeviceListScreen')
    await press('CATEGORY_LAMPS')
  },
  VoicePairingScreen: ({ open }) => open('VoicePairingScreen', { pairInfo: { ...pairInfo, pairType: 4 } }),
  QRCodePairScreen: ({ open }) => open('QRCodePairScreen', { pairInfo: { ...home, pairType: 17 } }),
  P2pQrCodePairingScreen: ({ open }) => open('P2pQrCodePairingScreen', { pairInfo: { ...home, pairType: 10 } }),
  P2pCameraPairingScreen: ({ open }) =>
    open('P2pCameraPairingScreen', { pairInfo: { ...pairInfo, password: 'wrong', pairType: 9 } }),
  'Cameras found': async ({ open, press }) => {
    open('P2pCameraPairingScreen', { pairInfo: { ...home, pairType: 9 } })
    await press('Pond camera')
  },
  MatterPreparePairingScreen: ({ open }) => open('MatterPreparePairingScreen', matter),
  'Matter, search': ({ open }) => open('MatterStartPairingScreen', { ...matter, code: 'MT:nobody' }),
  'Matter, Wi-Fi': ({ open }) => open('MatterStartPairingScreen', matter),
  ZigbeeAddSubDeviceScreen: ({ open, thing }) => open('ZigbeeAddSubDeviceScreen', { thing: thing('House guard') }),
  ThirdPartySyncDevicesScreen: ({ open }) => open('ThirdPartySyncDevicesScreen', { type: 'yeelight' }),
} satisfies Shots
