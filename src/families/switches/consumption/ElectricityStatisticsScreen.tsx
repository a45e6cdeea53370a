/*
 * Shows a meter's readings and its hourly consumption, which can be exported as a table. The
 * device is asked for its hours once per history, and the answer is split into days with today
 * first. The chart, the export and yesterday's figure all work from those days and from `at`, the
 * time that belongs to them. Other readings come straight from the thing's reported state.
 */
import { observer } from 'mobx-react-lite'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isToday } from '../../../core/util/days'
import { startOfToday } from '../../../core/util/today'
import { writeDay } from '../../../core/util/words'
import { askThing } from '../../../things/command/askThing'
import { json2Excel } from '../../../things/history/json2Excel'
import { OpenSysShare } from '../../../things/history/OpenSysShare'
import { Figures } from '../../../ui/charts/Figures'
import { monthPeriod, yearPeriod } from '../../../ui/charts/months'
import { PeriodChart } from '../../../ui/charts/PeriodChart'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { HelpButton } from './HelpButton'
import {
  beginHour,
  histories,
  hoursOfEachDay,
  type KwhHourRecord,
  monthsOfDays,
  nameExport,
  readHistory,
  toDays,
  toRows,
} from './histories'
import {
  getCurrentStr,
  getDayKwhStr,
  getMonthKwhStr,
  getPowerStr,
  getVoltageStr,
  getYesterdayKwh,
  toFigure,
} from './readings'
import { useHistory } from './useHistory'
import dayjs from 'dayjs'
import { now } from '../../../core/util/now'

declare module '../../../core/module' {
  interface Routes {
    ElectricityStatisticsScreen: { thing: Thing }
  }
}

/**
 * Serves as both the first and the second argument of each submitted event; only the value tells
 * the events apart.
 */
const event = 'ZFEM8_ELECTRICITY_STATISTICS'
const submitEvent = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent(event, event, value)
const kindEvents = { day: 'SHOW_TYPE_DAILY', month: 'SHOW_TYPE_MONTH', year: 'SHOW_TYPE_YEAR' } as const

/** Asks a meter for its hourly consumption, and splits it into days. */
async function askHours(thing: Thing): Promise<KwhHourRecord[][]> {
  // Devices write the hours in one of two formats, so the reader has to be chosen by device before
  // the text is split. The current time tells `toDays` where today ends.
  const { hoursKwhData } = await askThing(thing, { getHoursKwh: 'get' }, mdnsPath.LAN_GET_HOURS_KWH)
  const isLong = DeviceFunctionCreator.isSupportFormateKwhDataByFourChars(thing)
  return toDays(readHistory(hoursKwhData, isLong ? histories.longHours : histories.hours), new Date(now()))
}

/** Exports the consumption as a table. */
async function exportTable({ params }: Thing, days: readonly KwhHourRecord[][], at: Date): Promise<void> {
  // Without a path nothing is shared and no event is sent. The event comes after the awaited
  // share, so a share that throws isn't counted as an export.
  const path = await json2Excel(toRows(days, at), nameExport(days.length, params['timeZone'], at))
  if (!path) return toast('OPERATE_FAIL')
  await OpenSysShare({ url: path })
  submitEvent('EXPORT_ELECTRICITY_EXCEL')
}

/** The periods of the chart: days, months and the year. */
function toKinds(days: readonly KwhHourRecord[][], at: Date) {
  // The index of a day is its distance from `at`: if `at` is 10 March, index 0 is named 10 March
  // and index 2 is named 8 March. The order of `days` must therefore never change.
  const months = monthsOfDays(days, at)
  const hours = days.map((day, back) => ({
    name: writeDay(dayjs(at).subtract(back, 'day')),
    columns: day.map(({ hour, value }) => ({ label: hour, value })),
    places: hoursOfEachDay,
    write: beginHour,
    // The label of a column is the end of its hour, so the spoken text gives the span from the
    // beginning to the label.
    tell: (hour: string) => `${beginHour(hour)} – ${hour}`,
  }))
  // `yearPeriod` is only called with at least one month; without days the year has no periods. `as
  // const` keeps the kinds literal, so that `kindEvents` can be indexed by them.
  return [
    { kind: 'day', name: 'SHOW_TYPE_DAY', periods: hours },
    { kind: 'month', name: 'SHOW_TYPE_MONTH', periods: months.map(monthPeriod) },
    { kind: 'year', name: 'SHOW_TYPE_YEAR', periods: months.length ? [yearPeriod(months)] : [] },
  ] as const
}

/**
 * Reads the thing's values in an observer of its own, so that a new report can redraw the figures
 * without building the chart's periods again.
 */
const Readings = observer(function Readings({ thing, days }: { thing: Thing; days: readonly KwhHourRecord[][] }) {
  return (
    <Group>
      <Figures
        figures={[
          toFigure(I18n.t('YESTERDAYS_BATTERY'), getYesterdayKwh(thing, days)),
          toFigure(I18n.t('TODAYS_BATTERY'), getDayKwhStr(thing)),
          toFigure(I18n.t('ELECTRICITY_THIS_MONTH'), getMonthKwhStr(thing)),
          toFigure(I18n.t('ZFEM8_CURRENT'), getCurrentStr(thing)),
          toFigure(I18n.t('ZFEM8_VOLTAGE'), getVoltageStr(thing)),
          { ...toFigure(I18n.t('INSTANTANEOUS_POWER'), getPowerStr(thing)), help: <HelpButton /> },
        ]}
      />
    </Group>
  )
})

/** The hourly consumption of a meter, with an export as a table. */
export default observer(function ElectricityStatisticsScreen({
  navigation,
  route,
}: ScreenProps<'ElectricityStatisticsScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // Until the answer is there, `days` is empty and `at` is the current time. Afterwards both come
  // from the same history, which keeps the names of the days right even if the page stays open
  // past midnight.
  const { history: days = [], at = new Date(now()) } = useHistory(navigation, () => askHours(thing))
  // Also decides whether the header offers the export, so an empty table can't be exported from
  // there.
  const hasDays = days.length > 0
  useHeader(navigation, I18n.t('POWER_STATISTICS'), hasDays ? I18n.t('EXPORT_HISTORY') : undefined, () =>
    exportTable(thing, days, at),
  )
  return (
    <Page>
      {/* in a history from before midnight, the second day is no longer yesterday */}
      <Readings thing={thing} days={isToday(at, startOfToday()) ? days : []} />
      <PeriodChart
        title={I18n.t('CONSUMPTION_STATISTICS')}
        isLoading={!hasDays}
        kinds={toKinds(days, at)}
        onKind={(kind) => submitEvent(kindEvents[kind])}
      />
    </Page>
  )
})
