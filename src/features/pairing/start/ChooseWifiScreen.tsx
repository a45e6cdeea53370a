import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { KeyboardAvoidingView, type TextInput, View } from 'react-native'
import { checkWifi } from '../../../connectivity/pairing/checkWifi'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { pairingSettings } from '../../../core/config/pairing'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { WifiInfoModule } from '../../../native/wifi'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { CircleQuestionMark, LayoutGrid, Lock, type Search, Settings2, Smartphone, Wifi } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { showGoSettingDialog } from '../checkLocation'
import { _navigateToPairingScreen, canGoApPair, chooseWifiTag, getBand, goApPair, tellNoWifi } from './dispatch'
import { useWifiForm } from './useWifiForm'
import { PageHead } from '../PageHead'
import { WifiPicture } from '../pictures'

const { FAST_MODE, ALL_DEVICE, MUL_ESP, FUSE_PAIR, SOFT_AP, AP } = PAIR_TYPE
const overLocalNetwork: readonly number[] = [FAST_MODE, ALL_DEVICE, MUL_ESP, SOFT_AP, AP]
const callsOut: readonly number[] = [FAST_MODE, ALL_DEVICE, MUL_ESP, FUSE_PAIR]

async function checkLocalNetwork(pairType: number): Promise<void> {
  if (!phone.isIOS || !overLocalNetwork.includes(pairType)) return
  if (await WifiInfoModule.checkLocalNetworkPrivacy()) return
  DialogUtil.createNormalDialog({
    title: I18n.t('LOCAL_NETWORK_TIP'),
    desc: I18n.t('LOCAL_NETWORK_TIP_TEXT'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('TO_SETTINGS'),
    confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
  })
}

async function goWifiSetting(pairType: number): Promise<void> {
  try {
    const record = { click_goWifiSetting: true, before_WifiSSID: netWorkStore.network.currentWifiSSID }
    PairBurPointUtils._getFunctionByPairType(chooseWifiTag, pairType, { ...record, is5GWifi: await getBand() })
    PairCheckUtil.goSetting()
  } catch (error) {
    LogUtil.warn(chooseWifiTag, '_goWifiSetting error ', (error as Error)?.message)
  }
}

const openRouterHelp = (navigation: ScreenNavigation) =>
  navigation.navigate('FaqWebView', {
    title: I18n.t('CONFIGURE_THE_ROUTERS'),
    webUrl: { uri: `${pairingSettings.helpHost}/extra/${I18n.isChinaCulture() ? 11676 : 11683}.html` },
  })

interface WayProps {
  icon: typeof Search
  name: string
  onPress(): void
}
function Way({ icon: Icon, name, onPress }: WayProps) {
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

/** For whoever is sent back to a field, once its page has come to rest. */
const slideTime = 400
function useOpenField(since?: number) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    const timer = since && setTimeout(() => field.current?.focus(), slideTime)
    return () => clearTimeout(timer)
  }, [since])
  return field
}

