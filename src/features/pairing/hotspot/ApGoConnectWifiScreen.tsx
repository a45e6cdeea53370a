import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import {
  getIdFromSSID,
  isDeviceHotspot,
  isHAPORNXWiFiSSID,
  isVelmoWiFiSSID,
} from '../../../connectivity/pairing/wifiNames'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { MainButton } from '../../../ui/page/Buttons'
import { type DeviceRecords, products } from '../products'
import { quitPairing } from '../run/leave'
import { createLog, getJoinedDevice } from './HotspotList'
import { JoinGuide } from './JoinGuide'
import { isAtDevice, useCurrentWifi } from './useCurrentWifi'

const tag = 'ApGoConnectWifiScreen'
type Props = ScreenProps<'ApGoConnectWifiScreen'>
/** Keeps a network's name from being broken at its hyphens. */
const inOneLine = (ssid: string) => ssid.replaceAll('-', '\u2011')
const getCurrentSsid = () => netWorkStore.network.currentWifiSSID
/** What is known of the devices. The cloud may answer only after the user has chosen one from the list. */
const getRecords = ({ route }: Props): DeviceRecords => ({ ...route.params.deviceInfo, ...products.getRecords() })

/** Waits until the phone is on the device's network, and asks the user what to do if it joins another device's. */
class Watch {
  /** Whether the phone is on the device's network, so that there is nothing more to check. */
  private hasJoined = false
  private dialog?: { close(): void }
  private readonly log: (record: object) => void
  constructor(private readonly props: Props) {
    this.log = createLog(tag, props.route.params.pairInfo['pairType'])
  }

  /** Begins to watch, at first also for the networks of cameras. Returns the function that stops it. */
  start(isFirst: boolean): () => void {
    this.log({ current_step: 'AP_GO_CONNECT_WIFI', currentWifiSSID: getCurrentSsid() })
    const isWatched = isFirst ? isDeviceHotspot : isVelmoWiFiSSID
    const look = (ssid: string) => {
      this.closeDialog() // it is about the network that the phone has left
      if (isWatched(ssid)) this.check(ssid)
    }
    const stop = reaction(getCurrentSsid, look, { fireImmediately: true })
    return () => {
      stop()
      this.hasJoined = false
    }
  }
  closeDialog = (): void => this.dialog?.close()

  /** Goes on if the phone is on the chosen device's network. On another device's, asks the user what to do. */
  private check(current: string): void {
    if (this.hasJoined) return
    const { ssid } = this.props.route.params
    const device = getRecords(this.props)[getIdFromSSID(current)]
    this.log({ current_step: 'CHECK_CURRENT_SSID', ssid, currentWifiSSID: current, current_deviceInfo: device })
    const logCheck = (step_desc: string) =>
      this.log({ current_step: 'CHECK_CURRENT_SSID', step_desc, currentssid: ssid, currentWifiSSID: current })
    if (current === ssid) {
      logCheck('wifi_same_ssid')
      this.hasJoined = true
      return this.goOn()
    }
    const isKnown = isHAPORNXWiFiSSID(current) || Boolean(device)
    logCheck(isKnown ? 'diff_wifi_have_deviceinfo' : 'diff_wifi_no_deviceinfo')
    this.ask(current, isKnown)
  }

  /** Tells the user that the phone is on another device's network. If the app knows that device, the user can add it instead. */
  private ask(current: string, isKnown: boolean): void {
    const names = { '%string1': this.props.route.params.ssid, '%string2': current }
    const text = I18n.t('DIFF_HOTSPOT_WITH_DEVICE').replace(/%string[12]/g, (name) =>
      inOneLine(names[name as '%string1']),
    )
    const question = isKnown ? 'show_diffWithSSIDDialog' : 'show_diffWithNOTFBDialog'
    const choose = (step_desc: string, act: () => void) => () => {
      this.log({ current_step: question, step_desc })
      act()
    }
    const quit = () => quitPairing(this.props.navigation)
    this.dialog = DialogUtil.createNormalDialog({
      title: I18n.t('MISMATCH_WIFI_CONN'),
      desc: isKnown ? text : `${text}\n${I18n.t('SWITCH_HOMEWIFI_AFTER_QUIT')}`,
      confirmText: I18n.t(isKnown ? 'RECONNECT_DEVICE_HOTSPOT' : 'RECONNECT_HOTSPOT'),
      cancelText: I18n.t(isKnown ? 'CONTINUE_ADD_DEV' : 'QUIT_PAIRING'),
      operationsLayout: 'column',
      cancelable: true,
      confirmCallBack: choose('go_wifi_setting', () => PairCheckUtil.goSetting()),
      cancelCallBack: isKnown ? choose('go_next_step', this.goOn) : choose('user_exit', quit),
    })
  }

