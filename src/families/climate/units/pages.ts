import { choiceScreen } from '../../../things/settings/choiceScreen'
import { displayUnits, readDisplayUnit, readScale, scales } from './units'

const common = { title: 'THERMOSTAT_TEMP_UNIT', note: 'TEMP_UNIT_NOTE' } as const

export const display = choiceScreen({
  ...common,
  choices: displayUnits,
  picked: readDisplayUnit,
  toParams: (tempUnit) => ({ tempUnit }),
})
export const scale = choiceScreen({
  ...common,
  choices: scales,
  picked: readScale,
  toParams: (tempScale) => ({ tempScale }),
})
