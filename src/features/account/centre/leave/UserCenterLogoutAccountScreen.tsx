import { useState } from 'react'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { readAccount } from '../../shared/accountName'
import { AccountField } from '../../shared/AccountField'
import { CodeField } from '../../shared/CodeField'
import { createOnce } from '../../shared/createOnce'
import { Intro } from '../../shared/Intro'
import { sendCode } from '../../shared/sendCode'
import { Tick } from '../../shared/Tick'
import { useCodeFault } from '../../shared/useCode'
import { useCodeCountdown } from '../../shared/useCodeCountdown'
import { useProfile } from '../useProfile'
import { deleteAccount } from './deleteAccount'
import { LogoutAccountUtils } from './LogoutAccountUtils'
import { askBeforeLoss } from './questions'

/** The type of the verification code. The cloud calls the deletion of an account "logout". */
const operateType = 'logout'

/** Whether the user types the account's email address, its phone number, or either of them. */
function getWay() {
  const { email, phoneNumber } = currentUserStore
  if (email && phoneNumber) return 'BOTH'
  return email ? 'EMAIL' : 'PHONE_NUMBER'
}

/** Deletes the account for good, after a code has confirmed that it is the user's. */
export default function UserCenterLogoutAccountScreen({ navigation }: ScreenProps<'UserCenterLogoutAccountScreen'>) {
  useHeader(navigation, I18n.t('LOGOUT_ACCOUNT'))
  const [checked, setChecked] = useState(false)
  const [typed, setTyped] = useState('')
  const [verifyCode, setVerifyCode] = useState('')
  const [once] = useState(createOnce)
  useProfile()
  const { periodTime, startIntervalTask } = useCodeCountdown(operateType, typed)
  const code = useCodeFault(verifyCode)
  /** Checks the form. Returns the account in the cloud's form, or false if something is wrong. */
  const getReady = async (needCode: boolean) => {
    const { countryCode } = currentUserStore
    const read = await readAccount(typed, countryCode)
    const account = read.countryCode === countryCode ? read.account : typed
    setTyped(account)
    return LogoutAccountUtils.checkLogoutInfoValidity(checked, account, verifyCode, needCode) && account
  }

  const getVerifyCode = async () => {
    const account = !periodTime && (await getReady(false))
    if (!account) return
    const { at, countryCode } = currentUserStore
    // a refused code counts as well: the next one waits
    const onRefused = () => void LoginRegisterResetUtils.operateSMSTime(operateType, account).then(startIntervalTask)
    if (await sendCode({ operateType, account, countryCode, at, onRefused })) startIntervalTask()
  }
  const [, confirm] = useOnce(async () => {
    code.check()
    const account = await getReady(true)
    if (!account) return
    askBeforeLoss({
      title: I18n.t('CANCELLATION_AND_CANT_USE_ORVANE', { account }),
      desc: I18n.t('LOGOUT_ACCOUNT_LOSS'),
      action: I18n.t('LOG_OUT_TEXT'),
      onConfirm: () => deleteAccount(account, verifyCode, once, code.takeRefusal),
    })
  })
  return (
    <Page>
      <Intro desc={I18n.t('LOGOUT_ACCOUNT_DESC')} />
      <AccountField way={getWay()} value={typed} onChangeText={setTyped} />
      <CodeField
        value={verifyCode}
        fault={code.fault}
        onChangeText={setVerifyCode}
        periodTime={periodTime}
        onPressSend={() => void getVerifyCode()}
      />
      <Tick name={I18n.t('LOGOUT_ACCOUNT_TICK')} selected={checked} onChange={() => setChecked(!checked)} />
      <DangerButton name={I18n.t('LOGOUT_ACCOUNT')} onPress={confirm} />
    </Page>
  )
}
