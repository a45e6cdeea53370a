import { toList, toNumber } from './outside'

// The widgets' small programs know of it, too.

interface LockGroup {
  enabled: boolean
  outlets: number[]
}

/** Another client may have stored a group that names no channels. */
export const toGroups = (locks: unknown): LockGroup[] =>
  toList<LockGroup>(locks)
    .filter((group) => Array.isArray(group?.outlets))
    .map((group) => ({ ...group, outlets: group.outlets.map(Number) }))

/** Channels of which only one may be on. A device without groups has one lock for all that it has. */
export function getExclusive({ lock, locks }: { lock: number; locks?: unknown }, size: number): number[][] {
  if (Array.isArray(locks)) return toGroups(locks).flatMap(({ enabled, outlets }) => (enabled ? [outlets] : []))
  return toNumber(lock) === 1 ? [Array.from({ length: size }, (_, outlet) => outlet)] : []
}

export type Entry = { outlet: number }
export type Word = 'switch' | 'startup'
const staysOff: readonly unknown[] = ['off', 'keep', 'stay', undefined]
export const goesOn = (entry: Record<string, unknown>, word: Word): boolean => !staysOff.includes(entry[word])

/** The first channel that goes on turns off all that it excludes, whether or not the command names them. */
export function exclude<E extends Entry>(entries: readonly E[], groups: readonly number[][], word: Word): readonly E[] {
  return groups.reduce((all, group) => {
    const first = all.find((entry) => group.includes(entry.outlet) && goesOn(entry, word))
    const find = (outlet: number) => all.find((entry) => entry.outlet === outlet) as Record<string, unknown> | undefined
    const others = group.filter((outlet) => outlet !== first?.outlet && find(outlet)?.[word] !== 'off')
    if (!first || !others.length) return all
    const rest = all.filter(({ outlet }) => !others.includes(outlet))
    const off = others.map((outlet) => ({ ...find(outlet), outlet, [word]: 'off' }) as unknown as E)
    return [...rest, ...off].sort((a, b) => a.outlet - b.outlet)
  }, entries)
}
