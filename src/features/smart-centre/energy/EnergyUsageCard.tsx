import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { openModule } from '../core/introductions'
import { SmartCard } from '../core/SmartCard'
import { smartCenterStore } from '../core/smartCenterStore'
import { Totals, writeKwh } from './Totals'

/** The consumption of the chosen meters, this week and this month. */
export const EnergyUsageCard = observer(function EnergyUsageCard({ navigation }: { navigation: ScreenNavigation }) {
  const { totalKwh } = smartCenterStore.home
  const { weekKwh, monthKwh } = totalKwh ?? {}
  const label = [
    I18n.t('DEVICE_CONSUMPTION_THIS_WEEK'),
    writeReading(writeKwh(weekKwh), 'kWh'),
    I18n.t('DEVICE_CONSUMPTION_THIS_MONTH'),
    writeReading(writeKwh(monthKwh), 'kWh'),
  ].join(' ')
  const isEmpty = totalKwh?.isEmpty
  return (
    <SmartCard
      module="demPanel"
      label={isEmpty ? I18n.t('CONSUMPTION_NOT_DEVICE_TIP') : label}
      desc={isEmpty ? I18n.t('CONSUMPTION_NOT_DEVICE_TIP') : undefined}
      onPress={() => openModule(navigation, 'DeviceConsumption', 'DeviceConsumptionScreen')}
    >
      {!isEmpty && <Totals total={totalKwh} />}
    </SmartCard>
  )
})
