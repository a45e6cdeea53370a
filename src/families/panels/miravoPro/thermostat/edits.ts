import { observable, runInAction } from 'mobx'
import type { Thing } from '../../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { relationDeviceToMiravoPro } from '../relation'
import {
  type Code,
  editThermostat,
  Failed,
  NoOperateDevcie,
  NotYet,
  refuseWithoutSensor,
  RelationFaild,
  removeThermostat,
  Success,
} from './changes'
import type { OperationValue } from './operated'
import type { TriggerType } from './record'
import { findThings } from './scenePairs'
import { changeToTemperatureC, changeToTemperatureF } from './units'

export const toggleTempControl = (id: string, enable: boolean, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { turnsOff: !enable, change: (now) => ({ ...now, enable }) })
/** Chooses whether the target is set by hand, or by the plans of the week. */
export const changeTriggerType = (id: string, triggerType: TriggerType, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { change: (now) => ({ ...now, triggerType }) })
export const changeThemostatName = (id: string, name: string, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { change: (now) => ({ ...now, name }) })
/** Sets how far the room may be from the target. */
export const changePrecision = (id: string, precision: number, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { refuse: refuseWithoutSensor, change: (now) => ({ ...now, precision }) })

/** Sets the target by hand. Panels that can show °F store it in both units. */
export function changeMaunalTemplate(id: string, target: number, panel: Thing, isF = false): Promise<Code> {
  const fahrenheit = DeviceFunctionCreator.isSupportPanelUnit(panel) && {
    manualTemplateF: isF ? target : changeToTemperatureF(target),
  }
  const manualTemplate = isF ? changeToTemperatureC(target) : target
  return editThermostat(panel, id, {
    refuse: refuseWithoutSensor,
    change: (now) => ({ ...now, manualTemplate, ...fahrenheit }),
  })
}

/** Chooses the sensor by which the thermostat measures the room. */
export async function changeTrigger(id: string, deviceid: string, panel: Thing): Promise<Code> {
  const [sensor] = await findThings([deviceid]).catch(() => [])
  if (!sensor) return Failed
  if (!(await relationDeviceToMiravoPro(panel, [sensor]))) return RelationFaild
  return editThermostat(panel, id, {
    change: (now) => ({
      ...now,
      trigger: deviceid,
      showChart: DeviceFunctionCreator.isSupportTemShowChart(sensor),
    }),
  })
}

/** Chooses the devices that the thermostat switches. `operationValue`: the params that switch on the chosen channels. */
export async function changeOperations(
  id: string,
  operations: string[],
  panel: Thing,
  operationValue: readonly OperationValue[] | null = null,
): Promise<Code> {
  const found = await findThings(operations).catch(() => undefined)
  if (!found) return Failed
  const devices = found.filter((thing) => thing !== undefined)
  if (devices.length < found.length) return NoOperateDevcie
  if (!(await relationDeviceToMiravoPro(panel, devices))) return RelationFaild
  return editThermostat(panel, id, {
    change: (now) => ({ ...now, operations }),
    chosen: { operations, operationValue },
  })
}

/** Thermostats that this phone deletes or has deleted, by id. */
const deletions = observable.map<string, 'underWay' | 'done'>()
/**
 * Whether this phone has deleted the thermostat itself: then its page closes without telling the user that it is gone.
 * For observers.
 */
export const findDeletion = (id: string): 'underWay' | 'done' | undefined => deletions.get(id)

export async function deleteTempControl(id: string, panel: Thing): Promise<Code> {
  runInAction(() => deletions.set(id, 'underWay'))
  const code = await removeThermostat(panel, id)
  const isGone = code === Success || code === NotYet
  runInAction(() => (isGone ? deletions.set(id, 'done') : deletions.delete(id)))
  return code
}
