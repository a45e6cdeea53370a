import { I18n, writeNumber } from '../../core/texts/I18n'
import { isDivisor, withoutRoundingError } from '../sliders/steps'

export interface TimeEntry {
  label: string
  value: string | number
}

export interface TimeColumnsProps {
  /** The values of the columns, joined by ":". */
  value: string
  haveHour?: boolean
  haveMin?: boolean
  haveSec?: boolean
  /** Distance between two rows; it must divide `hourSum` and the like. */
  hourStep?: number
  minuteStep?: number
  secondStep?: number
  /** How many hours, minutes and seconds there are to choose from: 24, 60 and 60 by default. */
  hourSum?: number
  minuteSum?: number
  secondSum?: number
  /** The unit behind each number; empty for none. */
  hourStr?: string
  minuteStr?: string
  secondStr?: string
  /** False: seconds below 10 have one digit. */
  supportPadStartZero?: boolean
  /** Writes the whole label of an hour. */
  showHourValue?: ((value: string) => string) | false
}

export interface TimeColumns {
  /** The selected row of each column. */
  value: number[]
  list: TimeEntry[][]
  /** What each column counts, such as “Hours”. */
  names: string[]
}

/** Writes a number with two digits, unless the numbers of its column have decimals. */
export const convert2Digit = (value: number, step: number): string =>
  value >= 0 && value < 10 && Number.isInteger(step) ? `0${value}` : String(value)

/** The columns' names in error messages. */
const fields = ['时', '分', '秒']

/** The entries of a column: each `step` from 0 to below `sum`. */
function column(name: string, sum: number, step: number, entry: (value: number) => TimeEntry): TimeEntry[] {
  if (!isDivisor(step, sum)) throw new TypeError(`${name} 参数 ${step} 无效`)
  return Array.from({ length: withoutRoundingError(sum / step) }, (_, index) =>
    entry(withoutRoundingError(index * step)),
  )
}

/** Finds the row of each part of a time. */
function select(list: TimeEntry[][], value: string, parts: string[]): number[] {
  if (parts.length !== list.length) throw new TypeError(`value 参数 ${value} 无效`)
  return parts.map((part, index) => {
    const row = list[index]!.findIndex((entry) => Number(entry.value) === Number.parseFloat(part))
    if (row < 0) throw new TypeError(`value 参数${fields[index]}字段 ${part} 无效`)
    return row
  })
}

/** Makes the columns of a time wheel and finds the rows of its value. Throws for a value between two rows. */
export function timeColumns(props: TimeColumnsProps, oneBasedMinutes = false): TimeColumns {
  const { haveHour = true, haveSec = true, hourStep = 1, minuteStep = 1, secondStep = 1, showHourValue } = props
  const {
    hourStr = I18n.t('HOUR_TEXT'),
    minuteStr = I18n.t('MIN'),
    secondStr = I18n.t('INCHING_SETTING_SECOND'),
    supportPadStartZero = true,
  } = props
  /** An entry with its unit, if there is one: “5 min” for a duration, “05” on a clock. */
  const labelled = (value: string | number, unit: string): TimeEntry => ({
    label: unit ? `${writeNumber(Number(value))} ${unit}` : writeNumber(value),
    value,
  })

  const hours = column('hourStep', props.hourSum ?? 24, hourStep, (hour) => {
    const value = convert2Digit(hour, hourStep)
    return showHourValue && !oneBasedMinutes ? { label: showHourValue(value), value } : labelled(value, hourStr)
  })
  const minutes = column('minuteStep', props.minuteSum ?? 60, minuteStep, (minute) =>
    labelled(oneBasedMinutes ? minute + 1 : convert2Digit(minute, minuteStep), minuteStr),
  )
  const seconds = column('secondStep', props.secondSum ?? 60, secondStep, (second) =>
    labelled(supportPadStartZero ? convert2Digit(second, secondStep) : String(second), secondStr),
  )
  const haveMin = oneBasedMinutes || (props.haveMin ?? true)
  const columns = [
    { isShown: haveHour, entries: hours, name: I18n.t('HOURS') },
    { isShown: haveMin, entries: minutes, name: I18n.t('MINUTES') },
    { isShown: haveSec, entries: seconds, name: I18n.t('SECONDS') },
  ].filter(({ isShown }) => isShown)
  const list = columns.map(({ entries }) => entries)
  const isUnset = oneBasedMinutes && !props.value
  const value = isUnset ? list.map(() => 0) : select(list, props.value, props.value.split(':'))
  return { value, list, names: columns.map(({ name }) => name) }
}
