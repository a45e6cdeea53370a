import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** A lamp that the phone only calls out to knows no scenes. */
export const forbidScenes = (): void => void DialogUtil.createNormalDialog({ desc: I18n.t('FORBID_SWITCH_SCENE') })
