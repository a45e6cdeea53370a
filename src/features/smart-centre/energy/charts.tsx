/*
 * Draws the two consumption charts: one period as a column for each day, and one period against
 * the one before it as two lines. Each takes its own `Periods` from a `Consumption`, asks it
 * through `find` for the data of each period on offer, and hands the user's choice back through
 * `show`. The figures below a chart come from `shown`, and their names from `type` and `back`. As
 * observers, the charts render again when the observable state they read changes.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'
import type { PeriodType } from '../../../connectivity/http/requests/energy'
import { I18n } from '../../../core/texts/I18n'
import { Amount } from '../../../ui/charts/Figures'
import { PeriodChart } from '../../../ui/charts/PeriodChart'
import { QXText } from '../../../ui/text/QXText'
import type { Consumption } from './Consumption'
import { getComparedKinds, getOverviewKinds, getPeriodName } from './periodPlans'
import type { Periods } from './Periods'
import { TwoAmounts, writeKwh } from './Totals'

/** The chart's props for loading, and for changing the period. */
function getPeriodProps<Page>(periods: Periods<Page>) {
  // Loading means that nothing is shown and nothing has failed. After a failure it ends, and only
  // then is there a retry.
  return {
    isLoading: !periods.hasFailed && !periods.shown,
    onRetry: periods.hasFailed ? periods.retry : undefined,
    onKind: periods.show,
    // Going back keeps the month or week type that is chosen now. `void` drops the result of
    // `show`.
    onBack: (back: number) => void periods.show(periods.type, back),
  }
}

/** The consumption of each day, and the sum. */
export const ConsumptionOverviewChart = observer(function ConsumptionOverviewChart({
  consumption,
}: {
  consumption: Consumption
}) {
  const { overview } = consumption
  // While `shown` is undefined, the sum below is written as "--" instead of 0.
  const { type, back, shown } = overview
  return (
    <PeriodChart
      title={I18n.t('DEVICE_CONSUMPTION_OVERVIEW')}
      kinds={getOverviewKinds((...page) => overview.find(...page))}
      {...getPeriodProps(overview)}
      sum={
        <View style={styles.sum}>
          <QXText role="value">{I18n.t('DC_CONSUMPTION', { period: getPeriodName(type, back) })}</QXText>
          <Amount role="heading" value={writeKwh(shown?.totalPower)} unit="kWh" />
        </View>
      }
    />
  )
})

const styles = StyleSheet.create({
  sum: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
})

const comparedNames = {
  m: ['DEVICE_CONSUMPTION_THIS_MONTH', 'DEVICE_CONSUMPTION_LAST_MONTH'],
  w: ['DEVICE_CONSUMPTION_THIS_WEEK', 'DEVICE_CONSUMPTION_LAST_WEEK'],
} as const

/** Compares a period with the one before it. */
export const ConsumptionCompareChart = observer(function ConsumptionCompareChart({
  consumption,
}: {
  consumption: Consumption
}) {
  const { compared } = consumption
  // Names the lines and the two sums alike. With `back` 0 they are "this month" and "last month";
  // with `back` 2 they are the names of the months 2 and 3 back.
  const getNames = (type: PeriodType, back: number): [string, string] =>
    back
      ? [getPeriodName(type, back), getPeriodName(type, back + 1)]
      : [I18n.t(comparedNames[type][0]), I18n.t(comparedNames[type][1])]
  const { shown } = compared
  return (
    <PeriodChart
      title={I18n.t('DEVICE_CONSUMPTION_COMPARE')}
      kinds={getComparedKinds(
        (...page) => compared.find(...page),
        (type, back) => ({ names: getNames(type, back), colors: ['highLightTextColor', 'descColor'] }),
      )}
      {...getPeriodProps(compared)}
      sum={
        <TwoAmounts
          names={getNames(compared.type, compared.back)}
          amounts={[shown?.current.totalPower, shown?.before.totalPower]}
        />
      }
    />
  )
})
