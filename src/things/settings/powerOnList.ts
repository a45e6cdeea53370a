import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import type { TextKey } from '../../core/texts/I18n'
import { isRecord, toList } from '../../core/util/outside'
import { paramsOf } from '../changes/ofThing'
import type { PowerOn } from '../kits/channelSwitch/records'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { MdnsCapabilityFilter } from '../templates/FirmWareFunctionConfig'
import { type ChannelEntry, sendList, toEntries, toRecords } from './channelEntries'

// The power-on state of each channel: whether it is on or off when the power returns.

/** The entry of a channel that the device hasn't reported. */
export const createPowerOn = (outlet: number): PowerOn => ({ outlet, startup: 'off' })

/** The reported list of channels. Some lamps have a record of another kind under the same name; it is left out. */
export const readChannels = ({ protocol }: Thing): PowerOn[] =>
  toList<PowerOn>(protocol.powerOnOffParams).filter(isRecord)

/** The path for the local network; undefined for older modules, which accept such lists only through the cloud. */
const getPowerOnListPath = ({ extra, fwVersion }: Thing): string | undefined =>
  MdnsCapabilityFilter.filterStartUp({ model: extra.model ?? '', modelVersion: fwVersion })
    ? mdnsPath.LAN_CONTROL_STARTUPS
    : undefined
/** Refuses a list in which two channels that exclude each other would both be on. */
function findClash(thing: Thing, entries: readonly ChannelEntry<PowerOn>[]): TextKey | undefined {
  const configure = toRecords(entries)
  const allowed = toCurrent(thing).protocol.guard?.({ configure })
  return allowed && allowed['configure'] !== configure ? 'POWER_ON_CLASH' : undefined
}
/** The power-on states of all channels, to be changed in a draft. */
export const powerOnListOf = (thing: Thing) =>
  paramsOf<readonly ChannelEntry<PowerOn>[]>(
    thing,
    ['configure'],
    (now) => toEntries(now, readChannels(now), createPowerOn),
    (entries) => ({ configure: toRecords(entries) }),
    { send: sendList(getPowerOnListPath), check: (next) => findClash(thing, next) },
  )
