/*
 * Builds the dialog that stands between the guest button and a guest's sign-in. `askGuest` opens
 * it with the limits and a country row as its body, and passes the outcome to the caller's two
 * callbacks. Changing the country closes the dialog first, and nothing here opens it again.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { TriangleAlert } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { CountryRow } from '../shared/CountryRow'
import { toast } from '../../../ui/toasts/ToastUtil'

/** What `askGuest` shows: what the app can't do without an account, and the country that the guest lives in. */
function AnonymousLoginComponent({ onPressCountry }: { onPressCountry(): void }) {
  const styles = bodyStyles.use()
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  return (
    <View style={styles.body}>
      <CountryRow onPress={onPressCountry} />
      <QXText role="note">{I18n.t('WITHOUT_LOGIN_LIMITED')}</QXText>
      <View style={styles.warning}>
        <TriangleAlert size={HorizontalSize(34)} color={tipsTextColor} />
        <QXText role="note" style={styles.warningText}>
          {I18n.t('TRIAL_DATA_WILL_DELETE')}
        </QXText>
      </View>
    </View>
  )
}

interface Actions {
  onPressCountry(): void
  onContinue(): unknown
}

/** Asks before the user goes on without an account. */
export function askGuest({ onPressCountry, onContinue }: Actions): void {
  // Uses `dialog`, which is declared further down. That works because a press can come only after
  // `createNormalDialog` has returned.
  const changeCountry = () => {
    dialog.close()
    onPressCountry()
  }
  const confirmCallBack = () => {
    // `void` makes this return undefined instead of 'stayOpen', so the dialog doesn't wait for
    // what `onContinue` starts. An empty dialling code counts as no country and leads to the
    // toast.
    if (localeStore.locale.countryCode) return void onContinue()
    toast('PLEASE_SELECT_COUNTRY_OR_REGION')
    return 'stayOpen'
  }
  const dialog = DialogUtil.createNormalDialog({
    title: I18n.t('ANONYMOUS_LOGIN'),
    otherContent: <AnonymousLoginComponent onPressCountry={changeCountry} />,
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('ANONYMOUS_CONTINUE'),
    confirmCallBack,
  })
}

const bodyStyles = createStyles(() => ({
  body: { gap: VerticalSize(24), paddingTop: VerticalSize(12) },
  warning: { flexDirection: 'row', gap: HorizontalSize(14) },
  warningText: { flex: 1 },
}))
