import { mostWaiting } from '../config/logging'

export interface LogEntry {
  type: 'info' | 'warn' | 'error'
  createDate: Date
  source: string
}

/** What has been logged and is not in a file yet. */
export const waiting: LogEntry[] = []

let tell: ((entry: LogEntry) => void) | undefined

/** Calls back for each new entry; answers how to stop. */
export function onNewEntry(listener: (entry: LogEntry) => void): () => void {
  tell = listener
  return () => {
    if (tell === listener) tell = undefined
  }
}

export const dropOldest = (): unknown => waiting.splice(0, waiting.length - mostWaiting)

function toText(value: unknown): string {
  if (typeof value === 'boolean') return `${value} `
  if (typeof value !== 'object') return String(value)
  try {
    return `${JSON.stringify(value)} `
  } catch {
    return '[no JSON]'
  }
}

/** Nothing stands between the values: callers put blanks into their tags and texts. */
export const jsonResetStr = (values: readonly unknown[]): string => values.map(toText).join('')

/**
 * Where everything is logged. Folders that the logger itself stands on (storage, above all) report here and not to the
 * logger, so that neither imports the other.
 */
export function report(type: LogEntry['type'], ...values: unknown[]): void {
  const entry = { type, createDate: new Date(), source: jsonResetStr(values) }
  waiting.push(entry)
  dropOldest()
  tell?.(entry)
}
