/** Rows of the wheels for hours, minutes and seconds. */
export type Rows = readonly [hour: number, minute: number, second: number]

/** In seconds, the limits that sensors accept. */
export const minDuration = 15
const maxDuration = 12 * 3600 - 1
/** Index of the wheel of seconds. */
const secondsWheel = 2

/** Whether the time is below a minute: the wheel of seconds then begins at `minDuration`. */
export const isShort = ([hour, minute]: Rows): boolean => !hour && !minute

/** The rows of the wheels for a time in seconds. */
export function toRows(duration: number): Rows {
  const time = Math.min(maxDuration, Math.max(minDuration, Math.floor(duration) || 0))
  const rest = time % 60
  return [Math.floor(time / 3600), Math.floor((time % 3600) / 60), time < 60 ? rest - minDuration : rest]
}
export const toSeconds = (rows: Rows): number =>
  isShort(rows) ? rows[secondsWheel] + minDuration : rows[0] * 3600 + rows[1] * 60 + rows[secondsWheel]

/** Turns one wheel. The wheel of seconds has other rows below a minute: then it starts at its first one. */
export function turnWheel(rows: Rows, column: number, index: number): Rows {
  const next = Object.assign([...rows], { [column]: index }) as unknown as Rows
  return isShort(next) && column !== secondsWheel ? [0, 0, 0] : next
}
