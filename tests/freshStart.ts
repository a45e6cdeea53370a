import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { afterAll, expect, vi } from 'vitest'
import { builtinEnvironments } from 'vitest/runtime'

/** What a worker keeps from one test file to the next. */
interface Worker {
  globals: Set<PropertyKey>
  timers: Set<NodeJS.Timeout>
  closeWindow?(): unknown
}
const place = Symbol.for('orvane.worker')
const world = globalThis as unknown as Record<PropertyKey, unknown>

/** Notes the timers that start, to stop those that a file leaves running. */
function noteTimers(timers: Set<NodeJS.Timeout>): void {
  for (const name of ['setTimeout', 'setInterval'] as const) {
    const start = globalThis[name] as unknown as (...args: unknown[]) => NodeJS.Timeout
    const noted = (...args: unknown[]) => {
      const timer = start(...args)
      timers.add(timer)
      return timer
    }
    world[name] = Object.assign(noted, start)
  }
}

/** Lets `vi.waitFor` wait longer, as the machine may be busy. */
function waitLonger(): void {
  const { waitFor } = vi
  vi.waitFor = (work, options = 15_000) => waitFor(work, options)
}

/**
 * Lets the storage go on with the real timers after a test with fake ones. Otherwise all that is stored later would
 * wait for ever.
 */
function keepSteps(): void {
  const { useFakeTimers, useRealTimers } = vi
  const steps = new Set<() => void>()
  vi.useFakeTimers = (options) => {
    useFakeTimers(options)
    const start = globalThis.setImmediate
    if (!('clock' in start)) return vi // the test has only a few things faked
    const noted = (work: () => void) => {
      const step = () => void (steps.delete(step) && work())
      steps.add(step)
      return start(step)
    }
    world['setImmediate'] = Object.assign(noted, start)
    return vi
  }
  vi.useRealTimers = () => {
    useRealTimers()
    for (const step of steps) setImmediate(step)
    return vi
  }
}

/** Prepares a new worker. */
function begin(): Worker {
  const timers = new Set<NodeJS.Timeout>()
  noteTimers(timers)
  waitLonger()
  keepSteps()
  return (world[place] = { timers, globals: new Set([...Reflect.ownKeys(world), place, Symbol.for('orvane.phones')]) })
}

/** Removes what the last test file has loaded, drawn, stored or left running. */
async function clear({ globals, timers, closeWindow }: Worker): Promise<void> {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetModules()
  for (const timer of timers) clearTimeout(timer)
  timers.clear()
  await closeWindow?.()
  for (const name of Reflect.ownKeys(world)) if (!globals.has(name)) Reflect.deleteProperty(world, name)
  globalThis.indexedDB = new IDBFactory()
}

// Workers run several test files, as a new worker takes longer than most files. Each file starts clean.
const worker = (world[place] as Worker | undefined) ?? begin()
await clear(worker)
if (expect.getState().environment === 'window') {
  const { teardown } = await builtinEnvironments['happy-dom'].setup(globalThis, {})
  worker.closeWindow = () => teardown(globalThis)
  const { happyDOM } = globalThis as unknown as { happyDOM: { abort(): Promise<void> } }
  afterAll(() => happyDOM.abort()) // a request that fails after the test would count as an error of the next one
}
