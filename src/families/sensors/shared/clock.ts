const two = (value: number): string => String(value).padStart(2, '0')

/** "HH:MM" */
export const toClock = (time: number): string => [Math.floor(time / 60), time % 60].map(two).join(':')
export function toMinutes(clock: string): number {
  const [hours = 0, minutes = 0] = clock.split(':').map(Number)
  return hours * 60 + minutes
}
