import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ChartShimmer } from '../../../things/kits/charts/ChartShimmer'
import { ChoiceBar } from '../../../things/kits/pickers/ChoiceBar'
import { ChartLegendComponent } from '../../../things/kits/readings/history/ChartLegendComponent'
import { shareReadings } from '../../../things/kits/readings/history/exportHistory'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { ColumnChart, LineChart } from '../../../ui/charts/ChartView'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { CircleQuestionMark, Download } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { axes, getDeViceUsage, type RangeType, type RawUsage, toPoints, type Usage } from './usage'

const ranges = [
  { type: 'hourly', currText: 'VALVE_DAY', descText: 'VALVE_DAY_NOTE' },
  { type: 'daily', currText: 'VALVE_MONTH', descText: 'VALVE_MONTH_NOTE' },
  { type: 'monthly', currText: 'VALVE_HALF_YEAR', descText: 'VALVE_HALF_YEAR_NOTE' },
] as const
const colors = { target: '#FFB018', room: '#4766F9', opening: '#4766F9' }
interface Known extends Usage {
  chartBeginDate: number
}

/** Each range is asked for once; after a failure its next visit tries again. */
function useUsage(deviceid: string, type: RangeType) {
  const [known, setKnown] = useState<Partial<Record<RangeType, Known>>>({})
  const [failed, setFailed] = useState<RangeType>()
  const asked = useRef(new Set<RangeType>())
  const isKnown = type in known
  useEffect(() => {
    if (isKnown) return undefined
    const forget = () => setFailed(undefined)
    if (asked.current.has(type)) return forget
    asked.current.add(type)
    void getDeViceUsage({ deviceid, dateType: type }).then((answer) => {
      asked.current.delete(type)
      if (answer?.error !== 0) return setFailed(type)
      const { temperature, targetTemperature, gasUsage } = answer.data ?? {}
      const own = {
        chartBeginDate: Date.now(),
        temperature: temperature?.[type] ?? [],
        targetTemperature: targetTemperature?.[type] ?? [],
        gasUsage: gasUsage?.[type] ?? [],
      }
      setKnown((before) => ({ ...before, [type]: own }))
    })
    return forget
  }, [deviceid, type, isKnown])
  return { usage: known[type], isLoading: !isKnown && failed !== type }
}

const toRow = ({ date, time, temperature, targetTemperature, gasUsage }: RawUsage) =>
  ({
    date: date.replaceAll('/', '.'),
    time,
    'temperature ℃': temperature,
    'targetTemperature ℃': targetTemperature,
    gasUsage,
  }) as Record<string, number | string>
const download = (deviceid: string) =>
  shareReadings(deviceid, async () => {
    const answer = await getDeViceUsage({ deviceid, format: 'origin' })
    return answer?.error === 0 ? (answer.data?.hourlyData ?? []).map(toRow) : undefined
  })

interface ChartProps {
  usage: Known
  type: RangeType
}
const tenths = Array.from({ length: 351 }, (_, index) => index / 10)
const percents = [0, 20, 40, 60, 80, 100]
const getSize = () => [screenWidth() - Size(116), Size(480)] as const

