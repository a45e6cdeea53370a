import { clockToMinutes } from '../shared/clocks'

/** A time at which the doorbell doesn't ring. */
export interface DoNotDisturbSlot {
  id: string
  enable: boolean
  /** Numbers of its days, 0 is Sunday, each followed by a comma. */
  cycle: string
  type: 'allDay' | 'range'
  range?: readonly [from: string, to: string]
}

/** Reads and writes the days of a slot. */
export const readCycle = (cycle: string): number[] => cycle.split(',').filter(Boolean).map(Number)
export const writeCycle = (chosen: readonly number[]): string => chosen.map((day) => `${day},`).join('')

export const DoNotDisturbTimeUtils = {
  getRandomId: (): string =>
    Math.floor(10_000_000 * (Math.random() + 1))
      .toString(16)
      .slice(0, 6),
  /** Whether a slot ends on the day on which it begins: the doorbell can't handle one that runs past midnight. */
  getTimeCompare: (from: string, to: string): boolean => clockToMinutes(from) < clockToMinutes(to),
}
