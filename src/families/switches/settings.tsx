import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { confirms, opens } from '../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../things/templates/DeviceFunctionCreator'
import { Row } from '../../ui/page/Row'
import { isMeter } from './metering/isMeter'

const [relay, ammeter] = [126, 130]
const behindHub = [7020, 7021, 7022]
const hasOverload = [5, 32, relay, ammeter, 182]

const isOne =
  (uiids: readonly number[]) =>
  ({ uiid, groupThing }: Thing): boolean =>
    uiids.includes(Number(uiid)) && !groupThing

const channels = 'PowerStatisticsChannelSelectScreen'
/** A device with several meters asks first which one is meant; a motor hangs on both channels of a relay. */
function openOverload(navigation: ScreenNavigation, thing: Thing): void {
  const isMotor = thing.protocol.work === 'motor'
  const title = I18n.t('POWER_SOCLET_ALARM_TITLE')
  if (isMotor) navigation.push('M8OverloadDetailScreen', { thing })
  else if (thing.uiid === relay) navigation.push(channels, { thing, title, intentPage: 'M8OverloadDetailScreen' })
  else if (thing.uiid === ammeter)
    navigation.push(channels, { thing, title, intentPage: 'AmmeterOverloadDetailScreen' })
  else navigation.push('DeviceOverloadProtectScreen', { thing })
}
const OverloadRow = ({ name, thing, navigation }: SettingRowProps) => (
  <Row name={name} onPress={() => openOverload(navigation, thing)} />
)

const { isSupportNewProtectionSettings: hasRanges } = DeviceFunctionCreator

/** What can be set of devices that count what they take. */
export default [
  { section: 'device', at: 210, label: 'POWER_PRICE', when: isMeter, ...opens('RateDetailScreen') },
  {
    section: 'device',
    at: 220,
    label: 'POWER_SOCLET_ALARM_TITLE',
    when: (thing) => isOne(hasOverload)(thing) && thing.protocol.supportOverload?.() !== false,
    Row: OverloadRow,
  },
  {
    section: 'device',
    at: 230,
    label: 'PROTECTION_SETTINGS',
    when: (thing) => hasRanges(thing) && !thing.groupThing,
    ...opens('NewProtectionSettingsScreen'),
  },
  {
    section: 'device',
    at: 230,
    label: 'PROTECTION_SETTINGS',
    when: (thing) => isOne(behindHub)(thing) && !hasRanges(thing),
    ...opens('ProtectionSettingsScreen'),
  },
  {
    section: 'device',
    at: 290,
    label: 'RESET_POWER_USAGE',
    when: (thing) => Boolean(thing.protocol.getResetPowerUsageParams) && thing.belongToCurrentUser(),
    ...confirms({
      question: 'RESET_POWER_USAGE_TIP',
      verb: 'RESET_IT',
      note: 'RESET_POWER_USAGE_NOTE',
      toParams: ({ protocol }) => protocol.getResetPowerUsageParams!(),
      danger: true,
    }),
  },
] satisfies SettingItem[]
