/** Width and height of the pad on which the user draws the pattern that unlocks the app. */
export const padSize = 300
const places = [50, 150, 250]
/** The centres of the pad's nine dots in reading order. Their numbers in a pattern begin at 1. */
export const dots = places.flatMap((y) => places.map((x) => ({ x, y })))
/** How far from its centre a dot can be touched. */
const reach = 34

/** The number of the dot at this place. */
export const findDot = (x: number, y: number): number | undefined => {
  const index = dots.findIndex((dot) => Math.hypot(dot.x - x, dot.y - y) < reach)
  return index < 0 ? undefined : index + 1
}

/** Adds a dot, and the one that a straight line to it crosses. Each dot counts once. */
export function addDot(pattern: readonly number[], dot: number): readonly number[] {
  if (pattern.includes(dot)) return pattern
  const from = dots[(pattern.at(-1) ?? dot) - 1]!
  const to = dots[dot - 1]!
  const middle = findDot((from.x + to.x) / 2, (from.y + to.y) / 2)
  const isCrossed = middle && middle !== dot && !pattern.includes(middle)
  return isCrossed ? [...pattern, middle, dot] : [...pattern, dot]
}
