/*
 * Collects the name and password of a Wi-Fi network and starts the pairing of the given kind with
 * them. Pressing the main button or submitting the fields runs `goOn`, which checks the phone's
 * own connection, then leaves the entry to `checkWifi`, with `openPairing` as the step to follow.
 * `openPairing` stores the entry if needed and navigates on. The page observes `netWorkStore`, so
 * its checks follow the phone from one network to another while it is open.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { checkWifi } from '../../../connectivity/pairing/checkWifi'
import { askToLeaveHotspot } from '../../../connectivity/pairing/leaveHotspot'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { pairingSettings } from '../../../core/config/pairing'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { CircleQuestionMark, LayoutGrid, type Search, Smartphone } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { askForLocalNetwork } from '../checkLocation'
import { _navigateToPairingScreen, canGoApPair, goApPair, showNoWifi } from './dispatch'
import { useWifiForm } from '../wifi/useWifiForm'
import { WifiFields } from '../wifi/WifiFields'
import { PageHead } from '../PageHead'
import { WifiPicture } from '../pictures'

const { FAST_MODE, ALL_DEVICE, MUL_ESP, FUSE_PAIR, SOFT_AP, AP, YKINFRARED_PAIR, P2P_PAIR } = PAIR_TYPE
/** Kinds of pairing in which the phone reaches the device over the local network, for which iOS asks the user. */
const overLocalNetwork: readonly number[] = [FAST_MODE, ALL_DEVICE, MUL_ESP, SOFT_AP, AP]
/** Kinds of pairing in which the phone sends the home Wi-Fi to new devices. */
const sendsHomeWifi: readonly number[] = [FAST_MODE, ALL_DEVICE, MUL_ESP, FUSE_PAIR, YKINFRARED_PAIR, P2P_PAIR.WIFI]

const openRouterHelp = (navigation: ScreenNavigation) =>
  navigation.navigate('FaqWebView', {
    title: I18n.t('CONFIGURE_THE_ROUTERS'),
    webUrl: { uri: `${pairingSettings.helpHost}/extra/${I18n.isChinaCulture() ? 11676 : 11683}.html` },
  })

