import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { AuthRegionUtils } from '../../../../core/session/AuthRegionUtils'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { Mail, ShieldAlert, Smartphone, Trash2, X } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableImage } from '../../../../ui/touch/QXTouchableImage'
import { Card, LinkRow, Page, useHeader } from '../layout'
import { cancelAuthorisation } from '../leave/leave'

type Props = ScreenProps<'UserCenterOrvaneAccountScreen'>

/** The kinds of name that the account may have, and those it has. */
function listNames() {
  const { email, phoneNumber, countryCode, userRegion, isAnonyMousLogin } = currentUserStore
  if (isAnonyMousLogin) return []
  const hasPhone = phoneNumber && AuthRegionUtils.getRegistWay(userRegion, countryCode) !== 'EMAIL'
  const phone = {
    operateType: 'bind_phone',
    account: phoneNumber,
    shown: phoneNumber.slice(countryCode.length),
  } as const
  const mail = { operateType: 'bind_email', account: email, shown: email } as const
  return [...(hasPhone ? [phone] : []), ...(userRegion === 'cn' ? [] : [mail])]
}

/** A title with a way out that decides nothing. */
function ClosableTitle({ title, onClose }: { title: string; onClose(): void }) {
  const styles = accountStyles.use()
  return (
    <View>
      <QXTouchableImage
        source={X}
        accessibilityLabel={I18n.t('CLOSE_LABEL')}
        onPress={onClose}
        style={styles.close}
        wrapStyle={styles.closeWrap}
      />
      <QXText accessibilityRole="header" style={styles.title}>
        {title}
      </QXText>
    </View>
  )
}

function askGuest(navigation: Props['navigation']): void {
  const title = I18n.t('CANCEL_AUTH')
  const dialog = DialogUtil.createNormalDialog({
    title,
    header: <ClosableTitle title={title} onClose={() => dialog.close()} />,
    desc: I18n.t('CANCEL_AUTH_ANONYMOUS'),
    cancelText: I18n.t('CANCEL_AUTH_ANYMOUS_DIALOG'),
    cancelCallBack: () => void cancelAuthorisation(),
    confirmText: I18n.t('CREATE_ACCOUNT_DIALOG'),
    confirmCallBack: () => navigation.navigate('PerfectUserInfoIntroduceScreen'),
  })
}

/** The button in the place of cancelling is the one that goes through with it: nobody taps it by habit. */
function askToCancelAuthorisation(navigation: Props['navigation']): void {
  if (currentUserStore.isAnonyMousLogin) return askGuest(navigation)
  DialogUtil.createWarnDialog({
    title: I18n.t('CANCEL_AUTH_CANT_USE_APP'),
    cancelText: I18n.t('ok'),
    cancelCallBack: () => void cancelAuthorisation(),
    confirmText: I18n.t('cancel'),
  })
}

/** What names the account, and the ways out of it. */
export default observer(function UserCenterOrvaneAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, I18n.t('ORVANE_ACCOUNT'))
  const styles = accountStyles.use()
  const hasName = Boolean(currentUserStore.email || currentUserStore.phoneNumber)
  const goBackRouteName = route.params?.goBackRouteName
  const open = ({ operateType, account }: ReturnType<typeof listNames>[number]) =>
    account
      ? navigation.navigate('UserCenterChangeBindEmailAccountScreen', { operateType, account })
      : navigation.navigate('UserCenterBindEmailAccountScreen', {
          operateType,
          account,
          isChangeCurrentBindAccount: false,
          ...(operateType === 'bind_email' && { goBackRouteName }),
        })
  return (
    <Page>
      <Card>
        {listNames().map((name) => (
          <LinkRow
            key={name.operateType}
            leftImage={name.operateType === 'bind_phone' ? Smartphone : Mail}
            name={I18n.t(name.operateType === 'bind_phone' ? 'PHONE_ACCOUNT_NUMBER' : 'EMAIL_ACCOUNT_NUMBER')}
            value={currentUserStore.getEncryptedAccount(name.shown)}
            valueStyle={styles.value}
            valueComponent={name.account ? undefined : <QXText style={styles.add}>{I18n.t('LINK_EMAIL_NOW')}</QXText>}
            {...(!hasName && { rightImage: null })}
            onPress={() => open(name)}
          />
        ))}
      </Card>
      <Card>
        <LinkRow
          leftImage={ShieldAlert}
          name={I18n.t('CANCEL_AUTH')}
          onPress={() => askToCancelAuthorisation(navigation)}
        />
        {!currentUserStore.isAnonyMousLogin && (
          <LinkRow
            leftImage={Trash2}
            name={I18n.t('LOGOUT_ACCOUNT')}
            onPress={() => navigation.navigate('UserCenterLogoutAccountScreen')}
          />
        )}
      </Card>
    </Page>
  )
})

const accountStyles = createStyles((colors) => ({
  value: { maxWidth: HorizontalSize(338) },
  add: {
    paddingVertical: 5,
    paddingHorizontal: HorizontalSize(26),
    borderRadius: 16,
    overflow: 'hidden',
    color: colors.highLightTextColor,
    backgroundColor: colors.secondaryButtonBackgroundColor,
    fontSize: Size(26),
    fontWeight: '600',
  },
  closeWrap: {
    position: 'absolute',
    top: -16,
    end: 8,
    zIndex: 1,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  close: { width: 20, height: 20, tintColor: colors.descColor },
  title: { paddingHorizontal: 44, marginBottom: 12, fontSize: Size(34), fontWeight: '700', textAlign: 'center' },
}))
