import { writeClock } from '../../../core/util/words'

// The wheels for lengths of time use texts like a clock's: hours and minutes, or minutes and seconds.

const write = (length: number): string => writeClock(Math.floor(length / 60), length % 60)
function read(clock: string): number {
  const [whole = 0, rest = 0] = clock.split(':').map(Number)
  return whole * 60 + rest
}

/** Writes minutes as "HH:MM". */
export const minutesToClock = write
export const clockToMinutes = read

/** Writes seconds as "MM:SS", at most the end of the wheel. */
export const secondsToClock = (seconds: number, wheelMinutes = 60): string =>
  write(Math.min(seconds, wheelMinutes * 60 - 1))
export const clockToSeconds = read
