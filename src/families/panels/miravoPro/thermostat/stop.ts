import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Params } from '../../../../things/templates/template'
import { type Left, prepareSwitchOff, readOnSwitches, switchOff } from '../../heaters/switchOff'
import { findOnParams, getOutlets } from './operated'
import { getTarget } from './planRules'
import { getOperated, getThermostats, type Thermostat } from './record'
import {
  findThings,
  getOperationValue,
  getTemostatSmartScene,
  scenesOf,
  type ServerScene,
  withWorkingPlans,
} from './scenePairs'

/** Devices that thermostats look after at this moment, with the params that switch on what is theirs. */
export type Watched = ReadonlyMap<string, Params>

/** What they switch, whether they do so now or not; of a device that several share, the channels of all. */
function findSwitched(thermostats: readonly Thermostat[], scenes: readonly ServerScene[]): Watched {
  const switched = new Map<string, Params>()
  for (const one of thermostats)
    for (const id of getOperated(one)) {
      const device = ThingsStore.findDeviceEntityById(id)
      const params = device && findOnParams(device, getOperationValue(one.id, scenes))
      const switches = [switched.get(id), params].flatMap(readOnSwitches)
      if (params) switched.set(id, { ...params, ...(switches.length && { switches }) })
    }
  return switched
}
/** None while a thermostat is off, or none of its plans holds. */
export function findWatched(panel: Thing): Watched {
  const scenes = scenesOf(panel).list
  const working = getThermostats(panel).filter(
    (one) => one.enable && getTarget(withWorkingPlans(one, panel)) !== undefined,
  )
  return scenes ? findSwitched(working, scenes) : new Map()
}

/** The same of one of them, unless nobody knows which channels are its own. */
export function findWatchedBy(panel: Thing, id: string): Watched {
  const scenes = scenesOf(panel).list
  const own = getThermostats(panel).filter((one) => one.id === id && one.enable)
  return scenes && getOperationValue(id, scenes) ? findSwitched(own, scenes) : new Map()
}

/** What is on in `before` and not in `now`; of devices with several channels each counts by itself. */
export function findLeft(before: Params, now?: Params): Params | undefined {
  if (!now) return before
  const still = readOnSwitches(now).map((one) => one['outlet'])
  const switches = readOnSwitches(before).filter((one) => !still.includes(one['outlet']))
  return switches.length ? { switches } : undefined
}

/** What nobody controls any more mustn't go on heating. */
export async function stopUnwatched(panel: Thing, before: Watched): Promise<void> {
  const now = findWatched(panel)
  const stops = [...before].map(([id, params]) => {
    const device = ThingsStore.findDeviceEntityById(id)
    const left = findLeft(params, now.get(id))
    return left && device && switchOff(device, { on: left })
  })
  await Promise.all(stops)
}

/** What would heat on without its thermostat, as the scenes go that would have switched it off. */
async function findLost(gone: Thing, panel: Thing): Promise<[device: Thing, left: Left][]> {
  const enabled = getThermostats(panel).filter(({ enable }) => enable)
  const isLost = ({ trigger }: Thermostat) => [panel.deviceid, trigger].includes(gone.deviceid)
  const scenes = scenesOf(panel).list ?? []
  await findThings(enabled.flatMap(getOperated))
  const watched = findSwitched(
    enabled.filter((one) => !isLost(one)),
    scenes,
  )
  return enabled.filter(isLost).flatMap((one) => {
    const isChosen = getOperationValue(one.id, scenes) !== undefined
    return [...findSwitched([one], scenes)].flatMap(([id, params]): [Thing, Left][] => {
      const device = ThingsStore.findDeviceEntityById(id)!
      const isKnown = isChosen || getOutlets(device).length < 2 // nobody may guess which channels heat
      const left = isKnown && findLeft(params, watched.get(id))
      return left ? [[device, { on: left }]] : []
    })
  })
}

/** The scenes alone know which channels heat, and the cloud deletes them together with the panel or the sensor. */
export async function prepareStops(leaving: Thing, panel: Thing): Promise<void> {
  const ids = [leaving, ...leaving.subDevices].map(({ deviceid }) => deviceid)
  const isConcerned = ({ enable, trigger }: Thermostat) =>
    enable && (ids.includes(panel.deviceid) || ids.includes(trigger))
  if (!getThermostats(panel).some(isConcerned)) return
  await getTemostatSmartScene(panel)
  for (const [device, left] of await findLost(leaving, panel)) await prepareSwitchOff(device, left, leaving)
}

/** A panel, or a thermostat's sensor, has been deleted. */
export async function stopWithout(gone: Thing, panel: Thing): Promise<void> {
  for (const [device, left] of await findLost(gone, panel)) await switchOff(device, left)
}
