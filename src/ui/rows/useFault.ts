import { useMemo, useState } from 'react'
import { ToastUtil } from '../toasts/ToastUtil'

/** Marks a field whose text was refused: see `useFault`. */
export interface Fault {
  readonly isMarked: boolean
  /** Says the reason, and marks the field. */
  tell(reason: string): void
  clear(): void
}

/**
 * Says why the text of a field was refused, and marks the field until the user changes the text:
 *
 *     const fault = useFault()
 *     <QXTextInput fault={fault} … />
 *     fault.tell(I18n.t('NAME_IS_TAKEN')) // in place of a toast
 */
export function useFault(): Fault {
  const [isMarked, setMarked] = useState(false)
  return useMemo(
    () => ({
      isMarked,
      tell(reason) {
        ToastUtil.showToast(reason)
        setMarked(true)
      },
      clear: () => setMarked(false),
    }),
    [isMarked],
  )
}
