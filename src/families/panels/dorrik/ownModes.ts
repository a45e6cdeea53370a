import { toJS, when } from 'mobx'
import type { Routes } from '../../../core/module'
import { isRecord, toList } from '../../../core/util/outside'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { fetchThings } from '../../../things/scenes/thingsElsewhere'
import type { Params } from '../../../things/templates/template'
import { isBehind } from '../../sensors/security/cloudModes'
import { type GuardModes, type Guarding, nameMode } from '../../sensors/security/guard'

// Shared by hubs and panels that store their security modes themselves.

/** The modes' names as long as the user hasn't named them. */
const usualNames: readonly unknown[] = ['home_mode', 'away_mode', 'sleep_mode']
/** The name that the user has given; empty for the usual names, which are translated. */
export const readName = (name: unknown): string => (typeof name === 'string' && !usualNames.includes(name) ? name : '')
/** The same, with the usual names in the phone's language. */
export const tellName = (name: unknown): string =>
  usualNames.includes(name) ? nameMode(usualNames.indexOf(name)) : readName(name)
export const writeName = (name: string, place: number, known: unknown): unknown =>
  name || (usualNames.includes(known) ? known : usualNames[place])

export const readSensors = (list: unknown): Guarding[] =>
  toList<Params>(toJS(list)).flatMap((one) => {
    if (!isRecord(one) || !one['deviceid']) return []
    const { deviceid: id, ...more } = one
    return [{ id, ...more }]
  })

/** The sensors that trigger the alarm, without removed ones. */
export const readGuarding = (hub: Thing, list: unknown): Guarding[] =>
  readSensors(list).filter((one) => isBehind(hub, one))

export const modesOf = (mode: keyof Routes, alarm: keyof Routes): Pick<GuardModes, 'findOthers' | 'routes'> => ({
  async findOthers(hub) {
    const here = new Set(findSubDevices(hub).map(({ deviceid }) => deviceid))
    const ids = toCurrent(hub).subDevices.flatMap(({ deviceid }) => (here.has(deviceid) ? [] : [deviceid]))
    return fetchThings(ids)
  },
  routes: { mode, alarm },
})

const reportTime = 3000
/** After it has accepted a command, a hub reports its new state. False if that doesn't come within three seconds. */
export const untilReported = (isSo: () => boolean): Promise<boolean> =>
  when(isSo, { timeout: reportTime }).then(
    () => true,
    () => false,
  )
