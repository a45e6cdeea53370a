/*
 * Takes a snapshot of what could switch a device by itself, and later restores whatever has gone
 * from it. `keep` in turnOver.ts calls each `read` before the change and stores the results by
 * keeper name; `settle` hands them to `putBack` if the device still works as before, possibly
 * after a restart of the app. Each `putBack` looks at the present state first, so it can run again
 * after a partial success.
 */
import { runInAction, toJS } from 'mobx'
import { isSame } from '../../changes/mergeEdits'
import type { Thing } from '../../model/Thing'
import { toCurrent } from '../../model/useCurrentThing'
import { stateOf } from '../../protocol/stateOf'
import { type ChangeAction, changeTask } from '../../scenes/deviceActions'
import { requestAllSceneList } from '../../scenes/sceneService'
import { SceneStore } from '../../scenes/SceneStore'
import { SceneTask } from '../../scenes/SceneTask'
import type { ChannelEntry } from '../../settings/channelEntries'
import { powerOnListOf } from '../../settings/powerOnList'
import { sendSetting } from '../../settings/sendSetting'
import type { Params } from '../../templates/template'
import { readTimers } from '../../timers/readTimer'
import { timerPort } from '../../timers/TimerData'
import type { TimerRecord } from '../../timers/timerTypes'
import type { Channel, PowerOn } from '../channelSwitch/records'
import { HBKN_M8_PROTOCOL, WorkMode } from '../relay/HBKN_M8_PROTOCOL'
import { changeMembers, findGroups } from './leaveGroups'

/** Writes down what acts with a device by itself, in plain records, and puts back what is missing of it. */
export interface Keeper<T = any> {
  /**
   * The key of the kept data. It must be unique and stay the same while a turn is stored, as
   * `settle` skips keepers whose name isn't in the record.
   */
  name: string
  /** `change` is what becomes of the commands for it. */
  read(thing: Thing, change: ChangeAction): T | Promise<T>
  /** What somebody has changed since stays. False when something of it is still missing. */
  putBack(thing: Thing, kept: T): Promise<boolean>
}

interface KeptAction {
  scene: string
  place: number
  before: Params
  /** What the change leaves of it. */
  after?: Params
}
/**
 * An action equal to `before` means nothing is missing. Removed actions go in at their old places
 * in ascending order: with B and C taken from [A, B, C, D], [A, D] becomes [A, B, D], then [A, B,
 * C, D]. A changed action is replaced only where `after` still stands; if it was edited since,
 * `changed` is -1 and the list keeps its content.
 */
function putActionBack(tasks: readonly SceneTask[], { place, before, after }: KeptAction): readonly SceneTask[] {
  const task = SceneTask.createFromServerData(before)!
  const find = (action?: Params) => tasks.findIndex((one) => isSame(one.getServerData(), action))
  if (find(before) >= 0) return tasks
  if (!after) return [...tasks.slice(0, place), task, ...tasks.slice(place)]
  const changed = find(after)
  return tasks.map((one, at) => (at === changed ? task : one))
}
const scenes: Keeper<KeptAction[]> = {
  name: 'scenes',
  read: (thing, change) =>
    SceneStore.sceneList
      .filter((scene) => scene.isReadable && scene.isBelongToCurrenUser)
      .flatMap(({ id, taskList }) =>
        taskList.flatMap((task, place) => {
          // The same object back means the action isn't affected, so it isn't kept. An empty
          // answer leaves `after` out, which marks the action as removed.
          const [next] = changeTask(task, thing, change)
          const after = next && { after: next.getServerData() }
          return next === task ? [] : [{ scene: id!, place, before: task.getServerData(), ...after }]
        }),
      ),
  async putBack(_, kept) {
    if (!kept.length) return true
    // Scenes are requested again before the match; one that is no longer in the list matches
    // nothing and is passed over.
    await requestAllSceneList()
    const touched = SceneStore.sceneList.filter(({ id }) => kept.some(({ scene }) => scene === id))
    return SceneStore.changeAll(touched, (fresh) => {
      const own = kept.filter(({ scene }) => scene === fresh.id)
      runInAction(() => (fresh.taskList = [...own.reduce(putActionBack, fresh.taskList as readonly SceneTask[])]))
    })
  },
}

const groups: Keeper<string[]> = {
  name: 'groups',
  read: (thing) => findGroups(thing).map(({ groupId }) => groupId),
  async putBack({ deviceid }, kept) {
    for (const id of kept) {
      // Ids that already include the device come back as the same array, so a later attempt can
      // begin with the first group again.
      const { error } = await changeMembers(id, (ids) => (ids.includes(deviceid) ? ids : [...ids, deviceid]))
      if (error) return false
    }
    return true
  },
}

type Timers = Record<'enabled' | 'disabled', TimerRecord[]>
const timers: Keeper<Timers> = {
  name: 'timers',
  read: ({ timerData: { enableTimerList, disableTimerList } }) => ({
    enabled: enableTimerList.map((timer) => timer.toJson()),
    disabled: disableTimerList.map((timer) => timer.toJson()),
  }),
  async putBack(thing, kept) {
    if (!kept.enabled.length && !kept.disabled.length) return true
    return timerPort.rewrite(thing, (now) => {
      // Ids of both lists count: a kept enabled timer that is among the disabled ones now isn't
      // lost, and isn't added a second time.
      const ids = [...now.enabled, ...now.disabled].map(({ mId }) => mId)
      const findLost = (records: TimerRecord[]) =>
        readTimers(thing, records).timers.filter(({ mId }) => !ids.includes(mId))
      return {
        enabled: [...now.enabled, ...findLost(kept.enabled)],
        disabled: [...now.disabled, ...findLost(kept.disabled)],
      }
    })
  },
}

/** The changes only ever turn something off. */
const powerOn: Keeper<readonly ChannelEntry<PowerOn>[]> = {
  name: 'powerOn',
  read: (thing) => powerOnListOf(thing).known(),
  putBack: (thing, kept) =>
    powerOnListOf(thing).change((all) =>
      all.map((one) => (one.startup === 'off' ? (kept.find(({ outlet }) => outlet === one.outlet) ?? one) : one)),
    ),
}

export function switchChannels(thing: Thing, switches: readonly Channel[]): Promise<boolean> {
  const current = toCurrent(thing)
  const { protocol } = current
  const options = { isQuiet: true, onSuccess: () => undefined }
  // a meter lets its channels be switched only by whoever speaks of its work
  if (protocol.work === 'meter') return sendSetting(current, { switches, workMode: WorkMode.asMeter }, options)
  return sendSetting(current, { switches }, { ...options, lan: protocol.getToggleApi?.() })
}
/** What hangs on a meter has power all the time, and no button to get it back. */
const power: Keeper<Channel[]> = {
  name: 'power',
  read: findOn,
  async putBack(thing, kept) {
    const lost = kept.filter(({ outlet }) => !findOn(thing).some((one) => one.outlet === outlet))
    return !lost.length || switchChannels(thing, lost)
  },
}
/**
 * Empty for anything but a meter, so the power keeper has nothing to put back on other devices.
 */
function findOn(thing: Thing): Channel[] {
  const meter = thing.protocol.work === 'meter' ? stateOf(thing, HBKN_M8_PROTOCOL) : undefined
  return toJS(meter?.switches ?? []).filter((one) => one.switch === 'on')
}

/**
 * `settle` awaits these in order, so power is tried before the rest. A false from one doesn't keep
 * the later ones from running.
 */
export const keepers: readonly Keeper[] = [power, scenes, groups, timers, powerOn]
