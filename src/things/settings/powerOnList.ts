import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import type { TextKey } from '../../core/texts/I18n'
import { isRecord, toList } from '../../core/util/outside'
import { paramsOf } from '../changes/ofThing'
import type { PowerOn } from '../kits/channelSwitch/records'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { MdnsCapabilityFilter } from '../templates/FirmWareFunctionConfig'
import { type ChannelEntry, sendList, toEntries, toRecords } from './channelEntries'

// The power-on state of each channel.

export const createPowerOn = (outlet: number): PowerOn => ({ outlet, startup: 'off' })

/** Most types keep a list of channels; some lamps have a record of another kind under the same name. */
export const readChannels = ({ protocol }: Thing): PowerOn[] =>
  toList<PowerOn>(protocol.powerOnOffParams).filter(isRecord)

/** Older modules accept such lists only through the cloud. */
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
/** Of each channel. */
export const powerOnListOf = (thing: Thing) =>
  paramsOf<readonly ChannelEntry<PowerOn>[]>(
    thing,
    ['configure'],
    (now) => toEntries(now, readChannels(now), createPowerOn),
    (entries) => ({ configure: toRecords(entries) }),
    { send: sendList(getPowerOnListPath), check: (next) => findClash(thing, next) },
  )
