/*
 * Builds the page that picks an ambient light mode and sends it as lightMode. A mode's id is its
 * index in lightModes, so reordering that list changes which number is sent.
 */
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { lightModes } from './lightModes'
import { BASIC_W6_PROTOCOL } from './protocol'
import { stateOf } from '../../../things/protocol/stateOf'
import { choiceScreen } from '../../../things/settings/choiceScreen'

/** Chooses the mode of a wall switch's ambient light. */
export default choiceScreen<number>({
  title: 'W6_AMBIENT_LIGH_MODEL',
  choices: lightModes.map((name, id) => ({ id, name })),
  picked: (thing) => stateOf(thing, BASIC_W6_PROTOCOL)?.lightMode,
  toParams: (lightMode) => ({ lightMode }),
  lan: mdnsPath.LAN_CONTROL_LIGHT_MODE,
})
