import { toJS } from 'mobx'
import { getSlot } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { exclude } from '../../../core/util/exclusion'
import { toList } from '../../../core/util/outside'
import { writeList } from '../../../core/util/words'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf, readParams } from '../../../things/changes/ofThing'
import { type LockGroup, toChannels } from '../../../things/kits/channelSwitch/records'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { turnOff } from '../../../things/kits/channelSwitch/switchChannels'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { getLockedChannels, type Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { agreeOnScenes } from '../../../things/scenes/agreeOnScenes'
import type { ChangeAction } from '../../../things/scenes/deviceActions'
import { powerOnListOf } from '../../../things/settings/powerOnList'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { askToTryAgain } from '../../../ui/dialogs/askToTryAgain'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

declare module '../../../core/module' {
  interface Slots {
    /** Other automatic switching that must be changed when channels are locked against each other. */
    otherLocks: { name: TextKey; change(thing: Thing, change: ChangeAction): Promise<boolean> }
  }
}

type Groups = readonly LockGroup[]
/** The indexes of some of a device's channels. */
type Outlets = readonly number[]

const readGroups = ({ protocol }: Thing): Groups => toList(protocol.lockObject?.locks)
/** The groups of channels that exclude each other. Hides groups without channels, which other clients may have stored. */
export const getGroups = (thing: Thing): Groups => readGroups(thing).filter((group) => Array.isArray(group?.outlets))
/** Whether the lock for all channels is on: only one of them can be on then. */
export const isLocked = ({ protocol }: Thing): boolean => protocol.lockObject?.lock === 1

/** Whether a device has groups of locked channels; others have one lock for all channels. */
export function hasLockGroups(thing: Thing): boolean {
  if (Array.isArray(thing.protocol.lockObject?.locks)) return true
  const hasOneLock = 'lock' in thing.params || Boolean(stateOf(thing, HBKN_M8_PROTOCOL))
  return !hasOneLock && DeviceHelper.getDeviceChannelNumber(thing) > 1
}

/** Whether a group has exactly these channels. They identify it, as a channel is in one group at most. */
export const hasOutlets = (group: LockGroup, outlets: Outlets | undefined): boolean =>
  outlets !== undefined && String(group?.outlets) === String(outlets)
/** A group has at least two channels. */
export const minChannels = 2

/** Channels that are free for the group `own`, or for a new one: they aren't in another group. */
export function getFreeChannels(thing: Thing, own?: Outlets): number[] {
  const taken = getGroups(thing).flatMap((group) => (hasOutlets(group, own) ? [] : group.outlets))
  return DeviceHelper.getOutlets(thing).filter((outlet) => !taken.includes(outlet))
}

/** The names of the group's channels. */
export const getGroupName = (thing: Thing, { outlets }: LockGroup): string =>
  outlets.map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet)).join(' · ')

const findTimers = ({ timerData }: Thing, outlets: Outlets): DeviceTimer[] =>
  [...timerData.enableTimerList, ...timerData.disableTimerList].filter((timer) =>
    timer.getOutletIndexs().some((outlet) => outlets.includes(outlet)),
  )
const getLockedOutlets = (thing: Thing): Outlets =>
  isLocked(thing) ? DeviceHelper.getOutlets(thing) : getLockedChannels(thing)
/** Timers of locked channels. They could turn on a second one. */
export const findLeftTimers = (thing: Thing): DeviceTimer[] => findTimers(thing, getLockedOutlets(thing))
export const deleteLeftTimers = (thing: Thing): Promise<boolean> =>
  thing.timerData.clearTimersByOutlets(getLockedOutlets(thing))
/** Asks whether to turn on the lock, which deletes the timers of its channels. */
const askToDeleteTimers = () =>
  DialogUtil.askWarnDialog({
    title: I18n.t('LOCK_TIMERS_TITLE'),
    desc: I18n.t('LOCK_TIMERS_DESC'),
    confirmText: I18n.t('LOCK_TURN_ON'),
    cancelText: I18n.t('CANCEL'),
  })

