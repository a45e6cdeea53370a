import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import { type DialogOptions, DialogUtil } from './DialogUtil'

interface Options extends Pick<DialogOptions, 'isNeeded'> {
  /** Called if the user leaves. */
  leave(): void
  /** Replaces the usual question and its explanation. */
  question?: string
  customColorScheme?: Scheme
}

let isOpen = false

/** Asks before an edit screen loses its changes. Returns the dialog, or undefined if one is open already. */
export const LeaveEditConfirm = {
  show({ leave, question, customColorScheme, isNeeded }: Options): { close(): void } | undefined {
    if (isOpen) return undefined
    isOpen = true
    return DialogUtil.createWarnDialog({
      title: question ?? I18n.t('AFTER_BACK_EDIT_WILL_NOT_SAVE'),
      desc: question ? undefined : I18n.t('CHANGES_NOT_KEPT'),
      cancelText: I18n.t('LEAVE_PAGE'),
      cancelCallBack: leave,
      confirmText: I18n.t('KEEP_EDITING'),
      customColorScheme,
      isNeeded,
      onClosed: () => void (isOpen = false),
    })
  },
}
