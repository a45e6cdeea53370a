import { WsManager } from '../../../connectivity/socket/WsManager'
import { due } from '../../../core/due/due'
import { attempt } from '../../../core/launch/attempt'
import { I18n } from '../../../core/texts/I18n'
import { isExpected } from '../../../core/util/isExpected'
import { neverReports, readOn } from '../../../things/cards/state'
import { commandThing } from '../../../things/command/commandThing'
import { getAsked, toggleThing } from '../../../things/command/toggleThing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { freshness } from '../../../things/model/freshness'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { toast } from '../../../ui/toasts/ToastUtil'
import { findControlled, withoutSwitches } from '../miravoPro/thermostat/controlled'
import { isAnyChannelOn, toOffParams } from '../miravoPro/thermostat/operated'
import { getThermostats } from '../miravoPro/thermostat/record'
import { getTemostatSmartScene, scenesOf } from '../miravoPro/thermostat/scenePairs'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from '../switchPanel/protocol'

/*
 * A heater is any device that a thermostat switches, also one that cools. It goes off when its thermostat is turned off or
 * deleted, gets another heater, loses its sensor, or has no scheduled time in force after a change, unless another thermostat of
 * any panel controls it. If it is offline, it goes off as soon as it is back. The user is asked instead if the heater has refused
 * "off", after ten minutes, or if the phone was disconnected or the app closed meanwhile.
 */

/** What a thermostat has switched on of a heater: one channel, or all that these params switch on. */
export type StillOn = { outlet?: number } | { on: Params }

/** A heater that has to be turned off, in its home. */
export interface HeaterOff {
  home: string
  heater: string
  left: StillOn
  /** The heater is turned off once this device has been deleted. */
  leaving?: string
  /**
   * Since when the phone had been connected to the cloud. After a break it may not know that the heater was used. Undefined if
   * the heater has refused "off".
   */
  connectedSince?: number
}
declare module '../../../core/due/due' {
  interface DueKinds {
    /** A heater that is to go off, as no thermostat controls it any more. */
    heaterOff: HeaterOff
  }
}

/** Whether a device has several channels. */
export const hasChannels = (device: Thing): boolean => DeviceHelper.getDeviceChannelNumber(device) > 1
/** The channel to switch; undefined for a device with a single channel, which is switched as a whole. */
export const outletOf = (device: Thing, { outlet }: { outlet?: number }): number | undefined =>
  hasChannels(device) ? outlet : undefined

/**
 * Whether the heater has to be turned off. One more "off" does no harm, so it also counts as on while the phone may have missed a
 * report. Devices that never report are left out: some only know a toggle, which would turn them on.
 */
export function isHeaterOn(device: Thing, left: StillOn): boolean {
  const mayBeOn = !freshness.hasHeardAll && !neverReports(device)
  if ('on' in left) return mayBeOn || isAnyChannelOn(device, left.on) !== false
  const outlet = outletOf(device, left)
  return getAsked(device, outlet) ?? (mayBeOn || readOn(device, outlet) === true)
}
/** The command that would turn on the heater's channels in `left`; used to compare them with channels under control. */
const toOnParams = (device: Thing, left: StillOn): Params => {
  if ('on' in left) return left.on
  const outlet = outletOf(device, left)
  return outlet === undefined ? { switch: 'on' } : { switches: [{ outlet, switch: 'on' }] }
}

/**
 * The channels of a heater that thermostats control now, as params that switch them on. Throws while the scenes of a
 * panel can't be read.
 */
async function findControlledOf(heater: string): Promise<Params[]> {
  const panels = ThingsStore.thingsList.filter(
    (thing) =>
      thing.protocol.isMiravoPro && getThermostats(thing).some((one) => one.enable && one.operations.includes(heater)),
  )
  for (const panel of panels) {
    await getTemostatSmartScene(panel)
    if (scenesOf(panel).hasFailed) throw new Error('the scenes of a panel are unknown')
  }
  const byWallSwitch = ThingsStore.thingsList.flatMap((thing) => {
    const task = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.runningTask
    return task?.id === heater ? [{ switches: [{ outlet: task.outlet ?? 0, switch: 'on' }] }] : []
  })
  return [...panels.flatMap((panel) => findControlled(panel, true).get(heater) ?? []), ...byWallSwitch]
}

/**
 * The channels that still have to be turned off; undefined if the heater is off, has left the home, or is controlled again.
 */
