/*
 * Turns the params of a failed pairing into an explanation and the next steps. The failure kind
 * selects an entry of explanations, whose way decides the buttons and whose checks become the
 * hints. Two conditions adjust this: whether the device can simply go on over the Wi-Fi it has
 * joined, and whether the phone is still on a device's network. As an observer, the page renders
 * again when observable state that it reads changes, so both hints and rows are worked out at each
 * render.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { goAppSettings } from '../../../connectivity/pairing/locationDialog'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Smartphone, Wifi } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Hints } from '../../../ui/page/Steps'
import { Vignette } from '../../../ui/drawings/Vignette'
import { QXText } from '../../../ui/text/QXText'
import { useCurrentWifi } from '../hotspot/useCurrentWifi'
import { PageHead } from '../PageHead'
import { type Explanation, explanations, isOnWifi } from './explainFailure'
import { leavePairing, replaceFrom, toTried, tryAgain } from './leave'
import { useHelp } from './useHelp'

const { ESP, FAST_MODE, MUL_ESP, ALL_DEVICE, FUSE_PAIR, FAST_TO_COMPATIBLE } = PAIR_TYPE
/** Ways over the home Wi-Fi: if one of them fails, the page also offers the way over the device's own network. */
const overHomeWifi: readonly number[] = [ESP, FAST_MODE, MUL_ESP, ALL_DEVICE, FUSE_PAIR]
/**
 * One constant for both the check that the route exists and the navigation to it, so that the two
 * can't drift apart.
 */
const hotspotGuide = 'ApPairIntroduceModeScreen'

/** A button of the page. */
type Action = readonly [name: TextKey, onPress: () => unknown]

