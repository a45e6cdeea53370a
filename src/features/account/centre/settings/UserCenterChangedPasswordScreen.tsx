/*
 * Lets a signed-in user replace the password by typing the old one and the new one twice. The
 * three texts live in the screen's state; `save` checks them together, sends the change through
 * `once`, and closes the page if `ask` reports success. A refused old password is remembered, so
 * that its field can be marked. Users who don't know the old password confirm a dialog instead,
 * which sends a code and opens `UserCenterVerifyCodeScreen` with the same order.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { accountRules, type Fault, isShortPassword, passes } from '../../../../connectivity/user/accountRules'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { DataMaskingManager } from '../../../../core/log/DataMaskingManager'
import type { ScreenProps } from '../../../../core/module'
import type { Result } from '../../../../core/result'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { isUnanswered } from '../../../../things/changes/makeOnce'
import { ask } from '../../../../things/model/askCloud'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { Lock } from '../../../../ui/icons'
import { Page } from '../../../../ui/page/Page'
import { tryPassword } from '../../shared/accountName'
import { leftToRight } from '../../shared/countryName'
import { createOnce, done } from '../../shared/createOnce'
import { Field } from '../../shared/Field'
import { Intro } from '../../shared/Intro'
import { Links } from '../../shared/Links'
import { sendCode } from '../../shared/sendCode'
import { isOffline } from '../../shared/tell'

/**
 * Gathers the faults of all three fields for `passes`, the missing texts ahead of the format
 * rules. It can use `faults`, declared below it, because it isn't called before the module has
 * loaded.
 */
const arePasswordsValid = (old: string, next: string, again: string): boolean =>
  passes(
    faults.old(old),
    !next && 'new_paswd_not',
    !again && 'secondary_not',
    (isShortPassword(next) || isShortPassword(again)) && 'info_fomat_paswd',
    accountRules.confirmation(next, again),
    accountRules.signs(next),
  )
/**
 * The fault to show under each field: a text key, or a falsy value if there is none. A missing
 * password is tested first, so an empty old one gives 'old_paswd_not', not the message about its
 * length.
 */
const faults = {
  old: (old: string): Fault => (!old && 'old_paswd_not') || (isShortPassword(old) && 'info_old_paswd'),
  next: (next: string): Fault => (!next && 'new_paswd_not') || accountRules.password(next),
  again: (next: string, again: string): Fault => (!again && 'secondary_not') || accountRules.confirmation(next, again),
}

/** The cloud's code for a wrong old password. */
const wrongPassword = 10001

/** The account that signed in, without its dialling code. */
function getAccount(): string {
  // If the name used at sign-in is empty, the stored account takes its place. With the dialling
  // code '49', '49151' becomes '151'; a text that doesn't start with the code, such as an e-mail
  // address, stays whole.
  const { currentLoginAccount, countryCode } = currentUserStore
  const account = currentLoginAccount || currentUserStore.getNoCountryCodeAccount()
  return account.startsWith(countryCode) ? account.slice(countryCode.length) : account
}

