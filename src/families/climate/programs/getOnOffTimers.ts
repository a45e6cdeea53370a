import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Thing } from '../../../things/model/Thing'

/** Buttons for the timers that turn a thermostat on and off. Their name can't be taken for the weekly schedule. */
export function getOnOffTimers(navigation: ScreenNavigation, thing: Thing): DetailBarEntry[] {
  const text = I18n.t('THERMOSTAT_TIMERS')
  const navigate = (route: string, params: object) => navigation.navigate(route, { ...params, centerTitle: text })
  const [clock, ...others] = getTimerEntries({ ...navigation, navigate } as ScreenNavigation, thing)
  return clock ? [{ ...clock, text }, ...others] : []
}