/** Says why a device couldn't be added, and leads to what may help. */
export default observer(function PairErrorScreen({ navigation, route }: ScreenProps<'PairErrorScreen'>) {
  const { entry, code = entry.CODE, account, isRegistered, pairInfo, fromLab, list } = route.params
  // A kind given by the caller wins; otherwise it is derived from the entry and the code, which
  // therefore has to be settled first.
  const { kind = getFailureKind(entry, code) } = route.params
  const styles = errorStyles.use()
  const help = useHelp()
  useCurrentWifi(navigation)
  const { title, checks, way = 'again' } = explanations[kind]
  // the phone is still on the device's network, which the user has joined by hand
  const isAway = isDeviceHotspot(netWorkStore.network.currentWifiSSID)
  // When true, the retry continues on GoOnPairingScreen instead of starting over, and the row for
  // the device's own network stays hidden.
  const goesOn = isOnWifi(pairInfo, kind)
  // a device that has joined a Wi-Fi doesn't open its own network again by itself
  const needsReset = route.params.needsReset || (!goesOn && pairInfo?.['isOnWifi'] !== undefined)
  const resetHint = pairInfo?.['thirdPartyDeviceId'] ? 'PAIR_CHECK_RESET_CAMERA' : 'PAIR_CHECK_BLINKS'
  // What the user does first comes first. A hint can occur twice: with needsReset,
  // PAIR_CHECK_BLINKS may come from resetHint and again from checks. The Set at the rendering
  // keeps the first one. The filter touches only checks, so a reset asked for by the params is
  // still shown when goesOn is true.
  const steps = [
    ...(goesOn ? (['PAIR_CHECK_ON_WIFI'] as const) : []),
    ...(isAway ? (['PAIR_CHECK_BACK_HOME'] as const) : []),
    ...(needsReset ? ([resetHint] as const) : []),
    ...checks.filter((check) => !goesOn || check !== 'PAIR_CHECK_BLINKS'), // which tells how to reset the device
  ]
  // The header's arrow and the back event share one handler, so both leave the pairing in the same
  // way. The returned value is the effect's cleanup.
  useEffect(() => {
    const leave = () => leavePairing(navigation)
    const header = { centerText: I18n.t('ADD_DEVICE'), onLeftComponentPress: leave }
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(header))
    return PairUtils.newRegisterBackHandlerEvent(navigation, leave)
  }, [navigation])
  // Without pairInfo there is nothing to go on with, so tryAgain gets undefined and takes over.
  const retryPairing = () =>
    pairInfo && goesOn
      ? replaceFrom(navigation, route.key, 'GoOnPairingScreen', { pairInfo, fromLab, list })
      : tryAgain(navigation, pairInfo, { list, checksPassword: way === 'password' })
  const retry: Action = ['RETRY', retryPairing]
  // The first action becomes the main button, the second a quiet one below it. For 'leave' without
  // pairInfo the second is undefined, and no retry is offered.
  const ways: Record<NonNullable<Explanation['way']>, readonly [Action, Action?]> = {
    again: [retry],
    password: [['PAIR_CHECK_WIFI', retryPairing]],
    wifiSettings: [['GOTO_WIFI_SETTING', PairCheckUtil.goSetting], retry],
    appSettings: [['TO_SETTINGS', goAppSettings], retry],
    leave: [['FINISH', () => leavePairing(navigation)], pairInfo && retry],
  }
  const [main, other] = ways[way]
  const network = way === 'password' && pairInfo?.['ssid']
  // Only the first entry that applies is shown, so the order is a ranking: for a registered device
  // with a known owner account, the text is PAIR_ERROR_UNFINISHED alone.
  const details = [
    isRegistered && I18n.t('PAIR_ERROR_UNFINISHED'),
    account && I18n.t('PAIR_ERROR_OWNER', { account }),
    network && I18n.t('PAIR_ERROR_NETWORK', { ssid: network }),
  ]
  // Hands over what was tried, so that the guide's page receives it as a param; the flag tells
  // toTried whether the password was in doubt.
  const goHotspot = () => {
    const tried = toTried(pairInfo ?? {}, way === 'password')
    navigation.navigate(hotspotGuide, { pairType: FAST_TO_COMPATIBLE, tried })
  }
  const isOverWifi = overHomeWifi.includes(pairInfo?.pairType ?? 0)
  // Offered only after a try over the home Wi-Fi, and only if the guide's page is registered.
  const hasOtherWay = way !== 'leave' && !goesOn && isOverWifi && hasRoute(hotspotGuide)
  // The extra row to the Wi-Fi settings is left out for 'wifiSettings', whose main button already
  // leads there.
  return (
    <Page
      bottom={
        <>
          <MainButton name={I18n.t(main[0])} onPress={main[1]} />
          {other && <QuietButton name={I18n.t(other[0])} onPress={other[1]} />}
          {help && (
            <QuietButton
              name={I18n.t('PAIR_ERROR_HELP')}
              onPress={() => navigation.navigate('PairErrorFaqScreen', { FaqItem: help })}
            />
          )}
        </>
      }
    >
      <PageHead
        picture={<Vignette name="failed" size={HorizontalSize(300)} />}
        title={I18n.t(title)}
        text={details.find(Boolean) || undefined}
      />
      <Hints
        title={I18n.t(way === 'leave' ? 'PAIR_ERROR_WAY_OUT' : 'PAIR_ERROR_CHECK')}
        hints={[...new Set(steps)].map((check) => I18n.t(check))}
      />
      {isAway && way !== 'wifiSettings' && (
        <Group>
          <Row icon={Wifi} name={I18n.t('GOTO_WIFI_SETTING')} onPress={PairCheckUtil.goSetting} />
        </Group>
      )}
      {hasOtherWay && (
        <Group>
          <Row icon={Smartphone} name={I18n.t('PAIR_ERROR_AP')} onPress={goHotspot} />
        </Group>
      )}
      <QXText role="small" digits style={styles.centred}>
        {I18n.t('PAIR_ERROR_CODE', { code })}
      </QXText>
    </Page>
  )
})

const errorStyles = createStyles(() => ({ centred: { textAlign: 'center' } }))
