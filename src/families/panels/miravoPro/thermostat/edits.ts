import type { Thing } from '../../../../things/model/Thing'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { relationDeviceToMiravoPro } from '../relation'
import {
  type Code,
  editThermostat,
  Failed,
  NoOperateDevcie,
  oneByOne,
  RelationFaild,
  Success,
  writeRecords,
} from './changes'
import type { OperationValue } from './operated'
import {
  getOperated,
  getThingTempControlItem,
  TempControlTriggerType,
  type Thermostat,
  type TriggerType,
} from './record'
import {
  createSceneOperation,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  readScenes,
  removeScenes,
  renewCondition,
  scenesOf,
} from './scenePairs'
import { stopDevices } from './stop'
import { changeToTemperatureC, changeToTemperatureF } from './units'

/** What it switches, and how; to be asked before it is gone. */
export function findControlled(id: string, panel: Thing) {
  const now = getThingTempControlItem(id, panel)
  const own = getCurrentServeSceneListById(id, scenesOf(panel).list ?? []).map(getAssociation)
  return {
    ids: now?.enable ? getOperated(now) : [],
    operationValue: own.find(({ sourceInfo }) => sourceInfo)?.sourceInfo?.operationValue,
  }
}

/** Off, no scene of it may switch any more. */
export async function toggleTempControl(id: string, enable: boolean, panel: Thing): Promise<Code> {
  const { ids, operationValue } = findControlled(id, panel)
  const code = await editThermostat(panel, id, { change: (now) => ({ ...now, enable }) })
  if (code === Success && !enable) stopDevices(panel, ids, operationValue)
  return code
}
export const changeTriggerType = (id: string, triggerType: TriggerType, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { change: (now) => ({ ...now, triggerType }) })

export const changeThemostatName = (id: string, name: string, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, {
    change: (now) => ({ ...now, name }),
    follow(scene, { sourceInfo }) {
      scene.name = sourceInfo.name = name
    },
  })

/** The target by hand. Panels with a unit of their own keep it in °F, too. */
export function changeMaunalTemplate(id: string, target: number, panel: Thing, isF = false): Promise<Code> {
  const celsius = isF ? changeToTemperatureC(target) : target
  const fahrenheit = DeviceFunctionCreator.isSupportPanelUnit(panel) && {
    manualTemplateF: isF ? target : changeToTemperatureF(target),
  }
  return editThermostat(panel, id, {
    change: (now) => ({ ...now, manualTemplate: celsius, ...fahrenheit }),
    concerns: ({ triggerType }) => triggerType === TempControlTriggerType.TempControlTypeManual,
    follow(scene, own) {
      own.sourceInfo.targetTemp = celsius
      return renewCondition(scene, own)
    },
  })
}

export const changePrecision = (id: string, precision: number, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, {
    change: (now) => ({ ...now, precision }),
    follow(scene, own) {
      own.sourceInfo.precision = precision
      return renewCondition(scene, own)
    },
  })

/** Goes by another sensor from now on. */
export async function changeTrigger(id: string, deviceid: string, panel: Thing): Promise<Code> {
  const [sensor] = await findThings([deviceid])
  if (!sensor) return Failed
  if (!(await relationDeviceToMiravoPro(panel, [sensor]))) return RelationFaild
  return editThermostat(panel, id, {
    change: (now) => ({
      ...now,
      trigger: deviceid,
      showChart: DeviceFunctionCreator.isSupportTemShowChart(sensor),
    }),
    follow(scene, own) {
      own.sourceInfo.deviceid = deviceid
      return renewCondition(scene, own)
    },
  })
}

/** Switches other devices from now on. */
export async function changeOperations(
  id: string,
  operations: string[],
  panel: Thing,
  operationValue: readonly OperationValue[] | null = null,
): Promise<Code> {
  const found = await findThings(operations)
  const devices = found.filter((thing) => thing !== undefined)
  if (devices.length < found.length) return NoOperateDevcie
  if (!(await relationDeviceToMiravoPro(panel, devices))) return RelationFaild
  const before = findControlled(id, panel)
  const code = await editThermostat(panel, id, {
    change: (now) => ({ ...now, operations }),
    follow(scene, own) {
      own.sourceInfo.operationValue = operationValue
      createSceneOperation(scene, devices, own.isOnScene, operationValue)
    },
  })
  const left = before.ids.filter((one) => !operations.includes(one))
  if (code === Success) stopDevices(panel, left, before.operationValue)
  return code
}

const deleted = new Set<string>()
/** Whoever has deleted it here needn't be told. */
export const isDeletedHere = (id: string): boolean => deleted.has(id)

/** Record and scenes go together: what was left in the cloud would heat with nothing to stop it. */
export async function deleteTempControl(id: string, panel: Thing): Promise<Code> {
  deleted.add(id)
  const code = await removeThermostat(id, panel)
  if (code !== Success) deleted.delete(id)
  return code
}
const removeThermostat = (id: string, panel: Thing): Promise<Code> =>
  oneByOne(panel, async () => {
    await readScenes(panel)
    const { ids, operationValue } = findControlled(id, panel)
    let before: readonly Thermostat[] = []
    const isGone = await writeRecords(panel, (fresh) => {
      before = fresh
      return fresh.filter((one) => one?.id !== id)
    })
    if (!isGone) return Failed
    if (!(await removeScenes(panel, { id }))) {
      const place = before.findIndex((one) => one?.id === id)
      if (place >= 0)
        await writeRecords(panel, (fresh) => [...fresh.slice(0, place), before[place]!, ...fresh.slice(place)], 3)
      return Failed
    }
    stopDevices(panel, ids, operationValue)
    void SceneStore.updateSceneListWithTemp(panel)
    return Success
  })
