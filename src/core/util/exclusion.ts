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

/**
 * Completes a command: a channel that goes on turns off all others of its group. Returns the same list if nothing is
 * missing in it.
 */
export function exclude<E extends Entry>(
  entries: readonly E[],
  groups: readonly number[][],
  field: StateField,
): readonly E[] {
  let command = entries
  for (const group of groups) {
    const goingOn = command.find((entry) => group.includes(entry.outlet) && goesOn(entry, field))
    for (const outlet of goingOn ? group : []) {
      const known: Record<string, unknown> | undefined = command.find((entry) => entry.outlet === outlet)
      if (outlet === goingOn?.outlet || known?.[field] === 'off') continue
      const off = { ...known, outlet, [field]: 'off' } as unknown as E
      command = [...command.filter((entry) => entry.outlet !== outlet), off]
    }
  }
  return command === entries ? entries : [...command].sort((a, b) => a.outlet - b.outlet)
}
