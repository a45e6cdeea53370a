import { globalNavigate } from '../../core/navigation/navigation'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { writeReading } from '../../core/util/words'
import { type MonthHistoryRecord, monthPeriod, toChartsObj } from './months'
import { PeriodChart } from './PeriodChart'
import type { Period } from './periods'

interface Props {
  title: TextKey
  /** Newest first; none while they are on the way. */
  months: readonly MonthHistoryRecord[]
  isLoading?: boolean
  /** Called with the month that is shown. */
  onMonth?(record: MonthHistoryRecord): void
}

/** Its name says what it comes to. */
function toPeriod(record: MonthHistoryRecord): Period {
  const period = monthPeriod(record)
  return { ...period, name: `${period.name} · ${writeReading(record.monthSumNum.toFixed(2), 'kWh')}` }
}

/** The days of one month. A press on its name lists them all, with what each comes to. */
export function MonthChart({ title, months, isLoading, onMonth }: Props) {
  const choose = (back: number, show: (back: number) => void) =>
    globalNavigate('SelectDateScreen', {
      currentMonth: months[back]!.month,
      chartsObj: toChartsObj(months),
      callBack: (chosen: string) => show(months.findIndex(({ month }) => month === Number(chosen))),
    })
  return (
    <PeriodChart
      title={I18n.t(title)}
      kinds={[{ kind: 'month', name: 'SHOW_TYPE_MONTH', periods: months.map(toPeriod) }]}
      isLoading={isLoading}
      onBack={(back) => onMonth?.(months[back]!)}
      onName={choose}
    />
  )
}
