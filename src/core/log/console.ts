import type { LogEntry } from './sink'

const operations = ['info', 'log', 'warn', 'debug', 'error', 'assert'] as const

/** Silences the console on phones, as a computer connected to the phone could read it. Returns what logs an entry there. */
export function openConsole(): (entry: LogEntry) => void {
  const silence = () => undefined
  for (const operation of operations) console[operation] = silence
  return silence
}
