/*
 * Offers two choices for `sledOnline`. Their ids, 'on' and 'off', are themselves the values
 * compared with the reported one and sent.
 */
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { choiceScreen } from '../../../things/settings/choiceScreen'

/** Turns the device's indicator lamp on or off. */
export default choiceScreen<string>({
  title: 'NET_INDICATOR',
  note: 'NET_INDICATOR_NOTE',
  choices: [
    { id: 'on', name: 'ON' },
    { id: 'off', name: 'OFF' },
  ],
  picked: (thing) => thing.protocol.getReported('sledOnline'),
  toParams: (sledOnline) => ({ sledOnline }),
  lan: mdnsPath.LAN_CONTROL_SLEDONLINE,
})