/** Something that is changed after the lock was sent, such as scenes. */
interface Step {
  name: TextKey
  /** Returns false if the step fails, after a message. */
  run(): Promise<boolean>
}
/** Runs the steps in order. When one fails, a dialog names the steps that are left, and the user can try again. */
async function runAll(steps: readonly Step[]): Promise<void> {
  const { userId } = currentUserStore
  const left = [...steps]
  while (left.length) {
    if (await left[0]!.run()) left.shift()
    else if (userId !== currentUserStore.userId) return
    else {
      const things = writeList(left.map(({ name }) => I18n.t(name)))
      const failure = { title: I18n.t('LOCK_LEFT_TITLE'), desc: I18n.t('LOCK_LEFT', { things }) }
      if (!(await askToTryAgain(failure))) return
    }
  }
}

/**
 * Lets at most one of these channels be on. The lock is sent first, so that nothing is lost if the device refuses; then
 * scenes, timers and other settings that could turn on several of them are changed.
 */
async function lock(thing: Thing, channels: Outlets, send: () => Promise<boolean>): Promise<boolean> {
  const groups = [[...channels]]
  const change = (params: Params): Params => {
    const known = toChannels(params['switches'])
    const switches = exclude(known, groups, 'switch')
    return switches === known ? params : { ...params, switches }
  }
  const hasTimers = findTimers(thing, channels).length > 0
  if (hasTimers && !(await askToDeleteTimers())) return false
  const changeScenes = await agreeOnScenes(thing, change, 'LOCK_SCENES')
  if (!changeScenes) return false

  const isOn = (outlet: number) => toCurrent(thing).protocol.indexOnSwitches?.(outlet + 1)[outlet]
  const first = channels.find(isOn) ?? channels[0]
  const others = channels.filter((outlet) => outlet !== first)
  if (!(await turnOff(thing, others)) || !(await sendLock(thing, channels, send))) return false

  await runAll([
    { name: 'TAB_SCENE', run: changeScenes },
    ...getSlot('otherLocks').map(({ name, change: changeOther }) => ({ name, run: () => changeOther(thing, change) })),
    { name: 'ENERGIZING_STATE', run: () => powerOnListOf(thing).change((all) => exclude(all, groups, 'startup')) },
    ...(hasTimers ? [{ name: 'LOCK_TIMERS', run: () => thing.timerData.clearTimersByOutlets(channels) } as const] : []),
  ])
  return true
}
/** Sends a lock. Without an answer, reads from the device whether it has accepted the lock all the same. */
async function sendLock(thing: Thing, channels: Outlets, send: () => Promise<boolean>): Promise<boolean> {
  const read = () => toJS(toCurrent(thing).protocol.lockObject)
  const before = read()
  if (await send()) return true
  await readParams(thing, ['lock', 'locks'])
  const current = toCurrent(thing)
  const isTaken = isLocked(current) || channels.every((outlet) => getLockedChannels(current).includes(outlet))
  return isTaken && !isSame(read(), before)
}

/** Counts channels that are in several groups, as two phones may have taken the same one. */
const countDuplicates = (groups: Groups): number => {
  const outlets = groups.flatMap((group) => toList<number>(group?.outlets))
  return outlets.length - new Set(outlets).size
}
/** Reads and changes the groups. Refuses channels that another phone has just put into another group. */
const groupsOf = (thing: Thing) =>
  paramsOf(thing, ['locks'], readGroups, (locks) => ({ locks }), {
    send: sendSetting,
    check: (next, fresh) => (countDuplicates(next) > countDuplicates(fresh) ? 'LOCK_TAKEN' : undefined),
  })

/** Changes the groups of a device. `locked` are channels that exclude each other from now on. */
export function changeGroups(
  thing: Thing,
  change: (groups: Groups) => Groups,
  { locked = [] }: { locked?: Outlets } = {},
): Promise<boolean> {
  const send = () => groupsOf(thing).change(change)
  return locked.length ? lock(thing, locked, send) : send()
}

/** Replaces the channels of the group `own` and keeps its other fields. Without such a group, adds a new one. */
export const putGroup =
  (outlets: number[], own?: Outlets) =>
  (groups: Groups): Groups =>
    groups.some((group) => hasOutlets(group, own))
      ? groups.map((group) => (hasOutlets(group, own) ? { ...group, outlets } : group))
      : [...groups, { enabled: true, outlets }]

/** Turns the lock of a device without groups on or off. */
export function turnLock(thing: Thing, isOn: boolean): Promise<boolean> {
  const send = () => sendSetting(toCurrent(thing), { lock: Number(isOn) })
  return isOn ? lock(thing, DeviceHelper.getOutlets(thing), send) : send()
}
