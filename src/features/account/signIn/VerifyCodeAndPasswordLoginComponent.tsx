import { accountRules, passes } from '../../../connectivity/user/accountRules'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { localeStore } from '../../../core/session/LocaleStore'
import type { TextKey } from '../../../core/texts/I18n'
import { CodeField } from '../shared/CodeField'
import { PasswordField } from '../shared/PasswordField'
import { sendCode } from '../shared/sendCode'
import { isOffline, showText } from '../shared/tell'
import { useCodeCountdown } from '../shared/useCodeCountdown'

const noSuchAccount = 10003

interface Props {
  showLoginType: 'default' | 'phoneLogin'
  account: string
  value: string
  onChangeText(secret: string): void
  fault?: TextKey
  onSubmitEditing(): void
}

/** Whether a code may be sent to this account; if not, the user knows why. */
const checkPhoneNumber = (account: string): boolean =>
  passes(!account && 'enter_phone_number') && !isOffline() && passes(accountRules.account(account, 'PHONE_NUMBER'))

function CodeLogin({ account: typed, ...input }: Omit<Props, 'showLoginType'>) {
  const account = typed.trim()
  const { periodTime, startIntervalTask } = useCodeCountdown('login', account)
  const onPressSMS = async () => {
    if (!checkPhoneNumber(account) || (await LoginRegisterResetUtils.getOperateSMSTaskState('login', account))) return
    const onRefused = ({ error }: { error: number }) => {
      if (error === noSuchAccount) showText('NUMBER_DOES_NOT_EXIST')
      return error === noSuchAccount
    }
    const { countryCode } = localeStore.locale
    if (await sendCode({ operateType: 'login', account, countryCode, onRefused })) startIntervalTask()
  }
  return <CodeField {...input} periodTime={periodTime} onPressSend={() => void onPressSMS()} />
}

/** What proves who somebody is: a password, or a code that was sent to their phone. */
export const VerifyCodeAndPasswordLoginComponent = ({ showLoginType, account, ...input }: Props) =>
  showLoginType === 'phoneLogin' ? (
    <CodeLogin account={account} {...input} />
  ) : (
    <PasswordField name="PASSWORD" {...input} />
  )
