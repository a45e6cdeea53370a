// Records from outside may hold anything. They take their shape where they are read, so that no page has to ask.

/** A name or a line to be drawn; nothing for what is no text. */
export const toText = (value: unknown): string =>
  typeof value === 'string' ? value : typeof value === 'number' ? String(value) : ''

/** A number, or a text that is one; nothing for what isn't known. */
export function readNumber(value: unknown): number | undefined {
  if (typeof value === 'string' ? !value.trim() : typeof value !== 'number') return undefined
  const number = Number(value)
  return Number.isFinite(number) ? number : undefined
}
export const toNumber = (value: unknown, usual = 0): number => readNumber(value) ?? usual

export const toList = <T>(value: unknown): T[] => (Array.isArray(value) ? (value as T[]) : [])
/** Those that can be read: other clients store days of the week as texts. */
export const toNumbers = (list: unknown): number[] => toList(list).flatMap((one) => readNumber(one) ?? [])

export const isRecord = (value: unknown): value is Record<string, any> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
export const toRecord = (value: unknown): Record<string, any> => (isRecord(value) ? value : {})

/** Looks up a text from outside. Plain `table[word]` would also find members that every object has, like "constructor". */
export const lookUp = <T>(table: Readonly<Record<string, T>>, word: unknown): T | undefined =>
  typeof word === 'string' && Object.hasOwn(table, word) ? table[word] : undefined
