import { observer } from 'mobx-react-lite'
import { type ComponentProps, useState } from 'react'
import { accountRules, getAccountWay } from '../../../connectivity/user/accountRules'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { useOnce } from '../../../ui/touch/useOnce'
import { AccountField } from './AccountField'
import { readAccount } from './accountName'

interface Props extends Pick<ComponentProps<typeof AccountField>, 'leftIcon'> {
  operateType: OperateType
  /** The text that the field begins with. */
  start?: string
  /** Called with a valid address, or a number without its dialling code. */
  onNext(account: string): Promise<unknown>
}

/** Asks for an account's e-mail address or phone number, and checks it. */
export const AccountForm = observer(function AccountForm({ operateType, start = '', onNext, leftIcon }: Props) {
  const [typed, setTyped] = useState(start)
  const [isChecked, setChecked] = useState(false)
  const { place } = currentUserStore
  const way = getAccountWay(operateType, place)

  const [, next] = useOnce(async () => {
    const { countryCode } = place
    const read = await readAccount(typed, countryCode)
    const account = read.countryCode === countryCode ? read.account : typed // a number belongs to the country of its account
    setTyped(account)
    setChecked(true)
    const isValid = await LoginRegisterResetUtils.checkAccountValidity(operateType, account, place.region, way)
    if (isValid) await onNext(account)
  })
  return (
    <>
      <AccountField
        leftIcon={leftIcon}
        way={way}
        value={typed}
        onChangeText={setTyped}
        fault={isChecked ? accountRules.account(typed, way, operateType !== 'reset') : undefined}
        onSubmitEditing={() => void next()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} isIdle={!typed} onPress={next} />
    </>
  )
})
