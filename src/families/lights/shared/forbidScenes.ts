import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Tells the user that scenes can't be played now, because the phone reaches the lamp by advertisements alone. Returns false. */
export function forbidScenes(): false {
  DialogUtil.createNormalDialog({ desc: I18n.t('FORBID_SWITCH_SCENE') })
  return false
}
