import type { SceneDeviceTask, SceneDeviceTriggerInfo } from './sceneDevices'
import type { SceneEntity } from './SceneEntity'

/** Whether a condition or an action of a scene is about something that goes: a device, a group, or a part of a device. */
export type IsLeaving = (device: SceneDeviceTask | SceneDeviceTriggerInfo) => boolean

/** Returns what is left of a scene without the conditions and actions that are about something that goes. */
export function takeOut({ condition, taskList }: SceneEntity, isLeaving: IsLeaving) {
  const all = condition?.triggers ?? []
  const triggers = all.filter(({ deviceInfo }) => !deviceInfo || !isLeaving(deviceInfo))
  const tasks = taskList.filter(({ deviceRecord }) => !deviceRecord || !isLeaving(deviceRecord))
  const losesTrigger = triggers.length < all.length
  const losesTask = tasks.length < taskList.length
  return {
    triggers,
    tasks,
    isTouched: losesTrigger || losesTask,
    /** Nothing starts the scene any more, or it does nothing but wait. */
    isEmptied: (losesTrigger && !triggers.length) || (losesTask && tasks.every(({ type }) => type === 'delay')),
    /** The scene needs all its conditions, and would run on fewer. */
    isLoosened: losesTrigger && condition?.type === 'and',
  }
}
