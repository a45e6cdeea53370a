import type { ScreenNavigation } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import type { Thing } from '../../../../things/model/Thing'
import { Timer } from '../../../../ui/icons'

const countdowns = 'BleSettingDelayScreen'

/** The buttons on a lamp's page that open its timers. These need a gateway; without one the lamp only has countdowns. */
export function getLampTimers(navigation: ScreenNavigation, thing: Thing): DetailBarEntry[] {
  if (thing.online) return getTimerEntries(navigation, thing)
  if (thing.groupThing || !hasRoute(countdowns)) return []
  const openCountdowns = () => navigation.push(countdowns, { thing, outlet: 0 })
  return [{ source: Timer, text: I18n.t('DEVICE_DETAIL_TIMER_DELAY'), onPress: openCountdowns }]
}
