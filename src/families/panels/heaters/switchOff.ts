import { due } from '../../../core/due/due'
import { attempt } from '../../../core/launch/attempt'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { readOn } from '../../../things/cards/state'
import { commandThing } from '../../../things/command/commandThing'
import { toggleThing } from '../../../things/command/toggleThing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { toast } from '../../../ui/toasts/ToastUtil'
import { toOffParams } from '../miravoPro/thermostat/operated'

// A heater is any device that a thermostat switches, also one that cools.

/** What a thermostat has switched on of a heater: one channel, or all that these params switch on. */
export type StillOn = { outlet?: number } | { on: Params }

/** A heater that has to be turned off, in its home. */
export interface HeaterOff {
  home: string
  heater: string
  left: StillOn
  /** The heater is turned off once this device has been deleted. */
  leaving?: string
  /** The `appStart` of the run in which this began. */
  appStart?: number
}
declare module '../../../core/due/due' {
  interface DueKinds {
    /** A heater that is to go off, as no thermostat controls it any more. */
    heaterOff: HeaterOff
  }
}

const channelKey = /^switch_0(\d+)$/
/** The channels that these params switch on. Some devices have a param for each channel, with true and false. */
export function readOnSwitches({ switches, ...params }: Params = {}): Params[] {
  if (switches) return toList<Params>(switches).filter((one) => isRecord(one) && one['switch'] === 'on')
  return Object.keys(params).flatMap((key) => {
    const [, outlet] = channelKey.exec(key) ?? []
    return outlet && params[key] === true ? [{ outlet: Number(outlet), switch: 'on' }] : []
  })
}

/** Whether a device has several channels. */
export const hasChannels = (device: Thing): boolean => DeviceHelper.getDeviceChannelNumber(device) > 1
/** The channel to switch; undefined for a device with a single channel, which is switched as a whole. */
export const outletOf = (device: Thing, { outlet }: { outlet?: number }): number | undefined =>
  hasChannels(device) ? outlet : undefined

/** Whether one of the channels that these params switch on is on now; undefined if the device hasn't reported it. */
export function isAnyChannelOn(device: Thing, on: Params): boolean | undefined {
  const switches = readOnSwitches(on)
  if (!switches.length) return readOn(device)
  const states = switches.map(({ outlet }) => readOn(device, outlet))
  return states.includes(true) || (states.includes(undefined) ? undefined : false)
}

/**
 * Whether the heater has to be turned off. An unknown state counts as on if "off" can be sent; a channel that can only
 * be toggled must have reported "on".
 */
export const isHeaterOn = (device: Thing, left: StillOn): boolean =>
  'on' in left ? isAnyChannelOn(device, left.on) !== false : readOn(device, outletOf(device, left)) === true
/** Turns the heater off. True if it is off then. */
export async function turnHeaterOff(device: Thing, left: StillOn): Promise<boolean> {
  if (!isHeaterOn(device, left)) return true
  return 'on' in left ? commandThing(device, toOffParams(left.on)) : toggleThing(device, outletOf(device, left))
}
/** When the app was started. It tells this run of the app from earlier ones. */
export const appStart = Date.now()
const getId = ({ heater, left, leaving }: HeaterOff): string => [heater, JSON.stringify(left), leaving].join(' ')
const createDetail = (heater: string, left: StillOn): HeaterOff => ({
  home: homeStore.currentHome.id,
  heater,
  left,
  appStart,
})

const isReached = (device: Thing | undefined): boolean => Boolean(device && DeviceHelper.isOnline(device))
const tellUnreached = ({ name }: Thing): void => toast('HEATER_UNREACHED', { name })

/** Turns off a heater that no thermostat controls any more. If it can't be reached, this is done as soon as it can. */
export async function switchOff(heater: string, left: StillOn): Promise<void> {
  const device = ThingsStore.findDeviceEntityById(heater)
  if (device ? !isHeaterOn(device, left) : ThingsStore.isKnownWhole) return
  const detail = createDetail(heater, left)
  const turnOffNow = async () => {
    if (device && isReached(device)) return (await import('./followHeaters')).turnOffReleased(detail)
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
    const isDone = await change()
    answer(isDone)
    if (isDone) await switchOff(heater, left)
    return isDone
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
