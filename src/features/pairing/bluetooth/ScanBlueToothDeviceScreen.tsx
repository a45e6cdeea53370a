/*
 * Runs a Bluetooth search while the page is mounted and shows its state: the radar, the devices
 * found, what the phone still lacks, or the one device being linked. A single BluetoothScan holds
 * that state; the page observes it, passes presses on to it, and lets its callbacks navigate. Each
 * time the page comes to the front, access is looked at first, and the search begins at once or
 * when the phone becomes ready.
 */
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils, STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { closeAll, goBackWithRouteName } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getDevicePicture } from '../devicePicture'
import { Appear } from '../hotspot/Appear'
import { Radar } from '../many/Radar'
import { PageHead } from '../PageHead'
import { askToQuit, failAbove, leavePairing, openLastPage } from '../run/leave'
import { useBack } from '../useBack'
import { BluetoothScan, type NearbyDevice } from './BluetoothScan'
import { isAtHome } from './readReport'
import { ScanNeeds } from './ScanNeeds'

type Props = ScreenProps<'ScanBlueToothDeviceScreen'>

const homeTab = 'HomePageScreen'
/** Goes back to the page from which the search was opened. */
function leave(navigation: ScreenNavigation, goBackKey?: string): void {
  // The home tab is reached by closing all pages, any other key by its route name; without a key
  // the pairing is left.
  if (goBackKey === homeTab) closeAll(navigation)
  else if (goBackKey) goBackWithRouteName(navigation, goBackKey)
  else leavePairing(navigation)
}

/** Ends the pairing's log and leaves the page: the user has given up. */
function quit({ navigation, route }: Props): void {
  // Not awaited, so a slow log can't hold the user on the page.
  void PairBurPointUtils.endPair(STOP_PAIR_TYPE.USER_EXIT)
  leave(navigation, route.params?.goBackKey)
}

/** Creates the search. Its outcomes open the next pages. */
function createScan({ navigation, route }: Props): BluetoothScan {
  // Read once, when the search is created: params that change later don't reach these callbacks.
  const { deviceid, goBackKey } = route.params ?? {}
  return new BluetoothScan(
    {
      succeeded: (added) => openLastPage(navigation, route.key, added),
      failed: (failure) => failAbove(navigation, route.key, failure),
      left: () => leave(navigation, goBackKey),
      linked: () => navigation.navigate('BlueToothChooseWifiScreen', { pairType: PAIR_TYPE.BLUE_TOOTH }),
      // Unlike `left`, this pays no heed to `goBackKey`.
      powerless() {
        leavePairing(navigation)
        toast('NOT_OPEN_BLUE_TOOTH_CANNOT_PAIR')
      },
    },
    deviceid,
  )
}

/** Starts the search as soon as the phone may search, and again each time that the user comes back to the page. */
function useScan(props: Props): BluetoothScan {
  const { navigation } = props
  // The initializer runs once per mount, so the search keeps its identity and the effect below
  // doesn't restart with each render.
  const [scan] = useState(() => createScan(props))
  const latest = useRef(props)
  useEffect(() => {
    // Replaced while a wait is running and set back to a no-op when it ends, so a second call does
    // nothing.
    let stopWaiting = () => undefined as void
    const startOnceReady = () => {
      const stopWatching = scanAccess.watch()
      const stop = when(
        () => scanAccess.isReady,
        () => {
          // The watch serves only the wait, so it ends before the search begins.
          stopWaiting()
          scan.begin()
        },
      )
      stopWaiting = () => {
        stop()
        stopWatching()
        stopWaiting = () => undefined
      }
    }
    const start = async () => {
      // Ends a wait left from an earlier visit, which could otherwise begin the search beside the
      // new one.
      stopWaiting()
      const isReady = await scanAccess.look()
      // The page may have been unmounted during the look. Its cleanup has then run already, and a
      // search begun now would have nobody to end it.
      if (!isOpen) return
      if (isReady) return scan.begin()
      // The wait is set up before the question, so access that is gained while `ask` is still
      // pending already begins the search.
      startOnceReady()
      await scanAccess.ask({}, () => quit(latest.current))
    }
    let isOpen = true
    let isInFront = false
    const handleFocus = () => {
      // The check at mount and the focus event can report the same arrival; `isInFront` lets only
      // the first through. While a device is being added, coming back starts nothing.
      if (!isInFront && !scan.isAdding) void start().catch(scan.giveUp)
      isInFront = true
    }
    // Run in this order at unmount: the listeners go, a pending `start` is told to stop, the wait
    // ends, and then the search itself.
    const stops = [
      navigation.addListener('focus', handleFocus),
      navigation.addListener('blur', () => void (isInFront = false)),
      () => void (isOpen = false),
      () => stopWaiting(),
      scan.end,
    ]
    // The focus event may have come before this effect subscribed, so a page already in front
    // starts here.
    if (navigation.isFocused()) handleFocus()
    StatisticsUtil.onSubmitStatisticsEvent('BLUE_TOOTH_PAIR', 'SCREEN_NAME', 'ScanBlueToothDeviceScreen')
    return () => stops.forEach((stop) => stop())
  }, [navigation, scan])
  return scan
}

