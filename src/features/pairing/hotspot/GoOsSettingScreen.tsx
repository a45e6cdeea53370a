import { reaction } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { getAccessData } from '../../../connectivity/pairing/accessData'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { getIdFromSSID, isDeviceHotspot, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { phone } from '../../../native/phone'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { askToQuit, quitPairing } from '../run/leave'
import { createLog, type DeviceRecords, getJoined, lookUpTime } from './HotspotList'
import { JoinGuide } from './JoinGuide'
import { useCurrentWifi } from './useCurrentWifi'
import { checkLocation } from '../checkLocation'

const tag = 'GoOsSettingScreen '
const { SOFT_AP, FAST_MODE } = PAIR_TYPE
type Status = 'STATUS_SEARCHING' | 'STATUS_GO_SETTING' | 'STATUS_GO_PAIRING'
const scanPause = 1000

function countSettings(pairType: number, value: string): void {
  if (!phone.isAndroid || (pairType === FAST_MODE && value === 'GoSettingAfterScan')) return
  const event = pairType === SOFT_AP ? 'ANDROID_Q_UPPER_SCAN_CODE_PAIR' : 'ANDROID_Q_UPPER_AP_PAIR'
  StatisticsUtil.onSubmitStatisticsEvent(event, 'GO_SETTING_CONNECT_WIFI', value)
}

/** How to talk to the devices whose networks are in range. */
async function readRecords(pairType: number, log: (record: object) => void): Promise<DeviceRecords> {
  if (pairType === SOFT_AP) {
    const info = pairManager.getPairTaskByType(SOFT_AP)?.getPairInfo()
    const records = info ? { [info['deviceid']]: { ...info } } : {}
    log({ current_step: 'SCAN_SOFT_AP_QR', device_info: records })
    return records
  }
  const records: DeviceRecords = {}
  const ids = (await PairUtils.scanVelmoHeaderWifiList()).map(({ ssid }) => getIdFromSSID(ssid))
  const read = async (deviceid: string) => {
    const reply = await CommonUtils.timeoutCall(PairHttpUtil.getDeviceFBInfo, lookUpTime, deviceid).catch(
      () => undefined,
    )
    if (reply && reply.error === 0) records[deviceid] = getAccessData(reply.data)
  }
  await Promise.all(ids.map(read))
  log({ current_step: 'SCAN_VELMO_WIFI_LIST', deviceInfo: records })
  return records
}

/** Repeats the search while the page is in front, until there is some device. */
function useDeviceRecords(navigation: ScreenNavigation, isNeeded: boolean, pairType: number, onFound: () => void) {
  const records = useRef<DeviceRecords>({})
  const found = useRef(onFound)
  useEffect(() => {
    found.current = onFound
  }, [onFound])
  useEffect(() => {
    if (!isNeeded) return undefined
    let isWanted = true
    const search = async () => {
      while (isWanted) {
        if (navigation.isFocused() && (await PairUtils.scanVelmoHeaderWifiList()).length) break
        await PairUtils.sleep(scanPause)
      }
      if (!isWanted) return
      records.current = await readRecords(pairType, createLog(tag, pairType))
      if (isWanted) found.current()
    }
    void search()
    return () => void (isWanted = false)
  }, [navigation, isNeeded, pairType])
  return records
}

/** The user joins the device's network in the phone's settings; the opener goes on when the phone is there. */
export default function GoOsSettingScreen({ navigation, route }: ScreenProps<'GoOsSettingScreen'>) {
  const { params } = route
  const { pairInfo, onFinishConnectDeviceWifi: onFinish } = params
  const { pairType } = pairInfo
  const known = pairType === SOFT_AP ? pairManager.getPairTaskByType(SOFT_AP)?.getPairInfo() : undefined // from its code
  const { deviceSSID = '', pairMode } = { ...known, ...pairInfo }
  const styles = bottomStyles.use()
  const needToScanWifi = phone.isAndroid && !('onFinishConnectDeviceWifi' in params)
  const [status, setStatus] = useState<Status>(needToScanWifi ? 'STATUS_SEARCHING' : 'STATUS_GO_SETTING')
  const [log] = useState(() => createLog(tag, pairType))
  const isHidden = useCurrentWifi(navigation)
  const records = useDeviceRecords(navigation, needToScanWifi, pairType, () => setStatus('STATUS_GO_SETTING'))
  useEffect(() => {
    log({ current_step: 'START_GO_OS_SETTING' })
    return reaction(
      () => netWorkStore.network.currentWifiSSID,
      (ssid) => isDeviceHotspot(ssid) && setStatus('STATUS_GO_PAIRING'),
    )
  }, [log])
  useEffect(() => {
    const quit = () => (phone.isAndroid && onFinish ? onFinish(true) : quitPairing(navigation))
    const ask = () => void askToQuit(quit)
    const header = { centerText: I18n.t('ADD_DEVICE'), onLeftComponentPress: ask }
    navigation.setOptions({ ...QXHeader.QXNavigationHeaderWithoutRightComponent(header), gestureEnabled: false })
    return PairUtils.newRegisterBackHandlerEvent(navigation, ask)
  }, [navigation, onFinish])

  const goSetting = (value: string) => {
    countSettings(pairType, value)
    PairCheckUtil.goSetting()
  }
  const next = () => {
    const { currentWifiSSID: ssid } = netWorkStore.network
    if (isHidden) return void checkLocation({ location: false })
    if (!isDeviceHotspot(ssid)) {
      log({ current_step: 'ON_PRESS_TO_CONNECT', device_ssid: ssid, isVelmoWiFiSSID: false })
      return goSetting('GoSettingAfterScan')
    }
    log({ current_step: 'ON_PRESS_NEXT_STEP', device_ssid: ssid, device_id: getIdFromSSID(ssid) })
    if (phone.isAndroid && !needToScanWifi) {
      navigation.goBack()
      return onFinish?.(false)
    }
    // whoever joins at once is quicker than the scan; a code has told it all
    const scanned = known ? { [known['deviceid']]: known, ...records.current } : records.current
    const joined = { ...pairInfo, ...getJoined(ssid, scanned) }
    navigation.navigate(phone.isAndroid ? 'AndroidQApPairing' : 'IOSApPairingScreen', { pairInfo: joined })
  }
  const isCamera = isHAPORNXWiFiSSID(deviceSSID)
  const isOpen = isCamera || pairMode === PairUtils.PAIR_MODE_SOFT_AP
  const bottom =
    status === 'STATUS_SEARCHING' ? (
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
      <MainButton name={I18n.t(status === 'STATUS_GO_PAIRING' ? 'NEXT_STEP' : 'GO_CONNECT')} onPress={next} />
    )
  return (
    <JoinGuide
      title={I18n.t('CONNECT_PHONE_WITH_DEVICE_WIFI')}
      text={I18n.t(isCamera ? 'CONNECT_PHONE_WITH_HAP_WIFI' : 'CONNECT_PHONE_WITH_VELMO_WIFI')}
      ssid={deviceSSID || 'VELMO-xxxxxxxxxx'}
      hasPassword={!isOpen}
      isHidden={isHidden}
      note={I18n.t('PAIR_COME_BACK')}
      bottom={bottom}
    />
  )
}

const bottomStyles = createStyles(() => ({
  searching: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    minHeight: VerticalSize(90),
  },
}))
