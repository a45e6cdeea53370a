import { getSlot } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { exclude } from '../../../core/util/exclusion'
import { toList } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import { type LockGroup, toChannels } from '../../../things/kits/channelSwitch/records'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { turnOff, turnOver } from '../../../things/kits/turnOver/turnOver'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { getLockedChannels, type Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { agreeOnScenes } from '../../../things/scenes/agreeOnScenes'
import { powerOnListOf } from '../../../things/settings/powerOnList'
import { type SendOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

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

/**
 * Before channels exclude each other no more than one of them may be on; and neither the cloud by itself, nor the device when
 * its power returns, may turn them on together.
 */
async function lock(thing: Thing, channels: Outlets, send: (onSilence: () => void) => Promise<boolean>) {
  const groups = [[...channels]]
  const change = (params: Params): Params => {
    const known = toChannels(params['switches'])
    const switches = exclude(known, groups, 'switch')
    return switches === known ? params : { ...params, switches }
  }
  const losesTimers = hasTimers(thing, channels)
  if (losesTimers && !(await askForTimers())) return false
  const changeScenes = await agreeOnScenes(thing, change, 'LOCK_SCENES')
  if (!changeScenes) return false

  const isOn = (outlet: number) => toCurrent(thing).protocol.indexOnSwitches?.(outlet + 1)[outlet]
  const turnOthersOff = () => {
    const first = channels.find(isOn) ?? channels[0]
    return turnOff(
      thing,
      channels.filter((outlet) => outlet !== first),
    )
  }
  const end = async () => {
    if (!(await turnOthersOff()) || !(await changeScenes())) return false
    for (const follow of getSlot('otherLocks')) if (!(await follow(thing, change))) return false
    if (!(await powerOnListOf(thing).change((all) => exclude(all, groups, 'startup')))) return false
    return !losesTimers || thing.timerData.clearTimersByOutlets(channels)
  }
  const sendAlone = async (onSilence: () => void) =>
    (channels.filter(isOn).length < 2 || (await turnOthersOff())) && send(onSilence)
  const hasChanged = () =>
    isLocked(toCurrent(thing)) || channels.every((outlet) => getLockedChannels(toCurrent(thing)).includes(outlet))
  return turnOver(thing, { end, change, send: sendAlone, hasChanged })
}

/** Two phones may each have taken the same channel. */
const countTwice = (groups: Groups): number => {
  const outlets = groups.flatMap((group) => toList<number>(group?.outlets))
  return outlets.length - new Set(outlets).size
}
const groupsOf = (thing: Thing, options: SendOptions) =>
  paramsOf(thing, ['locks'], readGroups, (locks) => ({ locks }), {
    send: (now, params) => sendSetting(now, params, options),
    check: (next, fresh) => (countTwice(next) > countTwice(fresh) ? 'LOCK_TAKEN' : undefined),
  })

interface Options {
  /** These exclude each other from now on. */
  locks?: Outlets
  isQuiet?: boolean
}
export function changeGroups(
  thing: Thing,
  change: (groups: Groups) => Groups,
  { locks = [], isQuiet }: Options = {},
): Promise<boolean> {
  const send = (onSilence?: () => void) => groupsOf(thing, { isQuiet, onSilence }).change(change)
  return locks.length ? lock(thing, locks, send) : send()
}

/** Puts these channels where the group `own` was, with whatever else the device keeps of it, or into a new one. */
export const putGroup =
  (outlets: number[], own?: Outlets) =>
  (groups: Groups): Groups =>
    groups.some((group) => isSame(group, own))
      ? groups.map((group) => (isSame(group, own) ? { ...group, outlets } : group))
      : [...groups, { enabled: true, outlets }]

/** For devices with one lock. */
export function turnLock(thing: Thing, isOn: boolean): Promise<boolean> {
  const channels = Array.from({ length: DeviceHelper.getDeviceChannelNumber(thing) }, (_, outlet) => outlet)
  const send = (onSilence?: () => void) => sendSetting(toCurrent(thing), { lock: Number(isOn) }, { onSilence })
  return isOn ? lock(thing, channels, send) : send()
}
