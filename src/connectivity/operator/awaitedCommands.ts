import type { Result } from '../../core/result'
import type { Params } from '../device'

/** A command whose effect is awaited. */
interface Awaited {
  wish: Params
  since: number
  /** Only a report through the cloud counts, as another device could send one in the home network. */
  fromCloud: boolean
  settle(): void
}

/** How long to wait for the reply after the device's report, as it may contain more. */
const replyFirst = 500
const awaited = new Map<string, Set<Awaited>>()

/** Whether a state has all values of the wish. A list may have further entries. */
export function contains(state: unknown, wish: unknown): boolean {
  if (typeof wish !== 'object' || wish === null) return wish === state
  if (typeof state !== 'object' || state === null) return false
  if (Array.isArray(wish))
    return Array.isArray(state) && wish.every((one) => state.some((other) => contains(other, one)))
  return Object.entries(wish).every(([key, value]) => contains((state as Params)[key], value))
}

/**
 * Waits for a device to report the wished state, as the reply to a command may get lost. `reported` resolves then. Call
 * `end` when it is no longer needed.
 */
export function awaitReport(
  deviceid: string,
  wish: Params,
  fromCloud = false,
): { reported: Promise<Result>; end(): void } {
  const all = awaited.get(deviceid) ?? new Set()
  awaited.set(deviceid, all)
  let timer: ReturnType<typeof setTimeout> | undefined
  let entry: Awaited
  const reported = new Promise<Result>((done) => {
    const settle = () => void (timer ??= setTimeout(() => done({ error: 0 }), replyFirst))
    entry = { wish, since: Date.now(), fromCloud, settle }
    all.add(entry)
  })
  const end = () => {
    clearTimeout(timer)
    all.delete(entry)
    if (!all.size) awaited.delete(deviceid)
  }
  return { reported, end }
}

let isOfHomeNetwork = false
/** Runs `note`, and marks the states noted in it as coming from the home network. */
export function fromHomeNetwork(note: () => void): void {
  isOfHomeNetwork = true
  try {
    note()
  } finally {
    isOfHomeNetwork = false
  }
}

/** Passes a device's new state to the commands that wait for it. `at`: the time of that state. */
export function noteState(deviceid: string, state: Params, at: number = Date.now()): void {
  for (const { wish, since, fromCloud, settle } of awaited.get(deviceid) ?? [])
    if (since <= at && !(fromCloud && isOfHomeNetwork) && contains(state, wish)) settle()
}
