import type { LogEntry } from './sink'

const operations = ['info', 'log', 'warn', 'debug', 'error', 'assert'] as const

/** Silences the console on phones, as a connected computer could read it. Returns a function that ignores log entries. */
export function openConsole(): (entry: LogEntry) => void {
  const silence = () => undefined
  for (const operation of operations) console[operation] = silence
  return silence
}
