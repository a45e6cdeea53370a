/*
 * Compares two records key by key and keeps the new values that differ, going down into nested
 * objects but taking lists whole.
 */
import type { Params } from '../device'

/**
 * `typeof` says "object" for lists and null too; their own names keep them out of the recursion,
 * where `Object.entries(null)` would throw.
 */
const getTypeName = (value: unknown): string =>
  Array.isArray(value) ? 'array' : value === null ? 'null' : typeof value

function isChanged(value: any, old: any): boolean {
  if (getTypeName(value) !== getTypeName(old)) return true
  if (!Array.isArray(value)) return value !== old
  return value.length !== old.length || value.some((one) => !old.includes(one))
}

/** The part of a light's state that has changed. Ignores the order of lists. */
export function getChangeSet(next: Params, previous?: Params): Params {
  if (!previous) return next
  const changes = Object.entries(next).flatMap(([key, value]): [string, unknown][] => {
    const old = previous[key]
    if (key in previous && getTypeName(value) === 'object' && getTypeName(old) === 'object')
      return [[key, getChangeSet(value, old)]]
    return !(key in previous) || isChanged(value, old) ? [[key, value]] : []
  })
  return Object.fromEntries(changes)
}
