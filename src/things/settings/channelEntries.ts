import type { Draft } from '../changes/Draft'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { stateOf } from '../protocol/stateOf'
import type { Params } from '../templates/template'
import { quietOptions, sendSetting } from './sendSetting'

/** A setting that a device stores for each of its channels. */
interface ChannelSetting {
  outlet: number
}
/** The setting of one channel as an entry of a draft. */
export type ChannelEntry<T extends ChannelSetting> = T & {
  readonly id: number
  /** The device's list lacks this channel; it is added when the user changes it. */
  isUnreported?: true
}

/**
 * Makes the entries of a draft from the device's list, one for each channel. Records of channels that the device doesn't have
 * stay as they are.
 */
export function toEntries<T extends ChannelSetting>(
  thing: Thing,
  records: readonly T[],
  create: (outlet: number) => T,
): ChannelEntry<T>[] {
  const isMissing = (_: unknown, outlet: number) => !records.some((record) => record.outlet === outlet)
  const outlets = DeviceHelper.getOutlets(thing)
  return [
    ...records.map((record) => ({ ...record, id: record.outlet })),
    ...outlets.filter(isMissing).map((outlet) => ({ ...create(outlet), id: outlet, isUnreported: true as const })),
  ]
}
/** The reverse of `toEntries`: the list that is sent to the device. */
export const toRecords = <T extends ChannelSetting>(entries: readonly ChannelEntry<T>[]): T[] =>
  entries
    .filter(({ isUnreported }) => !isUnreported)
    .map(({ id: _, isUnreported: __, ...record }) => record as unknown as T)

type ChannelDraft<T extends ChannelSetting> = Draft<readonly ChannelEntry<T>[]>
/** Changes the entry of one channel in the draft. */
export const editChannel = <T extends ChannelSetting>(
  draft: ChannelDraft<T>,
  outlet: number,
  change: Partial<T>,
): void =>
  draft.edit(draft.value.map((one) => (one.outlet === outlet ? { ...one, ...change, isUnreported: undefined } : one)))
/** The entries of the device's existing channels, in order. */
export const getChannels = <T extends ChannelSetting>(thing: Thing, { value }: ChannelDraft<T>): ChannelEntry<T>[] =>
  value.filter(({ outlet }) => outlet < DeviceHelper.getDeviceChannelNumber(thing)).sort((a, b) => a.outlet - b.outlet)

/**
 * Whether a device stores a setting as a list of channels, in the param `list`. The oldest types store a single value, in
 * the param `word`. As long as the device has reported neither, its type decides.
 */
export const storesList = (thing: Thing, list: string, word: string): boolean =>
  Array.isArray(thing.params[list]) ||
  (!(word in thing.params) &&
    Boolean(stateOf(thing, MULTIPLE_CHANNEL_PROTOCOL)) &&
    !stateOf(thing, SINGLE_CHANNEL_PROTOCOL))

/**
 * Returns a function that sends a list of channels' settings to their device. `getPath` returns the path for the local
 * network. Advertisements aren't used, because they get no answer.
 */
export const sendList = (getPath: (thing: Thing) => string | undefined) => (thing: Thing, params: Params) =>
  sendSetting(thing, params, { ...quietOptions, lan: getPath(thing), withoutBroad: true })
