import { accountRules, passes } from '../../../connectivity/user/accountRules'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { localeStore } from '../../../core/session/LocaleStore'
import type { TextKey } from '../../../core/texts/I18n'
import { readAccount } from '../shared/accountName'
import { CodeField } from '../shared/CodeField'
import { PasswordField } from '../shared/PasswordField'
import { sendCode } from '../shared/sendCode'
import { isOffline } from '../shared/tell'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useCodeCountdown } from '../shared/useCodeCountdown'

/** The cloud's code for a number without an account. */
const noSuchAccount = 10003

interface Props {
  showLoginType: 'default' | 'phoneLogin'
  account: string
  /** Gets the number that the code goes to, without what people write around it. */
  onReadAccount(account: string): void
  value: string
  onChangeText(secret: string): void
  fault?: TextKey
  onSubmitEditing(): void
}

/** Whether a code may be sent to this account; if not, the user knows why. */
const checkPhoneNumber = (account: string): boolean =>
  passes(!account && 'enter_phone_number') && !isOffline() && passes(accountRules.account(account, 'PHONE_NUMBER'))

/** The field for a code, and the button that sends one to the typed number. */
function CodeLogin({ account: typed, onReadAccount, ...input }: Omit<Props, 'showLoginType'>) {
  const { periodTime, startIntervalTask } = useCodeCountdown('login', typed.trim())
  const onPressSMS = async () => {
    const { countryCode } = localeStore.locale
    const read = await readAccount(typed, countryCode)
    const account = read.countryCode === countryCode ? read.account : typed
    onReadAccount(account)
    if (!checkPhoneNumber(account) || (await LoginRegisterResetUtils.getOperateSMSTaskState('login', account))) return
    const onRefused = ({ error }: { error: number }) => {
      if (error === noSuchAccount) toast('NUMBER_DOES_NOT_EXIST')
      return error === noSuchAccount
    }
    if (await sendCode({ operateType: 'login', account, countryCode, onRefused })) startIntervalTask()
  }
  return <CodeField {...input} periodTime={periodTime} onPressSend={() => void onPressSMS()} />
}

/** The field for the password, or for a code that was sent to the phone. */
export const VerifyCodeAndPasswordLoginComponent = ({ showLoginType, account, onReadAccount, ...input }: Props) =>
  showLoginType === 'phoneLogin' ? (
    <CodeLogin {...{ account, onReadAccount }} {...input} />
  ) : (
    <PasswordField name="PASSWORD" {...input} />
  )
