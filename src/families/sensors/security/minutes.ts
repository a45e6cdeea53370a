/** Seconds as wheels of minutes and seconds write them: "02:05", and back. */
export const toClock = (seconds: number): string =>
  [Math.min(59, Math.floor(seconds / 60)), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':')
export function toSeconds(text: string): number {
  const [minutes = 0, seconds = 0] = text.split(':').map(Number)
  return minutes * 60 + seconds
}
