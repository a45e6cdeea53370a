import { isRecord, toRecord } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Unread } from '../../../things/protocol/PROTOCOL'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { limitAlarm } from '../../sensors/security/alarmForm'
import type { Guard, SecurityMode } from '../../sensors/security/guard'
import { fileForm } from '../shared/alarmForms'
import { createSharedModeParts, readAlarmSensors, readName, writeName } from '../shared/ownModes'
import { MIRAVO_PRO_PROTOCOL } from './protocol'

/** The panel's params that hold its three security modes. */
const tags = ['securitySetting1', 'securitySetting2', 'securitySetting3'] as const
/** The alarm of a mode for which the user has set none yet. */
export const defaultAlarm = {
  test: false,
  mode: 'keep',
  fileName: 'ring/alert1.mp3',
  volume: 50,
  duration: 10,
} as const

const getSetting = (panel: Thing, place: number): Unread =>
  stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)?.[tags[place]!] ?? {}
function readMode(panel: Thing, place: number): SecurityMode {
  const { name, triggers, operation } = getSetting(panel, place)
  const alarm = toRecord(operation)['buzzerAlarm']
  return {
    name: readName(name),
    alarm: isRecord(alarm) ? alarm : defaultAlarm,
    sensors: readAlarmSensors(panel, triggers),
  }
}
function writeMode(known: Unread, place: number, { name, alarm, sensors }: SecurityMode): Params {
  return {
    ...known,
    name: writeName(name, place, known['name']),
    triggers: sensors.map(({ id: deviceid, ...more }) => ({ deviceid, ...more })),
    operation: { ...toRecord(known['operation']), buzzerAlarm: alarm },
  }
}

/** The security modes of a panel, which stores them in its own params. */
export const panelGuard: Guard = {
  ...createSharedModeParts('MiravoProAlarmModeSettingScreen', 'MiravoProAlarmRemindScreen'),
  tags,
  getMode: (panel, place) =>
    paramsOf<SecurityMode>(
      panel,
      [tags[place]!, 'subDevices'],
      (thing) => readMode(thing, place),
      (next) => ({ [tags[place]!]: writeMode(getSetting(panel, place), place, next) }),
      { send: (thing, params) => commandThing(thing, params, { byQueue: true }) },
    ),
  isReported: (panel) => stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)?.securityType !== undefined,
  getArmed(panel) {
    const mode = stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)?.securityType
    return mode && tags[mode - 1] ? mode - 1 : undefined
  },
  arm: (panel, place, isOn) => commandThing(panel, { securityType: isOn ? place + 1 : 0 }, { byQueue: true }),
  alarm: fileForm,
  toSiren: (panel) => ({
    buzzerAlarm: limitAlarm(fileForm, readMode(panel, panelGuard.getArmed(panel) ?? -1).alarm),
  }),
}
