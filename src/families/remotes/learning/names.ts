import { I18n } from '../../../core/texts/I18n'
import { toRecord } from '../../../core/util/outside'
import { tagOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'

// The names of learned remotes are stored in two tags: by channel and address, and older ones by address alone.

type Names = Record<string, string>
const namesByAddress = (thing: Thing) => tagOf<Names>(thing, 'remote_name', toRecord)
const namesByChannel = (thing: Thing) => tagOf<Record<string, Names>>(thing, 'remote_name_map', toRecord)
const omitName = (names: Names, address: string): Names => {
  const { [address]: _, ...rest } = names
  return rest
}

/** The address of a learned remote, and the channel that it switches. */
export interface Remote {
  address: string
  outlet: number
}
/** The learned remotes of one channel, or of all. */
export const findRemotes = ({ protocol }: Thing, outlet?: number): Remote[] =>
  (protocol.remoteCtrlList ?? [])
    .filter((entry) => outlet === undefined || entry.outlet === outlet)
    .flatMap((entry) => entry.addr.map((address) => ({ address, outlet: entry.outlet })))

export const getRemoteName = ({ tags }: Thing, { address, outlet }: Remote): string | undefined =>
  tags.remote_name_map[outlet]?.[address] || tags.remote_name[address]

/** "Remote 3", with the next free number. Remotes without a name are counted as well. */
export function getDefaultRemoteName(thing: Thing): string {
  const remotes = findRemotes(thing)
  const taken = remotes.map((remote) => getRemoteName(thing, remote))
  const createName = (number: number) => I18n.t('REMOTE_NUMBER', { number })
  let number = Math.max(1, remotes.length)
  while (taken.includes(createName(number))) number++
  return createName(number)
}

/** Stores the name of a remote. With a channel, the name is also removed from the older tag. */
export async function saveRemoteName(thing: Thing, address: string, name: string, outlet?: number): Promise<boolean> {
  if (outlet === undefined) return namesByAddress(thing).change((names) => ({ ...names, [address]: name }))
  const isDone = await namesByChannel(thing).change((map) => ({
    ...map,
    [outlet]: { ...map[outlet], [address]: name },
  }))
  if (isDone && Object.hasOwn(thing.tags.remote_name, address))
    await namesByAddress(thing).change((names) => omitName(names, address))
  return isDone
}
export async function deleteRemoteName(thing: Thing, address: string, outlet?: number): Promise<boolean> {
  const { remote_name: flat, remote_name_map: map } = thing.tags
  if (Object.hasOwn(flat, address)) return namesByAddress(thing).change((names) => omitName(names, address))
  if (outlet === undefined || !Object.hasOwn(map[outlet] ?? {}, address)) return true
  return namesByChannel(thing).change((now) => ({ ...now, [outlet]: omitName(now[outlet] ?? {}, address) }))
}
