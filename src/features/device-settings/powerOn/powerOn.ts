import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { TextKey } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { PowerOn } from '../../../things/kits/channelSwitch/records'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { MdnsCapabilityFilter } from '../../../things/templates/FirmWareFunctionConfig'
import type { Params } from '../../../things/templates/template'
import { type OwnLight, readOwnLight, writeOwnLight } from './ownLight'
import { type ChannelEntry, sendOver, speaksInLists, toEntries, toRecords } from '../channelEntries'

/** What can be chosen beside on and off, as the opener found out. */
export interface PowerOnAbilities {
  supportStyle?: boolean
  isSupportStartUpWithDelay?: boolean
  isSupportStartUpWithFlip?: boolean
}
export interface PowerOnState {
  startup: string
  /** Milliseconds before it happens. */
  width: number
  enableDelay: number
}

const shortest = 500
const createPowerOn = (outlet: number): PowerOn => ({ outlet, startup: 'off' })

export const names: Record<string, TextKey> = {
  on: 'POWER_ON_STATE_ITEM_ON',
  off: 'POWER_ON_STATE_ITEM_OFF',
  stay: 'POWER_ON_STATE_ITEM_KEEP',
  flip: 'REVERSE',
  toggle: 'POWERONOFF_TOGGLE',
  diy: 'POWER_ON_OWN_LIGHT',
}
/** What the device does now is always among them. */
export function getChoices({ template }: Thing, abilities: PowerOnAbilities, current: string): string[] {
  const { startUpSupportReverse, powerOnOffOtherOperators } = template.settingTemplate
  const isOffered: Record<string, unknown> = {
    on: true,
    off: true,
    stay: abilities.supportStyle,
    flip: startUpSupportReverse,
    toggle: abilities.isSupportStartUpWithFlip,
    diy: powerOnOffOtherOperators,
  }
  return Object.keys(names).filter((startup) => isOffered[startup] || startup === current)
}

/** Most types keep a list of channels; some lamps have a record of another kind under the same name. */
export const readChannels = ({ protocol }: Thing): PowerOn[] =>
  toList<PowerOn>(protocol.powerOnOffParams).filter(isRecord)
export const readDelay = (record?: Partial<PowerOnState>): Omit<PowerOnState, 'startup'> => ({
  width: record?.width || shortest,
  enableDelay: Number(Boolean(record?.enableDelay)),
})

const hasList = (thing: Thing): boolean => speaksInLists(thing, 'configure', 'startup')

export function readPowerOn(thing: Thing): PowerOnState {
  const { params, protocol } = thing
  const first = readChannels(thing).find(({ outlet }) => outlet === 0)
  const told = 'startup' in params && !hasList(thing) ? params['startup'] : first?.startup
  return {
    startup: protocol.getStartUpConfig?.() ?? told ?? 'off',
    ...readDelay(protocol.getConfig?.() ?? first),
  }
}

export function toPowerOnParams(thing: Thing, state: PowerOnState, ownLight: Params, withDelay = false): Params {
  const { protocol } = thing
  const { startup, enableDelay, width } = state
  if (startup === 'diy') {
    const record = { ...ownLight, startup }
    return 'startupDiy' in record ? record : (protocol.getStartUpDefaultParams?.(record) ?? record)
  }
  if (protocol.getStartConfigCommand) return protocol.getStartConfigCommand(startup, 0, enableDelay, width, withDelay)
  if (!hasList(thing)) return { startup }
  const known = readChannels(thing)
  const all = known.some(({ outlet }) => outlet === 0) ? known : [...known, createPowerOn(0)]
  return { configure: all.map((record) => (record.outlet === 0 ? { ...record, startup } : record)) }
}

const getPowerOnPath = ({ protocol }: Thing): string => protocol.getStartUpApi?.() ?? mdnsPath.LAN_CONTROL_STARTUP
/** Older modules take such lists from the cloud alone. */
const getPowerOnListPath = ({ extra, fwVersion }: Thing): string | undefined =>
  MdnsCapabilityFilter.filterStartUp({ model: extra.model ?? '', modelVersion: fwVersion })
    ? mdnsPath.LAN_CONTROL_STARTUPS
    : undefined

/** Of a device with one channel, with the light that somebody has made for it. */
export const powerOnOf = (thing: Thing, withDelay?: boolean) =>
  paramsOf<PowerOnState & OwnLight>(
    thing,
    ['startup', 'startupDiy', 'configure'],
    (now) => ({ ...readPowerOn(now), ...readOwnLight(now.protocol.getStartUpDefaultParams?.() ?? {}) }),
    (state) => toPowerOnParams(toCurrent(thing), state, writeOwnLight(state), withDelay),
    { send: sendOver(getPowerOnPath), isWhole: true },
  )
/** Channels that exclude each other mustn't meet when the power returns: one that goes on needs the others off. */
function findClash(thing: Thing, entries: readonly ChannelEntry<PowerOn>[]): TextKey | undefined {
  const configure = toRecords(entries)
  const allowed = toCurrent(thing).protocol.guard?.({ configure })
  return allowed && allowed['configure'] !== configure ? 'POWER_ON_CLASH' : undefined
}
/** Of each channel. */
export const powerOnListOf = (thing: Thing) =>
  paramsOf<readonly ChannelEntry<PowerOn>[]>(
    thing,
    ['configure'],
    (now) => toEntries(now, readChannels(now), createPowerOn),
    (entries) => ({ configure: toRecords(entries) }),
    { send: sendOver(getPowerOnListPath), check: (next) => findClash(thing, next) },
  )
