import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { isRecord, toList, toNumber, toText } from '../../../core/util/outside'
import type { Params } from '../../templates/template'

/** The event that a device has learned a remote. It carries the remote's address, but doesn't say which device it was. */
export const advertisingEvents = { addrLearned: 'addrLearned' } as const

/** The Bluetooth remotes that a channel has learned, by address. */
export interface LearnedRemotes {
  outlet: number
  addr: string[]
}

/** Reads the stored list of remotes. Leaves out invalid entries. */
export const readRemotes = (value: unknown): LearnedRemotes[] =>
  toList(value)
    .filter(isRecord)
    .map(({ outlet, addr }) => ({ outlet: toNumber(outlet), addr: toList(addr).map(toText).filter(Boolean) }))

const sorted = (addresses: readonly string[]): string[] => [...addresses].sort()
export const countRemotes = (all: readonly LearnedRemotes[]): number =>
  all.reduce((sum, { addr }) => sum + addr.length, 0)

/** The address of the remote that has been added to the list. */
function findLearnedAddress(held: readonly LearnedRemotes[], received: readonly LearnedRemotes[]): string | undefined {
  if (countRemotes(received) <= countRemotes(held)) return undefined
  for (const { outlet, addr } of received) {
    const known = held.find((entry) => entry.outlet === outlet)
    if (!known) return addr[0]
    const before = sorted(known.addr)
    const learned = sorted(addr).find((address, index) => address !== before[index])
    if (learned) return learned
  }
  return undefined
}

/** Emits `addrLearned` if a remote has been added to the list. */
export function emitLearnedRemote(held: readonly LearnedRemotes[], received: readonly LearnedRemotes[]): void {
  const learned = findLearnedAddress(held, received)
  if (learned) AppEventEmitter.emit(advertisingEvents.addrLearned, learned)
}

/** The command that makes a device learn the next remote that is pressed near it, for one of its channels. */
export const toStudy = (outlet?: number): Params => ({ addRemote: { outlet } })
export const toDeleteRemote = (addr: string, outlet?: number): Params => ({ deleteRemote: { outlet, addr } })
