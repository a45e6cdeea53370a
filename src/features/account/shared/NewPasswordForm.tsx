import { type ReactNode, useState } from 'react'
import { accountRules } from '../../../connectivity/user/accountRules'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { DataMaskingManager } from '../../../core/log/DataMaskingManager'
import type { Result } from '../../../core/result'
import { MainButton } from '../../../ui/page/Buttons'
import { useOnce } from '../../../ui/touch/useOnce'
import { CodeField } from './CodeField'
import { PasswordField } from './PasswordField'
import type { CodeOrder } from './sendCode'
import { useCode } from './useCode'

interface Props {
  /** Where the code was sent, and for what. */
  order: CodeOrder
  /** The text of the button. */
  action: string
  /**
   * Called once the form is complete; true when the code was used. `takeRefusal` takes the cloud's refusal, and
   * marks the field that it is about.
   */
  onConfirm(verificationCode: string, password: string, takeRefusal: (reply: Result) => void): Promise<boolean>
  children?: ReactNode
}

/** A code, and the password that it allows to set. */
export function NewPasswordForm({ order, action, onConfirm, children }: Props) {
  const { verifyCode, field, endIntervalTask, check, takeRefusal } = useCode(order)
  const [password, setPassword] = useState('')
  const [confirmPassword, setConfirmPassword] = useState('')
  const [isChecked, setChecked] = useState(false)

  const [, confirm] = useOnce(async () => {
    setChecked(true)
    check()
    if (!LoginRegisterResetUtils.checkRegisterResetPasswordValidity(password, confirmPassword, verifyCode)) return
    await DataMaskingManager.addSensitiveData([password])
    if (await onConfirm(verifyCode, password, takeRefusal)) await endIntervalTask()
  })
  return (
    <>
      <CodeField {...field} />
      <PasswordField
        name="SET_PASSWORD"
        value={password}
        onChangeText={setPassword}
        fault={isChecked ? accountRules.password(password) : undefined}
      />
      <PasswordField
        name="REPEAT_PASSWORD"
        value={confirmPassword}
        onChangeText={setConfirmPassword}
        fault={isChecked ? accountRules.confirmation(password, confirmPassword) : undefined}
        onSubmitEditing={() => void confirm()}
      />
      {children}
      <MainButton name={action} onPress={confirm} />
    </>
  )
}
