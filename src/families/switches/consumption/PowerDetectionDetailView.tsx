/*
 * Shows the live readings of a single meter above its daily consumption by month and by year. The
 * readings come from the device's current state and are redrawn as it changes. The daily values
 * take a slower path: the device is asked, its text is checked and turned into numbers, and
 * `useHistory` hands them over with the date they belong to. Neither part waits for the other, so
 * the readings are there while the chart still loads.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { askThing } from '../../../things/command/askThing'
import { Figures } from '../../../ui/charts/Figures'
import { monthPeriod, toMonths, yearPeriod } from '../../../ui/charts/months'
import { PeriodChart } from '../../../ui/charts/PeriodChart'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { HelpButton } from './HelpButton'
import { histories, readHistory } from './histories'
import { getPayable, useRate } from './rate'
import { getDayWorkTime, type LiveKey, oneMeterOf, readLive, writeLiveReading, writeConsumption } from './readings'
import { useHistory } from './useHistory'

/** Asks the device for its consumption on each of the last 186 days, the newest first, in kWh. */
async function askDailyConsumption(thing: Thing): Promise<number[]> {
  const path = oneMeterOf(thing)?.getH186dayskwhApi()
  // Exactly 186 entries of six characters are expected, 1116 in all. Any other answer makes
  // `readHistory` throw, so a text cut short rejects this promise instead of appearing as a
  // history with wrong days.
  const { h186DaysKwhData } = await askThing(thing, { h186DaysKwh: 'get' }, path)
  return readHistory(h186DaysKwhData, histories.h186Days)
}

/**
 * An observer of its own, as the view around it is a plain component: a changed reading redraws
 * these figures from here.
 */
const Readings = observer(function Readings({ thing }: { thing: Thing }) {
  const rate = useRate(thing)
  // The empty object lets this work for a device without a single meter; `dayKwh` is then
  // undefined, and the cost shows as "--".
  const { dayKwh } = oneMeterOf(thing) ?? {}
  const live = (key: LiveKey) => writeLiveReading(readLive(thing, key))
  return (
    <>
      <Group>
        <Figures
          figures={[
            { label: I18n.t('ZFEM8_CURRENT'), value: live('current'), unit: 'A' },
            { label: I18n.t('ZFEM8_VOLTAGE'), value: live('voltage'), unit: 'V' },
            { label: I18n.t('TODAYS_PAYABLE'), value: dayKwh === undefined ? '--' : getPayable(rate, dayKwh) },
            { label: I18n.t('REAL_POWER'), value: live('power'), unit: 'W', help: <HelpButton /> },
            { label: I18n.t('REACT_POWER'), value: live('reactPower'), unit: 'Var' },
            { label: I18n.t('APPARENT_POWER'), value: live('appPower'), unit: 'VA' },
          ]}
        />
      </Group>
      <Group>
        <Figures
          figures={[
            { label: I18n.t('G67_TODAYS_BATTERY'), value: writeConsumption(dayKwh), unit: 'kWh' },
            { label: I18n.t('TODAY_RUN_TIME'), value: getDayWorkTime(thing.protocol.params['dayWorkTime']) },
          ]}
        />
      </Group>
    </>
  )
})

/** Current readings and daily consumption, for devices that store half a year. */
export function PowerDetectionDetailView({ thing, navigation }: { thing: Thing; navigation: ScreenNavigation }) {
  const { history, at } = useHistory(navigation, () => askDailyConsumption(thing))
  // The newest entry belongs to the day `at`, not to the day of drawing. With today's date
  // instead, a history loaded yesterday would move by one day after midnight.
  const months = history ? toMonths(history, at) : []
  return (
    <>
      <Readings thing={thing} />
      <PeriodChart
        title={I18n.t('CONSUMPTION_STATISTICS')}
        isLoading={!history}
        kinds={[
          { kind: 'month', name: 'SHOW_TYPE_MONTH', periods: months.map(monthPeriod) },
          { kind: 'year', name: 'SHOW_TYPE_YEAR', periods: history ? [yearPeriod(months)] : [] },
        ]}
      />
    </>
  )
}
