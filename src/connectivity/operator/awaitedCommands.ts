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

/** Whether a state has all that was wished for; of a list, the entries that were named. */
export function contains(state: unknown, wish: unknown): boolean {
  if (typeof wish !== 'object' || wish === null) return wish === state
  if (typeof state !== 'object' || state === null) return false
  if (Array.isArray(wish))
    return Array.isArray(state) && wish.every((one) => state.some((other) => contains(other, one)))
  return Object.entries(wish).every(([key, value]) => contains((state as Params)[key], value))
}

/**
 * A reply is lost with its connection, and the device has obeyed nevertheless. `reported` succeeds as soon as the device's
 * state tells so; `end` when it no longer matters.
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

let isHearsay = false
/** What is noted meanwhile was said on the local network alone. */
export function asHearsay(note: () => void): void {
  isHearsay = true
  try {
    note()
  } finally {
    isHearsay = false
  }
}

/** `isSure`: it wasn't said on the local network alone. */
type Follower = (state: Params, at: number, isSure: boolean) => void
const followers = new Map<string, Set<Follower>>()
/** Hands over all that becomes known of a device's state; answers how to stop. */
export function followState(deviceid: string, take: Follower): () => void {
  const all = followers.get(deviceid) ?? new Set()
  followers.set(deviceid, all.add(take))
  return () => {
    if (all.delete(take) && !all.size) followers.delete(deviceid)
  }
}

/** A device's state has become known, by whatever road; `at`: as it was then. */
export function noteState(deviceid: string, state: Params, at: number = Date.now()): void {
  for (const take of followers.get(deviceid) ?? []) take(state, at, !isHearsay)
  for (const { wish, since, fromCloud, settle } of awaited.get(deviceid) ?? [])
    if (since <= at && !(fromCloud && isHearsay) && contains(state, wish)) settle()
}