export async function findStillOn({ heater, left }: HeaterOff): Promise<{ device: Thing; left: StillOn } | undefined> {
  const controlled = await findControlledOf(heater)
  const device = ThingsStore.findDeviceEntityById(heater)
  if (!device) return undefined
  const on = controlled.reduce<Params | undefined>(
    (rest, now) => rest && withoutSwitches(rest, now),
    toOnParams(device, left),
  )
  const rest = on && ('on' in left ? { on } : left)
  return rest && isHeaterOn(device, rest) ? { device, left: rest } : undefined
}

/** Turns a heater off, unless a thermostat of any panel controls it. True if it needn't be turned off any more. */
export async function turnOffUncontrolled(detail: HeaterOff): Promise<boolean> {
  const since = Date.now()
  const found = await findStillOn(detail)
  if (!found) return true
  if (!isExpected(since)) return false
  const { device, left } = found
  const isOff = await ('on' in left
    ? commandThing(device, toOffParams(left.on))
    : toggleThing(device, outletOf(device, left), undefined, true))
  if (!isOff) detail.connectedSince = undefined // the user is asked before the next "off"
  return isOff
}

const getId = ({ heater, left, leaving }: HeaterOff): string => [heater, JSON.stringify(left), leaving].join(' ')
const createDetail = (heater: string, left: StillOn): HeaterOff => ({
  home: homeStore.currentHome.id,
  heater,
  left,
  connectedSince: WsManager.readySince,
})

const isReached = (device: Thing | undefined): boolean => Boolean(device && DeviceHelper.isOnline(device))
const tellUnreached = ({ name }: Thing): void => toast('HEATER_UNREACHED', { name })

/** Turns off a heater that no thermostat controls any more. If it can't be reached, this is done as soon as it can. */
export async function switchOff(heater: string, left: StillOn): Promise<void> {
  const device = ThingsStore.findDeviceEntityById(heater)
  if (device ? !isHeaterOn(device, left) : ThingsStore.isKnownWhole) return
  const detail = createDetail(heater, left)
  const turnOffNow = async () => {
    if (device && isReached(device)) return turnOffUncontrolled(detail)
    if (device) tellUnreached(device)
    return false
  }
  await attempt('heater off', () => due.run('heaterOff', getId(detail), detail, turnOffNow)) // it stays due after a failure
}

/**
 * Makes a change after which the thermostat no longer controls the heater, then turns that off. Returns after the change.
 */
export function switchOffAfter(heater: string, left: StillOn, change: () => Promise<boolean>): Promise<boolean> {
  const detail = createDetail(heater, left)
  return due.runAnsweringEarly('heaterOff', getId(detail), detail, async (answer) => {
    const since = Date.now()
    const isDone = await change()
    answer(isDone)
    if (!isDone || !isExpected(since)) return false // it stays due
    await switchOff(heater, left)
    return true
  })
}

/** Remembers to turn the heater off once `leaving` has been deleted. The app may be closed before. */
export function switchOffAfterDeletion(leaving: Thing, heater: string, left: StillOn): Promise<void> {
  const detail = { ...createDetail(heater, left), leaving: leaving.deviceid }
  return due.remember('heaterOff', getId(detail), detail)
}

/** Whether the heater may be turned off by now: not before the `leaving` device has been deleted. */
export const isDue = ({ leaving }: HeaterOff): boolean => !leaving || !ThingsStore.findDeviceEntityById(leaving)

/** Names one of these heaters that still has to be turned off, for the thermostat's page; else empty. For observers. */
export function describeUnreached(heaters: readonly (Thing | undefined)[]): string {
  const waiting = due.listWaiting('heaterOff').filter(({ detail }) => isDue(detail))
  const lost = heaters.find((one) => waiting.some(({ detail }) => detail.heater === one?.deviceid))
  return lost ? I18n.t('HEATER_UNREACHED', { name: lost.name }) : ''
}
/** After a device was deleted: tells the user which of its heaters are offline and can't be turned off now. */
export function tellUnreachedAfterDeletion({ deviceid }: Thing): void {
  for (const { detail } of due.listWaiting('heaterOff')) {
    const device = ThingsStore.findDeviceEntityById(detail.heater)
    if (detail.leaving === deviceid && device && !isReached(device) && isHeaterOn(device, detail.left))
      tellUnreached(device)
  }
}
