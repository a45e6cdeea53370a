import { toList, toNumber } from './outside'

// Devices can be set so that only one of several channels may be on. Home-screen widgets use this file, too.

/** A group of channels of which only one may be on, if it is `enabled`. */
interface LockGroup {
  enabled: boolean
  outlets: number[]
}

/** Reads stored groups of channels. Leaves out damaged ones, which other clients may have stored. */
export const toGroups = (locks: unknown): LockGroup[] =>
  toList<LockGroup>(locks)
    .filter((group) => Array.isArray(group?.outlets))
    .map((group) => ({ ...group, outlets: group.outlets.map(Number) }))

/** The groups of channels of which only one may be on. Without groups, `lock` 1 makes one of all `size` channels. */
export function getExclusive({ lock, locks }: { lock: number; locks?: unknown }, size: number): number[][] {
  if (Array.isArray(locks)) return toGroups(locks).flatMap(({ enabled, outlets }) => (enabled ? [outlets] : []))
  return toNumber(lock) === 1 ? [Array.from({ length: size }, (_, outlet) => outlet)] : []
}

/** The part of a command for one channel. */
export type Entry = { outlet: number }
/** The field of an entry that is set: the channel's state now, or that after a power cut. */
export type StateField = 'switch' | 'startup'
/** Values that don't switch a channel on. */
const staysOff: readonly unknown[] = ['off', 'keep', 'stay', undefined]
/** Whether this entry switches its channel on. */
export const goesOn = (entry: Record<string, unknown>, field: StateField): boolean => !staysOff.includes(entry[field])

/** Completes a command so that a channel that goes on turns off all others of its group. */
export function exclude<E extends Entry>(
  entries: readonly E[],
  groups: readonly number[][],
  field: StateField,
): readonly E[] {
  return groups.reduce((all, group) => {
    const first = all.find((entry) => group.includes(entry.outlet) && goesOn(entry, field))
    const find = (outlet: number) => all.find((entry) => entry.outlet === outlet) as Record<string, unknown> | undefined
    const others = group.filter((outlet) => outlet !== first?.outlet && find(outlet)?.[field] !== 'off')
    if (!first || !others.length) return all
    const rest = all.filter(({ outlet }) => !others.includes(outlet))
    const off = others.map((outlet) => ({ ...find(outlet), outlet, [field]: 'off' }) as unknown as E)
    return [...rest, ...off].sort((a, b) => a.outlet - b.outlet)
  }, entries)
}