const getName = ({ productFullName, deviceid }: NearbyDevice): string =>
  productFullName ?? PairUtils.getDefaultDeviceName(deviceid)

interface RowProps {
  device: NearbyDevice
  /** Other devices have the same name, so the row also shows the id. */
  isAlike: boolean
  onPress(): void
}
/**
 * The note about home wins over the id: of two devices with one name, the one at home shows that
 * note and the other its id.
 */
function DeviceRow({ device, isAlike, onPress }: RowProps) {
  return (
    <Appear>
      <Row
        icon={getDevicePicture(device.uiid)}
        name={getName(device)}
        description={isAtHome(device.deviceid) ? I18n.t('BLUETOOTH_AT_HOME') : isAlike ? device.deviceid : undefined}
        onPress={onPress}
      />
    </Appear>
  )
}

/** Lists the maker's devices near the phone. One that is picked is linked here, and added if it needs no Wi-Fi. */
export default observer(function ScanBlueToothDeviceScreen(props: Props) {
  const { navigation } = props
  const styles = scanStyles.use()
  const scan = useScan(props)
  const { devices, picked } = scan
  // A run that isn't over asks in its own way; otherwise the page asks, and a yes ends the log
  // too.
  useBack(navigation, () => (scan.run && !scan.run.isOver ? scan.run.askToQuit() : askToQuit(() => quit(props))))
  const searchAgain = async () => (await scanAccess.ask()) && scan.searchAgain()
  // Needs are shown only while there is nothing better to show: if access is lost after two
  // devices were found, the list stays.
  const isWaiting = !scanAccess.isReady && !scan.isScanning && !picked && !devices.length
  // An expected search counts as running unless the page waits for access, so the title doesn't
  // report a failed search before one has begun.
  const isScanning = scan.isScanning || (scan.isExpected && !isWaiting)
  if (picked)
    return (
      <Page scrolls={false}>
        <View style={styles.middle} accessibilityState={{ busy: true }}>
          <Radar devices={[{ type: 'ble', status: 'pending', uiid: picked.uiid }]} isCalling />
          <PageHead title={I18n.t('IN_CONNECTING')} text={I18n.t('BLUETOOTH_LINKING', { name: getName(picked) })} />
        </View>
      </Page>
    )
  const nothing = I18n.t(isWaiting ? 'BLUETOOTH_WAITS' : isScanning ? 'SEARCH_DEVICE' : 'SEARCH_BLE_DEVICE_FAILD')
  const title = devices.length ? I18n.t('BLUETOOTH_DEVICES_NEARBY') : nothing
  // The wanted device is reported missing only after the search has stopped and only beside others
  // that were found; an empty list keeps the plain title.
  const isMissing = scan.wanted && devices.length > 0 && !isScanning
  return (
    <Page
      bottom={!isScanning && !isWaiting && <QuietButton name={I18n.t('SEARCH_BLE_DEVICE')} onPress={searchAgain} />}
    >
      <Radar isCalling={isScanning} />
      <PageHead
        title={isMissing ? I18n.t('BLUETOOTH_MISSING', { id: scan.wanted }) : title}
        text={isWaiting ? undefined : I18n.t(isMissing ? 'BLUETOOTH_MISSING_TEXT' : 'BLUETOOTH_NEARBY_TEXT')}
      />
      {isWaiting && <ScanNeeds />}
      <Group>
        {devices.map((device) => (
          <DeviceRow
            key={`${device.mac} ${device.name}`}
            device={device}
            isAlike={devices.some((one) => one !== device && getName(one) === getName(device))}
            onPress={() => scan.pick(device)}
          />
        ))}
      </Group>
    </Page>
  )
})

const scanStyles = createStyles(() => ({
  middle: { flex: 1, justifyContent: 'center', gap: VerticalSize(30) },
}))
