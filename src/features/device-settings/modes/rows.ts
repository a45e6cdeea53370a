/*
 * Lists the setting rows for the lamp, the wired switch and the fade, with `operationRows` at the
 * end. `when` decides from the device whether a row applies, `opens` ties it to its page, and a
 * `value` function supplies its current state as text.
 */
import { I18n } from '../../../core/texts/I18n'
import { hasEffects } from '../../../families/switches/wallSwitch/settings'
import type { Thing } from '../../../things/model/Thing'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { getTriggerModeName, hasRelaySeparation, hasTriggerMode } from '../../../things/settings/triggers'
import { FUNCTION_TYPE, hasFeature } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { operationRows } from './operationRows'

/** Whether there is a row for the indicator lamp; types with effects have it on the page of the effects. */
const hasPilotLamp = (thing: Thing): boolean =>
  !hasEffects(thing) &&
  (hasFeature(thing, FUNCTION_TYPE.S_LED) || FirmWareFunctionConfig.getDeviceNetLightOff(thing.deviceid))

function getPilotLampText(thing: Thing): string | undefined {
  // Without a report the result is undefined, so no state is claimed; a reported value other than
  // 'on' reads as off.
  const state = thing.protocol.getReported('sledOnline')
  return state && I18n.t(state === 'on' ? 'ON' : 'OFF')
}
function getTriggerText(thing: Thing): string | undefined {
  const mode = getTriggerModeName(thing)
  return mode && I18n.t(mode)
}

/** Rows for the indicator lamp and the wired switch. */
export const modeRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'NET_INDICATOR',
    when: hasPilotLamp,
    ...opens('BtnPilotLampScreen', { value: getPilotLampText }),
  },
  {
    section: 'device',
    label: 'SWITCH_MODE_TEXT',
    // This condition and the next one exclude each other, so the shared label appears at most
    // once. Devices that can separate the relay go to the page that leads to both settings.
    when: (thing) => hasTriggerMode(thing) && !hasRelaySeparation(thing),
    ...opens('TriggerModeScreen', { value: getTriggerText }),
  },
  {
    section: 'device',
    label: 'SWITCH_MODE_TEXT',
    when: (thing) => hasTriggerMode(thing) && hasRelaySeparation(thing),
    ...opens('TriggerChooseModeScreen', { value: getTriggerText }),
  },
  {
    section: 'device',
    label: 'SWITCH_GRADUAL_CHANGE',
    // Compared with undefined because a reported 0 is a value too and must keep the row.
    when: (thing) => thing.protocol.getReported('slowlyLit') !== undefined,
    ...opens('SwitchGradientScreen'),
  },
  ...operationRows,
]
