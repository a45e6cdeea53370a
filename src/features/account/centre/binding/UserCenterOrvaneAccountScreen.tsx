/*
 * Lists the names that the account can be signed in with and starts the flows to bind or change
 * them, to withdraw consent and to delete the account. The rows come from the user store on each
 * render, and the page observes it, so a reloaded profile shows up by itself. A press on a name
 * first waits for the profile, then picks the flow from the names that the store holds at that
 * moment. Withdrawing consent splits into one dialog for guests and another for users with an
 * account.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { AuthRegionUtils } from '../../../../core/session/AuthRegionUtils'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { Mail, ShieldAlert, Smartphone, Trash2, X } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'
import { spoken } from '../../../../ui/text/spoken'
import { QXTouchableImage } from '../../../../ui/touch/QXTouchableImage'
import { leftToRight } from '../../shared/countryName'
import { cancelAuthorisation } from '../leave/leave'
import { askBeforeLoss } from '../leave/questions'
import { useProfile } from '../useProfile'

type Props = ScreenProps<'UserCenterOrvaneAccountScreen'>

/** The account's phone number and e-mail address, as far as its region offers them. */
function listNames() {
  // A guest gets no rows. A phone row needs a number and a region whose way to register isn't
  // 'EMAIL'; the mail row is there everywhere but in 'cn', even without an address, so that one
  // can be added. A 'us' account with no number thus gets the mail row only.
  const { email, phoneNumber, countryCode, userRegion, isAnonyMousLogin } = currentUserStore
  if (isAnonyMousLogin) return []
  const hasPhone = phoneNumber && AuthRegionUtils.getRegistWay(userRegion, countryCode) !== 'EMAIL'
  // `account` keeps the whole number, while `shown` drops as many characters as the country code
  // has: '4915112345' with '49' shows '15112345' before it is masked.
  const phone = {
    operateType: 'bind_phone',
    name: 'PHONE_ACCOUNT_NUMBER',
    icon: Smartphone,
    account: phoneNumber,
    shown: phoneNumber.slice(countryCode.length),
  } as const
  const mail = {
    operateType: 'bind_email',
    name: 'EMAIL_ACCOUNT_NUMBER',
    icon: Mail,
    account: email,
    shown: email,
  } as const
  return [...(hasPhone ? [phone] : []), ...(userRegion === 'cn' ? [] : [mail])]
}

/** The title of a dialog, with a button that only closes it. */
function ClosableTitle({ title, onClose }: { title: string; onClose(): void }) {
  // The icon is 20 wide inside a touch area of 44. The title keeps 44 free on both sides, so it
  // stays centred and a long one doesn't run under the button.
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
      <QXText role="heading" accessibilityRole="header" style={styles.title}>
        {title}
      </QXText>
    </View>
  )
}

/** Asks a guest before they withdraw consent and so lose everything. Offers to create an account instead. */
function askGuest(navigation: Props['navigation']): void {
  // `onClose` uses `dialog` before it has been assigned. That works because the function runs only
  // on a press, after `createNormalDialog` has returned; calling it while the header is being
  // built would throw.
  const title = I18n.t('CANCEL_AUTH')
  const dialog = DialogUtil.createNormalDialog({
    title,
    header: <ClosableTitle title={title} onClose={() => dialog.close()} />,
    desc: I18n.t('CANCEL_AUTH_ANONYMOUS'),
    operations: [
      { text: I18n.t('CANCEL_AUTH_ANYMOUS_DIALOG'), onPress: () => void cancelAuthorisation(), isDanger: true },
      {
        text: I18n.t('CREATE_ACCOUNT_DIALOG'),
        onPress: () => navigation.navigate('PerfectUserInfoIntroduceScreen'),
        isMain: true,
      },
    ],
  })
}

/** Asks before the user withdraws consent, which deletes their data on this phone. */
function askToCancelAuthorisation(navigation: Props['navigation']): void {
  // Guests have no account to come back to, so they get the dialog that offers to create one.
  if (currentUserStore.isAnonyMousLogin) return askGuest(navigation)
  askBeforeLoss({
    title: I18n.t('CANCEL_AUTH_CANT_USE_APP'),
    desc: I18n.t('CANCEL_AUTH_LOSS'),
    action: I18n.t('CANCEL_AUTH_ANYMOUS_DIALOG'),
    onConfirm: cancelAuthorisation,
  })
}

/** The account's address and number, and the ways to withdraw consent or delete the account. */
export default observer(function UserCenterOrvaneAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, I18n.t('ORVANE_ACCOUNT'))
  const styles = accountStyles.use()
  // Either name is enough for the arrow, so an empty mail row has one too if the account has a
  // phone number.
  const hasName = Boolean(currentUserStore.email || currentUserStore.phoneNumber)
  const goBackRouteName = route.params?.goBackRouteName
  const awaitProfile = useProfile()
  // The store is read after the wait, since the row may have been drawn from an older profile. The
  // pressed kind is preferred and the other is the fallback: with only the number '4915112345', a
  // press on the mail row passes that number on, so the user verifies the phone before adding an
  // address. With neither name there is nothing to verify, and the form opens directly.
  const open = async ({ operateType }: ReturnType<typeof listNames>[number]) => {
    await awaitProfile()
    const { phoneNumber, email } = currentUserStore
    const account = operateType === 'bind_phone' ? phoneNumber || email : email || phoneNumber
    const params = { operateType, account, ...(operateType === 'bind_email' && { goBackRouteName }) }
    // a new address or number can be used to sign in: only the account's owner may add one
    return account
      ? navigation.navigate('UserCenterChangeBindEmailAccountScreen', params)
      : navigation.navigate('UserCenterBindEmailAccountScreen', { ...params, isChangeCurrentBindAccount: false })
  }
  // A name without a value shows a prompt in place of the description. The prompt sits in
  // `control`, so the spoken label is put together by hand for that case; otherwise it stays
  // undefined.
  return (
    <Page>
      <Group>
        {listNames().map((name) => (
          <Row
            key={name.operateType}
            icon={name.icon}
            name={I18n.t(name.name)}
            description={name.account && leftToRight(currentUserStore.getEncryptedAccount(name.shown) ?? '')}
            control={
              !name.account && (
                <QXText role="note" style={styles.add}>
                  {I18n.t('LINK_EMAIL_NOW')}
                </QXText>
              )
            }
            accessibilityLabel={name.account ? undefined : spoken(I18n.t(name.name), I18n.t('LINK_EMAIL_NOW'))}
            arrow={hasName}
            onPress={() => void open(name)}
          />
        ))}
      </Group>
      <Group>
        <Row icon={ShieldAlert} name={I18n.t('CANCEL_AUTH')} onPress={() => askToCancelAuthorisation(navigation)} />
        {!currentUserStore.isAnonyMousLogin && (
          <Row
            danger
            arrow
            icon={Trash2}
            name={I18n.t('LOGOUT_ACCOUNT')}
            onPress={() => navigation.navigate('UserCenterLogoutAccountScreen')}
          />
        )}
      </Group>
    </Page>
  )
})

/**
 * `end` instead of `right` puts the close button on the left in right-to-left layouts.
 */
const accountStyles = createStyles((colors) => ({
  add: {
    paddingVertical: VerticalSize(8),
    paddingHorizontal: HorizontalSize(26),
    borderRadius: radius.round,
    overflow: 'hidden',
    color: colors.highLightTextColor,
    backgroundColor: colors.secondaryButtonBackgroundColor,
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
  title: { paddingHorizontal: 44, marginBottom: 12, textAlign: 'center' },
}))
