import { askBeforeSending } from '../../../connectivity/operator/presses'
import { writeTimeout } from '../../../core/config/connectivity'
import { isRecord, toNumber, toRecord } from '../../../core/util/outside'
import { paramsOf, readMissed } from '../../../things/changes/ofThing'
import { type CommandOptions, commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { toast } from '../../../ui/toasts/ToastUtil'
import { limitAlarm } from '../../sensors/security/alarmForm'
import type { Guard, SecurityMode } from '../../sensors/security/guard'
import { defaultTone, muted, toneForm, toSpeakerCommand } from '../shared/alarmForms'
import {
  createSharedModeParts,
  readAlarmSensors,
  readName,
  readSensors,
  untilReported,
  writeName,
} from '../shared/ownModes'
import { withScenes } from './modeScenes'
import { DORRIK_PROTOCOL, modeKeys, type SecurityRecord } from './protocol'

/** The params from which the command for a mode is made. */
const guardKeys = [...modeKeys, 'arm_state', 'subDevices'] as const

const getState = (hub: Thing) => stateOf(toCurrent(hub), DORRIK_PROTOCOL)
/** The hub's record of a mode; `place` counts the modes from 0. */
export const getRecord = (hub: Thing, place: number): SecurityRecord => ({
  ...getState(hub)?.securityModesList[place],
  sid: place + 1,
})

/** Reads `arm_state`, which is a number, a text or a boolean, depending on the hub. */
const isArmed = (state: unknown): boolean => toNumber(state, Number(Boolean(state))) !== 0

/** The command that changes a mode. `enable` arms or disarms it. */
export const toModeCommand = (payload: SecurityRecord): Params => ({
  module: 'security',
  directive: { name: 'updateSecurityMode', payload },
})
const sendMode = (hub: Thing, mode: SecurityRecord, options?: CommandOptions): Promise<boolean> =>
  commandThing(hub, { NO_SAVE_DB: true, ...toModeCommand(mode) }, options)

function readMode(hub: Thing, place: number): SecurityMode {
  const { name, alarm_tone: tone, trigger_device_lists: list } = getRecord(hub, place)
  const alarm = isRecord(tone) ? tone : defaultTone
  return { name: readName(name), alarm, sensors: readAlarmSensors(hub, list).filter(({ enable }) => enable) }
}

/** The record of a changed mode. It lists all devices behind the hub, also those that trigger no alarm. */
function writeMode(hub: Thing, place: number, { name, alarm, sensors }: SecurityMode): SecurityRecord {
  const { enable: _, ...record } = getRecord(hub, place)
  const chosen = new Set(sensors.map(({ id }) => id))
  const listed = readSensors(record.trigger_device_lists)
  const known = new Set(listed.map(({ id }) => id))
  const others = [...toCurrent(hub).subDevices.map(({ deviceid }) => deviceid), ...chosen].filter(
    (id) => !known.has(id),
  )
  const all = [...listed, ...[...new Set(others)].map((id) => ({ id }))]
  return {
    ...record,
    // without it the hub would be disarmed
    ...(guard.getArmed(hub) === place && { enable: true }),
    name: String(writeName(name, place, record.name)),
    alarm_tone: alarm,
    trigger_device_lists: all.map(({ id: deviceid, ...more }) => ({ ...more, deviceid, enable: chosen.has(deviceid) })),
  }
}

/** The home hub stores its security modes itself, and guards the home without the cloud. */
export const guard: Guard = {
  ...createSharedModeParts('DorrikAlarmModeSettingScreen', 'DorrikAlarmRemindScreen'),
  tags: modeKeys,
  getArmed: (hub) => (isArmed(toCurrent(hub).params['arm_state']) ? (getState(hub)?.currentMode ?? 1) - 1 : undefined),
  isReported: (hub) => toCurrent(hub).params['arm_state'] !== undefined,
  getDefaultMode: (hub) => (getState(hub)?.defaultMode ?? 1) - 1,
  getMode: (hub, place) =>
    paramsOf<SecurityMode>(
      hub,
      guardKeys,
      (thing) => readMode(thing, place),
      (next) => ({ [modeKeys[place]!]: writeMode(hub, place, next) }),
      {
        send: (thing, changes) =>
          withScenes(toCurrent(thing), async () => {
            const isDone = await sendMode(thing, changes[modeKeys[place]!])
            if (isDone) toCurrent(thing).updateParams(changes)
            return isDone
          }),
      },
    ),
  /** Arms or disarms a mode. The app shows the new state once the hub has reported it. */
  async arm(hub, place, isOn) {
    // disarming never waits for this, as a siren may be sounding; it also cancels an arming that still waits
    let isCurrent = true
    const readModes = async () => {
      isCurrent = await readMissed(hub, guardKeys, writeTimeout)
      return true
    }
    if (isOn && !(await askBeforeSending(hub, 'arm', readModes))) return false
    if (!isCurrent) {
      toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      return false
    }
    const isDone = await sendMode(hub, { ...getRecord(hub, place), enable: isOn }, { about: 'arm' })
    const isReported = () => guard.getArmed(hub) === (isOn ? place : undefined)
    if (isDone && !(await untilReported(isReported))) toast('GUARD_UNCONFIRMED', { name: toCurrent(hub).name }) // the user might leave and rely on it
    return isDone
  },
  alarm: toneForm,
  /** The command that sounds the siren now, in the way of the armed mode. */
  toSiren(hub) {
    const place = guard.getArmed(hub)
    const { test: _, ...tone }: Params = {
      ...defaultTone,
      ...(place !== undefined && toRecord(getRecord(hub, place).alarm_tone)),
    }
    return { NO_SAVE_DB: true, ...toSpeakerCommand(limitAlarm(toneForm, tone)) }
  },
  toSilence() {
    const { test: _, ...tone } = defaultTone
    return { NO_SAVE_DB: true, ...toSpeakerCommand({ ...tone, sound: muted }) }
  },
}
