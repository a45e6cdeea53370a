/** Joins all texts of a row or card to one sentence, for screen readers. */
export const spoken = (...parts: readonly unknown[]): string =>
  parts.filter((part) => (typeof part === 'string' && part !== '') || typeof part === 'number').join(', ')
