import { runInAction } from 'mobx'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'
import { requestAllSceneList } from './sceneService'
import { SceneStore } from './SceneStore'
import type { SceneTask } from './SceneTask'

/**
 * Changes the command of a scene's action. Returns the same `params` if nothing has to change, and an empty object if the
 * action has to go. `members`: the device, or all devices of the group.
 */
export type ChangeAction = (params: Params, members: readonly Thing[]) => Params

/** The devices that an action commands, if this one is among them. */
function findMembers({ deviceRecord }: SceneTask, thing: Thing): readonly Thing[] | undefined {
  if (deviceRecord?.isAbout(thing)) return [thing]
  const { groupThing, deviceList = [] } = (deviceRecord?.device ?? {}) as Partial<GroupEntity>
  return groupThing && deviceList.some(({ deviceid }) => deviceid === thing.deviceid) ? deviceList : undefined
}
/** Applies the change to an action. Returns the same task if it isn't concerned, an empty list if nothing is left of it. */
export function changeTask(task: SceneTask, thing: Thing, change: ChangeAction): SceneTask[] {
  const members = findMembers(task, thing)
  const params: Params | undefined = members && task.deviceRecord!.getServerData()['params']
  const next = params && change(params, members!)
  if (!next || next === params) return [task]
  return Object.keys(next).length ? [task.withParams(next)] : []
}
const changeTasks = ({ taskList }: SceneEntity, thing: Thing, change: ChangeAction): SceneTask[] =>
  taskList.flatMap((task) => changeTask(task, thing, change))
/** Whether the change would alter the scene. */
function isTouched(scene: SceneEntity, thing: Thing, change: ChangeAction): boolean {
  const { taskList } = scene
  const next = changeTasks(scene, thing, change)
  return next.length !== taskList.length || next.some((task, place) => task !== taskList[place])
}

/** The user's scenes that the change would alter, after a fresh reading. */
export async function findScenesOf(thing: Thing, change: ChangeAction): Promise<SceneEntity[]> {
  await requestAllSceneList()
  return SceneStore.sceneList.filter(
    (scene) => scene.isReadable && scene.isBelongToCurrenUser && isTouched(scene, thing, change),
  )
}
/** Applies the change to these scenes. False if one couldn't be changed. */
export const changeScenesOf = (scenes: readonly SceneEntity[], thing: Thing, change: ChangeAction): Promise<boolean> =>
  SceneStore.changeAll(scenes, (fresh) => runInAction(() => (fresh.taskList = changeTasks(fresh, thing, change))))
