/*
 * Sums up the rules in the home's record on one card: their number as the title and their names
 * below, or an introduction if there are none. A press goes through openModule rather than
 * straight to the list.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { openModule } from '../core/introductions'
import { SmartCard } from '../core/SmartCard'
import { smartCenterStore } from '../core/smartCenterStore'
import { joinList } from '../../../core/util/words'

/** The card that names the home's rules of "Look like you're home". */
export const SimulatedPresenceAtHomeCard = observer(function SimulatedPresenceAtHomeCard({
  navigation,
}: {
  navigation: ScreenNavigation
}) {
  const { randomSwitches } = smartCenterStore.home.presenceSimulationHomeInfo
  const count = randomSwitches.length
  const words = I18n.t(
    count === 1 ? 'SMART_CENTER_MODULE_SIM_RANDOM_SWITCH_NUM' : 'SMART_CENTER_MODULE_SIM_RANDOM_SWITCHES_NUM',
  )
  // The number is put in by hand, as these texts mark its place with %string1.
  const title = count ? words.replace('%string1', String(count)) : I18n.t('SMART_CENTER_MODULE_SIM_DESC_DETAIL_TITLE')
  // Rules without a name are skipped here but still counted, so the title can say 3 above two
  // names.
  const desc = count
    ? joinList(randomSwitches.flatMap(({ name }) => name || []))
    : I18n.t('SMART_CENTER_MODULE_SIM_DESC')
  return (
    <SmartCard
      module="presenceSimulation"
      label={`${title}, ${desc}`}
      title={title}
      desc={desc}
      onPress={() => openModule(navigation, 'SimulatedPresenceAtHome', 'SimulatedPresenceAtHomeScreen')}
    />
  )
})
