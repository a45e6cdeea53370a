import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { displayUnits, readDisplayUnit, readScale, scales } from './units'

const common = { title: 'THERMOSTAT_TEMP_UNIT', note: 'TEMP_UNIT_NOTE' } as const

const ofDisplay = {
  ...common,
  choices: displayUnits,
  picked: readDisplayUnit,
  toParams: (tempUnit: number) => ({ tempUnit }),
}
export const display = choiceScreen({ ...ofDisplay, lan: mdnsPath.LAN_CONTROL_TEMP })
/** For sensors, which are connected to a hub and often sleep. */
export const sensor = choiceScreen({ ...ofDisplay, sleeps: true })
/** For thermostats, which name the unit by a letter. */
export const scale = choiceScreen({
  ...common,
  choices: scales,
  picked: readScale,
  toParams: (tempScale) => ({ tempScale }),
})
