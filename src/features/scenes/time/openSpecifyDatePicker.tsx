import dayjs from 'dayjs'
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { now } from '../../../core/util/now'
import { writeMonth } from '../../../core/util/words'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'

export interface CalendarDate {
  y: number
  /** From 1. */
  m: number
  d: number
}

const daysAhead = 365
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
const toDate = ({ y, m, d }: CalendarDate) => dayjs(new Date(y, m - 1, d))
const fromDate = (date: dayjs.Dayjs): CalendarDate => ({ y: date.year(), m: date.month() + 1, d: date.date() })

/** The first date that may be chosen: tomorrow. */
export const getFirstDate = (): CalendarDate => fromDate(dayjs(now()).add(1, 'day'))
const getLastDate = (): CalendarDate => fromDate(dayjs(now()).add(daysAhead, 'day'))
const countDays = (y: number, m: number): number => new Date(y, m, 0).getDate()

/** The nearest date that may be chosen: from tomorrow on, for a year. A day that the month lacks becomes its last. */
export function limitDate({ y, m, d }: CalendarDate): CalendarDate {
  const date = { y, m, d: Math.min(d, countDays(y, m)) }
  if (toDate(date).isBefore(toDate(getFirstDate()))) return getFirstDate()
  return toDate(date).isAfter(toDate(getLastDate())) ? getLastDate() : date
}

/** The wheels for day, month and year in the order of the language, each with its values and their texts. */
export function getDateColumns({ y, m }: CalendarDate) {
  const yearFirst = LanguageManager.IsChinese()
  const year = { part: 'y', values: range(getFirstDate().y, getLastDate().y), name: String } as const
  const months = {
    part: 'm',
    values: range(1, 12),
    name: (value: number) => writeMonth(new Date(2024, value - 1, 1), true),
  } as const
  const days = { part: 'd', values: range(1, countDays(y, m)), name: String } as const
  return yearFirst ? [year, months, days] : [days, months, year]
}

function SpecifyDatePicker({ start, onSubmit }: { start: CalendarDate; onSubmit(date: CalendarDate): void }) {
  const [date, setDate] = useState(() => limitDate(start))
  const columns = getDateColumns(date)
  const turn = (rows: readonly number[]) => {
    const turned = Object.fromEntries(columns.map(({ part, values }, index) => [part, values[rows[index]!] ?? 1]))
    const next = limitDate(turned as unknown as CalendarDate)
    if (toDate(next).isSame(toDate(date))) setDate({ ...date }) // makes the wheels turn back to it
    else setDate(next)
  }
  return (
    <>
      <WheelPicker
        isNeedSetValue
        list={columns.map(({ values, name }) => values.map(name))}
        value={columns.map(({ part, values }) => values.indexOf(date[part]))}
        onChange={turn}
      />
      <MainButton name={I18n.t('CONFIRM')} onPress={() => onSubmit(date)} />
    </>
  )
}

/** Opens a sheet to choose a date from tomorrow on. */
export const openSpecifyDatePicker = (start: CalendarDate, onSubmit: (date: CalendarDate) => void): void =>
  openSheet({ title: I18n.t('SCENE_ON_DATE') }, (close) => (
    <SpecifyDatePicker
      start={start}
      onSubmit={(date) => {
        onSubmit(date)
        close()
      }}
    />
  ))
