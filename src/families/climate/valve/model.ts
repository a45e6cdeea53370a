import { writeClock, writeReading } from '../../../core/util/words'
import { dayIds, type DayId } from '../programs/days'
import { readDay, type Slot, type Time, toSlots, toTimes, writeDay } from '../programs/dayProgram'

/** A time of the schedule, and the temperature from then on in tenths of a degree Celsius. */
export interface ScheduleNode {
  /** Identifies it within its day; a new one has none. */
  id?: string
  time: { hour: number; minute: number }
  temp: number
  /** "1", "2", …: the picture that the user has chosen. */
  iconId?: string
}
export type ScheduleMap = Record<DayId, ScheduleNode[]>
/** The range of the target temperature, in tenths of a degree Celsius. */
export const lowestTarget = 40
export const highestTarget = 350
/** How many times a day's schedule can have. */
export const maxNodes = 8

/** Colours from cold to warm, each with the highest temperature that it stands for. */
const bands: readonly (readonly [upTo: number, color: string])[] = [
  [6, '#1AD2E5'],
  [7, '#23D2DB'],
  [8, '#35D4CA'],
  [9, '#46D4B9'],
  [10, '#58D5A8'],
  [11, '#6AD596'],
  [12, '#7BD786'],
  [13, '#8DD875'],
  [14, '#9FD963'],
  [15, '#B1D951'],
  [16, '#C2DA41'],
  [17, '#D5DB2E'],
  [18, '#E7DC1C'],
  [19, '#F9DD0B'],
  [20, '#FED505'],
  [21, '#FEC807'],
  [22, '#FEBC08'],
  [23, '#FDAF09'],
  [24, '#FEA30B'],
  [25, '#FD960C'],
  [26, '#FD8A0E'],
  [27, '#FD7D0F'],
  [28, '#FC6F10'],
  [29, '#FC6311'],
  [30, '#FC5713'],
  [31, '#FC4A14'],
  [32, '#FC3E16'],
  [33, '#FB3217'],
  [35, '#FB2C17'],
]
/** The colour of each half degree. */
export const TempColorMap: Readonly<Record<string, string>> = Object.fromEntries(
  Array.from({ length: 63 }, (_, index) => {
    const degrees = 4 + index / 2
    return [degrees, bands.find(([upTo]) => degrees <= upTo)![1]]
  }),
)
export const getTempColor = (tenths: number | undefined): string => TempColorMap[String(Number(tenths) / 10)] ?? 'grey'

export const getTimeText = ({ hour, minute }: ScheduleNode['time']): string => writeClock(hour, minute)
/** Whether two nodes start at the same time. No page uses it. */
export const isSameScheduleNode = (a?: ScheduleNode, b?: ScheduleNode): boolean =>
  Boolean(a && b) && a!.time.hour === b!.time.hour && a!.time.minute === b!.time.minute
export const formatTemp = (tenths: number): number => tenths / 10
/** "21.0 ℃" */
export const getNodeText = ({ temp }: ScheduleNode): string => writeReading(formatTemp(temp).toFixed(1), '℃')

export const toMinutes = ({ time }: ScheduleNode): number => time.hour * 60 + time.minute
/** Turns a time of a day program into the form that the valve's pages use. `toTime` is the reverse. */
export const toNode = ({ id, start, target, iconId }: Time): ScheduleNode => ({
  id,
  time: { hour: Math.floor(start / 60), minute: start % 60 },
  temp: target,
  ...(iconId && { iconId }),
})
export const toTime = ({ temp, iconId, ...node }: ScheduleNode): Omit<Time, 'id'> => ({
  start: toMinutes({ ...node, temp }),
  target: temp,
  ...(iconId && { iconId }),
})
/** How many minutes each node holds: until the next one, the last until midnight. */
export const getDurations = (nodes: readonly ScheduleNode[]): number[] =>
  nodes.map((node, index) => (nodes[index + 1] ? toMinutes(nodes[index + 1]!) : 24 * 60) - toMinutes(node))

/** Reads a day's schedule; undefined if the valve hasn't reported the day, or not in a readable form. */
export function stringToSchedule(value: unknown): ScheduleNode[] | undefined {
  const slots = readDay(value)
  return slots && toTimes(slots).map(toNode)
}
/** Writes a day's times in the form that the valve stores. Its free places for further times stay. */
export const writeTimes = (times: readonly Slot[], before: unknown): string =>
  writeDay(toSlots(times, readDay(before) ?? []))
/** The command that gives `valve` a schedule. Free slots of its present days stay. */
export const getScheduleParams = (schedule: ScheduleMap, valve: Partial<Record<DayId, unknown>>) =>
  Object.fromEntries(dayIds.map((day) => [day, writeTimes(schedule[day].map(toTime), valve[day])])) as Record<
    DayId,
    string
  >
