import { runInAction, toJS } from 'mobx'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../changes/mergeEdits'
import type { Thing } from '../../model/Thing'
import { stateOf } from '../../protocol/stateOf'
import { type ChangeAction, changeTask } from '../../scenes/deviceActions'
import { SceneStore } from '../../scenes/SceneStore'
import { SceneTask } from '../../scenes/SceneTask'
import { powerOnListOf } from '../../settings/powerOnList'
import type { Params } from '../../templates/template'
import type { DeviceTimer } from '../../timers/DeviceTimer'
import { timerPort } from '../../timers/TimerData'
import { nameTimer } from '../channelSwitch/nameTimer'
import type { Channel } from '../channelSwitch/records'
import { switchChannels } from '../channelSwitch/switchChannels'
import { HBKN_M8_PROTOCOL } from '../relay/HBKN_M8_PROTOCOL'
import { changeMembers, findGroups, leftGroups } from './leaveGroups'

/** Something that is removed before a device changes its work, such as from switching lamps to driving a motor. */
export interface Backup {
  /** The names of the removed things, as the user knows them. */
  names: readonly string[]
  /** Puts it back, but keeps what other phones have changed since. False when something is still missing. */
  restore(): Promise<boolean>
}
/** Saves what a change of work removes from a device. `change` is what happens to the device's actions in scenes. */
export type BackUp = (thing: Thing, change: ChangeAction) => readonly Backup[] | Promise<readonly Backup[]>

/** A scene's action before and after the change, and its place in the scene. */
interface ChangedAction {
  place: number
  before: Params
  /** Absent if the action was removed. */
  after: Params | undefined
}
/** Puts one action back into a scene's list, if it is missing there. */
function restoreAction(tasks: readonly SceneTask[], { place, before, after }: ChangedAction): readonly SceneTask[] {
  const task = SceneTask.createFromServerData(before)!
  const find = (action?: Params) => tasks.findIndex((one) => isSame(one.getServerData(), action))
  if (find(before) >= 0) return tasks
  if (!after) return [...tasks.slice(0, place), task, ...tasks.slice(place)]
  const changed = find(after)
  return tasks.map((one, at) => (at === changed ? task : one))
}
/** Saves the device's actions in scenes that are changed or removed. */
const backUpScenes: BackUp = (thing, change) =>
  SceneStore.sceneList
    .filter((scene) => scene.isReadable && scene.isBelongToCurrenUser)
    .flatMap((scene) => {
      const changed = scene.taskList.flatMap((task, place): ChangedAction[] => {
        const [next] = changeTask(task, thing, change)
        return next === task ? [] : [{ place, before: task.getServerData(), after: next?.getServerData() }]
      })
      const restoreAll = (tasks: readonly SceneTask[]) => changed.reduce(restoreAction, tasks)
      async function restore() {
        const known = SceneStore.getSceneWithID(scene.id!)?.taskList ?? []
        if (restoreAll(known) === known) return true
        return SceneStore.changeAll([scene], (fresh) =>
          runInAction(() => (fresh.taskList = [...restoreAll(fresh.taskList)])),
        )
      }
      return changed.length ? [{ names: [scene.name], restore }] : []
    })

/** Saves the groups that the device leaves. */
export const backUpGroups: BackUp = (thing) => {
  const { deviceid } = thing
  const left: string[] = []
  leftGroups.set(deviceid, left)
  return findGroups(thing).map(({ groupId, name }) => ({
    names: [name],
    async restore() {
      if (!left.includes(groupId)) return true
      const { error } = await changeMembers(groupId, (ids) => (ids.includes(deviceid) ? ids : [...ids, deviceid]))
      return !error
    },
  }))
}

/** Saves all timers of the device. */
const backUpTimers: BackUp = (thing) => {
  const { enableTimerList: enabled, disableTimerList: disabled } = thing.timerData
  const all = [...enabled, ...disabled]
  const without = (timers: readonly DeviceTimer[], known: readonly DeviceTimer[]) =>
    timers.filter(({ mId }) => !known.some((one) => one.mId === mId))
  async function restore() {
    const { enableTimerList, disableTimerList } = thing.timerData
    if (!without(all, [...enableTimerList, ...disableTimerList]).length) return true
    return timerPort.rewrite(thing, (now) => {
      const known = [...now.enabled, ...now.disabled]
      return {
        enabled: [...now.enabled, ...without(enabled, known)],
        disabled: [...now.disabled, ...without(disabled, known)],
      }
    })
  }
  return all.length ? [{ names: all.map(nameTimer), restore }] : []
}

/** Saves which state each channel takes when the power returns. The app may set these to "off" before the work changes. */
const backUpPowerOnStates: BackUp = (thing) => {
  const before = powerOnListOf(thing).getKnown()
  const restore = () =>
    powerOnListOf(thing).change((all) =>
      all.map((one) => (one.startup === 'off' ? (before.find(({ outlet }) => outlet === one.outlet) ?? one) : one)),
    )
  return before.some(({ startup }) => startup !== 'off') ? [{ names: [I18n.t('ENERGIZING_STATE')], restore }] : []
}

/** Saves which channels of a meter have power. The user couldn't turn them on again, as the app has no switch for them. */
const backUpPower: BackUp = (thing) => {
  const on = findPowered(thing)
  async function restore() {
    const lost = on.filter(({ outlet }) => !findPowered(thing).some((one) => one.outlet === outlet))
    return !lost.length || switchChannels(thing, lost)
  }
  return on.length ? [{ names: [I18n.t('WORK_POWER')], restore }] : []
}
/** The channels of a meter that have power. */
function findPowered(thing: Thing): Channel[] {
  const meter = thing.protocol.work === 'meter' ? stateOf(thing, HBKN_M8_PROTOCOL) : undefined
  return toJS(meter?.switches ?? []).filter((one) => one.switch === 'on')
}

/** All backups that this folder makes before a change of work. Other modules add theirs to the slot `backUps`. */
export const backUps: readonly BackUp[] = [backUpPower, backUpScenes, backUpGroups, backUpTimers, backUpPowerOnStates]
