import { isRecord, toList } from '../../core/util/outside'
import type { SceneEntity } from '../scenes/SceneEntity'
import type { Params } from '../templates/template'
import { completeRemotes } from './completeRemotes'
import type { RfRemote } from './DeviceTags'
import type { Thing } from './Thing'

/** Copies a scene or its condition, without importing their classes: the app would load them at its start. */
const copy = <T extends object>(entry: T): T => new (entry.constructor as new (from: T) => T)(entry)

const alarm = '6'
const maxRemotes = 16

/** The channel that a report or a condition names as pressed. */
export function findPressed(text: string): number | undefined {
  const [, channel] = /rfTrig(\d+)/.exec(text) ?? []
  return channel === undefined ? undefined : Number(channel)
}

interface TimerLike {
  toJson(): Params
}
type Hub = Pick<Thing, 'deviceid' | 'groupId'>
/** A device that a scene names, with what it shall do or report. */
interface SceneDeviceLike {
  names(thing: Hub): boolean
  getServerData(): Params
}

/** A button's channel number, which is its only key. */
export const getChannel = (button: Record<string, string>): number => Number.parseInt(Object.keys(button)[0] ?? '', 10)
/** The channel numbers of a remote's buttons; unreadable buttons are left out. */
export const getChannels = ({ buttonName }: Pick<RfRemote, 'buttonName'>): number[] =>
  toList(buttonName)
    .filter(isRecord)
    .map(getChannel as (button: Params) => number)

/**
 * The channels that a scene's action presses, or by which the scene starts. Other hubs have the same channel numbers, so
 * entries of other hubs are ignored. Reads the stored data, as the record of a deleted remote is gone.
 */
function readChannels(device: SceneDeviceLike | null | undefined, hub: Hub): number[] {
  if (!device?.names(hub)) return []
  const { params, expression } = device.getServerData()
  const started = [...String(expression ?? '').matchAll(/rfTrig(\d+)/g)].map(([, channel]) => Number(channel))
  return params?.rfChl === undefined ? started : [...started, Number(params.rfChl)]
}

/** What a radio hub's remotes need: their buttons are the hub's code slots, named by a channel number. */
export const RfBridgeRemoteUtil = {
  getHubsRemoteInfo: ({ tags }: Thing): RfRemote[] => tags.zyx_info,
  getRfBridgeMaxRemoteCount: (_hub: Thing): number => maxRemotes,
  getRemoteByRfchl: (rfChl: number, { tags }: Thing): RfRemote | undefined =>
    tags.zyx_info.find((remote) => getChannels(remote).includes(rfChl)),
  getItemOfButtonNameByRfchl: (rfChl: number, { tags }: Thing): Record<string, string> | undefined =>
    tags.zyx_info.flatMap(({ buttonName }) => buttonName).find((button) => getChannel(button) === rfChl),
  getRfChlsStringFromZyxInfo: (remote: Pick<RfRemote, 'buttonName'>): string => getChannels(remote).join(','),
  isRfBridgeRemoteButtonStudy: (button: Record<string, string>, learned: readonly { rfChl: number }[]): boolean =>
    learned.some(({ rfChl }) => rfChl === getChannel(button)),
  /** Alarms have a history of their own; presses of other remotes are ordinary operations. */
  getIsOperationRecordByRemoteType: (_hub: Thing, remoteType: string): boolean => remoteType !== alarm,
  complementTags: completeRemotes,

  /** The channels that a timer presses; a cycle may have two. */
  getChannelsOfTimer(timer: TimerLike): number[] {
    const { do: action, startDo, endDo } = timer.toJson()
    return [action, startDo, endDo].flatMap((one) => (one?.rfChl === undefined ? [] : Number(one.rfChl)))
  },
  /** Whether a timer presses one of the remote's buttons. */
  isTimerOf: (remote: RfRemote, timer: TimerLike): boolean =>
    RfBridgeRemoteUtil.getChannelsOfTimer(timer).some((channel) => getChannels(remote).includes(channel)),

  /** The channels of the hub that scenes speak of, whether a remote holds them or not. */
  getChannelsInScenes: (scenes: readonly SceneEntity[], hub: Hub): number[] =>
    scenes.flatMap(({ condition, taskList }) => [
      ...(condition?.triggers ?? []).flatMap(({ deviceInfo }) => readChannels(deviceInfo, hub)),
      ...taskList.flatMap(({ deviceTask }) => readChannels(deviceTask, hub)),
    ]),
  /** Removes the remote's buttons from the triggers of the scenes; returns the scenes that have no trigger left. */
  filterConditionScene(remote: RfRemote, scenes: readonly SceneEntity[], hub: Hub): SceneEntity[] {
    const channels = getChannels(remote)
    return scenes.filter((scene) => {
      const { condition } = scene
      if (!condition || condition.type === 'click') return false
      const isOfRemote = (channel: number) => channels.includes(channel)
      const kept = condition.triggers.filter(({ deviceInfo }) => !readChannels(deviceInfo, hub).some(isOfRemote))
      if (kept.length === condition.triggers.length) return false
      if (kept.length) scene.condition = Object.assign(copy(condition), { triggers: kept })
      return !kept.length
    })
  },
  /** Copies of the scenes that pressed the remote's buttons, without these actions. */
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
