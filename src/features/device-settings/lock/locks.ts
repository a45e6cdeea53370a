import { getSlot } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import { exclude } from '../../../core/util/exclusion'
import { type LockGroup, toChannels } from '../../../things/kits/channelSwitch/records'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { agreeOnScenes } from '../../../things/scenes/agreeOnScenes'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { powerOnListOf } from '../powerOn/powerOn'

type Groups = readonly LockGroup[]
type Outlets = readonly number[]

const readGroups = ({ protocol }: Thing): Groups => toList(protocol.lockObject?.locks)
/** Other clients may have stored some that name no channels: these stay, but nobody sees them. */
export const getGroups = (thing: Thing): Groups => readGroups(thing).filter((group) => Array.isArray(group?.outlets))
export const isLocked = ({ protocol }: Thing): boolean => protocol.lockObject?.lock === 1

/** Others have one lock for all their channels, on or off. */
export function knowsGroups(thing: Thing): boolean {
  if (Array.isArray(thing.protocol.lockObject?.locks)) return true
  const hasOneLock = 'lock' in thing.params || Boolean(stateOf(thing, HBKN_M8_PROTOCOL))
  return !hasOneLock && DeviceHelper.getDeviceChannelNumber(thing) > 1
}

/** A channel is in one group at most, so its channels tell a group from the others. */
export const isSame = (group: LockGroup, outlets: Outlets | undefined): boolean =>
  outlets !== undefined && String(group?.outlets) === String(outlets)
export const leastChannels = 2

/** Channels that no group has, but for the one that is being edited. */
export function getFreeChannels(thing: Thing, own?: Outlets): number[] {
  const taken = getGroups(thing).flatMap((group) => (isSame(group, own) ? [] : group.outlets))
  const channels = Array.from({ length: DeviceHelper.getDeviceChannelNumber(thing) }, (_, outlet) => outlet)
  return channels.filter((outlet) => !taken.includes(outlet))
}

export const getGroupName = (thing: Thing, { outlets }: LockGroup): string =>
  outlets.map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet)).join(' · ')

/** Timers would go on switching channels against the lock, on pages that no longer show them. */
function hasTimers({ timerData }: Thing, outlets: Outlets): boolean {
  const timers = [...timerData.enableTimerList, ...timerData.disableTimerList]
  return timers.some((timer) => timer.getOutletIndexs().some((outlet) => outlets.includes(outlet)))
}
const askForTimers = () =>
  DialogUtil.askWarnDialog({
    title: I18n.t('LOCK_TIMERS_TITLE'),
    desc: I18n.t('LOCK_TIMERS_DESC'),
    confirmText: I18n.t('LOCK_TURN_ON'),
    cancelText: I18n.t('CANCEL'),
  })

/** What the cloud does by itself, and the device when its power returns, must not turn them on together either. */
async function excludeElsewhere(thing: Thing, channels: Outlets): Promise<boolean> {
  const groups = [[...channels]]
  const inScene = (params: Params): Params => {
    const known = toChannels(params['switches'])
    const switches = exclude(known, groups, 'switch')
    return switches === known ? params : { ...params, switches }
  }
  const changeScenes = await agreeOnScenes(thing, inScene, 'LOCK_SCENES')
  if (!(await changeScenes?.())) return false
  for (const follow of getSlot('otherLocks')) if (!(await follow(thing, inScene))) return false
  return powerOnListOf(thing).change((all) => exclude(all, groups, 'startup'))
}

/** Two phones may each have taken the same channel. */
const countTwice = (groups: Groups): number => {
  const outlets = groups.flatMap((group) => toList<number>(group?.outlets))
  return outlets.length - new Set(outlets).size
}
const groupsOf = (thing: Thing, isQuiet?: boolean) =>
  paramsOf(thing, ['locks'], readGroups, (locks) => ({ locks }), {
    send: (now, params) => sendSetting(now, params, { isQuiet }),
    check: (next, fresh) => (countTwice(next) > countTwice(fresh) ? 'LOCK_TAKEN' : undefined),
  })

interface Options {
  /** These exclude each other from now on. */
  locks?: Outlets
  isQuiet?: boolean
}
export async function changeGroups(
  thing: Thing,
  change: (groups: Groups) => Groups,
  { locks = [], isQuiet }: Options = {},
): Promise<boolean> {
  const losesTimers = hasTimers(thing, locks)
  if (losesTimers && !(await askForTimers())) return false
  if (locks.length && !(await excludeElsewhere(thing, locks))) return false
  if (losesTimers && !(await thing.timerData.clearTimersByOutlets(locks))) return false
  return groupsOf(thing, isQuiet).change(change)
}

/** Puts these channels where the group `own` was, with whatever else the device keeps of it, or into a new one. */
export const putGroup =
  (outlets: number[], own?: Outlets) =>
  (groups: Groups): Groups =>
    groups.some((group) => isSame(group, own))
      ? groups.map((group) => (isSame(group, own) ? { ...group, outlets } : group))
      : [...groups, { enabled: true, outlets }]

/** For devices with one lock. */
export async function turnLock(thing: Thing, isOn: boolean): Promise<boolean> {
  const channels = Array.from({ length: DeviceHelper.getDeviceChannelNumber(thing) }, (_, outlet) => outlet)
  const losesTimers = isOn && hasTimers(thing, channels)
  if (losesTimers && !(await askForTimers())) return false
  if (isOn && !(await excludeElsewhere(thing, channels))) return false
  if (losesTimers && !(await thing.timerData.clearTimers())) return false
  return sendSetting(findCurrent(thing) ?? thing, { lock: Number(isOn) })
}
