import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'

/** The longest name that the cloud accepts for devices, channels and scenes. */
export const maxNameLength = 50
/** The longest name of a home or room. */
export const maxHomeNameLength = 40

/** Whether the name of a device or scene is too long: then the user is told. */
export function isNameTooLong(name: string): boolean {
  const isTooLong = name.length > maxNameLength
  if (isTooLong) DialogUtil.createWarnDialog({ title: I18n.t('NAME_TOO_LONG') })
  return isTooLong
}
