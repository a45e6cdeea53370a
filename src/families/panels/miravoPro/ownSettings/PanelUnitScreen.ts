import { choiceScreen } from '../../../../things/settings/choiceScreen'

const [celsius, fahrenheit] = [0, 1]

/** Chooses whether the panel itself shows °C or °F. */
export default choiceScreen({
  title: 'THERMOSTAT_TEMP_UNIT',
  choices: [
    { id: celsius, name: 'UNIT_CELSIUS' },
    { id: fahrenheit, name: 'UNIT_FAHRENHEIT' },
  ],
  picked({ protocol }) {
    const unit: unknown = protocol.getReported('panelUnit')
    return unit === undefined ? undefined : Number(Number(unit) === fahrenheit)
  },
  toParams: (panelUnit) => ({ panelUnit }),
})
