import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { afterAll, expect, vi } from 'vitest'
import { builtinEnvironments } from 'vitest/runtime'

/** What a worker keeps from one test file to the next. */
interface Worker {
  globals: Set<PropertyKey>
  timers: Set<NodeJS.Timeout>
  ports: Set<MessagePort>
  closeWindow?(): unknown
}
/** Where the worker's record is kept among the globals. */
const workerKey = Symbol.for('orvane.worker')
const globalScope = globalThis as unknown as Record<PropertyKey, unknown>

/** Records all timers, so that `cleanUp` can stop those that a file leaves running. */
function recordTimers(timers: Set<NodeJS.Timeout>): void {
  for (const name of ['setTimeout', 'setInterval'] as const) {
    const start = globalThis[name] as unknown as (...args: unknown[]) => NodeJS.Timeout
    const startAndNote = (...args: unknown[]) => {
      const timer = start(...args)
      timers.add(timer)
      return timer
    }
    globalScope[name] = Object.assign(startAndNote, start)
  }
}

/** Records a port of each message channel, so that `cleanUp` can close it: React opens one for each awaited `act`. */
function recordPorts(ports: Set<MessagePort>): void {
  globalThis.MessageChannel = class extends MessageChannel {
    constructor() {
      super()
      ports.add(this.port1) // the other port closes with it
    }
  }
}

/** Lets `vi.waitFor` wait longer, as the machine may be busy. */
function waitLonger(): void {
  const { waitFor } = vi
  vi.waitFor = (work, options = 15_000) => waitFor(work, options)
}

/**
 * Runs the pending steps of the storage when a test returns to real timers. Otherwise all that is stored later would
 * wait for ever.
 */
function keepStorageRunning(): void {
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
    globalScope['setImmediate'] = Object.assign(noted, start)
    return vi
  }
  vi.useRealTimers = () => {
    useRealTimers()
    for (const step of steps) setImmediate(step)
    return vi
  }
}

/** Prepares a new worker. */
function prepareWorker(): Worker {
  // Node 25 and newer have storages of their own, which would hide the window's.
  for (const name of ['localStorage', 'sessionStorage']) Reflect.deleteProperty(globalScope, name)
  const timers = new Set<NodeJS.Timeout>()
  const ports = new Set<MessagePort>()
  recordTimers(timers)
  recordPorts(ports)
  waitLonger()
  keepStorageRunning()
  return (globalScope[workerKey] = {
    timers,
    ports,
    globals: new Set([...Reflect.ownKeys(globalScope), workerKey, Symbol.for('orvane.phones')]),
  })
}

/** Removes what the last test file has loaded, rendered, stored or left running. */
async function cleanUp({ globals, timers, ports, closeWindow }: Worker): Promise<void> {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetModules()
  for (const timer of timers) clearTimeout(timer)
  timers.clear()
  for (const port of ports) port.close()
  ports.clear()
  await closeWindow?.()
  for (const name of Reflect.ownKeys(globalScope)) if (!globals.has(name)) Reflect.deleteProperty(globalScope, name)
  globalThis.indexedDB = new IDBFactory()
}

// Workers run several test files, as a new worker takes longer than most files. Each file starts clean.
const worker = (globalScope[workerKey] as Worker | undefined) ?? prepareWorker()
await cleanUp(worker)
if (expect.getState().environment === 'window') {
  const { teardown } = await builtinEnvironments['happy-dom'].setup(globalThis, {})
  const { happyDOM } = globalThis as unknown as { happyDOM: Record<'abort' | 'close', () => Promise<void>> }
  worker.closeWindow = async () => {
    await teardown(globalThis)
    await happyDOM.close() // without it the window stays in memory
  }
  // Ends all requests and lets no new one begin: one that fails after the last test would count as an error of the next file,
  // or of the whole run.
  afterAll(() => {
    vi.stubGlobal('fetch', () => new Promise(() => undefined))
    return happyDOM.abort()
  })
}
