/*
 * Lists the device networks near the phone and takes the user from a pressed row to the page that
 * adds the device. A HotspotList supplies the rows and a Joining holds the network being joined.
 * Both are created once for the page and passed around together as a Search. A press may first
 * bring up a warning about the signal, then leads either to the page for joining by hand or to the
 * join done here. Scanning and joining take turns: the list stops before a join and starts again
 * after one that failed or was called off. Losing focus ends both.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { leaveHotspot } from '../../../connectivity/pairing/leaveHotspot'
import { mustJoinByHand, PairUtils } from '../../../connectivity/pairing/PairUtils'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { weakSignal } from '../../../core/config/pairing'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DeviceSignalMark } from '../../../things/cards/parts'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { MessageSquare } from '../../../ui/icons'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getDevicePicture } from '../devicePicture'
import { getFoundName } from '../many/FoundRow'
import { allowWifiName } from '../checkLocation'
import { products } from '../products'
import { askToQuit, quitPairing } from '../run/leave'
import { Appear } from './Appear'
import { askHowToJoin, createLog, type Hotspot, HotspotList } from './HotspotList'
import { Joining } from './Joining'
import { useCurrentWifi } from './useCurrentWifi'

const tag = 'ApScanVELMOWifiScreen '
type Props = ScreenProps<'ApScanVELMOWifiScreen'>
const feedback = 'NewFeedBackPairScreen'

/** The devices' networks that were found, and the one that is being joined. */
interface Search {
  list: HotspotList
  joining: Joining
}

/** Joins the device's network, then opens the page that adds the device. */
async function joinHotspot({ list, joining }: Search, ssid: string, { navigation, route }: Props): Promise<void> {
  // Stopping ends only the scan. The rows found so far stay, so the pressed one can show its
  // spinner.
  list.stop()
  // Not awaited here: the join gets the promise itself, and the same answer is read again further
  // down, so the cloud is asked once. A cloud that fails or is silent doesn't reject it, as
  // askHowToJoin catches that and falls back to what is known.
  const asked = askHowToJoin(ssid, { ...route.params.pairInfo, pageName: tag })
  const hasJoined = await joining.join(ssid, asked)
  // Undefined is neither success nor failure, so nothing is logged or shown. The list isn't
  // restarted here either, since `back` does that itself after it ends a join.
  if (hasJoined === undefined) return
  createLog(tag, route.params.pairInfo['pairType'])({ current_step: 'GET_CONNECT_VELMO_AUTO', result: hasJoined })
  const pairInfo = await asked
  // without the cloud's answer the app has only guessed how to join
  const failure = pairInfo['isUnanswered'] ? 'PAIR_ERROR_NO_CLOUD' : 'FAILD_CONN_TRY_AGAIN'
  toast(hasJoined ? 'CONNECT_HOTSPOT_SUCCESS' : failure)
  if (!hasJoined) return list.start()
  // The user has moved on to another page in the meantime. Opening the pairing page now would
  // interrupt them, so the phone leaves the device's network instead.
  if (!navigation.isFocused()) return leaveHotspot()
  navigation.navigate(isHAPORNXWiFiSSID(ssid) ? 'IotAndroidQApPairing' : 'NewAndroidQApPairing', { pairInfo })
}

/** Goes on with the device that the user has pressed; asks first if its signal is weak. */
function pressHotspot(search: Search, row: Hotspot, props: Props): void {
  const { ssid, rssi } = row
  const { pairInfo } = props.route.params
  const record = { android_api_level: phone.apiLevel, item_info: row, rssi, ssid }
  createLog(tag, pairInfo['pairType'])({ current_step: 'ON_PRESS_VELMO_ITEM', ...record })
  // Runs at once for a good signal, or later as the dialog's confirmation. On the way by hand
  // nothing stops the list explicitly; the page's blur listener does it.
  const go = () => {
    if (!mustJoinByHand()) return void joinHotspot(search, ssid, props)
    const deviceInfo = products.getRecords()
    props.navigation.navigate('ApGoConnectWifiScreen', { ssid, pairInfo: { ...pairInfo, pageName: tag }, deviceInfo })
  }
  // Signals are negative, so a value nearer to zero is stronger, and one exactly equal to
  // `weakSignal` still brings up the question. The row keeps the signal of its first sighting, so
  // a phone that has since moved closer is still judged by the old value.
  if (rssi > weakSignal) return go()
  // The replacement is a function because a plain string would have patterns such as `$&` in a
  // device's name interpreted by `replace`.
  const name = I18n.t('MAKESURE_DEVICE_IS').replace('%string', () => getName(row))
  DialogUtil.createWarnDialog({
    title: I18n.t('WEAK_SIGNAL_MAY_FAIL'),
    desc: `${name}\n${I18n.t('MAKESURE_PHONE_CLOSE_DEVICE')}`,
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('CONTINUE'),
    confirmCallBack: go,
  })
}

