import { View } from 'react-native'
import { getFontSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { LineChart } from '../../../../ui/charts/ChartView'
import { ChartShimmer } from '../../charts/ChartShimmer'
import { type ChartPlan, getTicks, hasValues } from './plans'

interface Props {
  plan?: ChartPlan
  /** Of the reading, as a person names it. */
  name: string
  unit: string
  size: readonly [width: number, height: number]
  showPoint?: boolean
  /** Fewer numbers beside a small chart. */
  isSmall?: boolean
  onPress?(): void
}

/** Lines of readings over time, with the touched moment in a bubble. Without a plan it is still on its way. */
export function HistoryChart({ plan, name, unit, size, showPoint, isSmall, onPress }: Props) {
  if (!plan || !hasValues(plan)) return <ChartShimmer isLoading={!plan} height={size[1]} />
  const { yAxis, showYAxis } = getTicks(plan)
  const hasTenths = showYAxis.some((tick) => tick % 1)
  const isSingle = plan.lines.length === 1
  const told = plan.lines.map((line) => `${isSingle ? name : I18n.t(line.name)}: #value ${unit}`)
  return (
    // time runs from left to right in every language
    <View style={{ direction: 'ltr' }}>
      <LineChart
        accessibilityLabel={`${I18n.t('UJM8_HISTORY')}, ${name}`}
        size={size}
        xAxis={{
          filed: 'label',
          labels: plan.labels,
          showSome: plan.written,
          write: plan.write,
          formatter: plan.unit,
          hideLine: true,
        }}
        yAxis={{
          labels: yAxis,
          showSome: isSmall ? showYAxis.filter((_, index) => index % 2 === 0) : showYAxis,
          write: (tick) => (hasTenths ? Number(tick).toFixed(1) : String(tick)),
          hideLine: true,
        }}
        data={plan.lines.map(({ values }) => values.map((value, index) => ({ label: plan.labels[index], value })))}
        style={{
          axisFontSize: getFontSize(20),
          lineColor: plan.lines.map(({ color }) => color),
          lineWidth: 2.5,
          yAxisLabelDistance: 36,
        }}
        graph={{ showPoint, content: { info: [`${I18n.t('TIME')}: #label`, ...told] } }}
        touchesCallback={onPress && { tapped: onPress }}
      />
    </View>
  )
}
