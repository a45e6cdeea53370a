const two = (value: number): string => String(value).padStart(2, '0')

/** Hours and minutes, with two digits each. */
export const splitMinutes = (time: number): string[] => [Math.floor(time / 60), time % 60].map(two)
/** "HH:MM" */
export const toClock = (time: number): string => splitMinutes(time).join(':')
export function toMinutes(clock: string): number {
  const [hours = 0, minutes = 0] = clock.split(':').map(Number)
  return hours * 60 + minutes
}
