import { useState } from 'react'
import { globalNavigate } from '../../../core/navigation/navigation'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { ColumnBlock } from './ColumnBlock'
import { type MonthHistoryRecord, monthPeriod, numberMonth, toChartsObj } from './months'

interface Props {
  title: TextKey
  /** Newest first; none while they are on the way. */
  months: readonly MonthHistoryRecord[]
  isLoading?: boolean
  /** The month that is shown, for whoever says more of it. */
  onMonth?(record: MonthHistoryRecord): void
}

/** The days of one month, which the user chooses on a page of its own. */
export function MonthChart({ title, months, isLoading, onMonth }: Props) {
  const [month, setMonth] = useState<string>()
  const chartsObj = toChartsObj(months)
  const record = (month && chartsObj[month]) || months[0]
  const choose = () => {
    if (!record) return ToastUtil.showToast(I18n.t('not_internet_current'))
    globalNavigate('SelectDateScreen', {
      currentMonth: record.month,
      chartsObj,
      callBack(chosen: string) {
        setMonth(chosen)
        onMonth?.(chartsObj[chosen]!)
      },
    })
  }
  return (
    <Group title={I18n.t(title)}>
      <Row
        name={record ? numberMonth(record) : I18n.t('CHART_MONTH')}
        value={record && `${record.monthSumNum.toFixed(2)} kWh`}
        onPress={choose}
      />
      <ColumnBlock key={record?.month} period={record && monthPeriod(record)} isLoading={isLoading} />
    </Group>
  )
}
