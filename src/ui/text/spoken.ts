/** What a screen reader says of a row or card: all that can be read there, in one sentence. */
export const spoken = (...parts: readonly unknown[]): string =>
  parts.filter((part) => (typeof part === 'string' && part !== '') || typeof part === 'number').join(', ')
