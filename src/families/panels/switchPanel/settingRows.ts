/*
 * Lists the settings rows that open a panel's own screens. All share the condition `isOwnPanel`,
 * so groups and panels that belong to someone else don't get them.
 */
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { isOwnPanel } from './protocol'

const rows = [
  ['PANEL_WIDGETS', 'DisplayComponentScreen'],
  ['SCREEN_SETTINGS', 'DisplaySettingScreen'],
  ['ENERGY_SAVING_MODE', 'EnergyModeSettingScreen'],
  ['TEMP_HUMI_DISPLAY', 'TempHumidySourceScreen'],
  ['TEMPERATURE_CALIBRATE', 'TemperatureCalibrateScreen'],
] as const

export default rows.map(([label, route]) => ({
  section: 'device',
  label,
  when: isOwnPanel,
  ...opens(route),
})) satisfies SettingItem[]