/** Sets a new password with the old one, or leads to a code for users who have forgotten it. */
export default observer(function UserCenterChangedPasswordScreen({
  navigation,
}: ScreenProps<'UserCenterChangedPasswordScreen'>) {
  const [oldPassword, setOldPassword] = useState('')
  const [newPassword, setNewPassword] = useState('')
  const [confirmPassword, setConfirmPassword] = useState('')
  // Set by the first attempt to save and never reset: fields aren't marked while the user first
  // fills them in, but afterwards the marks follow the typing.
  const [isChecked, setChecked] = useState(false)
  // The old password that the cloud refused, not a mere flag: the mark goes when the text is
  // edited, and returns if the same wrong password is typed again.
  const [refused, setRefused] = useState<string>()
  const isChanged = Boolean(oldPassword || newPassword || confirmPassword)
  // Kept in state so that every render and each new attempt to save share one `once`.
  const [once] = useState(createOnce)
  const account = getAccount()
  const shown = account.includes('@') ? account : `${currentUserStore.countryCode} ${account}`

  const save = async () => {
    // Comes before the checks, so that the fields show their faults even when nothing is sent.
    setChecked(true)
    if (isOffline() || !arePasswordsValid(oldPassword, newPassword, confirmPassword)) return
    await DataMaskingManager.addSensitiveData([oldPassword, newPassword])
    const next = confirmPassword.trim()
    const { at, countryCode } = currentUserStore
    // Tells `once` whether the change has already taken effect: if the new password opens the
    // account, the outcome is `done`. It tries the same trimmed text that the request sends.
    const findChanged = async () => (await tryPassword({ account, countryCode }, next)) && done
    // Picks the text for a failed change. Without an answer there is none, as nobody knows yet
    // whether the password was changed. The code 10001 also marks the old password; it marks the
    // one that was sent, even if the user has typed on since.
    const failure = (reply: Result): TextKey | undefined => {
      if (isUnanswered(reply)) return undefined
      if (reply.error !== wrongPassword) return 'MODIFY_PASSWORD_ERROR'
      setRefused(oldPassword)
      return 'MODIFY_ERROR_WITH_OLD_PASSWORD_ERROR'
    }
    const request = () => once(() => UserHttp.modifyPassword({ oldPassword, newPassword: next }, at), findChanged)
    if (await ask(request, { success: 'MODIFY_PASSWORD_SUCCESS', failure, reload: false })) navigation.goBack()
  }

  const sendResetCode = async () => {
    // The next screen gets the very order for which the code was sent, so account and dialling
    // code match on both. `as const` keeps 'reset' a literal type.
    const order = { operateType: 'reset', account, countryCode: currentUserStore.countryCode } as const
    if (await sendCode(order)) navigation.navigate('UserCenterVerifyCodeScreen', order)
  }
  const offerReset = () =>
    DialogUtil.createWarnDialog({
      title: I18n.t('YOU_CAN_RESET_PASSWORD_BY_VERIFICATION_CODE'),
      desc: I18n.t('WILL_SEND_VERIFICATION_TO', { account: leftToRight(shown) }),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('sms_code'),
      confirmCallBack: () => void sendResetCode(),
    })

  const isRefused = oldPassword !== '' && oldPassword === refused
  // Builds one password field. `name` serves as placeholder and also decides whether the phone
  // offers the stored password or a new one. A falsy fault becomes undefined, which leaves the
  // field unmarked.
  const field = (name: TextKey, value: string, onChangeText: (password: string) => void, fault?: Fault) => (
    <Field
      fault={(isChecked && fault) || undefined}
      secureTextEntry
      showIconEye
      leftIcon={Lock}
      placeholder={I18n.t(name)}
      autoComplete={name === 'INPUT_OLD_PASSWORD' ? 'current-password' : 'new-password'}
      textContentType={name === 'INPUT_OLD_PASSWORD' ? 'password' : 'newPassword'}
      {...{ value, onChangeText }}
    />
  )
  return (
    <Page navigation={navigation} title={I18n.t('CHANGE_PASSWORD_TITLE')} save={save} isChanged={isChanged}>
      <Intro desc={I18n.t('CURRENT_ACCOUNT', { account: leftToRight(shown) })} />
      {field(
        'INPUT_OLD_PASSWORD',
        oldPassword,
        setOldPassword,
        isRefused ? 'MODIFY_ERROR_WITH_OLD_PASSWORD_ERROR' : faults.old(oldPassword),
      )}
      {field('INPUT_NEW_PASSWORD', newPassword, setNewPassword, faults.next(newPassword))}
      {field('CONFIRM_NEW_PASSWORD', confirmPassword, setConfirmPassword, faults.again(newPassword, confirmPassword))}
      <Links links={[[I18n.t('FORGOT_PASSWORD_ASK'), offerReset]]} />
    </Page>
  )
})
