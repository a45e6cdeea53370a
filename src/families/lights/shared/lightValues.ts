import { readNumber, toRecord } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'

/**
 * Merges a report into a record such as `{ br, ct }`. Numbers that other apps have stored as texts are converted;
 * unreadable values are ignored.
 */
export function mergeLight<L extends object>(known: L, report: unknown): L {
  const read = Object.entries(toRecord(report)).flatMap(([key, value]) => {
    const before = (known as Params)[key]
    if (typeof before === 'number') return [[key, readNumber(value) ?? before]]
    return Array.isArray(before) && !Array.isArray(value) ? [] : [[key, value]]
  })
  return { ...known, ...Object.fromEntries(read) }
}
