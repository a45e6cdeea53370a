/*
 * Guides the user through joining a device's network in the phone's settings, then opens the
 * pairing page or returns to the caller. On Android, unless a callback was passed, it first scans
 * until a device's network turns up and loads the cloud's data into the shared `products`. The
 * main button later reads those records to describe the device that was really joined, which may
 * not be the scanned one. The current network in `netWorkStore` decides whether that button asks
 * for permission, opens the settings or goes on.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import {
  getIdFromSSID,
  isDeviceHotspot,
  isHAPORNXWiFiSSID,
  isVelmoWiFiSSID,
} from '../../../connectivity/pairing/wifiNames'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { products } from '../products'
import { askToQuit, quitPairing } from '../run/leave'
import { createLog, getJoinedDevice } from './HotspotList'
import { JoinGuide } from './JoinGuide'
import { useCurrentWifi } from './useCurrentWifi'
import { allowWifiName } from '../checkLocation'

const tag = 'GoOsSettingScreen '
const { SOFT_AP, FAST_MODE } = PAIR_TYPE
/**
 * Milliseconds between two scans, and also between two checks whether the page is in front again.
 */
const scanPause = 1000

/** Adds to the statistics with which button the user has opened the phone's Wi-Fi settings. */
function countSettingsOpened(pairType: number, value: string): void {
  // Nothing is counted on iPhones. In FAST_MODE only the button shown during the search counts,
  // not the one shown after it.
  if (!phone.isAndroid || (pairType === FAST_MODE && value === 'GoSettingAfterScan')) return
  const event = pairType === SOFT_AP ? 'ANDROID_Q_UPPER_SCAN_CODE_PAIR' : 'ANDROID_Q_UPPER_AP_PAIR'
  StatisticsUtil.onSubmitStatisticsEvent(event, 'GO_SETTING_CONNECT_WIFI', value)
}

/** Loads what the cloud knows about these devices, as the user may join another one's network than the scanned device's. */
async function loadProducts(
  found: readonly { ssid: string }[],
  pairType: number,
  log: (record: object) => void,
): Promise<void> {
  if (pairType === SOFT_AP) {
    const info = pairManager.getPairTaskByType(SOFT_AP)?.getPairInfo()
    log({ current_step: 'SCAN_SOFT_AP_QR', device_info: info ? { [info['deviceid']]: info } : {} })
  }
  const devices = found.filter(({ ssid }) => isVelmoWiFiSSID(ssid)) // the cloud knows cameras by other ids
  // Each answer is logged as it arrives, with all records known by then, so the entries needn't
  // come in the order of `times`, which is the network's place in the list.
  const load = async ({ ssid }: { ssid: string }, index: number) => {
    await products.ask(getIdFromSSID(ssid))
    log({ current_step: 'SCAN_VELMO_WIFI_LIST', deviceInfo: products.getRecords(), times: index })
  }
  // The questions run side by side, so the final entry waits only for the slowest answer.
  await Promise.all(devices.map(load))
  log({ current_step: 'FINAL_VELMO_WIFI', deviceInfo: products.getRecords() })
}

/** Searches for devices' networks until there is one, while the page is in front. Returns whether it is still searching. */
function useSearch(navigation: ScreenNavigation, isNeeded: boolean, pairType: number): boolean {
  // Starts as false where no search is needed, so that the page shows its main button from the
  // first render.
  const [isSearching, setSearching] = useState(isNeeded)
  useEffect(() => {
    if (!isNeeded) return undefined
    // Cleared by the cleanup. A scan or pause that is under way can't be interrupted, so the loop
    // and the code after it check this flag once the wait is over.
    let isWanted = true
    const search = async () => {
      let found: { ssid: string }[] = []
      // Behind another page this only sleeps and looks again, without scanning. The first result
      // that isn't empty ends the loop with no further pause.
      while (isWanted && !found.length) {
        if (navigation.isFocused()) found = await PairUtils.scanVelmoHeaderWifiList()
        if (!found.length) await PairUtils.sleep(scanPause)
      }
      if (!isWanted) return
      // Set before the cloud is asked, so the user can go on to the settings without waiting for
      // the answers.
      setSearching(false)
      await loadProducts(found, pairType, createLog(tag, pairType))
    }
    void search()
    return () => void (isWanted = false)
  }, [navigation, isNeeded, pairType])
  return isSearching
}

/**
 * Guides the user into the device's network, which is joined in the phone's settings. Then it opens the page that adds the
 * device. If it was opened with a callback, it goes back and calls that instead.
 */
