/*
 * Shows the consumption history of a meter's outlets taken together. The screen only looks up the
 * current thing and its outlets, and leaves reading and drawing to `OutletHistory`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { readableScreen } from '../../../things/detail/readableScreen'
import { countsConsumption } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page, useHeader } from '../../../ui/page/Page'
import { OutletHistory } from './OutletHistory'

/**
 * Adds the route to the app's shared map by declaration merging, from which `ScreenProps` takes
 * the type of `route.params`.
 */
declare module '../../../core/module' {
  interface Routes {
    AmmeterConsumptionHistoryScreen: { thing: Thing }
  }
}

/** The consumption of all outlets of a meter. */
const AmmeterConsumptionHistoryScreen = observer(function AmmeterConsumptionHistoryScreen({
  navigation,
  route,
}: ScreenProps<'AmmeterConsumptionHistoryScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('CONSUMPTION_STATISTICS'))
  const outlets = DeviceHelper.getOutlets(thing)
  return (
    <Page>
      <OutletHistory {...{ thing, navigation, outlets }} title="METER_ALL_OUTLETS" />
    </Page>
  )
})
/**
 * Other code gets the wrapped screen, which carries the `countsConsumption` condition; the bare
 * component stays private to this module.
 */
export default readableScreen(countsConsumption, AmmeterConsumptionHistoryScreen)
