/*
 * Draws two charts for a radiator valve, its temperature against the target and how far it stood
 * open, and lets the user download the readings. The chosen range drives `useUsage`, which asks
 * for that range's data and reports loading or failure; `planCharts` turns the result into the
 * plans of the two cards. Usage is kept per range, so going back to one that is still current
 * needs no request. The download goes its own way: it fetches separately and takes nothing from
 * the charts.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { useSecondTry } from '../../../core/session/useSecondTry'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { writeMoment } from '../../../core/util/words'
import { ChartCard } from '../../../ui/charts/ChartCard'
import type { ChartPlan } from '../../../ui/charts/plan'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { readingColors } from '../../../things/kits/readings/format'
import { shareReadings } from '../../../things/kits/readings/history/exportHistory'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { CircleQuestionMark, Download } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { axes, getDeViceUsage, type RangeType, type RawUsage, readUsage, toValues, type Usage } from './usage'

/**
 * Their order here is the order of the choices on the page. `as const` keeps the types and text
 * keys as literals, so that they pass as `RangeType` and as keys for `I18n.t`.
 */
const ranges = [
  { type: 'hourly', currText: 'VALVE_DAY', descText: 'VALVE_DAY_NOTE' },
  { type: 'daily', currText: 'VALVE_MONTH', descText: 'VALVE_MONTH_NOTE' },
  { type: 'monthly', currText: 'VALVE_HALF_YEAR', descText: 'VALVE_HALF_YEAR_NOTE' },
] as const
/**
 * `chartBeginDate` is the moment at which the answer arrived. The axes and the "as of" note both
 * go by it, so charts that stay on screen for long keep the labels that belong to their data.
 */
interface LoadedUsage extends Usage {
  chartBeginDate: number
}

/**
 * Loads what a valve has measured, once for each range of time, and again when the user returns to the page. After a failure
 * it is loaded again when the user returns to the range, or when the phone is online again.
 */
function useUsage(navigation: ScreenNavigation, deviceid: string, type: RangeType) {
  /** Charts from before the user's return stay until the new ones are loaded. */
  const [loaded, setLoaded] = useState<Partial<Record<RangeType, LoadedUsage>>>({})
  /** The ranges that were loaded since the user has come to the page. */
  const [current, setCurrent] = useState<readonly RangeType[]>([])
  const [failed, setFailed] = useState<RangeType>()
  // Ranges with a request under way. An entry goes as soon as its answer comes, whatever the
  // answer says, so that the range can be asked for again.
  const asked = useRef(new Set<RangeType>())
  const [attempt, setAttempt] = useState(0)
  const isLoaded = current.includes(type)
  useReturn(navigation, () => setCurrent([]))
  useEffect(() => {
    if (isLoaded) return undefined
    const forgetFailure = () => setFailed(undefined)
    // Going to another range and back while the first still loads would otherwise send the same
    // request twice. The cleanup is returned here too, so that a failure is still dropped at the
    // next change.
    if (asked.current.has(type)) return forgetFailure
    asked.current.add(type)
    void getDeViceUsage({ deviceid, dateType: type }).then((answer) => {
      asked.current.delete(type)
      const own = readUsage(answer, type)
      if (!own) return setFailed(type)
      // Answers for several ranges can arrive in any order, so both updates build on the newest
      // state and not on that of the render that asked.
      setLoaded((before) => ({ ...before, [type]: { ...own, chartBeginDate: now() } }))
      setCurrent((before) => [...before, type])
    })
    return forgetFailure
  }, [deviceid, type, isLoaded, attempt])
  // A request may fail after the user has moved to another range; comparing with `type` keeps that
  // failure off the range on screen.
  const hasFailed = !isLoaded && failed === type
  // The number itself means nothing: a new one makes the effect run again. Its cleanup first drops
  // the failure, so `isLoading` is true again during the new request.
  const retry = () => setAttempt(attempt + 1)
  useSecondTry(hasFailed, retry)
  return { usage: loaded[type], isLoading: !isLoaded && !hasFailed, onRetry: hasFailed ? retry : undefined }
}

/** A row of the table that the user can download. */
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
    // An error code or an answer without hourly data gives undefined, not an empty list of rows.
    return answer?.error === 0 ? answer.data?.hourlyData?.map(toRow) : undefined
  })

/** The data of both charts; undefined until the usage is loaded. */
function planCharts(type: RangeType, usage: LoadedUsage | undefined) {
  if (!usage) return undefined
  const places = axes[type](usage.chartBeginDate)
  const toChartValues = (list: LoadedUsage['temperature']) => toValues(places.labels.length, list)
  const temperature: ChartPlan = {
    ...places,
    lines: [
      { values: toChartValues(usage.targetTemperature), isDashed: true, name: I18n.t('THERMOSTAT_SET_AT') },
      { values: toChartValues(usage.temperature), color: readingColors.temperature, name: I18n.t('CURRENT_TEMP') },
    ],
  }
  const opening = {
    ...places,
    lines: [{ values: toChartValues(usage.gasUsage) }],
    isColumns: true,
    isWide: type === 'monthly',
  }
  return { temperature, opening }
}

/** The button that opens the explanation of the charts. */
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

/** Charts of the temperature and the opening of a radiator valve. */
export default observer(function HistoryRecordScreen({ navigation, route }: ScreenProps<'HistoryRecordScreen'>) {
  const styles = historyStyles.use()
  const { deviceid } = useCurrentThing(route.params.thing, navigation)
  const [type, setType] = useState<RangeType>('hourly')
  const { usage, ...state } = useUsage(navigation, deviceid, type)
  const { descText } = ranges.find((range) => range.type === type)!
  // Runs for the range shown first and again for each newly chosen one. `void` makes the effect
  // return undefined, as React would take another value for a cleanup.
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
  const plans = planCharts(type, usage)
  const isOld = usage && state.onRetry // the charts from before the user's return
  // Both are set only when a range that had loaded before fails to load again. While that request
  // still runs `onRetry` is undefined, so the usual note stands even over older charts.
  const note = isOld ? I18n.t('HISTORY_AS_OF', { time: writeMoment(usage.chartBeginDate) }) : I18n.t(descText)
  const common = { ...state, historyId: type, note, height: Size(480) }
  const [heat, opening] = [I18n.t('Temperature'), I18n.t('VALVE_OPEN_STATE')]
  return (
    <Page>
      <ChoiceBar<RangeType>
        label={I18n.t('history')}
        value={type}
        choices={ranges.map((range) => ({ value: range.type, text: I18n.t(range.currText) }))}
        onPress={setType}
      />
      <ChartCard {...common} title={heat} label={heat} plan={plans?.temperature} unit="℃" />
      <ChartCard
        {...common}
        title={opening}
        label={opening}
        help={type === 'hourly' && <Help navigation={navigation} />}
        plan={plans?.opening}
        unit="%"
      />
      <QXText role="note" style={styles.note}>
        {I18n.t('CHART_DATA_TIP')}
      </QXText>
    </Page>
  )
})

const historyStyles = createStyles((colors) => ({
  icon: { color: colors.descColor },
  note: { marginHorizontal: HorizontalSize(30) },
}))
