import type { TextKey } from '../../../core/texts/I18n'
import { mergeEdits } from '../../../things/changes/mergeEdits'
import { type DayId, dayIds } from './dayIds'

// One day of a heating week. Devices keep it as places, each with a time and a target, or unused; the app edits the times.

export interface Slot {
  /** Minutes after midnight. */
  start: number
  /** Tenths of a degree Celsius; it holds until the next time. */
  target: number
}

const digits = 4
const slotLength = 2 * digits
const toHex = (value: number): string => Math.round(value).toString(16).padStart(digits, '0')

/** As text: for each place eight hexadecimal digits, four for its start and four for its target. */
export const writeSlot = ({ start, target }: Slot): string => toHex(start) + toHex(target)
export const writeDay = (slots: readonly Slot[]): string => slots.map(writeSlot).join('')

/** Nothing for a text that is no program; a day that was never reported has none either. */
export function readDay(text: unknown): Slot[] | undefined {
  if (typeof text !== 'string' || !/^([\da-f]{8})*$/i.test(text)) return undefined
  return Array.from({ length: text.length / slotLength }, (_, index) => {
    const slot = text.slice(index * slotLength, (index + 1) * slotLength)
    return { start: Number.parseInt(slot.slice(0, digits), 16), target: Number.parseInt(slot.slice(digits), 16) }
  })
}

/** The day with another point in this place; one place after the last adds it. */
export const putSlot = (text: string, index: number, slot: Slot): string =>
  text.slice(0, index * slotLength) + writeSlot(slot) + text.slice((index + 1) * slotLength)

/** What devices write into places that they don't use. */
const unused: Slot = { start: 0, target: 0 }
export const isUsed = ({ start, target }: Slot): boolean => (start > 0 || target > 0) && start < 24 * 60
const byStart = (a: Slot, b: Slot): number => a.start - b.start

export interface Time extends Slot {
  /**
   * By its start and its turn among those that begin at the same time: places move, and two times may be alike. On an open
   * page it stays, whoever moves the time.
   */
  readonly id: string
  /** The picture that somebody has chosen for it. */
  iconId?: string
}
/** In order. */
export type Day = readonly Time[]
/** Days that the device hasn't told, or that nobody can read, are missing. */
export type Week = Partial<Record<DayId, Day>>

function createId(start: number, others: Day): string {
  let id = `${start}`
  for (let turn = 1; others.some((other) => other.id === id); turn++) id = `${start} ${turn}`
  return id
}
export const toTimes = (places: readonly Slot[]): Day =>
  places
    .filter(isUsed)
    .sort(byStart)
    .reduce<Day>((day, place) => [...day, { ...place, id: createId(place.start, day) }], [])

/**
 * The times with the ids that they had `before`. Devices know no ids: as many new times as are gone are the same ones,
 * moved by somebody; else those that are as warm.
 */
function keepIds(before: Day, times: Day): Day {
  const starts = toTimes(before)
  const gone = before.filter((_, place) => !findTime(times, starts[place]))
  const isEachMoved = times.length === before.length
  const known = times.map((time) => {
    const place = starts.findIndex(({ id }) => id === time.id)
    if (place >= 0) return before[place]
    const moved = isEachMoved ? 0 : gone.findIndex(({ target }) => target === time.target)
    return moved < 0 ? undefined : gone.splice(moved, 1)[0]
  })
  const named = known.filter((time) => time !== undefined)
  return times.map((time, place) => {
    const id = known[place]?.id ?? createId(time.start, named)
    if (!known[place]) named.push({ ...time, id })
    return { ...time, id }
  })
}
const haveSameStarts = (day: Day, times: Day): boolean =>
  day.length === times.length && toTimes(day).every((time) => findTime(times, time))

/** The days of an open page: whoever moves a time meanwhile, it keeps its id, and what was changed here finds it. */
export class OpenDays {
  private readonly last = new Map<string, Day>()
  private readonly sent = new Map<string, Day>()

  follow(key: string, times: Day): Day {
    const [last = times, sent = last] = [this.last.get(key), this.sent.get(key)]
    const next = keepIds(!haveSameStarts(last, times) && haveSameStarts(sent, times) ? sent : last, times)
    this.last.set(key, next)
    return next
  }
  /** Before a week is sent: its answer may get lost, and the device reports it without ids. */
  check(next: Week, fresh: Week): TextKey | undefined {
    for (const day of dayIds) if (next[day]) this.sent.set(day, inOrder(next[day]))
    // two phones have set a time each to the same start: nobody could say which of them holds
    return dayIds.some((day) => hasClash(next[day] ?? [], fresh[day] ?? [])) ? 'SCHEDULE_SAME_TIME' : undefined
  }
}

/** Another phone's times may have come in between. */
export const inOrder = (day: Day): Day => [...day].sort(byStart)
export const findTime = (day: Day, time: Time | undefined): Time | undefined => day.find(({ id }) => id === time?.id)
/** Another one begins when this one shall. */
export const isTaken = (day: Day, { start }: Slot, old?: Time): boolean =>
  start !== old?.start && day.some((time) => time.start === start && time.id !== old?.id)

const hasClash = (next: Day, fresh: Day): boolean =>
  next.some((time) => {
    const others = next.filter((other) => other !== time)
    return isTaken(others, time, findTime(fresh, time))
  })

/**
 * The day with this time, which `old` becomes if there is one, as others have left it where nothing was changed here.
 * Whatever stands at its new start gives way.
 */
export function putTime(day: Day, next: Omit<Time, 'id'>, old?: Time): Day {
  const found = findTime(day, old) ?? day.find(({ start }) => !old && start === next.start)
  const time = found
    ? mergeEdits<Time>(old ?? found, { ...(old ?? found), ...next }, found)
    : { ...next, id: createId(next.start, day) }
  if (found?.start === time.start) return day.map((one) => (one === found ? time : one))
  return [...day.filter((one) => one !== found && one.start !== time.start), time].sort(byStart)
}
export const removeTime = (day: Day, old: Time): Day => day.filter(({ id }) => id !== old.id)

/**
 * The places of a device with these times. Unused ones stay where they are, as long as the others suffice. A day that has
 * such places keeps their number, or one that `isFixed`; others grow and shrink.
 */
export function toPlaces<S extends Slot>(day: readonly S[], before: readonly Slot[], isFixed = false): (S | Slot)[] {
  const numbers = before.map((_, number) => number)
  const used = numbers.filter((number) => isUsed(before[number]!))
  const others = numbers.filter((number) => !isUsed(before[number]!))
  const taken = [...used, ...others].slice(0, day.length).sort((a, b) => a - b)
  const next: (S | Slot)[] = isFixed || others.length ? before.map((place) => (isUsed(place) ? unused : place)) : []
  const times = [...day].sort(byStart)
  for (const [index, time] of times.entries()) next[taken[index] ?? index] = time
  return next
}