/** The home Wi-Fi, which the new device is to use. */
export default observer(function ChooseWifiScreen({ navigation, route }: ScreenProps<'ChooseWifiScreen'>) {
  const { pairType, showMorePairingOptions, fromLab, preScreenRouterKey: routerKey = route.key } = route.params
  const { checksPassword } = route.params
  const styles = formStyles.use()
  const { form, isFast, isAllowed } = useWifiForm(navigation)
  const { ssid, kept } = form
  const field = useOpenField(checksPassword)
  const [isGoing, setGoing] = useState(false)
  const { currentWifiSSID, currentWifiBSSID, currentWifiPWD: password, isNetConnected } = netWorkStore.network
  useEffect(() => {
    if (pairType !== SOFT_AP) void PairBurPointUtils.startPair(pairType)
    void checkLocalNetwork(pairType).catch(() => undefined)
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

  const go = async () => {
    const bssid = ssid === currentWifiSSID ? currentWifiBSSID : ''
    const entry = { ssid, bssid, password }
    setGoing(true)
    try {
      if (!kept?.remembers)
        // a locked keychain doesn't keep anybody from adding a device
        await netWorkStore.saveStorageWifiInfo({ ...entry, isRemember: false }).catch(() => undefined)
      await _navigateToPairingScreen(navigation, { pairType, ...entry }, { fromLab, routerKey })
    } finally {
      setGoing(false)
    }
  }
  // with mobile data alone nobody hears the phone
  const isAlone = callsOut.includes(pairType) && isAllowed === true && !currentWifiSSID
  const next = () => (isNetConnected && !isAlone ? checkWifi({ ssid, password }, pairType, go) : void tellNoWifi())
  const isUnknown = isNetConnected && !currentWifiSSID && isAllowed === false
  const ways = showMorePairingOptions && (
    <View style={styles.ways}>
      {canGoApPair() && <Way icon={Smartphone} name={I18n.t('AP_PAIR_MODE')} onPress={() => goApPair(navigation)} />}
      <Way icon={LayoutGrid} name={I18n.t('OTHER_WAYS')} onPress={() => navigation.navigate('AddDeviceScreen')} />
    </View>
  )
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.page}>
      <Page
        bottom={
          <>
            <MainButton name={I18n.t('NEXT_STEP')} busy={isGoing} isIdle={!ssid} onPress={next} />
            {ways}
          </>
        }
      >
        <PageHead
          picture={<WifiPicture size={HorizontalSize(300)} />}
          title={I18n.t('PAIR_WIFI_TITLE')}
          text={I18n.t('PAIR_WIFI_TEXT')}
        />
        {kept && (
          <Group note={isFast && I18n.t('MAYBE_CONNECTD_TO_5GWIFI')}>
            <View style={styles.name}>
              <QXTextInput
                leftIcon={Wifi}
                accessibilityLabel={I18n.t('WIFI_SSID')}
                placeholder={I18n.t('WIFI_SSID')}
                value={ssid}
                onChangeText={form.type}
                autoCapitalize="none"
                autoCorrect={false}
                wrapStyle={styles.field}
                {...(!isUnknown && {
                  rightIcon: Settings2,
                  rightLabel: I18n.t('PAIR_OTHER_WIFI'),
                  onRight: () => {
                    form.followAgain()
                    void goWifiSetting(pairType)
                  },
                })}
              />
              {isUnknown && (
                <QXTouchableOpacity accessibilityLabel={I18n.t('TAP_TO_SET')} onPress={() => showGoSettingDialog()}>
                  <QXText role="value" style={styles.set}>
                    {I18n.t('TAP_TO_SET')}
                  </QXText>
                </QXTouchableOpacity>
              )}
            </View>
            <QXTextInput
              key={checksPassword}
              ref={field}
              leftIcon={Lock}
              accessibilityLabel={I18n.t('WIFI_PASSWORD')}
              placeholder={I18n.t('WIFI_PASSWORD')}
              value={password}
              onChangeText={(text) => netWorkStore.updateWifiPWD(text)}
              secureTextEntry={!checksPassword}
              showIconEye
              autoCapitalize="none"
              autoCorrect={false}
              autoComplete="off"
              returnKeyType="next"
              onSubmitEditing={next}
            />
            <Row name={I18n.t('PAIR_REMEMBER_WIFI')} on={kept.remembers} onToggle={form.chooseRemember} />
          </Group>
        )}
      </Page>
    </KeyboardAvoidingView>
  )
})

const formStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  name: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  set: { paddingHorizontal: HorizontalSize(30), color: colors.highLightTextColor },
  ways: { flexDirection: 'row', justifyContent: 'space-evenly' },
  way: { minWidth: '40%', minHeight: 44, alignItems: 'center', gap: VerticalSize(8), padding: VerticalSize(12) },
  wayText: { color: colors.descColor, textAlign: 'center' },
}))
