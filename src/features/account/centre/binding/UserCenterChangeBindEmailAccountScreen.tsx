import { useState } from 'react'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { CodeField } from '../../shared/CodeField'
import { faults } from '../../shared/faults'
import { MainButton } from '../../shared/MainButton'
import { sendCode } from '../../shared/sendCode'
import { useCodeCountdown } from '../../shared/useCodeCountdown'
import { useSingle } from '../../shared/useSingle'
import { ask, refuse } from '../ask'
import { Page, useHeader } from '../layout'

type Props = ScreenProps<'UserCenterChangeBindEmailAccountScreen'>

/** Before a new name is taken, a code to the old one shows that its owner holds the phone. */
export default function UserCenterChangeBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  const { operateType, account: bound } = route.params
  const { countryCode, at } = currentUserStore
  const account = operateType === 'bind_phone' ? bound.slice(countryCode.length) : bound
  const { periodTime, startIntervalTask, endIntervalTask } = useCodeCountdown(operateType, account)
  const [verifyCode, setVerifyCode] = useState('')
  const [isChecked, setChecked] = useState(false)

  const resetSMS = async () => {
    if (!periodTime && (await sendCode({ operateType, account, countryCode, at }))) startIntervalTask()
  }
  const confirm = useSingle(async () => {
    setChecked(true)
    if (!verifyCode) return
    const name = operateType === 'bind_phone' ? { phoneNumber: bound } : { email: bound }
    const reply = await ask(() => UserHttp.userVerifyAccount({ ...name, verificationCode: verifyCode }, at))
    if (!reply) return
    if (reply.error !== 0) return refuse(reply)
    await endIntervalTask()
    navigation.replace('UserCenterBindEmailAccountScreen', {
      operateType,
      account: '',
      isChangeCurrentBindAccount: true,
    })
  })
  return (
    <Page
      title={I18n.t('VERIFY_ACCOUNT_TITLE')}
      desc={I18n.t('VERIFY_ACCOUNT_DESC', { account: currentUserStore.getEncryptedAccount(account) ?? '' })}
    >
      <CodeField
        value={verifyCode}
        onChangeText={setVerifyCode}
        fault={isChecked ? faults.code(verifyCode) : undefined}
        periodTime={periodTime}
        onPressSend={() => void resetSMS()}
        onSubmitEditing={() => void confirm()}
      />
      <MainButton name={I18n.t('NEXT')} onPress={confirm} />
    </Page>
  )
}
