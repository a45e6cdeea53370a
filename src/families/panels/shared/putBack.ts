/** A list as it was, with `next` in place of the entries that can be read: the others belong to clients that know more. */
export function putBack<T>(before: readonly T[], isRead: (one: T) => boolean, next: readonly T[]): T[] {
  const rest = [...next]
  return [...before.flatMap((one) => (isRead(one) ? rest.splice(0, 1) : [one])), ...rest]
}
