import { readNumber, toRecord } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'

/**
 * A light in a record of its own, such as `{ br, ct }`, as a report changes it. Other apps have stored numbers as texts, with
 * which nobody may count; what can't be read stays as it was.
 */
export function mergeLight<L extends object>(known: L, told: unknown): L {
  const read = Object.entries(toRecord(told)).flatMap(([key, value]) => {
    const before = (known as Params)[key]
    if (typeof before === 'number') return [[key, readNumber(value) ?? before]]
    return Array.isArray(before) && !Array.isArray(value) ? [] : [[key, value]]
  })
  return { ...known, ...Object.fromEntries(read) }
}
