/*
 * Puts two views of one outlet side by side in `TwoPages`: its readings with its history, and a
 * count that the user starts and stops. The same `thing` and `outlet` go to all three parts, so
 * they can't show different outlets.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { readableScreen } from '../../../things/detail/readableScreen'
import { countsConsumption } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { useHeader } from '../../../ui/page/Page'
import { CountView } from './CountView'
import { MeterDataShowComponent } from './MeterDataShowComponent'
import { OutletHistory } from './OutletHistory'
import { TwoPages } from './TwoPages'

declare module '../../../core/module' {
  interface Routes {
    AmmeterPowerStatisticsMainScreen: { thing: Thing; outlet?: number }
  }
}

/** The power statistics of one outlet of a meter. */
const AmmeterPowerStatisticsMainScreen = observer(function AmmeterPowerStatisticsMainScreen({
  navigation,
  route,
}: ScreenProps<'AmmeterPowerStatisticsMainScreen'>) {
  // A route without an outlet stands for outlet 0. `OutletHistory` takes a list, hence `[outlet]`
  // below, which limits the history to this one.
  const { outlet = 0 } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('POWER_STATISTICS'))
  return (
    <TwoPages
      history={
        <>
          <MeterDataShowComponent {...{ thing, navigation, outlet }} />
          <OutletHistory {...{ thing, navigation }} outlets={[outlet]} title="POWER_EVERY_USE" />
        </>
      }
      count={<CountView {...{ thing, outlet }} start="START_STATISTICS" />}
    />
  )
})
export default readableScreen(countsConsumption, AmmeterPowerStatisticsMainScreen)
