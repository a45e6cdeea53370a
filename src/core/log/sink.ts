import { maxWaiting } from '../config/logging'

export interface LogEntry {
  type: 'info' | 'warn' | 'error'
  createDate: Date
  source: string
}

/** Log entries that are not in a file yet. */
export const waiting: LogEntry[] = []

let notifyListener: ((entry: LogEntry) => void) | undefined

/** Calls `listener` for each new entry. Returns a function that stops this. */
export function onNewEntry(listener: (entry: LogEntry) => void): () => void {
  notifyListener = listener
  return () => {
    if (notifyListener === listener) notifyListener = undefined
  }
}

/** Drops the oldest entries if too many wait. */
export const dropOldest = (): unknown => waiting.splice(0, waiting.length - maxWaiting)

/** A value as it is written into a log line. */
function toText(value: unknown): string {
  if (typeof value === 'boolean') return `${value} `
  if (typeof value !== 'object') return String(value)
  try {
    return `${JSON.stringify(value)} `
  } catch {
    return '[no JSON]'
  }
}

/** Joins the values of a log entry without blanks: callers add their own. */
export const jsonResetStr = (values: readonly unknown[]): string => values.map(toText).join('')

/** Logs an entry. For code that `LogUtil` itself needs, such as the storage; all other code calls `LogUtil`. */
export function report(type: LogEntry['type'], ...values: unknown[]): void {
  const entry = { type, createDate: new Date(), source: jsonResetStr(values) }
  waiting.push(entry)
  dropOldest()
  notifyListener?.(entry)
}
