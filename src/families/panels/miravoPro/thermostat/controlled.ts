import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { isStateCurrent } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { findCurrent } from '../../../../things/model/useCurrentThing'
import type { Params } from '../../../../things/templates/template'
import { isAnyChannelOn, readOnSwitches, switchOff, switchOffAfterDeletion } from '../../heaters/switchOff'
import { findOnParams } from './operated'
import { isInForce } from './planRules'
import { getThermostats, type Thermostat } from './record'
import {
  getOperationValue,
  getTemostatSmartScene,
  prepareThings,
  scenesOf,
  type ServerScene,
  withWorkingPlans,
} from './scenePairs'

/** The devices that thermostats control, by id, with the params that switch on their controlled channels. */
export type Controlled = ReadonlyMap<string, Params>

/** The devices that these thermostats switch. They are read from the scenes, as some may not have loaded yet. */
function findSwitched(thermostats: readonly Thermostat[], scenes: readonly ServerScene[]): Controlled {
  const switched = new Map<string, Params>()
  for (const one of thermostats)
    for (const id of one.operations) {
      const params = findOnParams(id, getOperationValue(one.id, scenes))
      const switches = [switched.get(id), params].flatMap(readOnSwitches)
      if (params) switched.set(id, { ...params, ...(switches.length && { switches }) })
    }
  return switched
}
/**
 * The devices that the panel's thermostats control now: not those of a thermostat that is off, or without a plan in force.
 * With `needsSensor`, a thermostat whose sensor has left the home controls nothing either.
 */
export function findControlled(panel: Thing, needsSensor = false): Controlled {
  const scenes = scenesOf(panel).list
  const hasSensor = ({ trigger }: Thermostat) => !needsSensor || ThingsStore.findDeviceEntityById(trigger)
  const working = getThermostats(panel).filter(
    (one) => one.enable && hasSensor(one) && isInForce(withWorkingPlans(one, panel)),
  )
  return scenes ? findSwitched(working, scenes) : new Map()
}

/** The devices of one thermostat. None while its scenes are unknown: only they say which channels it switches. */
export function findControlledBy(panel: Thing, id: string): Controlled {
  const scenes = scenesOf(panel).list
  const own = getThermostats(panel).filter((one) => one.id === id && one.enable)
  return scenes && getOperationValue(id, scenes) ? findSwitched(own, scenes) : new Map()
}
/** Whether one of the thermostat's devices is on now. For observers. */
export const isWorking = (panel: Thing, id: string): boolean =>
  [...findControlledBy(panel, id)].some(([one, params]) => {
    const device = ThingsStore.findDeviceEntityById(one)
    return device && isStateCurrent(device) && isAnyChannelOn(device, params) === true
  })

/** The channels that `params` switch on, without those of `others`; undefined if none is left. */
export function withoutSwitches(params: Params, others?: Params): Params | undefined {
  if (!others) return params
  const known = readOnSwitches(others).map((one) => one['outlet'])
  const switches = readOnSwitches(params).filter((one) => !known.includes(one['outlet']))
  return switches.length ? { switches } : undefined
}

/** Turns off the devices that were controlled before a change and no longer are. */
export async function switchOffReleased(panel: Thing, before: Controlled): Promise<void> {
  const now = findControlled(panel)
  await Promise.all(
    [...before].map(([id, params]) => {
      const on = withoutSwitches(params, now.get(id))
      return on && switchOff(id, { on })
    }),
  )
}

/**
 * The heaters that nothing would turn off once this panel or sensor is gone, as the cloud deletes the scenes with it.
 * Leaves out devices of which it isn't known which channels heat.
 */
async function findOrphans(gone: Thing, panel: Thing): Promise<[heater: string, on: Params][]> {
  const enabled = getThermostats(panel).filter(({ enable }) => enable)
  const isLost = ({ trigger }: Thermostat) => [panel.deviceid, trigger].includes(gone.deviceid)
  const scenes = scenesOf(panel).list ?? []
  await prepareThings(enabled.flatMap(({ operations }) => operations))
  const controlled = findSwitched(
    enabled.filter((one) => !isLost(one)),
    scenes,
  )
  return enabled.filter(isLost).flatMap((one) => {
    const isChosen = getOperationValue(one.id, scenes) !== undefined
    return [...findSwitched([one], scenes)].flatMap(([id, params]): [string, Params][] => {
      const device = ThingsStore.findDeviceEntityById(id)
      const isKnown = isChosen || (device && DeviceHelper.getOutlets(device).length < 2)
      const on = isKnown && withoutSwitches(params, controlled.get(id))
      return on ? [[id, on]] : []
    })
  })
}

/** Remembers which heaters have to be turned off once a panel or a sensor, which is about to be deleted, is gone. */
export async function prepareDeletion(leaving: Thing, panel: Thing): Promise<void> {
  const ids = [leaving, ...leaving.subDevices].map(({ deviceid }) => deviceid)
  const isConcerned = ({ enable, trigger }: Thermostat) =>
    enable && (ids.includes(panel.deviceid) || ids.includes(trigger))
  if (!getThermostats(panel).some(isConcerned)) return
  await getTemostatSmartScene(panel)
  for (const [heater, on] of await findOrphans(leaving, panel)) await switchOffAfterDeletion(leaving, heater, { on })
}

/**
 * Turns off the heaters of a panel or a sensor that another phone has deleted. Ignores sensors that were deleted with
 * their panel.
 */
export async function switchOffOrphans(gone: Thing, panel: Thing): Promise<void> {
  if (gone.deviceid !== panel.deviceid && !findCurrent(panel)) return
  for (const [heater, on] of await findOrphans(gone, panel)) await switchOff(heater, { on })
}
