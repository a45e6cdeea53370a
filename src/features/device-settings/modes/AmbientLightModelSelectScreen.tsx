/*
 * Offers the names in `lightModes` as choices for `lightMode`. A name's position in that list is
 * the number sent, so the order matters.
 */
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { lightModes } from '../../../families/switches/wallSwitch/lightModes'
import { choiceScreen } from '../../../things/settings/choiceScreen'

export default choiceScreen<number>({
  title: 'W6_AMBIENT_LIGH_MODEL',
  choices: lightModes.map((name, id) => ({ id, name })),
  picked: ({ protocol }) => protocol['lightMode'],
  toParams: (lightMode) => ({ lightMode }),
  lan: mdnsPath.LAN_CONTROL_LIGHT_MODE,
})
