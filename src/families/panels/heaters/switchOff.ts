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
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { turnOff } from '../miravoPro/thermostat/operated'
import { awaitDeletion, isOver } from './deletions'

/** What a thermostat has left on: a channel, the whole device, or what these params have switched on. */
export type Left = { outlet?: number } | { on: Params }

declare module '../../../core/due/due' {
  interface DueKinds {
    /** Something that heats or cools with nobody to end it. */
    heaterOff: { home: string; left: readonly Left[] }
  }
}

export const readOnSwitches = ({ switches }: Params = {}): Params[] =>
  toList<Params>(switches).filter((one) => isRecord(one) && one['switch'] === 'on')

/** As far as anybody knows; what may be told "off" in any case is, unless it says that it is. */
function isOn(device: Thing, left: Left): boolean {
  if (!('on' in left)) return readOn(device, left.outlet) === true // it can only be turned over
  const switches = readOnSwitches(left.on)
  return switches.length ? switches.some(({ outlet }) => readOn(device, outlet) !== false) : readOn(device) !== false
}

/** True when none of it is on any more. */
export async function endAll(device: Thing, all: readonly Left[]): Promise<boolean> {
  const ends = all
    .filter((left) => isOn(device, left))
    .map((left) => ('on' in left ? commandThing(device, turnOff(left.on)) : toggleThing(device, left.outlet)))
  return (await Promise.all(ends)).every(Boolean)
}

function writeDown({ deviceid }: Thing, left: Left): DueKinds['heaterOff'] {
  const before = due.find('heaterOff', deviceid)?.detail.left ?? []
  return { home: homeStore.currentHome.id, left: [...before.filter((one) => !isSame(one, left)), left] }
}

/** What nobody looks after any more mustn't go on heating: a device that can't be reached now is told later. */
export async function switchOff(device: Thing, left: Left): Promise<void> {
  if (!isOn(device, left)) return
  const detail = writeDown(device, left)
  await due.during('heaterOff', device.deviceid, detail, async () => {
    if (DeviceHelper.isOnline(device)) return endAll(device, detail.left)
    ToastUtil.showToast(I18n.t('HEATER_UNREACHED', { name: device.name }))
    return false
  })
}

/** The same after a change by which its thermostat lets go of it. Answers once that is made. */
export const switchOffAfter = (device: Thing, left: Left, change: () => Promise<boolean>): Promise<boolean> =>
  due.begin('heaterOff', device.deviceid, writeDown(device, left), async (answer) => {
    const isDone = await change()
    answer(isDone)
    if (isDone) await switchOff(device, left)
    return isDone
  })

/** The same for what it loses with somebody who is about to be deleted: the app may end right after that. */
export async function prepareSwitchOff(device: Thing, left: Left, leaving: Thing): Promise<void> {
  if (!ThingsStore.findDeviceEntityById(leaving.deviceid) && !isOver(leaving)) return // this has come too late
  await due.begin<'heaterOff', void>('heaterOff', device.deviceid, writeDown(device, left), async (answer) => {
    const deletion = awaitDeletion(leaving)
    answer()
    const isGone = await deletion
    if (isGone) await switchOff(device, left)
    return isGone
  })
}

/** For the pages of whatever has switched it. For observers. */
export const describeUnreached = (devices: readonly (Thing | undefined)[]): string => {
  const lost = devices.find((device) => device && due.findLeft('heaterOff', device.deviceid))
  return lost ? I18n.t('HEATER_UNREACHED', { name: lost.name }) : ''
}
