/**
 * Replaces the entries that this app can read by `next`. All others stay in their places: newer clients have stored them.
 */
export function replaceReadable<T>(before: readonly T[], isRead: (one: T) => boolean, next: readonly T[]): T[] {
  const rest = [...next]
  return [...before.flatMap((one) => (isRead(one) ? rest.splice(0, 1) : [one])), ...rest]
}
