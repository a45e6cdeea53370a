import { writeClock } from '../../../core/util/words'

// Wheels write lengths as clocks, of hours and minutes or of minutes and seconds. Each name says what it counts.

const write = (length: number): string => writeClock(Math.floor(length / 60), length % 60)
function read(clock: string): number {
  const [whole = 0, rest = 0] = clock.split(':').map(Number)
  return whole * 60 + rest
}

/** "HH:MM" */
export const minutesToClock = write
export const clockToMinutes = read

/** "MM:SS"; what is longer than the wheel stands at its end. */
export const secondsToClock = (seconds: number, wheelMinutes = 60): string =>
  write(Math.min(seconds, wheelMinutes * 60 - 1))
export const clockToSeconds = read
