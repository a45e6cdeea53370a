import { I18n } from '../../../core/texts/I18n'
import type { DeviceTimer, ListedTimer } from '../../timers/DeviceTimer'

/** A timer's name for the user: "05:00 · Mon", or "Cycle". */
export function nameTimer(timer: DeviceTimer): string {
  if (timer.isDurationTimer()) return I18n.t('CYCLE_TIME')
  const { timerDesc, timerExtraDesc } = timer as ListedTimer
  return [timerDesc, timerExtraDesc].filter(Boolean).join(' · ')
}
