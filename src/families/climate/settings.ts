/*
 * Lists the rows that climate devices add to the settings. A row defined here uses its condition
 * to decide whether a device gets it, usually by asking for the state of a certain protocol, and
 * then opens a screen, draws itself or shows a value. Rows for units, air conditioners, valves and
 * speed modes come from their own modules and are appended at the end.
 */
import type { Thing } from '../../things/model/Thing'
import type { SettingItem } from '../../things/settings/SettingItem'
import { I18n } from '../../core/texts/I18n'
import { AIR_CLEANER_93_PROTOCOL } from './airCleaner93/protocol'
import { AIR_CONDITIONER_PROTOCOL } from './airConditioner80/protocol'
import { airConditionerRows } from './airConditioner80/settings'
import { speedModeRows } from './airFan/speedMode/settings'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL } from './radioFan/keys/BLUETOOTH_LIGHT_PROTOCOL'
import { HysteresisRow } from './rmtThermostat/HysteresisRow'
import { RMT_THERMOSTAT_PROTOCOL } from './rmtThermostat/protocol'
import { stateOf } from '../../things/protocol/stateOf'
import { opens, shows } from '../../things/settings/rows'
import { THERMOSTAT_1769_PROTOCOL } from './thermostat/protocol'
import { unitRows } from './units/rows'
import { valveRows } from './valve/settings'

/** Reads a device's error code, which a repair service asks for. The device's page says what to do. */
function readFaultCode(thing: Thing): string | undefined {
  // A thing with the cleaner's protocol is judged by its fault alone, even if that is undefined;
  // others are asked for the air conditioner's code. A code of 0 is still shown, as only undefined
  // and groups give no text.
  const cleaner = stateOf(thing, AIR_CLEANER_93_PROTOCOL)
  const code = cleaner ? cleaner.fault : stateOf(thing, AIR_CONDITIONER_PROTOCOL)?.errorCode
  return code === undefined || thing.groupThing ? undefined : String(code)
}

export default [
  {
    section: 'device',
    label: 'TEMP_HUMI_PUSH',
    when: ({ uiid, groupThing }) => uiid === 15 && !groupThing,
    ...opens('TempHumiPushScreen', { params: () => ({ name: I18n.t('TEMP_HUMI_PUSH') }) }),
  },
  {
    section: 'device',
    label: 'wave_range',
    // Goes by the protocol, not by a type number, so another type with the same protocol would get
    // this row too.
    when: (thing) => Boolean(stateOf(thing, RMT_THERMOSTAT_PROTOCOL)) && !thing.groupThing,
    Row: HysteresisRow,
  },
  {
    section: 'device',
    label: 'SMART_SCHEDULE',
    when: (thing) => Boolean(stateOf(thing, THERMOSTAT_1769_PROTOCOL)) && !thing.groupThing,
    ...opens('ThermostatProgramModeScreen'),
  },
  {
    section: 'device',
    label: 'CLEAR_REMOTES',
    when: (thing) => Boolean(stateOf(thing, BLUETOOTH_FAN_LIGHT_PROTOCOL)) && !thing.groupThing,
    ...opens('SelfDevClearCodeDetailScreen'),
  },
  {
    section: 'info',
    at: 95,
    label: 'FAULT_CODE',
    // Uses the same function as the shown value, so the row never appears without a text.
    when: (thing) => readFaultCode(thing) !== undefined,
    ...shows(readFaultCode),
  },
  ...unitRows,
  ...airConditionerRows,
  ...valveRows,
  ...speedModeRows,
] satisfies SettingItem[]
