import { when } from 'mobx'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { FoundDevices } from './FoundDevices'

/** It ends with the page that asks. */
const ask = (
  found: FoundDevices,
  title: TextKey,
  confirmCallBack: () => unknown,
  desc?: TextKey,
  onClosed?: () => void,
) =>
  (found.question = DialogUtil.createNormalDialog({
    title: I18n.t(title),
    ...(desc && { desc: I18n.t(desc) }),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('CONFIRM'),
    confirmCallBack,
    onClosed,
  }))

/** Whoever goes on stops what is being added: that is asked first, for as long as it is true. */
export function askToStop(found: FoundDevices, goOn: () => unknown): void {
  if (!found.has('pending')) return void goOn()
  const confirm = () => {
    forget()
    goOn()
  }
  const dialog = ask(found, 'DEVICE_ADDING_CONFIRM_STOP', confirm, 'ADDED_DEVICES_WILL_IN_HOME', () => forget())
  const forget = when(
    () => !found.has('pending'),
    () => {
      dialog.close()
      goOn()
    },
  )
}
export const askToLeave = (found: FoundDevices, leave: () => unknown) =>
  found.has('pending')
    ? ask(found, 'DEVICE_ADDING_CONFIRM_STOP', leave, 'ADDED_DEVICES_WILL_IN_HOME')
    : ask(found, 'QUIT_SEARCH', leave)
export const askToSearchAgain = (found: FoundDevices) => ask(found, 'SEARCHED_AGAIN_CONFIRM_DIALOG', found.start)
