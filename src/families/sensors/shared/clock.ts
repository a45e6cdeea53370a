/*
 * Converts between minutes of the day and clock text: 450 becomes "07:30", and `toMinutes` returns
 * 450.
 */
import { twoDigits } from '../../../core/util/digits'

/** "HH:MM" */
export const toClock = (time: number): string => [Math.floor(time / 60), time % 60].map(twoDigits).join(':')
export function toMinutes(clock: string): number {
  const [hours = 0, minutes = 0] = clock.split(':').map(Number)
  return hours * 60 + minutes
}
