import { useState } from 'react'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'

/** What a device keeps for each of its channels. */
interface OfChannel {
  outlet: number
}
export type Edits<T> = Readonly<Record<number, Partial<T>>>

/** The page holds only what was changed on it: all else follows the device until it is saved. */
export function useEdits<T extends OfChannel>() {
  const [edits, setEdits] = useState<Edits<T>>({})
  const edit = (outlet: number, change: Partial<T>) =>
    setEdits((known) => ({ ...known, [outlet]: { ...known[outlet], ...change } }))
  return [edits, edit] as const
}

/** The whole list, as devices want it back; a channel that the device left out joins only when it was changed. */
export function withEdits<T extends OfChannel>(
  records: readonly T[],
  edits: Edits<T>,
  create: (outlet: number) => T,
): T[] {
  const isMissing = (outlet: number) => !records.some((record) => record.outlet === outlet)
  const added = Object.keys(edits).map(Number).filter(isMissing).map(create)
  return [...records, ...added].map((record) => ({ ...record, ...edits[record.outlet] }))
}

/** Something on the page differs from how the device stands. */
export const isEdited = <T extends object>(record: T, edit: Partial<T> = {}): boolean =>
  Object.entries(edit).some(([key, value]) => record[key as keyof T] !== value)

/**
 * Whether a device tells a setting as a list of its channels, though it may have but one; the oldest types say it in a
 * word. One that has said neither yet is known by its type.
 */
export const speaksInLists = (thing: Thing, list: string, word: string): boolean =>
  Array.isArray(thing.params[list]) ||
  (!(word in thing.params) &&
    Boolean(stateOf(thing, MULTIPLE_CHANNEL_PROTOCOL)) &&
    !stateOf(thing, SINGLE_CHANNEL_PROTOCOL))

/** One record for each channel that the device has. */
export const forChannels = <T extends OfChannel>(
  thing: Thing,
  records: readonly T[],
  create: (outlet: number) => T,
): T[] =>
  Array.from(
    { length: DeviceHelper.getDeviceChannelNumber(thing) },
    (_, outlet) => records.find((record) => record.outlet === outlet) ?? create(outlet),
  )
