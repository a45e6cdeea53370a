import { isStateCurrent } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Params } from '../../../../things/templates/template'
import { findOnParams, isAnyChannelOn, readOnSwitches } from './operated'
import { isInForce } from './planRules'
import { getThermostats, type Thermostat } from './record'
import { getOperationValue, scenesOf, type ServerScene, withWorkingPlans } from './scenePairs'

/** The devices that thermostats control, by id, with the params that switch on their controlled channels. */
export type Controlled = ReadonlyMap<string, Params>

/** The devices that these thermostats switch. They are read from the scenes, as some may not have loaded yet. */
export function findSwitched(thermostats: readonly Thermostat[], scenes: readonly ServerScene[]): Controlled {
  const switched = new Map<string, Params>()
  for (const one of thermostats)
    for (const id of one.operations) {
      const params = findOnParams(id, getOperationValue(one.id, scenes))
      const switches = [switched.get(id), params].flatMap(readOnSwitches)
      if (params) switched.set(id, { ...params, ...(switches.length && { switches }) })
    }
  return switched
}
/** Whether a thermostat controls its devices now: not while it is off, or waits for its next plan. */
export const isInControl = (thermostat: Thermostat, panel: Thing): boolean =>
  thermostat.enable && isInForce(withWorkingPlans(thermostat, panel))
/** The devices that the panel's thermostats control now. With `needsSensor`, only those whose sensor is in the home. */
export function findControlled(panel: Thing, needsSensor = false): Controlled {
  const scenes = scenesOf(panel).list
  const hasSensor = ({ trigger }: Thermostat) => !needsSensor || ThingsStore.findDeviceEntityById(trigger)
  const working = getThermostats(panel).filter((one) => hasSensor(one) && isInControl(one, panel))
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
