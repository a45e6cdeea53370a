import type { Result } from '../../core/result'
import type { Params } from '../device'

interface Awaited {
  wish: Params
  since: number
  settle(): void
}

/** The reply itself may say more, so it gets this head start. */
const replyFirst = 500
const awaited = new Map<string, Set<Awaited>>()

/** Whether a state contains all that was wished for; of a list, the entries that were named. */
function holds(wish: unknown, state: unknown): boolean {
  if (typeof wish !== 'object' || wish === null) return wish === state
  if (typeof state !== 'object' || state === null) return false
  if (Array.isArray(wish)) return Array.isArray(state) && wish.every((one) => state.some((other) => holds(one, other)))
  return Object.entries(wish).every(([key, value]) => holds(value, (state as Params)[key]))
}

/**
 * A reply is lost with its connection, and the device has obeyed nevertheless. `reported` succeeds as soon as the device's
 * state tells so; `end` when it no longer matters.
 */
export function awaitReport(deviceid: string, wish: Params): { reported: Promise<Result>; end(): void } {
  const all = awaited.get(deviceid) ?? new Set()
  awaited.set(deviceid, all)
  let timer: ReturnType<typeof setTimeout> | undefined
  let entry: Awaited
  const reported = new Promise<Result>((done) => {
    const settle = () => void (timer ??= setTimeout(() => done({ error: 0 }), replyFirst))
    entry = { wish, since: Date.now(), settle }
    all.add(entry)
  })
  const end = () => {
    clearTimeout(timer)
    all.delete(entry)
    if (!all.size) awaited.delete(deviceid)
  }
  return { reported, end }
}

/** A device's state has become known, by whatever road; `at`: as it was then. */
export function noteState(deviceid: string, state: Params, at: number = Date.now()): void {
  for (const { wish, since, settle } of awaited.get(deviceid) ?? []) if (since <= at && holds(wish, state)) settle()
}
