import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { displayUnits, readDisplayUnit, readScale, scales } from './units'

const common = { title: 'THERMOSTAT_TEMP_UNIT', note: 'TEMP_UNIT_NOTE' } as const

const displayOptions = {
  ...common,
  choices: displayUnits,
  picked: readDisplayUnit,
  toParams: (tempUnit: number) => ({ tempUnit }),
}
/** Sets the unit in which a device's display shows temperatures. */
export const TemperatureUnitScreen = choiceScreen({ ...displayOptions, lan: mdnsPath.LAN_CONTROL_TEMP })
/** Sets the unit of a sensor's display. Sensors are connected to a hub, and often sleep. */
export const SensorUnitScreen = choiceScreen({ ...displayOptions, sleeps: true })
/** Sets the unit of a thermostat, which names it by a letter. */
export const ThermostatScaleScreen = choiceScreen({
  ...common,
  choices: scales,
  picked: readScale,
  toParams: (tempScale) => ({ tempScale }),
})
