import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { Thing } from '../../../things/model/Thing'
import { ChartColumn, History, MapPin } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { meterOf } from '../metering/isMeter'

const createEntry = (source: DetailBarEntry['source'], text: string, onPress: () => void): DetailBarEntry[] => [
  { source, text, onPress },
]
const getStatisticsEntry = (onPress: () => void) => createEntry(ChartColumn, I18n.t('POWER_STATISTICS'), onPress)

/** The button for the page of consumption that fits the device's meter. */
export const getOneMeterEntries = (thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] =>
  getStatisticsEntry(() => {
    // can't be asked by Bluetooth advertisements
    if (thing.protocol.advertising) return toast('DEVICE_OFFLINE_TEXT')
    const page = meterOf(thing)?.statistics
    if (page) navigation.navigate(page, { thing })
  })

/** The button for a relay's consumption; a switch lets the user choose a channel first. */
export const getRelayEntries = (thing: Thing, navigation: ScreenNavigation, isMotor: boolean): DetailBarEntry[] =>
  getStatisticsEntry(() =>
    isMotor
      ? navigation.navigate('PowerStatisticsMainScreen', { thing, workMode: 2 })
      : navigation.navigate('PowerStatisticsChannelSelectScreen', { thing, intentPage: 'PowerStatisticsMainScreen' }),
  )

/** The buttons for a meter's consumption and its place in the home. */
export const getAmmeterEntries = (thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] => {
  const createOpener =
    (route: string, params = {}) =>
    () =>
      navigation.navigate(route, { thing, ...params })
  return [
    ...getStatisticsEntry(
      createOpener('PowerStatisticsChannelSelectScreen', { intentPage: 'AmmeterPowerStatisticsMainScreen' }),
    ),
    ...createEntry(History, I18n.t('CONSUMPTION_STATISTICS'), createOpener('AmmeterConsumptionHistoryScreen')),
    ...(hasRoute('RoomDevicePositionScreen') && !thing.belongToHomeShared()
      ? createEntry(MapPin, I18n.t('METER_POSITION'), createOpener('RoomDevicePositionScreen'))
      : []),
  ]
}
