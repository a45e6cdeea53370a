import type { LogEntry } from './sink'

const operations = ['info', 'log', 'warn', 'debug', 'error', 'assert'] as const

/** On a phone the console is silent: a computer at the phone's cable could read along. */
export function openConsole(): (entry: LogEntry) => void {
  const silence = () => undefined
  for (const operation of operations) console[operation] = silence
  return silence
}
