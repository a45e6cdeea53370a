import { isRecord, toList } from '../../../core/util/outside'
import type { Work } from '../../protocol/abilities'
import type { Params } from '../../templates/template'
import type { LockGroup, LockRecord } from './records'

/** Another client may have stored a group that names no channels. */
export const toGroups = (locks: unknown): LockGroup[] =>
  toList<LockGroup>(locks).filter((group) => Array.isArray(group?.outlets))

/** Channels of which only one may be on. A device without groups has one lock for all that it has. */
export function getExclusive({ lock, locks }: Pick<LockRecord, 'lock' | 'locks'>, size: number): number[][] {
  if (Array.isArray(locks)) return toGroups(locks).flatMap(({ enabled, outlets }) => (enabled ? [outlets] : []))
  return lock === 1 ? [Array.from({ length: size }, (_, outlet) => outlet)] : []
}

type Entry = { outlet: number }
type Word = 'switch' | 'startup'
const staysOff: readonly unknown[] = ['off', 'keep', 'stay', undefined]
const goesOn = (entry: Params, word: Word): boolean => !staysOff.includes(entry[word])

/** The first channel that goes on turns off all that it excludes, whether or not the command names them. */
export function exclude<E extends Entry>(entries: readonly E[], groups: readonly number[][], word: Word): readonly E[] {
  return groups.reduce((all, group) => {
    const first = all.find((entry) => group.includes(entry.outlet) && goesOn(entry, word))
    const find = (outlet: number) => all.find((entry) => entry.outlet === outlet) as Params | undefined
    const others = group.filter((outlet) => outlet !== first?.outlet && find(outlet)?.[word] !== 'off')
    if (!first || !others.length) return all
    const rest = all.filter(({ outlet }) => !others.includes(outlet))
    const off = others.map((outlet) => ({ ...find(outlet), outlet, [word]: 'off' }) as unknown as E)
    return [...rest, ...off].sort((a, b) => a.outlet - b.outlet)
  }, entries)
}

const words = { switches: 'switch', configure: 'startup' } as const
type List = keyof typeof words

/** Of what is no switch now, nobody turns the channels; a motor doesn't run by itself when the power returns either. */
const isHarmful = (key: List, entries: readonly Params[], work: Work): boolean =>
  key === 'switches' || (work === 'motor' && entries.some((entry) => goesOn(entry, words[key])))

/**
 * A command as a device with such channels may carry it out: the same one when nothing speaks against it; nothing when
 * nothing is left of it.
 */
export function guardChannels(params: Params, work: Work, groups: readonly number[][]): Params | undefined {
  if ('workMode' in params) return params // what follows from that is its sender's care
  const next = { ...params }
  for (const key of Object.keys(words) as List[]) {
    const entries = params[key]
    if (!Array.isArray(entries)) continue
    const known = entries.filter(isRecord) as (Entry & Params)[]
    if (work === 'switches') {
      const allowed = exclude(known, groups, words[key])
      if (allowed !== known) next[key] = allowed
    } else if (isHarmful(key, known, work)) delete next[key]
  }
  if (Object.keys(params).every((key) => next[key] === params[key])) return params
  return Object.keys(next).length ? next : undefined
}
