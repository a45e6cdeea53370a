import { I18n } from '../../../core/texts/I18n'
import { splitMinutes } from '../shared/clock'

export interface HoldReminder {
  enabled: number
  /** In minutes. */
  time: number
}

/** Nothing while it is off. */
export function describeReminder({ enabled, time = 0 }: Partial<HoldReminder> = {}): string | undefined {
  const [hours, minutes] = splitMinutes(time)
  return enabled ? `${hours} ${I18n.t('HOUR_TEXT')} ${minutes} ${I18n.t('MINUTE')}` : undefined
}
