import { runInAction } from 'mobx'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'
import { requestAllSceneList } from './sceneService'
import { SceneStore } from './SceneStore'
import type { SceneTask } from './SceneTask'

/**
 * What becomes of a command that a scene has for a device, or for a group with it: the same params stay as they are, none
 * takes the action out.
 */
export type ChangeAction = (params: Params, members: readonly Thing[]) => Params

/** Who hears what an action commands, if this device is among them. */
function findMembers({ deviceRecord }: SceneTask, thing: Thing): readonly Thing[] | undefined {
  if (deviceRecord?.names(thing)) return [thing]
  const { groupThing, deviceList = [] } = (deviceRecord?.device ?? {}) as Partial<GroupEntity>
  return groupThing && deviceList.some(({ deviceid }) => deviceid === thing.deviceid) ? deviceList : undefined
}
/** The task as it is after the change, if anything is left of it; the same one when the change doesn't concern it. */
export function changeTask(task: SceneTask, thing: Thing, change: ChangeAction): SceneTask[] {
  const members = findMembers(task, thing)
  const params: Params | undefined = members && task.deviceRecord!.getServerData()['params']
  const next = params && change(params, members!)
  if (!next || next === params) return [task]
  return Object.keys(next).length ? [task.withParams(next)] : []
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
