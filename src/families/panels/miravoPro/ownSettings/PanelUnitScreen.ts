import { choiceScreen } from '../../../../things/settings/choiceScreen'

const [celsius, fahrenheit] = [0, 1]

/** How the panel itself writes temperatures. */
export default choiceScreen({
  title: 'PANEL_UNIT',
  choices: [
    { id: celsius, name: 'PANEL_UNIT_C' },
    { id: fahrenheit, name: 'PANEL_UNIT_F' },
  ],
  picked({ protocol }) {
    const unit: unknown = protocol.getReported('panelUnit')
    return unit === undefined ? undefined : Number(Number(unit) === fahrenheit)
  },
  toParams: (panelUnit) => ({ panelUnit }),
})