function TemperatureChart({ usage, type }: ChartProps) {
  const { labels, written } = axes[type](usage.chartBeginDate)
  const info = [`#label`, `${I18n.t('THERMOSTAT_SET_AT')} #value ℃`, `${I18n.t('CURRENT_TEMP')} #value ℃`]
  return (
    <LineChart
      accessibilityLabel={I18n.t('Temperature')}
      size={getSize()}
      // the first label stands clear of the axis
      xAxis={{ filed: 'label', labels: ['', ...labels], showSome: written, hideLine: true }}
      yAxis={{ labels: tenths, showSome: [0, 5, 10, 15, 20, 25, 30, 35], formatter: '℃', hideLine: true }}
      data={[toPoints(labels, usage.targetTemperature), toPoints(labels, usage.temperature)]}
      style={{ lineColor: [colors.target, colors.room], lineWidth: 2.5 }}
      graph={{ content: { info } }}
    />
  )
}
function ValveChart({ usage, type }: ChartProps) {
  const { labels, written } = axes[type](usage.chartBeginDate)
  const points = toPoints(labels, usage.gasUsage).map(({ label, value }) => ({ label, value: value ?? 0 }))
  return (
    <ColumnChart
      accessibilityLabel={I18n.t('VALVE_OPEN_STATE')}
      size={getSize()}
      xAxis={{ filed: 'label', labels: ['', ...labels], showSome: written, hideLine: true }}
      yAxis={{ labels: percents, showSome: percents, formatter: '%', hideLine: true }}
      data={points}
      style={{
        columnStyle: {
          normalColor: colors.opening,
          selectColor: colors.opening,
          columnWidth: type === 'monthly' ? Size(36) : Size(10),
        },
      }}
      graph={{ content: { info: ['#label', '#value %'] } }}
    />
  )
}

const Help = ({ navigation }: { navigation: ScreenNavigation }) => {
  const styles = historyStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('VALVE_HELP')}
      hitSlop={14}
      onPress={() => navigation.push('ChartInterpretationScreen')}
    >
      <CircleQuestionMark size={HorizontalSize(36)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
}

/** What a radiator valve has measured and done. */
export default function HistoryRecordScreen({ navigation, route }: ScreenProps<'HistoryRecordScreen'>) {
  const styles = historyStyles.use()
  const { deviceid } = useCurrentThing(route.params.thing, navigation)
  const [type, setType] = useState<RangeType>('hourly')
  const { usage, isLoading } = useUsage(deviceid, type)
  const { descText } = ranges.find((range) => range.type === type)!
  useEffect(() => void GA_eventTrackClick('ThermostaticValveHistoryChart', { type }), [type])
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightImage({
        centerText: I18n.t('history'),
        rightComponentImage: Download,
        rightComponentLabel: I18n.t('HISTORY_DOWNLOAD'),
        onRightComponentPress: () => void download(deviceid),
      }),
    )
  }, [navigation, deviceid])
  const shimmer = <ChartShimmer isLoading={isLoading} height={getSize()[1]} />
  return (
    <Page>
      <ChoiceBar<RangeType>
        label={I18n.t('history')}
        value={type}
        choices={ranges.map((range) => ({ value: range.type, text: I18n.t(range.currText) }))}
        onPress={setType}
      />
      <View style={styles.card}>
        <QXText role="heading">{I18n.t('Temperature')}</QXText>
        <ChartLegendComponent
          SignArr={[
            { text: I18n.t('THERMOSTAT_SET_AT'), color: colors.target },
            { text: I18n.t('CURRENT_TEMP'), color: colors.room },
          ]}
        />
        <View style={styles.chart}>{usage ? <TemperatureChart key={type} {...{ usage, type }} /> : shimmer}</View>
        <QXText role="note">{I18n.t(descText)}</QXText>
      </View>
      <View style={styles.card}>
        <View style={styles.head}>
          <QXText role="heading">{I18n.t('VALVE_OPEN_STATE')}</QXText>
          {type === 'hourly' && <Help navigation={navigation} />}
        </View>
        <View style={styles.chart}>{usage ? <ValveChart key={type} {...{ usage, type }} /> : shimmer}</View>
        <QXText role="note">{I18n.t(descText)}</QXText>
      </View>
      <QXText role="note" style={styles.note}>
        {I18n.t('CHART_DATA_TIP')}
      </QXText>
    </Page>
  )
}

const historyStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(20),
    padding: HorizontalSize(30),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  icon: { color: colors.descColor },
  chart: { direction: 'ltr' }, // time runs from left to right in every language
  note: { marginHorizontal: HorizontalSize(30) },
}))
