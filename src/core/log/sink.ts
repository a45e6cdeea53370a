export type Level = 'log' | 'info' | 'warn' | 'error'
export interface Entry {
  level: Level
  tag: string
  values: unknown[]
}

const waiting: Entry[] = []
let take: ((entry: Entry) => void) | undefined

/**
 * Where folders that the logger itself stands on (storage, above all) report to. Entries wait here until the logger
 * takes over, so neither needs to import the other.
 */
export function report(level: Level, tag: string, ...values: unknown[]): void {
  const entry = { level, tag, values }
  if (take) take(entry)
  else if (waiting.length < 200) waiting.push(entry)
}

export function takeOver(receive: (entry: Entry) => void): void {
  take = receive
  for (const entry of waiting.splice(0)) receive(entry)
}
