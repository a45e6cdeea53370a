import type { Result } from '../../core/result'
import type { Params } from '../device'

interface Awaited {
  wish: Params
  since: number
  /** Only a report through the cloud counts: in the home network another device may speak for this one. */
  fromCloud: boolean
  settle(): void
}

/** The reply itself may say more, so it gets this head start. */
const replyFirst = 500
const awaited = new Map<string, Set<Awaited>>()

/** Whether the state has all values of the wish. Of a list only the entries in the wish count. */
export function contains(state: unknown, wish: unknown): boolean {
  if (typeof wish !== 'object' || wish === null) return wish === state
  if (typeof state !== 'object' || state === null) return false
  if (Array.isArray(wish))
    return Array.isArray(state) && wish.every((one) => state.some((other) => contains(other, one)))
  return Object.entries(wish).every(([key, value]) => contains((state as Params)[key], value))
}

/**
 * The reply may be lost although the device has done the command. `reported` resolves as soon as the device reports the wished
 * state. Call `end` when that no longer matters.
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
/** For states that come from the home network only. */
export function fromHomeNetwork(note: () => void): void {
  isOfHomeNetwork = true
  try {
    note()
  } finally {
    isOfHomeNetwork = false
  }
}

/** A device's state has become known, by whatever road; `at`: as it was then. */
export function noteState(deviceid: string, state: Params, at: number = Date.now()): void {
  for (const { wish, since, fromCloud, settle } of awaited.get(deviceid) ?? [])
    if (since <= at && !(fromCloud && isOfHomeNetwork) && contains(state, wish)) settle()
}
