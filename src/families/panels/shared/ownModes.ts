import { toJS, when } from 'mobx'
import type { Routes } from '../../../core/module'
import { isRecord, toList } from '../../../core/util/outside'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { fetchThings } from '../../../things/scenes/thingsElsewhere'
import type { Params } from '../../../things/templates/template'
import { isBehind } from '../../sensors/security/cloudModes'
import { type GuardModes, type ModeSensor, nameMode } from '../../sensors/security/guard'

// Shared by hubs and panels that store their security modes themselves.

/** The stored names of modes that the user hasn't renamed. */
const defaultNames: readonly unknown[] = ['home_mode', 'away_mode', 'sleep_mode']
/** The name that the user has given; empty for the default names. */
export const readName = (name: unknown): string =>
  typeof name === 'string' && !defaultNames.includes(name) ? name : ''
/** The name to show: the default names are translated. */
export const translateName = (name: unknown): string =>
  defaultNames.includes(name) ? nameMode(defaultNames.indexOf(name)) : readName(name)
/** The name to store; without one by the user, the default name. */
export const writeName = (name: string, place: number, known: unknown): unknown =>
  name || (defaultNames.includes(known) ? known : defaultNames[place])

/** Reads a stored list of sensors, without entries that can't be read. */
export const readSensors = (list: unknown): ModeSensor[] =>
  toList<Params>(toJS(list)).flatMap((one) => {
    if (!isRecord(one) || !one['deviceid']) return []
    const { deviceid: id, ...more } = one
    return [{ id, ...more }]
  })

/** The sensors that trigger the alarm, without removed ones. */
export const readAlarmSensors = (hub: Thing, list: unknown): ModeSensor[] =>
  readSensors(list).filter((one) => isBehind(hub, one))

/**
 * The part of `GuardModes` that is alike for the Dorrik hub and the Miravo Pro panel: finds devices that belong to
 * another home, and names the screens that edit a mode and its alarm.
 */
export const createSharedModeParts = (
  mode: keyof Routes,
  alarm: keyof Routes,
): Pick<GuardModes, 'findOthers' | 'routes'> => ({
  async findOthers(hub) {
    const here = new Set(findSubDevices(hub).map(({ deviceid }) => deviceid))
    const ids = toCurrent(hub).subDevices.flatMap(({ deviceid }) => (here.has(deviceid) ? [] : [deviceid]))
    return fetchThings(ids)
  },
  routes: { mode, alarm },
})

const reportTimeout = 3000
/**
 * Waits until the hub has reported its new state, after it has accepted a command. False if that doesn't come in time.
 */
export const untilReported = (isReported: () => boolean): Promise<boolean> =>
  when(isReported, { timeout: reportTimeout }).then(
    () => true,
    () => false,
  )