  /** Goes on with the device whose network the phone is on. */
  readonly goOn = (): void => {
    const { navigation, route } = this.props
    const { pairInfo, fromLab, list } = route.params
    const current = getCurrentSsid()
    if (!isDeviceHotspot(current))
      return void DialogUtil.createNormalDialog({
        desc: I18n.t('PLEASE_CONNECT_WIFI'),
        confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
      })
    this.log({ current_step: 'GO_NEXT_STEP' })
    const joined = { ...pairInfo, ...getJoinedDevice(current, getRecords(this.props)) }
    if (phone.isIOS) return navigation.navigate('IOSApPairingScreen', { pairInfo: joined })
    const page = isHAPORNXWiFiSSID(current) ? 'IotAndroidQApPairing' : 'NewAndroidQApPairing'
    navigation.navigate(page, { pairInfo: joined, fromLab, list })
  }
}

/** Guides the user into the chosen device's network, which is joined in the phone's settings. */
export default observer(function ApGoConnectWifiScreen(props: Props) {
  const { navigation, route } = props
  const { ssid, pairInfo } = route.params
  const { deviceIp, pairMode } = getRecords(props)[getIdFromSSID(ssid)] ?? {}
  const [watch] = useState(() => new Watch(props))
  const [log] = useState(() => createLog(tag, pairInfo['pairType']))
  const isHidden = useCurrentWifi(navigation)
  useEffect(() => {
    let stop: (() => void) | undefined = watch.start(true)
    const stops = [
      navigation.addListener('focus', () => void (stop ??= watch.start(false))),
      navigation.addListener('blur', () => {
        stop?.()
        stop = undefined
      }),
    ]
    return () => {
      stop?.()
      stops.forEach((end) => end())
      watch.closeDialog()
    }
  }, [navigation, watch])
  useEffect(() => {
    const leave = async () => {
      const mayLeave = !(await isAtDevice(deviceIp))
      if (!navigation.isFocused()) return
      if (mayLeave) return navigation.goBack()
      DialogUtil.createNormalDialog({
        cancelable: true,
        desc: I18n.t('SWITCH_HOMEWIFI_BEFORE'),
        cancelText: I18n.t('GO_BACK'),
        confirmText: I18n.t('GOTO_WIFI_SETTING'),
        cancelCallBack: () => navigation.goBack(),
        confirmCallBack: () => PairCheckUtil.goSetting(),
      })
    }
    const header = { centerText: I18n.t('AP_PAIR_MODE'), onLeftComponentPress: () => void leave() }
    navigation.setOptions({ ...QXHeader.QXNavigationHeaderWithoutRightComponent(header), gestureEnabled: false })
    return PairUtils.newRegisterBackHandlerEvent(navigation, () => void leave())
  }, [navigation, deviceIp])
  const goOn = () => {
    log({ current_step: 'ON_PRESS_NEXT' })
    if (getCurrentSsid() === ssid) watch.goOn()
    else PairCheckUtil.goSetting()
  }
  const isSoft = pairMode === PairUtils.PAIR_MODE_SOFT_AP
  return (
    <JoinGuide
      title={I18n.t('DEVICE_HASSHOWN_UP_CONNPLEASE')}
      isNamed
      text={I18n.t('CONNECT_HOTSPOT_NAMED')}
      ssid={ssid}
      hasPassword={!isHAPORNXWiFiSSID(ssid) && !isSoft}
      isHidden={isHidden}
      onCopy={() => log({ current_step: 'COPY_VELMO_PASSWORD' })}
      bottom={<MainButton name={I18n.t('GO_TO_CONNECT_DEVCIE_SSID')} onPress={goOn} />}
    />
  )
})
