import { soughtTimeout } from '../../core/config/connectivity'
import { attempt } from '../../core/launch/attempt'
import { isRecord, toList, toRecord } from '../../core/util/outside'
import { guardThing } from '../command/guardThing'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { fetchThings } from './completeDevices'
import type { SceneEntity } from './SceneEntity'
import type { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'

const getCommand = ({ deviceRecord }: SceneTask): Params | undefined => deviceRecord?.getServerData()['params']

/** The action as its device may carry it out now: the same one where nothing speaks against it, none when nothing is left. */
export function adaptTask(task: SceneTask): SceneTask[] {
  const device = task.deviceRecord?.device
  const params = getCommand(task)
  const allowed = device && params ? guardThing(device, params) : params
  if (allowed === params) return [task]
  return allowed ? [task.withParams(allowed)] : []
}
/** Whether a scene of the cloud's may hold such an action, without making anything of it. */
export const mayHaveMisuse = ({ operations }: Params): boolean =>
  toList<Params>(operations).some((one) => {
    const { deviceid, groupId, params } = toRecord(
      one?.['deviceInfo'] ?? one?.['deviceGroupInfo'] ?? one?.['localDeviceInfo'],
    )
    const device = isRecord(params) && sceneWorld.findThing(groupId || deviceid)
    return device && guardThing(device, params) !== params
  })
const isMisuse = (task: SceneTask): boolean => adaptTask(task)[0] !== task

/** All that a scene does, with what the scenes do that it runs. */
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
 * A device that the scene would switch against what it is now: both directions of a motor, or channels that exclude each
 * other. The cloud sends what a scene holds and doesn't ask.
 */
export const findMisused = (scene: SceneEntity): Thing | undefined =>
  getTasks(scene).find(isMisuse)?.deviceRecord?.device

/**
 * Fetches what has several channels and isn't known yet: a tag may have opened the app just now. False without an answer
 * soon, as nobody expects a scene that runs long after the press.
 */
export async function learnChannels(scene: SceneEntity): Promise<boolean> {
  const unknown = getTasks(scene).filter((task) => getCommand(task)?.['switches'] && !task.deviceRecord!.device)
  if (!unknown.length) return true
  const ids = [...new Set(unknown.map(({ deviceRecord }) => deviceRecord!.getId()))]
  const things = await attempt('channels', () => fetchThings(ids), soughtTimeout)
  if (!things) return false
  for (const { deviceRecord } of unknown) deviceRecord!.sceneSaveDeviceInfo(things)
  return true
}
