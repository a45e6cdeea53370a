/*
 * Draws a period's columns and, above them, the amount and label of the chosen one. `ColumnBlock`
 * keeps the choice as a label; `Columns` draws the chart and reports touches, which `findColumn`
 * turns from a position on the axis into a column. While there are no columns, a placeholder takes
 * the chart's place and the amount reads "--".
 */
import { colord } from 'colord'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { getFontSize, HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { columnXAxisOptions, columnYAxisOptions } from '../../../ui/charts/axisOptions'
import { ColumnChart } from '../../../ui/charts/ChartView'
import { QXText } from '../../../ui/text/QXText'
import { ChartShimmer } from './ChartShimmer'
import { Amount } from './Figures'
import type { Column, Period } from './periods'

export const chartSize = [Size(634), Size(440)] as const

interface Props {
  /**
   * Without a period, or with one that has no columns, the placeholder is shown.
   */
  period?: Period
  unit?: string
  /** What the columns stand for. */
  label?: TextKey
  /**
   * Reaches only the placeholder, so it changes nothing once there are columns.
   */
  isLoading?: boolean
  /** At the end of the line over the chart. */
  action?: ReactNode
}

/** The column under the finger, or the one beside it where there is none. */
function findColumn(columns: readonly Column[], places: readonly string[], touched: number): Column | undefined {
  // Distances are counted in places on the axis, not in columns, because some places may have no
  // column. With places 1 to 4 and columns at 1 and 4, touching index 1 gives distances 1 and 2,
  // so column 1 is found. A label that is missing from `places` counts as index -1.
  const distance = (column: Column) => Math.abs(places.indexOf(column.label) - touched)
  // `<=` keeps the earlier column when two are equally near. The result is undefined only for an
  // empty list.
  return columns.reduce<Column | undefined>(
    (best, column) => (best && distance(best) <= distance(column) ? best : column),
    undefined,
  )
}

/** Columns of one period, and above them what the chosen one says. At first that is the last. */
export function ColumnBlock({ period, unit = 'kWh', label = 'ZFEM8_DATE', isLoading, action }: Props) {
  const styles = blockStyles.use()
  // Holds the label, not the column, so that the choice still applies when new data brings new
  // column objects.
  const [chosen, choose] = useState<string>()
  const columns = period?.columns ?? []
  // Falls back to the last column if nothing is chosen or the chosen label is gone. It is
  // undefined only without columns, which is why `column!` below holds after the check of the
  // length.
  const column = columns.find((one) => one.label === chosen) ?? columns.at(-1)
  return (
    <View style={styles.block}>
      <View style={styles.top}>
        <View style={styles.chosen}>
          <Amount
            role="title"
            value={column ? column.value.toFixed(2) : '--'}
            unit={unit}
            label={I18n.t('ZFEM8_USAGE')}
          />
          <QXText role="note" digits>
            {column ? `${I18n.t(label)} ${column.label}` : ' '}
          </QXText>
        </View>
        {action}
      </View>
      {period && columns.length > 0 ? (
        <Columns period={period} column={column!} choose={choose} />
      ) : (
        <ChartShimmer isLoading={isLoading} />
      )}
    </View>
  )
}

/**
 * Rendered only with at least one column, so there is always one to highlight.
 */
function Columns({ period, column, choose }: { period: Period; column: Column; choose(label?: string): void }) {
  const scheme = useQXColorScheme()
  const { highLightTextColor } = getThemeColor(scheme)
  // Without `places`, each column is its own place, and both lists have the same indexes.
  const { columns, places = columns.map(({ label }) => label), isWide } = period
  // The x axis is built from the places, so those without a column get their label too.
  const { filed, xLabels, showSome } = columnXAxisOptions(places.map((label) => ({ label })))
  // Passes copies, so that fields set on the entries there don't change the period's own columns.
  const { yLables, processedData, ...y } = columnYAxisOptions(columns.map((one) => ({ ...one })))
  return (
    <ColumnChart
      accessibilityLabel={I18n.t('CONSUMPTION_STATISTICS')}
      size={chartSize}
      xAxis={{ filed, labels: xLabels, showSome }}
      yAxis={{ filed: 'value', labels: yLables, showSome: y.showSome, hideLine: true }}
      data={processedData}
      style={{
        axisFontSize: getFontSize(20),
        columnStyle: {
          normalColor: colord(highLightTextColor)
            .alpha(scheme === 'dark' ? 0.45 : 0.4)
            .toHex(),
          selectColor: highLightTextColor,
          columnWidth: Size(isWide ? 36 : 14),
          normalSelectColum: places.indexOf(column.label),
        },
        yAxisLabelDistance: 35,
      }}
      touchesCallback={{ touchesMoved: (index) => choose(findColumn(columns, places, index)?.label) }}
    />
  )
}

/**
 * `flexShrink` makes the amount and its note give way when they don't fit beside `action`.
 */
const blockStyles = createStyles(() => ({
  block: { gap: VerticalSize(24), padding: HorizontalSize(30), alignItems: 'stretch' },
  top: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: HorizontalSize(20) },
  chosen: { flexShrink: 1, gap: VerticalSize(4) },
}))
