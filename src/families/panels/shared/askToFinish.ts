import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Asks whether to finish a change that was interrupted. `desc` says what is wrong until then. */
export const askToFinish = (name: string, desc: string): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('THERMOSTAT_FINISH', { name }),
    desc,
    cancelText: I18n.t('HOME_NOTICE_LATER'),
    confirmText: I18n.t('THERMOSTAT_FINISH_NOW'),
  })