/**
 * The row, the signal warning and the search for rows with equal names all take the name from
 * here, so they agree. An empty `productFullName` is left out rather than passed on.
 */
const getName = ({ productFullName, ssid }: Hotspot): string =>
  getFoundName({
    type: 'ap',
    deviceid: getIdFromSSID(ssid),
    deviceSSID: ssid,
    ...(productFullName && { productFullName }),
  })

interface RowProps {
  row: Hotspot
  /** Other devices have the same name, so the row also shows the id. */
  isAlike: boolean
  /**
   * This row's network is being joined: a spinner replaces the signal, the joining text replaces
   * the id, and the row can't be pressed again.
   */
  isJoining: boolean
  onPress(): void
}
function HotspotRow({ row, isAlike, isJoining, onPress }: RowProps) {
  const { ssid, rssi, uiid } = row
  const id = isAlike ? getIdFromSSID(ssid) : undefined
  return (
    <Row
      name={getName(row)}
      description={isJoining ? I18n.t('HOTSPOT_JOINING') : id}
      icon={getDevicePicture(uiid, ssid)}
      control={isJoining ? <Spinner /> : <DeviceSignalMark wave={['wifi']} rssi={rssi} onlineFlag />}
      onPress={isJoining ? undefined : onPress}
    />
  )
}

interface NothingFoundProps {
  list: HotspotList
  /** The phone lists no networks, as the user hasn't allowed the location. */
  isHidden: boolean
  openSettings(): void
}
/**
 * Expects that there are no rows to show. The order of the checks matters: without the permission
 * the phone lists nothing, so neither waiting nor refreshing would help, and that case comes
 * first.
 */
const NothingFound = observer(function NothingFound({ list, isHidden, openSettings }: NothingFoundProps) {
  if (isHidden)
    return (
      <EmptyState
        drawing="nothingFound"
        title={I18n.t('NOT_SCAN_DEVICE_CONFIRM_PLZ')}
        desc={I18n.t('ALLOW_USE_LOCATION_SERVICE')}
        buttonText={I18n.t('AUTH_FOR_LOCATION_SERVICES')}
        onPress={() => void allowWifiName()}
      />
    )
  // the cloud has refused all that were found
  if (list.scanned.length) return <EmptyState drawing="nothingFound" title={I18n.t('WAIT_WIFI_OR_CHOOSE_OTR')} />
  // Until the list has searched for 30 seconds the page shows only its spinner, with no advice
  // yet.
  if (!list.isLate) return null
  return (
    <EmptyState
      drawing="nothingFound"
      title={I18n.t('NOT_SCAN_DEVICE_CONFIRM_PLZ')}
      desc={I18n.t('DEVICE_NOT_FOUND_TIP')}
      buttonText={I18n.t('REFRESH_DEVICE_HOTSPOT')}
      onPress={openSettings}
    />
  )
})

