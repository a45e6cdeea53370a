import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { CodeField } from '../../shared/CodeField'
import { leftToRight } from '../../shared/countryName'
import { Intro } from '../../shared/Intro'
import { useCode } from '../../shared/useCode'
import { useSingle } from '../../shared/useSingle'
import { ask, refuse } from '../ask'

type Props = ScreenProps<'UserCenterChangeBindEmailAccountScreen'>

/** Before a new name is taken, a code to the one that is there shows that its owner holds the phone. */
export default function UserCenterChangeBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  const { operateType: next, account: bound, goBackRouteName } = route.params
  const operateType = bound.includes('@') ? 'bind_email' : 'bind_phone'
  const { countryCode, at } = currentUserStore
  const account = operateType === 'bind_phone' ? bound.slice(countryCode.length) : bound
  const { verifyCode, field, endIntervalTask, check, hear } = useCode({ operateType, account, countryCode, at })
  const shown = leftToRight(currentUserStore.getEncryptedAccount(account)?.trim() ?? '')

  const confirm = useSingle(async () => {
    check()
    if (!verifyCode) return
    const name = operateType === 'bind_phone' ? { phoneNumber: bound } : { email: bound }
    const reply = await ask(
      () => UserHttp.userVerifyAccount({ ...name, verificationCode: verifyCode }, currentUserStore.at),
      false,
    )
    if (!reply) return
    if (reply.error !== 0) {
      hear(reply)
      return refuse(reply)
    }
    await endIntervalTask()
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
