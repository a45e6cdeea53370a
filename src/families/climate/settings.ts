import type { SettingItem } from '../../things/settings/SettingItem'
import { I18n } from '../../core/texts/I18n'
import { airConditionerRows } from './airConditioner80/settings'
import { speedModeRows } from './airFan/speedMode/settings'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL } from './radioFan/keys/BLUETOOTH_LIGHT_PROTOCOL'
import { HysteresisRow } from './rmtThermostat/HysteresisRow'
import { RMT_THERMOSTAT_PROTOCOL } from './rmtThermostat/protocol'
import { stateOf } from '../../things/protocol/stateOf'
import { opens } from '../../things/settings/rows'
import { THERMOSTAT_1769_PROTOCOL } from './thermostat/protocol'
import { unitRows } from './units/rows'
import { valveRows } from './valve/settings'

export default [
  {
    section: 'device',
    at: 610,
    label: 'TEMP_HUMI_PUSH',
    when: ({ uiid, groupThing }) => uiid === 15 && !groupThing,
    ...opens('TempHumiPushScreen', { params: () => ({ name: I18n.t('TEMP_HUMI_PUSH') }) }),
  },
  {
    section: 'device',
    at: 620,
    label: 'wave_range',
    when: (thing) => Boolean(stateOf(thing, RMT_THERMOSTAT_PROTOCOL)) && !thing.groupThing,
    Row: HysteresisRow,
  },
  {
    section: 'device',
    at: 630,
    label: 'SMART_SCHEDULE',
    when: (thing) => Boolean(stateOf(thing, THERMOSTAT_1769_PROTOCOL)) && !thing.groupThing,
    ...opens('ThermostatProgramModeScreen'),
  },
  {
    section: 'device',
    at: 640,
    label: 'CLEAR_REMOTES',
    when: (thing) => Boolean(stateOf(thing, BLUETOOTH_FAN_LIGHT_PROTOCOL)) && !thing.groupThing,
    ...opens('SelfDevClearCodeDetailScreen'),
  },
  ...unitRows,
  ...airConditionerRows,
  ...valveRows,
  ...speedModeRows,
] satisfies SettingItem[]
