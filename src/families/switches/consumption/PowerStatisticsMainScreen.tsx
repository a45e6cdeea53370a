/*
 * Shows the consumption of one relay channel, or of two channels together when they drive a motor.
 * The route's work mode decides, and the same choice goes to the current readings, the history and
 * the count, so that all three speak of the same consumption.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { readableScreen } from '../../../things/detail/readableScreen'
import { countsConsumption } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { useHeader } from '../../../ui/page/Page'
import { CountView } from './CountView'
import { CurrentDataShowComponent } from './CurrentDataShowComponent'
import { OutletHistory } from './OutletHistory'
import { TwoPages } from './TwoPages'

declare module '../../../core/module' {
  interface Routes {
    /** The consumption of a relay's channel, or of both for a motor. */
    PowerStatisticsMainScreen: { thing: Thing; outlet?: number; workMode?: number }
  }
}

const PowerStatisticsMainScreen = observer(function PowerStatisticsMainScreen({
  navigation,
  route,
}: ScreenProps<'PowerStatisticsMainScreen'>) {
  // A caller that names no channel gets the first one, 0.
  const { workMode, outlet = 0 } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('POWER_STATISTICS'))
  const isMotor = workMode === WorkMode.asMotor
  // For a motor no single outlet is passed on, and the history below adds up outlets 0 and 1
  // instead. For outlet 1 of an ordinary relay, `counted` holds 1 and the history reads `[1]`.
  const counted = { thing, workMode, outlet: isMotor ? undefined : outlet }
  return (
    <TwoPages
      history={
        <>
          <CurrentDataShowComponent {...counted} navigation={navigation} />
          <OutletHistory {...{ thing, navigation }} outlets={isMotor ? [0, 1] : [outlet]} title="POWER_EVERY_USE" />
        </>
      }
      count={<CountView {...counted} />}
    />
  )
})
export default readableScreen(countsConsumption, PowerStatisticsMainScreen)
