import { observer } from 'mobx-react-lite'
import { type ComponentProps, useState } from 'react'
import { accountRules, getAccountWay } from '../../../connectivity/user/accountRules'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { AccountField } from './AccountField'
import { useSingle } from './useSingle'

interface Props extends Pick<ComponentProps<typeof AccountField>, 'leftIcon'> {
  operateType: OperateType
  /** What the user has typed elsewhere. */
  start?: string
  /** Gets the account once a code may be sent there. */
  onNext(account: string): Promise<unknown>
}

/** Asks for the e-mail address or the phone number that is to name an account. */
export const AccountForm = observer(function AccountForm({ operateType, start = '', onNext, leftIcon }: Props) {
  const [typed, setTyped] = useState(start)
  const [isChecked, setChecked] = useState(false)
  const way = getAccountWay(operateType)
  // the cloud knows addresses in small letters, and so does every later comparison
  const account = typed.trim().toLowerCase()

  const next = useSingle(async () => {
    setChecked(true)
    const { region } = currentUserStore.place
    if (await LoginRegisterResetUtils.checkAccountValidity(operateType, account, region)) await onNext(account)
  })
  return (
    <>
      <AccountField
        leftIcon={leftIcon}
        way={way}
        value={typed}
        onChangeText={setTyped}
        fault={isChecked ? accountRules.account(account, way) : undefined}
        onSubmitEditing={() => void next()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} isIdle={!typed} onPress={next} />
    </>
  )
})