export default observer(function GoOsSettingScreen({ navigation, route }: ScreenProps<'GoOsSettingScreen'>) {
  const { params } = route
  const { pairInfo, onFinishConnectDeviceWifi: onFinish } = params
  const { pairType } = pairInfo
  const scannedDevice = pairType === SOFT_AP ? pairManager.getPairTaskByType(SOFT_AP)?.getPairInfo() : undefined
  // The page's own parameters win over the scanned device's. Outside SOFT_AP there is no scanned
  // device, and spreading undefined adds nothing.
  const { deviceSSID = '', pairMode } = { ...scannedDevice, ...pairInfo }
  const styles = bottomStyles.use()
  // What counts is that the key is present, not its value: a callback passed as undefined also
  // turns the search off.
  const needToScanWifi = phone.isAndroid && !('onFinishConnectDeviceWifi' in params)
  const [log] = useState(() => createLog(tag, pairType))
  const isHidden = useCurrentWifi(navigation)
  const isSearching = useSearch(navigation, needToScanWifi, pairType)
  const hasJoined = isDeviceHotspot(netWorkStore.network.currentWifiSSID)
  useEffect(() => {
    log({ current_step: 'START_GO_OS_SETTING' })
  }, [log])
  useEffect(() => {
    // The callback receives true when the user quits and false when the device's network was
    // joined. Without one, or on an iPhone, quitting ends the pairing.
    const quit = () => (phone.isAndroid && onFinish ? onFinish(true) : quitPairing(navigation))
    const ask = () => void askToQuit(quit)
    const header = { centerText: I18n.t('ADD_DEVICE'), onLeftComponentPress: ask }
    // With the swipe gesture off, the header's button and the back handler remain, and both ask
    // before quitting.
    navigation.setOptions({ ...QXHeader.QXNavigationHeaderWithoutRightComponent(header), gestureEnabled: false })
    return PairUtils.newRegisterBackHandlerEvent(navigation, ask)
  }, [navigation, onFinish])

  const goSetting = (value: string) => {
    countSettingsOpened(pairType, value)
    PairCheckUtil.goSetting()
  }
  // Decides anew at each press, whatever the button says. The hidden name comes first, because
  // without it a device's network can't be told from any other.
  const goOn = () => {
    const { currentWifiSSID: ssid } = netWorkStore.network
    if (isHidden) return void allowWifiName()
    if (!isDeviceHotspot(ssid)) {
      log({ current_step: 'ON_PRESS_TO_CONNECT', device_ssid: ssid, isVelmoWiFiSSID: false })
      return goSetting('GoSettingAfterScan')
    }
    const record = { device_ssid: ssid, device_id: getIdFromSSID(ssid), isVelmoWiFiSSID: isVelmoWiFiSSID(ssid) }
    log({ current_step: 'ON_PRESS_NEXT_STEP', ...record })
    // True only on Android when the page was opened with the callback parameter. An iPhone goes on
    // to its pairing page even then.
    if (phone.isAndroid && !needToScanWifi) {
      navigation.goBack()
      return onFinish?.(false)
    }
    const records = products.getRecords()
    // A record from the cloud replaces the scanned device's data under the same id, since the
    // later spread wins.
    const known = scannedDevice ? { [scannedDevice['deviceid']]: scannedDevice, ...records } : records
    // The joined network has the last word on id and access. If the code of device a was scanned
    // but the phone is on VELMO-b, the next page gets the id b.
    const joined = { ...pairInfo, ...getJoinedDevice(ssid, known) }
    navigation.navigate(phone.isAndroid ? 'AndroidQApPairing' : 'IOSApPairingScreen', { pairInfo: joined })
  }
  // This is about the device the user is expected to join, not the current network. It decides
  // whether the guide mentions a password: cameras and devices in PAIR_MODE_SOFT_AP have none.
  const isCamera = isHAPORNXWiFiSSID(deviceSSID)
  const isOpen = isCamera || pairMode === PairUtils.PAIR_MODE_SOFT_AP
  const foundText = isCamera ? 'CONNECT_PHONE_WITH_HAP_WIFI' : 'CONNECT_PHONE_WITH_VELMO_WIFI'
  // If the phone is already on a device's network, the main button shows even while the search is
  // still running.
  const bottom =
    isSearching && !hasJoined ? (
      <>
        <View style={styles.searching}>
          <Spinner />
          <QXText role="value">{I18n.t('PAIRING_WARNING_SEARCHING')}</QXText>
        </View>
        <QuietButton
          name={I18n.t('PAIRING_WARNING_MANUAL_CONNECT')}
          onPress={() => goSetting('GoSettingWithoutScan')}
        />
      </>
    ) : (
      <MainButton name={I18n.t(hasJoined ? 'NEXT_STEP' : 'GO_CONNECT')} onPress={goOn} />
    )
  return (
    <JoinGuide
      title={I18n.t('CONNECT_PHONE_WITH_DEVICE_WIFI')}
      text={I18n.t(isSearching ? 'CONNECT_HOTSPOT_NAMED' : foundText)}
      ssid={deviceSSID || 'VELMO-xxxxxxxxxx'}
      hasPassword={!isOpen}
      isHidden={isHidden}
      note={I18n.t('PAIR_COME_BACK')}
      bottom={bottom}
    />
  )
})

const bottomStyles = createStyles(() => ({
  searching: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    minHeight: VerticalSize(90),
  },
}))
