import { writeClock } from '../../../core/util/words'

/** Seconds as wheels of minutes and seconds write them: "02:05", and back. What is longer stands at their end. */
export function toClock(seconds: number, minutes = 60): string {
  const shown = Math.min(seconds, minutes * 60 - 1)
  return writeClock(Math.floor(shown / 60), shown % 60)
}
export function toSeconds(text: string): number {
  const [minutes = 0, seconds = 0] = text.split(':').map(Number)
  return minutes * 60 + seconds
}
