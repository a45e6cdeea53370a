import { globalNavigate } from '../../core/navigation/navigation'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { writeReading } from '../../core/util/words'
import { type MonthHistoryRecord, monthPeriod, toChartsObj } from './months'
import { PeriodChart } from './PeriodChart'
import type { Period } from './periods'

interface Props {
  title: TextKey
  /** Newest first; empty while they are loading. */
  months: readonly MonthHistoryRecord[]
  isLoading?: boolean
  /** Called with the number of months that the user has gone back. */
  onBack?(back: number): void
}

/** Makes a month's period, whose name also has the month's total. */
function toPeriod(record: MonthHistoryRecord): Period {
  const period = monthPeriod(record)
  return { ...period, name: `${period.name} · ${writeReading(record.monthSumNum.toFixed(2), 'kWh')}` }
}

/** A chart of the days of one month. A press on the month's name opens a list of all months with their totals. */
export function MonthChart({ title, months, isLoading, onBack }: Props) {
  const openMonthList = (back: number, show: (back: number) => void) =>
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
      onBack={onBack}
      onName={openMonthList}
    />
  )
}
