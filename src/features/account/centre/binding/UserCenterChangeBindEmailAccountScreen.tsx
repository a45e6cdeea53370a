import { useState } from 'react'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { CodeField } from '../../shared/CodeField'
import { faults } from '../../shared/faults'
import { MainButton } from '../../shared/MainButton'
import { useCode } from '../../shared/useCode'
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
  const { verifyCode, field, endIntervalTask } = useCode({ operateType, account, countryCode, at })
  const [isChecked, setChecked] = useState(false)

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
        {...field}
        fault={isChecked ? faults.code(verifyCode) : undefined}
        onSubmitEditing={() => void confirm()}
      />
      <MainButton name={I18n.t('NEXT')} onPress={confirm} />
    </Page>
  )
}
