/** Rows of the wheels for hours, minutes and seconds. */
export type Rows = readonly [hour: number, minute: number, second: number]

export const shortest = 15
const longest = 12 * 3600 - 1
const seconds = 2

/** Below a minute the wheel of seconds begins at the shortest time that sensors take. */
export const isShort = ([hour, minute]: Rows): boolean => !hour && !minute

export function toRows(duration: number): Rows {
  const time = Math.min(longest, Math.max(shortest, Math.floor(duration) || 0))
  const rest = time % 60
  return [Math.floor(time / 3600), Math.floor((time % 3600) / 60), time < 60 ? rest - shortest : rest]
}
export const toSeconds = (rows: Rows): number =>
  isShort(rows) ? rows[seconds] + shortest : rows[0] * 3600 + rows[1] * 60 + rows[seconds]

/** Turns one wheel. The wheel of seconds has other rows below a minute: then it starts at its first one. */
export function turnWheel(rows: Rows, column: number, index: number): Rows {
  const next = Object.assign([...rows], { [column]: index }) as unknown as Rows
  return isShort(next) && column !== seconds ? [0, 0, 0] : next
}