interface WayProps {
  /**
   * Any icon of the same type as `Search` fits; that one is imported only for its type.
   */
  icon: typeof Search
  name: string
  onPress(): void
}
function Way({ icon: Icon, name, onPress }: WayProps) {
  // `formStyles` is declared at the end of the file. That works because it is read when the
  // component renders, after the whole module has run.
  const styles = formStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={onPress} style={styles.way}>
      <Icon size={HorizontalSize(44)} color={styles.wayText.color as string} />
      <QXText role="small" style={styles.wayText}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** Asks for the home Wi-Fi that the new device is to use. */
export default observer(function ChooseWifiScreen({ navigation, route }: ScreenProps<'ChooseWifiScreen'>) {
  // Without a key from an earlier screen, this page's own route key is passed on to the pairing.
  const { pairType, showMorePairingOptions, fromLab, preScreenRouterKey: routerKey = route.key } = route.params
  const { tried, added } = route.params
  const styles = formStyles.use()
  const wifi = useWifiForm(navigation, tried, tried?.ssid)
  const { ssid, password, saved } = wifi
  const [isGoing, setGoing] = useState(false)
  const { currentWifiSSID, currentWifiBSSID, isNetConnected, type } = netWorkStore.network
  // Both calls run without being awaited, so the form can be used at once. A failed request for
  // the local network is ignored here and doesn't block the page.
  useEffect(() => {
    if (pairType !== SOFT_AP) void PairBurPointUtils.startPair(pairType)
    if (overLocalNetwork.includes(pairType)) void askForLocalNetwork().catch(() => undefined)
  }, [pairType])
  useEffect(() => {
    const help = (
      <CustomHeaderRightImage
        source={CircleQuestionMark}
        accessibilityLabel={I18n.t('CONFIGURE_THE_ROUTERS')}
        onPress={() => openRouterHelp(navigation)}
      />
    )
    const rightComponent = hasRoute('FaqWebView') && help
    navigation.setOptions(headerOptionsWithRightComponent({ centerText: I18n.t('ADD_DEVICE'), rightComponent }))
  }, [navigation])

  const openPairing = async () => {
    // The BSSID belongs to the access point that the phone has joined. If the phone is in 'Home'
    // but the user enters 'Garden', it would be wrong for 'Garden', so an empty one is sent.
    const bssid = ssid === currentWifiSSID ? currentWifiBSSID : ''
    const entry = { ssid, bssid, password }
    // Keeps the main button busy until the navigation has finished; the `finally` below ends that
    // also when something throws.
    setGoing(true)
    wifi.setSsid(ssid) // the pairing may take the phone to other networks
    try {
      if (!saved?.remembers)
        // a device can be added although the keychain is locked
        await netWorkStore.saveStorageWifiInfo({ ...entry, isRemember: false }).catch(() => undefined)
      await _navigateToPairingScreen(navigation, { pairType, ...entry }, { fromLab, routerKey, added })
    } finally {
      setGoing(false)
    }
  }
  // over mobile data the phone can't send anything to new devices
  const needsWifi = sendsHomeWifi.includes(pairType) && type === 'cellular'
  // The order of the checks matters: a phone in a device's hotspot may count as connected, so that
  // case has to be caught before the general check for a connection.
  const goOn = () => {
    // the user has joined the last device's network by hand, and is still there
    if (sendsHomeWifi.includes(pairType) && isDeviceHotspot(currentWifiSSID)) return askToLeaveHotspot()
    // With FAST_MODE over mobile data `needsWifi` is true and the user is told that Wi-Fi is
    // missing. SOFT_AP isn't in `sendsHomeWifi`, so it goes on to `checkWifi` even over mobile
    // data, as long as the phone is connected.
    return isNetConnected && !needsWifi ? checkWifi({ ssid, password }, pairType, openPairing) : void showNoWifi()
  }
  // a password that isn't to be remembered ends with this form
  const goHotspot = () => goApPair(navigation, { ssid, password: saved?.remembers ? password : '' })
  // Is falsy if the caller didn't ask for more options, and nothing is drawn below the button
  // then. The hotspot way has a condition of its own, so 'Other ways' can stand alone.
  const ways = showMorePairingOptions && (
    <View style={styles.ways}>
      {canGoApPair() && <Way icon={Smartphone} name={I18n.t('AP_PAIR_MODE')} onPress={goHotspot} />}
      <Way icon={LayoutGrid} name={I18n.t('OTHER_WAYS')} onPress={() => navigation.navigate('AddDeviceScreen')} />
    </View>
  )
  // The button stays idle until there is a network name. An empty password doesn't disable it;
  // judging the entry is left to `checkWifi`.
  return (
    <View style={styles.page}>
      <Page
        bottom={
          <>
            <MainButton name={I18n.t('NEXT_STEP')} busy={isGoing} isIdle={!ssid} onPress={goOn} />
            {ways}
          </>
        }
      >
        <PageHead
          picture={<WifiPicture size={HorizontalSize(300)} />}
          title={I18n.t('PAIR_WIFI_TITLE')}
          text={I18n.t('PAIR_WIFI_TEXT')}
        />
        <WifiFields {...wifi} pairType={pairType} checksPassword={tried?.checksPassword} onSubmit={goOn} />
      </Page>
    </View>
  )
})

/**
 * Two ways take at least 40% of the width each, so both fit in one row with space around them, and
 * long names wrap within their half.
 */
const formStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  ways: { flexDirection: 'row', justifyContent: 'space-evenly' },
  way: {
    flexShrink: 1,
    minWidth: '40%',
    minHeight: 44,
    alignItems: 'center',
    gap: VerticalSize(8),
    padding: VerticalSize(12),
  },
  wayText: { color: colors.descColor, textAlign: 'center' },
}))