/** Lists the networks of new devices near the phone. The user picks the device to add. */
export default observer(function ApScanVELMOWifiScreen(props: Props) {
  const { navigation, route } = props
  const { pairType } = route.params.pairInfo
  const styles = listStyles.use()
  const [log] = useState(() => createLog(tag, pairType))
  // Made in a state initializer so that a new render keeps the same list, with its rows and
  // timers, and the same running join.
  const [search] = useState<Search>(() => ({ list: new HotspotList(log), joining: new Joining() }))
  const { list, joining } = search
  const isHidden = useCurrentWifi(navigation)
  useEffect(() => {
    log({ is_new_ap_pair: true, current_step: 'START_AP_SCAN_VELMO' })
    // Holds everything to undo when the page closes: three functions that remove listeners, and
    // `joining.end` itself, so that a join can't outlive the page. The list's own stop is left to
    // the next effect.
    const stops = [
      navigation.addListener('focus', list.start),
      navigation.addListener('blur', list.stop),
      navigation.addListener('blur', joining.end),
      joining.end,
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation, list, joining, log])
  // When `isHidden` changes, the cleanup stops the list first. Without that, `start` would return
  // at once because a scan is already running. The same check makes it harmless that the focus
  // listener calls `start` too.
  useEffect(() => {
    list.start() // also anew once the location is allowed, as the phone has listed no networks before
    return list.stop
  }, [list, isHidden])
  // Going back has two meanings. During a join it only calls the join off and resumes the scan
  // that joinHotspot had stopped; otherwise it asks whether to quit pairing.
  const back = useCallback(() => {
    if (!joining.ssid) return void askToQuit(() => quitPairing(navigation))
    joining.end() // the list stays
    list.start()
  }, [navigation, list, joining])
  useEffect(() => PairUtils.newRegisterBackHandlerEvent(navigation, back), [navigation, back])
  useEffect(() => {
    const writeToUs = () => {
      log({ current_step: 'ON_PRESS_FEEDBACK' })
      navigation.navigate(feedback, { isPair: true })
    }
    const right = (
      <CustomHeaderRightImage source={MessageSquare} accessibilityLabel={I18n.t('PAIR_FEEDBACK')} onPress={writeToUs} />
    )
    // The swipe gesture is off because it would leave the page without passing through `back`. The
    // feedback button appears only if its page is registered.
    navigation.setOptions({
      ...headerOptionsWithRightComponent({
        centerText: I18n.t('AP_PAIR_MODE'),
        onLeftComponentPress: back,
        rightComponent: hasRoute(feedback) && right,
      }),
      gestureEnabled: false,
    })
  }, [navigation, log, back])
  const openSettings = () => {
    log({ current_step: 'AP_GO_OS_SETTING' })
    PairCheckUtil.goSetting()
  }
  // Rows with equal names all show their ids: of two called "Switch" and one called "Lamp", the
  // first two do. Comparing by identity works because every read of `list.rows` in one render
  // gives the same objects.
  return (
    <Page>
      <View style={styles.head}>
        <QXText role="note" style={styles.centred}>
          {I18n.t('TO_PAIR_MODE_PHONE_CLOSE_DEVICE')}
        </QXText>
        {list.isScanning && (
          <View style={styles.searching}>
            <Spinner />
            <QXText role="value" style={styles.searchingText}>
              {I18n.t('SEARCHING_DEVICE_NEARBY')}
            </QXText>
          </View>
        )}
      </View>
      <Group>
        {list.rows.map((row) => (
          <Appear key={row.ssid}>
            <HotspotRow
              row={row}
              isAlike={list.rows.some((one) => one !== row && getName(one) === getName(row))}
              isJoining={joining.ssid === row.ssid}
              onPress={() => pressHotspot(search, row, props)}
            />
          </Appear>
        ))}
      </Group>
      {list.rows.length ? (
        <QuietButton name={I18n.t('REFRESH_DEVICE_HOTSPOT')} onPress={openSettings} />
      ) : (
        <NothingFound list={list} isHidden={isHidden} openSettings={openSettings} />
      )}
    </Page>
  )
})

/**
 * The searching text may shrink, so a long translation wraps beside the spinner instead of running
 * off the page.
 */
const listStyles = createStyles(() => ({
  head: { gap: VerticalSize(20), alignItems: 'center', paddingHorizontal: HorizontalSize(30) },
  centred: { textAlign: 'center' },
  searchingText: { flexShrink: 1 },
  searching: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(16) },
}))
