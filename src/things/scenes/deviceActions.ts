import { runInAction } from 'mobx'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { SceneDeviceTask, SceneLocalDeviceTask } from './sceneDevices'
import type { SceneEntity } from './SceneEntity'
import { requestAllSceneList } from './sceneService'
import { SceneStore } from './SceneStore'
import { SceneTask } from './SceneTask'

/** What becomes of a device's command in a scene: the same params stay as they are, none takes the action out. */
export type ChangeAction = (params: Params) => Params

function changeTask(task: SceneTask, thing: Thing, change: ChangeAction): SceneTask[] {
  const record = task.deviceRecord
  const info = record?.names(thing) ? record.getServerData() : undefined
  const next = info?.['params'] && change(info['params'])
  if (!next || next === info['params']) return [task]
  if (!Object.keys(next).length) return []
  const changed = new SceneTask(task)
  const data = { ...info, params: next }
  if (record instanceof SceneLocalDeviceTask)
    changed.setLocalDeviceTask(SceneLocalDeviceTask.createFromServerData(data) as SceneLocalDeviceTask)
  else changed.setDeviceTask(SceneDeviceTask.createFromServerData(data))
  return [changed]
}
const changeTasks = ({ taskList }: SceneEntity, thing: Thing, change: ChangeAction): SceneTask[] =>
  taskList.flatMap((task) => changeTask(task, thing, change))
function isTouched(scene: SceneEntity, thing: Thing, change: ChangeAction): boolean {
  const { taskList } = scene
  const next = changeTasks(scene, thing, change)
  return next.length !== taskList.length || next.some((task, place) => task !== taskList[place])
}

/** The user's scenes that such a change would touch, as the cloud has them now. */
export async function findScenesOf(thing: Thing, change: ChangeAction): Promise<SceneEntity[]> {
  await requestAllSceneList()
  return SceneStore.sceneList.filter(
    (scene) => scene.isReadable && scene.isBelongToCurrenUser && isTouched(scene, thing, change),
  )
}
/** True when all of them are as they should be. */
export const changeScenesOf = (scenes: readonly SceneEntity[], thing: Thing, change: ChangeAction): Promise<boolean> =>
  SceneStore.changeAll(scenes, (fresh) => runInAction(() => (fresh.taskList = changeTasks(fresh, thing, change))))
