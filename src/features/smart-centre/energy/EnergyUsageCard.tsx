/*
 * Draws the card that sums up energy use on the tab and opens the full page on a press.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getTotals } from '../core/energy'
import { openModule } from '../core/introductions'
import { SmartCard } from '../core/SmartCard'
import { Totals, writeKwh } from './Totals'

/** The consumption of the chosen meters, this week and this month. */
export const EnergyUsageCard = observer(function EnergyUsageCard({ navigation }: { navigation: ScreenNavigation }) {
  const total = getTotals()
  // The two sums are joined into one text for the whole card, in the same order of week before
  // month.
  const label = [
    I18n.t('DEVICE_CONSUMPTION_THIS_WEEK'),
    writeReading(writeKwh(total?.weekKwh), 'kWh'),
    I18n.t('DEVICE_CONSUMPTION_THIS_MONTH'),
    writeReading(writeKwh(total?.monthKwh), 'kWh'),
  ].join(' ')
  // Undefined while there are no totals yet; the card then shows Totals without values instead of
  // the hint that there are no meters.
  const isEmpty = total?.isEmpty
  return (
    <SmartCard
      module="demPanel"
      label={isEmpty ? I18n.t('CONSUMPTION_NOT_DEVICE_TIP') : label}
      desc={isEmpty ? I18n.t('CONSUMPTION_NOT_DEVICE_TIP') : undefined}
      onPress={() => openModule(navigation, 'DeviceConsumption', 'DeviceConsumptionScreen')}
    >
      {!isEmpty && <Totals total={total} />}
    </SmartCard>
  )
})
