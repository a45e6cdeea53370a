// Data of the cloud and of devices may hold anything. These functions give it the expected type where it is read.

/** A text, or a number as text; empty for anything else. */
export const toText = (value: unknown): string =>
  typeof value === 'string' ? value : typeof value === 'number' ? String(value) : ''

/** A number, also from its text; undefined for anything else. */
export function readNumber(value: unknown): number | undefined {
  if (typeof value === 'string' ? !value.trim() : typeof value !== 'number') return undefined
  const number = Number(value)
  return Number.isFinite(number) ? number : undefined
}
/** Like `readNumber`, with a default for what is no number. */
export const toNumber = (value: unknown, fallback = 0): number => readNumber(value) ?? fallback

/** The list itself, or an empty one for anything else. */
export const toList = <T>(value: unknown): T[] => (Array.isArray(value) ? (value as T[]) : [])
/** The numbers of a list, also those that are stored as texts. Leaves out anything else. */
export const toNumbers = (list: unknown): number[] => toList(list).flatMap((one) => readNumber(one) ?? [])

/** Whether this is an object, but not a list. */
export const isRecord = (value: unknown): value is Record<string, any> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
/** The object itself, or an empty one for anything else. */
export const toRecord = (value: unknown): Record<string, any> => (isRecord(value) ? value : {})

/** `table[word]` for a text from outside. The plain form would also find members of every object, like "constructor". */
export const lookUp = <T>(table: Readonly<Record<string, T>>, word: unknown): T | undefined =>
  typeof word === 'string' && Object.hasOwn(table, word) ? table[word] : undefined
