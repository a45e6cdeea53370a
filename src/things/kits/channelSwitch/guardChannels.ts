import { type Entry, exclude, goesOn } from '../../../core/util/exclusion'
import { isRecord } from '../../../core/util/outside'
import type { Work } from '../../protocol/abilities'
import type { Params } from '../../templates/template'

const words = { switches: 'switch', configure: 'startup' } as const
type List = keyof typeof words

/**
 * A motor may be stopped by its channels, never moved, nor run by itself when the power returns; what hangs on a meter keeps
 * its power.
 */
const isHarmful = (key: List, entries: readonly Params[], work: Work): boolean =>
  work === 'meter' ? key === 'switches' : entries.some((entry) => goesOn(entry, words[key]))

/** Where the motor of a relay or a wall switch goes. */
export const ofMotor = ['motorTurn', 'location', 'electromotor', 'percentageControl']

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
  for (const key of ofMotor) if (work !== 'motor' && typeof params[key] === 'number') delete next[key]
  if (Object.keys(params).every((key) => next[key] === params[key])) return params
  return Object.keys(next).length ? next : undefined
}
