import { colord } from 'colord'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { getFontSize, HorizontalSize, screenWidth, Size, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { writeReading } from '../../core/util/words'
import { type Choice, ChoiceBar } from '../page/ChoiceBar'
import { LtrView } from '../small/LtrView'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { QXImage } from '../touch/QXImage'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { ChartShimmer } from './ChartShimmer'
import { ChartView } from './ChartView'
import { Amount } from './Figures'
import { type ChartPlan, findTicks, findWritten, lastKnown } from './plan'

interface Props<K extends string> {
  /** Identifies the history that is shown. With another one the chart starts again at the newest value. */
  historyId?: string
  title?: string
  /** Shown after the title, to explain it. */
  help?: ReactNode
  /** Shown above the chart, such as “Day”, “Month” and “Year”. */
  choices?: readonly Choice<K>[]
  choice?: K
  onChoice?(choice: K): void
  /** Names the choices for screen readers; by default `label`. */
  choicesLabel?: string
  /** The history. Undefined while it is loading, and if nothing was recorded. */
  plan?: ChartPlan
  isLoading?: boolean
  /** Set when the history couldn't be loaded: shows a button that loads it again. */
  onRetry?(): void
  unit: string
  /** Names the values, for screen readers. */
  label: string
  height?: number
  /** Opens the whole history, for a press on the title or a short touch on the chart. */
  onOpen?(): void
  /** Shown below the chart, such as the arrows to other periods. */
  foot?: ReactNode
  /** Explains the chart, below it. */
  note?: string
}

/**
 * A card with the chart of a history: choices on top, then the value under the finger (at first the newest), then the
 * chart.
 */
export function ChartCard<K extends string>(props: Props<K>) {
  const { title, help, choices, plan, label, choicesLabel = label, foot, note, height = Size(440) } = props
  const styles = cardStyles.use()
  return (
    <View style={styles.card}>
      {!!title && <Head {...{ title, help }} onOpen={props.onOpen} />}
      {choices && choices.length > 1 && (
        <ChoiceBar
          choices={choices}
          value={props.choice}
          label={choicesLabel}
          onPress={(next) => props.onChoice?.(next)}
        />
      )}
      {plan && lastKnown(plan) !== undefined ? (
        <Chart key={props.historyId} {...props} plan={plan} height={height} />
      ) : (
        <ChartShimmer isLoading={props.isLoading} onRetry={props.onRetry} height={height} />
      )}
      {foot}
      {!!note && <QXText role="note">{note}</QXText>}
    </View>
  )
}

function Head({ title, help, onOpen }: Pick<Props<string>, 'title' | 'help' | 'onOpen'>) {
  const styles = cardStyles.use()
  const name = (
    <QXText role="heading" accessibilityRole={onOpen ? undefined : 'header'} style={onOpen && styles.name}>
      {title}
    </QXText>
  )
  return onOpen ? (
    <QXTouchableOpacity accessibilityLabel={title} onPress={onOpen} style={styles.open}>
      {name}
      <QXImage source={DEVICE_SETTING_IMAGE.ITEM_ARROW} needRTL style={styles.arrow} />
    </QXTouchableOpacity>
  ) : (
    <View style={styles.head}>
      {name}
      {help}
    </View>
  )
}

const writeValue = ({ decimals }: ChartPlan, value: number | null | undefined): string =>
  typeof value !== 'number' ? '--' : decimals === undefined ? String(value) : value.toFixed(decimals)

type ChartProps = Pick<Props<string>, 'unit' | 'label' | 'onOpen'> & { plan: ChartPlan; height: number }

function Chart({ plan, unit, label, height, onOpen }: ChartProps) {
  const { labels, lines, write, writeLong, isColumns, isWide } = plan
  const scheme = useQXColorScheme()
  const colors = getThemeColor(scheme)
  const [width, setWidth] = useState(() => screenWidth() - Size(116))
  const [chosen, choose] = useState<number>()
  const index = Math.min(chosen ?? lastKnown(plan)!, labels.length - 1)
  const ticks = findTicks(plan)
  const faint = colord(colors.highLightTextColor)
    .alpha(scheme === 'dark' ? 0.5 : 0.7)
    .toHex()
  return (
    <>
      <ValuesAtFinger {...{ plan, unit, label, index }} />
      {/* time runs from left to right in every language */}
      <LtrView onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <ChartView
          accessibilityLabel={label}
          size={[width, height]}
          xAxis={{ filed: 'label', labels, showSome: findWritten(plan), write, writeLong, hideLine: true }}
          yAxis={{ labels: ticks, showSome: ticks, hideLine: true }}
          data={lines.map(({ values }) => values.map((value, place) => ({ label: labels[place], value })))}
          style={{
            axisFontSize: getFontSize(20),
            yAxisLabelDistance: 36,
            ...(isColumns
              ? {
                  columnStyle: {
                    normalColor: faint,
                    selectColor: colors.highLightTextColor,
                    columnWidth: Size(isWide ? 36 : 14),
                    normalSelectColum: index,
                  },
                }
              : {
                  lineColor: lines.map(({ color = 'highLightTextColor' }) => colors[color]),
                  lineWidth: 2.5,
                  dashed: lines.flatMap(({ isDashed }, line) => (isDashed ? line : [])),
                }),
          }}
          touchesCallback={{ touchesMoved: choose, tapped: onOpen }}
          describeValue={(value, line) =>
            [lines[line]?.name, writeReading(value && writeValue(plan, value), unit)].filter(Boolean).join(' ')
          }
        />
      </LtrView>
    </>
  )
}

/** The values under the finger; with several lines also their legend. */
function ValuesAtFinger({ plan, unit, label, index }: Omit<ChartProps, 'height'> & { index: number }) {
  const styles = cardStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  const { labels, lines, writeLong = plan.write } = plan
  const place = labels[index] ?? ''
  return (
    <View style={styles.atFinger}>
      <View style={styles.values}>
        {lines.map(({ name, color = 'highLightTextColor', isDashed, values }, line) => (
          <View key={line}>
            {lines.length > 1 && (
              <View style={styles.sign}>
                {(isDashed ? [10, 10] : [26]).map((width, part) => (
                  <View
                    key={part}
                    style={[styles.mark, { width: HorizontalSize(width), backgroundColor: colors[color] }]}
                  />
                ))}
                <QXText role="small" style={styles.signName}>
                  {name}
                </QXText>
              </View>
            )}
            <Amount value={writeValue(plan, values[index])} unit={unit} label={name ?? label} />
          </View>
        ))}
      </View>
      <QXText role="note" digits>
        {writeLong?.(place) ?? place}
      </QXText>
    </View>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    gap: VerticalSize(24),
    padding: HorizontalSize(30),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  open: { flexDirection: 'row', alignItems: 'center', minHeight: 44, marginVertical: -VerticalSize(12) },
  name: { flex: 1 },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
  atFinger: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: HorizontalSize(20) },
  values: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: HorizontalSize(44) },
  sign: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(6) },
  signName: { marginStart: HorizontalSize(4) },
  mark: { height: HorizontalSize(6), borderRadius: radius.round },
}))
