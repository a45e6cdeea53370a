import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { opens, hasReported } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { displayUnits, readDisplayUnit, readScale, scales } from './units'

/** The device type of the sensor with a display, which has a settings page of its own. */
const withDisplay = 7014
const hasUnit = hasReported('tempUnit')
const value = (thing: Thing) => I18n.t(displayUnits[readDisplayUnit(thing)].name)

/** The settings for the unit in which a device itself shows temperatures. */
export const unitRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'THERMOSTAT_TEMP_UNIT',
    when: (thing) => hasUnit(thing) && thing.uiid !== withDisplay,
    ...opens('TemperatureUnitScreen', { value }),
  },
  {
    section: 'device',
    label: 'THERMOSTAT_TEMP_UNIT',
    when: (thing) => hasUnit(thing) && thing.uiid === withDisplay,
    ...opens('TemperatureWithScreenUnitScreen', { value }),
  },
  {
    section: 'device',
    label: 'THERMOSTAT_TEMP_UNIT',
    when: hasReported('tempScale'),
    ...opens('ThermostatScaleScreen', {
      value: (thing) => I18n.t(scales.find(({ id }) => id === readScale(thing))!.name),
    }),
  },
]
