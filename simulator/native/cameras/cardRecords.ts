import type { Camera, CardRecord } from './Camera'

const hour = 3_600_000
const day = 24 * hour
/** Kinds of recordings: all day, person, plan, event. */
const kinds = [0, 1, 3, 5]

/** Twelve recordings over three days, the newest first; one is from 22:13, and one has lost its time. */
export function getCardRecords(camera: Camera): CardRecord[] {
  if (!camera.cardRecords) {
    const now = Date.now()
    const today = now - (now % day)
    const times = [20, 17.5, 14, 9].flatMap((at) => [1, 2, 3].map((days) => today - days * day + at * hour))
    times.sort((a, b) => b - a)
    times[0] = today - day + 22 * hour + 13 * 60_000
    times[times.length - 1] = 0
    camera.cardRecords = times.map((utcTime, place) => ({
      utcTime,
      buffer: `card-${place + 1}`,
      event: kinds[place % kinds.length]!,
    }))
  }
  return camera.cardRecords
}
