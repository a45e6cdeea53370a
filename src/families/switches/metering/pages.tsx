import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { toggleAll } from '../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { DetailProps } from '../../../things/detail/detailScreen'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import type { Thing } from '../../../things/model/Thing'
import { Power } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getAmmeterEntries, getOneMeterEntries } from '../consumption/entries'
import { uploadRate } from '../consumption/rate'
import { RealTimePowerComponent } from '../consumption/RealTimePowerComponent'
import { useLiveReports } from '../../../things/detail/useLiveReports'

const LiveReadings = observer(function LiveReadings({ thing, navigation }: DetailProps) {
  useLiveReports(thing, navigation, !thing.groupThing)
  const styles = meterStyles.use()
  if (thing.groupThing) return null // each member of a group has its own meter
  return (
    <View style={styles.live}>
      <RealTimePowerComponent thing={thing} />
    </View>
  )
})

/** The page of a switch with its current readings. */
export const MeteringSwitchScreen = channelDetail({ Bottom: LiveReadings, getFirstEntries: getOneMeterEntries })

const toggleWithToast = async (thing: Thing) => (await toggleAll(thing)) && toast('SUCCED')
const getAllEntry = (_isOn: boolean, thing: Thing): DetailBarEntry[] => [
  { source: Power, text: I18n.t('ALL_ON_OFF'), onPress: () => void toggleWithToast(thing) },
]
const severalBehindHub = multipleChannelDetail({
  Top: LiveReadings,
  getFirstEntries: getOneMeterEntries,
  getOtherAction: getAllEntry,
})

/** The page of a metering switch behind a hub. Moves a price that is stored only on this phone to the device's tags. */
export function HubMeteringSwitchScreen(props: ScreenProps<any>) {
  const thing = props.route.params?.thing as Thing | undefined
  useEffect(() => void (thing && !thing.groupThing && uploadRate(thing)), []) // oxlint-disable-line react/exhaustive-deps -- once for each visit
  const Page = (thing?.template.device.size ?? 1) > 1 ? severalBehindHub : MeteringSwitchScreen
  return <Page {...props} />
}

/** The page of a meter for several channels. */
export const AmmeterScreen = multipleChannelDetail({ getFirstEntries: getAmmeterEntries })

const meterStyles = createStyles((colors) => ({
  live: { borderRadius: radius.card, backgroundColor: colors.veilColor },
}))
