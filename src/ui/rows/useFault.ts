import { useMemo, useState } from 'react'
import { ToastUtil } from '../toasts/ToastUtil'

/** Why a field's text was refused, until the user changes it. */
export interface Fault {
  readonly isTold: boolean
  /** Says the reason, and marks the field. */
  tell(reason: string): void
  clear(): void
}

/**
 * For a field whose text was refused:
 *
 *     const fault = useFault()
 *     <QXTextInput fault={fault} … />
 *     fault.tell(I18n.t('NAME_IS_TAKEN')) // in place of a toast
 */
export function useFault(): Fault {
  const [isTold, setTold] = useState(false)
  return useMemo(
    () => ({
      isTold,
      tell(reason) {
        ToastUtil.showToast(reason)
        setTold(true)
      },
      clear: () => setTold(false),
    }),
    [isTold],
  )
}
