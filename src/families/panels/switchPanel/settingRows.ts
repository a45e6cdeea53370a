import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

const isOwnPanel = (thing: Thing): boolean =>
  !thing.groupThing && thing.belongToCurrentUser() && Boolean(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))

const rows = [
  ['PANEL_WIDGETS', 'DisplayComponentScreen'],
  ['SCREEN_SETTINGS', 'DisplaySettingScreen'],
  ['ENERGY_SAVING_MODE', 'EnergyModeSettingScreen'],
  ['TEMP_HUMI_DISPLAY', 'TempHumidySourceScreen'],
  ['TEMPERATURE_CALIBRATE', 'TemperatureCalibrateScreen'],
] as const

export default rows.map(([label, route], place) => ({
  section: 'device',
  at: 830 + place * 2,
  label,
  when: isOwnPanel,
  ...opens(route),
})) satisfies SettingItem[]
