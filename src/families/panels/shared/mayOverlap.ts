import { I18n } from '../../../core/texts/I18n'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/**
 * Asks the user whether a period may overlap with this one. Panels accept that, but it isn't known which temperature
 * they follow.
 */
export const mayOverlap = (time: string, week: readonly number[]): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('PERIOD_OVERLAPS', { period: `${time}, ${createWeeksStr(week)}` }),
    desc: I18n.t('PERIOD_OVERLAPS_DESC'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('THERMOSTAT_SET_ANYWAY'),
  })
