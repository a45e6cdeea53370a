/** The days as devices name them, Monday first. */
export const dayIds = ['mon', 'tues', 'wed', 'thur', 'fri', 'sat', 'sun'] as const
export type DayId = (typeof dayIds)[number]

export const isDayId = (text: string): text is DayId => (dayIds as readonly string[]).includes(text)
