/*
 * Supplies settings rows for meters, relays and touch switches, with the wall switch rows first.
 * The when condition of a row decides from the thing whether it applies; the row then opens a
 * screen, asks before sending a command, or draws itself. The two protection rows below share a
 * label, but their conditions exclude each other, so a thing gets at most one of them.
 */
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { HBKN_M8_PROTOCOL } from '../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../things/model/Thing'
import { stateOf } from '../../things/protocol/stateOf'
import { isOwners } from '../../things/settings/deviceRows'
import { confirms, opens } from '../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../things/templates/DeviceFunctionCreator'
import { Row } from '../../ui/page/Row'
import { HUB_METERING_PROTOCOL } from './metering/HUB_METERING_PROTOCOL'
import { hasCost, isMeter, meterOf } from './metering/isMeter'
import { getWorkModeName } from './relay/workMode'
import { wallRows } from './wallSwitch/settings'

/**
 * Taken off its object and called on its own, so it must not depend on "this".
 */
const { isSupportNewProtectionSettings: hasRanges } = DeviceFunctionCreator

/**
 * Opens the overload settings. If each channel has a meter, the user chooses a channel first, except for a motor, which
 * uses both channels.
 */
function openOverload(navigation: ScreenNavigation, thing: Thing): void {
  // The assertion relies on the condition of the overload row, which requires a meter with an
  // overload screen.
  const { overload, isPerChannel } = meterOf(thing)!
  if (!isPerChannel || thing.protocol.work === 'motor') return navigation.push(overload!, { thing })
  const title = I18n.t('POWER_SOCLET_ALARM_TITLE')
  // The chosen overload screen travels along as intentPage, so the channel screen knows where to
  // go next.
  navigation.push('PowerStatisticsChannelSelectScreen', { thing, title, intentPage: overload! })
}
const OverloadRow = ({ name, thing, navigation }: SettingRowProps) => (
  <Row name={name} onPress={() => openOverload(navigation, thing)} />
)

/** Settings of meters and touch switches. */
export default [
  ...wallRows,
  {
    section: 'device',
    label: 'WORKING_MODE',
    when: (thing) => Boolean(stateOf(thing, HBKN_M8_PROTOCOL)),
    ...opens('WorkModeSelectScreen', { value: getWorkModeName }),
  },
  { section: 'device', label: 'POWER_PRICE', when: hasCost, ...opens('RateDetailScreen') },
  {
    section: 'device',
    label: 'POWER_SOCLET_ALARM_TITLE',
    // A protocol without supportOverload gives undefined and keeps the row; only an explicit false
    // hides it.
    when: (thing) =>
      isMeter(thing) && Boolean(meterOf(thing)?.overload) && thing.protocol.supportOverload?.() !== false,
    Row: OverloadRow,
  },
  {
    section: 'device',
    label: 'PROTECTION_SETTINGS',
    when: (thing) => hasRanges(thing) && !thing.groupThing,
    ...opens('NewProtectionSettingsScreen'),
  },
  {
    section: 'device',
    label: 'PROTECTION_SETTINGS',
    when: (thing) => Boolean(stateOf(thing, HUB_METERING_PROTOCOL)) && !thing.groupThing && !hasRanges(thing),
    ...opens('ProtectionSettingsScreen'),
  },
  {
    section: 'device',
    label: 'RESET_POWER_USAGE',
    when: (thing) => Boolean(thing.protocol.getResetPowerUsageParams) && isOwners(thing),
    ...confirms({
      question: 'RESET_POWER_USAGE_TIP',
      verb: 'RESET_IT',
      note: 'RESET_POWER_USAGE_NOTE',
      // The condition above has already required this method, so the assertion holds.
      toParams: ({ protocol }) => protocol.getResetPowerUsageParams!(),
      danger: true,
    }),
  },
] satisfies SettingItem[]
