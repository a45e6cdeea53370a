import { type Entry, exclude, goesOn } from '../../../core/util/exclusion'
import { isRecord } from '../../../core/util/outside'
import type { Work } from '../../protocol/abilities'
import type { Params } from '../../templates/template'

const words = { switches: 'switch', configure: 'startup' } as const
type List = keyof typeof words

/**
 * Whether a command for channels could do damage. With a motor, they may only be turned off, also after a power cut. With a
 * meter, they can't be switched.
 */
const isHarmful = (key: List, entries: readonly Params[], work: Work): boolean =>
  work === 'meter' ? key === 'switches' : entries.some((entry) => goesOn(entry, words[key]))

/** Params that move the motor of a relay or a wall switch. */
export const motorParams = ['motorTurn', 'location', 'electromotor', 'percentageControl']

/**
 * Removes from a command what the device mustn't do now. Returns the same object if nothing is removed, and nothing if
 * the whole command is.
 */
export function guardChannels(params: Params, work: Work, groups: readonly number[][]): Params | undefined {
  if ('workMode' in params) return params // `changeWork` handles what follows from it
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
  for (const key of motorParams) if (work !== 'motor' && typeof params[key] === 'number') delete next[key]
  if (Object.keys(params).every((key) => next[key] === params[key])) return params
  return Object.keys(next).length ? next : undefined
}
