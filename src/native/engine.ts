// Standard functions that browsers have and the phones' engine lacks. Phone entries load it before the app.

import { URL, URLSearchParams } from 'react-native-url-polyfill'

/** A deep copy of plain data. */
function copyData<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copyData) as T
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, copyData(part)])) as T
}

globalThis.structuredClone ??= copyData
// React Native's own versions read many addresses differently from browsers
Object.assign(globalThis, { URL, URLSearchParams })

if (!('toSorted' in Array.prototype)) {
  const value = function <T>(this: T[], compare?: (one: T, other: T) => number) {
    return [...this].sort(compare)
  }
  Object.defineProperty(Array.prototype, 'toSorted', { value, configurable: true, writable: true })
}

type Work = (...values: unknown[]) => void
/** React Native's scheduler, which also works in the background. */
interface Scheduler {
  unstable_NormalPriority: number
  unstable_scheduleCallback(priority: number, work: () => void): object
}
const { nativeRuntimeScheduler: scheduler } = globalThis as { nativeRuntimeScheduler?: Scheduler }

/**
 * Lets `setTimeout` without a delay work while the app is in the background, where Android stops React Native's timers.
 * Each answer to `fetch` needs one.
 */
function runTimersInBackground({ unstable_scheduleCallback, unstable_NormalPriority }: Scheduler): void {
  const { setTimeout, clearTimeout } = globalThis
  const waiting = new Set<unknown>()
  let last = 0
  const start = (work: Work, delay?: number, ...values: unknown[]) => {
    if (Number(delay) > 0) return setTimeout(work, delay, ...values)
    const id = --last // the phone's own count upwards
    waiting.add(id)
    unstable_scheduleCallback(unstable_NormalPriority, () => {
      if (waiting.delete(id)) work(...values)
    })
    return id
  }
  const stop = (id?: number) => void (waiting.delete(id) || clearTimeout(id))
  Object.assign(globalThis, { setTimeout: start, clearTimeout: stop })
}
if (scheduler) runTimersInBackground(scheduler)
