import { isHeard } from '../../../../things/model/hearing'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { findCurrent } from '../../../../things/model/useCurrentThing'
import type { Params } from '../../../../things/templates/template'
import { readOnSwitches, readRunning, switchOff, switchOffWithout } from '../../heaters/switchOff'
import { findOnParams, getOutlets } from './operated'
import { holdsNow } from './planRules'
import { getThermostats, type Thermostat } from './record'
import {
  getOperationValue,
  getTemostatSmartScene,
  prepareThings,
  scenesOf,
  type ServerScene,
  withWorkingPlans,
} from './scenePairs'

/** Devices that thermostats control, by their ids, with the params that switch on what is controlled of each. */
export type Controlled = ReadonlyMap<string, Params>

/** What these thermostats switch, together. The scenes also tell of devices that haven't loaded yet. */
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
 * A thermostat controls nothing while it is off, or while none of its plans holds. `needsSensor`: nor after its sensor has
 * left the home.
 */
export function findControlled(panel: Thing, needsSensor = false): Controlled {
  const scenes = scenesOf(panel).list
  const hasSensor = ({ trigger }: Thermostat) => !needsSensor || ThingsStore.findDeviceEntityById(trigger)
  const working = getThermostats(panel).filter(
    (one) => one.enable && hasSensor(one) && holdsNow(withWorkingPlans(one, panel)),
  )
  return scenes ? findSwitched(working, scenes) : new Map()
}

/** By one thermostat alone. Nothing while its scenes are unknown: only they tell which channels it switches. */
export function findControlledBy(panel: Thing, id: string): Controlled {
  const scenes = scenesOf(panel).list
  const own = getThermostats(panel).filter((one) => one.id === id && one.enable)
  return scenes && getOperationValue(id, scenes) ? findSwitched(own, scenes) : new Map()
}
/** Whether something that it switches is on now. For observers. */
export const isWorking = (panel: Thing, id: string): boolean =>
  [...findControlledBy(panel, id)].some(([one, params]) => {
    const device = ThingsStore.findDeviceEntityById(one)
    return device && isHeard(device) && readRunning(device, params) === true
  })

/** What `params` switch on and `others` don't, channel by channel; undefined if nothing is left. */
export function withoutSwitches(params: Params, others?: Params): Params | undefined {
  if (!others) return params
  const known = readOnSwitches(others).map((one) => one['outlet'])
  const switches = readOnSwitches(params).filter((one) => !known.includes(one['outlet']))
  return switches.length ? { switches } : undefined
}

/** Turns off what was controlled `before` a change, and isn't any more. */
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
 * What loses its thermostat with a panel or a sensor: the scenes that would switch it off go with that. Where it isn't known
 * which channels of a device heat, none is named.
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
      const isKnown = isChosen || (device && getOutlets(device).length < 2)
      const on = isKnown && withoutSwitches(params, controlled.get(id))
      return on ? [[id, on]] : []
    })
  })
}

/** Before a deletion: the cloud deletes the scenes together with the panel or the sensor. */
export async function prepareDeletion(leaving: Thing, panel: Thing): Promise<void> {
  const ids = [leaving, ...leaving.subDevices].map(({ deviceid }) => deviceid)
  const isConcerned = ({ enable, trigger }: Thermostat) =>
    enable && (ids.includes(panel.deviceid) || ids.includes(trigger))
  if (!getThermostats(panel).some(isConcerned)) return
  await getTemostatSmartScene(panel)
  for (const [heater, on] of await findOrphans(leaving, panel)) await switchOffWithout(leaving, heater, { on })
}

/** After a deletion by another phone. A sensor that leaves together with its panel changes nothing more. */
export async function switchOffOrphans(gone: Thing, panel: Thing): Promise<void> {
  if (gone.deviceid !== panel.deviceid && !findCurrent(panel)) return
  for (const [heater, on] of await findOrphans(gone, panel)) await switchOff(heater, { on })
}
