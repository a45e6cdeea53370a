import { isRecord, toList } from '../../core/util/outside'
import type { SceneEntity } from '../scenes/SceneEntity'
import type { Params } from '../templates/template'
import { completeRemotes } from './completeRemotes'
import type { RfRemote } from './DeviceTags'
import type { Thing } from './Thing'

/** Copies a scene or its condition, without importing their classes: the app would load them at its start. */
const copy = <T extends object>(entry: T): T => new (entry.constructor as new (from: T) => T)(entry)

/** The `remote_type` of alarm remotes. */
const alarm = '6'
const maxRemotes = 16

/** Reads the channel 4 from "rfTrig4" in a hub's report or a scene's condition; undefined if there is none. */
export function findPressed(text: string): number | undefined {
  const [, channel] = /rfTrig(\d+)/.exec(text) ?? []
  return channel === undefined ? undefined : Number(channel)
}

interface TimerLike {
  toJson(): Params
}
type Hub = Pick<Thing, 'deviceid' | 'groupId'>
/** A device in a scene's trigger or action. */
interface SceneDeviceLike {
  isAbout(thing: Hub): boolean
  getServerData(): Params
}

/** A button's channel, which is the only key of its record: 4 for `{ 4: 'Open' }`. */
export const getChannel = (button: Record<string, string>): number => Number.parseInt(Object.keys(button)[0] ?? '', 10)
/** The channels of a remote's buttons; unreadable buttons are left out. */
export const getChannels = ({ buttonName }: Pick<RfRemote, 'buttonName'>): number[] =>
  toList(buttonName)
    .filter(isRecord)
    .map(getChannel as (button: Params) => number)

/**
 * Reads the channels of this hub that a scene's action presses, or that start the scene when they are pressed; none if the
 * entry is about another hub. Uses the stored data, as the record of a deleted remote is gone.
 */
function readChannels(device: SceneDeviceLike | null | undefined, hub: Hub): number[] {
  if (!device?.isAbout(hub)) return []
  const { params, expression } = device.getServerData()
  const started = [...String(expression ?? '').matchAll(/rfTrig(\d+)/g)].map(([, channel]) => Number(channel))
  return params?.rfChl === undefined ? started : [...started, Number(params.rfChl)]
}

/**
 * Functions for the remotes of a radio hub. The hub stores each learned button under a number, its channel (`rfChl`). The hub's
 * tag `zyx_info` groups the buttons into remotes: `{ name: 'Gate', buttonName: [{ 4: 'Open' }, { 5: 'Close' }] }`.
 */
export const RfBridgeRemoteUtil = {
  /** All remotes of the hub. */
  getHubsRemoteInfo: ({ tags }: Thing): RfRemote[] => tags.zyx_info,
  /** How many remotes a hub can have. */
  getRfBridgeMaxRemoteCount: (_hub: Thing): number => maxRemotes,
  /** The remote with the button of this channel. */
  getRemoteByRfchl: (rfChl: number, { tags }: Thing): RfRemote | undefined =>
    tags.zyx_info.find((remote) => getChannels(remote).includes(rfChl)),
  /** The button of this channel, such as `{ 4: 'Open' }`. */
  getItemOfButtonNameByRfchl: (rfChl: number, { tags }: Thing): Record<string, string> | undefined =>
    tags.zyx_info.flatMap(({ buttonName }) => buttonName).find((button) => getChannel(button) === rfChl),
  /** The remote's channels for a request to the cloud: "4,5". */
  getRfChlsStringFromZyxInfo: (remote: Pick<RfRemote, 'buttonName'>): string => getChannels(remote).join(','),
  /** Whether the hub has learned the button. `learned` is the hub's param `rfList`. */
  isRfBridgeRemoteButtonStudy: (button: Record<string, string>, learned: readonly { rfChl: number }[]): boolean =>
    learned.some(({ rfChl }) => rfChl === getChannel(button)),
  /** Whether presses of the remote are in the history of operations. Alarm remotes have a history of their own. */
  getIsOperationRecordByRemoteType: (_hub: Thing, remoteType: string): boolean => remoteType !== alarm,
  /** Adds the doorbells that a gateway has learned by itself, see `completeRemotes`. */
  complementTags: completeRemotes,

  /** The channels that a timer presses; a cycle may press two. */
  getChannelsOfTimer(timer: TimerLike): number[] {
    const { do: action, startDo, endDo } = timer.toJson()
    return [action, startDo, endDo].flatMap((one) => (one?.rfChl === undefined ? [] : Number(one.rfChl)))
  },
  /** Whether a timer presses one of the remote's buttons. */
  isTimerOf: (remote: RfRemote, timer: TimerLike): boolean =>
    RfBridgeRemoteUtil.getChannelsOfTimer(timer).some((channel) => getChannels(remote).includes(channel)),

  /** Returns a function that tells whether a scene's condition or action is about a button of the remote. */
  isAboutRemote:
    (remote: RfRemote, hub: Hub) =>
    (device: SceneDeviceLike): boolean =>
      readChannels(device, hub).some((channel) => getChannels(remote).includes(channel)),
  /** The hub's channels that these scenes press or start with, also those that no remote has. */
  getChannelsInScenes: (scenes: readonly SceneEntity[], hub: Hub): number[] =>
    scenes.flatMap(({ condition, taskList }) => [
      ...(condition?.triggers ?? []).flatMap(({ deviceInfo }) => readChannels(deviceInfo, hub)),
      ...taskList.flatMap(({ deviceTask }) => readChannels(deviceTask, hub)),
    ]),
  /**
   * Removes the remote's buttons from the triggers of the scenes; returns the scenes that have no trigger left. Scenes that need
   * all their triggers keep them and can't start any more: without the button they would start by themselves.
   */
  filterConditionScene(remote: RfRemote, scenes: readonly SceneEntity[], hub: Hub): SceneEntity[] {
    const channels = getChannels(remote)
    return scenes.filter((scene) => {
      const { condition } = scene
      if (!condition || condition.type === 'click') return false
      const isOfRemote = (channel: number) => channels.includes(channel)
      const kept = condition.triggers.filter(({ deviceInfo }) => !readChannels(deviceInfo, hub).some(isOfRemote))
      if (kept.length === condition.triggers.length) return false
      if (kept.length && condition.type !== 'and') scene.condition = Object.assign(copy(condition), { triggers: kept })
      return !kept.length
    })
  },
  /** Copies of the scenes that pressed the remote's buttons, without these actions. No page uses it. */
  filterTaskScene(remote: RfRemote, scenes: readonly SceneEntity[], hub: Hub): SceneEntity[] {
    const channels = getChannels(remote)
    return scenes.flatMap((scene) => {
      const kept = scene.taskList.filter(
        ({ deviceTask }) => !readChannels(deviceTask, hub).some((channel) => channels.includes(channel)),
      )
      return kept.length === scene.taskList.length ? [] : Object.assign(copy(scene), { taskList: kept })
    })
  },
}
