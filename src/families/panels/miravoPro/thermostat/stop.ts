import { isHeard } from '../../../../things/model/hearing'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Params } from '../../../../things/templates/template'
import { endLate, type Left, prepareSwitchOff, readOnSwitches, readRunning, switchOff } from '../../heaters/switchOff'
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

/** Devices that thermostats look after at this moment, by their ids, with the params that switch on what is theirs. */
export type Watched = ReadonlyMap<string, Params>

/**
 * What they switch, whether they do so now or not; of a device that several share, the channels of all. The scenes tell it
 * also of devices that haven't come yet.
 */
function findSwitched(thermostats: readonly Thermostat[], scenes: readonly ServerScene[]): Watched {
  const switched = new Map<string, Params>()
  for (const one of thermostats)
    for (const id of one.operations) {
      const params = findOnParams(id, getOperationValue(one.id, scenes))
      const switches = [switched.get(id), params].flatMap(readOnSwitches)
      if (params) switched.set(id, { ...params, ...(switches.length && { switches }) })
    }
  return switched
}
/** None while a thermostat is off, or none of its plans holds. */
export function findWatched(panel: Thing, counts: (one: Thermostat) => boolean = () => true): Watched {
  const scenes = scenesOf(panel).list
  const working = getThermostats(panel).filter(
    (one) => one.enable && counts(one) && holdsNow(withWorkingPlans(one, panel)),
  )
  return scenes ? findSwitched(working, scenes) : new Map()
}

/** The same of one of them, unless nobody knows which channels are its own. */
export function findWatchedBy(panel: Thing, id: string): Watched {
  const scenes = scenesOf(panel).list
  const own = getThermostats(panel).filter((one) => one.id === id && one.enable)
  return scenes && getOperationValue(id, scenes) ? findSwitched(own, scenes) : new Map()
}
/** Whether something that it switches is on now. For observers. */
export const isWorking = (panel: Thing, id: string): boolean =>
  [...findWatchedBy(panel, id)].some(([one, params]) => {
    const device = ThingsStore.findDeviceEntityById(one)
    return device && isHeard(device) && readRunning(device, params) === true
  })

/** What is on in `before` and not in `now`; of devices with several channels each counts by itself. */
export function findLeft(before: Params, now?: Params): Params | undefined {
  if (!now) return before
  const still = readOnSwitches(now).map((one) => one['outlet'])
  const switches = readOnSwitches(before).filter((one) => !still.includes(one['outlet']))
  return switches.length ? { switches } : undefined
}

function findUnwatched(panel: Thing, before: Watched): [id: string, left: Left][] {
  const now = findWatched(panel)
  return [...before].flatMap(([id, params]): [string, Left][] => {
    const on = findLeft(params, now.get(id))
    return on ? [[id, { on }]] : []
  })
}
/** What nobody controls any more mustn't go on heating. */
export async function stopUnwatched(panel: Thing, before: Watched): Promise<void> {
  await Promise.all(findUnwatched(panel, before).map(([id, left]) => switchOff(id, left)))
}
/** The same after a change that was cut off at `at`: somebody may have used it since. True when nothing is left on. */
export async function stopLate(panel: Thing, before: Watched, at: number): Promise<boolean> {
  const ends = findUnwatched(panel, before).map(([id, left]) => {
    const device = ThingsStore.findDeviceEntityById(id)
    return !device || endLate(device, [left], at)
  })
  return (await Promise.all(ends)).every(Boolean)
}

/** What would heat on without its thermostat, as the scenes go that would have switched it off. */
async function findLost(gone: Thing, panel: Thing): Promise<[id: string, left: Left][]> {
  const enabled = getThermostats(panel).filter(({ enable }) => enable)
  const isLost = ({ trigger }: Thermostat) => [panel.deviceid, trigger].includes(gone.deviceid)
  const scenes = scenesOf(panel).list ?? []
  await prepareThings(enabled.flatMap(({ operations }) => operations))
  const watched = findSwitched(
    enabled.filter((one) => !isLost(one)),
    scenes,
  )
  return enabled.filter(isLost).flatMap((one) => {
    const isChosen = getOperationValue(one.id, scenes) !== undefined
    return [...findSwitched([one], scenes)].flatMap(([id, params]): [string, Left][] => {
      const device = ThingsStore.findDeviceEntityById(id)
      const isKnown = isChosen || (device && getOutlets(device).length < 2) // nobody may guess which channels heat
      const left = isKnown && findLeft(params, watched.get(id))
      return left ? [[id, { on: left }]] : []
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
  for (const [id, left] of await findLost(leaving, panel)) await prepareSwitchOff(id, left, leaving)
}

/** A panel, or a thermostat's sensor, has been deleted. */
export async function stopWithout(gone: Thing, panel: Thing): Promise<void> {
  for (const [id, left] of await findLost(gone, panel)) await switchOff(id, left)
}
