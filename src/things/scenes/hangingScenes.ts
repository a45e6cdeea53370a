import { incompleteAnswer } from '../../connectivity/http/failure'
import { requestTimeout, writeTimeout } from '../../core/config/connectivity'
import { attempt } from '../../core/launch/attempt'
import type { Result } from '../../core/result'
import { I18n } from '../../core/texts/I18n'
import { isExpected } from '../../core/util/isExpected'
import { writeList } from '../../core/util/words'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import type { Thing } from '../model/Thing'
import type { SceneEntity } from './SceneEntity'
import { requestAllSceneList } from './sceneService'
import { SceneStore } from './SceneStore'
import type { SceneTask } from './SceneTask'
import { type IsLeaving, takeOut } from './takeOut'
import { loadNames } from './thingsElsewhere'

/** The user's scenes that can't go on as they are without some things. */
export interface HangingScenes {
  /** Nothing else starts them, or they do nothing else: the cloud deletes them with the things. */
  emptied: SceneEntity[]
  /** Automations that need all their conditions, and lose one: they would run on the others alone. */
  loosened: SceneEntity[]
}

const isAboutOne =
  (things: readonly Thing[]): IsLeaving =>
  (device) =>
    things.some((thing) => device.isAbout(thing))

/** Reads the names of devices in other homes. Call it when a page opens whose question names the scenes that use them. */
export const loadHangingNames = (): Promise<void> =>
  loadNames(SceneStore.sceneList.flatMap((scene) => scene.getThingsElsewhere()))

/** Finds the scenes that hang on devices or groups, or on parts of a device. Answers at once, from the list on the phone. */
export function findHangingScenes(leaving: readonly Thing[] | IsLeaving): HangingScenes {
  const isLeaving = typeof leaving === 'function' ? leaving : isAboutOne(leaving)
  const found: HangingScenes = { emptied: [], loosened: [] }
  for (const scene of SceneStore.sceneList.filter(({ isBelongToCurrenUser }) => isBelongToCurrenUser)) {
    const { isEmptied, isLoosened } = takeOut(scene, isLeaving)
    if (isEmptied) found.emptied.push(scene)
    else if (isLoosened) found.loosened.push(scene)
  }
  return found
}

const writeNames = (scenes: readonly SceneEntity[]) => ({ scenes: writeList(scenes.map(({ name }) => name)) })

/**
 * The lines of a question that name these scenes. `isDeletion`: the things are deleted, and scenes with them. After a borrowed
 * device is given back, its scenes stay in the list and stop working.
 */
export function describeHangingScenes({ emptied, loosened }: HangingScenes, isDeletion: boolean): string[] {
  const stopped = [...emptied, ...loosened]
  if (!isDeletion) return stopped.length ? [I18n.t('SCENES_STOP_TOO', writeNames(stopped))] : []
  return [
    ...(emptied.length ? [I18n.t('SCENES_DELETED_TOO', writeNames(emptied))] : []),
    ...(loosened.length ? [I18n.t('SCENES_OFF_TOO', writeNames(loosened))] : []),
  ]
}

/**
 * Sends the deletion of things. First turns off the automations that would then run on fewer conditions; if the deletion fails,
 * turns them on again. Borrowed things are only given back, and stay in the scenes.
 */
export async function deleteWithScenes(
  things: readonly Thing[],
  request: () => Promise<Result>,
  pressedAt = Date.now(),
): Promise<Result> {
  const send = async () => {
    if (!isExpected(pressedAt, requestTimeout)) throw incompleteAnswer
    return request()
  }
  const deleted = things.filter(({ sharedBy }) => !sharedBy)
  if (!deleted.length) return send()
  // another phone may have added some; without any list the deletion fails
  if (SceneStore.isFinishRequest) await attempt('scenes before a deletion', requestAllSceneList, writeTimeout)
  else await requestAllSceneList()
  const isLeaving = isAboutOne(deleted)
  const { emptied, loosened } = findHangingScenes(isLeaving)
  const running = loosened.filter(({ validity }) => validity)
  let isDone = false
  try {
    const areOff = await SceneStore.changeAll(running, (fresh) => (fresh.validity = false))
    if (!areOff) throw incompleteAnswer
    const reply = await send()
    isDone = reply.error === 0
    return reply
  } finally {
    if (isDone) removeSteps(emptied)
    else await turnOnAgain(running, isLeaving)
  }
}

/** Turns these automations on, unless the thing was deleted all the same: then they lack the condition. */
async function turnOnAgain(scenes: readonly SceneEntity[], isLeaving: IsLeaving): Promise<void> {
  const off = scenes.filter(({ id }) => !SceneStore.getSceneWithID(id!)?.validity)
  const turnOn = (fresh: SceneEntity) => (fresh.validity ||= takeOut(fresh, isLeaving).isLoosened)
  if (await SceneStore.changeAll(off, turnOn)) return
  DialogUtil.createWarnDialog({ title: I18n.t('SCENES_STILL_OFF', writeNames(off)) })
}

/** Removes the actions that run these scenes, which were deleted, from other scenes: the cloud leaves them there. */
function removeSteps(deleted: readonly SceneEntity[]): void {
  const isStep = ({ actionTask }: SceneTask) => deleted.some(({ id }) => id === actionTask?.id)
  const users = deleted
    .flatMap((scene) => SceneStore.findUsersOf(scene))
    .filter(({ taskList }) => taskList.some(isStep))
  void SceneStore.removeTasks([...new Set(users)], isStep)
}
