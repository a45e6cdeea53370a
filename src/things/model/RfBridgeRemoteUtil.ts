import { SceneCondition } from '../scenes/SceneCondition'
import { SceneEntity } from '../scenes/SceneEntity'
import type { Params } from '../templates/template'
import { completeRemotes } from './completeRemotes'
import type { RfRemote } from './DeviceTags'
import type { Thing } from './Thing'

const alarm = '6'
const mostRemotes = 16

interface TimerLike {
  toJson(): Params
}
type Hub = Pick<Thing, 'deviceid' | 'groupId'>
/** A device that a scene names, with what it shall do or report. */
interface SceneDeviceLike {
  names(thing: Hub): boolean
  operations: readonly { key: string; value?: unknown }[]
}

const getChannel = (button: Record<string, string>): number => Number.parseInt(Object.keys(button)[0] ?? '', 10)
const getChannels = ({ buttonName }: Pick<RfRemote, 'buttonName'>): number[] => buttonName.map(getChannel)

/** Channel numbers repeat from hub to hub: only entries of this one are meant. */
const readChannels = (device: SceneDeviceLike | null | undefined, key: string, hub: Hub): number[] =>
  device?.names(hub) ? device.operations.filter((one) => one.key === key).map(({ value }) => Number(value)) : []

function filterRecords(remote: RfRemote, records: readonly Params[], isGone: (index: number) => void): Params[] {
  const channels = getChannels(remote)
  return records.filter((record, index) => {
    const isOfRemote = channels.includes(Number(record['startDo']?.rfChl ?? record['do']?.rfChl))
    if (isOfRemote) isGone(index)
    return !isOfRemote
  })
}

/** What a radio hub's remotes need: their buttons are the hub's code slots, named by a channel number. */
export const RfBridgeRemoteUtil = {
  getHubsRemoteInfo: ({ tags }: Thing): RfRemote[] => tags.zyx_info,
  getRfBridgeMaxRemoteCount: (_hub: Thing): number => mostRemotes,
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

  /** The records of the timers that stay when the remote goes; the others are added to `removed`. */
  filterTimers: <T extends TimerLike>(remote: RfRemote, timers: readonly T[], removed: T[]): Params[] =>
    filterRecords(
      remote,
      timers.map((timer) => timer.toJson()),
      (index) => removed.push(timers[index]!),
    ),
  /** With those that the app can't read: the list is written whole. */
  getHubsEnableTimers: (remote: RfRemote, { timerData }: Thing, removed: TimerLike[]): Params[] => [
    ...RfBridgeRemoteUtil.filterTimers(remote, timerData.enableTimerList, removed),
    ...filterRecords(remote, timerData.unread.enabled, () => undefined),
  ],
  getHubsDisableTimers: (remote: RfRemote, { timerData }: Thing, removed: TimerLike[]): Params[] => [
    ...RfBridgeRemoteUtil.filterTimers(remote, timerData.disableTimerList, removed),
    ...filterRecords(remote, timerData.unread.disabled, () => undefined),
  ],

  /** Takes the remote's buttons out of what starts the scenes; answers those that can't start any more. */
  filterConditionScene(remote: RfRemote, scenes: readonly SceneEntity[], hub: Hub): SceneEntity[] {
    const channels = getChannels(remote)
    return scenes.filter((scene) => {
      const { condition } = scene
      if (!condition || condition.type === 'click') return false
      const isOfRemote = (channel: number) => channels.includes(channel)
      const kept = condition.triggers.filter(
        ({ deviceInfo }) => !readChannels(deviceInfo, 'rfTrig', hub).some(isOfRemote),
      )
      if (kept.length === condition.triggers.length) return false
      if (kept.length) scene.condition = Object.assign(new SceneCondition(condition), { triggers: kept })
      return !kept.length
    })
  },
  /** Copies of the scenes that pressed the remote's buttons, without these actions. */
  filterTaskScene(remote: RfRemote, scenes: readonly SceneEntity[], hub: Hub): SceneEntity[] {
    const channels = getChannels(remote)
    return scenes.flatMap((scene) => {
      const kept = scene.taskList.filter(
        ({ deviceTask }) => !channels.includes(readChannels(deviceTask, 'rfChl', hub).at(-1)!),
      )
      return kept.length === scene.taskList.length ? [] : Object.assign(new SceneEntity(scene), { taskList: kept })
    })
  },
}
