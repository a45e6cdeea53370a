import { twoDigits } from './digits'
import { colord } from 'colord'
import { getRandomBytes } from '../../native/services'
import { nativeSleep } from '../../native/timers'
import { bytesToHex, utf8ToBytes } from './crypto'
import { createRandomText, createSequence, createUUID } from './identifiers'

let collator: Intl.Collator | undefined
const compareCharacters = (a: string, b: string) => (collator ??= new Intl.Collator('zh-CN')).compare(a, b)

/**
 * Compares names for sorting, by the first place where they differ. A character that its name already has further left comes
 * first ("aab" before "abc"); otherwise Chinese collation decides.
 */
function compareNames(a: string, b: string): number {
  let place = 0
  while (place < a.length && a[place] === b[place]) place++
  const [left, right] = [a[place], b[place]]
  if (!left || !right) return Math.sign(a.length - b.length)
  return Math.sign(a.indexOf(left) - b.indexOf(right) || compareCharacters(left, right))
}

const sleep = (milliseconds: number): Promise<void> => new Promise((done) => setTimeout(done, milliseconds))

/**
 * Converts a time of day such as "07:30" to UTC, or back. `crossDay`: UTC's date is the day before, or the phone's date is
 * the day after. A text that is no time is returned unchanged.
 */
function UTCTimeTranslate(text: string, toUTC?: boolean): { value: string; crossDay: boolean }
function UTCTimeTranslate(text: string, toUTC = true): { value: string; crossDay: boolean } | string {
  const time = text.replace('(+1)', '')
  if (!time.includes(':')) return time
  const [hours, minutes] = time.split(':').map(Number) as [number, number]
  const offset = new Date().getTimezoneOffset()
  const sum = 60 * hours + minutes + (toUTC ? offset : -offset)
  const rest = (sum + 1440) % 1440
  return {
    value: `${twoDigits(Math.floor(rest / 60))}:${twoDigits(rest % 60)}`,
    crossDay: toUTC ? sum < 0 : sum >= 1440,
  }
}

/** A number as bytes, the low byte first. */
function number2Uint8Array(number: number): Uint8Array {
  const bytes: number[] = []
  do {
    bytes.push(number % 256)
    number = Math.floor(number / 256)
  } while (number)
  return Uint8Array.from(bytes)
}

/** Compares dotted versions number by number; a missing one counts as 0. */
function compareVersion(a = '', b = ''): number {
  const [left, right] = [a, b].map((version) => version.split('.').map((part) => Number.parseInt(part, 10) || 0))
  for (let i = 0; i < Math.max(left!.length, right!.length); i++) {
    const difference = (left![i] ?? 0) - (right![i] ?? 0)
    if (difference) return Math.sign(difference)
  }
  return 0
}

/** Runs an operation; fails with the error "timeout" if it takes too long. */
async function timeoutCall<A extends unknown[], T>(
  operation: (...args: A) => T | Promise<T>,
  milliseconds: number,
  ...args: A
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error('timeout')), milliseconds)
  })
  try {
    return await Promise.race([operation(...args), end])
  } finally {
    clearTimeout(timer)
  }
}

/** Whether an error of `timeoutCall` means that the time was over. */
export const isTimeout = (error: unknown): boolean => (error as Error | undefined)?.message === 'timeout'

/** Small helpers that screens and services all over the app share. */
export const CommonUtils = {
  /** Compares two records by name, for sorting. */
  characterSorting: (a: { name: string }, b: { name: string }): number => compareNames(a.name, b.name),
  /** Compares two records by one of their fields, for sorting. */
  _characterSort: <K extends string>(a: Record<K, string>, b: Record<K, string>, field: K): number =>
    compareNames(a[field], b[field]),

  // Two names for the same function: 16 random letters and digits
  s16: createRandomText,
  create16Uiid: createRandomText,
  /** A unique number for a request, by which its reply is recognised. */
  createSequence,
  _createUUID: createUUID,
  /** `count` random bytes in hexadecimal digits, as in a device's radio address. */
  creatRandomNumber: (count: number): string => bytesToHex(getRandomBytes(count)),

  /** UTF-8 bytes as signed numbers, which native modules expect. */
  strToUtf8Bytes: (text: string): number[] => Array.from(utf8ToBytes(text), (byte) => (byte > 127 ? byte - 256 : byte)),
  number2Uint8Array,
  /** The number in these bytes, the high byte first. */
  uint8Array2NumberFromBig: (bytes: ArrayLike<number>): number =>
    Array.from(bytes).reduce((number, byte) => number * 256 + byte, 0),
  /** The first `count` bytes of a hexadecimal text, filled up with zeros. */
  getAddr: (text = '', count = Math.ceil(text.length / 2)): number[] =>
    Array.from({ length: count }, (_, i) => Number.parseInt(text.slice(2 * i, 2 * i + 2), 16) || 0),
  rgbToHex: (r: number, g: number, b: number): string => colord({ r, g, b }).toHex(),

  UTCTimeTranslate,
  compareVersion,
  /** The items of the first list that aren't in the second. */
  difference: <T>(from: readonly T[], without: readonly T[]): T[] => from.filter((item) => !without.includes(item)),
  intersection: <T>(a: readonly T[], b: readonly T[]): T[] => a.filter((item) => b.includes(item)),
  /** A storage card's size, which cameras give in megabytes, as gigabytes. Without a card it stays the number 0. */
  TFCardMemoryTranslate: (size: number | string): string | number =>
    Number(size) ? `${Math.round((Number(size) / 1024) * 100) / 100}G` : 0,

  sleep,
  /** Like `sleep`, but goes on while the app is in the background. */
  nativeSleep,
  timeoutCall,
}
