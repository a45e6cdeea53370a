import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { stateOf } from '../../../things/protocol/stateOf'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { BASIC_W6_PROTOCOL } from '../../../families/switches/wallSwitch/protocol'
import { isOwn } from '../rows/facts'
import { getWorkModeName } from './workMode'
import { operationRows } from './operationRows'
import { getTriggerModeName, hasRelaySeparation, hasTriggerMode } from './triggers'

const hasEffects = (thing: Thing): boolean => Boolean(stateOf(thing, BASIC_W6_PROTOCOL)?.onEffects)
/** With effects the lamp stands on their page. */
const hasPilotLamp = (thing: Thing): boolean =>
  !hasEffects(thing) &&
  (checkUIIDTemplate(thing, FUNCTION_TYPE.S_LED) || FirmWareFunctionConfig.getDeviceNetLightOff(thing.deviceid))

function getPilotLamp(thing: Thing): string | undefined {
  const state = thing.protocol.getReported('sledOnline')
  return state && I18n.t(state === 'on' ? 'ON' : 'OFF')
}
function getTrigger(thing: Thing): string | undefined {
  const mode = getTriggerModeName(thing)
  return mode && I18n.t(mode)
}

/** What drives a switch, and what a switch drives. */
export const modeRows: readonly SettingItem[] = [
  {
    section: 'device',
    at: 130,
    label: 'NET_INDICATOR',
    when: hasPilotLamp,
    ...opens('BtnPilotLampScreen', { value: getPilotLamp }),
  },
  {
    section: 'device',
    at: 140,
    label: 'SWITCH_MODE_TEXT',
    when: (thing) => hasTriggerMode(thing) && !hasRelaySeparation(thing),
    ...opens('TriggerModeScreen', { value: getTrigger }),
  },
  {
    section: 'device',
    at: 140,
    label: 'SWITCH_MODE_TEXT',
    when: (thing) => hasTriggerMode(thing) && hasRelaySeparation(thing),
    ...opens('TriggerChooseModeScreen', { value: getTrigger }),
  },
  {
    section: 'device',
    at: 400,
    label: 'WORKING_MODE',
    when: (thing) => Boolean(stateOf(thing, HBKN_M8_PROTOCOL)) && isOwn(thing), // with its work its timers go
    ...opens('WorkModeSelectScreen', { value: getWorkModeName }),
  },
  {
    section: 'device',
    at: 400,
    label: 'WORKING_MODE',
    when: (thing) => stateOf(thing, BASIC_W6_PROTOCOL)?.workMode !== undefined && isOwn(thing),
    ...opens('W68TWorkModeSelectScreen', { value: getWorkModeName }),
  },
  {
    section: 'device',
    at: 170,
    label: 'W6_PERSONALISE',
    when: hasEffects,
    ...opens('DevicePersonaliseScreen'),
  },
  {
    section: 'device',
    at: 310,
    label: 'SWITCH_GRADUAL_CHANGE',
    when: (thing) => thing.protocol.getReported('slowlyLit') !== undefined,
    ...opens('SwitchGradientScreen'),
  },
  ...operationRows,
]
