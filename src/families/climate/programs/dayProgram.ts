import { isSame } from '../../../things/changes/mergeEdits'
import type { Check } from '../../../things/changes/stored'
import { type DayId, dayIds } from './dayIds'

// One day of a heating week. Devices store it as slots, each with a time and a target, or free; the app edits the times.

/** A part of a stored day: the device heats to the target from its start on. */
export interface Slot {
  /** Minutes after midnight. */
  start: number
  /** Tenths of a degree Celsius; it holds until the next time. */
  target: number
}

const digits = 4
const slotLength = 2 * digits
const toHex = (value: number): string => Math.round(value).toString(16).padStart(digits, '0')

/** Writes a slot as eight hexadecimal digits: four for its start and four for its target. */
export const writeSlot = ({ start, target }: Slot): string => toHex(start) + toHex(target)
export const writeDay = (slots: readonly Slot[]): string => slots.map(writeSlot).join('')

/** Reads the slots of a day; undefined if the device hasn't reported the day, or not in a readable form. */
export function readDay(text: unknown): Slot[] | undefined {
  if (typeof text !== 'string' || !/^([\da-f]{8})*$/i.test(text)) return undefined
  return Array.from({ length: text.length / slotLength }, (_, index) => {
    const slot = text.slice(index * slotLength, (index + 1) * slotLength)
    return { start: Number.parseInt(slot.slice(0, digits), 16), target: Number.parseInt(slot.slice(digits), 16) }
  })
}

/** Replaces a slot in a day's text; the index after the last slot adds one. */
export const putSlot = (text: string, index: number, slot: Slot): string =>
  text.slice(0, index * slotLength) + writeSlot(slot) + text.slice((index + 1) * slotLength)

/** The value of free slots. */
const unused: Slot = { start: 0, target: 0 }
export const isUsed = ({ start, target }: Slot): boolean => (start > 0 || target > 0) && start < 24 * 60
const byStart = (a: Slot, b: Slot): number => a.start - b.start

/** A slot in use, as the app edits it: from this time of the day on, its target holds. */
export interface Time extends Slot {
  /** The start, and a number if several times of the day have it. */
  readonly id: string
  /** The picture that the user has chosen for it. */
  iconId?: string
}
/** The times of a day, in order. */
export type Day = readonly Time[]
/** Days that the device hasn't reported, or not in a readable form, are missing. */
export type Week = Partial<Record<DayId, Day>>

function createId(start: number, others: Day): string {
  let id = `${start}`
  for (let turn = 1; others.some((other) => other.id === id); turn++) id = `${start} ${turn}`
  return id
}
/** Makes the used slots of a day into times, in order. */
export const toTimes = (slots: readonly Slot[]): Day =>
  slots
    .filter(isUsed)
    .sort(byStart)
    .reduce<Day>((day, slot) => [...day, { ...slot, id: createId(slot.start, day) }], [])

export const findTime = (day: Day, time: Time | undefined): Time | undefined => day.find(({ id }) => id === time?.id)
/** Whether another time of the day has the same start. */
export const isTaken = (day: Day, { start }: Slot, old?: Time): boolean =>
  start !== old?.start && day.some((time) => time.start === start)

/** Puts a time into a day, in place of `old` and of any other with the same start. */
export function putTime(day: Day, next: Slot & { iconId?: string }, old?: Time): Day {
  const before = old ? findTime(day, old) : day.find(({ start }) => start === next.start)
  const time = { ...(before ?? old), ...next }
  if (before?.start === next.start) return toTimes(day.map((one) => (one === before ? time : one)))
  return toTimes([...day.filter((one) => one !== before && one.start !== next.start), time])
}
export const removeTime = (day: Day, old: Time): Day => toTimes(day.filter(({ id }) => id !== old.id))

/**
 * Applies this page's changes, from `opened` to `mine`, to the newest day. If this page and another phone have added times
 * with the same start, both are kept, so that the user can choose.
 */
function mergeDay(opened: Day, mine: Day, fresh: Day): Day {
  const changed = mine.filter((time) => !isSame(time, findTime(opened, time)))
  const isReplaced = (time: Time) =>
    findTime(opened, time)
      ? !findTime(mine, time) || findTime(changed, time)
      : changed.some(({ start, target }) => start === time.start && target === time.target)
  return toTimes([...fresh.filter((time) => !isReplaced(time)), ...changed])
}
/** Applies this page's changes to the newest week, day by day. */
export const mergeWeek = (opened: Week, mine: Week, fresh: Week): Week =>
  Object.fromEntries(
    dayIds.flatMap((day) => {
      const isChanged = !isSame(opened[day], mine[day])
      const next = isChanged ? mergeDay(opened[day] ?? [], mine[day] ?? [], fresh[day] ?? []) : fresh[day]
      return next ? [[day, next]] : []
    }),
  )
/** Refuses a week in which this phone and another one have set two times to the same start. */
export const checkStarts: Check<Week> = (next, fresh) => {
  const isClash = (day: DayId) =>
    next[day]?.some((time) => time.id !== `${time.start}` && !findTime(fresh[day] ?? [], time))
  return dayIds.some(isClash) ? 'SCHEDULE_SAME_TIME' : undefined
}

/**
 * Writes the times into the device's slots. Free slots are filled only when no used one is left. A day that has free
 * slots keeps its number of slots, and so does one that `isFixed`; others grow and shrink.
 */
export function toSlots<S extends Slot>(day: readonly S[], before: readonly Slot[], isFixed = false): (S | Slot)[] {
  const numbers = before.map((_, number) => number)
  const used = numbers.filter((number) => isUsed(before[number]!))
  const others = numbers.filter((number) => !isUsed(before[number]!))
  const taken = [...used, ...others].slice(0, day.length).sort((a, b) => a - b)
  const next: (S | Slot)[] = isFixed || others.length ? before.map((slot) => (isUsed(slot) ? unused : slot)) : []
  const times = [...day].sort(byStart)
  for (const [index, time] of times.entries()) next[taken[index] ?? index] = time
  return next
}
