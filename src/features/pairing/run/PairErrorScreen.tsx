import { useEffect } from 'react'
import { View } from 'react-native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Check, Smartphone } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Vignette } from '../../../ui/drawings/Vignette'
import { QXText } from '../../../ui/text/QXText'
import { PageHead } from '../PageHead'
import { explainFailure } from './explainFailure'
import { leavePairing, tryAgain } from './leave'
import { useHelp } from './useHelp'

const { ESP, FAST_MODE, MUL_ESP, ALL_DEVICE, FUSE_PAIR, FAST_TO_COMPATIBLE } = PAIR_TYPE
/** After these the device's own network is another way. */
const overHomeWifi: readonly number[] = [ESP, FAST_MODE, MUL_ESP, ALL_DEVICE, FUSE_PAIR]
const hotspotGuide = 'ApPairIntroduceModeScreen'

/** What has failed, and what to look at before the next try. */
export default function PairErrorScreen({ navigation, route }: ScreenProps<'PairErrorScreen'>) {
  const { entry, code = entry.CODE, account, pairInfo } = route.params
  const styles = errorStyles.use()
  const help = useHelp()
  const { title, checks, isFinal } = explainFailure(entry, code)
  // the user has joined the device's network by hand, and may have forgotten it
  const isAway = isDeviceHotspot(netWorkStore.network.currentWifiSSID)
  const steps = [...(isAway ? (['PAIR_CHECK_BACK_HOME'] as const) : []), ...checks]
  useEffect(() => {
    const leave = () => leavePairing(navigation)
    const header = { centerText: I18n.t('ADD_DEVICE'), onLeftComponentPress: leave }
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(header))
    return PairUtils.newRegisterBackHandlerEvent(navigation, leave)
  }, [navigation])
  const hasOtherWay = overHomeWifi.includes(pairInfo?.pairType ?? 0) && hasRoute(hotspotGuide)
  return (
    <Page
      bottom={
        <>
          {isFinal ? (
            <MainButton name={I18n.t('FINISH')} onPress={() => leavePairing(navigation)} />
          ) : (
            <MainButton name={I18n.t('RETRY')} onPress={() => tryAgain(navigation, pairInfo?.pairType)} />
          )}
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
        text={account && I18n.t('PAIR_ERROR_OWNER', { account })}
      />
      <Group title={I18n.t(isFinal ? 'PAIR_ERROR_WAY_OUT' : 'PAIR_ERROR_CHECK')}>
        {[...new Set(steps)].map((check) => (
          <View key={check} style={styles.check}>
            <Check size={HorizontalSize(36)} color={styles.mark.color} />
            <QXText role="body" style={styles.text}>
              {I18n.t(check)}
            </QXText>
          </View>
        ))}
      </Group>
      {hasOtherWay && (
        <Group>
          <Row
            icon={Smartphone}
            name={I18n.t('PAIR_ERROR_AP')}
            onPress={() => navigation.navigate(hotspotGuide, { pairType: FAST_TO_COMPATIBLE })}
          />
        </Group>
      )}
      <QXText role="small" digits style={styles.centred}>
        {I18n.t('PAIR_ERROR_CODE', { code })}
      </QXText>
    </Page>
  )
}

const errorStyles = createStyles((colors) => ({
  centred: { textAlign: 'center' },
  check: { flexDirection: 'row', gap: HorizontalSize(20), padding: HorizontalSize(28) },
  mark: { color: colors.highLightTextColor },
  text: { flex: 1 },
}))
