// The phone's clock can be minutes off. Whatever is compared with what a device or the cloud says, or sent to them, counts
// by the cloud's clock: `now()`. How long something has taken on this phone is still measured with `Date.now()`.

const second = 1000
/** How far the cloud's clock is ahead of the phone's. */
let ahead = 0

/** The cloud's time, in milliseconds. */
export const now = (): number => Date.now() + ahead

/** The next full hour: the default time of a new timer, for example. */
export function nextFullHour(): number {
  const time = new Date(now())
  return time.setHours(time.getHours() + 1, 0, 0, 0)
}

/**
 * Corrects `now()` by the date header of an answer from the cloud. That has whole seconds and was written some time between
 * request and answer, so the time changes only if it lies outside that span.
 */
export function learnTime(written: string | null | undefined, askedAt: number, answeredAt: number = Date.now()): void {
  const time = Date.parse(written ?? '')
  if (Number.isNaN(time) || answeredAt < askedAt) return // the phone's clock was set meanwhile
  ahead = Math.min(Math.max(ahead, time - answeredAt), time + second - askedAt)
}
