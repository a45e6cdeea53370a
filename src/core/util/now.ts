// The phone's clock can be minutes off. Whatever is compared with what a device or the cloud says, or sent to them, counts
// by the cloud's clock: `now()`. How long something has taken on this phone is still measured with `Date.now()`.

const second = 1000
/** How far the cloud's clock is ahead of the phone's. */
let ahead = 0

export const now = (): number => Date.now() + ahead

/** The time proposed for something new, as the present minute would be over before it is saved. */
export function nextFullHour(): number {
  const time = new Date(now())
  return time.setHours(time.getHours() + 1, 0, 0, 0)
}

/**
 * Takes the time that stands on an answer, in whole seconds. It was written somewhere between question and answer, so that
 * a phone whose clock is right keeps its own time.
 */
export function learnTime(written: string | null | undefined, askedAt: number, answeredAt: number = Date.now()): void {
  const time = Date.parse(written ?? '')
  if (Number.isNaN(time) || answeredAt < askedAt) return // the phone's clock was set meanwhile
  ahead = Math.min(Math.max(ahead, time - answeredAt), time + second - askedAt)
}
