import { writeTimeout } from '../../core/config/connectivity'
import { attempt } from '../../core/launch/attempt'
import { isRecord, toList, toRecord } from '../../core/util/outside'
import { guardThing } from '../command/guardThing'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'
import type { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'
import { fetchThings } from './thingsElsewhere'

const getCommand = ({ deviceRecord }: SceneTask): Params | undefined => deviceRecord?.getServerData()['params']

/** Removes from an action what its device no longer accepts. Returns the same task if that is nothing, none if it is all. */
export function adaptTask(task: SceneTask): SceneTask[] {
  const device = task.deviceRecord?.device
  const params = getCommand(task)
  const allowed = device && params ? guardThing(device, params) : params
  if (allowed === params) return [task]
  return allowed ? [task.withParams(allowed)] : []
}
/** Whether a scene's record may hold an action that its device no longer accepts. Quick, as it doesn't build the scene. */
export const mayHaveMisuse = ({ operations }: Params): boolean =>
  toList<Params>(operations).some((one) => {
    const { deviceid, groupId, params } = toRecord(
      one?.['deviceInfo'] ?? one?.['deviceGroupInfo'] ?? one?.['localDeviceInfo'],
    )
    const device = isRecord(params) && sceneWorld.findThing(groupId || deviceid)
    return device && guardThing(device, params) !== params
  })
const isMisuse = (task: SceneTask): boolean => adaptTask(task)[0] !== task

/** The scene's actions, with those of the scenes that it runs. */
function getTasks(scene: SceneEntity, seen = new Set<SceneEntity>()): SceneTask[] {
  if (seen.has(scene)) return []
  seen.add(scene)
  return scene.taskList.flatMap((task) => {
    const { id = '', action } = task.actionTask ?? {}
    const next = action === 'operate' ? sceneWorld.findScene(id) : undefined
    return next ? getTasks(next, seen) : [task]
  })
}
/**
 * A device that no longer accepts what the scene does with it: both directions of a motor, or channels that exclude each
 * other. The cloud would send it all the same.
 */
export const findMisused = (scene: SceneEntity): Thing | undefined =>
  getTasks(scene).find(isMisuse)?.deviceRecord?.device

/**
 * Reads the devices with several channels that aren't in the current home, as their work may have changed. False without an
 * answer soon: the user doesn't expect a scene that runs long after the press.
 */
export async function refreshChannels(scene: SceneEntity): Promise<boolean> {
  const tasks = getTasks(scene).filter((task) => getCommand(task)?.['switches'])
  const ids = [...new Set(tasks.flatMap((task) => task.checkDeviceInfo()))]
  return !ids.length || Boolean(await attempt('channels', () => fetchThings(ids), writeTimeout))
}
