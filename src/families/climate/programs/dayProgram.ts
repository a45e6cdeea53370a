// One day's program as devices keep it: for each point eight hexadecimal digits, four for its minute of the day and four
// for its target.

export interface Slot {
  /** Minutes after midnight. */
  start: number
  target: number
}

const digits = 4
const slotLength = 2 * digits
const toHex = (value: number): string => Math.round(value).toString(16).padStart(digits, '0')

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
