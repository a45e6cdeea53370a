import { toJS } from 'mobx'

/** An entry of a list, identified by its `id`. */
export interface Entry {
  readonly id: string | number
}
type Fields = Record<string, unknown>

const isPlain = (value: unknown): value is Fields => {
  const prototype = value && typeof value === 'object' ? Object.getPrototypeOf(value) : undefined
  return prototype === Object.prototype || prototype === null
}
/** Turns a list of plain ids into entries, so that it can be merged one by one; `toIds` turns it back. */
export const toEntries = (ids: readonly string[]): readonly { readonly id: string }[] => ids.map((id) => ({ id }))
/** Reverses `toEntries`. */
export const toIds = (entries: readonly Entry[]): string[] => entries.map(({ id }) => String(id))

const idOf = (value: unknown): Entry['id'] | undefined => (value as Partial<Entry> | null | undefined)?.id

/** Some clients write numbers as texts. */
const toComparable = (value: unknown): unknown => (typeof value === 'number' ? String(value) : value)

/**
 * Compares what would be sent: the order of fields doesn't count, one that is `undefined` counts as missing, and a number is
 * the same when it is written as a text.
 */
export function isSame(a: unknown, b: unknown): boolean {
  if (toComparable(a) === toComparable(b)) return true
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((one, place) => isSame(one, b[place]))
  if (!isPlain(a) || !isPlain(b)) return false
  return [...new Set([...Object.keys(a), ...Object.keys(b)])].every((key) => isSame(a[key], b[key]))
}

/** Puts the `arranged` entries into their new order; all others keep their place: `[a, x, b]` and `[b, a]` give `[b, x, a]`. */
export function mergeOrder<T>(all: readonly T[], arranged: readonly T[]): T[] {
  const known = new Set(all)
  const next = arranged.filter((one) => known.has(one))
  const moving = new Set(next)
  return all.map((one) => (moving.has(one) ? next.shift()! : one))
}

/**
 * Takes an entry out of a list, or adds it. One that is in the `stored` list comes back as it is there and in its old place, so
 * that nothing has changed after two presses.
 */
export function toggleEntry<E extends Entry>(list: readonly E[], entry: E, stored: readonly E[]): E[] {
  const findIn = (all: readonly E[], { id }: E) => all.find((one) => one.id === id)
  if (findIn(list, entry)) return list.filter(({ id }) => id !== entry.id)
  const next = [...list, findIn(stored, entry) ?? entry]
  return [...stored.flatMap((old) => findIn(next, old) ?? []), ...next.filter((one) => !findIn(stored, one))]
}

/** Takes the `fresh` record, and changes the fields that differ between `opened` and `mine`. */
function mergeFields(opened: Fields, mine: Fields, fresh: Fields, merge: Merge): Fields {
  const next = { ...fresh }
  for (const key of new Set([...Object.keys(opened), ...Object.keys(mine)])) {
    if (isSame(opened[key], mine[key])) continue
    next[key] = merge(opened[key], mine[key], fresh[key], key)
    if (next[key] === undefined) delete next[key]
  }
  return next
}

/** The entries by their ids, as searching a long list for each would be slow. */
function indexOf(list: readonly unknown[]): ReadonlyMap<unknown, unknown> {
  const index = new Map<unknown, unknown>()
  for (const one of list) if (idOf(one) !== undefined && !index.has(idOf(one))) index.set(idOf(one), one)
  return index
}

/**
 * Merges two versions of a list by the ids of its entries: first the changes and deletions, then the user's new order, then the
 * entries that the user has added, each behind the neighbour that it has in `mine`. Entries without an id stay where they are.
 */
function mergeEntries(opened: readonly unknown[], mine: readonly unknown[], fresh: readonly unknown[]): unknown[] {
  const idsOf = (list: readonly unknown[]) => list.map(idOf).filter((id) => id !== undefined)
  const [before, wishes] = [indexOf(opened), indexOf(mine)]
  const ids = idsOf(mine)
  const merged = fresh.flatMap((one) => {
    const id = idOf(one)
    const [old, wish] = id === undefined ? [undefined, one] : [before.get(id), wishes.get(id)]
    if (wish === undefined) return old === undefined ? [one] : []
    return [isPlain(old) && isPlain(wish) ? mergeFields(old, wish, one as Fields, takeMine) : wish]
  })
  const stayed = idsOf(opened).filter((id) => wishes.has(id))
  const remained = new Set(stayed)
  const arranged = ids.filter((id) => remained.has(id))
  const order = mergeOrder(idsOf(merged), arranged)
  const last = indexOf(merged)
  const sorted = isSame(stayed, arranged)
    ? merged
    : merged.map((one) => (idOf(one) === undefined ? one : (last.get(order.shift()) ?? one)))
  const there = new Set(idsOf(sorted))
  for (const [place, id] of ids.entries()) {
    const wish = wishes.get(id)
    // another phone has deleted it: it comes back only if the user has edited it here
    if (there.has(id) || isSame(before.get(id), wish)) continue
    const neighbour = ids.slice(0, place).findLast((other) => there.has(other))
    const after = neighbour === undefined ? -1 : sorted.findIndex((one) => idOf(one) === neighbour)
    sorted.splice(place && after < 0 ? sorted.length : after + 1, 0, wish)
    there.add(id)
  }
  return sorted
}

type Merge = (opened: unknown, mine: unknown, fresh: unknown, key?: string) => unknown
const takeMine: Merge = (_opened, mine) => mine
/** A list whose entries have ids is merged one by one; any other value is one choice. */
function mergeValue(opened: unknown = [], mine: unknown, fresh: unknown = []): unknown {
  if (!Array.isArray(opened) || !Array.isArray(mine) || !Array.isArray(fresh)) return mine
  return [...opened, ...mine].some((one) => idOf(one) !== undefined) ? mergeEntries(opened, mine, fresh) : mine
}

/**
 * Applies the user's edits, from `opened` to `mine`, to the `fresh` record, which other phones may have changed since. If the
 * user renames a scene while another phone adds a lamp to it, the result has the new name and the lamp.
 *
 * Fields, entries of lists that have an `id`, and their fields are merged one by one. A value deeper inside (a colour, a list
 * of weekdays) is replaced as a whole, unless `records` names its field. A list of plain ids is replaced as a whole, too: use
 * `toEntries` to merge it.
 */
export function mergeEdits<T extends object>(opened: T, mine: T, fresh: T, records: readonly string[] = []): T {
  const [before, wish, now] = [toJS(opened), toJS(mine), toJS(fresh)]
  if (isSame(before, wish)) return now
  if (Array.isArray(now)) return mergeValue(before, wish, now) as T
  const merge: Merge = (a, b, c, key) =>
    records.includes(key!) && isPlain(a) && isPlain(b) && isPlain(c)
      ? mergeFields(a, b, c, takeMine)
      : mergeValue(a, b, c)
  return mergeFields(before as Fields, wish as Fields, now as Fields, merge) as T
}
