import { due, type DueKinds } from '../../../core/due/due'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { readOn } from '../../../things/cards/state'
import { isSame } from '../../../things/changes/mergeEdits'
import { commandThing } from '../../../things/command/commandThing'
import { toggleThing } from '../../../things/command/toggleThing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { turnOff } from '../miravoPro/thermostat/operated'
import { awaitDeletion, isOver } from './deletions'
import { readUse } from './uses'

/** What a thermostat has left on: a channel, or what these params have switched on. */
export type Left = { outlet?: number } | { on: Params }

declare module '../../../core/due/due' {
  interface DueKinds {
    /** Something that heats or cools with nobody to end it. */
    heaterOff: { home: string; left: readonly Left[] }
  }
}

const channelKey = /^switch_0(\d+)$/
/** The channels that some params switch on. Some devices have a key for each, and say yes and no. */
export function readOnSwitches({ switches, ...params }: Params = {}): Params[] {
  if (switches) return toList<Params>(switches).filter((one) => isRecord(one) && one['switch'] === 'on')
  return Object.keys(params).flatMap((key) => {
    const [, outlet] = channelKey.exec(key) ?? []
    return outlet && params[key] === true ? [{ outlet: Number(outlet), switch: 'on' }] : []
  })
}

export const hasChannels = (device: Thing): boolean => DeviceHelper.getDeviceChannelNumber(device) > 1
/** Whoever has written it down may not have known the device: one with a single channel is switched as a whole. */
export const outletOf = (device: Thing, { outlet }: { outlet?: number }): number | undefined =>
  hasChannels(device) ? outlet : undefined

/** Whether what these params switch on is on; nothing where the device doesn't say so. */
export function readRunning(device: Thing, on: Params): boolean | undefined {
  const switches = readOnSwitches(on)
  if (!switches.length) return readOn(device)
  const states = switches.map(({ outlet }) => readOn(device, outlet))
  return states.includes(true) || (states.includes(undefined) ? undefined : false)
}
/** As far as anybody knows; what may be told "off" in any case is, unless it says that it is. */
const isOn = (device: Thing, left: Left): boolean =>
  'on' in left ? readRunning(device, left.on) !== false : readOn(device, outletOf(device, left)) === true // it can only be turned over

/** True when none of it is on any more. */
async function endAll(device: Thing, all: readonly Left[]): Promise<boolean> {
  const ends = all
    .filter((left) => isOn(device, left))
    .map((left) =>
      'on' in left ? commandThing(device, turnOff(left.on)) : toggleThing(device, outletOf(device, left)),
    )
  return (await Promise.all(ends)).every(Boolean)
}

/** So long after a change everybody still knows of it. */
const aWhile = 10 * 60_000
/** What somebody has used since the note was made isn't undone; where nobody can tell, the user says. */
async function isStillMeant(device: Thing, left: Left, at: number): Promise<boolean> {
  const isLate = Date.now() - at > aWhile
  const switches = 'on' in left ? readOnSwitches(left.on).map(({ outlet }) => Number(outlet)) : [outletOf(device, left)]
  const outlets = switches.flatMap((one) => one ?? [])
  const isUsed = await readUse(device, at, outlets.length ? outlets : undefined).catch((failure: unknown) => {
    if (isLate) throw failure
  })
  if (isUsed !== undefined || !isLate) return !isUsed
  return DialogUtil.askWarnDialog({
    title: I18n.t('HEATER_STILL_ON', { name: device.name }),
    desc: I18n.t('HEATER_STILL_ON_DESC'),
    cancelText: I18n.t('HEATER_LEAVE_ON'),
    confirmText: I18n.t('HEATER_TURN_OFF'),
  })
}
/** The same for what was noted some time ago, at `at`. */
export async function endLate(device: Thing, all: readonly Left[], at: number): Promise<boolean> {
  const meant: Left[] = []
  for (const left of all) if (isOn(device, left) && (await isStillMeant(device, left, at))) meant.push(left)
  return endAll(device, meant)
}

function writeDown(id: string, left: Left): DueKinds['heaterOff'] {
  const before = due.find('heaterOff', id)?.detail.left ?? []
  return { home: homeStore.currentHome.id, left: [...before.filter((one) => !isSame(one, left)), left] }
}

/**
 * What nobody looks after any more mustn't go on heating: a device that can't be reached now, or hasn't come with its home
 * yet, is told later.
 */
export async function switchOff(id: string, left: Left): Promise<void> {
  const device = ThingsStore.findDeviceEntityById(id)
  if (device ? !isOn(device, left) : ThingsStore.isWhole) return
  const detail = writeDown(id, left)
  await due.during('heaterOff', id, detail, async () => {
    if (!device) return false
    if (DeviceHelper.isOnline(device)) return endAll(device, detail.left)
    toast('HEATER_UNREACHED', { name: device.name })
    return false
  })
}

/** The same after a change by which its thermostat lets go of it. Answers once that is made. */
export const switchOffAfter = (id: string, left: Left, change: () => Promise<boolean>): Promise<boolean> =>
  due.begin('heaterOff', id, writeDown(id, left), async (answer) => {
    const isDone = await change()
    answer(isDone)
    if (isDone) await switchOff(id, left)
    return isDone
  })

/** The same for what it loses with somebody who is about to be deleted: the app may end right after that. */
export async function prepareSwitchOff(id: string, left: Left, leaving: Thing): Promise<void> {
  if (!ThingsStore.findDeviceEntityById(leaving.deviceid) && !isOver(leaving)) return // this has come too late
  await due.begin<'heaterOff', void>('heaterOff', id, writeDown(id, left), async (answer) => {
    const deletion = awaitDeletion(leaving)
    answer()
    const isGone = await deletion
    if (isGone) await switchOff(id, left)
    return isGone
  })
}

/** For the pages of whatever has switched it. For observers. */
export const describeUnreached = (devices: readonly (Thing | undefined)[]): string => {
  const lost = devices.find((device) => device && due.findLeft('heaterOff', device.deviceid))
  return lost ? I18n.t('HEATER_UNREACHED', { name: lost.name }) : ''
}
