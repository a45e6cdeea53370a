const toParts = (version: string | undefined): number[] =>
  version ? version.split('.').map((part) => Number.parseInt(part, 10)) : []

/** Compares two versions such as "1.10.2"; above 0 if the first is newer. A missing part is lower than any other. */
export function compareVersions(a: string | undefined, b: string | undefined): number {
  const [left, right] = [toParts(a), toParts(b)]
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? -1) - (right[i] ?? -1)
    if (difference !== 0) return difference // not a number, when a part isn't one: then neither is newer
  }
  return 0
}
