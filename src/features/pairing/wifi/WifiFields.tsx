/*
 * Shows the form for the home network: its name, its password, and the choice to remember that
 * password. Values and setters come from `useWifiForm` through the props, while the name of the
 * phone's own network is read from `netWorkStore`. Going to the Wi-Fi settings drops the typed
 * name first. A new `checksPassword` rebuilds the password's field and focuses it a little later.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { type TextInput, View } from 'react-native'
import { showGoSettingDialog } from '../../../connectivity/pairing/locationDialog'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { Lock, Settings2, Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { chooseWifiTag, getBand } from './band'
import type { useWifiForm } from './useWifiForm'

interface Props extends ReturnType<typeof useWifiForm> {
  /**
   * Only used when a visit to the Wi-Fi settings is logged.
   */
  pairType: number
  /** A new number focuses the password's field, and makes the password readable. */
  checksPassword?: number
  /** Only the phone's own network can be used, and its name can't be changed. */
  isFixed?: boolean
  /** The device is on the network already. */
  needsNoPassword?: boolean
  /**
   * Called by the submit key of the password's keyboard, so it isn't called while
   * `needsNoPassword` hides that field.
   */
  onSubmit?(): void
}

/** Opens the phone's Wi-Fi settings, and logs which network the phone was on. */
async function goWifiSetting(pairType: number): Promise<void> {
  try {
    // The name and the band are read before the settings open, because the phone may be on another
    // network afterwards.
    const record = { click_goWifiSetting: true, before_WifiSSID: netWorkStore.network.currentWifiSSID }
    PairBurPointUtils._getFunctionByPairType(chooseWifiTag, pairType, { ...record, is5GWifi: await getBand() })
    PairCheckUtil.goSetting()
  } catch (error) {
    LogUtil.warn(chooseWifiTag, '_goWifiSetting error ', (error as Error)?.message)
  }
}

/** Milliseconds until the page has come to rest. */
const slideTime = 400
/** Focuses the field that the user has to correct, after each failed try. */
function useOpenField(failedTry?: number) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    // Undefined or 0 starts no timer, and `clearTimeout` ignores both. With 1 the focus comes
    // after 400 ms; a second try has to bring another number, or the effect doesn't run again.
    const timer = failedTry && setTimeout(() => field.current?.focus(), slideTime)
    return () => clearTimeout(timer)
  }, [failedTry])
  return field
}

/** The home Wi-Fi and its password. */
export const WifiFields = observer(function WifiFields(props: Props) {
  const { ssid, password, saved, is5GHz, isAllowed, pairType, checksPassword, isFixed, needsNoPassword, onSubmit } =
    props
  const styles = fieldStyles.use()
  // The same number is the field's `key`, so a failed try mounts a new input with readable text.
  // The ref is read only when the timer fires, and so finds that new input.
  const field = useOpenField(checksPassword)
  const { currentWifiSSID, isNetConnected } = netWorkStore.network
  // The phone is connected, but its network's name is missing and the location check has answered
  // `false`. While that check is still running `isAllowed` is undefined, and the usual settings
  // icon stays.
  const isUnknown = isNetConnected && !currentWifiSSID && isAllowed === false
  // Comes after the hooks, so that their order is the same before and after the stored choice has
  // been read.
  if (!saved) return null
  return (
    <Group note={is5GHz && !needsNoPassword && I18n.t('MAYBE_CONNECTD_TO_5GWIFI')}>
      <View style={styles.name}>
        <QXTextInput
          leftIcon={Wifi}
          accessibilityLabel={I18n.t('WIFI_SSID')}
          placeholder={I18n.t('WIFI_SSID')}
          value={isFixed ? currentWifiSSID : ssid}
          editable={!isFixed}
          onChangeText={props.setSsid}
          autoCapitalize="none"
          autoCorrect={false}
          wrapStyle={styles.field}
          {...(!isUnknown && {
            rightIcon: Settings2,
            rightLabel: I18n.t('PAIR_OTHER_WIFI'),
            onRight: () => {
              props.setSsid(undefined) // the phone's next network is used
              // Not awaited: the function catches its own errors.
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
      {!needsNoPassword && (
        <QXTextInput
          key={checksPassword}
          ref={field}
          leftIcon={Lock}
          accessibilityLabel={I18n.t('WIFI_PASSWORD')}
          placeholder={I18n.t('WIFI_PASSWORD')}
          value={password}
          onChangeText={props.setPassword}
          secureTextEntry={!checksPassword}
          showIconEye
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="off"
          returnKeyType="next"
          onSubmitEditing={onSubmit}
        />
      )}
      {!needsNoPassword && (
        <Row name={I18n.t('PAIR_REMEMBER_WIFI')} on={saved.remembers} onToggle={props.chooseRemember} />
      )}
    </Group>
  )
})

const fieldStyles = createStyles((colors) => ({
  name: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  set: { paddingHorizontal: HorizontalSize(30), color: colors.highLightTextColor },
}))
