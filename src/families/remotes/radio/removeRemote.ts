import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { writeList } from '../../../core/util/words'
import { nativeSleep } from '../../../native/timers'
import { readParams } from '../../../things/changes/ofThing'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import { takeOut } from '../../../things/scenes/takeOut'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { changeTimers } from '../../../things/timers/timerSync'
import { toast } from '../../../ui/toasts/ToastUtil'
import { RF_HUBS_PROTOCOL } from './protocol'
import { getChannels, isRemote, remotesOf } from './records'

/** In ms. Time for the hub to report its new list of codes, before the list of remotes is changed. */
const reportTime = 1500

/**
 * Removes the remote's keys from a scene, and deletes the scene if nothing else starts it or if it does nothing else. An automation
 * that also needs other conditions is turned off.
 */
async function removeFromScene(thing: Thing, remote: RfRemote, scene: SceneEntity): Promise<void> {
  let isEmptied = false
  const { error } = await SceneStore.change(scene.id!, (fresh) => {
    const rest = takeOut(fresh, RfBridgeRemoteUtil.isAboutRemote(remote, thing))
    isEmptied = rest.isEmptied
    if (isEmptied) return
    fresh.taskList = rest.tasks
    if (rest.isLoosened) fresh.validity = false
    // takes the remote out of the conditions, unless all of them are needed
    RfBridgeRemoteUtil.filterConditionScene(remote, [fresh], thing)
  })
  if (error === sceneGone) return
  if (error) throw { error }
  if (!isEmptied) return
  await sceneHttp.deleteScene(scene)
  SceneStore.delete(scene)
}
/**
 * Removes the remote's keys from all scenes, and names those that need a key of it together with something else. If some scenes
 * can't be changed, it throws after the last one.
 */
async function removeFromScenes(thing: Thing, remote: RfRemote): Promise<void> {
  await requestAllSceneList()
  const channels = getChannels(remote)
  const usesRemote = (scene: SceneEntity) =>
    RfBridgeRemoteUtil.getChannelsInScenes([scene], thing).some((channel) => channels.includes(channel))
  const failures: unknown[] = []
  for (const scene of SceneStore.sceneList.filter(usesRemote))
    await removeFromScene(thing, remote, scene).catch((failure: unknown) => failures.push(failure))
  if (failures.length) throw failures[0]
  const left = SceneStore.sceneList.filter(usesRemote).map(({ name }) => name)
  if (left.length) toast('SCENES_LEFT', { scenes: writeList(left) })
}

/**
 * Deletes a remote with its codes, timers and scenes. The hub's codes and timers go first, as they would go on sending.
 * `hasLeftovers`: the remote is deleted, but some of its timers or scenes aren't.
 */
export async function removeRemote(
  thing: Thing,
  remote: RfRemote,
): Promise<{ isGone: boolean; hasLeftovers: boolean }> {
  const channels = getChannels(remote)
  const isKept = (timer: DeviceTimer) => !RfBridgeRemoteUtil.isTimerOf(remote, timer)
  const hub = toCurrent(thing)
  const protocol = stateOf(hub, RF_HUBS_PROTOCOL)
  const isRead = Boolean(await readParams(hub, ['rfList']))
  const isLearned = protocol?.rfList.some(({ rfChl }) => channels.includes(rfChl))
  if (protocol && (isLearned || !hub.timerData.enableTimerList.every(isKept))) {
    if (!isRead) return { isGone: false, hasLeftovers: false } // the hub gets the whole list of codes: an old one would lose some
    const forgotten = protocol.forget(channels)
    const withoutTimers = (now: { enabled: DeviceTimer[]; disabled: DeviceTimer[] }) => ({
      ...now,
      enabled: now.enabled.filter(isKept),
    })
    const { error } = await changeTimers(hub, withoutTimers, forgotten)
    if (error) return { isGone: false, hasLeftovers: false }
    hub.updateParams(forgotten)
  }
  await nativeSleep(reportTime)
  const isGone = await remotesOf(thing).change((remotes) => remotes.filter((entry) => !isRemote(remote)(entry)))
  if (!isGone) return { isGone, hasLeftovers: true }

  const rest = await Promise.allSettled([
    changeTimers(toCurrent(thing), (now) => {
      const disabled = now.disabled.filter(isKept)
      return disabled.length === now.disabled.length ? undefined : { ...now, disabled }
    }).then(({ error }) => {
      if (error) throw { error }
    }),
    removeFromScenes(thing, remote),
  ])
  const failures = rest.flatMap((one) => (one.status === 'rejected' ? [nameFailure(one.reason)] : []))
  if (failures.length) LogUtil.warn('removeRemote ', failures.join())
  return { isGone, hasLeftovers: failures.length > 0 }
}
