import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { getTriggerMode, triggerModes } from '../../../things/settings/triggers'

/** Chooses how the device reacts to its wired switch. */
export default choiceScreen<number>({
  title: 'SWITCH_MODE_TEXT',
  choices: triggerModes,
  picked: getTriggerMode,
  toParams: (swMode) => ({ swMode }),
  lan: mdnsPath.LAN_CONTROL_SWMODE,
})
