import { observer } from 'mobx-react-lite'
import { type ComponentProps, useState } from 'react'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { AuthRegionUtils } from '../../../core/session/AuthRegionUtils'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { AccountField } from './AccountField'
import { faults } from './faults'
import { MainButton } from './MainButton'
import { showText } from './tell'
import { useSingle } from './useSingle'

async function check(operateType: OperateType, account: string): Promise<boolean> {
  if (!(await LoginRegisterResetUtils.checkAccountValidity(operateType, account, localeStore.locale.region)))
    return false
  if (!LoginRegisterResetUtils.checkEmailInWrongSuffixArray({ email: account })) return true
  showText('EMAIL_ERROR_INPUT_AGAIN')
  return false
}

interface Props extends Pick<ComponentProps<typeof AccountField>, 'leftIcon'> {
  operateType: OperateType
  /** By default whatever names an account in the user's country. */
  way?: ComponentProps<typeof AccountField>['way']
  /** What the user has typed elsewhere. */
  start?: string
  /** Gets the account once a code may be sent there. */
  onNext(account: string): Promise<unknown>
}

/** Asks for the e-mail address or the phone number that is to name an account. */
export const AccountForm = observer(function AccountForm({ operateType, start = '', onNext, ...props }: Props) {
  const [typed, setTyped] = useState(start)
  const [isChecked, setChecked] = useState(false)
  const { region, countryCode } = localeStore.locale
  const way = props.way ?? AuthRegionUtils.getRegistWay(region, countryCode)
  // the cloud knows addresses in small letters, and so does every later comparison
  const account = typed.trim().toLowerCase()
  const isPhone = way === 'PHONE_NUMBER' || (way === 'BOTH' && !account.includes('@'))

  const next = useSingle(async () => {
    setChecked(true)
    if (await check(operateType, account)) await onNext(account)
  })
  return (
    <>
      <AccountField
        {...props}
        way={way}
        value={typed}
        onChangeText={setTyped}
        fault={isChecked ? faults.account(account, isPhone) : undefined}
        onSubmitEditing={() => void next()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} onPress={next} />
    </>
  )
})
