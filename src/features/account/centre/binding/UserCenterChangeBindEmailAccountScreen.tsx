/*
 * Proves that the user still holds the account's present address or number before a new one can be
 * entered. The kind of the old name is worked out from its text and decides how the code is
 * requested and verified. Once the cloud accepts the code, the page gives way to the form for the
 * new name.
 */
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { CodeField } from '../../shared/CodeField'
import { leftToRight } from '../../shared/countryName'
import { Intro } from '../../shared/Intro'
import { useCode } from '../../shared/useCode'
import { explainCodeRefusal } from '../refuse'

type Props = ScreenProps<'UserCenterChangeBindEmailAccountScreen'>

/** Verifies the user with a code that is sent to the old address or number, before it is changed. */
export default function UserCenterChangeBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  // `next` is what will be bound, `operateType` what is verified now, and the two can differ: a
  // user with only a phone number verifies that to add an e-mail address.
  const { operateType: next, account: bound, goBackRouteName } = route.params
  const operateType = bound.includes('@') ? 'bind_email' : 'bind_phone'
  const { countryCode, at } = currentUserStore
  // Cuts by length without comparing, so `bound` must begin with the country code: with '49',
  // '4915112345' becomes '15112345'.
  const account = operateType === 'bind_phone' ? bound.slice(countryCode.length) : bound
  const { verifyCode, field, endIntervalTask, check, takeRefusal } = useCode({ operateType, account, countryCode, at })
  const shown = leftToRight(currentUserStore.getEncryptedAccount(account)?.trim() ?? '')

  const [, confirm] = useOnce(async () => {
    check()
    if (!verifyCode) return
    // The cloud gets the number with its country code here, unlike `useCode`, which takes the two
    // apart.
    const name = operateType === 'bind_phone' ? { phoneNumber: bound } : { email: bound }
    const failure = explainCodeRefusal(takeRefusal)
    const request = () => UserHttp.userVerifyAccount({ ...name, verificationCode: verifyCode }, currentUserStore.at)
    if (!(await ask(request, { failure, reload: false }))) return
    await endIntervalTask()
    // Replaces this page, so that going back doesn't return to a code already used. Only when old
    // and new are of the same kind is it a change, which later signs the user out; otherwise a
    // name is added.
    navigation.replace('UserCenterBindEmailAccountScreen', {
      operateType: next,
      account: '',
      isChangeCurrentBindAccount: next === operateType,
      goBackRouteName,
    })
  })
  return (
    <Page>
      <Intro title={I18n.t('VERIFY_ACCOUNT_TITLE')} desc={I18n.t('VERIFY_ACCOUNT_DESC', { account: shown })} />
      <CodeField {...field} onSubmitEditing={() => void confirm()} />
      <MainButton name={I18n.t('NEXT')} onPress={confirm} />
    </Page>
  )
}
