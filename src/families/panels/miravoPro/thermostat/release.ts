import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { findCurrent } from '../../../../things/model/useCurrentThing'
import type { Params } from '../../../../things/templates/template'
import { switchOff, switchOffAfterDeletion } from '../../heaters/switchOff'
import { type Controlled, findControlled, findSwitched, withoutSwitches } from './controlled'
import { getThermostats, type Thermostat } from './record'
import { getOperationValue, getTemostatSmartScene, prepareThings, scenesOf } from './scenePairs'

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
export async function rememberHeaters(leaving: Thing, panel: Thing): Promise<void> {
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
