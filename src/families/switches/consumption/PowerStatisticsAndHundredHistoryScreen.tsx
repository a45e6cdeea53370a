/*
 * Shows the consumption of a device with one meter on two tabs, its history and a count that the
 * user starts. The device type decides which component draws the history; both get the same device
 * and navigation. The header is set here, because `TwoPages` gives its page neither a title nor
 * the navigation.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { readableScreen } from '../../../things/detail/readableScreen'
import { countsConsumption } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { maySee } from '../../../things/settings/deviceRows'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Coins } from '../../../ui/icons'
import { hasCost } from '../metering/isMeter'
import { CountView } from './CountView'
import { MonthHistoryComponent } from './MonthHistoryComponent'
import { PowerDetectionDetailView } from './PowerDetectionDetailView'
import { TwoPages } from './TwoPages'

/**
 * Merges this route into the shared `Routes`, so that its parameters are typed wherever the route
 * is named.
 */
declare module '../../../core/module' {
  interface Routes {
    PowerStatisticsAndHundredHistoryScreen: { thing: Thing; title?: string }
  }
}

/** Device types that store 100 days; others store 186. */
const withHundredDays = [5, 32]

/** Sets the header, with a button that opens the price of a kWh. */
function usePriceButton(navigation: ScreenNavigation, thing: Thing, title: string): void {
  const { uiid, deviceid } = thing
  // A layout effect runs before the screen is painted, so the header doesn't appear first without
  // its title. It can't be done while rendering, as it changes the navigator's state.
  useLayoutEffect(() => {
    const hasPrice = phone.isAndroid && hasCost(thing) && maySee('POWER_PRICE', thing) && hasRoute('RateDetailScreen')
    const header = { centerText: title }
    navigation.setOptions(
      hasPrice
        ? QXHeader.QXNavigationHeaderWithRightImage({
            ...header,
            rightComponentImage: Coins,
            rightComponentLabel: I18n.t('POWER_PRICE'),
            // The effect doesn't run again for a new record of the same device, so this may pass
            // an older one. The price page therefore looks up the current record with
            // `useCurrentThing`.
            onRightComponentPress: () => navigation.navigate('RateDetailScreen', { thing }),
          })
        : QXHeader.QXNavigationHeaderWithoutRightComponent(header),
    )
    // oxlint-disable-next-line react/exhaustive-deps -- each load of the home makes a new record of the same device
  }, [navigation, uiid, deviceid, title])
}

/** The consumption of a device with one meter. */
const PowerStatisticsAndHundredHistoryScreen = observer(function PowerStatisticsAndHundredHistoryScreen({
  navigation,
  route,
}: ScreenProps<'PowerStatisticsAndHundredHistoryScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  usePriceButton(navigation, thing, route.params.title ?? I18n.t('POWER_STATISTICS'))
  // Type 32 gets `MonthHistoryComponent`, type 182 `PowerDetectionDetailView`. Both are fixed
  // components, so drawing again keeps the state of the history; a component created here would
  // lose it each time.
  const History = withHundredDays.includes(thing.uiid) ? MonthHistoryComponent : PowerDetectionDetailView
  return <TwoPages history={<History {...{ thing, navigation }} />} count={<CountView thing={thing} />} />
})
export default readableScreen(countsConsumption, PowerStatisticsAndHundredHistoryScreen)
