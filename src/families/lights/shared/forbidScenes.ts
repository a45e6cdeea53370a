import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Lamps that are reached by advertisements alone have no scenes. */
export const forbidScenes = (): void => void DialogUtil.createNormalDialog({ desc: I18n.t('FORBID_SWITCH_SCENE') })
