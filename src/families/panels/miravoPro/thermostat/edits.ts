import { observable, runInAction } from 'mobx'
import type { Thing } from '../../../../things/model/Thing'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { relationDeviceToMiravoPro } from '../relation'
import {
  askPanel,
  type Code,
  editThermostat,
  Failed,
  NoOperateDevcie,
  inBoth,
  RelationFaild,
  Success,
  writeRecords,
} from './changes'
import type { OperationValue } from './operated'
import { isEntry, TempControlTriggerType, type TriggerType } from './record'
import { createSceneOperation, findThings, readScenes, removeScenes, renewCondition } from './scenePairs'
import { changeToTemperatureC, changeToTemperatureF } from './units'

/** Off, no scene of it may switch any more. */
export const toggleTempControl = (id: string, enable: boolean, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { change: (now) => ({ ...now, enable }) })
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
    measures: true,
    concerns: ({ triggerType }) => triggerType === TempControlTriggerType.TempControlTypeManual,
    follow(scene, own) {
      own.sourceInfo.targetTemp = celsius
      return renewCondition(scene, own)
    },
  })
}

export const changePrecision = (id: string, precision: number, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, {
    measures: true,
    change: (now) => ({ ...now, precision }),
    follow(scene, own) {
      own.sourceInfo.precision = precision
      return renewCondition(scene, own)
    },
  })

/** Goes by another sensor from now on. */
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
  const found = await findThings(operations).catch(() => undefined)
  if (!found) return Failed
  const devices = found.filter((thing) => thing !== undefined)
  if (devices.length < found.length) return NoOperateDevcie
  if (!(await relationDeviceToMiravoPro(panel, devices))) return RelationFaild
  return editThermostat(panel, id, {
    change: (now) => ({ ...now, operations }),
    chooses: { operations, operationValue },
    follow(scene, own) {
      own.sourceInfo.operationValue = operationValue
      createSceneOperation(scene, devices, own.isOnScene, operationValue)
    },
  })
}

/** By thermostat; a deletion under way may still fail, and the record come back. */
const deletions = observable.map<string, 'underWay' | 'done'>()
/** Whoever has deleted it here needn't be told. For observers. */
export const findDeletion = (id: string): 'underWay' | 'done' | undefined => deletions.get(id)

/** Record and scenes go together: what was left in the cloud would heat with nothing to stop it. */
export async function deleteTempControl(id: string, panel: Thing): Promise<Code> {
  runInAction(() => deletions.set(id, 'underWay'))
  const code = await removeThermostat(id, panel)
  runInAction(() => (code === Success ? deletions.set(id, 'done') : deletions.delete(id)))
  return code
}
const removeThermostat = (id: string, panel: Thing): Promise<Code> =>
  inBoth(panel, { id }, async () => {
    await readScenes(panel)
    const isIt = (one: unknown) => isEntry(one, id)
    let before: readonly unknown[] = []
    const answer = await askPanel(panel, (fresh) => {
      if (fresh.some(isIt)) before = fresh
      return fresh.filter((one) => !isIt(one))
    })
    if (answer !== Success) return answer
    if (!(await removeScenes(panel, { id }))) {
      const place = before.findIndex(isIt)
      const putBack = (fresh: readonly unknown[]) =>
        place < 0 || fresh.some(isIt) ? fresh : [...fresh.slice(0, place), before[place]!, ...fresh.slice(place)]
      await writeRecords(panel, putBack, 3)
      return Failed
    }
    void SceneStore.updateSceneListWithTemp(panel)
    return Success
  })
