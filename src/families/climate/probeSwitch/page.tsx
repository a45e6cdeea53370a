/*
 * Draws the detail page of a relay with a probe: readings on top, the relay in the middle, then
 * automatic control and a chart. The page reads the protocol's reported state and sends commands
 * through toggleThing and enableAutoControl. Turning on automatic control has to pass several
 * steps in order: a refusal of plans, a rule that is on, and the end of inching.
 */
import { observer } from 'mobx-react-lite'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../core/texts/I18n'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleThing } from '../../../things/command/toggleThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { HistoryCharts } from '../../../things/kits/readings/history/HistoryCharts'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { refusePlan } from '../../../things/timers/PlanPage'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { writePower } from '../../../things/kits/appliance/writePower'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { lacksNeededReading } from '../autoControl/ProbeAlert'
import { confirmInchingOff } from '../autoControl/inching'
import { enableAutoControl, switchInchingOff } from './commands'
import { canControl, isReadable } from './entry'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'
import { TempHumReadingCard } from './readings'

type Props = DetailProps & { protocol: NEW_TEMP_HUMIDITY_PROTOCOL }

/**
 * Turns automatic control on or off. While no entry is on, the switch opens the list; the first entry that is turned on
 * there also starts automatic control.
 */
const AutoControl = observer(function AutoControl({ thing, navigation, protocol }: Props) {
  const { autoControl, autoControlEnabled, pulseConfig } = protocol
  // `isWanted` tells the list that the user came to start automatic control, not just to look at
  // the rules.
  const openList = (isWanted = false) =>
    navigation.navigate('AutoControlListScreen', {
      thing,
      useUTCTime: true,
      isWanted,
      onPressEnableAutoCtl: (params: { autoControlEnabled: 0 | 1 }) => enableAutoControl(thing, params),
    })
  const toggle = async (next: boolean) => {
    const refusal = refusePlan(thing)
    if (refusal) return void toast(refusal)
    // Entries that the app can't read don't count here, even if the device has them turned on.
    if (next && !canControl(autoControl)) return openList(true)
    // Inching stands in the way of starting automatic control, not of stopping it, so turning off
    // passes false.
    const isInching = next && pulseConfig['pulse'] === 'on'
    // An answer of no ends here, before any command for automatic control is sent.
    if (!(await confirmInchingOff(isInching, () => switchInchingOff(thing)))) return
    await enableAutoControl(thing, { autoControlEnabled: next ? 1 : 0 })
  }
  // The switch shows the reported state, not the tap, so a refused change leaves it as it was. The
  // count leaves out unreadable entries: three stored with one unreadable show 2, and 0 becomes
  // undefined so that no number appears.
  return (
    <Group>
      <Row name={I18n.t('AUTO_CONTROL')} on={autoControlEnabled === 1} onToggle={toggle} />
      <Row
        name={I18n.t('AUTO_CTL_ENTRIES')}
        value={autoControl.filter(isReadable).length || undefined}
        onPress={() => openList()}
      />
    </Group>
  )
})

/** Shows the readings, the relay, its automatic control and a chart of the last day. */
export default detailScreen(NEW_TEMP_HUMIDITY_PROTOCOL, function ProbeSwitchDetail(props) {
  const { thing, navigation, protocol } = props
  const colors = getThemeColor(useQXColorScheme())
  const isOn = protocol.isOn()
  // A probe of one kind narrows the chart: tempHumiType 2 gives just 'humidity', which is passed
  // as `only`. With 3, or no reported type, there are two quantities and the chart isn't narrowed.
  const { quantities } = protocol
  const { groupThing } = thing // each member has its own probe and its own rules
  // For a group the readings, automatic control and chart are all left out, while the relay can
  // still be switched.
  return (
    <DetailPage
      isOn={isOn}
      // keeps its colour, because the cards on it need that background
      color={colors.deviceDetailBg}
      top={!groupThing && <TempHumReadingCard protocol={protocol} />}
      hero={<DeviceDrawing thing={thing} isOn={isOn} size={200} iconSize={240} />}
      word={writePower(protocol)}
      busy={isBusy(thing)}
      label={thing.name}
      onPress={() => void toggleThing(thing, undefined, { byQueue: true })}
      bar={getTimerEntries(navigation, thing)}
    >
      {lacksNeededReading(thing) && <FaultLine text={I18n.t('AUTO_CTL_NO_PROBE')} />}
      {!groupThing && <AutoControl {...props} />}
      {!groupThing && DeviceFunctionCreator.isSupportTemShowChart(thing) && (
        <HistoryCharts
          deviceid={thing.deviceid}
          tempUnit={protocol.tempUnit}
          navigation={navigation}
          online={thing.online}
          only={quantities.length === 1 ? quantities[0] : undefined}
        />
      )}
    </DetailPage>
  )
})
